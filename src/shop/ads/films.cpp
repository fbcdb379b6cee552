#include "shop/ads/films.h"

#include "core/text_sound/sound_manager.h"
#include "platform/audio/audio.h"
#include "platform/doors/ads.h"
#include "platform/ui/ui.h"
#include "shell/launch/screen_fitting.h"
#include "shell/widgets/food_truck.h"
#include "shell/widgets/guest.h"
#include "shell/widgets/small_things.h"

namespace {

// All that moves here follows real time: the game stands still meanwhile. A stage is 1280 x 640 and grows to fill the
// screen; what every screen shows of it lies within 420 units to the sides of its middle, and 230 above and below.
constexpr Vec2 stageSize{1280, 640};

void at(Node& stage, float second, std::function<void()> call) {
    tween::wait(second).real().with(stage).done(std::move(call));
}

Node& addLayer(Node& stage, const std::string& picture) { return addPicture(stage, picture, {}, stageSize).node(); }

void play(Node& guest, const char* mood) { guest.need<Animator>().blendTo(mood); }

void cheer(Node& stage, std::vector<Ref<Node>> guests) {
    stage.add("Confetti", {0, -20}).attach<Particles>("confetti").play();
    playEffect(&SoundManager::LevelCompleteSparks);
    for (size_t i = 0; i < guests.size(); ++i)
        at(stage, .12f * float(i), [guest = guests[i]] {
            guest->need<Animator>().finished.add([guest](const std::string&) { play(*guest, "MusicTime"); });
            play(*guest, "WhenAllItemServed");
        });
}

// The film's tune instead of the game's, which may have been silent: a film can come over a paused level.
class FilmSound : public Component {
  public:
    explicit FilmSound(std::string tune) : tune_(std::move(tune)) {}
    void onEnable() override {
        auto& game = SoundManager::instance;
        if (!game) return;
        hushes_ = game->MusicVolume == 0 || game->Music->volume() > 0;
        if (hushes_) game->PauseGameplayAudioAndMusic();
        if (game->MusicVolume == 0) return;
        auto& music = node().attach<AudioSource>(tune_, true);
        music.setVolume(game->MusicVolume);
        music.play();
    }
    void onDisable() override {
        if (auto& game = SoundManager::instance; game && hushes_) game->ResumeGameplayAudioAndMusic();
    }

