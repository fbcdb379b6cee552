// What can be seen. Pictures are SVG files under assets/, named without ".svg" ("art/ui/icons/coin"), rasterised off
// the main thread for the size the screen needs and kept in a cache between runs; until one is ready nothing is shown.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.h"

namespace engine {

class Canvas;
class Painter;  // where graphics paint themselves, see painter.h

// Anything with a look. A graphic covers its node's rectangle.
class Graphic : public Component {
  public:
    Color color;        // multiplies the look
    bool grey = false;  // drawn without colours
    bool visible = true;
    bool catchesTouch = false;  // a finger can hit it, see input.h
    virtual void paint(Painter& painter) = 0;
    void onShow(Appearance& look) override;

  protected:
    bool mirrored_ = false;  // what has a direction runs from right to left, see ReadingDirection in ui.h

  private:
    friend class Drawing;
    Affine drawnAt_{0, 0, 0, 0, {}};  // in the last picture: what rests is drawn sharper than what moves
};

// A picture, or several laid on one point, back to front: the first fills the node's rectangle, the others keep their
// proportion to it. A node without a size takes that of the first one.
//
// A picture's anchor is its middle, or the middle of its lower edge when its name ends in "@foot". The anchors of all
// lie on one point; and a node whose pivot is still in the middle when it wakes gets the first one's anchor as its
// pivot, so that the node's position is where the thing stands.
class Picture : public Graphic {
  public:
    explicit Picture(std::string sprite = {});
    explicit Picture(std::vector<std::string> look);

    void set(std::string sprite);
    void set(std::vector<std::string> look);
    const std::string& sprite() const;  // the first one's name, "" for none
    const std::vector<std::string>& look() const { return look_; }
    void takeNaturalSize();

    enum class Fill {
        none,
        left,
        right,
        up,
        down,
        pie
    };  // where the shown part grows to; a pie clockwise from the top
    Fill fill = Fill::none;
    float fillAmount() const { return amount_; }
    void setFillAmount(float amount) { amount_ = std::clamp(amount, 0.f, 1.f); }

    bool keepShape = false;  // fits into the node's rectangle instead of filling it
    bool flipped = false;
    void onWake() override;
    void paint(Painter& painter) override;

  private:
    void paintFilled(Painter& painter, const std::string& sprite, Rect where) const;

    std::vector<std::string> look_;
    float amount_ = 1;
    bool sizesNode_ = false;
    Vec2 naturalSize_;  // that the node took
};

// A frame from art/ui/frames ("card_cream") whose corners keep their size however large the node is; one that is lower
// or narrower than its corners is drawn smaller as a whole.
class Frame : public Graphic {
  public:
    explicit Frame(std::string sprite, float cornerScale = 1) : sprite(std::move(sprite)), cornerScale(cornerScale) {}
    std::string sprite;
    float cornerScale;
    void paint(Painter& painter) override;
    static void paint(Painter& painter, const std::string& sprite, Rect where, float cornerScale = 1, Color color = {});
};

// How opaque a node is: its Group's alpha, else its graphic's; none when it has neither.
float* alphaOf(const Node& node);

// One colour over the whole rectangle.
class Plain : public Graphic {
  public:
    explicit Plain(Color c) { color = c; }
    void paint(Painter& painter) override;
};

// Fades, greys, or takes out of the finger's reach its node and all that is below.
class Group : public Component {
  public:
    float alpha = 1;
    bool touchable = true;  // else nothing below takes touches, and they go to what lies behind
    bool grey = false;
    void onShow(Appearance& look) override;
};

// Darkens all that lies behind it, so that only what stands in front speaks: see FadesBehind.
class Shade : public Component {
  public:
    explicit Shade(int weight = 1) : weight(weight) {}
    int weight;  // counts as so many
    void onShow(Appearance& look) override;
};

// Its node and all below fade out as the last of so many shades comes to lie over them, and come back as it goes.
class FadesBehind : public Component {
  public:
    explicit FadesBehind(int shades) : shades(shades) {}
    int shades;
    void onShow(Appearance& look) override;
};

// Everything below stays within the node's rectangle.
class Clipping : public Component {
  public:
    void onShow(Appearance& look) override;
};

// Little pictures that are born, fly and fade. The effect's file tells how many, how fast and for how long
// (assets/effects/NAME.json, see effects/readme.txt).
class Particles : public Graphic {
  public:
    explicit Particles(std::string effect, Clock clock = Clock::real);
    ~Particles() override;
    bool playOnEnable = true;
    void play();
    void stop();  // those in the air fly on
    bool playing() const;
    void onEnable() override;
    void onFrame() override;
    void onShow(Appearance& look) override;  // behind a shade they are too lively
    void paint(Painter& painter) override;

