/*
 * Shows pages outside the game in the device's browser and finds their addresses by name in the
 * "links" resource, and turns the number of a random gift into its reward.
 */
#include "shell/external_links.h"

#include "core/services/network.h"
#include "core/state/reward.h"
#include "platform/doors/device.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/notices/toast.h"

using namespace engine;

void openPage(const std::string& address) {
    if (isOffline()) return showToast("Please Check Your Internet Connection!");
    Device::openAddress(address);
    showToast("One moment, please...");
}

std::string ExtentionMethods::link(const char* name) {
    std::string address;
    Resources::use("links", [&](const Json& links) {
        // An entry is either one address for every system or an object with "ios" and "android";
        // whatever isn't an iPhone takes "android".
        const Json& entry = links.at(name);
        (entry.is_object() ? entry.at(Device::system() == Device::System::iphone ? "ios" : "android") : entry)
            .get_to(address);
    });
    return address;
}

// 7 has no case of its own and gives coins, as does a number outside 1 to 9.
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
