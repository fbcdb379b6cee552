// The news: every event that runs, with a button that leads there, and the rewards that wait: two tabs of the
// inbox. A red dot on the way there tells that one does.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "core/engine.h"
#include "events/event_state.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

enum class NewsFeedCellState { Collect, Go };

class NewsFeedsCell : public Component {
  public:
    Ref<Picture> Icon;
    Ref<Label> NameText, DescriptionText;
    Ref<Button> button;
    NewsFeedCellState cellState{};
    Ref<NewsFeedEventBtnState> btnScript;

    void SetData(const NewsFeedCellData& cellData, NewsFeedCellState state);
    void Click();
    static NewsFeedsCell& build(Node& list);
};

struct NewFeedBlock {
    Ref<Node> Content, NoRewardFound, Parent;
};

class NewsFeedPopupController : public Single<NewsFeedPopupController> {
  public:
    static inline bool HasNotificationAvailable = false;
    enum { rewardsBlock, newsBlock };
    std::array<NewFeedBlock, 2> Blocks;
    std::vector<Ref<NewsFeedsCell>> NewsCells, RewardCells;   // used again at each opening
    std::vector<Ref<NewsFeedEventBtnState>> GlobalEventBtns;  // in the order of the news
    Ref<Node> Notifican;
    bool IsLastRewardClaim = false;
    std::function<void()> closePanel;  // of whatever shows the news
    std::function<bool()> alsoWaits;   // something else behind the same dot

    void AddEventTimer(NewsFeedEventBtnState& state);  // the first of a name counts
    NewsFeedEventBtnState* GetBtnScript(const std::string& name) const;
    void Initilization();  // fills both blocks
    void refreshNotification();
    void UpdateNotification();  // a reward has been claimed
    void SetNotificationKey(bool waits);
    void showNotification();
    static bool IsNotificationAvailable();

    void onStart() override;

    std::vector<NewsFeedEventBtnState*> entries(NewsFeedCellState state) const;

  private:
    int fill(NewFeedBlock& block, std::vector<Ref<NewsFeedsCell>>& cells, NewsFeedCellState state);
    Subscriptions listening_;
};
