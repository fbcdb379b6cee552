// A camp by a water hole. The corn grill gives cobs for as long as it is hot, and these take a fish or a sausage. Pies
// and buns from one oven take fruit and mango cream. One basket feeds three juicers; when it is empty, a bell calls the
// elephant who brings more.
#include <algorithm>
#include <array>

#include "kitchen/kitchen_builder.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/topping_station.h"
#include "kitchen/taps/tap_words.h"
#include "level/game_controller.h"
#include "platform/draw/draw.h"
#include "shell/popups/open_popups.h"

namespace {

// Drives the camp's corn grill, drinks, fruit basket and elephant by hand-written methods, and its
// pastries and cob toppings by rows of state changes. A tap on the basket spends one serving to
// start the juicers whose glasses are empty, and the serving that empties it sets the bell
// bouncing. A tap on the bell then sends the elephant, and the routine at its stop refills the
// basket, which makes the next round possible. The grill's bar and the elephant's walk advance
// frame by frame, while furnish attaches the juicers that the basket later finds by name.
constexpr float sceneUnit = 64;

// In the order of the glasses, and of the places in the drink storage.
struct Drink {
    // The code doubles as the name of a glass's node while it holds this drink; the other two are
    // names of nodes in the scene.
    const char *code, *juicer, *sign;
};
constexpr std::array<Drink, 3> drinks{
    {{"2", "CherryJuicer", "CherrySign"}, {"21", "OrangeJuicer", "OrangeSign"}, {"22", "KiviJuicer", "KiviSign"}}};
// These values index the drinks array, so both have to keep the same order.
enum { cherry, orange, kiwi };

}  // namespace

// Tapped objects have a router of their own, and the fields matter on only some of them: the
// basket's router holds the servings and IsBellBounce, the bell's holds the two walking flags.
class Truck41ClickScript : public TapRouter {
  public:
    // The values index the looks in enter, so a new state needs a look at the same place.
    enum class PanState { Idle, Making, Ready };
    PanState _PanState = PanState::Idle;  // on the corn grill's router
    int ServingCount = 0;                 // on the basket's
    // 96 units a second, for the elephant.
    static constexpr float Speed = 1.5f * sceneUnit;

    void onStart() override {
        TapRouter::onStart();
        if (ThisObjectName == "FriutStorage") ServingCount = node().need<Item>().TotalServing;
        if (ThisObjectName == "PieOven") {  // the oven itself sees to the pies' plates, which come first
            // Needs at least three plates in the list; the last three are the buns'.
            auto BunPlates = std::span(AutoMachineScript->PlatesForUnlock).last(3);
            kitchen::switchOn(BunPlates, AutoMachineScript->Machine->need<Item>().TotalServing);
        }
    }
    void onFrame() override {
        if (_PanState != PanState::Idle) runProcessBar();
        if (IsMoveStart || IsMoveEnd) MoveElePhant();
    }

    void CornPan();
    void DrinkPlateStorage();
    void FruiteBasketClick();
    void Bellclick();

    Truck41ClickScript& basket() const { return thing("FriutStorage").need<Truck41ClickScript>(); }
    // Takes an index into drinks, and works only once addJuicer has attached the machine to that
    // node.
    Multiple_Auto& juicer(size_t drink) const { return thing(drinks[drink].juicer).need<Multiple_Auto>(); }
    bool juicersRest() const {
        return std::ranges::all_of(std::array{cherry, orange, kiwi},
                                   [this](size_t drink) { return juicer(drink).MachineAnim->in("Idle"); });
    }

  private:
    void runProcessBar();
    void enter(PanState state);
    void cornInPlate() const;

    bool CallMautiAuto() const;
    void showSign(size_t started) const;
    void FruitBasketObject() const;
    void Ringbells();
    void MoveElePhant();
    bool walkTo(const char* waypoint) const;
    Routine ReasetBasket();
    Node& fruit(int index) const { return *node().findBelow("Fruit" + std::to_string(index)); }

    // Seconds: it climbs from 0 while the corn cooks, then falls from BurnTime while the grill is
    // hot.
    float CurruntProcessTime = 0;
    bool IsBellBounce = false, IsMoveStart = false, IsMoveEnd = false;
};
using Router = Truck41ClickScript;

// ------------------------------------------------------------------ The corn grill

void Router::CornPan() {
    kitchen::play("CommonTap");
    NonAutoScript->TempFryer = node();
    // A cold grill starts here, and with the booster it is Ready at once. The check below is not
    // an else, so that same tap also serves a cob. A tap while the corn cooks only makes a sound.
    if (_PanState == PanState::Idle) {
        kitchen::play(NonAutoScript->FryerSound);
        enter(GameController::instance->InstaCookBooster ? PanState::Ready : PanState::Making);
    }
    if (_PanState == PanState::Ready) cornInPlate();
}