  private:
    std::string tune_;
    bool hushes_ = false;
};

// ------------------------------------------------------------------ The high roti

// Tossed higher and higher, until it doesn't come down for a while; then it does, as a hat.
void highRoti(Node& stage) {
    constexpr float stoveY = -136, head = 4;
    Node& kitchen = stage.add("Kitchen", {0, -26}, stageSize);
    kitchen.setScale(1.27f);
    auto add = [&kitchen](const std::string& picture, Vec2 at) -> Node& {
        return addPicture(kitchen, "art/restaurant1/" + picture, at).node();
    };
    add("backdrop", {});
    std::vector<Ref<Node>> guests;
    const std::pair<const char*, float> line[] = {{"turban_gent", -205}, {"curly_painter", 0}, {"shawl_granny", 205}};
    for (auto& [figure, x] : line) guests.push_back(addGuest(kitchen, figure, "Idle", {x, -98}, 1));
    add("counter", {0, -10}).setPivot({.5f, 1});
    add("box_onion", {-238, -118}).setScale(.9f), add("box_yellow_chickpeas", {-142, -122}).setScale(.9f);
    add("dough", {146, -128}).setScale(.9f), add("dish_yellow_onion", {256, -112}).setScale(.8f);
    for (const char* part : {"../kitchen/stove", "../kitchen/stove_flame"}) add(part, {0, stoveY}).setScale(1.25f);
    Node &pan = add("pan", {0, stoveY}), &roti = add("pan_roti_cooked", {0, stoveY});
    for (Node* it : {&pan, &roti}) it->setScale(1.25f);

    auto toss = [&stage, &pan, &roti](float second, float height, float seconds) {
        at(stage, second, [&pan, &roti, height, seconds] {
            playEffect(&SoundManager::lavaQuestWhoosh);
            tween::punchPosition(pan, {0, 16}, .35f, 2).real();
            sequence()
                .append(tween::moveY(roti, height, seconds / 2).relative().ease(Ease::quadOut))
                .append(tween::moveY(roti, -height, seconds / 2).relative().ease(Ease::quadIn))
                .real();
            tween::rotate(roti, 360, seconds).relative().ease(Ease::linear).real();
        });
    };
    toss(.4f, 130, .6f);
    toss(1.1f, 260, .8f);
    toss(2, 900, 2.6f);
    at(stage, 2.8f, [guests] {
        for (auto& guest : guests) play(*guest, "Sad");
    });
    at(stage, 4.1f, [&stage, &roti, guests] {
        tween::stopAll(roti);
        roti.setRotation(0);
        roti.setParent(guests[1]->findBelow("hair"), false);
        roti.setScale(1);
        roti.setPosition({0, 300});
        tween::moveY(roti, head, .35f).ease(Ease::quadIn).real().done([&stage, &roti, guests] {
            playEffect(&SoundManager::FoodReadyBell);
            tween::punchScale(roti, .3f, .5f, 4).real();
            at(stage, .35f, [&stage, guests] { cheer(stage, guests); });
        });
    });
}

// ------------------------------------------------------------------ The long march

// From land to land, and in each another guest falls in.
void longMarch(Node& stage) {
    constexpr int lands = 5;
    constexpr float secondsInEach = 1;
    Node& country = stage.add("Country", {}, stageSize);
    const char* figures[] = {"scarf_student", "bearded_sailor", "headwrap_lady", "earflap_boy", "flower_uncle"};
    auto guests = std::make_shared<std::vector<Ref<Node>>>();
    for (int i = 0; i < lands; ++i) {
        at(stage, secondsInEach * float(i), [&stage, &country, guests, i, figure = figures[i]] {
            const std::string number = std::to_string(i + 1);
            Node& land = country.add("Land " + number, {}, stageSize);
            land.attach<Group>().alpha = i ? 0 : 1;
            addPicture(land, "art/map/world/sky" + number, {0, 270}, {1280, 500});
            for (const char* layer : {"land", "sights"}) addLayer(land, "art/map/world/" + (layer + number));
            addPicture(land, "art/map/world/landmark" + number + "@foot", {-332, -14},
                       {350, 264});  // at the road's end
            tween::fade(land, 1, .35f).real();
            Node& guest = addGuest(stage, figure, "Walk", {-760, -250}, 1);
            guests->push_back(guest);
            tween::moveX(guest, 330 - 165 * float(i), .9f).ease(Ease::quadOut).real();
            playEffect(&SoundManager::Pick2);
        });
    }
    at(stage, lands * secondsInEach, [&stage, guests] { cheer(stage, *guests); });
}

// ------------------------------------------------------------------ The cat's lunch

Node& addTitlePart(Node& parent, const char* picture, Vec2 pivot = {.5f, 0}) {
    Node& part = addPicture(parent, std::string("art/map/title/") + picture, {}, parent.size()).node();
    part.setPivot(pivot);
    part.setAnchor(pivot);
    return part;
}

Node& addFigure(Node& stage, std::string name, Vec2 foot, Vec2 size, float scale) {
    Node& figure = stage.add(std::move(name), foot, size);
    figure.setPivot({.5f, 0});
    figure.setScale(scale);
    return figure;
}

constexpr Vec2 served{-260, -146};  // on the table
constexpr Vec2 below{10, -50};      // in the gull's feet
constexpr Vec2 lying{1.7f, 1.25f};  // the size of what lies on a plate

// Without its plate, whose picture has a shadow that would fly along.
Node& addRoti(Node& parent, Vec2 at) {
    Node& roti = addPicture(parent, "art/restaurant1/order_yellow_onion", at).node();
    roti.setScale(lying);
    return roti;
}

// A gull takes a guest's lunch off the table, and the cat takes it from the gull. The truck has another one.
void catsLunch(Node& stage) {
    for (const char* layer : {"sky", "hills", "houses", "square"})
        addLayer(stage, std::string("art/map/title/") + layer);
    Node& truck = addFigure(stage, "Truck", {270, -250}, {620, 466}, .82f);
    addFoodTruck(truck);
    Node& cat = addFigure(stage, "Cat", {60, -250}, {88, 103}, 1.5f);
    Node& tail = addTitlePart(cat, "cat_tail", {.65f, .14f});
    addTitlePart(cat, "cat_body@foot");
    tween::rotate(tail, 9, .5f).ease(Ease::sineInOut).loop(-1, true).real();

    Node& guest = addGuest(stage, "mohawk_rocker", "Walk", {-700, -250}, 1.1f);
    tween::moveX(guest, -260, 1.3f).ease(Ease::linear).real();
    addPicture(stage, "art/shop/cafe_table@foot", {-260, -268});
    addPicture(stage, "art/restaurant1/plate", served);
    Node& lunch = addRoti(stage, served);
    at(stage, 1.3f, [&guest] { play(guest, "MusicTime"); });

    Node& gull = stage.add("Gull", {760, 260});
    auto& wings = gull.attach<FramesScript>();
    wings.ImageComponent = addPicture(gull, "art/map/world/bird_a1", {}, {150, 128});
    wings.Framesss = {"art/map/world/bird_a1", "art/map/world/bird_a2", "art/map/world/bird_a3",
                      "art/map/world/bird_a2"};
    wings.Speed = .09f;
    gull.setScale({-1, 1});
    auto fly = [&gull](Vec2 to, float seconds, Ease ease) {
        gull.setScale({to.x < gull.position().x ? -1.f : 1.f, 1});
        return tween::move(gull, to, seconds).ease(ease).real();
    };
    auto hold = [&lunch](Node& by, Vec2 at) {
        lunch.setParent(&by, false);
        lunch.setPosition(at);
    };
    at(stage, 1.2f, [&, fly] {
        playEffect(&SoundManager::lavaQuestWhoosh);
        fly(served - below, .8f, Ease::quadIn);
    });
    at(stage, 2, [&, fly, hold] {
        playEffect(&SoundManager::Pick1);
        play(guest, "Angry");
        fly({60, 150}, 1.1f, Ease::quadOut);
        hold(gull, below);
    });
    at(stage, 2.9f, [&] {
        playEffect(&SoundManager::Pick3);
        sequence()
            .append(tween::moveY(cat, 250, .3f).relative().ease(Ease::quadOut))
            .append(tween::moveY(cat, -250, .35f).relative().ease(Ease::quadIn))
            .real();
    });
    at(stage, 3.2f, [&, fly, hold] {
        hold(stage, gull.position() + below);
        tween::move(lunch, {-40, -236}, .45f).ease(Ease::bounceOut).real();
        fly({900, 420}, .8f, Ease::quadIn);
    });
    at(stage, 3.8f, [&] {
        stage.add("Hearts", cat.position() + Vec2{0, 150}).attach<Particles>("hearts").play();
        playEffect(&SoundManager::FoodGiveSparkle);
        Node& another = addRoti(stage, {190, -20});
        another.setScale(lying * .4f);
        tween::scale(another, lying, .7f).real();
        tween::jump(another, stage.toWorld(served), 120, 1, .7f).real().done([&] { cheer(stage, {guest}); });
    });
}

struct Film {
    const char* tune;
    void (*play)(Node& stage);
};
constexpr Film films[filmCount] = {
    {"MainScreenMusic", highRoti}, {"LevelScreenMusic", longMarch}, {"MainScreenMusic", catsLunch}};

}  // namespace

void playFilm(Node& screen, int which) {
    const Film& film = films[which % filmCount];
    Node& stage = screen.add("Film", {}, stageSize);
    stage.attach<Backdrop>();
    stage.attach<FilmSound>(film.tune);
    film.play(stage);
}

// Each time another one.
static void playNextFilm(Node& screen) {
    static int next = int(deviceMicroseconds() / 1'000'000 % filmCount);
    playFilm(screen, next++);
}
static const bool offered = (Ads::film = playNextFilm, true);
