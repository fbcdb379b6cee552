/*
 * Builds the nodes of the panel and of the summary popup, and leaves references to the parts that
 * change in SeasonPassUIPanel. What depends on the pass or its progress is made blank here and
 * filled by SetSeasonPassUi() and show(). The panel is built once for all tabs, so the callbacks
 * look up seasonPassController at the moment of the click or the fill. The order in which children
 * are added matters where they overlap.
 */
#include "events/season_pass/pass_panel.h"

#include "core/services/tester_mode.h"
#include "core/text_sound/localised_text.h"
#include "events/season_pass/season_passes.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_card.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/module/screens.h"

static void addTabs(Node& panel, SeasonPassUIPanel& it) {
    Node& row = panel.add("Tabs", {0, 276}, {760, 62});
    row.attach<Layout>(Layout::row, 10);
    row.attach<KeptClear>();
    for (auto& pass : SeasonPassControllerHandler::Instance->GetAllController()) {
        const SeasonPassData& data = pass->seasonPassData;
        Button& tab = addButton(row, words(data.seasonPassName), "grey", {}, {244, 62}, data.look.passTokanSprite);
        tab.node().name = "Tab_" + data.seasonPassID;
        // `pass` is captured by value, as the loop's reference does not outlast its turn; the
        // panel is captured by reference.
        tab.clicked.add([&it, pass] { it.OnTabButtonClick(*pass); });
        it.tabs.push_back({pass, tab});
        // A signal from any pass leads here, also from one whose tab is not shown. RefreshUI()
        // then shows the current tab again.
        pass->onSeasonPassStateChanged.add([&it] { it.RefreshUI(); });
        pass->onSeasonPassRewardClaimed.add([&it] { it.RefreshUI(); });
    }
}

static void addHeader(Node& panel, SeasonPassUIPanel& it) {
    Node& header = panel.add("Header", {0, 204});
    SeasonPassButtonHolder::instance->eventTimer->showCountdownOn(addCountdown(header, {-412, 0}));
    it.seasonPassProgressFill = addBar(header, "gold", {40, 0}, 480);
    it.currentPassProgressText = addLabel(header, {}, style::heading(22), {40, 1}, {140, 30});
    it.seasonPassTokan = addPicture(header, {}, {-28, 1}, {40, 40});

    // Returns the number's label. The medal is its parent node, which is what gets hidden, so that
    // both go together.
    auto addStage = [&header](const char* medal, float x) -> Label& {
        Node& stage = addPicture(header, passArt + medal, {x, 0}, {62, 62}).node();
        return addLabel(stage, {}, style::heading(26), {0, 2}, {44, 36});
    };
    it.seasonPassIndexText = addStage("stage_reached", -204);
    it.seasonPassIndexParent = it.seasonPassIndexText->node().parent();
    it.nextStageText = addStage("stage_ahead", 288);
    it.nextStage = it.nextStageText->node().parent();
    // Lies almost exactly where the medal of the next stage does; showHeader() shows one of the
    // two.
    Node& chest = addIcon(header, "chest", {290, 2}, 60).node();
    it.seasonPassCoinsChestParent = chest;
    it.seasonPassCoinsChestText = addLabel(chest, {}, style::left(style::amount(26)), {86, -2}, {104, 34});
    it.nextTargetParticles = header.add("Burst", {288, 0}).attach<Particles>("stars");
    // The burst is started by hand in fillHeader(), when a stage has been filled.
    it.nextTargetParticles->playOnEnable = false;
}

// What the two rows are, at their left.
static void addSide(Node& board, SeasonPassUIPanel& it) {
    Node& bought = addFrame(board, "card_gold", {-412, 72}, {192, 248});
    it.ticket = addPicture(bought, {}, {0, 50}, {166, 120});
    it.currentPassPremiumName = addLabel(bought, {}, style::onPaper(24), {0, -26}, {172, 34});
    Button& buy = addButton(bought, words("Activate"), "green", {0, -78}, {160, 58});
    buy.node().name = "ActivatePass";
    buy.clicked.add([&it] { it.seasonPassController->OnSeasonPassPurchaseButtonClick(); });
    it.activatePassParentObject = buy.node();
    // Shares its place with the button: show() turns the button on while the pass can be bought
    // and the mark on once it has been.
    it.activeMark = addIcon(bought, "done", {0, -78}, 54).node();

    Node& free = addFrame(board, "card_cream", {-412, -126}, {192, 136});
    addIcon(free, "gift", {0, 20}, 64);
    it.freeRowName = addLabel(free, {}, style::body(22), {0, -34}, {170, 40});
}