// The state changes only here, so that the look, the sound, the clock and the icons stay in step
// with it.
void Router::enter(PanState state) {
    static constexpr const char* looks[] = {"Idle", "Making1", "Making2"};
    _PanState = state;
    if (state == PanState::Ready)
        for (auto& clip : NonAutoScript->FryerSound) kitchen::stop(clip);
    // Ready starts with a full bar that drains; the other states start from nothing.
    CurruntProcessTime = state == PanState::Ready ? float(NonAutoScript->CookingMachineData->BurnTime) : 0;
    node().need<Animator>().play(looks[int(state)]);
    thing("CoolIcone").setActive(state == PanState::Idle);
    thing("Proceessobj").setActive(state != PanState::Idle);
    thing("Proceesbar").setActive(state != PanState::Idle);
}

// The bar fills while the corn cooks, and drains while the grill is hot. In a lesson it stays hot until the corn is
// taken.
void Router::runProcessBar() {
    auto& popups = OpenPopupContainer::instance;
    if (_PanState == PanState::Ready && popups && popups->CheckTutorialIsRunning()) return;
    const Item& CornGrillerData = *NonAutoScript->CookingMachineData;
    const bool cooks = _PanState == PanState::Making;
    CurruntProcessTime += cooks ? gameDelta() : -gameDelta();
    // The floor of 1 avoids a division by zero; a CookTime of 0 thus cooks for one second. With a
    // CookTime of 4, one second fills a quarter of the bar; with a BurnTime of 8, two seconds of
    // heat leave 6 / 8, or three quarters.
    const float fill =
        CurruntProcessTime / float(std::max(1, cooks ? CornGrillerData.CookTime : CornGrillerData.BurnTime));
    thing("Proceesbar").need<Picture>().setFillAmount(std::clamp(fill, 0.f, 1.f));
    // Tests the unclamped value; the last frame usually overshoots, which only the picture has to
    // hide.
    if (cooks ? fill >= 1 : fill <= 0) enter(cooks ? PanState::Ready : PanState::Idle);
}

// A cob doesn't use up the grill, which stays Ready until its time has run out, so it doesn't
// matter here whether a plate was free.
void Router::cornInPlate() const {
    NonAutoScript->add({{"Idle", "RawItemOnPlate", kitchen::rawCode, kitchen::Sound::plate}});
}

// ------------------------------------------------------------------ Drinks

// The glass has tried to serve itself before this runs.
void Router::DrinkPlateStorage() {
    auto drink = std::ranges::find(drinks, node().name, &Drink::code);
    // A glass with a Target is already on its way, and a name that is no drink's code means there
    // is nothing to store.
    if (node().need<MoveToDestinationItem>().Target || drink == drinks.end()) return;
    auto& storage = station("storage");
    // The place is fixed by the drink: code 21 is at index 1, so it goes to the second place or
    // nowhere.
    Animator& slot = *storage.Plates.at(size_t(drink - drinks.begin()));
    const auto stored = std::ranges::count_if(storage.Plates, [](auto& one) { return !one->in("Idle"); });
    // The status is one less than the number of drinks that may be stored. At status 1, one stored
    // drink lets a second in, and two stop the third.
    if (!slot.in("Idle") || stored > storage.node().below<Item>()->currentStatus) return;
    kitchen::become(slot, "ItemInPlate", drink->code);
    // The new name matches no drink code, so a tap on the emptied glass ends at the first check
    // above.
    kitchen::become(node().need<Animator>(), "Idle", "GameObject");
}

void Router::FruiteBasketClick() {
    kitchen::play("CommonTap");
    // One serving pays for the whole batch, whether one juicer starts or three. If none can start,
    // the basket keeps its fruit.
    if (ServingCount > 0 && CallMautiAuto()) {
        --ServingCount;
        FruitBasketObject();
    }
    // Checked after the count goes down, so the tap that takes the last serving already calls for
    // the bell.
    if (ServingCount == 0) Ringbells();
}

bool Router::CallMautiAuto() const {
    // A batch waits until the three juicers are idle, so none is started again while it runs.
    if (!juicersRest()) return false;
    bool started = false;
    for (size_t drink : {cherry, orange, kiwi}) {
        // A juicer whose glass is still full sits this batch out. If that holds for all three, the
        // result is false and no serving is spent.
        if (!kitchen::firstIn(juicer(drink).Plates, "Idle")) continue;
        juicer(drink).SpawnTimer();
        showSign(drink);
        started = true;
    }
    return started;
}

