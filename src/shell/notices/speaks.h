// What speaks to the player in passing: a toast, a friend's request, a notice above a panel, a note below it. One at a
// time is seen; the others wait for their turn, and so does the time that they have.
#pragma once
#include "core/engine.h"

class Speaks : public Component {
  public:
    // Who comes later here goes first, and of two alike the newer one.
    enum Rank { read, note, notice, request, lesson, answer };
    explicit Speaks(Rank rank) : rank(rank) {}
    Rank rank;

    bool hasTurn() const;
    static Routine seenFor(Ref<Speaks> message, float seconds);  // ends when it has been; at once when it is gone

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;
    void onShow(Appearance& look) override;

  private:
    float shown_ = 0;  // how far it has faded in
};
