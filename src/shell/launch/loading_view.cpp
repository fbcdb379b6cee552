/*
 * Puts together the picture, logo, bar and tip of a loading screen and returns references to the
 * parts its caller goes on changing. The kitchen is a backdrop on whose points the things stand,
 * and the pan changes its picture to toss the pancake. The progress parts hang at the lower edge,
 * the logo at the upper.
 */
#include "shell/launch/loading_view.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/launch/screen_fitting.h"
#include "shell/widgets/small_things.h"

LoadingView buildLoadingView(Node& screen) {
    Node& kitchen = screen.add("Kitchen");
    kitchen.stretch();
    Node& wall = kitchen.add("Wall");  // until the room has been drawn nothing shines through
    wall.stretch();
    wall.attach<Plain>(Color::hex(0xc2bb9d));
    Picture& room = addPicture(kitchen, "art/map/loading/kitchen", {}, {1280, 640});
    Backdrop& backdrop = room.node().attach<Backdrop>();
    // The picture gets no position of its own, because `Backdrop::stand` is given the point where
    // its foot belongs.
    auto stand = [&](const char* sprite, Vec2 foot, Vec2 size) {
        Picture& thing = addPicture(kitchen, std::string("art/map/loading/") + sprite, {}, size);
        backdrop.stand(thing.node(), foot);
        return Ref(thing);
    };
    stand("ingredients_left@foot", {-348, -189}, {396, 209});
    stand("ingredients_right@foot", {356, -188}, {404, 208});
    auto pan = stand("pan1", {-12, -150}, {272, 272});
    auto& toss = pan->node().attach<FramesScript>();
    toss.Framesss = {"art/map/loading/pan1", "art/map/loading/pan2", "art/map/loading/pan3", "art/map/loading/pan4"};
    toss.ImageComponent = pan;
    toss.Speed = .14f;

    Picture& logo = addPicture(screen, "art/map/title/logo", {0, -98}, {330, 148});
    logo.node().setAnchor({.5f, 1});

    Node& progress = screen.add("Progress", {0, 66}, {460, 34});
    progress.setAnchor({.5f, 0});
    Picture& fill = addBar(progress, "gold", {}, 460);
    fill.node().setSize({460, 34});
    // The node around the fill gets the same size, so that the two keep matching.
    fill.node().parent()->setSize({460, 34});
    fill.setFillAmount(0);
    Label& caption = addLabel(progress, "Loading...", style::heading(19), {0, 31}, {300, 24});
    caption.node().attach<MultiLanguage_TextSet>();  // the first one is there before its language
    Label& percent = addLabel(progress, "0%", style::heading(22), {0, 1}, {120, 30});
    Label& tip = addLabel(progress, "", style::body(22, Color::hex(0xfff4dc)), {0, -34}, {1000, 30});
    // In the order of the struct's fields; these are plain references, valid only while the nodes
    // under `screen` live.
    return {kitchen, logo.node(), progress, fill, percent, tip};
}
