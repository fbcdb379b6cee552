/*
 * Reads an event's list of gifts, works out how much of the bar a count fills, and shows or hides
 * the bubble with a gift's contents. The reader throws unless the targets rise from above 0, and
 * the bar relies on that, as it divides by the distance between neighbouring targets.
 */
#include "solo_events/parts/gifts.h"

#include "platform/json.h"
#include "shell/popups/info_popups.h"

TargetGifts readTargetGifts(const Json& list, size_t count) {
    TargetGifts gifts;
    for (const Json& gift : list) {
        const int target = gift.at("target");
        if (target <= (gifts.empty() ? 0 : gifts.back().target)) throw std::invalid_argument("the targets don't rise");
        gifts.push_back({target, readRewards(gift.at("rewards"))});
    }
    if (gifts.size() != count) throw std::invalid_argument("there must be " + std::to_string(count) + " gifts");
    return gifts;
}

float shareOfWay(int count, const TargetGifts& gifts, const std::vector<float>& places) {
    int from = 0;
    float place = 0;
    for (size_t i = 0; i < gifts.size(); ++i) {
        // With targets 50 and 100 at places .3 and 1, a count of 75 passes the first gift and
        // lands halfway between the places, at .65. A count below 0 is taken as 0.
        if (count <= gifts[i].target)
            return lerp(place, places[i], float(std::max(count, 0) - from) / float(gifts[i].target - from));
        from = gifts[i].target;
        place = places[i];
    }
    // Beyond the last target the bar stays at the last gift's place.
    return place;
}

float shareOfWay(int count, std::span<const int> targets) {
    float share = 0;
    int from = 0;
    for (int target : targets) {
        // Each target adds its own part, from 0 to 1: for targets 10 and 30 a count of 20 gives 1
        // + .5, and divided by two targets .75. There must be at least one target.
        share += std::clamp(float(count - from) / float(target - from), 0.f, 1.f);
        from = target;
    }
    return share / float(targets.size());
}

void showGiftContents(const Rewards& rewards, const Node& gift) {
    if (auto& common = CommonPanelHandler::instance)
        common->MessageRewardInfoPopup->OnShowPopUpInformation(rewards, gift, InfoPopUpLayoutType::HORIZONTAL);
}

void hideGiftContents() {
    if (auto& common = CommonPanelHandler::instance) common->MessageRewardInfoPopup->HidePopUp();
}
