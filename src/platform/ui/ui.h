// What every screen is made of: behaviours for nodes, and ready parts in the look of art/ui. Each add... function adds
// a finished part below `parent`, its middle at `at`; sizes, types and colours are those of art/ui/metrics.txt. An icon
// is a name from art/ui/icons, or a whole path.
#pragma once
#include <functional>
#include <string>

#include "platform/text/text.h"
#include "platform/ui/input.h"

namespace engine {

// --- Behaviour

class Button : public Component {
  public:
    Signal<> clicked;  // the finger went down and up here without dragging
    bool interactable = true;
    bool shrinks = true;                               // gives way under the finger
    std::string sound = "tap";                         // "" for none
    static Signal<const std::string&>& soundWanted();  // a click asks for its sound; the sound manager listens
    void click();                                      // as by a finger
    void onStart() override;
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;
    void onDisable() override;

  private:
    bool pressed_ = false;
    Vec2 restingScale_, pressedScale_;
    void show(bool pressed);
};

// Places its node's active children in a row, a column or a grid before anything is drawn.
class Layout : public Component {
  public:
    enum Kind { row, column, grid };
    explicit Layout(Kind kind, float gap = 0, float padding = 0) : kind(kind), gap{gap, gap}, padding(padding) {}
    Kind kind;
    Vec2 gap;
    float padding;
    Vec2 cell;             // of a grid, given to its children; {0, 0}: they keep their sizes, the largest tells
    Vec2 align{.5f, .5f};  // where the children lie when there is room to spare; {0, 1} is the upper left
    // The node takes the size of its content, except a side that stretches with its parent and the width of a grid,
    // which tells the columns.
    bool fit = false;
    void settle() { settle(node()); }  // now, with all layouts below, innermost first
    static void settle(Node& top);     // all layouts there and below
    void onEnable() override;
    void onLateFrame() override;
    void onDisable() override;

  private:
    void place();
};

// All below its node runs as the player reads: in right-to-left languages it stands mirrored, but no picture or word is
// turned, only arrows. Every popup has one; what runs this way outside of them (a bar that fills) brings its own. With
// `fixed` all below runs from left to right in every language: a scene whose parts belong on certain spots of a
// picture.
class ReadingDirection : public Component {
  public:
    explicit ReadingDirection(bool fixed = false) : fixed_(fixed) {}
    void onStart() override { settle(); }
    void onShow(Appearance& look) override;

  private:
    bool fixed_, runsLeft_ = false, settledFor_ = false;  // a language that is read to the left
    void settle();
};

// A window on a larger content node, moved by the finger with a little momentum. See addScroll.
class Scroll : public DragArea {
  public:
    Scroll(bool horizontal, bool vertical) : horizontal(horizontal), vertical(vertical) {}
    bool horizontal, vertical;
    Ref<Node> content;   // a child of this node; its upper left corner is the start
    Signal<Vec2> moved;  // the share scrolled, x from the left, y from the top
    Signal<> dragBegan, dragEnded;
    Vec2 share() const;
    void setShare(Vec2 share);
    Vec2 scrolled() const;  // the same in units
    void setScrolled(Vec2 units);
    Vec2 range() const;  // how far the content can go
    bool wantsFinger(Vec2 way) const override;
    bool takeWheel(float notches) override;
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;
    void onFrame() override;
    void onDisable() override;

  private:
    Vec2 grip_;  // where the finger holds the content
    Vec2 last_, speed_;
    bool held_ = false, dragged_ = false;
    void moveTo(Vec2 units);
};

// A long list that makes only as many cells as can be seen and fills them anew as they come into view. A cell that is
// filled may have shown any other row before: set all of it. Nothing changes under a finger that rests on a row, nor
// under a question that a tap has opened there; what has come meanwhile is shown afterwards.
class RecycledList : public Component {
  public:
    bool vertical = true;
    float gap = 0;
    float before = 0, after = 0;  // room for other things at its ends
    Vec2 cellSize;
    std::function<float(int index)> cellLength;  // along the list, where the rows differ
    std::function<void(Node&)> buildCell;
    std::function<void(Node&, int index)> fillCell;
    void reload(int count);                                   // keeps the place where it can
    void refresh();                                           // fills the visible cells anew
    void show(int index);                                     // scrolls it into the middle
    void keepUnder(Node& question) { question_ = question; }  // while it is shown
    Node* cell(int index) const;                              // none while out of view
    Scroll& scroll();                                         // its own
    void onLateFrame() override;

