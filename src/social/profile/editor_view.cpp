/*
 * Builds the form and the two popups that hold it. addForm lays out preview, fields, sign choices
 * and the two grids on a panel, and leaves the grids empty, for the tiles are added through
 * addTile when UpdateProfile first runs. The signed-in editor closes through the popup manager,
 * the offline one by its own CloseClick. Taps lead back into the form's methods, so its references
 * must be in place before it is first filled.
 */
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "social/profile/editor.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/users/user_manager.h"

using enum SelectBlock::WhichBlock;

static constexpr Vec2 panelSize{980, 550};

SelectBlock& ProfileForm::addTile(SelectBlock::WhichBlock kind, int index) {
    const bool isFrame = kind == FrameBlock;
    Node& node = (isFrame ? FrameScrollview : ProfileScrollview)
                     ->content->add(isFrame ? "FrameTile" : "AvatarTile", {}, {100, 100});
    auto& tile = node.attach<SelectBlock>();
    tile.thisBlock = kind;
    tile.index = index;
    tile.select = addFrame(node, "card_green", {}, {100, 100});
    Node& face = node.add("Face");
    // SetLocked needs this Group to turn the picture grey. Platform icon and lock are added to the
    // tile itself, outside it.
    face.attach<Group>();
    ProfilePictureController& picture = addProfilePicture(face, {0, 2}, 92, false);
    // A frame tile shows its frame around avatar 0, and an avatar tile shows its avatar in frame
    // 0.
    isFrame ? picture.show(0, index) : picture.show(index, 0, StaticGameVariables::GuestID);
    if (kind == Google || kind == FaceBook)
        addIcon(node, kind == Google ? "art/accounts/google" : "art/accounts/facebook", {30, -28}, 34);
    tile.lock = addIcon(node, "lock", {28, -26}, 38).node();
    makeTappable(node, [this, &tile] { OnClick(tile); });
    (isFrame ? FrameList : ProfileList).emplace_back(tile);
    return tile;
}

static Scroll& addGrid(Node& card) {
    // Each grid gets a Page of its own, because SetView switches the scroll's parent on and off.
    // Another node in between would break the change of tabs.
    Scroll& scroll = addScroll(card.add("Page", {}, card.size()), {-8, 0}, card.size() - Vec2{40, 28});
    auto& grid = scroll.content->attach<Layout>(Layout::grid, 2);
    grid.fit = true;
    addScrollBar(scroll);
    return scroll;
}

static SignChoice& addSigns(Node& panel, const char* name, const SpriteList& signs, Vec2 at) {
    Node& field = addFrame(panel, "field", at, {164, 56});
    field.name = name;
    auto& choice = field.attach<SignChoice>();
    choice.signs = signs.sprites;
    choice.shown = addPicture(field, signs[0], {-18, 0}, {42, 42});
    Node& open = field.add("Not chosen");
    choice.notChosen = open;
    // Signs 1 and 2 serve as a sample while nothing is chosen, so the list needs at least three
    // entries.
    for (int sign : {1, 2}) addPicture(open, signs[sign], {-80 + 20 * float(sign), 0}, {26, 26});
    addLabel(open, words("Choose"), style::caption(20), {14, 1}, {76, 30});
    addIcon(field, "arrow_down", {64, 0}, 24);
    // Thirteen signs give 5 columns and (13 + 4) / 5 = 3 rows, and so a list of 300 by 188.
    const int columns = std::clamp(signs.size(), 1, 5), rows = (signs.size() + columns - 1) / columns;
    const Vec2 size{20 + 56.f * float(columns), 20 + 56.f * float(rows)};
    // Half the field's height is 28, so the list's upper edge meets the field's lower one. It
    // belongs to the panel rather than the field, which lets toFront raise it above the other
    // fields. It starts unfolded, and the first set folds it.
    choice.choices = addFrame(panel, "card_white", {at.x, at.y - 28 - size.y / 2}, size);
    choice.choices->need<Frame>().catchesTouch = true;
    choice.choices->attach<Layout>(Layout::grid, 4);
    for (int sign = 0; sign < signs.size(); ++sign) {
        Node& option = addPicture(*choice.choices, signs[sign], {}, {52, 52}).node();
        option.name = "Sign";
        makeTappable(option, [&choice, sign] { choice.set(sign); });
    }
    makeTappable(field, [&choice, &panel] {
        // Asked before the loop, which folds this list as well. Asked afterwards, the answer would
        // always be yes, and a second tap could never close it.
        const bool unfolds = !choice.choices->activeSelf();
        for (SignChoice* any : panel.allBelow<SignChoice>()) any->choices->setActive(false);
        choice.choices->setActive(unfolds);
        choice.choices->toFront();
    });
    return choice;
}

