// The ready parts that need no behaviour beyond a button's.
#include "platform/ui/price.h"
#include "platform/ui/ui.h"

namespace engine {

// Builds finished interface parts from nodes, frames, pictures and labels, and usually hands back
// the piece a caller goes on changing, such as a label, a fill or a button. The names given to
// child nodes tie these builders to later calls: setButtonWords, setButtonLook, setPanelTitle,
// Button::show and the switch and slider code look up Face, Words, Icon, Ribbon, Title, Fill and
// Knob by name. Renaming or re-nesting a child therefore means changing those lookups too.
static std::string iconPath(const std::string& icon) {
    return icon.find('/') == std::string::npos ? "art/ui/icons/" + icon : icon;
}

Picture& addPicture(Node& parent, std::string sprite, Vec2 at, Vec2 size) {
    Node& node = parent.add("Picture", at, size);
    return node.attach<Picture>(std::move(sprite));
}

Node& addBackdrop(Node& parent, std::string sprite, Vec2 at, Vec2 size) {
    Node& node = addPicture(parent, std::move(sprite), at, size).node();
    node.toBack();
    node.attach<ReadingDirection>(true);
    return node;
}

// Renamed from addPicture's "Picture", because setButtonLook finds it as "Face/Icon".
Picture& addIcon(Node& parent, const std::string& icon, Vec2 at, float size) {
    Picture& picture = addPicture(parent, iconPath(icon), at, {size, size});
    picture.node().name = "Icon";
    return picture;
}

Label& addLabel(Node& parent, std::string text, TextStyle style, Vec2 at, Vec2 size) {
    return parent.add("Label", at, size).attach<Label>(std::move(text), style);
}

Node& addFrame(Node& parent, const std::string& frame, Vec2 at, Vec2 size) {
    Node& node = parent.add("Frame", at, size);
    node.attach<Frame>(frame);
    return node;
}

// ------------------------------------------------------------------ Buttons

// The frame has a lit edge below, a seventeenth of its height: what lies on its face stands that much above the middle.
Button& addButton(Node& parent, std::string words, std::string colour, Vec2 at, Vec2 size, std::string icon) {
    // A square button gets no "Words" node, so setButtonWords is only for the others. With neither
    // words nor icon it isn't square: it gets an empty label that can be filled later.
    bool square = words.empty() && !icon.empty();
    Node& node = parent.add("Button", at, size);
    float cornerScale = square ? size.y / 70 : size.y < 62 ? size.y / 68 : 1;
    node.attach<Frame>("button_" + colour, cornerScale).catchesTouch = true;
    Node& face = node.add("Face");
    face.stretch();
    face.setPosition({0, size.y / 17});

    // On a short button a word, which is longer in most languages, gets room from the icon.
    bool tight = size.x < 2.8f * size.y && words.find_first_not_of("0123456789") != std::string::npos;
    // Example, 200 by 80 with an icon: "Play" is tight, as 200 < 224, so the icon is 41.6, the rim
    // 12.8 and the words get about 118. "120" has digits only and isn't tight: icon 52, rim 20.8,
    // gap 8, which leaves about 82.
    float iconSize = icon.empty() ? 0 : size.y * (square ? .6f : tight ? .52f : .65f);
    float rim = size.y * (tight ? .16f : icon.empty() ? .22f : .26f);
    if (!icon.empty()) addIcon(face, icon, {square ? 0 : rim + iconSize / 2 - size.x / 2, 0}, iconSize);
    if (!square) {
        float type = size.y >= 80 ? 40 : size.y >= 62 ? 26 : size.y * .44f;
        float gap = icon.empty() || tight ? 0 : 8;
        Vec2 room{size.x - 2 * rim - iconSize * 1.16f - 8 - gap, size.y * .68f};
        addLabel(face, std::move(words), style::heading(type), {iconSize * .42f + gap / 2, 0}, room).node().name =
            "Words";
    }
    if (icon == "diamond") node.attach<Price>();
    return node.attach<Button>();
}

void setButtonWords(Button& button, std::string words) {
    // The old text is compared before it is replaced; setting the label first would make every
    // change look like none, and the Price would never hear of it.
    Label& label = button.node().at("Face/Words").need<Label>();
    if (auto* price = button.node().get<Price>(); price && label.text() != words) price->changed();
    label.set(std::move(words));
}

void setButtonLook(Button& button, const std::string& colour, const std::string& icon) {
    // On a button held down this also drops the "_pressed" ending. Button::show looks for that
    // ending before cutting it off, so the release leaves the new name whole.
    button.node().need<Frame>().sprite = "button_" + colour;
    if (!icon.empty()) button.node().at("Face/Icon").need<Picture>().set(iconPath(icon));
}

// ------------------------------------------------------------------ Panels

Node& addPanel(Node& parent, std::string title, std::string ribbonColour, Vec2 size, std::function<void()> close) {
    Node& panel = addFrame(parent, "popup", {0, -14}, size);  // lower than the middle, for the ribbon's sake
    panel.name = "Panel";
    panel.attach<ReadingDirection>();
    // Input::reached stops at the topmost hit, so a touch on the bare panel doesn't fall through
    // to what is drawn beneath it.
    panel.need<Frame>().catchesTouch = true;
    panel.attach<FadesBehind>(2);

    // The ribbon has to be there first: setPanelTitle looks up "Ribbon" and its "Title", and gives
    // both their final width.
    addRibbon(panel, ribbonColour, {0, size.y / 2 - 1});
    setPanelTitle(panel, std::move(title));

    if (close) {
        // Its middle lies 22 in from the corner and it reaches 28 each way, so it sticks out by 6.
        Button& cross = addButton(panel, {}, "red", size / 2 - Vec2{22, 22}, {56, 56}, "cross");
        cross.node().name = "Close";
        cross.node().attach<FadesBehind>(1);
        cross.clicked.add(std::move(close));
    }
    return panel;
}

void addRibbon(Node& parent, const std::string& colour, Vec2 at) {
    Node& ribbon = addFrame(parent, "ribbon_" + colour, at, {300, 78});
    ribbon.name = "Ribbon";
    ribbon.attach<FadesBehind>(1);
    TextStyle oneLine = style::heading(36);
    oneLine.wrap = false;
    addLabel(ribbon, {}, oneLine, {0, 6}, {}).node().name = "Title";
}

void setPanelTitle(Node& panel, std::string title) {
    Node& ribbon = panel.at("Ribbon");
    Label& label = ribbon.at("Title").need<Label>();
    // At least 300, so that the clamp's upper bound can't fall below its lower one on a narrow
    // panel. On a panel of 600 the limit is 490: a title measuring 250 gets a ribbon of 400 and a
    // label of 290.
    float widest = std::max(300.f, panel.size().x - 110);
    float width = std::clamp(measureText(title, label.style).x + 150, 300.f, widest);
    ribbon.setSize({width, 78});
    label.node().setSize({width - 110, 50});
    label.set(std::move(title));
}

Label& addBadge(Node& parent, std::string words, Vec2 at, std::string colour) {
    // Digits and minus signs only, or nothing at all, make a count with a fixed width of 40.
    // "-20%" counts as words; its font is set before measuring, as the width depends on it.
    bool count = words.find_first_not_of("-0123456789") == std::string::npos;
    TextStyle type = style::heading(20);
    if (!count) type.font = Font::body;
    float width = count ? 40 : measureText(words, type).x + 36;
    Node& badge = addFrame(parent, colour.empty() ? "badge" : "badge_" + colour, at, {width, 36});
    badge.name = "Badge";
    return addLabel(badge, std::move(words), type, {0, 1}, {width - 10, 30});
}

// ------------------------------------------------------------------ Bars and what is built like them

namespace {

// A frame as long as the filled share, and never shorter than its round ends.
class BarFill : public Picture {
  public:
    explicit BarFill(std::string frame, float shortest) : Picture(std::move(frame)), shortest_(shortest) {}
    void paint(Painter& painter) override {
        // With a whole length of 200 and a shortest of 32, a tenth filled would be 20 and is drawn
        // as 32; mirrored, it starts at 168 to end at the right edge. At 0 nothing is drawn, or
        // the shortest piece would look like progress.
        Rect where = node().rect();
        const float whole = where.size.x;
        where.size.x = std::max(shortest_, whole * fillAmount());
        if (mirrored_) where.corner.x += whole - where.size.x;
        if (fillAmount() > 0) Frame::paint(painter, sprite(), where, 1, color);
    }

