/*
 * Turns what is drawn into sets of words and tells two such sets apart. told gives the words of
 * one shown thing, or "" for what doesn't count, and both seenBesides and seenInFront leave the
 * empty ones out. Callers keep a set from before an action and hand it to changesOf with a later
 * one.
 */
#include "devtools/seen_words.h"

#include <map>
#include <regex>

#include "devtools/marked_texts.h"
#include "platform/text/text.h"
#include "shell/widgets/free_place.h"

using namespace engine;

// Climbs towards the root and stops at the first node that matches; running out of parents leaves
// null, which means false.
static bool isPartOfOne(const Node* node, const std::vector<std::string>& names) {
    while (node && !node->get<ChangesByItself>() && !std::ranges::count(names, "#" + node->name)) node = node->parent();
    return node;
}

bool isInSight(const Drawing::Shown& it) { return it.seen() && it.clip.contains(it.place * it.node->rect().middle()); }

bool tellsTime(const std::string& words) {
    // "5h 9m" and "2:30" match. "12 days" doesn't, because the unit has to end right after its
    // letter.
    static const std::regex clock(R"(.*\d+(:\d\d|\s?([smhd]|min)\b).*)");
    return std::regex_match(words, clock);
}

// "" when it says nothing, or only a time.
static std::string told(const Drawing::Shown& it) {
    if (it.alpha < .5f || !isInSight(it)) return "";
    const Node* button = it.node->parent();
    if (it.node->name == "RedDot") return "a dot on " + button->parent()->name + "/" + button->name;
    const std::string mark = it.node->name.ends_with("Waits") ? "#" + it.node->name : "";
    auto* label = dynamic_cast<Label*>(it.graphic);
    const std::string words = label ? withoutMarks(label->plain()) : "";
    // A clock loses its words but keeps its mark, so something that waits is still seen while its
    // time runs.
    return words == "!" || tellsTime(words) ? mark : mark + words;
}

std::set<std::string> seenBesides(const std::vector<std::string>& names, int below) {
    std::set<std::string> seen;
    for (auto& it : Drawing::shown())
        if (it.order < below && !isPartOfOne(it.node, names)) seen.insert(told(it));
    seen.erase("");
    return seen;
}

std::set<std::string> seenInFront() {
    std::map<const Node*, std::string> rows;
    std::map<std::string, int> counts;
    for (auto& it : inFront()) {
        const std::string words = told(it);
        if (words.empty() || isPartOfOne(it.node, {}) || it.node->above<Floating>()) continue;
        const Node* row = it.node;
        while (row && row->name != "Cell") row = row->parent();
        if (row)
            rows[row] += (rows[row].empty() ? "" : ", ") + words;
        else
            ++counts[words];
    }
    // Rows are sorted by address, which may vary between runs; counting them by their words
    // removes that. Three equal rows "Ann, 5" become "3 times Ann, 5", so losing one of them shows
    // as a change.
    for (auto& [row, words] : rows) ++counts[words];
    std::set<std::string> seen;
    for (auto& [words, count] : counts) seen.insert(count == 1 ? words : std::to_string(count) + " times " + words);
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
