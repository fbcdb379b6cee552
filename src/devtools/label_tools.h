// For those who look after the texts: gathers the words of a running scene into a file, and names the labels that
// wouldn't follow a change of language. Scripts reach both by the words 'collect' and 'labels'.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

struct MultiLanguageTextCollector {
    std::string path;
    std::vector<std::string> texts{};

    void AddThis(const std::string& text);  // unless it is blank or known
    void ReadAllText();                     // a missing file has no texts
    void WriteAllText() const;              // throws when it can't

    static void CheckTextComponent();
    static void ChangedActiveScene(const std::string& current, const std::string& next);
};

struct SetMultiLanguageTextInEditMode {
    std::vector<Ref<Node>> gameObjects;  // whose labels have words, not numbers, and no MultiLanguage_TextSet
    void AddTextComponent();
};
