// The list of all achievements on the map. Each cell pays its tiers one by one; closing the popup pays all that wait.
#pragma once
#include <vector>

#include "rewards/achievements/achievement_record.h"
#include "rewards/parts/reward_panel.h"

namespace engine {
class Scroll;
}

// One achievement's row. It only shows: the popup pays.
class AchievementCell : public Component {
  public:
    Achievements type{};
    AchivementState state{};
    Ref<Button> ClaimBtn;
    Ref<Node> reward;

    void SetCell(const AchivementProgressData& entry, bool animated);
    // A star jumps to the trophy, and the cell turns to what the popup's record says then; after that `over` is called.
    void celebrate(std::function<void()> over);

  private:
    Routine SetNextTask(std::function<void()> over);
    Ref<Node> Trophy;
};

class AchievementPopupController : public Single<AchievementPopupController, RewardPanel> {
  public:
    static constexpr const char* IsFirstTimeOpenAchievementPopup = "IsFirstTimeOpenAchievementPopup";
    static constexpr const char* claimHintKey = "AchievementsHint";
    AchievementProgressClass achievementProgressClass;

    static bool IsAvailable();
    bool HasClaimAvailable();
    bool HasNewAchievementAvailable();  // one that the toast hasn't announced; it gets it
    void UpdateScoreData();
    void ButtonClick(AchievementCell& cell);
    void ClosePanel() override;

    void onStart() override;

  private:
    bool mayOpen() override;
    void addView(Node& screen) override;
    void opened() override;
    void closed() override;
    void SetDataInUI();
    void sortCells();
    void showRecord();
    void claimTier(AchievementCell& cell);
    bool claimAll();
    void closeForNextLevel();

    Ref<Scroll> scrollView;
    std::vector<Ref<AchievementCell>> cellList;
    bool isRewardCollecting = false;
    Subscriptions restored_;
};

// The achievement's picture on a medal, whose metal tells how many tiers are claimed.
Node& addTrophy(Node& parent, const AchievemtCellData& achievement, int trophies, Vec2 at, float size);
