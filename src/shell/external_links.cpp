#include "shell/external_links.h"

#include "core/state/reward.h"
#include "platform/doors/device.h"

static const std::string& ofPlatform(const std::string& android, const std::string& iphone) {
    return engine::Device::system() == engine::Device::System::iphone ? iphone : android;
}
const std::string& ExtentionMethods::GetRateUsLink() { return ofPlatform(ANDROID_URL, IOS_URL); }
const std::string& ExtentionMethods::MoreApps() { return ofPlatform(MoreAppsLink_Android, MoreAppsLink_iOS); }

RewardType ExtentionMethods::GetRewardType(int giftCode) {
    switch (giftCode) {
        case 1: return RewardType::MagicBooster;
        case 2: return RewardType::InstaServe;
        case 3: return RewardType::NoBurn;
        case 4: return RewardType::TwoXCoin;
        case 5: return RewardType::InstaCook;
        case 6: return RewardType::Diamond;
        case 8: return RewardType::CandyBooster;
        case 9: return RewardType::InfiniteHeartTime;
        default: return RewardType::Coin;
    }
}
