// The panel of the season passes, a tab for each: how far the next stage is, and the ladder with its two rows of
// rewards and the chest at its end. It plays two reveals, when a stage has been reached and when the pass has been
// bought.
#pragma once
#include <vector>

#include "events/season_pass/ladder.h"

class PopOpenCloseAnim;
namespace engine {
class RecycledList;
}

struct SeasonPassHeaderTabUI {
    Ref<SeasonPassController> controller;
    Ref<Button> button;
};

class SeasonPassUIPanel : public Component {
  public:
    Ref<SeasonPassController> seasonPassController;  // of the tab that is shown
    SeasonPassPanelUIData seasonPassPanelUIData;     // what is shown: the present, but during a reveal

    void open(SeasonPassController& pass);  // or changes the tab
    void close();
    void RefreshUI();  // back to the present
    void OnTabButtonClick(SeasonPassController& pass);
    void OnSeasonPassHelpButtonClick();
    void showSummary(const SeasonPassRewardCollection& banked);
    void OnPlayKeyClaimAnimation();
    void OnPlayPassClaimAnimations();

    // --- The look, see pass_panel_view.cpp
    static constexpr float stageWidth = 144;
    Ref<PopOpenCloseAnim> popup;
    std::vector<SeasonPassHeaderTabUI> tabs;
    Ref<Picture> seasonPassBG, seasonPassTokan, ticket;
    Ref<Label> currentPassPremiumName, freeRowName;
    Ref<Node> activatePassParentObject, activeMark, seasonPassLeaderButton;
    Ref<Picture> seasonPassProgressFill;
    Ref<Label> currentPassProgressText, seasonPassIndexText, nextStageText, seasonPassCoinsChestText;
    Ref<Node> seasonPassIndexParent, nextStage, seasonPassCoinsChestParent;
    Ref<Particles> nextTargetParticles;
    Ref<RecycledList> rewardsScrollView;  // the initial stage, the others, and room for the chest
    Ref<Picture> track;                   // from the first stage to the last
    Ref<SeasonPassCoinChestUI> seasonPassCoinChestUI;

  private:
    void SetSeasonPassUi();
    void show(const SeasonPassPanelUIData& data);
    void showHeader(const SeasonPassStateData& place);
    float trackShare(const SeasonPassStateData& place) const;
    void SnapToCurrentOpenLevel(const SeasonPassStateData& place, float seconds = 0);
    SeasonPassRewardCellUI* cell(int stage) const;  // none while out of view
    Routine revealStage();
    Routine fillHeader();
    Routine revealPurchase();

    RoutineHandle reveal_;
};

std::string progressText(const SeasonPassStateData& place);  // "3/5"
void buildSeasonPassPanel(Node& node);
// Lies over `parent`, lists the rewards, and calls `collect` once.
void addPassSummary(Node& parent, const std::string& pass, const std::vector<RewardDataType>& rewards,
                    std::function<void()> collect);
