/*
 * Builds the sign-in column and ties it to a MainScreenSignInButtonScript on the same node.
 * addSignInButtons lays out the id card, the three sign-in buttons and the chest, and in a popup
 * also those to connect and sign out. It fills in the script's references and leaves it to SetBtns
 * to decide which of them show.
 */
#include "accounts/cloud_save.h"
#include "accounts/sign_in_buttons.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"

using enum SignInPlatform;
using Buttons = MainScreenSignInButtonScript;

static Button& addWideButton(Node& parent, const char* name, std::string caption, const char* colour,
                             const char* icon) {
    Button& button = addButton(parent, std::move(caption), colour, {}, {380, 60}, icon);
    button.node().name = name;
    return button;
}

// Whatever is neither Google nor Apple gets the Facebook button.
Button& addSignInButton(Node& parent, SignInPlatform platform) {
    if (platform == Google)
        return addWideButton(parent, "SignInWithGoogle", words("Sign In with Google"), "orange", "art/accounts/google");
    if (platform == Apple)
        return addWideButton(parent, "SignInWithApple", words("Sign In with Apple"), "purple", "art/accounts/apple");
    return addWideButton(parent, "SignInWithFacebook", words("Sign In with Facebook"), "blue", "art/accounts/facebook");
}

static void addChest(Node& parent, Buttons& buttons, Vec2 at) {
    // SetBtns hides the chest's parent, so the chest needs this node of its own. Straight under
    // the sign-in node, it would take all the buttons with it.
    Node& place = parent.add("Gift for signing in", at, {72, 72});
    Picture& chest = addIcon(place, "chest", {}, 72);
    chest.catchesTouch = true;
    chest.node().name = "ShowSignInGift";
    chest.node().attach<Button>().clicked.add([&buttons] { buttons.ShowReward(); });
    // The turn starts at -5 and the tween goes to 5 and back, so the chest rocks evenly around
    // upright.
    chest.node().setRotation(-5);
    tween::rotate(chest.node(), 5, .7f).ease(Ease::sineInOut).loop(-1, true).real();
    buttons.chestObj = chest.node();
}

MainScreenSignInButtonScript& addSignInButtons(Node& parent, Vec2 at, SignInPlace place) {
    Node& node = parent.add("Sign-in", at, {400, 200});
    auto& buttons = node.attach<Buttons>();
    Node& column = node.add("Column", {}, node.size());
    column.attach<Layout>(Layout::column, 8).fit = true;
    // Ties a click to a method of the script and returns the reference to keep. The method pointer
    // is copied but the script is held by reference, so it must live as long as the buttons, which
    // sit below its node.
    auto bind = [&buttons](Button& button, void (Buttons::*click)()) {
        button.clicked.add([&buttons, click] { (buttons.*click)(); });
        return Ref(button);
    };

    // The cloud and the id share this card because SetBtns hides the label's parent, so both go
    // when nobody is signed in. The cloud covers -124 to -68 and the label -66 to 118, so a wider
    // picture would run into the text.
    Node& card = addFrame(column, "card_cream", {}, {260, 44});
    Picture& cloud = addPicture(card, {}, {-96, 3}, {56, 42});
    keepFresh(card, [&cloud] {
        cloud.set(LoginServerReadWriteController::isAnswering() ? "art/accounts/cloud_done"
                                                                : "art/accounts/cloud_failed");
    });
    buttons.UniqueIdText = addLabel(card, "", style::body(20), {26, 1}, {184, 32});
    buttons.SignInWithGoogle = bind(addSignInButton(column, Google), &Buttons::SignInWithGoogleClick);
    buttons.SignInWithApple = bind(addSignInButton(column, Apple), &Buttons::SignInWithAppleClick);
    buttons.SignInWithFacebook = bind(addSignInButton(column, Facebook), &Buttons::SignInWithFacebookClick);
    // Half of 72 is 36, so the chest's right edge lies at -190, just where the 380 wide buttons
    // begin.
    addChest(node, buttons, {-226, 2});
    buttons.isHideAfterLogIn = place == SignInPlace::mainScreen;
    // The main screen stops here, with the remaining references empty, which SetBtns accepts.
    if (buttons.isHideAfterLogIn) return buttons;

    buttons.connectFacebook =
        bind(addWideButton(column, "ConnectFacebook", words("Connect Facebook"), "blue", "art/accounts/facebook"),
             &Buttons::SignInWithFacebookClick);
    buttons.LoggedInBtn_FB =
        bind(addWideButton(column, "SignOutOfFacebook", words("Disconnect Facebook"), "blue", "art/accounts/facebook"),
             &Buttons::SignOutWithFacebookClick);
    // Google and Apple share signOut, which leaves every service, while the Facebook button above
    // leaves just the social network.
    auto addSignOut = [&column](const char* name) {
        Button& button = addWideButton(column, name, words("Sign Out"), "red", "art/accounts/door");
        button.clicked.add(SignInSteps::signOut);
        return Ref(button);
    };
    buttons.LoggedInBtn_Google = addSignOut("SignOutOfGoogle");
    buttons.LoggedInBtn_Apple = addSignOut("SignOutOfApple");
    return buttons;
}
