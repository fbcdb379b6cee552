// The word 'looks': the screen says the same as when it was last looked at under this name, if need be by an earlier
// run of the game.
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "devtools/marked_texts.h"
#include "devtools/script/player.h"
#include "platform/text/text.h"

namespace script {

static bool isPartOfOne(const Node* node, const std::vector<std::string>& names) {
    while (node && !std::ranges::count(names, "#" + node->name)) node = node->parent();
    return node;
}

// Words, prices, and the marks of what waits, of which one calls louder than the others. Clocks go on, so they count
// for nothing.
static std::set<std::string> seenBesides(const std::vector<std::string>& names) {
    static const std::regex clock(R"(.*\d+(:\d\d|\s?[smhd]\b).*)");
    std::set<std::string> seen;
    for (auto& it : Drawing::shown()) {
        if (it.alpha < .5f || !it.seen() || isPartOfOne(it.node, names)) continue;
        if (it.node->name.ends_with("Waits")) seen.insert("#" + it.node->name);
        if (const Node* button = it.node->parent(); it.node->name == "RedDot")
            seen.insert("a dot on " + button->parent()->name + "/" + button->name);
        auto* label = dynamic_cast<Label*>(it.graphic);
        const std::string words = label ? withoutMarks(label->plain()) : "";
        if (!words.empty() && words != "!" && !std::regex_match(words, clock)) seen.insert(words);
    }
    return seen;
}

static void looks(Player& player, const Line& line) {
    const std::filesystem::path file = player.saveFolder + "-looks/" + line.word(1);
    const std::set<std::string> now = seenBesides(line.from(2).words);
    if (!std::filesystem::exists(file)) {
        std::filesystem::create_directories(file.parent_path());
        std::ofstream out(file);
        for (const std::string& words : now) out << words << '\0';
        return;
    }
    std::set<std::string> before;
    std::ifstream in(file);
    for (std::string words; std::getline(in, words, '\0');) before.insert(words);
    std::filesystem::remove(file);
    std::string changes;
    for (const std::string& words : before)
        if (!now.contains(words)) changes += " -\"" + words + "\"";
    for (const std::string& words : now)
        if (!before.contains(words)) changes += " +\"" + words + "\"";
    if (!changes.empty()) throw Failure("it says something else:" + changes);
}
static const Word word{"looks", looks};

}  // namespace script
