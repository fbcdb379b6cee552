// Pictures and words of the map and the level that look different while the bonus level is on.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

class BonusLevelLook : public Component {
  public:
    void onEnable() override;
    void onDisable() override;

  private:
    virtual void change(bool bonus) = 0;
    Subscriptions listening_;
};

class BonusLevelImageChanger : public BonusLevelLook {
  public:
    explicit BonusLevelImageChanger(std::string sprite) : bonusLevelSprite(std::move(sprite)) {}
    void onWake() override { base_ = node().need<Picture>().sprite(); }

  private:
    void change(bool bonus) override { node().need<Picture>().set(bonus ? bonusLevelSprite : base_); }
    std::string bonusLevelSprite, base_;
};

class BonusLevelTextChanger : public BonusLevelLook {
  public:
    void onWake() override;

  private:
    void change(bool bonus) override;
    Color base_;
};
