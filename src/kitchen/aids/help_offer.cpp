/*
 * Hangs a sign beside the level's start popup and leads from a tap on it, through an
 * advertisement, to a level begun with a booster. Each opening of the popup checks the conditions;
 * the booster is then stored as a number, from which the picture, the reward and the start read it
 * back. The reward adds one booster to the balance and marks it as earned, and the start takes it
 * off again. The start also notes the level, which keeps the offer from coming twice in a row.
 */
#include "kitchen/aids/help_offer.h"

#include "accounts/saved_keys.h"
#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/boosters.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "map/levels/booster_buttons.h"
#include "map/levels/level_popup.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shop/offers/rope_button.h"

using Help = CongratsWatchAdPlayPanel;
static const SavedKeys saved{
    {{Help::AdsChoosenBooster, SavedKey::player}, {Help::LastFailedPlayedLevel, SavedKey::player}}};

// The stored number is the enum value plus one: 1 gives the value 0, while 0 or a number beyond
// the list of boosters gives none.
static std::optional<SelectBoosterKey> offeredBooster() {
    int index = SPrefs::GetInt(Help::AdsChoosenBooster);
    if (index < 1 || index > std::ssize(BoosterKind::beforeLevel())) return {};
    return SelectBoosterKey(index - 1);
}

// A recommendation that isn't found, or has no choice of its own, falls back to
// NoBurnBoosterStorage, so callers get a value to index the popup's boosters with.
static SelectBoosterKey recommendedBooster() {
    const BoosterKind* booster = BoosterKind::find(NewLevelPanel::instance->_RecommendedBooster);
    return booster && booster->choice ? *booster->choice : SelectBoosterKey::NoBurnBoosterStorage;
}

void Help::onWake() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    if (IsTesting) {
        StaticGameVariables::GameFailed = true;
        StaticGameVariables::LastFailedLevel = play.GetCurrentLevel().level;
    }
    if (StaticGameVariables::GameFailed && SPrefs::GetInt(LastFailedPlayedLevel) != play.ThiscurrentLevel())
        LevelFailCounter = 2;
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { OpenCongratesRopePanel(); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { CloseRopePanel(); });
}

// ------------------------------------------------------------------ The sign

void Help::OpenCongratesRopePanel() {
    const NewLevelPanel& popup = *NewLevelPanel::instance;
    const int helped = SPrefs::GetInt(LastFailedPlayedLevel);
    // The level last started with help blocks the offer in two ways: if it was 12, neither opening
    // level 12 nor having last failed in 12 brings the sign. The timer is asked last, once a
    // recommendation is known to exist.
    bool wanted = offersAds() && LevelFailCounter >= 2 && newestRestaurant() >= 1 &&
                  popup._RecommendedBooster != NewLevelPanel::noRecommendation && helped != popup.LevelID &&
                  helped != StaticGameVariables::LastFailedLevel &&
                  !popup.boosters[size_t(recommendedBooster())]->IsTimerActive();
    if (!wanted) return CloseRopePanel();
    NewLevelPanel::instance->isRopesPlaceTaken = true;
    if (std::exchange(isOffered_, true)) return;
    // A closing move may still be under way, and its end would switch the sign off again.
    tween::stopAll(*RopePanel);
    run(OpenRopePanel());
}

// The booster is settled before the sign can be tapped.
Routine Help::OpenRopePanel() {
    // InitChoosenBoosterSprite() reads this number back, so it must be written first.
    MyDB::SETDATA(AdsChoosenBooster, int(recommendedBooster()) + 1);
    DebugClass::DebugNormalMessage("_RecommendedBooster: " + std::string(nameOf(recommendedBooster())));
    InitChoosenBoosterSprite();
    // Before the advertisement the booster's picture starts invisible and fades in once the sign
    // hangs. An earned one is visible from the start.
    BoosterImage->color.a = IsAlreadyAdPlayRunning ? 1 : 0;
    AdImage->setActive(!IsAlreadyAdPlayRunning);
    NewLevelPanel::instance->rope->node().setActive(false);  // one sign hangs there at a time
    RopePanel->setPosition(hidden);
    RopePanel->setActive(true);
    co_await realSeconds(.3f);
    co_await tween::move(*RopePanel, shown, .5f).ease(Ease::backOut).real();
    co_await ChangeBoostersRepeatedly();
}

