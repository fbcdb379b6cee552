// What can be seen. Pictures are SVG files under assets/, named without ".svg" ("art/ui/icons/coin"), rasterised off the
// main thread for the size the screen needs and kept in a cache between runs; until one is ready nothing is shown.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene.h"

namespace engine {

class Painter;  // where graphics paint themselves, see painter.h

// Anything with a look. A graphic covers its node's rectangle.
class Graphic : public Component {
  public:
    Color color;              // multiplies the look
    bool grey = false;        // drawn without colours
    bool visible = true;
    bool catchesTouch = false;  // a finger can hit it, see input.h
    virtual void paint(Painter& painter) = 0;
};

// A picture, or several laid on one point, back to front. A node without a size takes that of its first picture.
class Picture : public Graphic {
  public:
    explicit Picture(std::string sprite = {});
    explicit Picture(std::vector<std::string> look);

    void set(std::string sprite);
    void set(std::vector<std::string> look);
    const std::string& sprite() const;  // the first one's name, "" for none
    const std::vector<std::string>& look() const { return look_; }
    void takeNaturalSize();

    enum class Fill { none, left, right, up, down, pie };  // where the shown part grows to; a pie clockwise from the top
    Fill fill = Fill::none;
    float fillAmount() const { return amount_; }
    void setFillAmount(float amount) { amount_ = std::clamp(amount, 0.f, 1.f); }

    bool keepShape = false;  // fits into the node's rectangle instead of filling it
    bool flipped = false;
    void paint(Painter& painter) override;

  private:
    std::vector<std::string> look_;
    float amount_ = 1;
};

// A frame from art/ui/frames whose corners keep their size however large the node is.
class Frame : public Graphic {
  public:
    explicit Frame(std::string sprite, float cornerScale = 1) : sprite(std::move(sprite)), cornerScale(cornerScale) {}
    std::string sprite;
    float cornerScale;
    void paint(Painter& painter) override;
};

// How opaque a node is: its Group's alpha, else its graphic's; none when it has neither.
float* alphaOf(const Node& node);

// One colour over the whole rectangle.
class Plain : public Graphic {
  public:
    explicit Plain(Color c) { color = c; }
    void paint(Painter& painter) override;
};

// Fades, greys, or takes out of the finger's reach all that is below.
class Group : public Component {
  public:
    float alpha = 1;
    bool touchable = true;       // else nothing below takes touches, and they go to what lies behind
    bool grey = false;
};

// Everything below stays within the node's rectangle.
class Clipping : public Component {};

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
};

// A part of the tree that is laid on the screen and always fills it: its node's size is the visible area.
class Screen : public Component {
  public:
    explicit Screen(int order = 0) : order(order) {}
    int order;
    bool insideSafeArea = false;
    void onWake() override;

    static Vec2 visible();   // the size of the visible area in units
    static Rect safeArea();  // in the same units, around the middle
    static Vec2 fromWorld(Vec2 world);  // to a place on a Screen's node, through the camera
    static Vec2 toWorld(Vec2 screen);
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
    static void setSafeMargins(float left, float top, float right, float bottom);  // pixels
    static void draw();  // the whole tree, to the window or the off-screen picture
    static bool save(const std::string& pngFile);  // what was last drawn, every picture ready
    static void waitForPictures();
    static void preload(const std::vector<std::string>& sprites);
    static Vec2 naturalSize(std::string_view sprite);  // of a picture, in units; {0, 0} when it is missing
    // What is shown, back to front, with its place: for touches, scripts and tests.
    struct Shown {
        Graphic* graphic;
        Node* node;
        Affine place;   // to the screen, in units around its middle
        float alpha;
        bool touchable;
    };
    static const std::vector<Shown>& shown();
    static void close();
};

}  // namespace engine
