#include "platform/ui/ui.h"

namespace engine {

// Drawn in this order: the other tabs, the card over their lower edge, the chosen tab over the card's upper edge.
void Tabs::choose(int index) {
    if (index < 0 || index >= int(tabs_.size())) return;
    current_ = index;
    for (int i = 0; i < int(tabs_.size()); ++i) {
        bool isChosen = i == index;
        tabs_[i]->need<Frame>().sprite = isChosen ? "tab_selected" : "tab";
        tabs_[i]->at("Face").setPosition({0, isChosen ? 0.f : -3.f});
        isChosen ? tabs_[i]->toFront() : tabs_[i]->toBack();
    }
}

Tabs& addTabs(Node& parent, const std::vector<std::pair<std::string, std::string>>& tabs, Vec2 at, Vec2 size) {
    Node& node = parent.add("Tabs", at, size);
    Tabs& it = node.attach<Tabs>();
    it.card = addFrame(node, "card_cream", {}, size);
    it.card->name = "Card";

    const float height = 64, gap = 8, side = 24, overlap = 5;
    float width = std::min(196.f, (size.x - 2 * side + gap) / float(tabs.size()) - gap);
    for (const auto& [icon, words] : tabs) {
        int index = int(it.tabs_.size());
        float left = side - size.x / 2 + float(index) * (width + gap);
        Node& tab = addFrame(node, "tab", {left + width / 2, (size.y + height) / 2 - overlap}, {width, height});
        tab.name = words;
        tab.need<Frame>().catchesTouch = true;
        Node& face = tab.add("Face");
        face.stretch();
        addIcon(face, icon, {38 - width / 2, 1}, 44);
        TextStyle type = style::body(24);
        type.align = Align::left;
        addLabel(face, words, type, {(68 - 12) / 2, 0}, {width - 68 - 12, 40});
        Button& button = tab.attach<Button>();
        button.shrinks = false;
        button.clicked.add([&it, index] {
            if (index == it.current()) return;
            it.choose(index);
            it.chosen(index);
        });
        it.tabs_.push_back(tab);
    }
    it.choose(0);
    return it;
}

}  // namespace engine
