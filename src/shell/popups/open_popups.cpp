/*
 * Keeps the list of open popups and works out from it what else can be seen or tapped. Both
 * AddPopup forms go through add, which hides the side buttons and, for the first popup, sends the
 * top bar away; both RemovePopup forms take the node out first and then decide by what is left. A
 * press of the back key runs through backPressed to ClosePopup, which clears dead entries before
 * closeNewest reads the end of the list.
 */
#include "shell/popups/open_popups.h"

#include "core/services/analytics.h"
#include "core/state/questions.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/input.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/leaving.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/overlays.h"
#include "shell/popups/popup.h"
#include "shell/popups/top_bar.h"
#include "shell/widgets/free_place.h"

void OpenPopupContainer::onWake() {
    listening_.add(Input::back(), [this] { backPressed(); });
}

// ------------------------------------------------------------------ The list

bool OpenPopupContainer::add(Node& popup, bool first) {
    // A popup is listed once. The false returned for a second attempt also keeps AddPopup from
    // logging the same screen again.
    if (std::ranges::find(QueList, &popup) != QueList.end()) return false;
    // An exit popup goes in at the front and so counts as the oldest: the back key, which takes
    // the end of the list, closes the others before it.
    QueList.insert(first ? QueList.begin() : QueList.end(), popup);
    if (QueList.size() == 1 && TopPanelObjects::instance) TopPanelObjects::instance->PlayOutAnimation();
    OffCanvasPanel();
    return true;
}

void OpenPopupContainer::AddPopup(PopOpenCloseAnim& popup, bool isExitPopup) { add(popup.node(), isExitPopup); }

void OpenPopupContainer::AddPopup(OtherPopup& popup) {
    // Dead entries go first, or the list would be longer than one after the adding and the top bar
    // would stay.
    UpdateQuestList();
    if (!add(popup.node(), false)) return;
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_Screen(popup.node().name);
}

void OpenPopupContainer::RemovePopup(PopOpenCloseAnim& popup) {
    std::erase(QueList, &popup.node());
    OnCanvasPanel();
    auto& side = SideDiamondCoinPanel::instance;
    if (side && side->CoinAndDiamondMovectr < 1) side->CloseSideStorage();
    if (QueList.empty()) lastOneClosed();
}

void OpenPopupContainer::RemovePopup(OtherPopup& popup) {
    // The node goes out before the buttons are decided on, because OnCanvasPanel, unless forced,
    // shows them only when the list is empty.
    std::erase(QueList, &popup.node());
    OnCanvasPanel();
    // Unlike the other RemovePopup, this one also brings the top bar back while popups remain, if
    // one of them is an active OtherPopup that wants the bar.
    auto showsTopBar = [](const Ref<Node>& open) {
        auto* screen = open && open->active() ? open->get<OtherPopup>() : nullptr;
        return screen && screen->showsTopBar;
    };
    if (QueList.empty())
        lastOneClosed();
    else if (std::ranges::any_of(QueList, showsTopBar) && TopPanelObjects::instance)
        TopPanelObjects::instance->PlayInAnimation();
}

void OpenPopupContainer::lastOneClosed() {
    if (auto& bar = TopPanelObjects::instance) bar->PlayInAnimation();
    if (auto& side = SideDiamondCoinPanel::instance) {
        if (side->IsSidePanelOpen) side->isMoving = false;
        side->CloseSideBoosterStoragePanel();
    }
}

static void showButtons(const Ref<Node>& sideButtons, bool shown) {
    if (sideButtons) sideButtons->setActive(shown);
    // Sent even where the scene has no side buttons, since listeners may have other things to show
    // or hide.
    OpenPopupContainer::buttonsShown(shown);
}
void OpenPopupContainer::OffCanvasPanel() { showButtons(SideButtonCanvas, false); }
void OpenPopupContainer::OnCanvasPanel(bool forced) { showButtons(SideButtonCanvas, forced || QueList.empty()); }

