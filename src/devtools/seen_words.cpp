#include "devtools/seen_words.h"

#include <regex>

#include "devtools/marked_texts.h"
#include "platform/text/text.h"
#include "shell/widgets/free_place.h"

using namespace engine;

static bool isPartOfOne(const Node* node, const std::vector<std::string>& names) {
    while (node && !node->get<ChangesByItself>() && !std::ranges::count(names, "#" + node->name)) node = node->parent();
    return node;
}

bool isInSight(const Drawing::Shown& it) { return it.seen() && it.clip.contains(it.place * it.node->rect().middle()); }

bool tellsTime(const std::string& words) {
    static const std::regex clock(R"(.*\d+(:\d\d|\s?([smhd]|min)\b).*)");
    return std::regex_match(words, clock);
}

std::set<std::string> seenBesides(const std::vector<std::string>& names, int below) {
    std::set<std::string> seen;
    for (auto& it : Drawing::shown()) {
        if (it.order >= below || it.alpha < .5f || !isInSight(it) || isPartOfOne(it.node, names)) continue;
        if (it.node->name.ends_with("Waits")) seen.insert("#" + it.node->name);
        if (const Node* button = it.node->parent(); it.node->name == "RedDot")
            seen.insert("a dot on " + button->parent()->name + "/" + button->name);
        auto* label = dynamic_cast<Label*>(it.graphic);
        const std::string words = label ? withoutMarks(label->plain()) : "";
        if (!words.empty() && words != "!" && !tellsTime(words)) seen.insert(words);
    }
    return seen;
}

std::string changesOf(const std::set<std::string>& before, const std::set<std::string>& now) {
    std::string changes;
    for (const std::string& words : before)
        if (!now.contains(words)) changes += " -\"" + words + "\"";
    for (const std::string& words : now)
        if (!before.contains(words)) changes += " +\"" + words + "\"";
    return changes;
}
