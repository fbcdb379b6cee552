/*
 * Builds the list of a contest and the parts of its rows. addStandings works out the row height
 * and whether the list scrolls, then hands the list a function that fills a cell whenever it is
 * needed. That function tells the strip from the rows and calls addRow, which uses the parts that
 * other boards can use too. Rows filled during the opening start from the old score and place;
 * those filled later show the present state at once. The order of the rows is the caller's:
 * nothing is sorted here.
 */
#include "team_events/contest/standings.h"

#include "core/services/tester_mode.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/pinned_row.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/local_player.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_events/contest/board.h"

// ------------------------------------------------------------------ Parts

Node& addPortrait(Node& parent, const LBUserDetail& user, Vec2 at, float size, Ref<ContestPopup> board) {
    ProfilePictureController& face = addProfilePicture(parent, at, size);
    face.isMine = isPlayersId(user.ID);
    face.SetData(user);
    if (board) {
        // Both names speak of the board: CloseCallback puts it aside and OpenCallback brings it
        // back. It is tested again inside because it may be gone by then.
        face.CloseCallback = [board] {
            if (board) board->stepAside();
        };
        face.OpenCallback = [board] {
            if (board) board->comeBack();
        };
    }
    return face.node();
}

Node& addPlace(Node& parent, int place, Vec2 at, float size, bool earned) {
    Node& mark = parent.add("Place" + std::to_string(place), at, {size, size});
    const RankMark rank = addRank(mark, {}, size);
    rank.show(place, earned);
    // Place 0 gets a dash, set after show so that it has the last word.
    if (!place) rank.number->set(noPlace);
    return mark;
}

Node& addPrize(Node& parent, const Rewards& prize, Vec2 at, float size, std::function<void()> tapped) {
    Node& shown = prize.size() == 1 ? addReward(parent, prize.front(), at + Vec2{0, size * .17f}, size * .72f)
                                    : addIcon(parent, "chest", at, size).node();
    shown.name = "Prize";
    // A single reward without a handler of its own doesn't react to taps, as it already shows all
    // there is.
    if (!tapped && prize.size() > 1)
        tapped = [&shown, prize] { RewardPopController::ViewRewardsInfo(prize, shown, CommonRewardPop::Top); };
    if (tapped) makeTappable(shown, std::move(tapped));
    return shown;
}

void addPace(Node& parent, int seconds, Vec2 at) {
    if (seconds && CheckQOR_STORE::IsTester())
        addLabel(parent, withNumbers("{0} s", {seconds}), style::caption(14), at, {60, 18});
}

// ------------------------------------------------------------------ A row

static void addWho(Node& card, const Standing& standing, const Standings& list) {
    const Vec2 size = card.size();
    // In a row 645 wide, left is -322.5 and the name gets 265 units, from -170.5 to 94.5. The 380
    // taken off are for place, picture, prize and score.
    const float left = -size.x / 2, width = size.x - 380, middle = left + 152 + width / 2;
    const Vec2 pictureAt{left + 110, 2};
    // Then there must be a team: addRow has already dealt with seats that have neither.
    if (!standing.user) {
        showTeamBadge(addTeamBadge(card, pictureAt, size.y - 14), standing.team);
        addName(card, {middle, 3}, {width, 34}).set(playersWords(standing.team->TeamName));
        return;
    }
    const LBUserDetail& user = *standing.user;
    addPortrait(card, user, pictureAt, std::min(size.y - 10, 70.f), list.board);
    // Without a team, whether unset, unwanted or not found, the name moves down from 16 to 3, the
    // middle of the row.
    const TeamPtr team = user.TeamID.empty() || !list.withTeams ? nullptr : AllTeams::find(user.TeamID);
    showName(addName(card, {middle, team ? 16.f : 3}, {width, 32}), user);
    if (!team) return;
    showTeamBadge(addTeamBadge(card, {left + 166, -13}, 28), team);
    addLabel(card, playersWords(team->TeamName), style::left(style::caption(18)), {middle + 17, -13}, {width - 34, 24});
}

static Label& addScore(Node& card, const std::string& icon) {
    Node& pill = addFrame(card, "pill", {card.size().x / 2 - 74, 2}, {112, 40});
    addIcon(pill, icon, {-48, 1}, 46).keepShape = true;
    return addLabel(pill, {}, style::heading(24), {14, 1}, {70, 32});
}

// `from`: how far above its place it stood before; none once the list has been looked at.
static void addRow(Node& cell, const Standings& list, int index, std::optional<float> from) {
    const Standing& standing = list.rows[size_t(index)];
    Node& card = cell.add(standing.own ? "YourRow" : "Row", {}, cell.size());
    markOwn(addRowCard(card), standing.own);
    const float right = card.size().x / 2;
    // The place is simply the position among the rows. A score of 0 earns no medal, so a contest
    // that has just begun shows none.
    addPlace(card, standing.placed ? index + 1 : 0, {42 - right, 2}, 56, standing.medal && standing.score > 0);
    if (!standing.user && !standing.team) {
        addIcon(card, "person", {110 - right, 2}, 48).node().attach<Group>().grey = true;
        addName(card, {292 - right, 3}, {280, 34}).set(words("Waiting..."));
        return addScore(card, list.scoreIcon).set("-");
    }
    addWho(card, standing, list);
    if (!standing.prize.empty()) addPrize(card, standing.prize, {right - 186, 2}, 58, standing.prizeTapped);
    Label& score = addScore(card, list.scoreIcon);
    score.set(std::to_string(from ? standing.before->score : standing.score));
    if (!standing.own) score.node().attach<ChangesByItself>();
    addPace(card, standing.pace, {right - 60, -27});
    if (!from) return;

    // Counting runs from .4 to 1.2 s and sliding from .9 to 1.5 s, which is when leadTo begins to
    // scroll. Change them together.
    tween::count(standing.before->score, standing.score, .8f, [&score](int now) { score.set(std::to_string(now)); })
        .delay(.4f)
        .real()
        .with(card);
    // The card is moved and not its cell, whose position belongs to the list.
    card.setPosition({0, *from});
    tween::moveY(card, 0, .6f).ease(Ease::sineInOut).delay(.9f).real();
}

