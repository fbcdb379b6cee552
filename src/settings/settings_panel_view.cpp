/*
 * Builds the settings popup: three tabs, each with a page of buttons that call methods of
 * SettingsPanelController. A button may carry a test of whether its feature exists, and its page
 * asks that test whenever it is enabled, hiding the button if it fails. The builders also fill in
 * the controller's references to switches, picture and labels, which it uses once it is
 * initialised or opened.
 */
#include "core/state/sign_in_state.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/all_downloads.h"
#include "platform/ui/ui.h"
#include "settings/settings_panel.h"
#include "shell/external_links.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/setting_switches.h"
#include "shop/ads/consent.h"
#include "shop/prompts/rate_us.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"

namespace {

// A button is there once its feature is.
class Feature : public Component {
  public:
    // A bare function pointer, so a test can't capture anything; isThere and isSet put what they
    // need into template arguments instead.
    explicit Feature(bool (*exists)()) : exists(exists) {}
    bool (*exists)();
};

// Rows of two buttons, those of missing features left out.
class Page : public Component {
  public:
    // Asked at each showing and not just when building, because a popup may appear or a link be
    // filled in later. Children without a Feature are left as they are.
    void onEnable() override {
        for (Node* child : node().children())
            if (auto* feature = child->get<Feature>()) child->setActive(feature->exists());
    }
};

}  // namespace

// Each type gives a function of its own, which looks the instance up only when the page asks.
template <class T>
static bool isThere() {
    return bool(T::instance);
}

// The link is a function as well, read anew at each call, so the button follows its present value.
template <std::string (*link)()>
static bool isSet() {
    return !link().empty();
}

static Node& addPage(Node& card, Vec2 at, float height) {
    Node& page = card.add("Page", at, {620, height});
    // The width makes two columns: two buttons of 300 and a gap of 12 take 612 of the 620, and a
    // third doesn't fit.
    page.attach<Layout>(Layout::grid, 12);
    page.attach<Page>();
    return page;
}

static Node& addChoice(Node& page, std::string caption, const char* colour, const char* icon,
                       void (SettingsPanelController::*action)(), bool (*exists)() = nullptr) {
    Button& button = addButton(page, std::move(caption), colour, {}, {300, 64}, icon);
    // The controller is looked up at the click, so it must exist by then. Only its methods without
    // parameters fit as an action.
    button.clicked.add([action] { ((*SettingsPanelController::instance).*action)(); });
    // Without a test there is no Feature, and the page never hides the button.
    if (exists) button.node().attach<Feature>(exists);
    return button.node();
}

// Read once, when the button is built; the caption isn't refreshed afterwards.
static std::string languageName() {
    auto& manager = LocalizationManager::instance;
    return manager ? manager->GetLanguageName(manager->ActiveLanguage()) : "English";
}

// Its panel lets a player sign in, or out.
static void addSaveProgress(Node& choices) {
    Node& node =
        addChoice(choices, words("Save progress"), "green", "upload", &SettingsPanelController::SaveProgressClick);
    node.name = "SaveProgress";
    // Signing in or out can happen while the panel exists, so words and icon are kept in step with
    // the state. The action stays the same in both cases: SaveProgressClick.
    keepFresh(node, [&button = node.need<Button>()] {
        const bool in = SignInState::IsLoggedIn;
        setButtonWords(button, in ? words("Sign Out") : words("Save progress"));
        setButtonLook(button, "green", in ? "art/accounts/door" : "upload");
    });
}

static void addSettings(Node& page, SettingsPanelController& settings) {
    using It = SettingsPanelController;
    // Has to be set before Initlized() runs, which calls SetButtonValues() through it.
    settings.switches = addSettingSwitches(page, {0, 112});
    // The height holds three rows: 3 * 64 and two gaps of 12 make 216.
    Node& choices = addPage(page, {0, -70}, 216);
    addChoice(choices, languageName(), "blue", "language", &It::OpenMultiLangPanelFromMainScene);
    addChoice(choices, words("Rate us"), "orange", "star", &It::OpenRateUsCallFromMainScene, isThere<RateUsScript>);
    addSaveProgress(choices);
    addChoice(choices, words("Sync"), "blue", "restart", &It::DoFullSync);
    addDownloadAllRow(choices);
}

static void addProfile(Node& page, SettingsPanelController& settings) {
    Node& card = addFrame(page, "card_white", {0, 132}, {612, 88});
    settings.profilePictureController = addProfilePicture(card, {-256, 2}, 80);
    settings.profilePictureController->isMine = true;
    settings.EditName = addName(card, {-56, 2}, {290, 40}, 28);
    Button& edit = addButton(card, words("Profile"), "green", {196, 2}, {190, 60}, "pencil");
    edit.clicked.add([&settings] { settings.ProfileEditBtnClick(); });
}

