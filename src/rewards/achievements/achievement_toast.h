// Announces on the map that a tier of an achievement is reached, and leaves by itself; a tap on it opens the list. Each
// tier is announced once, and not at all when the player has already seen it in the list.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

#include "shell/popups/panel_turn.h"

struct AchievemtCellData;
class OtherPopup;

class AchievementPopAnimation : public Single<AchievementPopAnimation>, public IBasePanelOpenConditionInterface {
  public:
    static constexpr const char* AlreadyAchievedStringsKey = "AlreadyAchievedStringsKey";  // "/header0/header1"

    void SetText(const AchievemtCellData& achievement, int tier);
    static bool HasAlreadyAdded(const std::string& header, int tier);
    void AddClaimNotificanString(const std::string& header, int tier);  // seen in the list
    void SaveAllRemaingNotification();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void Click(bool wantOpenPopup);

  private:
    Routine show();
    void addView(Node& canvas);
    void leave();

    const AchievemtCellData* announced_ = nullptr;  // until it has been shown
    int ClaimNo = 0;
    std::vector<std::pair<std::string, int>> ClaimNotificanList;
    bool hasClicked = false, wantOpenPopup = false;
    PanelCloseCall panelCloseCall;
    Ref<Node> MyPanel, pop;
};
