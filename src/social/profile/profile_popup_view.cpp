/*
 * Builds the popup's tree of nodes and stores the widgets that later code needs in the popup's
 * fields. The template at the end ties this to a name. The component is attached first, because
 * the helpers write into it as they add the person's card, the figures and the buttons. Texts that
 * depend on the player start empty. Clicks reach the popup's methods through references, so the
 * component must live as long as its widgets.
 */
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "social/profile/profile_popup.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"

using Popup = NewAboutProfilePopup;

// Returns the label of the number, not the tile. Callers that need the tile take the label's
// parent, so the label must stay its direct child.
static Label& addFigure(Node& grid, const char* icon, std::string caption) {
    Node& tile = addFrame(grid, "card_white", {}, {204, 84});
    addIcon(tile, icon, {-66, 2}, 52);
    addLabel(tile, std::move(caption), style::caption(18), {28, 22}, {132, 26});
    return addLabel(tile, {}, style::body(30), {28, -12}, {132, 38});
}

static void addPerson(Node& card, Popup& it) {
    it.ProfilePic = addProfilePicture(card, {-350, 0}, 156, false);
    it.ProfileName = addName(card, {-108, 50}, {300, 44}, 34);
    it.Slogan = addLabel(card, {}, style::left(style::caption(20)), {-108, 16}, {300, 26});
    Node& about = card.add("About", {-108, -17}, {300, 34});
    // The row places the two signs and the country, which is why they are added without positions.
    about.attach<Layout>(Layout::row, 4).align = {0, .5f};
    it.genderImage = addGenderSign(about, {}, 34);
    it.zodiacImage = addGenderSign(about, {}, 34);
    it.Country = addLabel(about, {}, style::left(style::body(20)), {}, {220, 28});
    it.UserID = addLabel(card, {}, style::left(style::caption(18)), {-114, -54}, {212, 26});
    addAction(
        card, "CopyUserId", {}, "blue", {-241, -54}, {34, 34}, [&it](Button&) { it.OnCopyButtonCLick(); }, "share");

    it.TeamBlock = addFrame(card, "card_gold", {244, 0}, {370, 124});
    it.TeamName = addName(*it.TeamBlock, {52, 26}, {236, 36}, 26);
    it.TeamDescription = addLabel(*it.TeamBlock, {}, style::left(style::caption(18)), {52, -18}, {236, 50});
    it.TeamIcon = addTeamBadge(*it.TeamBlock, {-124, 2}, 92);
}

static void addFigures(Node& panel, Popup& it) {
    Node& grid = panel.add("Figures", {0, -60}, {880, 180});
    // Eight tiles fall into two rows of four: 4 * 204 plus three gaps of 8 is 840 of the 880, and
    // a fifth would need 1052.
    grid.attach<Layout>(Layout::grid, 8);
    it.LevelText = addFigure(grid, "star", words("Levels won"));
    it.TruckCompleted = addFigure(grid, "cloche", words("Restaurants done"));
    it.HelpsMade = addFigure(grid, "heart", words("Lives given"));
    it.HelpsReceived = addFigure(grid, "gift", words("Lives received"));
    it.WinStreak = addFigure(grid, "fire", words("Win Streak"));
    it.SetCompleted = addFigure(grid, "trophy_gold", words("Sets completed"));
    it.CardFound = addFigure(grid, "ticket", words("Cards found"));
    it.LogInDate = addFigure(grid, "calendar", words("Playing since"));
    it.LogInDate->style = style::body(26);
    makeTappable(*it.LogInDate->node().parent(), [&it] { it.LoginDateClick(); });
    // Hangs on the panel and not on the grid, whose layout would otherwise place it as a ninth
    // tile.
    it.SinceLoginPop = addFrame(panel, "card_gold", {290, -36}, {300, 60});
    it.SinceLoginText = addLabel(*it.SinceLoginPop, {}, style::body(20), {0, 2}, {270, 40});
}

static void addButtons(Node& panel, Popup& it) {
    Node& row = panel.add("Buttons", {0, -198}, {880, 84});
    it.EditBtn = addAction(
                     row, "EditProfile", words("Edit"), "green", {318, 0}, {204, 62},
                     [&it](Button&) { it.EditProfileClick(); }, "pencil")
                     .node();
    it.ViewsText = addFigure(row, "magnifier", words("Visitors"));
    it.Views = it.ViewsText->node().parent();
    it.Views->name = "ProfileViews";
    // This row has no layout, so the tile from addFigure gets its place by hand.
    it.Views->setPosition({-318, 0});
    makeTappable(*it.Views, [&it] { it.ViewsClick(); });

    Node& friendship = row.add("Friendship", {}, row.size());
    // Three buttons of 260 with gaps of 16 take 812 of the 880. All four would take 1088, more
    // than the row has.
    friendship.attach<Layout>(Layout::row, 16);
    // The click keeps a copy of act, since the parameter is gone once this lambda returns.
    auto add = [&](const char* name, std::string text, const char* colour, const char* icon,
                   void (Popup::*act)()) -> Node& {
        return addAction(
                   friendship, name, text, colour, {}, {260, 62}, [&it, act](Button&) { (it.*act)(); }, icon)
            .node();
    };
    it.AddBtn = add("AddAsFriend", words("Add friend"), "green", "friends", &Popup::AddFriendClick);
    it.ChatBtn = add("ChatWithFriend", words("Chat"), "blue", "chat", &Popup::ChatClick);
    it.RemoveBtn = add("RemoveFriend", words("Remove"), "red", "", &Popup::RemoveFriendClick);
    it.RequestSentBtn = addButton(friendship, words("Request sent"), "grey", {}, {260, 62}).node();
    it.RequestSentBtn->need<Button>().interactable = false;

    it.ViewUsersPop = addFrame(panel, "card_gold", {0, -198}, {});  // between visitors and button
    it.ViewUsersPop->attach<Floating>();
    it.ViewUsersPop->attach<Layout>(Layout::row, 2, 10).fit = true;
    for (int slot = 0; slot < 5; ++slot) {
        auto& face = addProfilePicture(*it.ViewUsersPop, {}, 62);
        // Drops whatever addProfilePicture put on the click, so that a tap leads to ViewClick
        // alone. The slot is captured by value and equals the face's index in profilePictures.
        face.button->clicked.clear();
        face.button->clicked.add([&it, slot] { it.ViewClick(slot); });
        it.profilePictures.emplace_back(face);
    }
}

static void buildProfile(Node& node) {
    auto& it = node.attach<Popup>();
    it.IsAutoClose = false;
    Node& panel = buildPopupPanel(it, words("Profile"), "blue", {940, 540}, [&it] { it.ClosePopup(); });
    it.panel = panel;
    addPerson(addFrame(panel, "card_cream", {0, 124}, {880, 172}), it);
    addFigures(panel, it);
    addButtons(panel, it);
}
static const TemplateDefinition profile{"Social/Profile", buildProfile};
