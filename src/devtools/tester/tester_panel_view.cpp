// What stands where on the testers' panel. Its words are for testers and aren't translated.
#include "core/text_sound/sound_manager.h"
#include "core/time/server_clock.h"
#include "devtools/tester/tester_panel.h"
#include "devtools/tester/trials.h"
#include "rewards/tester_hooks.h"
#include "shell/notices/toast.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shop/ads/pacing.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"

namespace {

using Action = std::function<void()>;
// One cell of the grid on a page. Three cells and two gaps of 12 take 816 of the page's width of
// 820, and four rows take 276 of its height of 284, so a larger cell costs a column or a row.
constexpr Vec2 cell{264, 60};

// The position stays empty because the page's layout places the button. It is returned for callers
// that keep it, as fillProgress does with the ad button.
Button& addAction(Node& page, const std::string& title, Action action, const char* colour = "blue") {
    Button& button = addButton(page, title, colour, {}, cell);
    button.clicked.add(std::move(action));
    return button;
}

// Most short cuts change only the save, so each says that it was taken.
void addShortCut(Node& page, const std::string& title, Action action) {
    // The title is copied into the handler, since the string passed in may be gone by the time of
    // the tap. The toast follows the action, so an action that throws announces nothing.
    addAction(page, title, [title, action] { action(), showToastAsItIs("Done: " + title); });
}

TextField& addField(Node& page, const std::string& name, const std::string& hint) {
    TextField& field = addTextField(page, hint, {}, cell);
    field.node().name = name;
    return field;
}

// The switch takes its position from `on` once, while the panel is built; a setting changed
// elsewhere later doesn't move it. The row bears the title and the switch itself bears `name`.
void addChoice(Node& page, const std::string& name, const std::string& title, bool on, std::function<void(bool)> set) {
    Node& row = page.add(title, {}, cell);
    addLabel(row, title, style::left(style::body(21)), {-46, 0}, {164, 56});
    Switch& choice = addSwitch(row, on, {84, 0});
    choice.node().name = name;
    choice.changed.add(std::move(set));
}

// ------------------------------------------------------------------ The pages

void fillProgress(Node& page, TestModule& it) {
    it.InputFieldSaveLevels = addField(page, "ToLevel", "Play up to level");
    it.InputFieldJustUnlock = addField(page, "ToDiamonds", "Diamonds");
    // The passcode card's button calls the same method, so a change to OnApplyButtonClick concerns
    // both.
    addAction(page, "Apply", [&it] { it.OnApplyButtonClick(); }, "green");
    // The flag is static, and completeLevel in tester_tools.cpp reads it to decide whether a level
    // is won at once.
    addChoice(page, "PlayWins", "Play wins at once", it.IsCompleteThisLevel,
              [](bool on) { TestModule::IsCompleteThisLevel = on; });
    addChoice(page, "BonusLevelOpen", "Bonus level open", GlobalVariable::_Cheat_bonusLevelActive,
              it._CheatBonusLevelUnlockStatus);
    addChoice(page, "MinigamesOpen", "Mini games open", it._Cheat_MinigameUnlockAll, it._CheatMinigameUnlockStatus);
    // The controller is used as soon as the panel is built, so it has to exist before this scene
    // is furnished; the sound manager below likewise. The handlers look the instance up again at
    // each change.
    addChoice(page, "DeviceClock", "Device's clock", ServerTimeCheckController::instance->IsDeviceTimer,
              [](bool on) { ServerTimeCheckController::instance->IsDeviceTimer = on; });
    addChoice(page, "LogSounds", "Log the sounds", SoundManager::instance->CheckFromWhereSoundPlayed,
              [](bool on) { SoundManager::instance->CheckFromWhereSoundPlayed = on; });
    // The number in the title is read once, here, and doesn't follow a later change of
    // _cheatChangeValue.
    addAction(page, std::to_string(it._cheatChangeValue) + " boosters", [&it] { it._CheatSetBoosterValue(); });
    it.AdToggleBtnImg = addAction(page, "Live ad units", [&it] { it.AdToggle(); });
    it.TestButtons = {it.AdToggleBtnImg->node()};
}

void fillShortCuts(Node& page, TestModule&) {
    using Hooks = RewardTesterHooks;
    // Today's tasks are fetched at the tap, so a panel left open past a change of day still works
    // on the current ones.
    addShortCut(page, "Tasks +10", [] {
        for (const DailyTask* task : DailyTasks::today()) Hooks::AddTestScore(*task);
    });
    addShortCut(page, "Achievements +2 %",
                [] { std::ranges::for_each(AchievementData::get().achievemtCellDatas, Hooks::TestIncrease); });
    // The hook is given the step to reach, not the difference: with a stored streak of 4 it gets
    // 5.
    addShortCut(page, "Calendar +1 day",
                [] { Hooks::TestIncreaseRewardStep(SPrefs::GetInt(DBKeys::DailyRewardStreak) + 1); });
    addShortCut(page, "Welcomed today", Hooks::Cheat_WelcomeBackTimeToday);
    addShortCut(page, "Sure jackpots", Hooks::TestData4Purchase);
    addShortCut(page, "Mystery key +1", Hooks::IncreaseKey);
    addShortCut(page, "Fill the coin pot", Hooks::TestDeleteTimer);
    addShortCut(page, "Empty the coin pot", Hooks::ResetTimer);
    addAction(page, "Time to load an ad", [] { LevelCompleteAds::instance->_Cheat_TimeToLoadAd(); });
    addAction(page, "Time to show an ad", [] { LevelCompleteAds::instance->_Cheat_TimeToShowAd(); });
}

using Admin = FirebaseTeamChatAdmin;

// The changes work on what the game has read, and count the team's members there.
Task<> readAndChange(Admin ids, void (Admin::*change)() const) {
    using Users = LoadTeamUsersFromFirebase;
    // `ids` is a parameter by value and lives in the coroutine, so typing in the fields during the
    // waits below doesn't alter whom the change is for.
    const std::vector<std::string> player{ids.Admin_UserId};
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(false);
    co_await TeamManager::GetTeamFromServerByTeamID(ids.Admin_TeamId);
    const bool hasTeam = co_await Users::LoadUsersOfTeam(ids.Admin_TeamId);
    // The player is read apart from the team's members, because someone about to be put into the
    // team needn't be among them yet.
    co_await Users::LoadUsersData(player);
    if (!hasTeam || !AllUsers::GetUserDetail(ids.Admin_UserId)) co_return showToastAsItIs("Player or team not found");
    (ids.*change)();
}

// The three changes of membership share the two fields, whose texts are read at the tap. Deleting
// the empty teams uses neither field and asks for no confirmation here.
void fillTeams(Node& page, TestModule&) {
    TextField &user = addField(page, "UserId", "Player's id"), &team = addField(page, "TeamId", "Team's id");
    addAction(page, "Delete empty teams", [] { TeamManager::DeleteNulliDTeams(); }, "red");
    // The button's handler outlives this function, so it copies `change`; its references to `user`
    // and `team` lead to the fields on the page, not to local variables.
    auto add = [&](const char* title, void (Admin::*change)() const) {
        addAction(page, title, [&user, &team, change] { readAndChange({user.text(), team.text()}, change); });
    };
    add("Put into the team", &Admin::AddUserInTeam_OnlyAdmin);
    add("Take out of it", &Admin::RemoveUserFromTeam_OnlyAdmin);
    add("Make its leader", &Admin::ChangeTeamLeader_OnlyAdmin);
}

// Attaching the component is what runs the trial. A tap adds a new node under the panel's own, so
// a second tap starts a second, independent trial.
template <class Trial>
void addTrial(Node& page, TestModule& it, const std::string& title) {
    addShortCut(page, title, [&it, title] { it.node().add(title).attach<Trial>(); });
}

void fillTrials(Node& page, TestModule& it) {
    addTrial<TestScript>(page, it, "Log animators");
    addTrial<IEnumerableTest>(page, it, "Log from threads");
    addTrial<Testttt>(page, it, "Find the country");
    // The three accounts give no toast of their own, and one that the build left empty changes
    // nothing.
    addAction(page, "Google account 1", TempTestFirebase::OnGmailClick);
    addAction(page, "Google account 2", TempTestFirebase::OnGmail2Click);
    addAction(page, "Facebook account", TempTestFirebase::OnFacebookClick);

    Node& row = addFrame(page, "field", {}, cell);
    row.attach<TouchArea>();
    // The cell's onStart needs a Button on its node, so the row gets one here.
    row.attach<Button>();
    auto& sample = row.attach<Demo_LBUserDetailsCell>();
    sample.idLabel = addLabel(row, {}, style::caption(), {-100, 0}, {40, 40});
    sample.nameLabel = addLabel(row, {}, style::body(), {-14, 0}, {124, 40});
    sample.genderLabel = addLabel(row, {}, style::caption(), {86, 0}, {70, 40});
    // ConfigureCell writes into the three labels at once, so they have to be set before it. The
    // values stand in the order of ContactInfo, name, gender, id: "7" lands in the small label on
    // the left.
    sample.ConfigureCell({"Sample row", "Female", "7"}, 0);
}

// ------------------------------------------------------------------ The whole

void addBody(Node& screen, TestModule& it) {
    Node& body = screen.add("Tools");
    body.stretch();
    // Opening and closing only switch this node on and off, so the fields keep what was typed
    // until the scene goes.
    body.setActive(false);
    it.TestModuleObject = body;
    addDimmer(body);
    Node& panel = addPanel(body, "Tester", "purple", {930, 500}, [&body] { body.setActive(false); });
    panel.setPosition({80, 0});  // clear of the figures and of a banner
    panel.findBelow("Close")->name = "CloseTools";
    Tabs& tabs =
        addTabs(panel, {{"map", "Progress"}, {"gift", "Short cuts"}, {"team", "Teams"}, {"magnifier", "Trials"}},
                {0, -52}, {860, 320});
    std::vector<Ref<Node>> pages;
    // The order has to match the tabs above, since a tab is tied to its page by index alone:
    // "Teams" is tab 2 and fillTeams makes page 2.
    for (auto fill : {fillProgress, fillShortCuts, fillTeams, fillTrials}) {
        Node& page = tabs.card->add("Page", {}, {820, 284});
        page.attach<Layout>(Layout::grid, 12).align = {.5f, 1};
        // The list is empty only while the first page is being made, so "Progress" is the page
        // shown at first.
        page.setActive(pages.empty());
        fill(page, it);
        pages.push_back(page);
    }
    // The handler holds its own copy of the list, which is local to this function.
    tabs.chosen.add([pages](int chosen) {
        for (size_t i = 0; i < pages.size(); ++i) pages[i]->setActive(int(i) == chosen);
    });
}

// The card starts hidden and is handed to the module, which keeps it as passcodeCard. On a card
// reaching from -240 to 240 the field covers -220 to 44 and the button 58 to 218.
void addPasscode(Node& screen, TestModule& it) {
    Node& card = addFrame(screen, "card_cream", {0, 116}, {480, 100});
    card.setAnchor({.5f, 0});
    card.attach<TouchArea>();
    card.setActive(false);
    it.passcodeCard = card;
    it.InputFieldEnterPasscode = addField(card, "Passcode", "Passcode");
    it.InputFieldEnterPasscode->node().setPosition({-88, 0});
    addButton(card, "Apply", "green", {138, 0}, {160, 60}).clicked.add([&it] { it.OnApplyButtonClick(); });
}

// In the middle of the screen's lower edge, where the map has no buttons.
void addWayIn(Node& screen, TestModule& it) {
    // The places stand edge to edge: their centres are at -120, -40, 40 and 120, and each is 80
    // wide, so together they cover -160 to 160. The codes 1 to 4 are the digits in the settings'
    // `taps`.
    for (int code = 1; code <= 4; ++code) {
        Node& place = screen.add("Hidden" + std::to_string(code), {80 * (float(code) - 2.5f), 8}, {80, 16});
        place.setAnchor({.5f, 0});
        place.attach<TouchArea>();
        Button& button = place.attach<Button>();
        button.sound = "";
        button.clicked.add([&it, code] { it.CheckTapCode(code); });
    }
    it.MyToggle = addSwitch(screen, false, {220, 30});
    Node& toggle = it.MyToggle->node();
    toggle.name = "TesterSwitch";
    toggle.setAnchor({.5f, 0});

    Button& again = addButton(screen, {}, "purple", {304, 30}, {52, 52}, "settings");
    again.node().name = "TesterTools";
    again.node().setAnchor({.5f, 0});
    again.node().setActive(false);
    again.clicked.add([&it] { it.TurnOnOffTestModule(); });
    // The switch's new position is dropped. Switch and button call the same method without an
    // argument, so it has to know by itself whether to open or close the tools.
    it.MyToggle->changed.add([&it](bool) { it.TurnOnOffTestModule(); });
    it.reopenButton = again.node();
}

}  // namespace

// The module comes first, because the builders store their nodes in it and their handlers keep a
// reference to it. That reference holds as long as module and buttons belong to the same screen.
void buildTesterPanel(Node& screen) {
    screen.attach<Screen>(screen_order::hints + 1);
    auto& it = screen.attach<TestModule>();
    addWayIn(screen, it);
    addPasscode(screen, it);
    addBody(screen, it);
}
