// The map's key counter. When the last key of the newest restaurant has come in, the next restaurant opens with a gift.
//
// The counters are levels of the whole game: "BoxKeyCounter" goes from the one before the restaurant's first level to
// its last, which is "TotalKeysToCollect".
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/save/level_keys.h"
#include "shell/popups/panel_turn.h"

class PopOpenCloseAnim;

// Which sub-level carries each level's key.
class GameKeys : public First<GameKeys>, public KeyPlaces {
  public:
    std::vector<int> AllGameKeysList;
    // The sub-level on which a level's key is still to be won, once so many of them are.
    int KeyLeft(int level, int subLevelsWon) const;

    static bool IsAllTruckCompleted();
    static void SetAllTruckCompleted(bool completed);
    void CheckNewTruckAdded();  // the game has grown since the player had finished it
    void onWake() override;
};

// On the list of restaurants: how many keys there are in the whole game.
class KeyInfo : public Single<KeyInfo> {
  public:
    Ref<Label> m_keyCountTxt;
    void SetKeyInfo();
    void onStart() override { SetKeyInfo(); }
};

class KeyStorageController : public First<KeyStorageController>, public IBasePanelOpenConditionInterface {
  public:
    Ref<Label> CurrentKeyStorage, TargetKeyStorage;
    PanelCloseCall panelCloseCall;

    void CollectActiveKey();
    void SetKeysToText();
    bool CheckForNewTruckUnlock() const;  // all keys of the newest restaurant are in
    void queueNextRestaurant();
    void TruckCompleteGiftBox();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void PanelCloseCallback() { panelCloseCall(); }

    void onWake() override;

  private:
    void openNextRestaurant();
    void celebrate();
    void reward();
};

// Tells how many keys a locked restaurant still wants, and leads to one. The bonus rounds also want every star: when
// all keys are won, it tells where one is missing.
class NotEnoughKeysPopupController : public Single<NotEnoughKeysPopupController> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Label> InfoText, whereText;
    Ref<Picture> TruckImg, wantedIcon;
    Ref<Node> panel, lock;
    Ref<Button> findButton;

    void OpenPopup(int keysNeeded, const std::string& picture);  // counted from the first restaurant on
    void FindKeyButtonClick();
};
