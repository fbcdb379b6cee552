/*
 * Checks drawing from both ends: the list in Drawing::shown(), with its order, alpha, clip and
 * touch, and the pixels that come out of it. Tests build nodes under Scenes::root(), call step()
 * to bring the list up to date, or take a Seen to read colours off the screen. Others fill a
 * MemoryCanvas directly or compare it with the GPU's picture. Where listen() is used, the gathered
 * warnings show whether a faulty picture or effect was named, and how often.
 */
#include "platform/draw/draw.h"

#include <SDL.h>
#include <SDL_image.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "devtools/interface_parts.h"
#include "platform/doors/device.h"
#include "platform/draw/internal/canvas.h"
#include "platform/draw/internal/screen_painter.h"
#include "platform/draw/kept_pictures.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/ui/scroll_window.h"
#include "platform/ui/ui.h"
#include "steps.h"
#include "temporary_folder.h"

using namespace engine;

namespace {

// What the screen shows now, by places in units around its middle.
class Seen {
  public:
    // Goes through a real PNG file. The conversion to RGBA32 fixes the byte order that at() relies
    // on, and the folder is only needed until the surface is loaded.
    Seen() {
        TemporaryFolder folder;
        std::string file = folder.path + "/seen.png";
        EXPECT_TRUE(Drawing::save(file));
        SDL_Surface* loaded = IMG_Load(file.c_str());
        picture_ = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(loaded);
    }
    ~Seen() { SDL_FreeSurface(picture_); }
    Vec2 size() const { return Vec2(picture_->w, picture_->h); }
    std::string pixels() const {
        return {static_cast<const char*>(picture_->pixels), size_t(picture_->pitch) * picture_->h};
    }
    uint32_t at(Vec2 place) const {  // 0xrrggbb
        // Units count upwards from the middle, pixels downwards from the upper left corner, hence
        // the -1. At 1136 x 640 with one pixel to a unit, (100, 50) is pixel (668, 270).
        Vec2 pixel = size() / 2 + place * Vec2{1, -1} * Drawing::shape().pixelsPerUnit();
        auto* p = static_cast<const uint8_t*>(picture_->pixels) + int(pixel.y) * picture_->pitch + int(pixel.x) * 4;
        return uint32_t(p[0] << 16 | p[1] << 8 | p[2]);
    }

  private:
    SDL_Surface* picture_;
};

constexpr uint32_t red = 0xff0000, green = 0x00ff00, blue = 0x0000ff, white = 0xffffff;

Node& addPlain(Node& parent, std::string name, Vec2 at, Vec2 size, uint32_t colour = white) {
    Node& node = parent.add(std::move(name), at, size);
    node.attach<Plain>(Color::hex(colour));
    return node;
}

std::string namesShown() {
    // The list is read after a step, so that changes made to the nodes just before are in it.
    step();
    std::string names;
    for (const Drawing::Shown& shown : Drawing::shown()) names += shown.node->name + " ";
    return names;
}

std::vector<std::string> complaints;
void listen() {
    setLogHook([](LogLevel level, std::string_view line) {
        if (level != LogLevel::info) complaints.emplace_back(line);
    });
}

}  // namespace

TEST(Drawing, OrderFollowsTheTreeUnlessNodesHaveTheirOwn) {
    Node& world = Scenes::root().add("world");
    Node& front = Scenes::root().add("front screen");
    // Screens are painted by their number, so back, with the lower default, comes before front
    // although it was added later. Nodes outside any screen come first.
    front.attach<Screen>(5);
    Node& back = Scenes::root().add("back screen");
    back.attach<Screen>();
    Node& a = addPlain(world, "a", {}, {9, 9});
    addPlain(a, "a1", {}, {9, 9});
    addPlain(world, "b", {}, {9, 9});
    addPlain(front, "f", {}, {9, 9});
    Node& button = addPlain(back, "button", {}, {9, 9});
    addPlain(button, "words", {}, {9, 9});
    addPlain(back, "z", {}, {9, 9});
    EXPECT_EQ(namesShown(), "a a1 b button words z f ");
    a.setOrder(9);  // the world stays below all screens
    // 6 is above the front screen's 5, so the button is painted after f and takes its words along.
    button.setOrder(6);
    EXPECT_EQ(namesShown(), "b a a1 z f button words ");
    button.clearOrder();
    // Hiding the graphic drops only a itself, so a1 is still listed; switching the front screen
    // off drops what is below it.
    a.get<Plain>()->visible = false;
    front.setActive(false);
    EXPECT_EQ(namesShown(), "b a1 button words z ");
}

