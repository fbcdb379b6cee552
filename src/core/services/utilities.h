// What many features ask for: the trusted time above all, and small conversions of colours, rewards, names and numbers.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/json_fwd.h"

namespace engine {
class Animator;
struct Region;
}  // namespace engine
enum class RewardType : int;
enum class RewardConfigType : int;
struct RewardDataType;
struct InboxRewardDataType;

struct GameUtilities {
    // --- Time. Everything timed asks these, never the device.
    static DateTime Now();           // UTC
    static bool IsTimeMisMatched();  // the device's clock can't be trusted: nothing timed is paid or written
    // Forced: also where a tester follows the device's clock.
    static bool IsAutoTimeSet_Android(bool forceCheck = false);
    static bool IsEqual(DateTime a, DateTime b);  // at most 26 hours apart
    static bool IsEqual(int64_t a, int64_t b) { return IsEqual(DateTime{a}, DateTime{b}); }
    static bool IsEqual(DateTime a, int64_t b) { return IsEqual(a, DateTime{b}); }
    static bool IsEqual(int64_t a, DateTime b) { return IsEqual(DateTime{a}, b); }
    static std::string GetDataEntryDateString();  // the date and "_v" + the app's version
    static std::string GetDataEntryDateStringOnly();

    // --- Rewards and the player
    static RewardDataType ConvertToRewardData(const InboxRewardDataType& reward);
    static std::vector<RewardDataType> ConvertToRewardDataTypeList(const std::vector<InboxRewardDataType>& rewards);
    static int GetRemoteConfigRewardAmount(RewardConfigType type, int amount);
    static int GetValue(RewardConfigType type);
    static bool IsLoggedIn();
    static std::string GetPlayerLoginName(std::string_view name);  // at most 12 letters, "UserName" for none

    // --- Device, store and advertisements
    static void CopyToClipboard(const std::string& text);
    static void ShowBannerAD(const Node* caller = nullptr);
    static void HideBannerAD(const Node* caller = nullptr);

    // --- Colours, numbers, motion
    static Color HexToColor(std::string_view text);       // also with "#" or "0x" before it and the alpha behind
    static float RoundToDigits(float value, int digits);  // halves to the even neighbour
    static int GetRandomSeed() { return randomInt(0, 100000); }
    static Vec2 GetQuadraticCurvePoint(Vec2 from, Vec2 by, Vec2 to, float t);
    static Routine WaitAndCallAction(float seconds, std::function<void()> action);  // real time

    template <class T>
    static T GetRandomElement(const std::vector<T>& list) {
        return list.empty() ? T() : list[randomInt(0, int(list.size()))];
    }
    // A record (JSON_FIELDS) from its text. Throws on a damaged one. Callers include platform/json.h.
    template <class T, class Reader = engine::Json>
    static T GetSerializedClass(std::string_view json) {
        return Reader::parse(json).template get<T>();
    }
};

struct TaskUtils {
    // Done as soon as the condition holds; it is asked at once, then every so many milliseconds.
    static Task<> WaitUntil(std::function<bool()> condition, int sleep = 50) {
        return waitUntil(std::move(condition), sleep);
    }
};