static void addStrip(Node& cell, const std::string& text) {
    Node& strip = addFrame(cell, "badge_purple", {}, {cell.size().x - 120, cell.size().y});
    strip.name = "NotGetingRewardStrip";
    addLabel(strip, text, style::heading(18), {0, 1}, strip.size() - Vec2{30, 6});
}

// ------------------------------------------------------------------ The list

static void pinRow(RecycledList& list, const Standings& standings, int row, float top) {
    PinnedRow& pinned = addPinnedRow(list, "Pinned");
    // A distance of 0 lets the score count up without any sliding.
    addRow(pinned.row(), standings, row, standings.rows[size_t(row)].before ? std::optional(0.f) : std::nullopt);
    pinned.top = top;
    pinned.onLateFrame();
}

// Once the rows have found their new places, unless a finger has come first.
static void leadTo(RecycledList& list, float middle) {
    Scroll& scroll = list.scroll();
    // Puts the row in the middle of the view as far as the range allows: in a list 489 high, a
    // middle of 1000 gives 755.5, and one of 100 gives 0.
    const float from = scroll.scrolled().y, to = std::clamp(middle - list.node().size().y / 2, 0.f, scroll.range().y);
    if (to == from) return;
    tween::value(from, to, .5f, [&scroll](float units) { scroll.setScrolled({0, units}); })
        .ease(Ease::sineInOut)
        .delay(1.5f)
        .real()
        .id(&scroll)
        .with(list.node());
    // The move was given this same pointer as its id, so it can be stopped even during its delay.
    scroll.dragBegan.add([&scroll] { tween::stopAll(static_cast<const void*>(&scroll)); });
}

RecycledList& addStandings(Node& parent, Vec2 at, Vec2 size, Standings standings) {
    constexpr float stripHeight = 32, lowestRow = 66, usualRow = 74, highestRow = 92, barWidth = 28;
    // Shared, because cells are still filled long after this function has returned.
    const auto shown = std::make_shared<const Standings>(std::move(standings));
    const int count = int(shown->rows.size()), strip = shown->stripBefore;
    const float gap = shown->gap, stripRoom = strip < 0 ? 0 : stripHeight + gap;
    // A few rows share the room; more of them scroll.
    const float share = (size.y - stripRoom + gap) / float(std::max(1, count)) - gap;
    // With a height of 489, a gap of 5 and no strip, five rows get 93.8 each and are held to 92,
    // six get 77.3, and seven would get 65.6, so they scroll at 74.
    const bool scrolls = share < lowestRow;
    const float height = scrolls ? usualRow : std::min(share, highestRow);
    // Moving by half of what is taken off keeps the left edge where it was.
    if (scrolls) size.x -= barWidth, at.x -= barWidth / 2;

    auto& list = parent.add("Standings", at, size).attach<RecycledList>();
    auto isPastStrip = [strip](int row) { return strip >= 0 && row >= strip; };
    // True only during the reload and show below. Otherwise rows that come back into view would
    // count and slide again.
    auto opening = std::make_shared<bool>(true);
    list.gap = gap;
    list.cellSize = {size.x, height};
    list.cellLength = [=](int cell) { return cell == strip ? stripHeight : height; };
    list.buildCell = [](Node&) {};
    list.fillCell = [=](Node& cell, int index) {
        // Cells are used again for other rows, so the old contents must go first.
        cell.destroyChildren();
        if (index == strip) return addStrip(cell, shown->strip);
        // The strip takes up a cell: with stripBefore 3, cell 3 is the strip and cell 4 holds row
        // 3.
        const int row = index - isPastStrip(index);
        std::optional<float> from;
        // Rising from row 5 to row 2 across a strip before row 3, with rows of 74 and gaps of 5,
        // gives -3 * 79 - 37 = -274: the card starts 274 below its place.
        if (const auto& before = shown->rows[size_t(row)].before; before && *opening)
            from = float(row - before->index) * (height + gap) +
                   float(isPastStrip(row) - isPastStrip(before->index)) * stripRoom;
        addRow(cell, *shown, row, from);
        if (shown->rows[size_t(row)].own)
            post([own = Ref(cell)] {
                if (own) own->toFront();
            });
    };
    list.reload(count + (strip >= 0));
    if (shown->opensAtStrip) list.show(strip);
    *opening = false;
    // Equals count when no row is the player's, which the tests below rely on.
    const int own = int(std::ranges::find(shown->rows, true, &Standing::own) - shown->rows.begin());
    const float ownTop = float(own) * (height + gap) + (isPastStrip(own) ? stripRoom : 0);
    if (shown->pinsOwn && scrolls && own < count) pinRow(list, *shown, own, ownTop);
    if (shown->opensAtStrip && scrolls && own < count) leadTo(list, ownTop + height / 2);
    if (scrolls) addScrollBar(list.scroll());
    return list;
}
