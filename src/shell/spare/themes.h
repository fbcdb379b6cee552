// Switches an element between a few looks: a tab that is chosen or not, a card of one team or the other. No tab and
// no card needs it: their views draw them anew.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/text/text.h"

namespace engine {
class Button;
}

class ThemeChanger : public Component {
  public:
    struct TheameData {
        std::string sprite;                                       // of a picture or a frame; "" leaves it
        Color fontColor{0, 0, 0, 0};                              // without alpha all colours stay
        Color colorOutline{0, 0, 0, 0}, colorShadow{0, 0, 0, 0};  // likewise
    };
    Ref<Label> TextComponent;
    Ref<Graphic> ImageComponent;
    bool canChangeImageColor = false;
    std::vector<TheameData> theameDataList;
    int ThemeIndex = -1;  // the one asked for last

    void SetTheme(int index);  // one that isn't in the list changes nothing
    void UpdateText() { SetTheme(ThemeIndex); }
};

struct ThemeChangeUser {
    std::vector<Ref<ThemeChanger>> ThemeChangeAr;
};

struct ThemeChangerButton {
    Ref<Button> button;
    Ref<Node> Panel, HasChildTopbar;
    std::vector<Ref<ThemeChanger>> themeChangers;
};
