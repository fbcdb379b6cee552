// The look of the screens that ask the player to sign in, and of the panel that tells how it goes. A cloud in a chef's
// hat hovers on them all.
#include "accounts/prompts.h"
#include "accounts/sign_in_buttons.h"
#include "accounts/sign_in_toast.h"
#include "core/enum_names.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/avatar.h"

static Picture& addCloud(Node& parent, const char* which, Vec2 at, float width) {
    // The height follows from the width at 164 to 220: a cloud 200 wide is about 149 high.
    Picture& cloud = addPicture(parent, std::string("art/accounts/cloud_") + which, at, {width, width * 164 / 220});
    tween::moveY(cloud.node(), at.y + 6, 1.3f).ease(Ease::sineInOut).loop(-1, true).real();
    return cloud;
}

// The upper part of a panel. Returns the words.
static Node& addStory(Node& panel, const char* cloud, std::string text) {
    Node& card = addFrame(panel, "card_white", {}, {576, 172});
    card.name = "Story";
    // The cloud gets a node of its own, because the hovering keeps setting the picture's position.
    // StoryAboveButtons moves and scales this outer node without disturbing it.
    addCloud(card.add("Cloud"), cloud, {}, 200);
    addLabel(card, std::move(text), style::body(24), {}, {}).node().name = "Words";
    return card;
}

namespace {

// Player and device tell how many buttons a panel has: its story takes all the room that they leave.
class StoryAboveButtons : public Component {
  public:
    // Takes the node to move and the column to measure, which may be the same.
    StoryAboveButtons(Node& place, Node& column) : place_(place), column_(column) {}
    void onLateFrame() override {
        constexpr float ribbon = 52, gap = 18, foot = 40;
        const float half = node().size().y / 2, buttons = column_->size().y;
        // Works only when the column's height has changed, for instance as a button is hidden. The
        // start value of -1 is no real height, so the first frame does the layout.
        if (std::exchange(buttons_, buttons) == buttons) return;
        // Positions count from the panel's middle, so its lower edge is at -half. In a panel 460
        // high with 120 of buttons the column's middle is at 40 + 60 - 230 = -130.
        place_->setPosition({0, foot + buttons / 2 - half});
        // What remains between ribbon and buttons; in the same example 460 - 52 - 18 - 120 - 40 =
        // 230.
        const float height = 2 * half - ribbon - gap - buttons - foot;
        // A panel may have several cards of this name, one shown at a time, and they all get the
        // same place. A card named otherwise is passed over.
        for (Node* card : node().children())
            if (card->name == "Story") {
                card->setSize({576, height});
                card->setPosition({0, half - ribbon - height / 2});
                arrange(*card, height);
            }
    }

  private:
    static void arrange(Node& card, float height) {
        // At 230 the cloud is scaled by 150 / 164, about 0.91, and ends near -28, while the words
        // reach from -30 down to -100. In a lower card the cloud stands on the left and the words
        // on the right.
        const bool high = height >= 230;  // the words have room below the cloud
        card.at("Cloud").setPosition(high ? Vec2{0, 40} : Vec2{-176, -2});
        card.at("Cloud").setScale(high ? (height - 80) / 164 : 1);
        card.at("Words").setPosition(high ? Vec2{0, 50 - height / 2} : Vec2{104, 2});
        card.at("Words").setSize(high ? Vec2{530, 70} : Vec2{330, 146});
    }
    Ref<Node> place_, column_;  // the first holds the column in its middle
    float buttons_ = -1;
};

}  // namespace

static void buildSaveProgress(Node& node) {
    auto& it = node.attach<SaveProgressPopupController>();
    it.popOpenCloseAnim = node.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(*it.popOpenCloseAnim, words("Save Progress"), "green", {640, 460});
    it.HeaderText = panel;
    // The three cards lie over each other; SetHeader() turns on the one that fits.
    it.SaveProgressQuoteText =
        addStory(panel, "keeper", words("Sign in to keep your restaurants safe and cook on any device."));
    it.savedText = addStory(panel, "done", words("Your progress is saved in the cloud as you play."));
    it.notSavedText =
        addStory(panel, "failed", words("The cloud isn't answering. Your progress is safe on this device."));
    Node& buttons = addSignInButtons(panel, {}, SignInPlace::popup).node();
    // The outer node is moved, and the column inside it is measured.
    panel.attach<StoryAboveButtons>(buttons, buttons.at("Column"));
    keepFresh(panel, [&it] { it.SetHeader(); });  // the cloud may answer again
}

