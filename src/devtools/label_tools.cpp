/*
 * Gathers texts without repeats into a list that is loaded from and saved to a file of one text
 * per line, and finds the labels that lack a MultiLanguage_TextSet. Both the check on a change of
 * scene and the list of nodes for edit mode start from the same search. Reading replaces the list
 * in memory, so texts not yet written are lost by it.
 */
#include "devtools/label_tools.h"

#include <fstream>

#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/text_sound/localised_text.h"

void MultiLanguageTextCollector::AddThis(const std::string& text) {
    if (isBlank(text) || std::ranges::count(texts, text)) return;
    DebugClass::DebugMessageWithColor(text, "orange");
    texts.push_back(text);
}

void MultiLanguageTextCollector::ReadAllText() {
    texts.clear();
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) texts.push_back(line);
    DebugClass::DebugMessageWithColor("MultiLanguage Read FilePath: " + path, "");
}

void MultiLanguageTextCollector::WriteAllText() const {
    DebugClass::DebugMessageWithColor("MultiLanguage Write FilePath: " + path, "");
    std::ofstream file(path);
    // The line break goes before a text, not after it, so that the file doesn't end with an empty
    // line.
    for (const std::string& text : texts) file << (&text == &texts.front() ? "" : "\n") << text;
    // Flushing here brings out a failed write, or a file that couldn't be opened, while it can
    // still be reported.
    if (!file.flush()) throw std::runtime_error("can't write " + path);
}

static std::vector<Label*> labelsOfOneLanguage() {
    std::vector<Label*> labels = Scenes::every<Label>(true);
    std::erase_if(labels, [](Label* label) { return label->node().get<MultiLanguage_TextSet>(); });
    return labels;
}

void MultiLanguageTextCollector::CheckTextComponent() {
    guarded("(Only For Editor) CheckTextComponent Error", [] {
        for (Label* label : labelsOfOneLanguage()) {
            const Node& node = label->node();
            DebugClass::DebugMessageWithColor("MultiLanguage_TextSet Not found Text Object:::: " + node.parent()->name +
                                                  "/" + node.name + " ===> " + label->text(),
                                              "Fuchsia");
        }
    });
}

void MultiLanguageTextCollector::ChangedActiveScene(const std::string& current, const std::string& next) {
    DebugClass::DebugMessageWithColor("MultiLanguage CurrentScenes: " + current + ", NextScene: " + next, "");
    CheckTextComponent();
}

void SetMultiLanguageTextInEditMode::AddTextComponent() {
    gameObjects.clear();
    for (Label* label : labelsOfOneLanguage()) {
        DebugClass::DebugMessageWithColor(label->node().name, "green");
        const std::string& text = label->text();
        // The first character decides: "7 days" is left out, while "Day 7" and "+5" are kept.
        if (!text.empty() && (text[0] < '0' || text[0] > '9')) gameObjects.push_back(label->node());
    }
}
