/*
 * Draws the car race: the board with its track, lanes, trophies and claim button, the screen where
 * a won trophy is opened, and the player's card in the hint. addBoard puts the track together and
 * gives each lane the progress from the earlier list, so that a car drives from there to where it
 * is now. What stands below the track depends on isOver_, hasClaimRewardAvailable and the player's
 * own place and arrival. The claim button only leads to openTrophy; the prize is paid by the tap
 * on the trophy there.
 */
#include "team_events/car_race/car_race.h"

#include "core/services/tester_mode.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "shell/popups/info_popups.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"

static const std::string art = "events/car_race/";
// In the track's own units: startX belongs to progress 0 and finishX to the goal. Lanes go
// downwards by seat, so seats 0, 1 and 2 lie at 84, 18 and -48.
static constexpr float startX = -236, finishX = 366, firstLaneY = 84, laneHeight = 66;

// Squashed, stretched and back.
static Sequence wobble(Node& node, float pause) {
    // Takes .47 s after the pause. The sequence is returned so that a caller can add to its end,
    // as showPrizeOf does with a wait and a fade.
    Sequence moves = sequence();
    moves.wait(pause)
        .append(tween::scale(node, {1.1f, .85f}, .16f))
        .append(tween::scale(node, {.85f, 1.2f}, .16f))
        .append(tween::scale(node, 1, .15f))
        .real();
    return moves;
}

// From 1. Its lid is the part "Lid".
static Node& addTrophy(Node& parent, int place, Vec2 at, float scale) {
    // The name with its number is how showPrizeOf finds the trophy on the track, and the pictures
    // are numbered by place in the same way.
    Node& trophy = parent.add("Trophy" + std::to_string(place), at, {200, 250});
    trophy.setScale(scale);
    addPicture(trophy, art + "lid" + std::to_string(place), {0, 92}).node().name = "Lid";
    addPicture(trophy, art + "cup" + std::to_string(place), {0, -24});
    addLabel(trophy, std::to_string(place), style::heading(56), {0, 14}, {70, 70});
    return trophy;
}

// ------------------------------------------------------------------ The track

void CarRace_PlayAreaPopup::addLane(Node& track, size_t seat, int progressBefore) {
    // The seat, not the place, picks the lane and the car's picture (seat 0 drives "car1"), so
    // overtaking changes neither.
    const Racer& racer = race.racers()[seat];
    const LBUserDetail user = asUser(racer);
    const int progress = race.progress(racer);
    Node& lane = track.add("Lane", {0, firstLaneY - laneHeight * float(seat)});

    Node& card = addFrame(lane, racer.isPlayer() ? "card_green" : "card_white", {-394, 0}, {184, 62});
    addPortrait(card, user, {-60, 1}, 54, board_);
    TextStyle type = style::left(style::body(21));
    type.wrap = false;
    addLabel(card, shownName(user), type, {28, 2}, {112, 30});
    addPace(card, paceOf(racer), {60, -20});

    // With a goal of 15 and 602 units of track, 5 levels give -236 + 602 / 3, about -35. The goal
    // is made a float because 5 / 15 in integers would be 0.
    auto placeOf = [goal = float(race.rules.goal)](int levels) { return lerp(startX, finishX, float(levels) / goal); };
    Node& car = lane.add(racer.isPlayer() ? "YourCar" : "Car", {placeOf(progressBefore), 2});
    Node& fumes = car.add("Fumes", {-54, -10});
    // The body is a node of its own: it bobs up and down while the car around it moves along the
    // lane, and the fumes don't bob with it.
    Node& body = addPicture(car, art + "car" + std::to_string(seat + 1), {}).node();
    body.attach<KeptClear>();
    addLabel(body, std::to_string(progress), style::onPaper(20), {-3, -4}, {34, 26});
    tween::moveY(body, 1.5f, .14f + .01f * float(seat)).loop(-1, true).real();
    // The drive takes 1.5 s however many levels were won, and the exhaust puffs only until it
    // ends. The number on the car shows the new progress from the start.
    if (progress > progressBefore) {
        auto& puffs = fumes.attach<Particles>("exhaust");
        tween::moveX(car, placeOf(progress), 1.5f).ease(Ease::linear).delay(.3f).real().done([&puffs] {
            puffs.stop();
        });
    }

    // Racers who are equally far share a place, so without the test for progress a race in which
    // nobody has won a level could hand out medals.
    if (racer.Rank > int(race.prizes().size()) || progress < 1) return;
    if (racer.isPlayer()) addRays(lane, {456, 0}, 100);
    Node& medal = addPlace(lane, racer.Rank, {456, 0}, 56);
    makeTappable(medal, [&medal, prize = race.prizes()[size_t(racer.Rank - 1)]] {
        RewardPopController::ViewRewardsInfo(prize, medal, CommonRewardPop::Right);
    });
}

