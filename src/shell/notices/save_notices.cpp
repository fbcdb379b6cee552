// Tells the player when something is wrong with the save: it couldn't be read and was put aside, or there is no room to
// write it. The game stands still meanwhile.
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/in_out_popup.h"

namespace {

// Listens for failed writes for as long as it lives, and asks once at its start whether the save
// was put aside. Both notices go through show() and close(), which share one popup and one hold on
// time.
class SaveNotices : public Component {
  public:
    void onStart() override {
        listening_.add(Preferences::writingFailed, [this] { tellOfFullStorage(); });
        if (Preferences::wasPutAside()) run(tellOfNewBeginning());
    }

  private:
    // Hold and release must name the same holder, or time would stay held.
    static constexpr const char* timeHolder = "save notice";

    void tellOfFullStorage() {
        auto openSettings = [this] {
            // Closes before leaving for the settings, so time is no longer held when the player
            // returns.
            close();
            Device::openSettings(Device::Settings::storage);
        };
        show({words("Storage is full"),
              "blue",
              "download",
              words("Your progress can't be saved. Free up some storage before you close the game."),
              {{words("Settings"), "green", openSettings}},
              [this] { close(); }});
    }

    // Once the game has found its language and its first scene.
    Routine tellOfNewBeginning() {
        // Waits for both: the scene may be current while the loading screen still covers it.
        co_await until([] { return Scenes::current() == "Gameplay" && !Questions::isLoadingShown(); });
        show({words("A fresh start"),
              "blue",
              "info",
              words("Your saved game could not be read. It has been set aside, and you're starting afresh."),
              {{words("OK"), "green", [this] { close(); }}},
              {}});
    }

    void show(const Notice& notice) {
        // A failed write can be reported while a notice is up. The new one takes its place, so
        // there is one popup at most.
        if (shown_) shown_->destroy();
        shown_ = node().add("Popup");
        shown_->stretch();
        addDimmer(*shown_);
        addNotice(*shown_, notice);
        // Works for each notice, even for the fresh start, which passes no closing action of its
        // own.
        closeOnBack(*shown_, [this] { close(); });
        shown_->attach<IN_OUT_Pop>().InAnimation();
        holdTime(timeHolder);
    }
    void close() {
        if (shown_) shown_->need<IN_OUT_Pop>().OutEffectAnim();
        // Time is released as the closing animation begins, not when it ends.
        releaseTime(timeHolder);
    }

    Ref<Node> shown_;
    Subscriptions listening_;
};

}  // namespace

static void buildSaveNotices(Node& node) {
    // One above the loading screen, because a write can also fail during a load.
    node.attach<Screen>(screen_order::loading + 1);
    node.attach<SaveNotices>();
    // Kept through scene changes, and with it the subscription to failed writes.
    Scenes::keep(node);
}
static const TemplateDefinition notices{"Services/SaveNotices", buildSaveNotices};