// The sign above the juicers shows the fruit that was pressed last.
void Router::showSign(size_t started) const {
    auto shown = [this](size_t drink) { return thing(drinks[drink].sign).active(); };
    const bool switches[] = {!shown(orange) || !shown(kiwi), !shown(cherry) || !shown(kiwi),
                             !shown(cherry) || shown(orange)};
    if (!switches[started]) return;
    // Leaves exactly one of the three signs active.
    for (size_t drink : {cherry, orange, kiwi}) thing(drinks[drink].sign).setActive(drink == started);
}

// They are named Fruit0 to Fruit22.
static constexpr int fruitPictures = 23;

// The pictures that go, from the first up to the second, when so many servings are left.
static std::pair<int, int> CheckServingcount(int count, int status) {
    // Rows go by upgrade status, entries by servings left after the tap, and the second number is
    // not included. At status 0, 8 left hides pictures 9 and 10, 7 left hides 8 to 11, and 0 left
    // hides 0 to 22. Ranges may overlap, as hiding a picture twice changes nothing. An empty pair
    // hides nothing.
    static const std::vector<std::pair<int, int>> byUpgrade[] = {
        {{0, 23}, {2, 18}, {3, 17}, {4, 16}, {5, 15}, {5, 8}, {0, 3}, {8, 12}, {9, 11}},
        {{0, 23}, {2, 18}, {3, 17}, {4, 16}, {5, 15}, {6, 14}, {0, 3}, {5, 8}, {9, 11}},
        {{0, 23}, {2, 18}, {3, 17}, {4, 16}, {5, 15}, {6, 14}, {7, 13}, {5, 8}, {9, 11}, {0, 3}, {}, {}, {10, 12}}};
    // Counts or statuses outside the table give an empty range, so the basket's look stays as it
    // was.
    if (status < 0 || status >= std::ssize(byUpgrade) || count >= std::ssize(byUpgrade[status])) return {};
    return byUpgrade[status][size_t(count)];
}

void Router::FruitBasketObject() const {
    auto [from, to] = CheckServingcount(ServingCount, node().need<Item>().currentStatus);
    for (int i = from; i < to; ++i) fruit(i).setActive(false);
}

// ------------------------------------------------------------------ The bell and the elephant

void Router::Ringbells() {
    // Further taps on the empty basket don't restart the bounce; the refill clears the flag.
    if (!std::exchange(IsBellBounce, true)) perform({tap::play("BellBounce", "BellParent")});
}

void Router::Bellclick() {
    kitchen::play("CommonTap");
    if (basket().ServingCount > 0) return PlayItemClickEffect();
    perform({tap::play("BellRingGing"), tap::sound("CampBell")});
    // The elephant is active from the call until it has left, so a second tap rings the bell but
    // can't start another trip.
    if (thing("Elephant").active()) return;
    IsMoveStart = true;
    thing("Elephant").setActive(true);
}

// True once it stands there.
bool Router::walkTo(const char* waypoint) const {
    Node& elephant = thing("Elephant");
    const Vec2 goal = thing(waypoint).worldPosition(), way = goal - elephant.worldPosition();
    // At 60 frames a second a stride is 96 / 60, or 1.6 units.
    const float left = std::hypot(way.x, way.y), stride = Speed * gameDelta();
    // The last stride lands exactly on the goal, which also keeps a distance of 0 out of the
    // division. Otherwise the rest of the way is measured back from the goal: with 10 units left
    // and a stride of 1.6, it ends up 8.4 away.
    elephant.setWorldPosition(left <= stride ? goal : goal - way * (1 - stride / left));
    return left <= stride;
}

void Router::MoveElePhant() {
    if (IsMoveStart && walkTo("ElephantStopPos")) {
        // Cleared before the routine starts, or the next frame would start a second one.
        IsMoveStart = false;
        run(ReasetBasket());
    }
    if (IsMoveEnd && walkTo("ElephantEndPos")) {
        IsMoveEnd = false;
        // Back to the start, and unmirrored, for the next call. Going inactive is what lets the
        // bell send it again.
        thing("Elephant").setWorldPosition(thing("ElephantStartPos").worldPosition());
        thing("Elephant").setScale(1);
        thing("Elephant").setActive(false);
    }
}

