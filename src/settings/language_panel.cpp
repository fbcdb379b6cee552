/*
 * Lets the player try out a choice of language before it counts. A tap changes only ID and the
 * highlight; closing with true stores the choice, passes it to LocalizationManager and refreshes
 * the words on the screen. The result of closing tells the caller whether to go on to
 * OkButtonClick, which starts the map anew.
 */
#include "settings/language_panel.h"

#include <algorithm>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/notifications.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/draw/draw.h"
#include "platform/text/text.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/popup.h"

void MultiLangPanelController::OpenPanel() {
    DebugClass::DebugNormalMessage("the device speaks " + Device::language());
    PopOpenCloseAnimInstance->OpenPanel();
}
void MultiLangPanelController::ClosePanel() { PopOpenCloseAnimInstance->ClosePanel(); }
void MultiLangPanelController::OkButtonClick() { Sceneloader::instance->makeMapAnew(); }

// The stored one, or English where the game doesn't speak that.
static int languageInUse() {
    LocalizationManager& manager = *LocalizationManager::instance;
    const Language* language = manager.GetLanguage(manager.GetActiveLanguageCode(), true);
    return language ? language->Id : 0;
}

void MulltiLanguagePanel::onEnable() {
    GetCurrentSelected();
    // The view sets scroll some steps after attaching this component, hence the test.
    if (scroll) run(scrollToChosen());
}

Routine MulltiLanguagePanel::scrollToChosen() {
    co_await nextFrame();  // until the list is laid out
    const auto& buttons = LangButtonsParentHolder->children();
    const auto chosen = std::ranges::find(buttons, std::to_string(ID), &Node::name);
    // Of 10 buttons, those from index 5 on count as low and scroll the list to its other end. If
    // no name matches, find gives the end, which counts as low too.
    const bool isLow = chosen - buttons.begin() >= std::ssize(buttons) / 2;  // half of the list can be seen at once
    scroll->setShare({0, isLow ? 1.f : 0.f});
}

void MulltiLanguagePanel::GetCurrentSelected() {
    ID = languageInUse();
    highlight();
}
void MulltiLanguagePanel::CheckForCurrentSelectedButton(const Node& button) {
    ID = std::stoi(button.name);
    highlight();
}

void MulltiLanguagePanel::highlight() {
    for (Node* button : LangButtonsParentHolder->children()) {
        bool chosen = button->name == std::to_string(ID);
        button->need<Frame>().sprite = chosen ? "card_gold" : "card_white";
        button->child(0).setActive(chosen);
        button->child(1).need<Label>().style.color = Color::hex(chosen ? 0x007118 : 0x7c2200);
    }
}

bool MulltiLanguagePanel::CloseMultiLanguagePanel(bool SavedLanguage) {
    // Confirming the language already in use counts as no change, so nothing is stored or loaded.
    bool changed = SavedLanguage && ID != languageInUse();
    if (changed) {
        SPrefs::SetInt(DBKeys::MultiLagSelect, ID);
        LocalizationManager::instance->MultiLangID = ID;
        GetAllText();
    }
    // Drops a tap that wasn't confirmed: with 2 in use and 5 tapped, cancelling puts ID back to 2.
    // The highlight follows in onEnable.
    ID = languageInUse();
    MultiLangPanelController::instance->ClosePanel();
    return changed;
}

void MulltiLanguagePanel::GetAllText() {
    // Comes first, so that the reminders and labels below find the new words. It takes no language
    // as argument, so the choice must be in place before.
    LocalizationManager::instance->LoadCurrentSelectedLanguage();
    if (auto& reminders = LocalNotificationManager::Instance) reminders->speakAnew();
    auto texts = Scenes::every<MultiLanguage_TextSet>();
    DebugClass::DebugNormalMessage(" total script is " + std::to_string(texts.size()));
    for (MultiLanguage_TextSet* text : texts) text->RefreshLabel();
}
