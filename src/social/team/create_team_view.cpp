/*
 * Builds the widgets of the team form on a page and ties them to the form's members and methods.
 * Texts and looks set here are only a start: Show writes them anew for the team or the blank form.
 */
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "social/team/create_team.h"
#include "team_cloud/people/team_module.h"

using Form = CreateTeamPanel;

static void addCaption(Node& page, std::string text, Vec2 at, float width) {
    // The caption sits above its field: for a field at {124, 136} it is placed at {128, 178}.
    addLabel(page, std::move(text), style::left(style::caption(20)), at + Vec2{4, 42}, {width, 26});
}

static TextField& addField(Node& page, const char* name, const std::string& caption, float y, int limit) {
    addCaption(page, caption, {124, y}, 480);
    TextField& field = addTextField(page, caption, {124, y}, {480, 54});
    field.node().name = name;
    // Uses the same constant as faultOf, so the field and the check agree on the greatest length.
    field.limit = limit;
    return field;
}

void addCreateTeamForm(Node& page) {
    auto& it = page.attach<Form>();
    Form::THIS = it;  // the page wakes only when it is first shown
    auto action = [&](const char* name, std::string text, const char* colour, Vec2 at, Vec2 size, void (Form::*act)(),
                      const char* icon = "") -> Button& {
        // The handler outlives this function, so it copies `act` and refers to the component
        // itself, not to a local.
        return addAction(page, name, text, colour, at, size, [&it, act](Button&) { (it.*act)(); }, icon);
    };
    // More than a heading: modifies() reads its visibility to tell whether a team is being
    // changed.
    it.ModifiedBackblock = addLabel(page, words("Edit your team"), style::onPaper(32), {0, 232}, {600, 46}).node();

    Node& card = addFrame(page, "card_white", {-256, 56}, {220, 270});
    it.TeamBadgeImg = addPicture(card, TeamModuleScriptable::get().TeamIconList[0], {0, 38}, {160, 160});
    makeTappable(card, [&it] { it.TeamBadgeViewClick(); });
    action("ChooseBadge", words("Badge"), "blue", {-256, -30}, {180, 56}, &Form::TeamBadgeViewClick, "pencil");

    it.TeamName = addField(page, "TeamNameField", words("Team name"), 136, Form::MaximumCharRequiredForTeamName);
    it.TeamDescription =
        addField(page, "TeamDescriptionField", words("Description"), 44, Form::MaximumCharRequiredForTeamDescription);
    addCaption(page, words("Type"), {-6, -50}, 220);
    it.teamTypeButton =
        action("TeamType", words("Public"), "blue", {-6, -50}, {220, 56}, &Form::ChangeTeamType, "lock_open");
    addCaption(page, words("Required level"), {250, -50}, 228);
    it.RequiredLevelText = addLabel(addFrame(page, "field", {250, -50}, {108, 54}), {}, style::body(26), {}, {90, 36});
    it.DecreaseRequiredLvl =
        action("LowerLevel", {}, "green", {164, -50}, {56, 56}, &Form::DicreaseRequiredLevel, "minus");
    it.IncreaseRequiredLvl =
        action("RaiseLevel", {}, "green", {336, -50}, {56, 56}, &Form::IncreaseRequiredLevel, "plus");

    // The price shown comes from the constant that the payment takes, here 5. This button and the
    // next share one spot, and Show leaves only one of them active.
    it.CreateTeamBtn = action("CreateTeam",
                              withValues(words("Create for {0}"), {std::to_string(Form::BalanceRequireToCreateTeam) +
                                                                   " <icon=art/ui/icons/diamond>"}),
                              "green", {0, -148}, {340, 76}, &Form::CreateBtnClick);
    it.ChangeBtn = action("SaveTeam", words("Save"), "green", {0, -148}, {340, 76}, &Form::ModifyBtnClick);
    // Hidden from the start, so that modifies() is false until Show has found a team to change.
    it.ModifiedBackblock->setActive(false);
}
