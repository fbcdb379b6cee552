/*
 * Marks the chosen button among several by its name: the chosen one gets the chosen theme and
 * stops taking clicks, the others take them again. For the top buttons a bar's name first decides
 * which are visible.
 */
#include "social/spare/leaderboard_buttons.h"

#include "core/services/debug_log.h"
#include "platform/ui/ui.h"

void ButtonTheme::mark(bool chosen) const {
    // Without theme changers the button's interactable state stays as it was, too.
    if (themeChangers.empty()) return;
    for (auto& themeChanger : themeChangers) themeChanger->SetTheme(chosen);
    button->interactable = !chosen;
}

void LeaderboardButtonsMaintainer::ChangeSideTabBtnTheme(const std::string& btnName) const {
    DebugClass::DebugNormalMessage("btn: " + btnName);
    for (const ButtonTheme& tab : SideTabBtns) tab.mark(tab.ButtonName == btnName);
}

void LeaderboardButtonsMaintainer::ChangeSideToggleBtns(const std::string& WhichTopbar,
                                                        const std::string& selectedBtnName) const {
    auto bar = std::ranges::find(Topbars, WhichTopbar, &LBTopbar::Name);
    // An unknown bar name changes nothing.
    if (bar == Topbars.end()) return;
    for (const ButtonTheme& toggle : TopbarButtons) {
        const bool shown = std::ranges::count(bar->BtnNames, toggle.ButtonName);
        toggle.button->node().setActive(shown);
        if (shown) toggle.mark(toggle.ButtonName == selectedBtnName);
    }
}
