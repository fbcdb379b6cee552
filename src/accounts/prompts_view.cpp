// The look of the screens that ask the player to sign in, and of the panel that tells how it goes. A cloud in a chef's
// hat hovers on them all.
#include "accounts/prompts.h"
#include "accounts/sign_in_buttons.h"
#include "accounts/sign_in_toast.h"
#include "core/enum_names.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "team_cloud/people/avatar.h"

static Picture& addCloud(Node& parent, const char* which, Vec2 at, float width) {
    Picture& cloud = addPicture(parent, std::string("art/accounts/cloud_") + which, at, {width, width * 164 / 220});
    tween::moveY(cloud.node(), at.y + 6, 1.3f).ease(Ease::sineInOut).loop(-1, true).real();
    return cloud;
}

// The upper half of a panel. Returns the words.
static Node& addStory(Node& panel, const char* cloud, std::string text) {
    Node& card = addFrame(panel, "card_white", {0, panel.size().y / 2 - 138}, {576, 172});
    addCloud(card, cloud, {-176, -2}, 200);
    addLabel(card, std::move(text), style::body(24), {104, 2}, {330, 146});
    return card;
}

static void buildSaveProgress(Node& node) {
    auto& it = node.attach<SaveProgressPopupController>();
    it.popOpenCloseAnim = node.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(*it.popOpenCloseAnim, words("Save Progress"), "green", {640, 460});
    it.HeaderText = panel;
    it.SaveProgressQuoteText =
        addStory(panel, "keeper", words("Sign in to keep your restaurants safe, and cook on from any device."));
    it.savedText = addStory(panel, "done", words("Your progress is saved in the cloud as you play."));
    it.notSavedText =
        addStory(panel, "failed", words("The cloud isn't answering. Your progress is safe on this device."));
    addSignInButtons(panel, {0, -100}, SignInPlace::popup);
}

static void buildLogin(Node& node) {
    auto& it = node.attach<LoginPopupController>();
    bool apple = AppleSignInClass::isOffered();
    float height = apple ? 540 : 472;
    Node& panel = buildPopupPanel(it, words("Sign in"), "green", {640, height}, [&it] { it.ClosePopup(); });
    it.story = addStory(panel, "keeper", {}).needBelow<Label>();

    Node& column = panel.add("Column", {0, -106}, {400, height - 270});
    column.attach<Layout>(Layout::column, 8);
    Node& gift = column.add("Gift", {}, {480, 52});
    addIcon(gift, "heart_endless", {-206, 0}, 52);
    std::string promise =
        withValues(words("Your gift: {0} minutes of unlimited lives!"), {std::to_string(SignInSteps::rewardMinutes)});
    addLabel(gift, promise, style::body(22), {28, 0}, {410, 48});
    it.RewardObjects = {gift};
    auto add = [&](SignInPlatform platform, void (LoginPopupController::*click)()) {
        it.buttons.push_back(addSignInButton(column, platform));
        it.buttons.back()->clicked.add([&it, click] { (it.*click)(); });
    };
    add(SignInPlatform::Google, &LoginPopupController::GmailLoginClick);
    if (apple) add(SignInPlatform::Apple, &LoginPopupController::AppleLoginClick);
    add(SignInPlatform::Facebook, &LoginPopupController::FacebookLoginClick);
    it.FbButton = it.buttons.back();
}

static void buildSideCard(Node& node) {
    auto& it = node.attach<NotLogin_LevelPanelController>();
    Node& panel = node.add("Not signed in");
    panel.stretch();
    panel.setActive(false);
    panel.attach<FadesBehind>(1);
    Node& inner = panel.add("InnerParent", {}, {140, 310});
    inner.setAnchor({1, .5f});
    inner.setPivot({0, .5f});
    Node& card = addFrame(inner, "card_cream", {}, {132, 310});
    it.portrait = addProfilePicture(card, {0, 94}, 100, false);
    it.levelNumberText = addLabel(card, "", style::onPaper(24), {0, 30}, {116, 32});
    addCloud(card, "keeper", {0, -36}, 112);
    Button& button = addButton(card, words("Sign in"), "green", {0, -114}, {116, 52});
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
    toast.showMood = [&cloud](SignInOutToastMessage::Mood mood) {
        std::string name = "cloud_" + std::string(nameOf(mood));
        cloud.set("art/accounts/" + name);
        if (auto& sound = SoundManager::instance; sound && mood != SignInOutToastMessage::working)
            sound->PlayGameplayAudios(name, 1, ApplyMultiFilters::ApplyDuplicateFilter);
    };
}

static void buildOtherDevice(Node& node) {
    auto& it = node.attach<MultipleSessonPoupController>();
    it.popOpenCloseAnin = node.attach<PopOpenCloseAnim>();
    addNotice(buildPopup(*it.popOpenCloseAnin), {words("Another device"),
                                                 "blue",
                                                 "warning",
                                                 words("This account is in use on another device. Go on here?"),
                                                 {{words("OK"), "green", [&it] { it.OkBtnClick(); }}},
                                                 {}});
}

static const TemplateDefinition templates[] = {{"UI/SaveProgress", buildSaveProgress},
                                               {"UI/LogIn", buildLogin},
                                               {"Map/NotSignedIn", buildSideCard},
                                               {"Toastmessage", buildToast},
                                               {DBKeys::MultipleSessonPopupPath, buildOtherDevice}};
