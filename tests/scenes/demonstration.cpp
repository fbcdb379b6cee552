// A scene that uses all of the engine at once: guests walk to a counter, a tap greets them, and a popup over it holds a
// long list, words in many scripts, and settings. tests/scripts/shell/demonstration.txt plays it.
#include "core/save/secure_store.h"
#include "platform/audio/audio.h"
#include "platform/scene/clip.h"
#include "platform/scene/tween.h"
#include "platform/ui/ui.h"

using namespace engine;

namespace {

// ------------------------------------------------------------------ Who counts the greetings

class Host : public Component {
  public:
    // These three are filled in after the host is attached, and onStart already uses the music and
    // the count, so the scene has to set them before the host starts.
    Ref<Label> count;
    Ref<Particles> sparkle;
    Ref<AudioSource> music;

    void onStart() override {
        music->play();
        show();
    }
    // A coin flies from the guest to the header.
    void greet(Node& guest) {
        Picture& coin = addPicture(*node().find("World"), "art/ui/icons/coin", {}, {56, 56});
        coin.node().setWorldPosition(guest.worldPosition() + Vec2{0, 150});
        // The coin lives in the world but the header on the screen, so the target is converted to
        // world coordinates, once, as the flight begins.
        tween::jump(coin.node(), Screen::toWorld(sparkle->node().worldPosition()), 90, 1, .8f).done([this, &coin] {
            coin.node().destroy();
            // The greeting is saved when the coin lands, and the number is read only then. Two
            // coins in the air at once therefore both count: from 4, the landings save 5 and then
            // 6.
            SPrefs::SetInt("Greeted", SPrefs::GetInt("Greeted") + 1);
            sparkle->play();
            show();
        });
    }

  private:
    // Reads the saved number instead of keeping its own, so it must be called after the number is
    // written.
    void show() { count->set(std::to_string(SPrefs::GetInt("Greeted"))); }
};

// ------------------------------------------------------------------ The counter and its guests

class Guest : public Component {
  public:
    Guest(Host& host, float place) : host_(host), place_(place) {}
    Ref<Animator> figure;
    void onStart() override { run(comeIn()); }
    void onPress(Vec2) override {
        // A guest still walking in, or busy with the greeting clip, ignores taps, which keeps one
        // greeting from sending several coins.
        if (!figure->in("Idle")) return;
        figure->blendTo("WhenAllItemServed");
        host_->greet(node());
    }

