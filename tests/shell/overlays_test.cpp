// What comes and goes by itself: the toast, and the overlay that asks the player to wait.
#include "shell/popups/overlays.h"

#include <gtest/gtest.h>

#include "platform/input.h"
#include "platform/preferences.h"
#include "platform/text.h"
#include "shell/popups/open_popups.h"
#include "social/toast.h"
#include "steps.h"

namespace {

const SceneDefinition place{"Overlays test", [](Node& scene) {
                                for (const char* part : {"UI/CommonCanvas", "UI/Toast", "UI/PleaseWait"})
                                    copyTemplate(part, &scene);
                            }};

struct Overlays : testing::Test {
    Overlays() {
        Preferences::open(":memory:");
        Scenes::load("Overlays test");
        step(3);
    }
    static std::string say(const char* words) {  // what is to be read afterwards
        ToastMessageController::THIS->ShowToastMessage(words, false);
        return read();
    }
    static std::string read() {
        auto& toast = *ToastMessageController::THIS->toastMessage;
        return toast.node().active() ? toast.message->text() : "";
    }
};

}  // namespace

TEST_F(Overlays, AToastIsReadBeforeTheNextOneComes) {
    EXPECT_EQ(say("a"), "a");
    EXPECT_EQ(say("b"), "a") << "dropped";
    step(30);
    Input::press({});
    step(2);
    Input::release();
    EXPECT_EQ(say("c"), "c") << "a tap makes room";
    step(60 * 2);  // two seconds since the first
    EXPECT_EQ(say("d"), "d") << "while the last one goes";
    step(60);
    EXPECT_EQ(read(), "d") << "it stays its time";
    step(90);
    EXPECT_EQ(read(), "");
}

TEST_F(Overlays, WaitingEndsByItself) {
    auto& waiting = *CommonLoadingObject::Instance;
    waiting.SetLoading(true);
    EXPECT_TRUE(OpenPopupContainer::instance->IsActiveAnyPopup()) << "the back key does nothing";
    holdTime("pause");
    step(600);
    EXPECT_TRUE(waiting.loadingObj->active()) << "the pause doesn't count";
    releaseTime("pause");
    step(299);
    EXPECT_TRUE(waiting.loadingObj->active());
    step(3);
    EXPECT_FALSE(waiting.loadingObj->active());
    EXPECT_FALSE(OpenPopupContainer::instance->IsActiveAnyPopup());
}
