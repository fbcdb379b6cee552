/*
 * Finds the next tap by working back from a goal, which is a dish code or a state of a stove or
 * plate. The constructor groups the places that deeds act on into rows. For a row and a goal,
 * route tabulates the steps once, begin reserves the place nearest to the goal, and advance
 * chooses the best tap for it, turning through fetchFood to the stoves that feed it. Reservations
 * are shared in taken_, so a new search has to clear it first, while routes stay valid for the
 * plan's whole life.
 */
#include "kitchen/aids/cooks_plan.h"

#include <algorithm>

#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/heat_fryer.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/game_controller.h"

using kitchen::Way;

static CookTimerScript* timerOf(const Animator& place) { return place.node().below<CookTimerScript>(); }
static bool isBurnt(const Animator& place) { return timerOf(place) && timerOf(place)->IsBurned; }
static bool isServed(const Animator& place) { return place.node().get<MoveToDestinationItem>(); }
static bool isStove(const Animator& place) { return place.node().find("timer"); }
static bool mayBurn() {
    const GameController& level = *GameController::instance;
    return !level.hasRule(SpecialConstraint::NO_BURN) || level.NoBurnBooster;
}
static bool mayThrowAway() { return !GameController::instance->hasRule(SpecialConstraint::NO_DUSTBIN); }
static CooksPlan::Tap throwAway(Node& thing) {
    return {&thing, CooksPlan::tidying, MoveToDustbinTouchMode::TouchCount};
}

// Food in automatic machines counts only on request: forOrders leaves it out when it looks for a
// standstill, isWaste includes it.
static bool isAnythingCooking(Node& kitchen, bool inMachines = false) {
    return std::ranges::any_of(kitchen.allBelow<CookTimerScript>(), [inMachines](auto* timer) {
        return (inMachines || !timer->IsAutoMachineItem) && !timer->IsBurned &&
               timer->CookState != CookTimerScript::Burn;
    });
}

static void keepBetter(CooksPlan::Choice& best, const CooksPlan::Choice& other) {
    // Of equal worth the earlier one stays, so the order of the calls decides: the more urgent
    // customer wins.
    if (other && (!best || other->worth > best->worth)) best = other;
}

// The dishes that customers wait for, the most urgent first.
static std::vector<std::string> wanted() {
    std::vector<CustomerMaster*> customers;
    for (Node* waiting : Scenes::tagged("ActiveCustomer")) customers.push_back(&waiting->need<CustomerMaster>());
    std::ranges::stable_sort(customers, {}, &CustomerMaster::MyFillAmount);
    std::vector<std::string> codes;
    // A dish that two customers want is listed twice, and so gets two plates reserved.
    for (auto* customer : customers)
        for (Node* dish : customer->FoodItemContainer->GetItemHolders()) codes.push_back(dish->tag);
    return codes;
}

CooksPlan::CooksPlan(Node& kitchen) : kitchen_(kitchen), deeds_(deedsIn(kitchen)) {
    // Must come before the rows are built, since these keep pointers to the deeds that a later
    // change of the list would leave dangling.
    std::erase_if(deeds_, [](const Deed& deed) { return deed.tapped && !deed.tapped->active(); });
    for (const Deed& deed : deeds_) {
        if (deed.onto.empty()) continue;
        // A deed joins the row that holds its first place. The row keeps the places of the deed
        // that founded it.
        Row* row = rowOf(*deed.onto.front());
        (row ? *row : rows_.emplace_back(deed.onto)).deeds.push_back(&deed);
    }
}

bool CooksPlan::isWaste(const Node& thing) const {
    auto* timer = thing.below<CookTimerScript>();
    return (timer && timer->IsBurned) || !isAnythingCooking(kitchen_, true);
}

// The first round with an answer wins: deeds that are due, then food that must leave its stove,
// then orders, and last tidying and cooking ahead.
CooksPlan::Choice CooksPlan::next(bool cooksAhead) {
    if (Choice tap = chores([](auto&) { return true; })) return tap;
    auto timers = kitchen_.allBelow<CookTimerScript>();
    std::ranges::stable_sort(timers, {}, [](auto* timer) { return timer->RedFiller->fillAmount(); });
    for (auto* timer : timers) {
        // An attempt for the stove before may have reserved a plate without finding a tap.
        taken_.clear();
        if (!timer->canBurn() || timer->IsBurned) continue;
        Animator& stove = *timer->node().parent()->above<Animator>();
        // Where food may burn, it can wait on the stove for its order until the last moment. Under
        // the no-burn rule it is taken off as soon as it is cooked.
        if (!(mayBurn() ? timer->isAboutToBurn() : kitchen::isCooked(stove))) continue;
        if (Choice tap = takeOff(stove, true)) return tap;
    }
    taken_.clear();
    if (Choice tap = forOrders(wanted())) return tap;
    return meanwhile(cooksAhead);
}