void CarRace_PlayAreaPopup::showPrizeOf(int place, Node& track) {
    // One preview at a time: taps do nothing until the last one has been destroyed at the end of
    // its sequence.
    if (track.find("Preview")) return;
    const std::string headers[] = {words("First place will get these rewards!"),
                                   words("Second place will get these rewards!"),
                                   words("Third place will get these rewards!")};
    const Node& trophy = track.at("Trophy" + std::to_string(place));
    const auto& prize = race.prizes()[size_t(place - 1)];
    // 88 units for each reward and 20 to spare, but no less than the header needs: three rewards
    // give 284 and so 290, four give 372.
    const float width = std::max(290.f, 88 * float(prize.size()) + 20);
    Node& preview = addFrame(track, "card_white", {trophy.position().x, 30}, {width, 176});
    preview.name = "Preview";
    preview.attach<Floating>();
    // The frame has to be in its final position before pointAt aims it at the trophy.
    preview.setWorldPosition(freePlace(areaOf(preview), areaOf(track), withinReach(preview)).middle());
    pointAt(preview, trophy.worldPosition());
    addLabel(preview, headers[place - 1], style::body(22), {0, 48}, {266, 56});
    for (size_t i = 0; i < prize.size(); ++i)
        addReward(preview, prize[i], {88 * (float(i) - float(prize.size() - 1) / 2), -20}, 62);
    preview.attach<Group>().alpha = 0;
    tween::fade(preview, 1, .16f).real();
    // Gone after about 1.4 s: .47 of wobbling, .8 of waiting and .16 of shrinking.
    wobble(preview, 0)
        .wait(.8f)
        .append(tween::scale(preview, 0, .16f))
        .join(tween::fade(preview, 0, .16f))
        .done([&preview] { preview.destroy(); });
}

void CarRace_PlayAreaPopup::addClaim(Node& panel) {
    const int place = race.player().Rank;
    Node& holder = panel.add("Claim", {0, -254});
    // This case comes first, so the grey "Claimed" further down is seen only while the race still
    // goes on for others.
    if (isOver_ && !hasClaimRewardAvailable) {
        const bool goesOn = check->hasNext();
        addAction(holder, "NextRace", goesOn ? words("Start") : words("Finished"), goesOn ? "green" : "grey", {},
                  {260, 80}, [this](Button&) { beginNext(); });
        return;
    }
    // A good place in mid-race isn't enough: without a FinishedDate the player hasn't arrived, and
    // the holder stays empty.
    if (place > int(race.prizes().size()) || !race.player().FinishedDate) return;
    const bool owed = hasClaimRewardAvailable;
    Button& button = addAction(holder, "ClaimPrize", owed ? words("Claim") : words("Claimed"), owed ? "green" : "grey",
                               {}, {260, 80}, [this](Button&) { openTrophy(); });
    button.interactable = owed;
    addTrophy(holder, place, {-138, 12}, .36f);
    addPlace(holder, place, {134, 4}, 58);
    wobble(holder, 1);
}