  private:
    Routine comeIn() {
        figure->play("Walk");
        // Dividing the distance by 200 gives every guest the same pace whatever the way: from -700
        // to -330 is 370 units, or 1.85 seconds. Linear easing keeps that pace steady to match the
        // walk.
        co_await tween::moveX(node(), place_, std::abs(place_ - node().position().x) / 200).ease(Ease::linear);
        figure->blendTo("Idle");
        // Added only after the walk. Whichever clip finishes, the guest returns to Idle and can be
        // tapped again.
        figure->finished.add([this](const std::string&) { figure->blendTo("Idle"); });
    }
    Ref<Host> host_;
    float place_;
};

void addGuest(Node& world, Host& host, const std::string& name, float from, float to) {
    // Loaded at the first guest and shared by the rest, since all of them move by the same clips.
    static const auto moves = ClipSet::load("art/customers/moves");
    world.build(name, [&](Node& guest) {
        guest.setPosition({from, -90});
        // The offset is half the height, so the area rises from the guest's position instead of
        // being centred on it.
        guest.attach<TouchArea>(Vec2{130, 220}, Vec2{0, 110});
        // The figure has to be set before the guest starts, because the walk plays on it at once.
        guest.attach<Guest>(host, to).figure = buildPuppet(guest.add("Figure"), "art/customers/" + name, moves);
    });
}

void buildCounter(Node& world, Host& host) {
    addPicture(world, "art/restaurant1/backdrop", {});
    // Guests come between the backdrop and the counter so that they stand behind it. Two enter
    // from each side and stop 220 apart.
    addGuest(world, host, "bun_girl", -700, -330);
    addGuest(world, host, "cap_grandpa", -900, -110);
    addGuest(world, host, "scarf_student", 900, 110);
    addGuest(world, host, "headphone_teen", 700, 330);
    addPicture(world, "art/restaurant1/counter", {0, -165});

    addPicture(world, "art/kitchen/timer", {-180, -120}, {60, 60});
    Picture& timer = addPicture(world, "art/kitchen/timer_green", {-180, -120}, {60, 60});
    timer.fill = Picture::Fill::pie;
    tween::fill(timer.node(), 0, 8).ease(Ease::linear).loop();
    addPicture(world, "art/ui/icons/gift", {180, -120}, {80, 80}).grey = true;
    world.add("Steam", {0, -120}).attach<Particles>("steam");
    Node& camera = world.add("Camera");
    camera.attach<Camera>();
    tween::moveX(camera, 12, 5).ease(Ease::sineInOut).loop(-1, true);
}

// ------------------------------------------------------------------ The popup

void fillGuests(Node& card) {
    auto& list = card.add("List", {-14, 0}, {640, 270}).attach<RecycledList>();
    list.cellSize = {640, 60};
    list.gap = 6;
    // Cells are reused while the list scrolls, so this makes just the parts that are the same for
    // every guest and leaves the label empty. Whatever depends on the index belongs in fillCell.
    list.buildCell = [](Node& cell) {
        addFrame(cell, "card_white", {}, {640, 60});
        addIcon(cell, "customer", {-280, 2}, 40);
        addLabel(cell, {}, style::body(), {}, {440, 40});
    };
    list.fillCell = [](Node& cell, int index) {
        cell.find("Label")->need<Label>().set("Guest " + std::to_string(index + 1));
    };
    // Comes after both functions are set, as the list needs them to make and fill its cells. Index
    // 0 reads "Guest 1" and the last, 999, "Guest 1000".
    list.reload(1000);
    addScrollBar(list.scroll());
}

void fillWords(Node& card) {
    const char* const words[] = {
        "<color=orange>Welcome</color>, Zo\u00eb! <icon=art/ui/icons/coin> 12",
        "\u0414\u043e\u0431\u0440\u043e \u043f\u043e\u0436\u0430\u043b\u043e\u0432\u0430\u0442\u044c!",
        "\u0623\u0647\u0644\u0627\u064b \u0648\u0633\u0647\u0644\u0627\u064b 12!",
        "\u0938\u094d\u0935\u093e\u0917\u0924 \u0939\u0948!",
        "\u0e22\u0e34\u0e19\u0e14\u0e35\u0e15\u0e49\u0e2d\u0e19\u0e23\u0e31\u0e1a!",
        "\u3044\u3089\u3063\u3057\u3083\u3044\u307e\u305b\uff01"};
    for (int i = 0; i < 6; ++i) {
        // The rows are 44 apart around the middle, from 110 down to -110. Each text appears twice,
        // in the body style on the left and the paper style on the right.
        float y = 110 - 44.f * float(i);
        addLabel(card, words[i], style::body(26), {-160, y}, {310, 42});
        addLabel(card, words[i], style::onPaper(26), {160, y}, {310, 42});
    }
}

void fillSettings(Node& card, AudioSource& music) {
    addLabel(card, "Music", style::body(), {-200, 80}, {160, 40});
    // The volume goes straight to the audio source and isn't saved, unlike the switch and the
    // name. The source is held by reference, so it must outlive the popup; it sits on the scene
    // itself.
    addSlider(card, 1, {60, 80}, 280).changed.add([&music](float volume) { music.setVolume(volume); });
    addLabel(card, "Notices", style::body(), {-200, 10}, {160, 40});
    addSwitch(card, true, {-40, 10}).changed.add([](bool on) { SPrefs::SetBool("Notices", on); });
    addTextField(card, "Your name", {0, -70}, {400, 52}).submitted.add([](const std::string& name) {
        SPrefs::SetString("Name", name);
    });
}

// The game stands still behind a popup.
struct Curtain : Plain {
    // Catching touches keeps taps on the dimmed area from reaching the guests and the menu button
    // behind it.
    Curtain() : Plain(Color{0, 0, 0, .5f}) { catchesTouch = true; }
    // Hold and release use the same name, which pairs them; a new name in one must go into the
    // other.
    void onEnable() override { holdTime("popup"); }
    void onDisable() override { releaseTime("popup"); }
};

void buildPopup(Node& layer, AudioSource& music) {
    // One function serves both the panel's close button and the back key, so either way the whole
    // layer goes, curtain included.
    auto close = [&layer] { layer.destroy(); };
    layer.stretch();
    layer.attach<Curtain>();
    Node& panel = addPanel(layer, "Welcome", "red", {780, 520}, close);
    Tabs& tabs =
        addTabs(panel, {{"customer", "Guests"}, {"language", "Words"}, {"settings", "Settings"}}, {0, -40}, {700, 320});
    std::vector<Node*> pages;
    for (const char* name : {"Guests page", "Words page", "Settings page"}) {
        pages.push_back(&tabs.card->add(name));
        pages.back()->stretch();
    }
    fillGuests(*pages[0]);
    fillWords(*pages[1]);
    fillSettings(*pages[2], music);
    // The pages are copied into the function because the tabs keep calling it after buildPopup has
    // returned and its own list is gone.
    auto show = [pages](int chosen) {
        for (int i = 0; i < 3; ++i) pages[size_t(i)]->setActive(i == chosen);
    };
    // Called by hand, since all three pages have been built and would otherwise show together
    // until a tab is chosen.
    show(0);
    tabs.chosen.add(show);
    panel.setScale(0);
    // Runs on real time: the curtain holds the game's time, and a tween bound to that would leave
    // the panel at scale 0.
    tween::scale(panel, 1, .3f).ease(Ease::backOut).real();
    Input::takeBack(close);
}

// ------------------------------------------------------------------ All of it

void buildDemonstration(Node& scene) {
    Host& host = scene.attach<Host>();
    host.music = scene.attach<AudioSource>("LevelScreenMusic", true);
    buildCounter(scene.add("World"), host);

    Node& screen = scene.add("Screen");
    screen.attach<Screen>(0, true);
    host.count = addCounter(screen, "coins", {110, -40});
    // addCounter hands back the label, but it is the whole counter, the label's parent, that must
    // be anchored to the upper left corner.
    Node& counter = *host.count->node().parent();
    counter.setAnchor({0, 1});
    host.sparkle = counter.add("Sparkle", {-68, 0}).attach<Particles>("sparkle");
    // Keeps the sparkle quiet when the scene opens; greet plays it as a coin lands.
    host.sparkle->playOnEnable = false;
    Button& menu = addButton(screen, "Menu", "orange", {-100, -44}, {160, 64});
    menu.node().setAnchor({1, 1});
    // Each press builds a new popup, as closing destroys the old one. The music reference is
    // copied because this function runs long after the builder has returned.
    menu.clicked.add(
        [&screen, music = host.music] { screen.build("Popup", [&](Node& layer) { buildPopup(layer, *music); }); });
}

const SceneDefinition demonstration{"Demonstration", buildDemonstration};

}  // namespace
