// While a race is live, a card slides in at the right edge beside the level's start panel: the five racers with their
// scores and medals, or a button to join. Only one race gets the place.
#pragma once
#include "core/engine.h"

class RacePanel;
namespace engine {
class Button;
}

class RaceSideCard : public Component {
  public:
    explicit RaceSideCard(RacePanel& panel) : panel_(panel) {}

    void onStart() override;
    void onFocus(bool focused) override;
    void showEnd();  // in place of the way to join

  private:
    void open();
    void close();
    void StartButtonClick(Button& button);
    void showSeats();
    Node& addCard();
    void addSeats(Node& card, int gainBefore);
    void addStart(Node& card, bool live);

    RacePanel& panel_;
    Ref<Node> card_;
    bool wasLive_ = false;  // when the map opened
    bool showsSeats_ = false;
    Subscriptions listening_;
};
