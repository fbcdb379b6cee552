// The pieces of a pass's ladder: a stage with its bought reward above the track and its free one below, and the chest
// behind the last stage. A stage's cell is used again for others as the ladder scrolls.
#pragma once
#include <array>

#include "events/season_pass/pass_controller.h"

namespace engine {
class Button;
}

inline const std::string passArt = "events/season_pass/";

// What the panel shows: the present, or the moment before for a reveal.
struct SeasonPassPanelUIData {
    SeasonPassStateData place;
    bool isSeasonPassPurchased = false;
    static SeasonPassPanelUIData of(const SeasonPassController& pass) {
        return {pass.seasonPassStateData, pass.IsSeasonPassPurchased()};
    }
};

struct SeasonPassUICellRewardInfo {
    SeasonPassState seasonPassRewardStateType{};
    Ref<Frame> card;  // a tap tells of the reward
    struct Item {
        Ref<Picture> rewardImage;
        Ref<Label> rewardText;
    };
    std::array<Item, 2> items;
    Ref<Node> tickObject, lockObject;
    Ref<Button> rewardClaimButton;
    Ref<Particles> burstParticles;

    void showReward(const SeasonPassRewardData& reward);
};

class SeasonPassRewardCellUI : public Component {
  public:
    using Row = SeasonPassUICellRewardInfo;
    Ref<Node> content;  // away in the cells that only make room for the chest
    std::array<Row, 2> rows;
    Ref<Picture> medal, glowImage;  // the glow is on the last stage reached
    Ref<Label> rewardCellIndexText;

    static void build(Node& cell);
    void SetUI(SeasonPassController& pass, int stage, const SeasonPassPanelUIData& data);
    void OnClaimButtonClick(Row& row);
    void OnInfoButtonClick(const Row& row);

    void OnPlayTargetInAnimation();
    void OnPlayTargetOutAnimation();
    void OnPlayLockObjectOutAnimation();
    void cheer(float buttonDelay);  // the rows bounce, and their buttons pop up

  private:
    void showRow(Row& row, const SeasonPassPanelUIData& data);
    Ref<SeasonPassController> pass_;
    int stage_ = 0;
};

class SeasonPassCoinChestUI : public Component {
  public:
    Ref<Picture> chest;
    Ref<Node> rays, lockParent, claimButtonParent, claimedParent;
    Ref<Label> coins;
    Ref<Particles> burst;

    static SeasonPassCoinChestUI& build(Node& ladder);
    void RefreshUI(SeasonPassController& pass, const SeasonPassStateData& place);
    void OnButtonClick_ClaimChest();
    void OnShowInfoPopUp();
    void OnPlayChestActiveAnimation();

  private:
    Ref<SeasonPassController> pass_;
};
