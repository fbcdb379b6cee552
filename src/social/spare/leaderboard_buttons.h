// Tab buttons by name, for a scene whose controls say which bar and which button they mean. The leaderboard has
// TabButtons.
#pragma once
#include <string>
#include <vector>

#include "shell/spare/themes.h"

struct ButtonTheme {
    std::string ButtonName;
    Ref<engine::Button> button;
    std::vector<Ref<ThemeChanger>> themeChangers;
    void mark(bool chosen) const;
};

struct LBTopbar {
    std::string Name;
    std::vector<std::string> BtnNames;  // of the buttons that belong to this bar
};

class LeaderboardButtonsMaintainer : public Single<LeaderboardButtonsMaintainer> {
  public:
    std::vector<ButtonTheme> SideTabBtns;
    std::vector<ButtonTheme> TopbarButtons;  // of all bars
    std::vector<LBTopbar> Topbars;
    void ChangeSideTabBtnTheme(const std::string& btnName) const;
    void ChangeSideToggleBtns(const std::string& WhichTopbar, const std::string& selectedBtnName) const;
};
