// What lies over the screen for a while: the toast, the overlay that asks the player to wait, and questions.
#include "shell/popups/overlays.h"

#include <gtest/gtest.h>

#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/notices/toast.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/open_popups.h"
#include "shell/scene_parts.h"
#include "shell/spare/idle_popups.h"
#include "shell/widgets/free_place.h"
#include "steps.h"

namespace {

// Checks what covers the screen for a while and how several such things share it. The scene is
// made of the templates of the toast, the waiting overlay and the questions, and the tests reach
// them through their static instances. Sixty steps make a second, so the numbers given to step are
// the times under test. What a player would see is read from Drawing::shown, which lists the drawn
// graphics from back to front.
const SceneDefinition overlaysScene{"Overlays test", [](Node& scene) {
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
    // The result may be an older text: a message that comes while another is being read is
    // dropped, and the earlier words are returned.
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
    // d is still there 60 steps after it came and gone after 150, so its time counts from its own
    // start and not from that of c.
    step(60);
    EXPECT_EQ(read(), "d") << "it stays its time";
    step(90);
    EXPECT_EQ(read(), "");
}

// It also stands over what opens after it.
TEST_F(Overlays, AToastGoesWithTheScreenThatItSpokeOf) {
    auto& question = *ConfimationPopupController::instance;
    say("a");
    question.ShowConfimationPopUp("Title", "Sure?", {}, {});
    step(30);
    EXPECT_EQ(read(), "a") << "nobody has tapped";
    Node& toast = ToastMessageController::THIS->toastMessage->node();
    // The last graphic drawn is the foremost, so it has to belong to the toast even though the
    // question opened later.
    EXPECT_TRUE(isPartOf(Drawing::shown().back().node, toast)) << "in front of the popup";
    // Up to here nobody had tapped and the toast stayed. After a tap, it has to be gone once the
    // question closes, long before its own time is over.
    Input::press({});
    step(2);
    Input::release();
    question.NoButtonClicked();
    step(30);
    EXPECT_EQ(read(), "");
}

TEST_F(Overlays, OneMessageSpeaksAtATime) {
    Node& screen = Scenes::root().add("Screen");
    screen.attach<Screen>();
    auto add = [&](Speaks::Rank rank) -> Node& {
        return screen.build("Message", [&](Node& node) {
            // Gives the message a graphic on its own node. isSeen compares the nodes of drawn
            // graphics, so without one the message would never be found.
            node.attach<Plain>(Color{});
            node.attach<Speaks>(rank);
        });
    };
    auto isSeen = [](Node& node) {
        return std::ranges::any_of(Drawing::shown(), [&](auto& it) { return it.node == &node && it.seen(); });
    };
    Node &note = add(Speaks::note), &request = add(Speaks::request);
    bool isRead = false;
    struct Reader : Component {
        // The arguments are taken by value because a coroutine goes on after the call has
        // returned; a reference to a temporary would be left dangling.
        Routine read(Ref<Speaks> message, bool* done) {
            co_await Speaks::seenFor(message, 1);
            *done = true;
        }
    };
    auto& reader = screen.attach<Reader>();
    reader.run(reader.read(request.need<Speaks>(), &isRead));
    step(30);
    // Both are active, but the request outranks the note. The toast below silences the two of
    // them.
    EXPECT_TRUE(isSeen(request) && !isSeen(note));
    say("toast");
    step(60);
    EXPECT_FALSE(isSeen(request) || isSeen(note));
    step(90);
    // 180 steps have passed, but the toast has covered most of them. The request was seen for
    // about 30 before it and a few after it, less than the 60 that make its second; the next 60
    // steps complete it.
    EXPECT_TRUE(isSeen(request) && !isRead) << "its time has waited";
    step(60);
    EXPECT_TRUE(isRead);
    request.setActive(false);
    step(30);
    EXPECT_TRUE(isSeen(note));
}

// The others keep their panels, but not their titles and crosses; a show without a panel of its own stands alone.
TEST_F(Overlays, OnePanelSpeaksAtATime) {
    auto seen = [](const char* name) {
        // The limit on alpha leaves out what is faded, so a panel on its way out, or one held back
        // behind another, isn't counted.
        return std::ranges::count_if(Drawing::shown(),
                                     [&](auto& it) { return it.node->name == name && it.seen() && it.alpha > .9f; });
    };
    auto expect = [&](int panels, int titles, const char* when) {
        step(60);
        EXPECT_EQ(seen("Panel"), panels) << when;
        EXPECT_EQ(seen("Ribbon"), titles) << when;
        EXPECT_EQ(seen("Close"), titles) << when;
    };
    auto& first = *ConfimationPopupController::instance;
    first.ShowConfimationPopUp("First", "Sure?", {}, {});
    expect(1, 1, "one");
    DynamicConfirmationPopupController::instance->OpenPopup("Second", "Which?", {[] {}});
    expect(1, 1, "a second that covers it");
    Node& show = Scenes::root().add("Show");
    show.attach<Screen>(screen_order::hints);
    // This show has a dimmer but no panel. While it stands, no panel, ribbon or cross counts as
    // seen; destroying it has to bring them back without any call to the popups.
    addDimmer(show, 2);
    expect(0, 0, "a show over both");
    show.destroy();
    expect(1, 1, "after the show");
    DynamicConfirmationPopupController::instance->ClosePopup();
    expect(1, 1, "as at the beginning");
}

TEST_F(Overlays, WaitingEndsByItself) {
    auto& waiting = *CommonLoadingObject::Instance;
    waiting.SetLoading(true);
    step(6);
    // The overlay is already active and blocks the back key, but stays invisible at first.
    EXPECT_EQ(waiting.loadingObj->need<Group>().alpha, 0) << "a quick answer is no flash";
    EXPECT_TRUE(OpenPopupContainer::instance->IsActiveAnyPopup()) << "the back key does nothing";
    holdTime("pause");
    step(600);
    EXPECT_TRUE(waiting.loadingObj->active()) << "the pause doesn't count";
    releaseTime("pause");
    // With the 6 steps from before the pause this makes 299, and the overlay is still there; 3
    // more make 302 and it is gone. So it ends after about 300 steps, five seconds, and the 600 of
    // the pause count for nothing.
    step(293);
    EXPECT_TRUE(waiting.loadingObj->active());
    step(3);
    EXPECT_FALSE(waiting.loadingObj->active());
    EXPECT_FALSE(OpenPopupContainer::instance->IsActiveAnyPopup());
}

TEST_F(Overlays, AnAnswerMayAskTheNextQuestion) {
    auto& question = *ConfimationPopupController::instance;
    // The answer opens the same popup again from inside its own callback, so the closing of the
    // first question must not take the second with it.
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
    // The first click answers with another question, so the popup stays open; the second sets
    // answer and closes it. The button is fetched anew each time because the next question fills
    // the buttons again.
    for (bool open : {true, false}) {
        step(60);
        choice.confirmationBtns[0].btn->clicked();
        step(60);
        EXPECT_EQ(choice.isPopupOn, open);
    }
    EXPECT_EQ(answer, 2);
}
