#include "events/season_pass/season_passes.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"

// It hangs below the wide button.
void SeasonPassButtonHolder::buildGroup() {
    Node& group = addFrame(*eventUIButton->UnlockedButton, "card_cream", {0, -40}, {});
    group.name = "Passes";
    group.need<Frame>().catchesTouch = true;
    group.setPivot({.5f, 1});
    group.attach<Layout>(Layout::row, 4, 12).fit = true;
    for (SeasonPassMainButtonUI& entry : buttons) {
        const SeasonPassData& pass = entry.controller->seasonPassData;
        Node& button = group.add("Pass_" + pass.seasonPassID, {}, {104, 104});
        addPicture(button, pass.look.passTokanSprite, {0, 16}, {100, 72});
        addLabel(button, words(pass.seasonPassName), style::body(18), {0, -36}, {104, 34});
        button.attach<TouchArea>();
        button.attach<Button>().clicked.add([this, pass = entry.controller] {
            fold();
            pass->OnSeasonPassButtonClick();
        });
        entry.button = button;
        entry.notificationParent = addRedDot(button, {38, 40});
    }
    group.setActive(false);
    eventButtonGroup = group;
}
