// What a profile button on the map would call, and a list of players. The map has no such button.
#pragma once
#include <string>
#include <vector>

struct ProfileBtnClickScript {
    static constexpr const char* toastMessage = "Login To Edit Your Profile !";
    static void OnClick();
};

struct ViewUsersClass {
    std::vector<std::string> UserIds;
};