  private:
    float shortest_;
};

BarFill& addFill(Node& parent, std::string frame, Vec2 at, Vec2 size) {
    return parent.add("Fill", at, size).attach<BarFill>(std::move(frame), size.y + 4);
}

Picture& addKnob(Node& parent) {
    Picture& knob = addPicture(parent, "art/ui/frames/slider_knob", {}, {44, 44});
    knob.node().name = "Knob";
    return knob;
}

}  // namespace

// Returns the fill, not the bar: setFillAmount works on it directly, while moving the whole bar
// takes its parent node.
Picture& addBar(Node& parent, const std::string& colour, Vec2 at, float width) {
    Node& bar = addFrame(parent, "bar", at, {width, 28});
    bar.name = "Bar";
    bar.attach<ReadingDirection>();
    return addFill(bar, "bar_" + colour, {}, bar.size());
}

Switch& addSwitch(Node& parent, bool on, Vec2 at) {
    Node& node = addFrame(parent, "bar", at, {76, 28});
    node.name = "Switch";
    node.attach<ReadingDirection>();
    node.attach<TouchArea>(Vec2{96, 56});
    addFill(node, "bar_green", {}, node.size());
    addKnob(node);
    // There is no "Face" here, so Button::show would scale the whole switch. Switch::onWake needs
    // this Button for its clicks, hence it is attached before the Switch.
    node.attach<Button>().shrinks = false;
    Switch& it = node.attach<Switch>();
    it.set(on);
    return it;
}

Slider& addSlider(Node& parent, float value, Vec2 at, float width) {
    Node& node = addFrame(parent, "slider", at, {width, 20});
    node.name = "Slider";
    node.attach<ReadingDirection>();
    // The knob's middle travels the full width and the knob is 44 wide, so it sticks out 22 at
    // each end; the extra 44 keeps it within reach there.
    node.attach<TouchArea>(Vec2{width + 44, 56});
    addFill(node, "slider_fill", {}, node.size());
    addKnob(node);
    Slider& it = node.attach<Slider>();
    // Needs the fill and the knob laid above, and doesn't send `changed`.
    it.set(value);
    return it;
}

Label& addCounter(Node& parent, const std::string& kind, Vec2 at, std::function<void()> plus, std::string icon) {
    struct Measures {
        Vec2 size, words;  // the words' middle from the upper left corner
        float type, icon, room;
    };
    Measures it{{172, 52}, {93, 26}, 20, 0, 82};
    if (kind == "count") it = {{132, 56}, {90, 28}, 24, 36, 66};
    if (kind == "keys") it = {{160, 56}, {104, 28}, 24, 36, 88};
    if (kind == "target") it = {{252, 56}, {148, 28}, 20, 40, 100};
    // Turns a place counted from the upper left corner, y downward, into one counted from the
    // middle, y upward: for "target", {148, 28} becomes {22, 0}.
    auto place = [&](Vec2 fromCorner) { return Vec2{fromCorner.x - it.size.x / 2, it.size.y / 2 - fromCorner.y}; };

    Picture& counter = addPicture(parent, "art/ui/header/" + kind, at, it.size);
    Node& node = counter.node();
    node.name = "Counter";
    node.attach<ReadingDirection>(true);  // the picture has a place for the words
    if (kind == "target") addFill(node, "bar_gold", place({148, 28}), {188, 28}).setFillAmount(0);
    if (!icon.empty()) addIcon(node, icon, place({28, 28}), it.icon);
    if (plus) {
        // The whole picture is the button, not just a plus sign on it.
        counter.catchesTouch = true;
        node.attach<Button>().clicked.add(std::move(plus));
    }
    return addLabel(node, {}, style::heading(it.type), place(it.words), {it.room, 36});
}

}  // namespace engine
