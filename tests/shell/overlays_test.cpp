// What lies over the screen for a while: the toast, the overlay that asks the player to wait, and questions.
#include "shell/popups/overlays.h"

#include <gtest/gtest.h>

#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "steps.h"

namespace {

const SceneDefinition place{"Overlays test", [](Node& scene) {
                                for (const char* part : {"UI/CommonCanvas", "UI/Toast", "UI/PleaseWait",
                                                         "UI/Confirmation", "UI/DynamicConfirmation"})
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

TEST_F(Overlays, AnAnswerMayAskTheNextQuestion) {
    auto& question = *ConfimationPopupController::instance;
    question.ShowConfimationPopUp("Title", "Sure?", [&] { question.ShowConfimationPopUp("Title", "Really?", {}, {}); },
                                  {});
    step(60);
    question.YesButtonClicked();
    step(60);
    EXPECT_TRUE(question.popOpenCloseAnim->isPopupOn);
    EXPECT_EQ(question.InfoText->text(), "Really?");
    question.YesButtonClicked();
    step(60);
    EXPECT_FALSE(question.popOpenCloseAnim->isPopupOn);

    auto& choice = *DynamicConfirmationPopupController::instance;
    int answer = 0;
    choice.OpenPopup("Title", "Which?", {[&] { choice.OpenPopup("Title", "And now?", {[&] { answer = 2; }}); }});
    for (bool open : {true, false}) {
        step(60);
        choice.confirmationBtns[0].btn->clicked();
        step(60);
        EXPECT_EQ(choice.isPopupOn, open);
    }
    EXPECT_EQ(answer, 2);
}