CooksPlan::Choice CooksPlan::chores(const std::function<bool(const Node&)>& counts) const {
    // A deed with isDue must have something to tap, as `counts` gets it unchecked.
    for (const Deed& deed : deeds_)
        if (deed.isDue && counts(*deed.tapped) && deed.isDue()) return Tap{deed.tapped.get(), serving};
    return {};
}

// ------------------------------------------------------------------ The way to a goal

CooksPlan::Row* CooksPlan::rowOf(const Animator& place) {
    auto row = std::ranges::find_if(rows_, [&](const Row& row) { return contains(row.places, place); });
    return row == rows_.end() ? nullptr : &*row;
}

const CooksPlan::Route& CooksPlan::route(Row& row, const Goal& goal) {
    // Goes back from the goal in rounds, and only if this goal is new to the row. Round 1 collects
    // the states that one tap brings to the goal, round 2 those that lead to a state of round 1,
    // until a round adds none. With ways from Idle to A and from A to the goal, A gets 1 left and
    // Idle 2, and the third round ends it. As try_emplace keeps the first entry, each state has
    // its shortest way.
    auto [known, isNew] = row.routes.try_emplace(goal);
    Route& route = known->second;
    for (int left = 1; isNew; ++left) {
        isNew = false;
        auto leadsOn = [&](const Way& way) {
            // A goal without a state is a dish, which is told by the code that a way results in.
            if (left == 1) return goal.state.empty() ? way.code == goal.code : way.to == goal.state;
            return route.contains(way.to) && route.at(way.to).left == left - 1;
        };
        for (const Deed* deed : row.deeds)
            for (const Way& way : deed->ways)
                if (!way.byAccident && leadsOn(way))
                    for (const std::string& state : way.from)
                        isNew |= route.try_emplace(state, Step{deed, &way, left}).second;
    }
    return route;
}

bool CooksPlan::isFree(const Animator& place) const {
    return place.node().active() && !taken_.contains(&place) && !kitchen::flies(place) && !isBurnt(place) &&
           !kitchen::isTakenByOther(place);
}

template <class Goal>
static bool reached(const Animator& place, const Goal& goal) {
    // A dish is told by the name of its node, which counts only once the place has left Idle. A
    // goal of a state is also met in Burn while the food still passes as cooked.
    if (goal.state.empty()) return !place.in("Idle") && place.node().name == goal.code;
    return place.in(goal.state) || (place.in("Burn") && kitchen::isCooked(place));
}

// Takes the place that is nearest to the goal.
CooksPlan::Job CooksPlan::begin(Row& row, const Goal& goal, const Places& among) {
    const Route& way = route(row, goal);
    Job job{&row, goal, nullptr};
    int least = 0;
    for (auto& place : among) {
        bool there = reached(*place, goal);
        if (!isFree(*place) || (!there && !way.contains(place->state()))) continue;
        bool cooking = timerOf(*place) && !kitchen::isCooked(*place);
        // Taps weigh double, so cooking only breaks a tie: one tap away and still cooking makes 3,
        // two taps away and cooked makes 4, and the first is taken. Among equals the earlier place
        // stays.
        int left = 2 * (there ? 0 : way.at(place->state()).left) + cooking;
        if (!job.place || left < least) job.place = place.get(), least = left;
    }
    // Without a free place the job is returned all the same, so that advance can prepare food for
    // a plate to come.
    if (job.place) taken_.emplace(job.place, job);
    return job;
}

// The tap for its next step, or one that prepares the food for any step to come.
CooksPlan::Choice CooksPlan::advance(const Job& job) {
    if (job.place && reached(*job.place, job.goal)) return {};
    const Route& way = route(*job.row, job.goal);
    // A job without a place is planned as if an empty one stood ready.
    auto step = way.find(job.place ? job.place->state() : "Idle");
    Choice best;
    // Follows the route to its end, but only the first step can be tapped; for later ones just
    // their food is prepared. The worth decides between them: starting a stove for a later step
    // (2) goes before a topping now (1).
    for (bool first = true; step != way.end(); first = false) {
        Animator* food = nullptr;
        // What is cooked ahead of its turn would wait on the stove.
        if (first || mayBurn()) keepBetter(best, fetchFood(job, step->second, food));
        const bool isReady = food || step->second.deed->from.empty();
        if (first && job.place && isReady) keepBetter(best, tapFor(job, step->second, food));
        // Where nothing may burn, no food is cooked before it has a plate.
        if (first && !job.place && (isReady || !mayBurn())) keepBetter(best, makeRoom(*job.row));
        // The last step must end the loop, as the state it leads to need not be in the route.
        step = step->second.left == 1 ? way.end() : way.find(step->second.way->to);
    }
    return best;
}

