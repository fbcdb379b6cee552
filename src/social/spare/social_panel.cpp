#include "social/spare/social_panel.h"

#include "core/services/utilities.h"
#include "shell/popups/popup.h"

void SocialPanelController::OpenSocialPanel() {
    PopOpenCloseAnimInstance->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
}
void SocialPanelController::CloseSocialPanel() { PopOpenCloseAnimInstance->ClosePanel(); }
