// The customers of a level, and how they come and go: the figures that take turns, the queue for the four spots at the
// counter, the walk in from one side and out to the other.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

// How customers are drawn among each other, all before the counter.
namespace customer_order {
inline constexpr int leaving = 0, waiting = 49;
}

class CustomerPoolController : public Single<CustomerPoolController> {
  public:
    std::vector<Ref<Node>> CurrentPool;  // those at home, in the order in which they come

    void CharLimitSet();         // the later the level, the more figures there are
    Node* EnableOneCharacter();  // the next one; one always stays at home
    void DisableOneCharacter(Node& figure);
    const std::string& lastGuest() const { return CurrentPool.back()->name; }  // has gone home, so is in no sight

    void onWake() override;
};

class CharacterSpawner : public Single<CharacterSpawner> {
  public:
    Ref<Node> CustomerParentKeeper;    // those who wait for a spot, in their order
    Ref<Node> CustomersFoundEmptyPos;  // those who have one
    bool IsFakeCustomers = false;      // customers won by an extra chance are coming
    int TotalFakeCustomers = 0;        // so many of them are still to come

    // Customer `index` of `count`; none when nobody is at home.
    Node* SpawnCharacter(int index, int count);
    void OnTutorialComplete();
};

class CharacterMovement : public Component {
  public:
    float speed = 0;           // units a second
    Ref<Node> Emptyspot;       // the spot it holds
    bool IsActivated = false;  // it has arrived and waits
    bool IsGoingHome = false;
    bool isLast = false;  // of the level

    void MoveToDestinationSpot();    // it leaves, served or not
    void CustomerSpeerController();  // beginners' customers take their time

    void onEnable() override;
    void onDisable() override;

  private:
    Routine comeIn();
    bool takeSpot();
    void arrive();
    Routine leave();
    void giveUpSpot();
    void countDown();
    void checkLostCustomer();
    Routine walkTo(float x);

    float entry_ = 0;  // x where it comes in; it leaves on the other side
    RoutineHandle comingIn_;
};
