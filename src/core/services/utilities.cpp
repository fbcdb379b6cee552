/*
 * Answers common questions of the features and keeps no state of its own. The time functions rest
 * on the server clock and have an answer ready where there is none; the others convert rewards,
 * names, colours and numbers, or pass a wish on to the device or the banner signal.
 */
#include "core/services/utilities.h"

#include <cmath>

#include "core/services/supplement.h"
#include "core/services/tester_mode.h"
#include "core/state/game_events.h"
#include "core/state/reward.h"
#include "core/state/sign_in_state.h"
#include "core/time/server_clock.h"
#include "platform/doors/device.h"

// ------------------------------------------------------------------ Time

DateTime GameUtilities::Now() {
    // Without a server clock the device's own time stands in.
    auto& clock = ServerTimeCheckController::instance;
    return clock ? clock->GetServerDateTime() : DateTime::device();
}

bool GameUtilities::IsAutoTimeSet_Android(bool forceCheck) {
    auto& clock = ServerTimeCheckController::instance;
    // Unforced, a server clock that follows the device's time counts as set automatically. Forced,
    // only an Android device can give true.
    if (!forceCheck && clock && clock->GetIsDeviceTimer()) return true;
    return PlatformDetector::CurrentPlatform() == GamePlatform::Android && Device::automaticTime();
}

// Android is judged through its automatic-time setting, other systems by the server clock; without
// that clock they count as matched.
bool GameUtilities::IsTimeMisMatched() {
    if (PlatformDetector::CurrentPlatform() == GamePlatform::Android) return !IsAutoTimeSet_Android();
    auto& clock = ServerTimeCheckController::instance;
    return clock && clock->CheckTimeMisMatched();
}

bool GameUtilities::IsEqual(DateTime a, DateTime b) { return std::max(a - b, b - a) <= TimeSpan::hours(26); }

std::string GameUtilities::GetDataEntryDateStringOnly() { return Now().date().text(); }
std::string GameUtilities::GetDataEntryDateString() {
    return GetDataEntryDateStringOnly() + "_v" + Device::appVersion();
}

// ------------------------------------------------------------------ Rewards and the player

RewardDataType GameUtilities::ConvertToRewardData(const InboxRewardDataType& reward) {
    // The Default type makes GetRemoteConfigRewardAmount keep the amount given here.
    return {reward.SelectRewardType, reward.Amount, RewardConfigType::Default};
}
std::vector<RewardDataType> GameUtilities::ConvertToRewardDataTypeList(
    const std::vector<InboxRewardDataType>& rewards) {
    std::vector<RewardDataType> list;
    for (auto& reward : rewards) list.push_back(ConvertToRewardData(reward));
    return list;
}

// Default keeps the amount handed in; another type ignores it and gets the 3 from GetValue.
int GameUtilities::GetRemoteConfigRewardAmount(RewardConfigType type, int amount) {
    return type == RewardConfigType::Default ? amount : GetValue(type);
}
int GameUtilities::GetValue(RewardConfigType type) { return type == RewardConfigType::Default ? 0 : 3; }

bool GameUtilities::IsLoggedIn() { return SignInState::IsLoggedIn; }

std::string GameUtilities::GetPlayerLoginName(std::string_view name) {
    if (isBlank(name)) return "UserName";
    size_t end = 0;
    auto begins = [&](size_t at) { return (name[at] & 0xC0) != 0x80; };  // a letter may take several bytes
    // Stops at the first byte of a thirteenth letter, so none is cut in half: thirteen letters of
    // two bytes each are shortened to 24 bytes.
    for (int letters = 0; end < name.size(); ++end)
        if (begins(end) && ++letters > 12) break;
    return std::string(name.substr(0, end));
}

// ------------------------------------------------------------------ Device, store and advertisements

void GameUtilities::CopyToClipboard(const std::string& text) { Device::copy(text); }

void GameUtilities::ShowBannerAD(const Node* caller) { GameDelegates::onBannerWanted(true, caller); }
void GameUtilities::HideBannerAD(const Node* caller) { GameDelegates::onBannerWanted(false, caller); }

// ------------------------------------------------------------------ Colours, numbers, motion

Color GameUtilities::HexToColor(std::string_view text) {
    // Marks are removed wherever they stand. Only exactly eight digits bring an alpha: "#FF8000"
    // gives 1, 128/255, 0 and the alpha 1. Fewer than five digits make the reading throw.
    std::string digits(text);
    for (std::string_view mark : {"0x", "#"})
        for (size_t at; (at = digits.find(mark)) != digits.npos;) digits.erase(at, mark.size());
    auto byte = [&](int at) { return float(std::stoul(digits.substr(at, 2), nullptr, 16)) / 255; };
    return {byte(0), byte(2), byte(4), digits.size() == 8 ? byte(6) : 1};
}

float GameUtilities::RoundToDigits(float value, int digits) {
    // With two digits, 0.125 becomes 12.5, which goes to the even 12 and gives 0.12.
    double scale = std::pow(10, digits);
    return float(std::nearbyint(value * scale) / scale);
}

Vec2 GameUtilities::GetQuadraticCurvePoint(Vec2 from, Vec2 by, Vec2 to, float t) {
    // Clamped, so the point never leaves the curve's ends. Halfway from (0, 0) by (10, 20) to (20,
    // 0) lies (10, 10).
    t = std::clamp(t, 0.f, 1.f);
    return lerp(lerp(from, by, t), lerp(by, to, t), t);
}

Routine GameUtilities::WaitAndCallAction(float seconds, std::function<void()> action) {
    co_await realSeconds(seconds);
    // The action is held by value during the wait, but what it captured by reference must live as
    // long.
    if (action) action();
}
