// The frozen quest's board: ice floes from the shore to the treasure, and a few figures who stand for the whole field.
// When the run has advanced they hop on and three fall into the sea; when it is lost the player's own does. After each
// matchmaking a short tutorial walks through it.
#pragma once
#include <array>

#include "solo_events/parts/event_popup.h"

#include "shell/popups/event_panel.h"

class ProfilePictureController;
namespace engine {
class Label;
}

// A figure in a parka, with an avatar for a face. Its node stands at its feet.
struct FrozenQuestPlayerUI {
    Ref<Node> node, body;
    Ref<ProfilePictureController> face;
    static FrozenQuestPlayerUI add(Node& parent, Vec2 feet, bool isSelf);
    void SetRandomProfilePic() const;
    void turnTo(Vec2 place) const;
};

inline const std::string questArt = "events/frozen_quest/";
std::string grandPrizeText();  // "10,000"

struct QuestBoardView {
    static constexpr size_t markerCount = 10, numberOfPlayersToThrowOut = 3;
    static constexpr size_t staying = markerCount - numberOfPlayersToThrowOut;
    Ref<Node> panel, sea, prize;
    Ref<Label> currentLevelsText, currentPlayersText, mainMessageText;
    std::array<FrozenQuestPlayerUI, markerCount> markers;  // the player's first, those who fall last

    static Vec2 playerPosition(int checkpoint, size_t marker);
    static Vec2 throwOutPosition(int checkpoint, size_t fallen);  // in the water before it
    void stand(int checkpoint, size_t count);
    Sequence hop(size_t marker, Vec2 to, bool heard);
    Sequence fall(size_t marker, Vec2 into, bool heard);
    static Sequence popCounter(Label& counter, Tween change);
};

class FrozenQuestMainPopupUI : public EventBasePanelInitialzer {
  public:
    Ref<EventPopup> popup;
    QuestBoardView view;

    void ShowPanel();
    void HidePanel();
    void PlayTutorial();
    void OnButtonClick_Continue();  // of the tutorial
    Routine advance(int from, int to);
    Routine eliminate(int reached);

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "LavaQuest"; }
    bool canWaitForNextVisit() const override;
    void onWake() override;

  private:
    void addView();
    Node& addTutorialBackdrop();
    void showState();  // and what has led to it
    void RefreshUI();
    void showCounters(int step, int players);
    Routine playWhatIsDue();
    Routine tutorial();
    void CloseButtonClick();

    RoutineHandle playing_, tutorial_;
    bool continued_ = false;
};
