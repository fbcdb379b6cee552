// The interface's ready parts, in the look of art/ui. Each function adds a finished part below `parent`; sizes and places
// are those of the art direction.
#pragma once
#include <functional>
#include <string>

#include "platform/input.h"
#include "platform/text.h"

namespace engine {

// --- Behaviour

class Button : public Component {
  public:
    Signal<> clicked;  // the finger went down and up here without dragging
    bool interactable = true;
    bool shrinks = true;             // gives way under the finger
    std::string sound = "tap";       // "" for none
    static Signal<const std::string&>& soundWanted();  // a click asks for its sound; the sound manager listens
    void click();                    // as by a finger
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;
    void onDisable() override;

  private:
    bool pressed_ = false;
    Vec2 from_;
    void show(bool pressed);
};

// Places its node's active children in a row, a column or a grid before anything is drawn.
class Layout : public Component {
  public:
    enum Kind { row, column, grid };
    explicit Layout(Kind kind, float gap = 0, float padding = 0) : kind(kind), gap(gap), padding(padding) {}
    Kind kind;
    float gap, padding;
    Vec2 cell;                 // of a grid; {0, 0}: the children keep their sizes
    Vec2 align{.5f, .5f};      // where the children lie when there is room to spare; {0, 1} is the upper left
    bool fit = false;          // the node takes the size of its content
    void settle();             // now, with all layouts below, innermost first
    void onLateFrame() override;
};

// A window on a larger content node, moved by the finger with a little momentum.
class Scroll : public Component {
  public:
    Scroll(bool horizontal, bool vertical) : horizontal(horizontal), vertical(vertical) {}
    bool horizontal, vertical;
    Ref<Node> content;              // a child of this node; its upper left corner is the start
    Signal<Vec2> moved;             // the share scrolled, x from the left, y from the top
    Signal<> dragBegan, dragEnded;
    Vec2 share() const;
    void setShare(Vec2 share);
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
    void onRelease(Vec2 at) override;
    void onFrame() override;

  private:
    Vec2 last_, speed_;
    bool held_ = false;
};

// A long list that makes only as many cells as can be seen and fills them anew as they come into view.
class RecycledList : public Component {
  public:
    bool vertical = true;
    float gap = 0;
    Vec2 cellSize;
    std::function<void(Node&)> buildCell;
    std::function<void(Node&, int index)> fillCell;
    void reload(int count);         // keeps the place where it can
    void refresh();                 // fills the visible cells anew
    void show(int index);           // scrolls it into the middle
    Node* cell(int index) const;    // none while out of view
    void onWake() override;         // brings its own Scroll and content
    void onLateFrame() override;

  private:
    int count_ = 0;
    Ref<Scroll> scroll_;
    std::vector<std::pair<int, Ref<Node>>> cells_;
};

// --- Ready parts

Node& addPicture(Node& parent, std::string sprite, Vec2 at, Vec2 size = {});
Label& addLabel(Node& parent, std::string text, TextStyle style, Vec2 at, Vec2 size);
Node& addFrame(Node& parent, std::string frame, Vec2 at, Vec2 size);  // "card_cream": from art/ui/frames
// colour: green, orange, red, blue, purple, grey. With an icon and no words it is a square icon button.
Button& addButton(Node& parent, std::string words, std::string colour, Vec2 at, Vec2 size, std::string icon = {});
void setButtonWords(Button& button, std::string words);
// A popup's body with its ribbon and, when `close` is given, the red cross. Returns the node to fill.
Node& addPanel(Node& parent, std::string title, std::string ribbonColour, Vec2 size, std::function<void()> close);
Label& addBadge(Node& parent, std::string words, Vec2 at, std::string colour = {});
// An amount in the header: "coins", "diamonds", "hearts", "count" or "target" from art/ui/header.
Label& addCounter(Node& parent, std::string kind, Vec2 at, std::function<void()> plus = {});
// A bar with its fill; colour: green, gold, blue, pink.
Picture& addBar(Node& parent, std::string colour, Vec2 at, float width);

class Switch : public Component {  // on and off
  public:
    Signal<bool> changed;
    bool on() const { return on_; }
    void set(bool on);              // without the signal
    void onWake() override;
  private:
    bool on_ = false;
};
Switch& addSwitch(Node& parent, bool on, Vec2 at);

class Slider : public Component {
  public:
    Signal<float> changed;
    float value() const { return value_; }
    void set(float value);          // without the signal
    void onPress(Vec2 at) override;
    void onDrag(Vec2 at) override;
  private:
    float value_ = 0;
};
Slider& addSlider(Node& parent, float value, Vec2 at, float width);

class TextField : public Component {
  public:
    int limit = 0;                  // characters, 0 for none
    std::string hint;
    Signal<const std::string&> changed, submitted;
    const std::string& text() const { return text_; }
    void set(std::string text);
    void onPress(Vec2 at) override;
    void onFrame() override;
    void onDisable() override;
  private:
    std::string text_;
    Listening typing_ = 0;
};
TextField& addTextField(Node& parent, std::string hint, Vec2 at, Vec2 size);

// Tabs above a card; `chosen` is called with the index.
class Tabs : public Component {
  public:
    Signal<int> chosen;
    int current() const { return current_; }
    void choose(int index);
  private:
    friend Tabs& addTabs(Node&, std::vector<std::pair<std::string, std::string>>, Vec2, float);
    int current_ = 0;
    std::vector<Ref<Node>> tabs_;
};
Tabs& addTabs(Node& parent, std::vector<std::pair<std::string, std::string>> iconsAndWords, Vec2 at, float width);

}  // namespace engine
