// The flower event: some guests bring a flower, the flowers open five gifts, and each gift waters a plant into its next
// stage. It is dormant: the map switches it off at every visit, nothing switches it on, and no level stores its
// flowers.
#pragma once
#include <array>

#include "events/start_check.h"
#include "level/customers/customer_marks.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/gifts.h"

class CommonEventTimer;
namespace engine {
class Animator;
}

class FlowerEventStartCheck : public StartCheckOf<FlowerEventStartCheck> {
  public:
    void onWake() override;
    bool IsEventAvailable() override { return false; }
    void openEvent() override;
    bool hasClaim() override;
};

// Counts the flowers of a level.
class FlowerEventHelper : public Single<FlowerEventHelper, CustomerMarkHelper> {  // none while the event doesn't run
  public:
    int FlowerCounter = 0, TotalFlowersIHave = 0;

    static void addTo(Node& level);
    void markedCustomerServed(CustomerMaster&) override { FlowerCustomerServed(); }
    void FlowerCustomerServed();
    void GameCompleted() const;

  private:
    Ref<Label> FlowerCounterText;
};

struct FlowerView {
    static constexpr int giftCount = 5;
    static inline const std::vector<float> FillerTargetsPoint{.1f, .3f, .5f, .7f, 1};
    enum class GiftState { closed, active, opened };
    struct Gift {
        Ref<Picture> picture;
        Ref<Node> rays;
    };
    std::array<Gift, giftCount> gifts;
    Ref<Picture> FillerImage;
    Ref<Label> count;
    Ref<Animator> plant, Jug;

    void showGift(int gift, GiftState state);
    void water();
};

class FlowerEvent : public Single<FlowerEvent> {
  public:
    TargetGifts gifts;  // events/flower/gifts
    Ref<EventPopup> mainPanel, startPanel;
    Ref<CommonEventTimer> EventTimer;
    FlowerView view;

    static bool isRunning();
    int activeGift() const;  // the first that is reached and not collected; -1 for none
    void OpenFlowerEventPanel();
    void CloseFlowerEventPanel();
    void CollectGift(int gift);
    void ShowRewardInfo(int gift);
    void TestFlower();
    void TestFlowerSpine();

    void onWake() override;

  private:
    void addStartView();
    void addMainView();
    void InitFlower();
    void endCycle();
    Routine grow(int gift);
    RoutineHandle growing_;
};