static void addFriends(Node& page) {
    using It = SettingsPanelController;
    Node& choices = addPage(page, {0, -48}, 260);
    // Up to seven choices make four rows; the smaller gap brings them from 292 down to 268.
    choices.need<Layout>().gap.y = 4;
    addChoice(choices, words("Invite friends"), "green", "friends", &It::InviteClick);
    addChoice(choices, words("Ask Facebook friends"), "green", "art/accounts/facebook", &It::OnButtonClick_Invite);
    addChoice(choices, "Facebook", "blue", "art/accounts/facebook", &It::OpenFacebookLink,
              isSet<ExtentionMethods::Facebook>);
    addChoice(choices, "Instagram", "blue", "camera", &It::OpenInstagramLink, isSet<ExtentionMethods::Instagram>);
    addChoice(choices, "YouTube", "blue", "film", &It::OpenYoutubeLink, isSet<ExtentionMethods::YouTube>);
    addChoice(choices, "Twitter", "blue", "news", &It::OpenTwitterLink, isSet<ExtentionMethods::Twitter>);
    addChoice(choices, "Discord", "blue", "chat", &It::OpenDiscordLink, isSet<ExtentionMethods::discordLink>);
}

static void addHelp(Node& page, SettingsPanelController& settings) {
    using It = SettingsPanelController;
    Node& choices = addPage(page, {0, 0}, 340);
    // Nine cells make five rows: with gaps of 4 they take 336 of the 340, while the usual 12 would
    // need 368.
    choices.need<Layout>().gap.y = 4;
    addChoice(choices, words("Questions"), "green", "question", &It::OpenQuestions);
    // OnComplainClick leads to the Discord page, so this button depends on the same link as the
    // Discord one.
    addChoice(choices, words("Write to us"), "green", "mail", &It::OnComplainClick,
              isSet<ExtentionMethods::discordLink>);
    addChoice(choices, words("More games"), "blue", "pan", &It::MoreApps, isSet<ExtentionMethods::MoreApps>);
    addChoice(choices, words("Privacy"), "blue", "lock", &It::PrivacyPolicy, isSet<ExtentionMethods::PrivacyPolicy>);
    addChoice(choices, words("Terms"), "blue", "info", &It::TermsAndServices, isSet<ExtentionMethods::TermsOfService>);
    addChoice(choices, words("Delete my data"), "red", "dustbin", &It::DeleteBtnClick);
    addChoice(choices, words("Copy user ID"), "blue", "share", &It::OnCopyButtonCLick);
    // A plain node fills one cell of the grid, so the label lines up with the buttons. It stays
    // empty until UpdateProfile calls SetUniqueId.
    settings.UniqueIdText = addLabel(choices.add("User ID", {}, {300, 64}), "", style::caption(20), {0, 3}, {290, 28});
    addChoice(choices, words("Privacy options"), "blue", "film", &It::OpenPrivacyOptions,
              GoogleMobileAdsConsentController::hasPrivacyOptions);
}

static void buildSettings(Node& node) {
    auto& settings = node.attach<SettingsPanelController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    settings.PopOpenCloseInstance = popup;
    Node& panel = buildPopupPanel(popup, words("Settings"), "blue", {720, 560}, [&popup] { popup.ClosePanel(); });

    Tabs& tabs =
        addTabs(panel, {{"settings", words("Settings")}, {"friends", words("Friends")}, {"question", words("Help")}},
                {0, -26}, {656, 380});
    std::vector<Ref<Node>> pages;
    for (const char* name : {"Settings page", "Friends page", "Help page"}) {
        Node& page = tabs.card->add(name, {}, tabs.card->size());
        // The list is empty only for the first page, so that one starts visible. This must stay
        // ahead of the push_back.
        page.setActive(pages.empty());
        pages.push_back(page);
    }
    // Captured by value, since the local vector is gone by the time a tab is tapped. The order of
    // pages has to match that of the tabs, as they are paired by index.
    tabs.chosen.add([pages](int chosen) {
        for (int i = 0; i < int(pages.size()); ++i) pages[i]->setActive(i == chosen);
    });
    addSettings(*pages[0], settings);
    addProfile(*pages[1], settings);
    addFriends(*pages[1]);
    addHelp(*pages[2], settings);
    // Empty until Initlized() writes the version into it.
    settings.versionText = addLabel(panel, "", style::caption(20), {0, -238}, {300, 28});
}
static const TemplateDefinition settingsPanel{"UI/SettingsPanel", buildSettings};
