// Two machines of the beach kitchen that fill all their empty glasses or bowls at once, and begin anew when one is
// served; a tap on the machine serves. A kitchen that uses them in place of the general machine calls the refill at
// the end of a batch, and the emptying when a dish has been served. The beach kitchen as it is has general machines.
#pragma once
#include <array>

#include "core/engine.h"
#include "platform/scene/clip.h"

class faludaScript : public First<faludaScript> {
  public:
    Ref<Node> FaludaMachine;  // carries the Item that tells how many glasses are in use
    std::array<Ref<Animator>, 3> Glasses;
    Ref<Animator> FaludaMachineAnimation;
    Ref<Node> FaludaMixParticle, FaludaInGlass, FallParticle;
    Ref<Node> TimerHolder, Timer;

    void SpawnTimer();
    void RefillGlasses();
    void PlayFaludaMachineIdle();
    void PlayFaludaMachineMaking(float speed);
    Routine MakeEmptyGlass(Ref<Animator> glass);

    void onStart() override;
    void onPress(Vec2 at) override;
};

// Its own Item tells how many bowls are in use, and from which level on it is there.
class HalvaScript : public First<HalvaScript> {
  public:
    std::array<Ref<Animator>, 3> Bawls;
    std::array<Ref<Node>, 3> HalvaDishMoveParents;  // what is served of each
    Ref<Node> TimerHolder, Timer;
    double TruckStartTime = 0;

    void SpawnTimer();
    void RefillBowls();
    void PlayHalvaDishIdle(Animator& bowl);
    void PlayHalvaSpawn(Animator& bowl);
    Routine MakeEmptyBawl(Ref<Animator> bowl);
    Routine GenerateDynamicBawlToMove();

    void onWake() override;
    void onStart() override;
    void onPress(Vec2 at) override;
};

// On a bhatura: its burnt look covers the fresh one.
class BurnLayering : public Component {
  public:
    Ref<Node> NotBurned, Burned;
    void setupBurn() { Burned->setOrder(NotBurned->order() + 1); }
};
