/*
 * Builds the festive picture behind the praise and plays the departure to the next restaurant. The
 * add function stacks the country, the finished restaurant, its sign and four guests, and keeps
 * the guests; openNext later sends these off and brings in the next place. Its tweens run in real
 * time and overlap, so their delays have to fit together.
 */
#include "map/restaurants/finished_scene.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "map/land/map_land.h"
#include "platform/ui/ui.h"
#include "shell/launch/screen_fitting.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/guest.h"

// Right of the balances and boosters, which slide in when they grow.
static constexpr float finishedX = -186, nextX = 290;

// A restaurant's picture is a square with some of its land: it hangs in a frame of light bulbs.
static Picture& addRestaurant(Node& stage, const std::string& picture, Vec2 at, float scale) {
    // Picture and frame share this node, so scaling or punching it moves both together. openNext
    // gets back to it as the picture's parent.
    Node& place = stage.add("Place", at);
    place.setScale(scale);
    Picture& shown = addPicture(place, picture, {}, {230, 230});
    addPicture(place, "art/map/places/stage", {});
    return shown;
}

// By dusk, when the lanterns are lit. It grows to fill the screen.
static void addCountry(Node& stage, int restaurant) {
    Node& country = stage.add("Country", {}, {1280, 640});
    country.attach<Backdrop>();
    // Without the background only the dusk and the lanterns are drawn. The order counts: sky,
    // land, sights, then the dusk over them, and the lanterns last so that they stay bright.
    if (auto& background = LS_BackgroundScript::instance) {
        const std::string& land = background->landOf(restaurant);
        addPicture(country, MapLand::partOf(land, "sky"), {0, 270}, {1280, 500});
        for (const std::string& layer : {land, MapLand::partOf(land, "sights")})
            addPicture(country, layer, {}, country.size());
    }
    Node& dusk = country.add("Dusk", {}, country.size());
    dusk.attach<Plain>(Color::hex(0x1c1a78, .42f)).catchesTouch = true;
    addPicture(country, "art/map/title/lanterns", {}, country.size());
}

FinishedScene& FinishedScene::add(Node& parent, int restaurant) {
    Node& stage = parent.add("Finished");
    // The popup's column is already in the panel, and the scene has to lie behind it.
    stage.toBack();
    addCountry(stage, restaurant);
    auto& it = stage.attach<FinishedScene>();
    addRays(stage, {finishedX, 40}, 900);
    addRestaurant(stage, numbering().GetTruckTabSprite(restaurant), {finishedX, 54}, 1.42f);

    stage.add("Confetti", {finishedX, 200}).attach<Particles>("confetti");
    Node& sign = addFrame(stage, "ribbon_red", {finishedX, 254}, {380, 78});
    addLabel(sign, words(numbering().CurrentTruckName(restaurant)), style::heading(32), {0, 6}, {270, 46});

    constexpr float places[] = {-404, -286, -168, -52};
    const std::vector<std::string> guests = guestsOf(restaurant);
    for (size_t i = 0; i < std::size(places); ++i) {
        // Each restaurant starts five guests further on, and the list wraps around. With 8 guests,
        // restaurant 3 starts at 10 and shows numbers 2, 3, 4 and 5. The list must not be empty,
        // as its size is the divisor.
        const std::string& guest = guests[(size_t(restaurant - 1) * 5 + i) % guests.size()];
        it.guests_.push_back(
            addGuest(stage, dressedFor(restaurant, guest), "MusicTime", {places[i], i % 2 ? -296.f : -282.f}, .8f));
    }
    return it;
}

// The next one arrives under its cloth, as new restaurants do, and comes out of it.
void FinishedScene::openNext(int restaurant) {
    for (auto& guest : guests_) {
        guest->need<Animator>().blendTo("Walk");
        // The step is relative, so the guests keep their distances: the one at -52 ends at 178,
        // the one at -404 at -174.
        tween::moveX(*guest, 230, 1.5f).relative().ease(Ease::sineInOut).real();
    }
    Node& stage = node();
    constexpr float size = 1.3f;
    Picture& next = addRestaurant(stage, "art/map/places/covered", {nextX, 50}, size);
    Node& place = *next.node().parent();
    // The place was added last and would cover the guests. Taking the first guest's position puts
    // it behind them.
    place.setSiblingIndex(guests_.front()->siblingIndex());
    place.setScale(0);
    tween::scale(place, size, .35f).ease(Ease::backOut).delay(.35f).real();
    // After the last restaurant the cloth stays on, since there is no picture to show.
    if (restaurant > numbering().TruckLength()) return;  // it is still to be built
    // The covered place has finished growing after 0.7 seconds, 0.35 of delay and 0.35 of tween,
    // so the cloth comes off a quarter of a second later.
    tween::wait(.95f).real().with(place).done([&stage, &next, &place, restaurant] {
        next.set(numbering().GetTruckTabSprite(restaurant));
        playEffect(&SoundManager::LevelCompleteSparks);
        tween::punchScale(place, .15f, .4f, 3).real();
        burst(stage, "stars", place.position());
        burst(stage, "confetti", place.position() + Vec2{0, 160});
    });
}