// Runs on the bell's router, so what it refills has to be reached through basket(), while
// IsMoveEnd is its own.
Routine Router::ReasetBasket() {
    perform({tap::play("Throw", "Elephant"), tap::sound("ElephantCall")});
    co_await seconds(.5f);
    Node& Fruits = thing("Fruits");
    Fruits.setActive(true);
    // The jump takes half a second and peaks at 3.6 * 64, or 230.4 units.
    tween::jump(Fruits, basket().node().child(0).worldPosition(), 3.6f * sceneUnit, 1, .5f)
        .ease(Ease::linear)
        .done([&Fruits, rest = Fruits.position(), &basket = basket()] {
            Fruits.setActive(false);
            Fruits.setPosition(rest);
            // The servings, the bell's flag and the pictures are reset together; with the flag
            // left set, the bell wouldn't bounce the next time the basket is empty.
            basket.ServingCount = basket.node().need<Item>().TotalServing;
            basket.IsBellBounce = false;
            for (int i = 0; i < fruitPictures; ++i) basket.fruit(i).setActive(true);
            basket.PlayItemClickEffect();
        });
    // Longer than the half second of flight. The fruit hangs below the elephant, so the throw has
    // to be over before that turns and walks off.
    co_await seconds(1);
    thing("Elephant").setScale({-1, 1});  // it leaves as it came
    IsMoveEnd = true;
}

// ------------------------------------------------------------------ What the kitchen's file can't say

// Each juicer is a group of its own, with one glass.
static void addJuicer(Node& top, const Drink& drink, const Ref<Animator>& glass) {
    // The node has to exist, with a child named look that has an animator. The group goes on its
    // parent, so two juicers must not share one.
    Node& node = *top.findBelow(drink.juicer);
    auto& group = node.parent()->attach<Multi_Auto>();
    auto& juicer = node.attach<Multiple_Auto>();
    juicer.Group = group;
    juicer.Machine = group.MachineData = node;
    juicer.MachineAnim = node.at("look").get<Animator>();
    juicer.TimerHolder = node.add("timer", {24, 34});
    juicer.TimerHolder->setOrder(kitchen::timerOrder);
    juicer.MachineMakingSound = "JuicePress";
    juicer.ItemInPlateSound = "Pick1";
    // Juicer and group get the same single glass; the basket looks in this list to see whether the
    // juicer may start.
    juicer.Plates = group.Plates = {glass};
    juicer.ItemServeCode = group.ItemServeCode = drink.code;
    group.TotalUnlocks = {node};
}

static void furnish(Node& top) {
    auto& glasses = top.at("Stations/drinks").need<kitchen::Station>().Plates;
    // Needs three glasses in the order of the drinks; at throws if there are fewer.
    for (size_t drink : {cherry, orange, kiwi}) addJuicer(top, drinks[drink], glasses.at(drink));

    // The storage has a place for each drink from the start; its upgrades say how many may be taken.
    for (auto& slot : top.at("Stations/storage").need<OnlyToppingScript>().PlatesForUnLock) slot->setActive(true);

    Node& elephant = *top.findBelow("Elephant");
    elephant.setOrder(kitchen::counterOrder - 1);
    elephant.findBelow("Fruits")->setOrder(kitchen::flyingOrder);
    // It must start inactive, since the bell takes an active elephant for one that is already on
    // its way.
    elephant.setActive(false);
}

// ------------------------------------------------------------------ Taps

using namespace tap;

static TapStep grillCorn() {
    // The tapped grill is itself the source of the cob, and Making2 is its look while hot.
    auto grill = [](TapRouter& router) { return Places{router.node().need<Animator>()}; };
    return like(whenIn("Idle", {put({{"Idle", "Making2"}}).ontoStoves()},
                       {put({{"Idle", "RawItemOnPlate", rawCode}}).from(grill, "Making2")}),
                own(&Router::CornPan));
}

// A tap starts a grill; the next one takes the fish or the sausage to its plate, where that waits for a cob.
static TapStep grillOrKeep() {
    return whenIn("Idle", {toFryer()},
                  {sound("CommonTap"), put({{"Idle", "ItemInPlate"}}).fromStove().otherwise({invalidTap()})});
}

// Both toppings need a bare cob and leave another state behind, so a cob takes only one.
static TapSteps CornPlateTopping(const char* topping, const char* code) {
    return {clickEffect(), sound("CommonTap"),
            put({{"RawItemOnPlate", topping, code, Sound::topping1}}).onto("corn").fromPlates()};
}

enum Pastry { pie = 1, bun };  // it ends the names of a dessert plate's states

static TapSteps PieCakePlate(Pastry pastry, const char* code) {
    return {clickEffect(), put({{"Idle", "RawItemOnPlate" + std::to_string(pastry), code}})
                               .onto("desserts")
                               .fromTapped()
                               .lacking({invalidTap()})};
}