static TextField& addField(Node& panel, const char* name, const std::string& caption, float y, int limit) {
    addLabel(panel, caption, style::left(style::caption(20)), {-276, y + 40}, {330, 26});
    TextField& field = addTextField(panel, caption, {-280, y}, {340, 54});
    field.node().name = name;
    field.limit = limit;
    return field;
}

static ProfileForm& addForm(Node& panel, bool signedIn, std::function<void()> close) {
    auto& form = panel.attach<ProfileForm>();
    form.signedIn = signedIn;
    form.preview = addProfilePicture(panel, {-366, 128}, 168, false);
    form.EditName = addField(panel, "NameField", words("Name"), -22, 12);
    form.EditSlogan = addField(panel, "SloganField", words("Slogan"), -110, 30);
    addAction(panel, "SaveProfile", words("Save"), "green", {-280, -196}, {260, 66}, [&form, close](Button&) {
        // A refused save leaves the popup open, so the player can correct the entry.
        if (form.SaveChangesClick()) close();
    });
    form.genderDropdown = addSigns(panel, "GenderChoice", TeamModuleScriptable::get().GenderList, {-192, 162});
    form.zodiacDropdown = addSigns(panel, "ZodiacChoice", TeamModuleScriptable::get().ZodiacSignList, {-192, 96});

    form.pages = addTabs(panel, {{"person", words("Avatar")}, {"star", words("Frame")}}, {182, -44}, {552, 390});
    // The grids are assigned just below, and SetView uses both, so no page may be chosen before
    // then.
    form.pages->chosen.add([&form](int page) { form.SetView(page); });
    form.ProfileScrollview = addGrid(*form.pages->card);
    form.FrameScrollview = addGrid(*form.pages->card);
    auto chosen = [] {
        const UserPtr saved = CurrentUser::fromSave();
        return std::tuple(saved->DisplayName, saved->Slogan, saved->AvtarPic, saved->AvtarFrame, saved->Gender,
                          saved->ZodiacSigns);
    };
    // Comes last, since UpdateProfile touches every part made above. It takes all fields from the
    // save, so a refill also replaces what was typed but not yet saved.
    keepTrue(panel, chosen, [&form] { form.UpdateProfile(); });
    return form;
}

static void buildEditor(Node& node) {
    auto& it = node.attach<EditProfilePopup>();
    // BackCloseEvent exists only once buildTeamPopup has attached the animation, which is why the
    // form is added afterwards.
    Node& panel = buildTeamPopup(it, SelectPopup::EditProfilePopup, words("Edit profile"), "green", panelSize);
    it.form = addForm(panel, true, it.popOpenCloseAnim->BackCloseEvent);
}
static const TemplateDefinition editor{"Social/ProfileEditor", buildEditor};

static void buildOfflineEditor(Node& node) {
    auto& it = node.attach<OfflineEditProfilePopup>();
    // Has to be set before the panel is built from it, and CloseClick relies on it too. This popup
    // is no PopupView, so the manager's list doesn't hold it.
    it.popOpenCloseAnim = node.attach<PopOpenCloseAnim>();
    auto close = [&it] { it.CloseClick(); };
    it.form =
        addForm(buildPopupPanel(*it.popOpenCloseAnim, words("Edit profile"), "green", panelSize, close), false, close);
}
static const TemplateDefinition offlineEditor{"Social/OfflineProfileEditor", buildOfflineEditor};