void CarRace_PlayAreaPopup::addBoard(Node& panel, const std::vector<Racer>& before) {
    Node& track = addBackdrop(panel, art + "track", {0, 8});
    track.name = "Scene";
    Node& sign = addFrame(track, "card_cream", {-130, 196}, {600, 48});
    sign.attach<KeptClear>();
    const bool lost = race.player().Rank > int(race.prizes().size());
    // The order matters: an owed prize is announced even while the race is running, because it can
    // be claimed on arrival. Only then do the invitation and the two results follow.
    const std::string caption = !race.GetIsNewRecord() || hasClaimRewardAvailable
                                    ? captionWhenOver(hasClaimRewardAvailable)
                                : !isOver_ ? words(look.invitation)
                                : lost     ? words("You Lost! Better luck next time!")
                                           : words("Finished");
    addLabel(sign, caption, style::body(22), {0, 2}, {570, 34});
    addBadge(track, "1", {-172, 126}, "green");
    addBadge(track, std::to_string(race.rules.goal), {308, 126}, "green");

    constexpr Vec2 steps[] = {{392, 194}, {330, 182}, {452, 176}};
    // Bounded by the podium because there are three steps and three headers, and by the prizes
    // because showPrizeOf takes one by its place.
    for (int place = 1; place <= std::min(CarRaceController::podium, int(race.prizes().size())); ++place) {
        Node& trophy = addTrophy(track, place, steps[place - 1], .27f);
        makeTappable(trophy, [this, place, &track] { showPrizeOf(place, track); });
    }
    // Matched by UserID, so the earlier list may have another order, but it must hold each racer
    // of this race.
    for (size_t seat = 0; seat < race.racers().size(); ++seat)
        addLane(track, seat, race.progress(*std::ranges::find(before, race.racers()[seat].UserID, &Racer::UserID)));

    check->eventTimer->showCountdownOn(addCountdown(panel, {-394, -254}));
    addClaim(panel);
    if (CheckQOR_STORE::IsTester())
        addLabel(panel, withNumbers("BaseTime: {0} s", {race.record->BaseTime}), style::caption(), {380, -254},
                 {200, 26});
}

// ------------------------------------------------------------------ The trophy and the hint

void CarRace_PlayAreaPopup::openTrophy() {
    Node& screen = *trophy_->MyPanel;
    screen.destroyChildren();
    trophy_->OpenPanel();
    addDimmer(screen);  // a second one: the board behind goes
    Node& light = addRays(screen, {0, 130}, 560);
    light.setActive(false);
    Node& holder = screen.add("Holder", {0, 10});
    auto& lid = addTrophy(holder, race.player().Rank, {}, 1.5f)
                    .attach<Animator>(ClipSet::load(art + "moves"), "TopPartIdle", Clock::real);
    wobble(holder, 1);
    Node& anywhere = screen.add("OpenTrophy");
    anywhere.stretch();
    Node& prompt = addLabel(anywhere, words("Tap to open"), style::heading(36), {0, -240}, {600, 50}).node();
    makeTappable(anywhere, [this, &light, &lid, &prompt] {
        // If pay refuses, nothing on the screen changes, and the trophy can be tapped again.
        if (!pay(.9f)) return;
        lid.play("OpenTopPart");
        light.setActive(true);
        prompt.setActive(false);
        playSound("daily_reward_collect_spk");
    });
}

// A signed-in player finds their own card below the steps.
void CarRace_PlayAreaPopup::showHint() {
    HintInfo& hint = check->showHint();
    if (!isSignedInAndLoaded()) return;
    Node& card = addFrame(*hint.hintParent, "card_gold", {0, -229}, {340, 48});
    card.attach<Group>().touchable = false;
    addPortrait(card, CurrentUser::User(), {-136, 1}, 40);
    addLabel(card, shownName(CurrentUser::User()), style::left(style::body(22)), {-20, 2}, {160, 30});
    // Asked once now and then handed to keepTrue, so that a race ending while the hint is open
    // takes away the standing but leaves the picture and name.
    auto isRacing = [this] { return race.record && race.GetIsNewRecord(); };
    if (!isRacing()) return;
    Node& standing = card.add("Standing");
    addLabel(standing, std::to_string(race.progress(race.player())), style::amount(26), {86, 2}, {44, 32});
    if (const int place = race.player().Rank; place >= 1 && place <= CarRaceController::podium)
        addPlace(standing, place, {136, 1}, 40);
    keepTrue(standing, isRacing, [&standing] { standing.destroy(); });
}
