/*
 * Builds the small marks on the map's buttons and decides which red dot beats. The dots that are
 * shown stand in one list shared by all; whenever one comes or goes, the list is gone through
 * again and a single dot is told to beat. The add functions put together nodes for signs, names
 * and words, and the words' plate measures its label anew at each painting.
 */
#include "shell/hud/map_marks.h"

#include "platform/ui/ui.h"

void WaitingDot::onEnable() {
    shown_.push_back(*this);
    letOneCall();
}

void WaitingDot::onDisable() {
    std::erase_if(shown_, [this](auto& dot) { return !dot || dot.get() == this; });
    // Off the list, this dot is no longer reached by letOneCall(), so it has to stop its own beat.
    call(false);
    letOneCall();
}

void WaitingDot::letOneCall() {
    std::erase_if(shown_, [](auto& dot) { return !dot; });
    // Among equals the first in the list wins, which is the one shown longest: a new dot takes
    // over the beat only if it is more urgent.
    const auto first = std::ranges::max_element(shown_, {}, [](auto& dot) { return dot->urgency; });
    for (auto dot = shown_.begin(); dot != shown_.end(); ++dot) (*dot)->call(dot == first);
}

void WaitingDot::call(bool called) {
    // A dot that beats already goes on undisturbed when others come and go.
    if (called == beat_.running()) return;
    beat_.stop();
    // The beat may have been stopped halfway, at up to 1.3.
    node().setScale(1);
    if (called) beat_ = tween::scale(node(), 1.3f, .5f).ease(Ease::sineInOut).loop(-1, true).real();
}

Node& addWaitingDot(Node& parent, Vec2 at, WaitingDot::Urgency urgency) {
    Node& dot = addPicture(parent, "art/map/world/waits", at, {18, 18}).node();
    dot.name = "RedDot";
    // Hidden before the dot is attached, so that its urgency is set by the time it is shown and
    // compared.
    dot.setActive(false);
    dot.attach<WaitingDot>().urgency = urgency;
    return dot;
}

Node& addAdvice(Node& parent, Vec2 at) {
    Node& badge = addFrame(parent, "badge_purple", at, {40, 40});
    badge.name = "Recommended";
    addIcon(badge, "chef_hat", {0, 1}, 28);
    return badge;
}

namespace {

// Lies behind its node's label, and is as large as the words are now.
class WordsPlate : public Graphic {
  public:
    void paint(Painter& painter) override {
        auto& label = node().need<Label>();
        const Vec2 words = label.textSize();
        if (!label.visible || words.x == 0) return;
        const Rect room = node().rect();
        const float line = label.style.size * 1.3f;
        // At size 16 a line is 20.8 high, and words 60 wide get a plate of 70.4, unless the node
        // is narrower.
        const Vec2 size{std::min(words.x + line * .5f, room.size.x + 2), std::max(line, words.y)};  // beside neighbours
        Vec2 middle = room.middle();
        if (label.style.align == Align::right) middle.x = room.end().x - words.x / 2;
        Frame::paint(painter, "words", Rect::around(middle, size), 1, color);
    }
};

}  // namespace

Label& addLandWords(Node& parent, std::string text, Vec2 at, float width, float size) {
    Node& node = parent.add("Words", at, {width, size * 1.5f});
    // Attached before the label it belongs behind; it looks for the label only when it paints.
    node.attach<WordsPlate>();
    TextStyle type = style::heading(size);
    type.wrap = false;
    return node.attach<Label>(std::move(text), type);
}

MapSign addMapSign(Node& button, std::string picture, std::string words, float width) {
    button.setSize({width, MapSign::size.y});
    addFrame(button, "sign", {0, 8}, MapSign::plate);
    Picture& shown = addPicture(button, std::move(picture), {0, 10}, {40, 40});
    shown.keepShape = true;
    return {shown, addLandWords(button, std::move(words), {0, -22}, width - 8, 17)};
}

Label& addNameBeside(Node& sign, std::string name) {
    // The width is 160 - 54 - 10 = 96 and the node's middle lies at -80. So the name reaches from
    // -128 to -32, 5 clear of this plate's edge at -27 and of the next one's at -133.
    constexpr float gap = 5, width = MapSign::apartWithNames - MapSign::plate.x - 2 * gap;
    Node& node = sign.add("Name", {-(MapSign::plate.x + width) / 2 - gap, 8}, {width, 40});
    node.setActive(false);
    node.attach<TouchArea>();
    node.attach<WordsPlate>();
    TextStyle type = style::body(15, {});
    type.align = Align::right;
    type.smallest = 14;
    type.lineGap = .85f;
    return node.attach<Label>(std::move(name), type);
}

Node& addCountCorner(Node& sign) {
    Node& corner = sign.add("Corner", MapSign::corner);
    corner.setScale(.75f);
    return corner;
}
