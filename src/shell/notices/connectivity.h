// The panel that features open when they need the network and there is none, and a service that proves the connection
// before it runs an action.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"

class IN_OUT_Pop;

class InternetConnection : public First<InternetConnection> {
  public:
    Ref<Node> NoInternetPanel, Canvas;  // the panel, and the screen it lies on
    bool isOpen = false;
    float offsetTest = 0.9f;  // of every duration of its animation
    Ease CustomEase = Ease::linear;
    std::function<void()> CloseAction;  // once, after the panel has closed

    static bool IsInternetOff();
    void OpenNoInternetConnectionPanel();
    void OpenNoInternetConnectionPanel(std::function<void()> closeAction);
    void CloseNoInternetConnectionPanel();

    void onWake() override;

  private:
    Sequence scaleThrough(std::initializer_list<std::pair<float, float>> steps);  // scale and seconds
    void closed();
    Sequence opening_, closing_;
    Subscriptions listening_;
};
