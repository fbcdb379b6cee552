/*
 * Builds a card with a row of tabs on its upper edge and switches between them. addTabs() shares
 * out the room by widthsFor(), makes a frame with icon, words and button for each tab, and chooses
 * the first. A tap on another tab calls choose(), which sets sprites and drawing order, and then
 * chosen(), when current() is already the new one; choose() alone doesn't call chosen().
 */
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
        // The card isn't moved itself: the tabs pass behind or before it.
        isChosen ? tabs_[i]->toFront() : tabs_[i]->toBack();
    }
}

// All alike, unless a word is longer: then it gets what is free beside them, and what the others don't need.
static std::vector<float> widthsFor(const std::vector<std::pair<std::string, std::string>>& tabs, const TextStyle& type,
                                    float room, float besideWords) {
    constexpr float widest = 196, narrowest = .75f;
    const float usual = std::min(widest, room / float(tabs.size())), free = room - usual * float(tabs.size());
    std::vector<float> widths;
    float missing = 0, spare = 0;
    for (const auto& [icon, words] : tabs) {
        widths.push_back(std::max(usual * narrowest, besideWords + measureText(words, type).x));
        (widths.back() > usual ? missing : spare) += std::abs(widths.back() - usual);
    }
    // Room 300 for three tabs makes usual 100 and free 0. If they need 130, 80 and 95, then
    // missing is 30 and spare 25, so given and taken are 25 and the widths become 125, 80 and 95,
    // again 300 in all.
    const float given = std::min(missing, free + spare), taken = std::max(0.f, given - free);
    // A sum is divided by only for a width that added to it, so it isn't 0 there.
    for (float& width : widths)
        if (width != usual) width = usual + (width - usual) * (width > usual ? given / missing : taken / spare);
    return widths;
}

Tabs& addTabs(Node& parent, const std::vector<std::pair<std::string, std::string>>& tabs, Vec2 at, Vec2 size) {
    Node& node = parent.add("Tabs", at, size);
    Tabs& it = node.attach<Tabs>();
    it.card = addFrame(node, "card_cream", {}, size);
    it.card->name = "Card";

    const float height = 64, gap = 8, side = 24, overlap = 5, besideWords = 68 + 12;
    TextStyle type = style::body(24);
    type.align = Align::left;
    const std::vector<float> widths =
        widthsFor(tabs, type, size.x - 2 * side - gap * float(tabs.size() - 1), besideWords);
    float left = side - size.x / 2;
    for (const auto& [icon, words] : tabs) {
        const int index = int(it.tabs_.size());
        const float width = widths[size_t(index)];
        // The tab's lower edge lies overlap below the card's upper edge.
        Node& tab = addFrame(node, "tab", {left + width / 2, (size.y + height) / 2 - overlap}, {width, height});
        left += width + gap;
        tab.name = words;
        tab.need<Frame>().catchesTouch = true;
        Node& face = tab.add("Face");
        face.stretch();
        addIcon(face, icon, {38 - width / 2, 1}, 44);
        // The words have 68 free to their left and 12 to their right, so their middle is 28 right
        // of the tab's.
        addLabel(face, words, type, {(68 - 12) / 2, 0}, {width - besideWords, 40});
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
