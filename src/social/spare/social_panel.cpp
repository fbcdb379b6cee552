/*
 * Opens and closes a panel with its banner, and fades a cover over the map.
 */
#include "social/spare/social_panel.h"

#include "core/services/utilities.h"
#include "shell/popups/popup.h"

void SocialPanelController::OpenSocialPanel() {
    PopOpenCloseAnimInstance->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
}
void SocialPanelController::CloseSocialPanel() { PopOpenCloseAnimInstance->ClosePanel(); }

Routine LoadingScreen::cover() {
    // In other scenes the cover is switched off at once, without a fade.
    if (Scenes::current() == "LevelScene") {
        node().need<Group>().alpha = .8f;
        tween::fade(node(), 1, .1f);
        co_await seconds(10);
        co_await tween::fade(node(), 0, .8f);
    }
    node().setActive(false);
}