TEST(Drawing, GroupsFadeGreyAndClipWhatIsBelow) {
    Node& panel = Scenes::root().add("panel", {}, {200, 100});
    auto& outer = panel.attach<Group>();
    addPlain(panel, "left", {-80, 0}, {40, 40}, red);
    Node& inner = panel.add("inner", {50, 0}, {40, 40});
    auto& group = inner.attach<Group>();
    inner.attach<Clipping>();
    // Far larger than inner, whose clip leaves x 30 to 70 and y -20 to 20. The points below lie
    // one unit inside and one outside those edges.
    addPlain(inner, "wide", {}, {500, 500}, red);
    {
        Seen seen;
        EXPECT_EQ(seen.at({-80, 0}), red);
        EXPECT_EQ(seen.at({31, 19}), red);
        EXPECT_EQ(seen.at({29, 0}), 0u);
        EXPECT_EQ(seen.at({50, 21}), 0u);
    }
    // Nested groups multiply: wide is shown at .5 * .5 = .25, while left is only under the outer
    // one and keeps .5.
    outer.alpha = group.alpha = .5f;
    group.grey = true;
    group.touchable = false;
    step();
    const auto& shown = Drawing::shown();
    EXPECT_TRUE(shown[0].touchable);
    EXPECT_FALSE(shown[1].touchable);
    EXPECT_FLOAT_EQ(shown[1].alpha, .25f);
    EXPECT_EQ(shown[1].clip, Rect::around({50, 0}, {40, 40}));
    Seen seen;
    EXPECT_NEAR(seen.at({-80, 0}) >> 16, 128, 1);
    // Grey takes red at a weight of .3, so the channels become 255 * .3 * .25, about 19. Blue,
    // which was 0, has to rise to the same value as red.
    EXPECT_NEAR(seen.at({50, 0}) & 255, 255 * .3f * .25f, 2);
    EXPECT_NEAR(seen.at({50, 0}) >> 16, 255 * .3f * .25f, 2);
    outer.alpha = 0;
    step();
    EXPECT_FALSE(Drawing::shown()[0].seen());
}

TEST(Drawing, TheDesignAreaIsVisibleOnEveryScreen) {
    Node& hud = Scenes::root().add("hud");
    hud.attach<Screen>();
    Node& safe = Scenes::root().add("safe");
    safe.attach<Screen>(1, true);
    Node& corner = addPlain(hud, "corner", {-5, -5}, {10, 10}, green);
    // With its middle 5 units in from the upper right corner, the square fills the last 10 units
    // whatever the shape.
    corner.setAnchor({1, 1});
    Node& thing = addPlain(Scenes::root(), "thing", {300, 200}, {10, 10}, blue);
    Node& eye = Scenes::root().add("eye", {200, 100});
    auto& camera = eye.attach<Camera>();
    camera.halfHeight = 160;  // twice as near

    struct Case {
        ScreenShape shape;
        Vec2 visible;
    };
    // The scale is the smaller of width / 1136 and height / 640, so the design area fits and the
    // other direction shows more. For 1024 x 768 that is .901, which makes 768 pixels 852 units
    // high.
    for (auto [shape, visible] : {Case{{1024, 768}, {1136, 852}}, Case{{1136, 640}, {1136, 640}},
                                  Case{{1920, 1080}, {1137.78f, 640}}, Case{{1600, 720}, {1422.22f, 640}}}) {
        SCOPED_TRACE(shape.width);
        Drawing::resize(shape);
        EXPECT_NEAR(hud.size().x, visible.x, .01f);
        EXPECT_NEAR(hud.size().y, visible.y, .01f);
        // The thing is (100, 100) away from the camera, which doubles that to (200, 200). It also
        // grows from 10 to 20 units and covers 190 to 210, which is why 191 is blue below and 188
        // is not.
        EXPECT_EQ(Screen::fromWorld(thing.worldPosition()), (Vec2{200, 200}));
        EXPECT_EQ(Screen::toWorld({200, 200}), (Vec2{300, 200}));
        Seen seen;
        EXPECT_EQ(seen.size(), Vec2(shape.width, shape.height));
        EXPECT_EQ(seen.at(visible / 2 - Vec2{2, 2}), green);
        EXPECT_EQ(seen.at({191, 209}), blue);
        EXPECT_EQ(seen.at({188, 200}), 0u);

        // A tenth taken off the left narrows the safe screen to .9 of the width and moves its
        // middle right by half of that tenth, .05.
        Drawing::setSafeMargins(shape.width / 10.f, 0, 0, 0);
        EXPECT_NEAR(safe.size().x, visible.x * .9f, .01f);
        EXPECT_NEAR(safe.position().x, visible.x * .05f, .01f);
    }
    camera.setEnabled(false);
    EXPECT_EQ(Screen::fromWorld({3, 4}), (Vec2{3, 4}));
}

