// Every popup of the shell, in three languages and on three kinds of screen: all of its words are to be read.
#include <gtest/gtest.h>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "settings/delete_my_data.h"
#include "settings/faq.h"
#include "shell/notices/toast.h"
#include "shell/popups/info_popups.h"
#include "shell/popups/overlays.h"
#include "shell/popups/prompts.h"
#include "shell/spare/idle_popups.h"
#include "steps.h"

namespace {

// Opens each popup of a table in each language and on each shape of screen, and fails if any
// visible words don't fit. For every combination the scene is loaded anew, the popup's template
// copied and its open function run; after a second, unreadable goes through what is drawn. A popup
// is covered by an entry in the table, with no test of its own. If the environment variable
// PICTURES names a folder, a picture of each combination is saved there as well.
const SceneDefinition looksScene{"Popup looks test", [](Node& scene) {
                                     scene.attach<Screen>().node().attach<Plain>(Color::hex(0x8fc7b0));
                                     copyTemplate("UI/CommonCanvas", &scene);
                                 }};

struct Popup {
    const char *name, *path;
    // Gets the copy of the template and has to bring the popup to the state that is to be checked,
    // with its texts filled in.
    std::function<void(Node&)> open;
};

const Popup popups[] = {
    {"question", "UI/Confirmation",
     [](Node& n) {
         n.need<ConfimationPopupController>().ShowConfimationPopUp(words("Leaving already?"),
                                                                   words("Your guests will miss you!"), {}, {});
     }},
    {"answers", "UI/DynamicConfirmation",
     [](Node& n) {
         // Nothing is pressed here, so the answers need no effect; three of them fill more of the
         // panel than one would.
         auto none = [] {};
         n.need<DynamicConfirmationPopupController>().OpenPopup(
             "Delete my data", "All your progress, coins and diamonds will be gone for good, here and in the cloud.",
             {none, none, none});
     }},
    {"clock_alert", "UI/ClockAlert", [](Node& n) { n.need<NewAlertPopupController>().OpenPopup(); }},
    {"please_wait", "UI/PleaseWait", [](Node& n) { n.need<CommonLoadingObject>().SetLoading(true); }},
    {"not_enough_coins", "UI/NotEnoughCoins",
     [](Node& n) {
         auto& prompt = n.need<NotEnoughCoinsController>();
         // Large amounts take the most room, so they show whether the labels are wide enough.
         prompt.InitPanelData(123'456, 234'567, 1234);
         prompt.OpenPanel();
     }},
    {"not_enough_diamonds", "UI/NotEnoughDiamonds",
     [](Node& n) { n.need<NotEnoughDiamondsPop>().OpenNotEnoughDiamondsPop(); }},
    {"notifications", "UI/NotificationPrompt", [](Node& n) { n.need<NotificationPopupController>().OpenPopup(); }},
    {"feedback", "UI/Feedback", [](Node& n) { n.need<FeedbackPopupController>().OpenPopup(); }},
    {"discord", "UI/Discord", [](Node& n) { n.need<DiscordPopController>().OpenDiscordPopUp(); }},
    {"delete_data", "UI/DeleteMyData", [](Node& n) { n.need<DeleteUserDataPop>().OpenPopup(); }},
    {"questions", "UI/FAQ",
     [](Node& n) {
         n.need<FAQPanelController>().OpenPanel();
         // Unfolds one of the entries, so that its text is checked along with the list.
         n.need<FAQPanelController>().ShowTextField(1);
     }},
    {"toast", "UI/Toast", [](Node&) { showToast("Please Check Your Internet Connection!!"); }},
    {"user_actions", "UI/UserActions",
     [](Node& n) {
         std::vector<UserActionButton> all;
         // Every kind of button that the popup has is offered at once, which makes the list as
         // long as it can get.
         for (auto& button : n.need<UserActionPopup>().AllButtons) all.push_back({button.buttonType, {}});
         n.need<UserActionPopup>().ShowUserActionPopup(all, Scenes::root().add("Player", {-300, 40}, {60, 60}),
                                                       InfoPopUpLayoutType::VERTICAL);
     }},
};

// What can't be read: words outside the screen, or larger than their place.
std::string unreadable() {
    std::string found;
    // Tells a popup whose words all fit from one that shows no words, which would otherwise pass
    // unnoticed.
    bool any = false;
    // The safe area and not the whole screen, so words under a notch or a rounded corner count as
    // off the screen.
    const Rect screen = Screen::safeArea();
    for (const Drawing::Shown& shown : Drawing::shown()) {
        auto* label = dynamic_cast<Label*>(shown.graphic);
        if (!label || !shown.seen() || label->text().empty()) continue;
        any = true;
        const Vec2 words = label->textSize(), room = shown.node->size();
        // The box of the words themselves, laid around the middle of their node and carried to its
        // place on the screen. The node may reach past the edge as long as its words don't.
        const Rect at = shown.place.around(Rect::around({}, words));
        // One unit is allowed for rounding: words 200.6 wide pass in a room of 200, words 201.5
        // wide don't.
        if (words.x > room.x + 1 || words.y > room.y + 1) found += "too long: " + label->text() + "\n";
        // Two opposite corners are enough, since both areas are upright rectangles.
        if (!screen.contains(at.corner) || !screen.contains(at.end())) found += "off screen: " + label->text() + "\n";
    }
    return any ? found : "nothing to read";
}

}  // namespace

TEST(PopupLooks, AllWordsCanBeRead) {
    const char* folder = std::getenv("PICTURES");
    Preferences::open(":memory:");
    Drawing::openOffscreen({});
    for (auto [language, id] : {std::pair("en", 0), {"fr", 1}, {"ar", 8}}) {
        // The language is chosen before the node with the texts is made. That node lies among the
        // lasting ones, so it outlives the loading of scenes below and has to be destroyed by hand
        // before the next language.
        SPrefs::SetInt(DBKeys::MultiLagSelect, id);
        Node* texts = copyTemplate("FirstScreenObjects/MultiLanguageCheck", &Scenes::lasting());
        for (const Popup& popup : popups) {
            for (auto [screen, shape] :
                 {std::pair("", ScreenShape{1136, 640}), {"_tablet", {1024, 768}}, {"_wide", {1600, 720}}}) {
                SCOPED_TRACE(std::string(popup.name) + " in " + language + screen);
                // Resized before the scene is loaded, so that the scene and the popup are built
                // for this shape.
                Drawing::resize(shape);
                Scenes::load("Popup looks test");
                step(3);
                Node* node = copyTemplate(popup.path, &Scenes::root());
                step(2);
                popup.open(*node);
                step(60);
                // Comparing with an empty text makes a failure print each label that doesn't fit,
                // and the trace above adds the popup, language and screen.
                EXPECT_EQ(unreadable(), "");
                if (folder) {
                    Drawing::draw();
                    Drawing::save(std::string(folder) + "/popup_" + popup.name + "_" + language + screen + ".png");
                }
            }
        }
        texts->destroy();
        step(2);
    }
}
