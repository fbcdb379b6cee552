/*
 * Gives the player unlimited lives through a popup built from a template.
 * CheckForDailyInfiniteHeart decides whether a gift is due and records the day,
 * InitialPanelOpenCall opens the popup, and the Collect button leads through CloseDailyInfiteLife
 * to the claim coroutine. That coroutine waits for the flying heart, banks the reward, tells the
 * opener and closes the popup.
 */
#include "map/spare/daily_gift.h"

#include <ctime>

#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"

static const SavedKeys saved{{{DBKeys::Daily60minlife, SavedKey::latest, SavedKey::moment}}};

// On the player's calendar.
static std::string dayOfMonth() {
    std::time_t now = DateTime::device().unixSeconds();
    return std::to_string(std::localtime(&now)->tm_mday);
}

bool Free1HrUnlimitedTime::CheckForDailyInfiniteHeart() {
    std::string today = dayOfMonth();
    if (SPrefs::GetInt(DBKeys::LastHighestLevelCompleted) <= 2 || GameUtilities::IsTimeMisMatched() ||
        SPrefs::GetString(DBKeys::Daily60minlife) == today)
        return false;
    // The day is written only after the tests above have passed, so a refused check does not use
    // up the day's gift.
    MyDB::SETDATA(DBKeys::Daily60minlife, today, GetTypeClass::StringType);
    return true;
}

void Free1HrUnlimitedTime::InitialPanelOpenCall(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    OpenDailyInfinitePanel();
}

void Free1HrUnlimitedTime::OpenDailyInfinitePanel() {
    ClaimButton->interactable = true;
    IsInfinitePopOpened = true;
    PopOpenCloseAnimInstance->OpenPanel();
}

// The button doubles as the guard against paying twice: take disables it before the claim starts,
// and later taps return at the first line. OpenDailyInfinitePanel enables it again.
void Free1HrUnlimitedTime::CloseDailyInfiteLife(bool isClaimed) {
    if (!isClaimed || !ClaimButton->interactable) return;
    auto take = [this] {
        ClaimButton->interactable = false;
        run(claim());
    };
    auto& clock = TimeCheck::Instance;
    // With a clock guard, take is handed to it and the claim depends on its check; without one,
    // the claim starts at once.
    clock ? clock->CheckForTimeMismatchAndOpenPopUpIfMismatch(take) : take();
}

Routine Free1HrUnlimitedTime::claim() {
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->BoosterMove(RewardType::InfiniteHeartTime, giftMinutes, ClaimButton->node().worldPosition(), true);
        co_await seconds(.3f);
        // The side panel is looked up anew on each test, so the wait also ends if the panel
        // disappears meanwhile.
        co_await until(
            [] { return !SideDiamondCoinPanel::instance || !SideDiamondCoinPanel::instance->isHeartMoving; });
    }
    playEffect(&SoundManager::daily_reward_collect_spk);
    // Outside the branch above, so the gift is banked even when there is no side panel to show the
    // movement.
    RewardSpriteController::Bank(RewardType::InfiniteHeartTime, giftMinutes);
    // The opener is told first, while IsInfinitePopOpened is still true.
    panelCloseCall();
    PopOpenCloseAnimInstance->ClosePanel();
    IsInfinitePopOpened = false;
}

static void buildDailyGift(Node& node) {
    auto& gift = node.attach<Free1HrUnlimitedTime>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    gift.PopOpenCloseAnimInstance = popup;
    auto claim = [&gift] { gift.CloseDailyInfiteLife(true); };
    // The popup and its Collect button share the same claim, so both go through the guard in
    // CloseDailyInfiteLife.
    Node& panel = buildPopup(popup, claim);
    // The 30 in the text is written out and has to change together with giftMinutes.
    Node& notice = addNotice(panel, {words("A gift for today"),
                                     "purple",
                                     "heart_endless",
                                     words("30 minutes of unlimited lives!"),
                                     {{words("Collect"), "green", claim}},
                                     {}});
    gift.ClaimButton = notice.below<Button>(true);
}
static const TemplateDefinition dailyGift{"Map/DailyGift", buildDailyGift};
