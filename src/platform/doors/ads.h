// Advertisements: full-screen ones, with or without a reward, banners, and the player's consent. On a desktop the game
// itself has films to show.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "platform/scene/scene.h"

namespace engine {

// Plays once; destroy its node when done with it. Scene changes don't touch it.
class FullScreenAd : public Component {
  public:
    explicit FullScreenAd(bool rewarded) : rewarded_(rewarded) {}
    Signal<> opened, clicked, closed;
    Signal<> earned;                    // the player has seen enough for the reward; comes before `closed`
    Signal<const std::string&> failed;  // it couldn't be shown, and why
    bool canShow() const { return !shown_; }
    void show();
    void onDestroy() override { leave(); }

  private:
    Routine play();
    void fill(Node& cover);
    void leave();
    bool rewarded_, shown_ = false, closing_ = false;
    Ref<Node> cover_;
};

enum class BannerPlace { top, bottom, topLeft, topRight, bottomLeft, bottomRight, middle };

// Lies over the game from the moment it has loaded, unless it is hidden; destroy its node to be rid of it.
class BannerAd : public Component {
  public:
    Signal<> loaded, clicked;
    Signal<> returned;                  // the player comes back from where a click led
    Signal<const std::string&> failed;  // to load, and why
    void load();
    void show();
    void hide();
    void move(BannerPlace place);
    void move(Vec2 pixels);  // from the screen's upper left corner to the banner's

  private:
    friend class Ads;
    Routine loadSoon();
    Routine leadAway();
    void update();
    bool loaded_ = false, hidden_ = false;
};

class Ads {
  public:
    struct Loaded {
        Ref<FullScreenAd> ad;  // none when there was none to be had
        std::string problem;
    };
    // Fills a screen with the next film. It is heard, unlike the game below.
    static inline std::function<void(Node& screen)> film;
    static Task<> start();  // done once the service can load
    static Task<Loaded> load(std::string unit, bool rewarded);
    static BannerAd& addBanner(std::string unit, Vec2 size);  // in units of 1/160 inch

    // The consent that some countries want. Each step answers with what went wrong, "" for nothing.
    enum class PrivacyOptions { unknown, notRequired, required };
    static Task<std::string> updateConsent();
    static bool mayRequest();
    static PrivacyOptions privacyOptions();
    static Task<std::string> askConsentIfRequired();
    static Task<std::string> showPrivacyOptions();
    static void resetConsent();

    // The words of stand_in.h ("none": nothing can be loaded; "succeed", "cancel", "fail": what becomes of those that
    // are shown), "silent" and "stuck": they never open, or never close; "consent": the player's country wants it.
    static bool steer(std::string_view words);
};

}  // namespace engine
