// The level map's top bar with the player's coins and diamonds. It slides away while a popup is open.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

class TopPanelObjects : public First<TopPanelObjects> {
  public:
    Ref<Label> CoinText, DiamondText;
    Ref<Particles> heartParticles;
    std::string m_keyHintPrefab = "UI/KeyHint";  // a template's path; it holds a HintInfo
    Ref<Node> mainTransform;
    float inSpeed = .3f, outSpeed = .3f;  // seconds
    float yInitPoss = 0, yMoveToPoss = 70;
    Ref<Node> CoinsTab, DiamondTab, HeartImage, HeartTab;
    Ref<Node> TempHintContainer;  // the key hint while it is there
    Ref<Node> PopTargetCanvas;

    void UpdatePanel();
    void PlayInAnimation();
    void PlayOutAnimation();
    void OpenPurchasePanel(int tab);
    void LoadKeyHint_i_ButtonPress();

    void onStart() override;
    void onDestroy() override;

  private:
    Listening balances_ = 0;
    void slide(float to, float time);
};
