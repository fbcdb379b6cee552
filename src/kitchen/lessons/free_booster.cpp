/*
 * Opens the shop for a lesson and ties the lesson's two button steps to the free button and the
 * close button of the booster tab. The two verbs are entered in the table of actions, and a
 * lesson's record calls them by name. Offering attaches a helper to the lesson's node, which
 * prepares the tab and listens for a skip.
 */
#include "kitchen/lessons/free_booster.h"

#include "core/state/boosters.h"
#include "kitchen/lessons/button_steps.h"
#include "kitchen/lessons/lesson_files.h"
#include "platform/ui/ui.h"
#include "shop/shop_panel.h"

static BoosterPanelHandler& boosterTab() { return *PurchasePanelController::instance->boosters; }

void PurchaseTutorialHelper::InitializeView(Booster booster) {
    PurchasePanelController::instance->OpenPanel(Panel::Booster);
    BoosterPanelHandler& tab = boosterTab();
    // The free button is switched on before the first step is pointed at it.
    tab.EnableFreeButton(booster);
    if (scrollToButton) tab.ScrollToBooster(booster);
    if (MoveroFirstBooster) tab.ScrollToFirstBooster();
    freeButton_TutorialView->inputButton = tab.GetFreeButton(booster).node();
    closeButton_TutorialView->inputButton = tab.closeButton->node();
}

void PurchaseTutorialHelper::SetOnSkipEvent(Booster booster) {
    // Skipping clicks the free button for the player and lets the tab scroll again, which the
    // lesson may have stopped. The handler keeps the booster alone, not the helper.
    t->OnSkipBtnClick.add([booster] {
        boosterTab().GetFreeButton(booster).click();
        EnableScroll();
    });
}

void PurchaseTutorialHelper::EnableScroll() { boosterTab().EnableScrollView(true); }
void PurchaseTutorialHelper::DisableScroll() { boosterTab().EnableScrollView(false); }

// For a lesson of two buttons. Without a shop they find nothing, and it is left out.
static void offer(Tutorial& lesson, const std::string& id) {
    auto boosters = BoosterKind::all();
    auto kind = std::ranges::find_if(boosters, [&](auto& booster) { return booster.id == id; });
    auto buttons = lesson.node().allBelow<StepUIButtonClick>();
    // An unknown booster, or a lesson with more or fewer than two such steps, is left as it is.
    if (kind == boosters.end() || buttons.size() != 2 || !PurchasePanelController::instance) return;
    auto& helper = lesson.node().attach<PurchaseTutorialHelper>();
    helper.t = lesson;
    // The order of the steps in the record counts: first the free button, then the close button.
    // Both must be set before InitializeView, which writes to them.
    helper.freeButton_TutorialView = buttons[0];
    helper.closeButton_TutorialView = buttons[1];
    helper.InitializeView(BoosterPanelHandler::typeOf(kind->reward));
    helper.SetOnSkipEvent(BoosterPanelHandler::typeOf(kind->reward));
}

static void scroll(Tutorial&, const std::string& how) {
    if (!PurchasePanelController::instance) return;
    how == "on" ? PurchaseTutorialHelper::EnableScroll() : PurchaseTutorialHelper::DisableScroll();
}

static const lessons::Action actions[] = {{"offer", offer}, {"scroll", scroll}};