TEST(Drawing, PicturesStandOnTheirAnchors) {
    listen();
    Node& root = Scenes::root();
    auto& plate = root.add("plate").attach<Picture>("art/restaurant1/../kitchen/plate_round");
    Vec2 size = Drawing::naturalSize("art/kitchen/plate_round");
    EXPECT_EQ(plate.node().size(), size);
    plate.set("art/kitchen/bell");  // takes the new one's size, until somebody sets another
    EXPECT_EQ(plate.node().size(), Drawing::naturalSize("art/kitchen/bell"));
    // A size set by hand stays, so the next picture doesn't bring its own.
    plate.node().setSize({10, 10});
    plate.set("art/kitchen/plate_round");
    EXPECT_EQ(plate.node().size(), (Vec2{10, 10}));

    // With @foot the rect begins at y 0, so the node's position lies on the picture's edge and not
    // in its middle.
    auto& marker = root.add("marker").attach<Picture>("art/map/world/key_marker@foot");
    EXPECT_EQ(marker.node().rect().corner.y, 0);
    EXPECT_EQ(root.add("big", {}, {50, 50}).attach<Picture>("art/kitchen/bell").node().size(), (Vec2{50, 50}));

    EXPECT_TRUE(complaints.empty());
    root.add("missing").attach<Picture>(std::vector<std::string>{"art/nothing", "art/kitchen/bell"});
    // Painted three times, because the complaint must come once and not with every frame.
    for (int i = 0; i < 3; ++i) Seen();
    ASSERT_EQ(complaints.size(), 1u);
    EXPECT_NE(complaints[0].find("art/nothing.svg"), std::string::npos);
}

TEST(Drawing, OnlyTheFilledPartIsShown) {
    struct Case {
        Picture::Fill fill;
        float amount;
        const char* quarters;  // upper left, upper right, lower left, lower right
    };
    using enum Picture::Fill;
    TemporaryFolder assets;
    std::ofstream(assets.path + "/white.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">)"
                                              << R"(<path d="M0 0h40v40h-40z" fill="#ffffff"/></svg>)";
    Resources::setFolder(assets.path);
    auto& picture = Scenes::root().add("white").attach<Picture>("white");
    // Pie fills clockwise from the top: a quarter shows the upper right, a half adds the lower
    // right. The other kinds are named for the direction in which they grow, so right at .5 shows
    // the left half.
    for (auto [fill, amount, quarters] :
         {Case{none, .1f, "1111"}, Case{right, .5f, "1010"}, Case{left, .5f, "0101"}, Case{up, .5f, "0011"},
          Case{down, .5f, "1100"}, Case{pie, .25f, "0100"}, Case{pie, .5f, "0101"}, Case{pie, .75f, "0111"},
          Case{pie, 1, "1111"}, Case{pie, 0, "0000"}, Case{right, 0, "0000"}}) {
        picture.fill = fill;
        picture.setFillAmount(amount);
        Seen seen;
        std::string shown;
        // Tries each quarter near its outer corner and near the middle of the picture; it counts
        // only if both places are white.
        for (Vec2 corner : {Vec2{-1, 1}, Vec2{1, 1}, Vec2{-1, -1}, Vec2{1, -1}})
            shown += seen.at(corner * 15) == white && seen.at(corner * 2) == white ? '1' : '0';
        EXPECT_EQ(shown, quarters) << int(fill) << " " << amount;
    }
}

