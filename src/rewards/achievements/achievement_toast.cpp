/*
 * Slides a card in at the bottom of the map, waits for a tap or two seconds, and slides it out
 * again. The queue's entry at the end asks the popup for a tier that is claimable and not yet
 * announced; the popup hands it over through SetText(), and InitialPanelOpenCall() then runs
 * show(). What has been announced is kept as one growing string in the save. Tiers seen in the
 * list wait in ClaimNotificanList and join that string when the popup closes.
 */
#include "rewards/achievements/achievement_toast.h"

#include "core/save/secure_store.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "rewards/achievements/achievements_popup.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"

using Toast = AchievementPopAnimation;

// ------------------------------------------------------------------ What has been announced

static std::string entryOf(const std::string& header, int tier) { return "/" + header + std::to_string(tier); }

bool Toast::HasAlreadyAdded(const std::string& header, int tier) {
    // The closing slash on both sides keeps tier 1 from matching tier 10: "/Tips1/" isn't found in
    // "/Tips10/".
    return (SPrefs::GetString(AlreadyAchievedStringsKey) + "/").find(entryOf(header, tier) + "/") != std::string::npos;
}

static void remember(const std::string& header, int tier) {
    if (Toast::HasAlreadyAdded(header, tier)) return;
    SPrefs::SetString(Toast::AlreadyAchievedStringsKey,
                      SPrefs::GetString(Toast::AlreadyAchievedStringsKey) + entryOf(header, tier));
}

void Toast::AddClaimNotificanString(const std::string& header, int tier) {
    ClaimNotificanList.emplace_back(header, tier);
}
void Toast::SaveAllRemaingNotification() {
    // The list is emptied as it is taken. It may hold the same tier several times, as each
    // SetCell() adds it; remember() drops the repeats.
    for (auto& [header, tier] : std::exchange(ClaimNotificanList, {})) remember(header, tier);
}

void Toast::SetText(const AchievemtCellData& achievement, int tier) {
    announced_ = &achievement;
    ClaimNo = tier;
}

// ------------------------------------------------------------------ Its turn

void Toast::InitialPanelOpenCall(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    // The close call has to come on this path too, or whoever waits for it would not go on. With a
    // new restaurant under way, the announcement is kept for a later turn.
    if (!announced_ || UnderWay::newRestaurant) return panelCloseCall();
    run(show());
}

void Toast::Click(bool wantOpen) {
    wantOpenPopup = wantOpen;
    hasClicked = true;
}

Routine Toast::show() {
    hasClicked = wantOpenPopup = false;
    addView(*OpenPopupContainer::instance->PopTargetCanvas);
    const Ref backKey = MyPanel->attach<OtherPopup>();
    backKey->BackCloseEvent = [this] { Click(false); };
    backKey->AddThisPopup();
    playSound("AchievementReached");
    const double end = realTime() + 2;
    // Click() only sets flags; the routine notices them here and does the closing itself.
    co_await until([this, end] { return hasClicked || realTime() >= end; });

    // Clears the announcement, so the next turn shows nothing unless SetText() is called again.
    remember(std::exchange(announced_, nullptr)->header, ClaimNo);
    leave();
    // As long as the tweens of leave(), which need the nodes until they end.
    co_await realSeconds(.2f);
    backKey->RemoveThisPopup();
    MyPanel->destroy();
    auto& list = AchievementPopupController::instance;
    if (!wantOpenPopup || !list || list->IsPanelOpen()) co_return panelCloseCall();
    // The list takes over the turn, and the close call waits for it. The Ref tells whether the
    // toast still exists by then.
    list->takeTurn([self = Ref(this)] {
        if (self) self->panelCloseCall();
    });
}

// ------------------------------------------------------------------ The look

void Toast::addView(Node& canvas) {
    MyPanel = canvas.add("AchievementToast");
    MyPanel->stretch();
    MyPanel->attach<Group>().alpha = 0;
    tween::fade(*MyPanel, 1, .15f).real();
    Button& beside = addDimmer(*MyPanel).attach<Button>();
    beside.shrinks = false;
    beside.clicked.add([this] { Click(false); });

    pop = MyPanel->add("OpenAchievements", {0, -180}, {520, 150});
    pop->setAnchor({.5f, 0});
    addRays(*pop, {-190, 8}, 380);
    addFrame(*pop, "card_gold", {}, pop->size());
    makeTappable(*pop, [this] { Click(true); });
    // The tier counts from 0, so ClaimNo + 1 shows the medal that the claim will bring: medal_1
    // for the first tier.
    Node* parts[] = {&addTrophy(*pop, *announced_, ClaimNo + 1, {-190, 8}, 170),
                     &addLabel(*pop, words("Achievement reached!"), style::onPaper(30), {70, 32}, {340, 44}).node(),
                     &addLabel(*pop, words(announced_->header), style::body(30), {70, -22}, {340, 50}).node()};
    float wait = .2f;
    for (Node* part : parts) {
        // The delay grows before it is used, so the three parts pop up after .275, .35 and .425
        // seconds.
        part->setScale(0);
        tween::scale(*part, 1, .45f).ease(Ease::backOut).delay(wait += .075f).real();
    }
    tween::moveY(*pop, 130, .5f).ease(Ease::backOut).real().done([this] { celebrate(*pop); });
}

void Toast::leave() {
    playEffect(&SoundManager::OFFER_POPUP_SPARKLE);
    // A tap can come while the card is still sliding in, and that tween would pull against the one
    // below.
    tween::stopAll(*pop);
    tween::moveY(*pop, -200, .2f).ease(Ease::linear).real();
    tween::scale(*pop, 0, .2f).real();
    tween::fade(*MyPanel, 0, .2f).real();
}

static const InTurn turn{UiPanelOpener::wishes, 20, [](UiPanelOpener& queue) {
                             auto& achievements = AchievementPopupController::instance;
                             // A true answer has also given the toast its text, and it implies
                             // that the toast's instance exists.
                             if (achievements && achievements->HasNewAchievementAvailable())
                                 queue.InsertInQueue(Toast::instance.get(), UiPanelOpener::Urgency::closesItself);
                         }};