static bool leadsAlike(const Deed& deed, const Way& way) {
    // Deeds that bring about the same change can stand in for each other: fetchFood looks at the
    // stoves of all of them, and tapFor taps the one that has its food.
    return std::ranges::any_of(deed.ways, [&](const Way& other) {
        return other.from == way.from && other.to == way.to && other.code == way.code;
    });
}

// Takes the stove or plate from which a step will have its food; `food` is that once it is ready.
CooksPlan::Choice CooksPlan::fetchFood(const Job& job, const Step& step, Animator*& food) {
    Row* row = step.deed->from.empty() ? nullptr : rowOf(*step.deed->from.front());
    if (!row) return {};
    Places among;
    for (const Deed* deed : job.row->deeds)
        if (leadsAlike(*deed, *step.way)) among.insert(among.end(), deed->from.begin(), deed->from.end());
    // Alike deeds may draw on stoves of another row, for which this row's route says nothing.
    std::erase_if(among, [&](auto& place) { return !contains(row->places, *place); });
    Job fetching = begin(*row, {.state = step.deed->holding}, among);
    if (fetching.place && reached(*fetching.place, fetching.goal)) {
        // Food that is on its stove but not yet cooked leaves `food` empty: there is nothing to
        // tap, only to wait.
        if (!timerOf(*fetching.place) || kitchen::isCooked(*fetching.place)) food = fetching.place;
        return {};
    }
    // Cooked food that finds no plate would burn: the plates must be served before more is cooked.
    bool crowded =
        !job.place && (!mayBurn() || std::ranges::any_of(among, [](auto& stove) { return kitchen::isCooked(*stove); }));
    // Goes one link back in the chain: the stove becomes a job of its own, whose food may again
    // come from elsewhere.
    return fetching.place && !crowded ? advance(fetching) : Choice{};
}

CooksPlan::Choice CooksPlan::tapFor(const Job& job, const Step& step, Animator* food) {
    for (const Deed* deed : job.row->deeds) {
        if (!deed->tapped || !leadsAlike(*deed, *step.way)) continue;
        if (!deed->from.empty() && !(food && contains(deed->from, *food))) continue;
        Animator* target = deed->target();
        // The tap lands where the deed puts it, not necessarily on the job's place. That is fine
        // if both are in the same state, or if the other place takes no harm. The job must have a
        // place here.
        if (!target || (target->state() != job.place->state() && spoils(*deed, *target))) continue;
        bool starts = isStove(*target) || step.way->to == "ItemInPlate";
        return Tap{deed->tapped.get(), food && isStove(*food) ? takingOff : starts ? starting : adding};
    }
    return {};
}

// Food lands on the first place that takes it. One that stands in the way gets it, unless an order needs it otherwise.
bool CooksPlan::spoils(const Deed& deed, Animator& place) {
    if (kitchen::flies(place)) return true;
    auto job = taken_.find(&place);
    const Way* way = kitchen::wayOn(deed.ways, place);
    // A place that no order has reserved cannot be spoilt, nor one that the tap leaves as it is.
    if (job == taken_.end() || !way) return false;
    const Goal& goal = job->second.goal;
    if (reached(place, goal)) return true;
    // For a reserved plate the tap is harmless if it completes the very dish, or leads to a state
    // from which the route still goes on to it.
    return !(goal.state.empty() && way->code == goal.code) && !route(*job->second.row, goal).contains(way->to);
}

// Leftovers that keep an order from its plate, or from its topping.
CooksPlan::Choice CooksPlan::makeRoom(const Row& row) const {
    if (!mayThrowAway()) return {};
    for (auto& plate : row.places) {
        bool stays = plate->in("Idle") || plate->in("ItemInPlate") || plate->in("ItemMakingInPlate") ||
                     plate->node().above<NonAutoFryerController>();
        // Plates reserved in this search are not free, so orders have to begin their jobs before
        // this is called.
        if (isServed(*plate) && isFree(*plate) && !stays) return throwAway(plate->node());
    }
    return {};
}

// ------------------------------------------------------------------ Orders

CooksPlan::Row* CooksPlan::platesFor(const Goal& dish) {
    // The first place speaks for its row. A dish to which no route leads from an empty plate has
    // no row, and forOrders passes over it.
    auto makes = [&](Row& row) { return isServed(*row.places.front()) && route(row, dish).contains("Idle"); };
    auto row = std::ranges::find_if(rows_, makes);
    return row == rows_.end() ? nullptr : &*row;
}

CooksPlan::Choice CooksPlan::towards(const std::string& code) {
    taken_.clear();
    return forOrders({code});
}