TEST(Drawing, AListFadesAtTheEndWhereItGoesOn) {
    Node& screen = Scenes::root().add("screen").attach<Screen>().node();
    Scroll& list = addScroll(screen, {}, {200, 200});
    // The list shows 200 of 600 units, from y 100 down to -100. At the start there is more only
    // below, so the upper end stays bright and the lower one fades, to about half at -87.
    list.content->setSize({200, 600});
    addPlain(*list.content, "rows", {}, {200, 600});
    auto brightness = [](const Seen& seen, float y) { return int(seen.at({0, y}) & 255); };
    list.vertical = false;  // held still, it fades all the same
    step();
    {
        Seen seen;
        EXPECT_EQ(brightness(seen, 98), 255);
        EXPECT_EQ(brightness(seen, -60), 255);
        EXPECT_NEAR(brightness(seen, -87), 128, 12);
        EXPECT_LT(brightness(seen, -99), 40);
    }
    list.vertical = true;
    // Keeps the lowest 50 units of the window free of rows: it ends at -100, so the rows end at
    // -50, bright at -48 and gone at -52.
    list.node().need<ScrollWindow>().pinnedBelow = 50;
    list.setShare({0, 1});
    step();
    Seen seen;
    EXPECT_LT(brightness(seen, 99), 40);
    EXPECT_EQ(brightness(seen, -48), 255);
    EXPECT_EQ(brightness(seen, -52), 0);
}

TEST(Drawing, OfACoveredPanelNoRimSticksOut) {
    Node& screen = Scenes::root().add("screen").attach<Screen>().node();
    Node& behind = addPanel(screen, "", "green", {600, 400}, {});
    addPlain(screen, "shade", {}, {1136, 640}, 0).attach<Shade>();
    Node& front = addPanel(screen, "", "blue", {400, 300}, {});
    auto alphaBehind = [&] {
        step();
        // The panel has to stay in the list even at alpha 0, since the result of find is used
        // without a check.
        return std::ranges::find(Drawing::shown(), &behind, &Drawing::Shown::node)->alpha;
    };
    EXPECT_EQ(alphaBehind(), 1) << "under a question it stays";
    // Now only a rim of 10 units at the sides and 5 above and below would be left of the 600 x 400
    // panel, and it is no longer shown.
    front.setSize({580, 390});
    EXPECT_EQ(alphaBehind(), 0);
}

TEST(Drawing, TexturesOfAnyWidthReachTheirEdges) {
    for (int width : {1, 2, 5}) {
        const uint32_t opaque = 0xff3060c0;
        Texture texture(width, 3, std::vector(size_t(width) * 3, opaque));
        MemoryCanvas canvas(8, 8);
        const Vec2 corners[] = {{0, 0}, {8, 0}, {8, 8}, {0, 8}};
        // The last argument leads from canvas to texture: the corner (8, 8) lands on (width, 3).
        // With a single opaque colour, a rim pixel that mixes in anything from outside the texture
        // differs at once.
        canvas.fill(corners, {}, &texture, Affine::of({}, 0, Vec2(width, 3) / 8));
        EXPECT_EQ(canvas.pixels, std::vector(64, opaque)) << width;
    }
}

// The edge that two parts of a frame share is worked out twice, and may lie on the middle of a pixel.
TEST(Drawing, PartsThatMeetLeaveNoGap) {
    for (float apart : {-1e-4f, 0.f, 1e-4f}) {
        MemoryCanvas canvas(8, 1);
        // The middle of pixel 3, where rounding decides which part gets it. The parts overlap or
        // stand apart by a ten-thousandth, and still the whole row has to come out white.
        const float edge = 3.5f;
        const Vec2 left[] = {{0, 0}, {edge, 0}, {edge, 1}, {0, 1}},
                   right[] = {{edge + apart, 0}, {8, 0}, {8, 1}, {edge + apart, 1}};
        canvas.fill(left, {}, nullptr, {});
        canvas.fill(right, {}, nullptr, {});
        EXPECT_EQ(canvas.pixels, std::vector(8, 0xffffffffu)) << apart;
    }
}

#ifndef SANITIZED  // which would tell of leaks in OpenGL's own drivers
namespace {
// What is shown now, as Drawing paints it, on a canvas of the screen's size.
void paintShown(Canvas& canvas) {
    canvas.clear();
    ScreenPainter painter(canvas);
    const Vec2 size(Drawing::shape().width, Drawing::shape().height);
    const float scale = Drawing::shape().pixelsPerUnit();
    // From units around the middle with y upwards to pixels from the upper left corner with y
    // downwards. Clips take the same way, since the canvas wants them in whole pixels.
    const Affine toPixels{scale, 0, 0, -scale, size / 2};
    for (const Drawing::Shown& it : Drawing::shown()) {
        if (!it.seen()) continue;
        const Rect clip = toPixels.around(it.clip);
        canvas.clip({int(clip.corner.x), int(clip.corner.y), int(clip.end().x), int(clip.end().y)});
        painter.start(toPixels * it.place, it.alpha, it.grey, true);
        it.graphic->paint(painter);
    }
}
}  // namespace

