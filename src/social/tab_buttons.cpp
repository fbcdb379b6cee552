/*
 * Pairs buttons and pages by their place in the vector, which is also the index that a click
 * reports and SetTab takes.
 */
#include "social/tab_buttons.h"

using namespace engine;

void TabButtons::SetTab(int index) const {
    for (int i = 0; i < int(size()); ++i) {
        setButtonLook(*at(i).button, i == index ? "orange" : "grey");
        at(i).Panel->setActive(false);
    }
    // An index outside the range, such as -1, leaves no page open.
    if (index >= 0 && index < int(size())) at(index).Panel->setActive(true);
}

Node& TabButtons::add(Node& bar, Node& area, const char* name, std::string words, const char* icon, Vec2 buttonSize,
                      std::function<void(int)> chosen) {
    Button& button = addButton(bar, std::move(words), "blue", {}, buttonSize, icon);
    button.node().name = name;
    // The size is read before push_back, so the first button reports 0.
    button.clicked.add([chosen, index = int(size())] { chosen(index); });
    Node& page = area.add(std::string(name) + " page", {}, area.size());
    page.setActive(false);
    push_back({button, page});
    return page;
}
