/*
 * Keeps the menu's entries in memory. A tap played through steer leaves its number in command
 * until openedBy takes it and sets it back to 0.
 */
#include "platform/doors/shortcuts.h"

#include <utility>

#include "platform/doors/stand_in.h"

namespace engine {

static std::vector<Shortcut> menu;
static int command = 0;

void Shortcuts::publish(Shortcut shortcut) {
    // An entry published again moves to the end.
    remove(shortcut.id);
    menu.push_back(std::move(shortcut));
}
void Shortcuts::remove(std::string_view id) {
    std::erase_if(menu, [id](const Shortcut& it) { return it.id == id; });
}
const std::vector<Shortcut>& Shortcuts::published() { return menu; }

int Shortcuts::openedBy() { return std::exchange(command, 0); }

bool Shortcuts::steer(std::string_view words) {
    auto [what, number] = firstWord(words);
    return what == "open" && readNumber(number, command);
}

}  // namespace engine
