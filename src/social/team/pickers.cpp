/*
 * Runs the two picture grids on one shared base. The base makes the cells, remembers the chosen
 * index and marks it; each picker decides which list it shows and who receives the index on
 * confirming. The badge goes to the team form, the sticker to a function handed over on opening.
 */
#include "social/team/pickers.h"

#include "core/services/network.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/popups/popup_manager.h"
#include "social/team/create_team.h"
#include "team_cloud/people/team_module.h"

void PickerPopup::SelectClick(int index) {
    SelectedIndex = index;
    // Goes through all the marks, so the former choice goes dark as the new one lights up.
    for (auto& [own, mark] : marks_) mark->setActive(own == index);
}

void TeamBadgePopup::Show() {
    PopupView::Show();
    // Starts at 1, so sprite 0, which the hub shows for a player without a team, gets no cell.
    showGrid(TeamModuleScriptable::get().TeamIconList, 1);
}

void TeamBadgePopup::ChangeClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection!");
    CreateTeamPanel::THIS->SetChangeTeamIcon(SelectedIndex);
    CloseClick();
}

void ChooseStickerPopup::open(std::function<void(int)> chosen) {
    PopupManager::THIS->WhichPopupOn(SelectPopup::ChooseStickerPopup, false);
    // Set after opening, because Show empties it.
    THIS->actionToCallOnEmojiSelect = std::move(chosen);
}

void ChooseStickerPopup::Show() {
    // Drops a function left over from an opening that ended without a choice.
    actionToCallOnEmojiSelect = {};
    PopupView::Show();
    showGrid(TeamModuleScriptable::get().EmojiList, 0);
}

void ChooseStickerPopup::OnSelectEmojiClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    CloseClick();
    // The member is emptied before the call, so one opening sends at most one sticker.
    if (auto chosen = std::exchange(actionToCallOnEmojiSelect, {})) chosen(SelectedIndex);
}

// ------------------------------------------------------------------ The look

void PickerPopup::showGrid(const SpriteList& sprites, int first) {
    // Goes on where the last showing stopped. With first 1 and 30 sprites, the first showing makes
    // cells 1 to 29; the next starts at 1 + 29 = 30 and adds none.
    for (int index = first + int(marks_.size()); index < sprites.size(); ++index) {
        Node& cell = scrollView->content->add("Choice", {}, {104, 104});
        marks_.emplace_back(index, addFrame(cell, "card_green", {}, cell.size()));
        addPicture(cell, sprites[index], {0, 2}, {88, 88});
        makeTappable(cell, [this, index] { SelectClick(index); });
    }
    // Marks the remembered choice again, which also settles the marks just made.
    SelectClick(SelectedIndex);
    scrollView->setShare({});
}

template <class Picker>
static void build(Node& node, SelectPopup kind, std::string title, std::string confirm, void (Picker::*confirmed)()) {
    // Picker is deduced from the method passed in, which is also what the confirm button calls.
    auto& it = node.attach<Picker>();
    Node& panel = buildTeamPopup(it, kind, std::move(title), "purple", {940, 520});
    it.scrollView = addScroll(addFrame(panel, "card_cream", {0, 32}, {884, 348}), {0, 2}, {856, 322});
    it.scrollView->content->template attach<Layout>(Layout::grid, 2).fit = true;
    addScrollBar(*it.scrollView);
    addAction(panel, "Pick", confirm, "green", {0, -190}, {280, 72}, [&it, confirmed](Button&) { (it.*confirmed)(); });
}

static const TemplateDefinition pickers[] = {{"Social/BadgePicker",
                                              [](Node& node) {
                                                  build(node, SelectPopup::TeamBadgePopup, words("Badge"),
                                                        words("Choose"), &TeamBadgePopup::ChangeClick);
                                              }},
                                             {"Social/StickerPicker", [](Node& node) {
                                                  build(node, SelectPopup::ChooseStickerPopup, words("Stickers"),
                                                        words("Send"), &ChooseStickerPopup::OnSelectEmojiClick);
                                              }}};