TEST(Drawing, TheGpuShowsWhatIsDrawnInMemory) {
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    SDL_Window* window = SDL_Init(SDL_INIT_VIDEO) == 0
                             ? SDL_CreateWindow("", 0, 0, 1136, 640, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN)
                             : nullptr;
    SDL_Renderer* renderer = window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED) : nullptr;
    if (!renderer) GTEST_SKIP() << "this machine has no OpenGL: " << SDL_GetError();

    Drawing::openOffscreen({});
    showInterfaceParts();
    Node& turned = Scenes::root().add("above").attach<Screen>(1).node().add("turned", {460, -200}, {150, 150});
    turned.setRotation(30);
    turned.attach<Group>().alpha = .5f;
    turned.attach<Picture>("art/ui/icons/gift");
    Seen();  // all pictures are there now
    MemoryCanvas memory(1136, 640);
    paintShown(memory);
    std::vector<uint32_t> shown(memory.pixels.size());
    {
        // Lives only in this block, so the GPU canvas is gone before the renderer it was made from
        // is destroyed.
        auto gpu = gpuCanvas(*renderer);
        paintShown(*gpu);
        ASSERT_EQ(SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, shown.data(), 1136 * 4), 0);
    }
    int different = 0, coloured = 0;
    for (size_t i = 0; i < shown.size(); ++i) {
        int most = 0;
        // Compares the three colour bytes and leaves out alpha; the widest difference counts.
        for (int part = 0; part < 24; part += 8)
            most = std::max(most, std::abs(int(shown[i] >> part & 255) - int(memory.pixels[i] >> part & 255)));
        different += most > 16;  // here and there at an edge
        coloured += (shown[i] & 0xffffff) != 0;
    }
    // Without this, two empty pictures would agree. More than half the screen must be coloured,
    // and fewer than 727 of its 727,040 pixels may differ by over 16.
    EXPECT_GT(coloured, 1136 * 640 / 2);
    EXPECT_LT(different, 1136 * 640 / 1000);
    Drawing::close();
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}
#endif

TEST(Drawing, ANewPictureAppearsHoweverManyThereAre) {
    TemporaryFolder assets;
    for (const char* name : {"huge", "new"})
        std::ofstream(assets.path + "/" + name + ".svg")
            << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><path d="M0 0h40v40h-40z"/></svg>)";
    Resources::setFolder(assets.path);
    auto look = [] {
        step();
        Drawing::draw();
        Drawing::waitForPictures();
    };
    // This one is larger than the screen and stays in use through all 73 rounds, while the new
    // picture gets only three to appear.
    Scenes::root().add("huge", {}, {4000, 4000}).attach<Picture>("huge");
    for (int i = 0; i < 70; ++i) look();
    Scenes::root().add("new").attach<Picture>("new");
    for (int i = 0; i < 3; ++i) look();
    Drawing::draw();
    EXPECT_TRUE(Drawing::picturesReady());  // it is there, and not being made again
}

TEST(Drawing, LittleMemoryIsSpared) {
    Scenes::root().add("Star", {}, {200, 200}).attach<Picture>("art/ui/big/star");
    auto draw = [] {
        step(2);
        Drawing::draw();
        Drawing::waitForPictures();
        return bytesOfPictures();
    };
    const size_t fine = draw();
    Device::setQuality(0);
    // The total still counts the fine picture, so the difference is what the coarser one adds. The
    // numbers are unsigned: a total below fine would wrap round to a huge value and fail.
    EXPECT_LT(draw() - fine, fine * 6 / 10);
}

