// Other looks for a season pass's rewards: that rise from a claimed stage, a single one in a summary, a list of stages
// by itself, a bubble that tells of them. The pass's panel has looks of its own.
#pragma once
#include <string>
#include <vector>

#include "events/season_pass/pass_panel.h"
#include "events/season_pass/season_passes.h"
#include "shell/popups/info_popups.h"

// One reward that rises from where it was claimed.
class SeasonPassRewardClaimObject : public Component {
  public:
    float hightChangeForAnimation = 100, hightChangeTime = .5f;
    Sequence OnPlayRewardClaimAnimation(const RewardDataType& reward, Vec2 at);
};

class SeasonPassRewardsClaimer : public Component {
  public:
    int defaultGenerationCount = 3;
    std::vector<Ref<SeasonPassRewardClaimObject>> generatedRewardClaimObjects;
    SeasonPassRewardClaimObject& GetUnUsedSeasonPassRewardClaimObject();
    void onEnable() override;

  private:
    SeasonPassRewardClaimObject& generate();
};

class SeasonPassCollectionCellRewardView : public Component {
  public:
    Ref<Picture> seasonPassRewardImage;
    Ref<Label> seasonPassRewardText;
    std::string commonRewardStringFormat = "{0}", infinateRewardStringFormat = "{0} Min";
    void SetUI(const RewardDataType& reward);
};

// On a node with a RecycledList.
class RecyclableScroller_SeasonPassRewards : public Single<RecyclableScroller_SeasonPassRewards> {
  public:
    static inline Ref<RecyclableScroller_SeasonPassRewards>& THIS = instance;
    Ref<SeasonPassController> seasonPassController;
    void onStart() override;
};

class SeasonPassInfoPopUp : public RewardInfoPopUp {
  public:
    void BaseShowInformation(const Node& target, const std::vector<RewardDataType>& rewards) {
        OnShowPopUpInformation(rewards, target, InfoPopUpLayoutType::HORIZONTAL);
    }
    int GetPlusSignCount(int rewards) const;  // between them, in rows
};

SeasonPassController& GetSeasonPassController(const SeasonPassControllerHandler& all, const std::string& name);
void PrintData(const SeasonPassPanelUIData& data);  // into the log
void OnTestAnimation(SeasonPassUIPanel& panel);     // a summary of eight rewards