static void buildLogin(Node& node) {
    auto& it = node.attach<LoginPopupController>();
    const bool apple = AppleSignInClass::isOffered();
    // Apple's button makes the panel 68 higher. Closing goes through ClosePopup(), which refuses
    // while a sign-in is running.
    Node& panel =
        buildPopupPanel(it, words("Sign in"), "green", {640, apple ? 540.f : 472}, [&it] { it.ClosePopup(); });
    // The words stay empty until SetObjects() fills them on opening.
    it.story = addStory(panel, "keeper", {}).needBelow<Label>();

    Node& column = panel.add("Column", {}, {400, 0});
    // The column is as high as what it shows, so hiding the gift or a button changes its height
    // and StoryAboveButtons gives the story the room.
    column.attach<Layout>(Layout::column, 8).fit = true;
    Node& gift = column.add("Gift", {}, {480, 52});
    addIcon(gift, "heart_endless", {-206, 0}, 52);
    std::string promise =
        withValues(words("Your gift: {0} minutes of unlimited lives!"), {std::to_string(SignInSteps::rewardMinutes)});
    addLabel(gift, promise, style::body(22), {28, 0}, {410, 48});
    it.RewardObjects = {gift};
    auto add = [&](SignInPlatform platform, void (LoginPopupController::*click)()) {
        // Buttons in this list are locked during a sign-in; one left out of it could start a
        // second.
        it.buttons.push_back(addSignInButton(column, platform));
        it.buttons.back()->clicked.add([&it, click] { (it.*click)(); });
    };
    add(SignInPlatform::Google, &LoginPopupController::GmailLoginClick);
    if (apple) add(SignInPlatform::Apple, &LoginPopupController::AppleLoginClick);
    add(SignInPlatform::Facebook, &LoginPopupController::FacebookLoginClick);
    // Takes the button added last, so Facebook has to stay the last one added.
    it.FbButton = it.buttons.back();
    panel.attach<StoryAboveButtons>(column, column);
}

static void buildSideCard(Node& node) {
    auto& it = node.attach<NotLogin_LevelPanelController>();
    Node& panel = node.add("Not signed in");
    panel.stretch();
    panel.setActive(false);
    panel.attach<FadesBehind>(1);
    Node& inner = panel.add("InnerParent", {0, -50}, {140, 310});  // below the sign that offers help
    // Anchored to the panel's right edge with pivot 0, the card starts just outside it; pivot 1
    // brings its full width of 140 inside.
    inner.setAnchor({1, .5f});
    inner.setPivot({0, .5f});
    Node& card = addFrame(inner, "card_cream", {}, {132, 310});
    it.portrait = addProfilePicture(card, {0, 94}, 100, false);
    it.levelNumberText = addLabel(card, "", style::onPaper(24), {0, 30}, {116, 32});
    addCloud(card, "keeper", {0, -36}, 112);
    Button& button = addButton(card, words("Sign in"), "blue", {0, -114}, {116, 52});
    button.node().name = "OpenSignIn";
    button.clicked.add([&it] { it.FbLoginClicked(); });
    it.Panel = panel;
    it.InnerParent = inner;
}

static void buildToast(Node& node) {
    auto& toast = node.attach<SignInOutToastMessage>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    popup.IsAutoClose = false;
    popup.PopOpenCloseSound = PopOpenCloseAnim::SmallPop;
    Node& card = addFrame(buildPopup(popup), "popup", {}, {560, 190});
    Picture& cloud = addCloud(card, "working", {-160, 4}, 170);
    toast.PopOpenCloseAnimInstance = popup;
    toast.MyMessage = addLabel(card, words("Please wait"), style::body(26), {88, 4}, {310, 120});
    // The picture belongs to the card's node, not to this function, so the reference still holds
    // when a mood is shown later.
    toast.showMood = [&cloud](SignInOutToastMessage::Mood mood) {
        // One name serves picture and sound, so a new mood needs a picture called after it and,
        // unless it is silent like working, a sound too.
        std::string name = "cloud_" + std::string(nameOf(mood));
        cloud.set("art/accounts/" + name);
        if (auto& sound = SoundManager::instance; sound && mood != SignInOutToastMessage::working)
            sound->PlayGameplayAudios(name, 1, ApplyMultiFilters::ApplyDuplicateFilter);
    };
}

static const TemplateDefinition templates[] = {{"UI/SaveProgress", buildSaveProgress},
                                               {"UI/LogIn", buildLogin},
                                               {"Map/NotSignedIn", buildSideCard},
                                               {"Toastmessage", buildToast}};