bool CooksPlan::helps(const Node& tapped, const std::string& code) {
    const Goal dish{.code = code};
    Row* plates = platesFor(dish);
    return plates && std::ranges::any_of(deeds_, [&](const Deed& deed) {
               if (deed.tapped.get() != &tapped || !deed.isPossible()) return false;
               const Animator& place = *deed.target();
               const Way* way = kitchen::wayOn(deed.ways, place);
               // A tap on another row, such as a stove, counts as help without asking which dish
               // its food is for.
               if (!contains(plates->places, place)) return true;
               return way && (way->code == code || route(*plates, dish).contains(way->to));
           });
}

CooksPlan::Choice CooksPlan::forOrders(const std::vector<std::string>& codes) {
    std::vector<Job> jobs;
    // All orders reserve their plates before any is advanced, the most urgent first. Otherwise the
    // food fetched for one could claim a place that a later one needs.
    for (const std::string& code : codes)
        if (Row* row = platesFor({.code = code})) jobs.push_back(begin(*row, {.code = code}, row->places));
    const auto plates = taken_;
    Choice best;
    for (const Job& job : jobs)
        keepBetter(best, job.place && reached(*job.place, job.goal) ? Tap{&servedBy(job.place->node()), serving}
                                                                    : advance(job));
    // While something cooks, having no tap just means waiting.
    if (best || isAnythingCooking(kitchen_)) return best;

    // A standstill: one order may hold the food that another needs, whose plate is in its way. So none holds any.
    for (const Job& job : jobs) {
        // Keeps the plates and gives back the food that the first pass or the try before had
        // reserved.
        taken_ = plates;
        if (Choice tap = job.place ? advance(job) : Choice{}) return tap;
    }
    return {};
}

// ------------------------------------------------------------------ Food that nobody has ordered

// Gets cooked food onto a plate, which may need its base or to be cleared first.
CooksPlan::Choice CooksPlan::takeOff(Animator& stove, bool anywhere) {
    for (const Deed& deed : deeds_) {
        if (!contains(deed.from, stove) || deed.food() != &stove) continue;
        Animator* plate = deed.target();
        if (const Way* way = plate ? kitchen::wayOn(deed.ways, *plate) : nullptr; way && anywhere) {
            const std::vector<std::string> orders = wanted();
            // Matters when food is about to burn: if the plate holds a dish that is ordered and
            // the food would turn it into one that is not, the dish is served first and the plate
            // is free for the next tap.
            const bool isReady = std::ranges::count(orders, plate->node().name);
            if (isReady && !std::ranges::count(orders, way->code)) return Tap{&servedBy(plate->node()), serving};
        }
        // To save food from burning, even a plate meant for another order is used.
        if (plate && !kitchen::flies(*plate) && (anywhere || !spoils(deed, *plate)))
            return Tap{deed.tapped.get(), takingOff};
        Row& row = *rowOf(*deed.onto.front());
        // No plate takes the food as it is, so one is brought to the state from which the deed's
        // first way starts, such as having its base.
        const Job base = begin(row, {.state = deed.ways.front().from.front()}, row.places);
        if (base.place) return base.goal.state == "Idle" ? Choice{} : advance(base);
        return anywhere ? Choice{} : makeRoom(row);
    }
    return {};
}

// When no order can be advanced: tidy up, and cook one dish ahead.
CooksPlan::Choice CooksPlan::meanwhile(bool cooksAhead) {
    // The reservations of forOrders still stand, so what is kept for an order is not touched here.
    for (Row& row : rows_) {
        for (auto& stove : row.places)
            if (Choice tap = isFree(*stove) && kitchen::isCooked(*stove) ? takeOff(*stove, false) : Choice{})
                return tap;
        if (Choice tap = cooksAhead ? cookAhead(row) : Choice{}) return tap;
    }
    // Burnt food goes last, and stays where nothing may be thrown away.
    for (auto* timer : kitchen_.allBelow<CookTimerScript>())
        if (timer->IsBurned && mayThrowAway()) return throwAway(timer->node().above<InputButton>()->node());
    return {};
}

// Only food that every dish of its plates begins with.
CooksPlan::Choice CooksPlan::cookAhead(Row& stoves) {
    const Animator& stove = *stoves.places.front();
    auto off = std::ranges::find_if(deeds_, [&](const Deed& deed) { return contains(deed.from, stove); });
    // Food with more than one way onto a plate is left alone, as it would settle the dish before
    // anyone has ordered it.
    if (!isStove(stove) || stove.node().get<kitchen::SharedPlace>() || off == deeds_.end() || off->ways.size() > 1)
        return {};
    Row& plates = *rowOf(*off->onto.front());
    // The goal is a plate that already has the food, not the stove. So a plate is reserved first,
    // nothing is cooked without one, and advance finds the stove by itself.
    const Job job = begin(plates, {.state = off->ways.front().to}, plates.places);
    return job.place ? advance(job) : Choice{};
}
