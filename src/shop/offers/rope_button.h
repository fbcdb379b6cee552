// A sign that hangs on a rope beside the level's panel and the leaderboard, and advertises one offer or event after
// another. Their names and pictures stand in assets/store/offers.json; a feature says from its own file when it can be
// advertised, and what a tap opens:
//     static const RopeOffer wheel{LevelPanelButtonType::SPINNER, isWheelUnlocked, openWheel};
// An event without a type gives its name and picture instead.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

enum class LevelPanelButtonType {
    NONE,
    STARTER_PACK,
    COOK_PASS,
    DISH_HARVEST,
    CHEF_FORTUNE,
    ENDLESS_TREASURE,
    VIP,
    SPINNER
};

struct RopeOffer {
    RopeOffer(LevelPanelButtonType type, std::function<bool()> available, std::function<void()> open);
    RopeOffer(std::string event, std::string picture, std::function<bool()> available, std::function<void()> open);
};

class PanelRopePackButtonController : public Component {
  public:
    static constexpr int fromLevel = 11;
    Ref<Node> levelButtonObject;
    Ref<Picture> offerImage;
    Ref<Label> headerText;

    void SetButton(std::function<void()> hostAction);  // which follows a tap, and usually closes the host
    void OnClick();
    void onDisable() override { levelButtonObject->setActive(false); }

  private:
    Routine advertise();
    std::function<void()> OnClickPanelAction;
    std::string shown_;  // the offer's type
    RoutineHandle advertising_;
};

// Hangs from above the screen; `at` is the middle of the sign. Nothing is seen before SetButton.
PanelRopePackButtonController& addRopeButton(Node& host, Vec2 at);