// Popups that went without a word.
void OpenPopupContainer::UpdateQuestList() {
    std::erase_if(QueList, [](auto& popup) { return !popup || !popup->active(); });
}

bool OpenPopupContainer::isCovered(const Node* thing) const {
    // Searched from the newest backwards, passing over entries that are gone or inactive but not
    // yet cleared from the list.
    const auto newest =
        std::ranges::find_if(QueList.rbegin(), QueList.rend(), [](auto& it) { return it && it->active(); });
    if (newest == QueList.rend()) return false;
    auto* popup = (*newest)->get<PopOpenCloseAnim>();
    // An open panel hangs on the canvas and not below its popup's node, so where there is a
    // MyPanel the thing is looked for in that.
    return !isPartOf(thing, popup && popup->MyPanel ? *popup->MyPanel : **newest);
}

void OpenPopupContainer::CheckNull() {
    UpdateQuestList();
    currentPopup = nullptr;
    currentOtherPopup = nullptr;
}

// Running fades are stopped before the alpha is set, or they would go on changing it.
void OpenPopupContainer::ResetBlackBG() {
    for (auto& background : BlackBgList) {
        if (!background) continue;
        tween::stopAll(background->node());
        background->catchesTouch = false;
        background->color.a = 0;
    }
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->CloseSideBoosterStoragePanel();
        side->CloseSideStorage();
        side->CloseHeartTab();
    }
}

std::function<void()> backCloseEvent(const Node& popup) {
    if (auto* own = popup.get<PopOpenCloseAnim>()) return own->BackCloseEvent;
    if (auto* other = popup.get<OtherPopup>()) return other->BackCloseEvent;
    return {};
}

// ------------------------------------------------------------------ The back key

void OpenPopupContainer::backPressed() {
    if (IsBackClick) return;
    IsBackClick = true;
    releasing_.stop();
    // Counted in real seconds, so the key comes free again after .5 s even when game time stands
    // still.
    releasing_ = run(releaseBackKey());
    ClosePopup();
}

Routine OpenPopupContainer::releaseBackKey() {
    co_await realSeconds(.5f);
    IsBackClick = false;
}

bool OpenPopupContainer::CheckTutorialIsRunning() const { return UnderWay::lesson; }

bool OpenPopupContainer::isBusy() const {
    auto& waiting = CommonLoadingObject::Instance;
    auto& loader = Sceneloader::instance;
    return IsOpenAnyOtherPopup || CheckTutorialIsRunning() || !Input::enabled() ||
           (waiting && waiting->loadingObj && waiting->loadingObj->active()) || (loader && loader->IsLoadingShown());
}

void OpenPopupContainer::ClosePopup() {
    if (isBusy()) return;
    // After this the list holds no null entries, which closeNewest relies on when it dereferences
    // the last one.
    CheckNull();
    // The order decides what the key means: an open popup comes first, then pausing in "Gameplay",
    // and only then the question whether to leave.
    if (!QueList.empty()) return closeNewest();
    ResetBlackBG();
    if (Scenes::current() == "Gameplay") return Wanted::pause();
    if (auto& exit = ExitGameController::instnace) {
        playEffect(&SoundManager::CommonTap);
        exit->OpenPopup();
    }
}

void OpenPopupContainer::closeNewest() {
    playEffect(&SoundManager::CommonTap);
    Node& newest = *QueList.back();
    currentPopup = newest.get<PopOpenCloseAnim>();
    if (!currentPopup) currentOtherPopup = newest.get<OtherPopup>();
    // A popup in the middle of opening or closing is left alone; its close event isn't called.
    if (currentPopup && currentPopup->isOpenClose) return;
    if (auto close = backCloseEvent(newest)) close();
}

static std::string openPopupsName() {
    Node* oldest = OpenPopupContainer::instance ? OpenPopupContainer::instance->GetCurrentToppopUp() : nullptr;
    return oldest ? oldest->name : "";
}
static const Answering openPopup{Questions::openPopup, openPopupsName};