Routine Help::ChangeBoostersRepeatedly() {
    const Ref picture = BoosterImage->node();
    tween::fade(*picture, 0, .2f).real();
    co_await tween::scale(*picture, .8f, .2f).real();
    tween::scale(*picture, 1, .2f).ease(Ease::backOut).real();
    tween::fade(*picture, 1, .2f).real();
}

void Help::InitChoosenBoosterSprite() {
    const BoosterKind& booster = BoosterKind::of(offeredBooster().value_or(SelectBoosterKey::NoBurnBoosterStorage));
    for (auto& picture : {BoosterImage, explainedBooster}) picture->set(booster.picture());
}

void Help::CloseRopePanel() {
    if (!std::exchange(isOffered_, false)) return;
    NewLevelPanel::instance->rope->node().setActive(true);
    // An opening still in its wait or its slide would otherwise carry on and bring the sign back.
    stopRoutines();
    tween::stopAll(*RopePanel);
    tween::move(*RopePanel, hidden, .1f).delay(.2f).real().done([this] { RopePanel->setActive(false); });
}

void Help::OpenCongrateInfoPanel() { PopOpenCloseAnimInstance->OpenPanel(); }
void Help::CloseCongratsInfoPanel() {
    PopOpenCloseAnimInstance->ClosePanel();
    OpenCongratesRopePanel();
}

// ------------------------------------------------------------------ The advertisement, and the level

void Help::WatchAdNow() {
    if (!AlwaysAliveScript::instance->HasLife()) return showToast("You don't have life!");
    IsAlreadyAdPlayRunning ? PlayGameWithChoosenBooster() : WatchAds();
}

void Help::WatchAds() {
    if (auto& ads = AdsProvider::Instance) ads->WatchAdToGetReward(*this, {}, WatchAdTypes::LetUsHelpBooster);
}

// The booster is the player's until the level takes it.
void Help::LetUsHelpBoosterReward() {
    // PlayGameWithChoosenBooster() does nothing until this is set. It also lets a later tap begin
    // the level without a second advertisement.
    IsAlreadyAdPlayRunning = true;
    if (auto booster = offeredBooster()) MyDB::ChangeBalance(nameOf(*booster), 1);
    whenSeen(*this, [this] { PlayGameWithChoosenBooster(); });
}

void Help::GiveAdWatchReward() {
    // Indexed by the value of SelectBoosterKey, so the order must follow that enum.
    constexpr const char* reported[] = {"LetUsHelpBooster_NoBurn", "LetUsHelpBooster_TwoX",
                                        "LetUsHelpBooster_InstaCook", "LetUsHelpBooster_AutoServe"};
    LetUsHelpBoosterReward();
    auto booster = offeredBooster();
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::LetUsHelpBooster,
                                                   booster ? reported[size_t(*booster)] : "LetUsHelpBooster-null");
}

// The booster goes with the request, however long the start takes; until then it stays earned.
void Help::PlayGameWithChoosenBooster() {
    if (!IsAlreadyAdPlayRunning) return;
    AdImage->setActive(false);
    const auto booster = offeredBooster();
    // The booster is captured by value, so the one given is the one charged. The reference to the
    // panel is tested because the panel may be gone by then; the charge and the level are noted
    // all the same.
    NewLevelPanel::instance->PlayGameWithGift(booster, [booster, self = Ref(this)] {
        if (booster) MyDB::ChangeBalance(nameOf(*booster), -1);
        if (self) self->IsAlreadyAdPlayRunning = false;
        SPrefs::SetInt(LastFailedPlayedLevel, NewLevelPanel::instance->LevelID);
    });
}