// The first plate that holds something unfinished decides which kind gets a topping.
static int CheckItemIndex(TapRouter& router) {
    // The last character of the state is read as the kind: RawItemOnPlate2 gives 2, a bun. If that
    // plate comes first, pies behind it have to wait. Finished plates are passed over, so they
    // don't hold up the rest.
    for (auto& plate : router.station("desserts").Plates)
        if (plate->node().active() && !plate->in("Idle") && plate->state().find("Final") == std::string::npos)
            return plate->state().back() - '0';
    // Matches no Pastry, so neither topping step applies.
    return -1;
}

// The two codes are for this topping alone and for both together. A pie with fruit first is 02 and
// then 06; with cream first it is 04 and then 06.
static TapStep AddStartTopings(Pastry pastry, const std::string& topping, const char* only, const char* final) {
    Put add = put(oneOfTwo(topping, only, final, {"RawItemOnPlate", std::to_string(pastry)}))
                  .onto("desserts")
                  .refused({invalidTap()});
    // The one portion of mango cream isn't told as food to fetch: a plate whose turn hasn't come would claim it.
    TapStep portion = like(whenIn("ItemInPlate", {add}), add.fromTapped());
    return when([pastry](TapRouter& router) { return CheckItemIndex(router) == pastry; },
                {topping == "ToppingTwo" ? portion : TapStep(add)});
}

// Worth doing only if the mixer rests and has an empty plate for the cream; a router without a
// machine never asks for it.
static bool needsMango(TapRouter& mixer) {
    auto& machine = mixer.AutoMachineScript;
    return machine && machine->MachineAnim->in("Idle") && kitchen::firstIn(machine->Plates, "Idle");
}

// The tap runs FruiteBasketClick, while tell lists one batch per juicer, since one tap can fill up
// to three glasses.
static TapStep pressFruit() {
    auto tell = [](TapRouter& router, Deeds& deeds) {
        auto& basket = static_cast<Router&>(router);
        for (size_t drink : {cherry, orange, kiwi}) {
            Deed batch = batchOf(basket.juicer(drink), &basket.node());
            // The old target is copied into the capture before it is replaced, so the new one can
            // call it. It gives nothing while the basket is empty or a juicer runs, the same
            // conditions the tap obeys.
            batch.target = [&basket, glass = batch.target] {
                return basket.ServingCount > 0 && basket.juicersRest() ? glass() : nullptr;
            };
            deeds.push_back(std::move(batch));
        }
    };
    return {own(&Router::FruiteBasketClick).run, tell};
}

// Stops being true as soon as the elephant is active, so the bell isn't asked for again during the
// trip.
static bool needsElephant(TapRouter& bell) {
    auto& basket = static_cast<Router&>(bell).basket();
    return basket.node().active() && basket.ServingCount == 0 && !bell.thing("Elephant").active();
}

// The pastry rows list a step for pies and one for buns under the same storage; CheckItemIndex
// picks between them at the time of the tap. Fruit and cream may come in either order, so their
// final codes must agree: 06 for pies, 07 for buns.
static const TapTable table{
    .rows =
        {
            {{"PlateHolder-1", "PlateHolder-2", "PlateHolder-3"}, {own(&Router::DrinkPlateStorage)}},
            {{"FriutStorage"}, {clickEffect(), pressFruit()}},
            {{"BellParent"}, {own(&Router::Bellclick), chore(needsElephant)}},
            {{"FishPlateBase"}, CornPlateTopping("ToppingOne", "11")},
            {{"SausageBase"}, CornPlateTopping("ToppingTwo", "12")},
            {{"PiePlate-1", "PiePlate-2", "PiePlate-3"}, PieCakePlate(pie, "0")},
            {{"BunPlate-1", "BunPlate-2", "BunPlate-3"}, PieCakePlate(bun, "01")},
            {{"Kivi&StrawberryStorage"},
             {clickEffect(), AddStartTopings(pie, "ToppingOne", "02", "06"),
              AddStartTopings(bun, "ToppingOne", "03", "07")}},
            {{"MagoPlate-1"},
             {clickEffect(), AddStartTopings(pie, "ToppingTwo", "04", "06"),
              AddStartTopings(bun, "ToppingTwo", "05", "07")}},
            {{"PieOven"}, {machineStart()}},
            {{"Mixer"}, {machineStart(), chore(needsMango)}},
            {{"FishGriller1", "SausageGriller1"}, {clickEffect(), grillOrKeep()}},
            {{"CornGriller"}, {clickEffect(), grillCorn()}},
        },
    .furnish = furnish};

static const auto restaurant41 = RestaurantTaps::of<Router>(41, table);
