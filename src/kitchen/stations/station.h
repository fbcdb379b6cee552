// What all stations share: their plates and stoves, how they find and change them, and the sounds of a tap.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "kitchen/stations/ways.h"

namespace kitchen {

using Clips = std::vector<std::string>;

class Station : public Component {
  public:
    std::vector<Ref<Animator>> Plates;  // tried in their order
    std::string RawItemCode;            // of its food without topping
    Clips MainItemInPlateSound, Topping1Sound, Topping2Sound, Topping3Sound;

    // On the first plate that takes it, with its sound. False when none does.
    bool add(const Ways& ways);
    bool addOrRefuse(const Ways& ways, Node* tapped);  // a miss sounds empty, and like a tap
    void lead(Animator& plate, const Way& way);
    void PlaySound(const Clips& clips);
    int startOrder() const override { return -1; }  // before the taps, which look at what is bought
};

// One whose food cooks on `Fryers`, which are stoves of any kind.
class StoveStation : public Station {
  public:
    std::vector<Ref<Animator>> Fryers;   // tried in their order
    std::vector<Ref<Node>> TimerHolder;  // one for each stove
    Clips FryerSound;
    Ref<Node> Timer;      // the last one made
    Ref<Node> TempFryer;  // the stove that was worked last

    Animator* freeStove() const;
    void fry(Animator& stove, std::string_view state);  // with its sound and a new timer
    void sizzle();                                      // until the last timer's food is ready
    virtual void SpawnTimer(Node& holder) = 0;
};

// On stoves, or plates, of several stations that stand on one place. It holds one food at a time, and only the one that
// took it last can be tapped.
struct SharedPlace : Component {
    std::vector<Ref<Animator>> others;
};
bool isTakenByOther(const Animator& place);
void claim(Animator& place);

bool flies(const Animator& place);     // or its food does, to a customer or the dustbin: it is as good as gone
bool isCooked(const Animator& stove);  // and not burnt
// The first active one in that state, unless it flies.
Animator* firstIn(Plates plates, std::string_view state);
// A dish's code is its plate's name.
void become(Animator& plate, std::string_view state, std::string_view code);
void switchOn(std::span<const Ref<Node>> things, int count);

void play(const std::string& clip);
void play(const Clips& clips);
void stop(const std::string& clip);
void invalidTap(Node* tapped);  // the tap was of no use

bool isCoveredUp();  // something is being shown over the kitchen, as a further child of the camera

// To the dustbin, which takes one thing at a time. False when it stays.
bool throwAway(Node& thing);
void throwDishAway(Node& plate);  // by quick taps on it

}  // namespace kitchen
