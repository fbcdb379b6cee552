/*
 * Builds the language popup from the languages LocalizationManager knows at that moment. The
 * controller on the root node opens and closes it, while the component on the card keeps the
 * highlighted choice. Both ways out go through CloseMultiLanguagePanel: the panel's own close
 * passes false and drops the choice, OK passes true and keeps it.
 */
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "settings/language_panel.h"
#include "shell/popups/popup.h"

static void addLanguage(Node& list, const Language& language) {
    Node& row = addFrame(list, "card_white", {}, {226, 64});
    row.need<Frame>().catchesTouch = true;
    // A tap turns this name back into the number with std::stoi, so it has to be the bare Id.
    row.name = std::to_string(language.Id);
    // The tick goes in before the name, as highlight() takes them as child 0 and child 1.
    addIcon(row, "done", {-88, 2}, 34);
    addLabel(row, language.Name, style::body(26), {0, 2}, {138, 44});
    row.attach<Button>().clicked.add([&row] { MulltiLanguagePanel::instance->CheckForCurrentSelectedButton(row); });
}

static void buildLanguagePanel(Node& node) {
    auto& manager = LocalizationManager::instance;
    const std::vector<Language> known = manager ? manager->GetLanguages() : std::vector<Language>{};
    // A row takes 64 and a gap of 14, so 78. Seven languages make (7 + 3) / 4 = 2 rows and a
    // height of 150; seventeen make 5 rows, whose 384 is cut to 350.
    const float list = std::min(350.f, float((known.size() + 3) / 4) * 78 - 6);  // four in a row; many of them scroll

    auto& controller = node.attach<MultiLangPanelController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    controller.PopOpenCloseAnimInstance = popup;
    Node& panel = buildPopupPanel(popup, words("Language"), "blue", {1080, list + 182},
                                  [] { MulltiLanguagePanel::instance->CloseMultiLanguagePanel(false); });

    Node& card = addFrame(panel, "card_cream", {0, 13}, {1016, list + 28});
    auto& languages = card.attach<MulltiLanguagePanel>();
    Scroll& scroll = addScroll(card, {0, 2}, {950, list});
    languages.LangButtonsParentHolder = *scroll.content;
    auto& grid = scroll.content->attach<Layout>(Layout::grid, 14);
    grid.align = {.5f, 1};
    grid.fit = true;
    for (const Language& language : known) addLanguage(*scroll.content, language);
    addScrollBar(scroll);
    languages.scroll = scroll;

    addButton(panel, words("OK"), "green", {0, -57 - list / 2}, {248, 80}, "tick").clicked.add([] {
        if (MulltiLanguagePanel::instance->CloseMultiLanguagePanel(true))
            MultiLangPanelController::instance->OkButtonClick();
    });
}
static const TemplateDefinition languagePanel{"FirstScreenObjects/MultiLangPanelController", buildLanguagePanel};
