// The panel that features open when they need the network and there is none, and a service that proves the connection
// before it runs an action.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"

class IN_OUT_Pop;

class InternetConnection : public Component {
  public:
    static inline Ref<InternetConnection> Instance;
    Ref<Node> NoInternetPanel, Canvas;  // the panel, and the screen it lies on
    bool isOpen = false;
    float offsetTest = 0.9f;  // of every duration of its animation
    Ease CustomEase = Ease::linear;
    std::function<void()> CloseAction;  // once, after the panel has closed

    static bool IsInternetOff();
    static bool IsSlowInternet();  // there is a network, but the store hasn't started
    void OpenNoInternetConnectionPanel();
    void OpenNoInternetConnectionPanel(std::function<void()> closeAction);
    void CloseNoInternetConnectionPanel();
    void ShowToast();

    void onWake() override;

  private:
    Sequence scaleThrough(std::initializer_list<std::pair<float, float>> steps);  // scale and seconds
    void closed();
    Sequence opening_, closing_;
};

class NoInternetActionPopUp : public Component {
  public:
    static inline Ref<NoInternetActionPopUp> instance;
    Ref<IN_OUT_Pop> InternetConnectionProblemPopUp;  // the action can do without
    Ref<IN_OUT_Pop> InternetActionProblemPopUp;      // it can't
    Ref<IN_OUT_Pop> currentPopUp;
    std::function<void()> actionToCall;
    bool isInternetMust = false;

    void PerformActionIfInternet(std::function<void()> action, bool isInternetMust);
    void OnButtonClick_Enter();
    void OnButtonClick_TryAgain();
    void PerformActionAndReset(bool online);
    void ResetPopUp();
    void CancelAction();
    void IsInternetAvailable(std::function<void(bool)> answer);
    void InitialPanelOpenCall(std::function<void()> closeAction);

    void onWake() override;

  private:
    Routine retry();
    Routine check();
    RoutineHandle retrying_, checking_;
    std::vector<std::function<void(bool)>> waiting_;
};