  private:
    struct State;
    std::unique_ptr<State> state_;
};

// --- The screen. The design area of 1136 x 640 is always visible; a narrower or wider screen shows more on one axis.
inline constexpr Vec2 designSize{1136, 640};

// What shows the world; there is at most one, and without it the world's origin is in the middle of the screen. Screens
// (below) are not moved by it.
class Camera : public Component {
  public:
    float halfHeight = designSize.y / 2;  // of the design area, in units: smaller is nearer
    Ref<Node> follow;
    static Camera* current();
    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;
};

// A part of the tree that is laid on the screen and always fills it: its node's size is the visible area. Screens lie
// over the whole world. Their nodes have the Screen's order unless they have one of their own, which counts across all
// Screens: so a tutorial can lift a button over a curtain that belongs to another Screen.
class Screen : public Component {
  public:
    explicit Screen(int order = 0, bool insideSafeArea = false) : order(order), insideSafeArea(insideSafeArea) {}
    int order;
    bool insideSafeArea;
    static constexpr int ofDevice = 1'000'000;  // from this order up it isn't the game's: see device_screen.h
    void onWake() override;
    void onShow(Appearance& look) override;

    static Vec2 visible();  // the size of the visible area in units
    static float aspect() { return visible().x / visible().y; }
    static Vec2 withBars();             // the same with the bars of a window that is too square or too wide
    static Rect safeArea();             // in the same units, around the middle
    static Vec2 fromWorld(Vec2 world);  // to a place on a Screen's node, through the camera
    static Vec2 toWorld(Vec2 screen);

  private:
    friend class Drawing;
    void fit();
    Rect area_;
};

// How a node and all below it look, handed down the tree. A component changes it in `onShow` for its node and below.
struct Appearance {
    Affine toScreen;  // from the world, or from a Screen
    float alpha = 1;
    bool touchable = true, grey = false;
    bool mirrored = false;  // places are, but no picture or word
    Rect clip;              // what stays visible of the screen
    bool onScreen = false;  // below a Screen
    int order = 0;
    int shade = 0;                 // how many this node itself is
    int fadesBehind = 1'000;       // so many shades
    std::vector<Graphic*>& shown;  // this node's own; "none" stands for a part that only takes touches
};

// --- For the app's loop, scripts and tests
struct ScreenShape {
    int width = 1136, height = 640;  // pixels
    float pixelsPerUnit() const { return std::min(width / designSize.x, height / designSize.y); }
};

class Drawing {
  public:
    static void openWindow(const char* title);  // on the GPU where there is one
    static void openOffscreen(ScreenShape shape);
    static ScreenShape shape();
    static void resize(ScreenShape shape);
    static void fitWindow();                                                       // after it has changed its size
    static void setSafeMargins(float left, float top, float right, float bottom);  // pixels
    static void draw();         // what has changed, to the window or the off-screen picture
    static void drawAllAnew();  // next time: the window has lost what it showed
    // What is shown now, every picture ready, without what isn't wanted: rows from the top; red, green, blue, alpha.
    static std::vector<uint32_t> pixels(const std::function<bool(const Graphic&)>& wanted = {});
    static bool save(const std::string& pngFile, const std::vector<uint32_t>& pixels = Drawing::pixels());
    // Pictures that were asked for and are still to come; a loading screen can stay until there are none.
    static bool picturesReady();
    static void waitForPictures();
    static void preload(const std::vector<std::string>& sprites);
    static Vec2 naturalSize(std::string_view sprite);  // of a picture, in units; {0, 0} when it is missing
    // What is shown, back to front, with its place: for touches, scripts and tests. Worked out once a step.
    struct Shown {
        Graphic* graphic;  // none for a part that only takes touches
        Node* node;
        Affine place;  // to the screen, in units around its middle
        float alpha;   // of the groups above
        bool touchable, grey;
        Rect clip;      // on the screen: outside it nothing is seen or touched
        bool onScreen;  // below a Screen, else in the world
        int order, shade, fadesBehind;
        bool seen() const { return graphic && alpha * graphic->color.a > 0 && clip.size.x > 0 && clip.size.y > 0; }
    };
    static const std::vector<Shown>& shown();
    static void close();

  private:
    static void paint(Canvas& canvas, bool still, const std::function<bool(const Graphic&)>& wanted = {});
};

}  // namespace engine
