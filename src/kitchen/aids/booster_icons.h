// The icons in a level's header of the boosters that are in force. Those that the booster rush gave away run for a few
// seconds only, which their icons count down; others show the time for which they have been given or paid.
#pragma once
#include <array>

#include "core/engine.h"
#include "core/save/save_keys.h"

class EventButtonTimer;
namespace engine {
class Label;
}

class BoosterModule : public Component {
  public:
    SelectBoosterKey BoosterKey{};
    Ref<EventButtonTimer> paidTime;  // while it runs, no countdown switches the booster off
    Ref<Node> timerObject, OnParticle;
    Ref<Label> timerText;

    Node& GetChild() const { return node().child(0); }  // what pops in
    void SetChildStatus(bool active, float delay);
    void InitializeForBoosterRush(int seconds) { run(countDown(seconds)); }
    void showPaidTime();  // if any

  private:
    Routine pop(float delay);
    Routine countDown(int seconds);
};

class BoosterHandler : public First<BoosterHandler> {
  public:
    std::array<Ref<BoosterModule>, 4> icons;  // by SelectBoosterKey

    void OnBoosterInitialize(bool showInnerParts, bool handleBoosterRush);
    void ShowChildObject(bool show);
    Node* GetPosition(SelectBoosterKey booster) const;
    void DeActivateBooster(SelectBoosterKey booster);

  private:
    BoosterModule& icon(SelectBoosterKey booster) const { return *icons[size_t(booster)]; }
};

// A row that ends at `right`, counted from the header's upper right corner.
Node& addBoosterIcons(Node& header, Vec2 right);
