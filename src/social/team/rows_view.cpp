/*
 * Builds the blank rows of the player and team lists and wires their taps; the records come later
 * through each row's `SetData`, so texts start empty and team badges start with the first icon.
 * Positions run from the row's middle: `side` is half its width, so `n - side` lies n from the
 * left edge and `side - n` lies n from the right. Small helpers for lines, figures and badges keep
 * the kinds of row alike.
 */
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "social/team/rows.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"

static constexpr float upperLine = 15, onlyLine = 3;

// `search` is copied into `submitted` rather than moved, because the button's handler needs it as
// well. That handler holds the field by reference, so the button must not outlive the field.
TextField& addSearchBar(Node& page, float y, const char* fieldName, const char* buttonName, std::string hint,
                        std::function<void(const std::string&)> search) {
    TextField& field = addTextField(page, std::move(hint), {-90, y}, {580, 54});
    field.node().name = fieldName;
    field.limit = 30;
    field.submitted.add(search);
    addAction(page, buttonName, words("Search"), "green", {296, y}, {168, 54},
              [&field, search](Button&) { search(field.text()); });
    return field;
}

std::pair<Label&, Label&> addLines(Node& row, float left, float right) {
    // From -154 to 60, both lines are 214 wide and centred at -47.
    const float middle = (left + right) / 2, width = right - left;
    TextStyle second = style::left(style::caption(18));
    second.wrap = false;
    return {addName(row, {middle, upperLine}, {width, 32}), addLabel(row, {}, second, {middle, -13}, {width, 24})};
}

void showSecondLine(Label& name, Label& second, std::string text) {
    // `text` is tested here before the next line moves it away.
    name.node().setPosition({name.node().position().x, text.empty() ? onlyLine : upperLine});
    second.set(std::move(text));
}

// The icon sticks out on the left: the pill starts at -56 from its own middle, while the 46 wide
// icon spans -73 to -27. The label begins at -26, just clear of it. `picture` receives the icon
// where the caller wants to change it later.
static Label& addFigure(Node& row, const char* icon, float x, Ref<Picture>* picture = nullptr) {
    Node& pill = addFrame(row, "pill", {x, 2}, {112, 40});
    Picture& shown = addIcon(pill, icon, {-50, 1}, 46);
    if (picture) *picture = shown;
    return addLabel(pill, {}, style::heading(22), {12, 1}, {76, 30});
}

static Picture& addBadgePicture(Node& row, float x) {
    return addPicture(row, TeamModuleScriptable::get().TeamIconList[0], {x, 2}, {62, 62});
}

void TopPlayers_LBUserDetail::build() {
    Node& row = node();
    const float side = row.size().x / 2;
    card = addRowCard(row, [this] { OnClick(); });
    rankblock = addRank(row, {42 - side, 5});
    profilePictureController = addProfilePicture(row, {112 - side, 2}, 70);
    GenderObj = addGenderSign(row, {138 - side, -20});
    Online = addOnlineMark(profilePictureController->node());
    std::tie(DisplayName, Slogan) = addLines(row, 158 - side, side - 240);
    Team_icon = addTeamBadge(row, {side - 196, 2}, 54);
    // Centred on the same spot as the team's badge, so showing both at once would lay one over the
    // other.
    helpScoreText = addLabel(row, {}, style::body(22), {side - 196, 2}, {84, 32});
    level = addFigure(row, "star", side - 74, &levelIcon);

    KickBlockObject = addFrame(row, "card_cream", {side - 6, 2}, {});
    // With the pivot on its right edge the frame stays 6 inside the row's end, and grows leftwards
    // as the layout fits it to its buttons.
    KickBlockObject->setPivot({1, .5f});
    KickBlockObject->attach<Layout>(Layout::row, 6, 9).fit = true;
    // `act` is captured by value, since the parameter is gone by the time a button is tapped.
    auto action = [this](const char* name, std::string text, const char* colour,
                         void (TopPlayers_LBUserDetail::*act)()) -> Node& {
        return addAction(*KickBlockObject, name, text, colour, {}, {156, 52}, [this, act](Button&) { (this->*act)(); })
            .node();
    };
    PromoteBtn = action("Promote", words("Promote"), "green", &TopPlayers_LBUserDetail::PromoteBtnClick);
    DemoteBtn = action("Demote", words("Demote"), "orange", &TopPlayers_LBUserDetail::DemoteBtnClick);
    KickBtn = action("Kick", words("Remove"), "red", &TopPlayers_LBUserDetail::KickBtnClick);
}

void TopTeam_LBTeamDetail::build() {
    Node& row = node();
    const float side = row.size().x / 2;
    card = addRowCard(row, [this] { OnClick(); });
    rankblock = addRank(row, {42 - side, 5});
    Team_badge = addBadgePicture(row, 112 - side);
    std::tie(Team_name, Team_dec) = addLines(row, 156 - side, side - 250);
    Members = addLabel(row, {}, style::body(22), {side - 200, 2}, {80, 32});
    Score = addFigure(row, "trophy_gold", side - 74);
}

void JoinTeam_LBTeamDetail::build() {
    Node& row = node();
    const float side = row.size().x / 2;
    addRowCard(row, [this] { JoinClick(); });
    Team_badge = addBadgePicture(row, 48 - side);
    privateMark = addIcon(row, "lock", {70 - side, -16}, 28).node();
    std::tie(Team_name, Team_Desc) = addLines(row, 94 - side, side - 290);
    addIcon(row, "team", {side - 262, 2}, 38);
    Members = addLabel(row, {}, style::body(22), {side - 202, 2}, {76, 32});
    addAction(row, "ViewTeam", words("View"), "green", {side - 82, 3}, {136, 54}, [this](Button&) { JoinClick(); });
}
