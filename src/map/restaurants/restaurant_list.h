// The list of all restaurants: a card for each with its picture, its levels and keys, and whether it can be entered,
// opens later or has to be downloaded first.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class OtherPopup;
class UpdateTruckDownload;
class UserDisplayer;
namespace engine {
class Label;
class RecycledList;
}  // namespace engine

struct TruckTabButtonInfos {
    int TruckIndex = 1;
    std::string TruckName;  // in the player's language, behind its number
    int CurrentKeys = 0;    // as "BoxKeyCounter"
    bool IsTruckAvailable = false, IsTruckLocked = false;
    bool IsActiveTruck = false;          // the newest one
    int TruckStart = 0, TruckLimit = 0;  // the level before its first, and its last
    std::string TruckSprite;
};

class AllTruckTabInitializer : public Single<AllTruckTabInitializer> {
  public:
    enum TruckTabButtonState { UnLocked, Locked, Download, Active };
    static inline std::pair<bool, int> isNewTruckUnlocked;  // a restaurant is about to open before the player's eyes
    std::vector<TruckTabButtonInfos> tabInfos;              // one a restaurant
    std::vector<TruckTabButtonState> tabstate;
    Ref<RecycledList> ScrollRect_;
    Ref<OtherPopup> otherPopup;
    int currentTruckSelected = -1;  // the newest restaurant, once found

    void InitAllTruckTabs();
    void ReloadData();
    void LoadLevelScreenByCloseButton();
    void OnBonusLevelPlayButtonClick();
    int GetItemCount() const;  // with the bonus level's card, and the last one, which tells that more is to come
    void SetCell(Node& cell, int index);
    static TruckTabButtonInfos infoOf(int restaurant);
    static TruckTabButtonState stateOf(const TruckTabButtonInfos& info);

    void onWake() override;
    void onEnable() override;
    void onDisable() override;

  private:
    void appear();
};

// One card.
class MyTruckButton : public Component {
  public:
    using State = AllTruckTabInitializer::TruckTabButtonState;
    int TruckIndex = 1;
    State _currentState{};
    Ref<Label> TruckNameText, TruckLimitText, TruckKeysText;
    Ref<Picture> TruckStateImage, TruckImage, KeyImage;
    Ref<Node> LockObj, DownloadObj, playButton, downloadButton;
    Ref<UpdateTruckDownload> TruckUpdater;
    Ref<UserDisplayer> userDisplayer;

    void InitTruckTabButton(const TruckTabButtonInfos& info, State state);
    void Unlock(const TruckTabButtonInfos& info, State state);  // before the player's eyes
    void TruckButtonClicked();
    void GenerateMessage(const std::string& text);
};

// Four buttons above the list, a few restaurants each. They scroll the list and follow it.
class YearButtonsTruckSelection : public Component {
  public:
    static inline Signal<int> onClosed;  // a download wants this restaurant in view
    static void RaiseOnUserDataChanged(int restaurant) { onClosed(restaurant); }
    std::vector<Ref<Node>> YearButtonImage;
    int currentYearButton = -1;
    bool scrollThroughButton = false;  // the list scrolls by itself

    void MoveToCurrentTruckNumber(int restaurant);
    void JumpToYear(int year);  // from 0
    void ValueChange();         // the list was scrolled
    void TurnOnActiveYearButtonSprite(int year);

    void onStart() override;
    void onEnable() override;
    void onDisable() override;

  private:
    void JumpToDestinationTab(float position);
    Subscriptions listening_;
};
