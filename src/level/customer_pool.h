// The customers of a level, and how they come and go. Not there yet.
#pragma once
#include "core/engine.h"

class CharacterSpawner : public Component {
  public:
    static inline Ref<CharacterSpawner> instance;
    bool IsFakeCustomers = false;
    int TotalFakeCustomers = 0;
    int TotaleCustomerServedInGame = 0;
    Node* SpawnCharacter(int, int) { return nullptr; }
    void OnTutorialComplete() {}
    void onWake() override { instance = this; }
};

class CharacterMovement : public Component {
  public:
    void MoveToDestinationSpot() {}
};