static void addLadder(Node& board, SeasonPassUIPanel& it) {
    auto& list = board.add("Ladder", {104, 0}, {824, 404}).attach<RecycledList>();
    list.vertical = false;
    list.cellSize = {it.stageWidth, 404};
    list.buildCell = SeasonPassRewardCellUI::build;
    // The index of a cell is the number of its stage, 0 being the initial one. The panel's data is
    // read at each fill, so refreshing the list is enough to show another state.
    list.fillCell = [&it](Node& cell, int stage) {
        cell.need<SeasonPassRewardCellUI>().SetUI(*it.seasonPassController, stage, it.seasonPassPanelUIData);
    };
    it.rewardsScrollView = list;

    Node& content = *list.scroll().content;
    // Part of the scrolled content, so it moves along with the cells. It begins at 72, the middle
    // of the initial cell; the length of 100 lasts only until SetSeasonPassUi() sets the one that
    // fits the pass.
    it.track = addBar(content, "gold", {it.stageWidth / 2, 0}, 100);
    Node& rail = *it.track->node().parent();
    // Anchored and pivoted at its left end, so a new length moves only the right end.
    rail.setAnchor({0, .5f});
    rail.setPivot({0, .5f});
    it.seasonPassCoinChestUI = SeasonPassCoinChestUI::build(content);
}

static void addTesterPanel(Node& panel, SeasonPassUIPanel& it) {
    TextField& keys = addTextField(panel, {}, {400, 204}, {90, 44});
    keys.node().name = "TesterNumber";
    keys.submitted.add([&it](const std::string& text) {
        int count = 0;
        // Takes the number at the start of the text: "12x" adds 12, and "-3" is read as -3. Text
        // without a number, or with one too big for an int, does nothing.
        if (std::from_chars(text.data(), text.data() + text.size(), count).ec == std::errc())
            it.seasonPassController->AddSeasonPassKeys(count);
    });
    Button& clear = addButton(panel, {}, "grey", {474, 204}, {44, 44}, "dustbin");
    clear.node().name = "Tester_dustbin";
    clear.clicked.add([&it] { it.seasonPassController->ClearSeasonPassPlayerData(); });
}

void buildSeasonPassPanel(Node& node) {
    auto& it = node.attach<SeasonPassUIPanel>();
    it.popup = node.attach<PopOpenCloseAnim>();
    // Closing goes through the controller and not straight to close(), as the controller has a say
    // in what happens then.
    Node& panel = buildPopupPanel(*it.popup, {}, "purple", {1092, 552},
                                  [&it] { it.seasonPassController->OnSeasonPassCloseButtonClick(); });
    // The tabs take the ribbon's place: they stand at 276, half of the panel's height of 552 and
    // so on its upper edge.
    panel.find("Ribbon")->destroy();
    addTabs(panel, it);
    addHeader(panel, it);

    Node& board = panel.add("Board", {0, -40});
    it.seasonPassBG = addPicture(board, passArt + "backdrop", {});
    addLadder(board, it);
    // Added after the ladder so that the rim lies over the cells that scroll beneath it.
    addPicture(board, passArt + "backdrop_rim", {});
    addSide(board, it);

    Button& help = addButton(panel, {}, "blue", {-524, 254}, {56, 56}, "info");
    help.node().name = "PassHelp";
    help.clicked.add([&it] { it.OnSeasonPassHelpButtonClick(); });
    Button& ranking = addButton(panel, {}, "orange", {-450, 264}, {60, 60}, "trophy_gold");
    ranking.node().name = "PassLeaderboard";
    ranking.clicked.add([] { TeamScreens::passRankingWanted(); });
    // Shown by show() for the default pass only.
    it.seasonPassLeaderButton = ranking.node();
    if (CheckQOR_STORE::IsTester()) addTesterPanel(panel, it);
}

void addPassSummary(Node& parent, const std::string& pass, const std::vector<RewardDataType>& rewards,
                    std::function<void()> collect) {
    Node& summary = parent.build("PassSummary", [&](Node& node) {
        node.stretch();
        // Keeps touches from reaching the panel underneath.
        node.attach<Plain>(Color::hex(0x2a1206, .7f)).catchesTouch = true;
        node.attach<Shade>();
        // Seven cards go in a line of 110, with 170 as the least height: 7 rewards leave it at
        // 170, 8 need two lines and 220, 15 need 330.
        const Vec2 room{812, std::max(170.f, 110 * std::ceil(float(rewards.size()) / 7))};
        const float height = 220 + room.y;
        Node& panel = addPanel(node, words("The season is over!"), "purple", {880, height}, {});
        addLabel(panel, withValues(words("Your {0} has kept these for you."), {words(pass)}), style::body(24),
                 {0, height / 2 - 66}, {780, 34});
        addRewardCards(panel, rewards, {0, -8}, room);
        addButton(panel, words("Collect"), "green", {0, 34 - height / 2}, {248, 80});
    });
    auto finish = [&summary, collect = std::move(collect)] {
        // The button and the back action share this closure, and either can come second. Once the
        // summary is being destroyed nothing more happens, so `collect` runs once.
        if (summary.doomed()) return;
        summary.need<OtherPopup>().RemoveThisPopup();
        summary.destroy();
        collect();
    };
    summary.needBelow<Button>().clicked.add(finish);
    auto& back = summary.attach<OtherPopup>();
    back.BackCloseEvent = finish;
    // Registered only after BackCloseEvent is set, so that going back finds its handler.
    back.AddThisPopup();
}