TEST(Drawing, AFaultyPictureIsNamedOnceAndNotShown) {
    TemporaryFolder assets;
    const std::string whole =
        R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><path d="M0 0h40v40h-40z"/></svg>)";
    std::ofstream(assets.path + "/empty.svg");
    // Drops the last four characters, so the closing tag breaks off after its slash.
    std::ofstream(assets.path + "/cut.svg") << whole.substr(0, whole.size() - 4);
    Resources::setFolder(assets.path);
    listen();
    struct {
        const char *picture, *told;
    } cases[] = {{"missing", "there is no picture "}, {"empty", "is damaged"}, {"cut", "can't be drawn"}};
    for (auto& [picture, told] : cases) {
        complaints.clear();
        Node& node = Scenes::root().add(picture, {}, {40, 40});
        node.attach<Picture>(picture);
        // The middle, where the picture would be, must look like a place outside its 40 units.
        for (int i = 0; i < 3; ++i) EXPECT_EQ(Seen().at({}), Seen().at({200, 200})) << picture;
        ASSERT_EQ(complaints.size(), 1u) << picture;
        EXPECT_NE(complaints[0].find(told), std::string::npos) << complaints[0];
        EXPECT_NE(complaints[0].find(picture), std::string::npos) << complaints[0];
        node.destroy();
    }
}

// A picture that took long to make is kept between runs; one that was damaged there is made anew.
TEST(Drawing, DamagedPicturesOnDiskAreIgnored) {
    TemporaryFolder cache;
    setenv("XDG_CACHE_HOME", cache.path.c_str(), 1);
    listen();
    Scenes::root().add("street").attach<Picture>("art/restaurant1/backdrop");
    std::string whole = Seen().pixels();
    // The rounds below rely on closing to drop what is in memory, so that the next Seen turns to
    // the disk.
    Drawing::close();
    std::filesystem::path file;
    for (auto& entry : std::filesystem::recursive_directory_iterator(cache.path))
        if (entry.is_regular_file()) file = entry.path();
    ASSERT_EQ(file.extension(), ".png");
    std::stringstream kept;
    kept << std::ifstream(file, std::ios::binary).rdbuf();

    std::string cut = kept.str().substr(0, kept.str().size() / 2), flipped = kept.str();
    // One changed bit leaves the length and the beginning as they were, so only a check of the
    // contents can notice it.
    flipped[flipped.size() / 2] ^= 0x10;
    for (const std::string& damaged : {cut, flipped, std::string("no picture"), std::string()}) {
        std::ofstream(file, std::ios::binary) << damaged;
        EXPECT_TRUE(Seen().pixels() == whole) << damaged.size();
        Drawing::close();
    }
    SDL_Surface* other = SDL_CreateRGBSurfaceWithFormat(0, 1280, 640, 32, SDL_PIXELFORMAT_RGBA32);
    // A sound file with the wrong contents, plain red on a little-endian machine. If red shows up,
    // the file on disk is really used, and the rounds above did test it.
    SDL_FillRect(other, nullptr, 0xff0000ff);
    IMG_SavePNG(other, file.c_str());
    SDL_FreeSurface(other);
    EXPECT_EQ(Seen().at({}), red);  // it does read them
    EXPECT_TRUE(complaints.empty());
}

TEST(Particles, AreBornFlyAndFade) {
    Node& node = Scenes::root().add("node");
    auto& stars = node.attach<Particles>("stars");
    auto& steam = node.attach<Particles>("steam", Clock::game);
    EXPECT_TRUE(stars.playing());
    step(90);
    EXPECT_FALSE(stars.playing());
    EXPECT_TRUE(steam.playing());
    steam.stop();
    EXPECT_TRUE(steam.playing());  // what is in the air flies on
    // With time held, 300 steps age nothing on the game's clock; after the release the same 300
    // steps use the steam up.
    holdTime("test");
    step(300);
    EXPECT_TRUE(steam.playing());
    releaseTime("test");
    step(300);
    EXPECT_FALSE(steam.playing());
    listen();
    auto& missing = node.attach<Particles>("no such effect");
    Seen();
    EXPECT_FALSE(missing.playing());
    EXPECT_EQ(complaints.size(), 1u);

    TemporaryFolder assets;
    std::filesystem::create_directory(assets.path + "/effects");
    std::ofstream(assets.path + "/effects/odd.json") << R"({"sprites": ["star"], "colors": ["red"], "burst": 9})";
    Resources::setFolder(assets.path);
    complaints.clear();
    node.attach<Particles>("odd").play();
    step(3);
    ASSERT_EQ(complaints.size(), 1u);
    EXPECT_NE(complaints[0].find("'red' is no colour"), std::string::npos);
}
