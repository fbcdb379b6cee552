// The words for waiting, looking and listening.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <optional>
#include <ranges>

#include "core/services/tester_mode.h"
#include "devtools/covered_things.h"
#include "devtools/legibility.h"
#include "devtools/marked_texts.h"
#include "devtools/script/player.h"
#include "devtools/script/screen.h"
#include "platform/audio/audio.h"
#include "platform/doors/ads.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

namespace script {

// Plays the rest of the line as a command of its own, once a step, until it no longer throws a
// Failure. It is tried at least once, even with 0 seconds, and the last failure is passed on, so
// the script hears what was wrong at the end. The limit is in real time, not in the player's
// clock.
static void waitFor(Player& player, const Line& line) {
    const double giveUp = realTime() + line.amount(1);
    const Line condition = line.from(2);
    for (;; player.step()) {
        try {
            return player.play(condition);
        } catch (const Failure&) {
            if (realTime() >= giveUp) throw;
        }
    }
}

static bool isThere(const Line& line) {
    // Without a number one is enough. 'see X 3' asks for at least three, and so 'gone X 3' is
    // content as soon as only two are left.
    return things(line.word(1)).size() >= (line.words.size() > 2 ? size_t(line.amount(2)) : 1);
}
static void see(Player&, const Line& line) {
    if (!isThere(line)) throw Failure("I see " + wordsOnScreen());
}
static void gone(Player&, const Line& line) {
    if (isThere(line)) throw Failure("it is still there");
}
static void scene(Player&, const Line& line) {
    if (Scenes::current() != line.word(1)) throw Failure("this is " + Scenes::current());
}

static void printTree(const Node& node, int depth) {
    // An inactive node hides everything below it, however active that is by itself.
    if (!node.active()) return;
    std::printf("%*s%s", depth * 2, "", node.name.c_str());
    if (auto* label = node.get<Label>()) std::printf("  \"%s\"", withoutMarks(label->plain()).c_str());
    if (auto* picture = node.get<Picture>(); picture && !picture->sprite().empty())
        std::printf("  (%s)", picture->sprite().c_str());
    std::printf("\n");
    for (Node* child : node.children()) printTree(*child, depth + 1);
}

// All that a finger can tap, with the rectangle in which it is seen, in pixels.
static void places(Player&, const Line&) {
    const float pixels = Drawing::shape().pixelsPerUnit();
    const Vec2 half{float(Drawing::shape().width) / 2, float(Drawing::shape().height) / 2};
    for (Button* button : Scenes::every<Button>()) {
        Node& node = button->node();
        std::optional<Rect> all;
        for (auto& it : Drawing::shown()) {
            if (!it.seen() || it.alpha < .05f || !it.touchable) continue;
            // A button is seen through the pictures below it in the tree, so each picture climbs
            // its parents to find out whether it belongs to this one.
            const Node* above = it.node;
            while (above && above != &node) above = above->parent();
            if (!above || dynamic_cast<Particles*>(it.graphic)) continue;
            // Cut to its clip and then to the screen, so a button that is half scrolled away
            // counts only with the part that shows.
            Rect own = it.place.around(it.node->rect()).common(it.clip);
            own = own.common(Rect::around({}, Screen::visible()));
            if (own.size.x <= 0 || own.size.y <= 0) continue;
            if (!all) all = own;
            Vec2 low{std::min(all->corner.x, own.corner.x), std::min(all->corner.y, own.corner.y)};
            Vec2 high{std::max(all->end().x, own.end().x), std::max(all->end().y, own.end().y)};
            all = Rect{low, high - low};
        }
        if (!all || !Input::reached(all->middle())) continue;
        // The game's origin is the middle of the screen with y going up; the output counts from
        // the top left with y going down. On a screen 2000 pixels high with 2 pixels per unit, a
        // button from y 100 to 200 begins at 1000 - 400 = 600 and is 200 high.
        std::printf("PLACE %s %.0f %.0f %.0f %.0f\n", node.name.c_str(), half.x + all->corner.x * pixels,
                    half.y - all->end().y * pixels, all->size.x * pixels, all->size.y * pixels);
    }
}

// Of panels that lie over one another only the one in front shows its title and its cross.
static void onePanelSpeaks() {
    // Walks from the front to the back and remembers the area of each panel whose ribbon or cross
    // shows. A panel further back that still shows one of them, with more than a tenth of its area
    // under a remembered panel, is a fault.
    std::vector<std::pair<const Node*, Rect>> speaking;  // from the front
    for (auto& it : Drawing::shown() | std::views::reverse) {
        if ((it.node->name != "Ribbon" && it.node->name != "Close") || !it.seen() || it.alpha < .1f) continue;
        const Node* panel = it.node->parent();
        const Rect area = areaOf(*panel);
        // A panel can have both a ribbon and a cross; the second must not be measured against its
        // own panel.
        if (std::ranges::count(speaking, panel, &std::pair<const Node*, Rect>::first)) continue;
        for (auto& [front, over] : speaking)
            if (covered(area, {over}) > .1f * area.size.x * area.size.y)
                throw Failure("'" + it.node->name + "' of '" + panel->parent()->name + "' still shows behind '" +
                              front->parent()->name + "'");
        speaking.emplace_back(panel, area);
    }
}

static void explainsWhatIsSeen() {
    for (auto* it : Scenes::every<Explains>()) {
        // Up to 3 percent may be covered: of a thing of 200 by 100 that is 600 square units,
        // enough for edges that just meet.
        if (covered(it->thing, {areaOf(it->node())}) > .03f * it->thing.size.x * it->thing.size.y)
            throw Failure("'" + it->node().name + "' of '" + it->node().parent()->name + "' lies on what it tells of");
    }
}

static Rect seenAs(const Drawing::Shown& it) { return it.place.around(it.node->rect()).common(it.clip); }

// What takes the finger on a fifth of what is seen of a button, and can't be seen itself. What fills the screen may: it
// lies there for taps beside a panel.
static const Node* unseenInTheWay(const Node& button, std::span<const Drawing::Shown> shown) {
    constexpr int across = 5;  // so many places are tried on each side of a picture
    const Vec2 screen = Screen::visible();
    const Node* inTheWay = nullptr;
    int tried = 0, taken = 0;
    for (auto it = shown.begin(); it != shown.end(); ++it) {
        const Rect area = seenAs(*it);
        if (!it->seen() || !it->touchable || !isPartOf(it->node, button) || area.size.x * area.size.y < 1) continue;
        for (int i = 0; i < across * across; ++i, ++tried) {
            // The points are the middles of the grid's cells, so none lies on an edge. For i = 7
            // the column is 2 and the row 1, which is 50 percent across and 30 percent up.
            const Vec2 share = Vec2{float(i % across), float(i / across)} + Vec2{.5f, .5f};
            const Vec2 at = area.corner + area.size * share / across;
            const Node* reached = Input::reached(at);
            // No loss when nothing is reached, when a part of the button is, or when it is
            // something that the button itself is part of.
            if (!reached || isPartOf(reached, button) || isPartOf(&button, *reached)) continue;
            // Looks from this picture on, as what is drawn later lies over it. Where the player
            // sees something else on top, the button is plainly covered and not secretly blocked.
            auto hides = [&](auto& other) {
                return other.seen() && seenAs(other).contains(at) && !isPartOf(other.node, button);
            };
            const Vec2 size = areaOf(*reached).size;
            if ((size.x >= screen.x && size.y >= screen.y) || std::any_of(it, shown.end(), hides)) continue;
            ++taken;
            inTheWay = reached;
        }
    }
    // More than a fifth must be lost: of 25 points 5 are still allowed and 6 are not. With nothing
    // tried, 0 > 0 is false.
    return taken * 5 > tried ? inTheWay : nullptr;
}

static void allSeenIsReached() {
    for (auto* button : Scenes::every<Button>())
        if (const Node* unseen = unseenInTheWay(button->node(), inFront()))
            throw Failure("'" + unseen->name + "', which can't be seen, is in the way of '" + button->node().name +
                          "'");
}

// A curtain only darkens what lies behind: words on it need a card of their own where others shine through.
static void wordsStandApart() {
    if (CheckQOR_STORE::IsTester()) return;  // whose figures lie over the game
    auto& shown = Drawing::shown();
    const Vec2 screen = Screen::visible();
    for (auto it = shown.begin(); it != shown.end(); ++it) {
        Rect below = wordsOf(*it);
        // Walks from the words towards the front. A seen picture narrower than the screen that
        // hides more than half of them acts as a card, and what is written over it is fine; so the
        // break must come before the comparison with other words. An empty rectangle ends the walk
        // at once.
        for (auto above = it; ++above != shown.end() && below.size.x * below.size.y > 0;) {
            const Rect area = seenAs(*above);
            if (above->seen() && !dynamic_cast<Label*>(above->graphic) && area.size.x < screen.x)
                if (covered(below, {area}) > .5f * below.size.x * below.size.y) break;
            if (covered(below, {wordsOf(*above)}) > .2f * below.size.x * below.size.y)
                throw Failure("\"" + withoutMarks(above->node->need<Label>().plain()) + "\" lies on \"" +
                              withoutMarks(it->node->need<Label>().plain()) + "\"");
        }
    }
}

static void wordsKeepOffTheRim() {
    constexpr float least = 4;
    for (auto& it : inFront()) {
        const Node* plate = it.node->parent();
        if (!it.onScreen || !plate || !(plate->get<Frame>() || plate->name == "Counter")) continue;
        const Rect words = wordsOf(it), room = areaOf(*plate);
        // Only the left and right margins are measured, and only for words whose middle lies on
        // the plate. On a plate from 0 to 200, words from 3 to 150 leave 3 units and fail.
        if (words.size.x > 0 && room.contains(words.middle()) &&
            std::min(words.corner.x - room.corner.x, room.end().x - words.end().x) < least)
            throw Failure("\"" + withoutMarks(it.node->need<Label>().plain()) + "\" touches the rim of '" +
                          plate->name + "'");
    }
}

// What comes may still be on its way.
static void staysWell(Player& player, std::string (*faultNow)()) {
    // A fault counts only if it is found in four looks, 20 steps apart, so about a second at 60
    // steps to a second. One look without a fault is enough to pass; otherwise the newest fault is
    // reported, not the first.
    std::string fault = faultNow();
    for (int looks = 0; looks < 3 && !fault.empty(); ++looks) {
        player.step(20);
        Drawing::draw();
        fault = faultNow();
    }
    if (!fault.empty()) throw Failure(fault);
}

static void nothingFloatsOnWords() {
    const auto shown = inFront();
    std::vector<const Node*> floats;
    for (auto* floating : Scenes::every<Floating>()) floats.push_back(&floating->node());
    for (auto* banner : Scenes::every<BannerAd>()) floats.push_back(&banner->node());
    for (const Node* floating : floats) {
        // Faint pictures don't count, so something that is fading in or out isn't blamed for what
        // it covers.
        auto isOwn = [&](auto& it) { return it.seen() && it.alpha > .5f && isPartOf(it.node, *floating); };
        const auto first = std::ranges::find_if(shown, isOwn);
        // Only words drawn before the floating thing's first picture can lie under it. If nothing
        // of it is seen, first is the end and the walk doesn't begin.
        for (auto it = shown.begin(); it < first && first != shown.end(); ++it) {
            const Rect place = wordsOf(*it);
            for (auto own = first; own != shown.end(); ++own)
                if (isOwn(*own) && covered(place, {seenAs(*own)}) > .1f * place.size.x * place.size.y)
                    throw Failure("'" + floating->name + "' lies on \"" +
                                  withoutMarks(it->node->need<Label>().plain()) + "\"");
        }
    }
}

// The first six checks judge this very moment and the first fault ends them; only coveredThing
// gets time to settle. A script that expects movement puts 'until' before the word.
static void uncovered(Player& player, const Line&) {
    onePanelSpeaks();
    explainsWhatIsSeen();
    allSeenIsReached();
    wordsStandApart();
    wordsKeepOffTheRim();
    nothingFloatsOnWords();
    staysWell(player, coveredThing);
}

// The picture is written before anything is judged, so a failed check still leaves it to look at.
// Each shot is therefore also a check of the whole screen.
static void shot(Player& player, const Line& line) {
    Drawing::waitForPictures();
    Drawing::draw();
    const std::vector<uint32_t> pixels = Drawing::pixels();
    if (!Drawing::save(line.word(1), pixels)) throw Failure("can't write the picture");
    if (std::ranges::count(pixels, pixels.front()) == std::ssize(pixels))
        throw Failure("all of the screen has one colour");
    uncovered(player, line);
    staysWell(player, illegibleWords);
}

static void heard(Player&, const Line& line) {
    if (!std::ranges::count(Audio::begun(), line.word(1))) throw Failure("I haven't heard it");
}
static void sounds(Player&, const Line&) {
    std::map<std::string, int> counts;
    for (auto& clip : Audio::begun()) ++counts[clip];
    for (auto& [clip, count] : counts) std::printf("%4d  %s\n", count, clip.c_str());
}

// 'wait 1.5' makes 90 steps, sixty to a second, and so measures the game's time, while 'until'
// measures real time.
static const Word eyeWords[] = {
    {"uncovered", uncovered},
    {"places", places},
    {"wait", [](Player& player, const Line& line) { player.step(int(std::lround(line.amount(1) * 60))); }},
    {"until", waitFor},
    {"see", see},
    {"gone", gone},
    {"scene", scene},
    {"shot", shot},
    {"heard", heard},
    {"sounds", sounds},
    {"tree", [](Player&, const Line&) { printTree(Scenes::all(), 0); }},
};

}  // namespace script