  private:
    struct Cell {
        int index;  // -1: free
        Ref<Node> node;
    };
    Ref<Scroll> scroll_;
    std::vector<float> starts_;  // of each row, and the end
    std::vector<Cell> cells_;
    Ref<Node> question_;
    std::optional<int> coming_;  // rows
    bool isHeld();
    void take();
    int count() const { return std::max(0, int(starts_.size()) - 1); }
    void fill(Cell& cell, int index);
    void update();
};

// On and off, on a node with a Button.
class Switch : public Component {
  public:
    Signal<bool> changed;
    bool on() const { return on_; }
    void set(bool on);  // without the signal
    void onWake() override;

  private:
    bool on_ = false;
};

class Slider : public DragArea {
  public:
    Signal<float> changed;
    float value() const { return value_; }
    void set(float value);  // 0 to 1, without the signal
    bool wantsFinger(Vec2) const override { return true; }
    void onPress(Vec2 at) override { onDrag(at); }
    void onDrag(Vec2 at) override;

  private:
    float value_ = 0;
};

class TextField : public Component {
  public:
    int limit = 0;  // characters, 0 for none
    std::string hint;
    Signal<const std::string&> changed, submitted;
    const std::string& text() const { return text_; }
    void set(std::string text);  // without the signals
    bool writing() const { return typing_; }
    void focus();  // as by a tap
    void onEnable() override { show(); }
    void onRelease(Vec2 at) override;
    void onFrame() override;
    void onDisable() override { stop(); }

  private:
    friend TextField& addTextField(Node&, std::string, Vec2, Vec2);
    std::string text_;
    Listening typing_ = 0;
    void type(const std::string& words);
    void stop();
    void show();
};

// Tabs on the upper edge of a card, which shows the chosen one's content.
class Tabs : public Component {
  public:
    Signal<int> chosen;  // by the player
    Ref<Node> card;      // to be filled
    int current() const { return current_; }
    void choose(int index);  // without the signal

  private:
    friend Tabs& addTabs(Node&, const std::vector<std::pair<std::string, std::string>>&, Vec2, Vec2);
    int current_ = -1;
    std::vector<Ref<Node>> tabs_;
};

// --- Ready parts

Picture& addPicture(Node& parent, std::string sprite, Vec2 at, Vec2 size = {});
// Behind all else on a panel, with spots for what stands on it: these stay where they are in every language.
Node& addBackdrop(Node& parent, std::string sprite, Vec2 at, Vec2 size = {});
Picture& addIcon(Node& parent, const std::string& icon, Vec2 at, float size);
Label& addLabel(Node& parent, std::string text, TextStyle style, Vec2 at, Vec2 size);
Node& addFrame(Node& parent, const std::string& frame, Vec2 at, Vec2 size);  // "card_cream": from art/ui/frames
// colour: green, orange, red, blue, purple, grey. With an icon and no words it is a square icon button.
Button& addButton(Node& parent, std::string words, std::string colour, Vec2 at, Vec2 size, std::string icon = {});
void setButtonWords(Button& button, std::string words);
void setButtonLook(Button& button, const std::string& colour, const std::string& icon = {});  // "": the icon stays
// A popup's body with its ribbon and, when `close` is given, the red cross. Returns the node to fill.
Node& addPanel(Node& parent, std::string title, std::string ribbonColour, Vec2 size, std::function<void()> close);
void setPanelTitle(Node& panel, std::string title);                // the ribbon grows with it
void addRibbon(Node& parent, const std::string& colour, Vec2 at);  // for something else that is to have a title
// A count, or a few words on a card's upper edge; colour: green, purple, "" for red.
Label& addBadge(Node& parent, std::string words, Vec2 at, std::string colour = {});
// An amount in the header: "coins", "diamonds", "hearts", "count", "keys" or "target" from art/ui/header. The last
// three show an icon; "target" has a bar, the picture "Fill" beside the label.
Label& addCounter(Node& parent, const std::string& kind, Vec2 at, std::function<void()> plus = {},
                  std::string icon = {});
// A bar with its fill, which is returned; colour: green, gold, blue, pink.
Picture& addBar(Node& parent, const std::string& colour, Vec2 at, float width);
Switch& addSwitch(Node& parent, bool on, Vec2 at);
Slider& addSlider(Node& parent, float value, Vec2 at, float width);
TextField& addTextField(Node& parent, std::string hint, Vec2 at, Vec2 size);
// For each tab an icon and its words; `size` is the card's, and `at` its middle.
Tabs& addTabs(Node& parent, const std::vector<std::pair<std::string, std::string>>& tabs, Vec2 at, Vec2 size);
Scroll& addScroll(Node& parent, Vec2 at, Vec2 size, bool horizontal = false);
// Beside a list that scrolls up and down: tells where one is and how much there is. Gone while all can be seen.
void addScrollBar(Scroll& scroll);

}  // namespace engine
