/*
 * Checks restaurant 41: corn that goes cold, desserts topped with fruit, and drinks pressed three
 * at a time from a basket that runs empty. Later tests cover the storage for drinks and the
 * elephant that is called by a bell to refill the basket.
 */
#include "restaurants/tap_cases.h"

#define BAKED "PieOven, Mixer, wait, "
// Unlike BAKED this has no comma at its end, so it can close a script or follow a "!".
#define FRUIT "Kivi&StrawberryStorage"

TEST(ElephantOasis, Taps) {
    // In the longest dessert row, fruit and the first mango finish the pie as 06. Only then does
    // the bun get its turn, and the second mango and fruit make it 03.
    expectOfTaps(41,
                 {
                     {"CornGriller, CornGriller, wait 4, CornGriller, CornGriller", "corn", "1 1"},
                     {"CornGriller, wait 20, CornGriller, CornGriller", "corn", ""},  // it had gone cold
                     {"FishGriller1, !FishGriller1, CornGriller, wait 4, CornGriller, CornGriller, FishGriller1, "
                      "SausageBase, FishPlateBase, FishPlateBase",
                      "corn", "11 1"},
                     {"!PiePlate-1, " FRUIT, "desserts", ""},
                     // The first unfinished plate decides which kind is topped.
                     {BAKED "PiePlate-1, BunPlate-3, " FRUIT ", !" FRUIT, "desserts", "02 01"},
                     {BAKED "PiePlate-1, BunPlate-3, " FRUIT ", MagoPlate-1, MagoPlate-1, " FRUIT, "desserts", "06 03"},
                     {"FriutStorage, wait", "drinks", "2 21 22"},
                 });
}

TEST(ElephantOasis, TheStorageHoldsOneDrinkMoreWithEachUpgrade) {
    const char* stored[] = {"21", "2 21", "2 21 22"};
    for (int upgrade : {0, 1, 2}) {
        Kitchen kitchen(41, upgrade);
        // Drink 21 is moved first, so it is the one kept where there is a single place. The second
        // pressing fills the gaps, and the last tap moves nothing, because the storage is full at
        // each upgrade.
        tapThrough(
            kitchen,
            "FriutStorage, wait, PlateHolder-2, PlateHolder-1, PlateHolder-3, FriutStorage, wait, PlateHolder-2");
        EXPECT_EQ(kitchen.dishes("storage"), stored[upgrade]);
        EXPECT_EQ(kitchen.dishes("drinks"), "2 21 22");
    }
}

TEST(ElephantOasis, TheElephantRefillsAnEmptyBasket) {
    Kitchen kitchen(41, 0);
    auto shown = [&](const char* name) { return kitchen.top->findBelow(name)->active(); };
    // Tells whether a pressing gave drinks, and empties the glasses so that the next one has room.
    auto pressAndDrink = [&] {
        tapThrough(kitchen, "FriutStorage, FriutStorage, wait, FriutStorage");  // only the first costs fruit
        const bool pressed = !kitchen.dishes("drinks").empty();
        for (auto& glass : kitchen.station("drinks").Plates) glass->play("Idle");
        return pressed;
    };
    // With a full basket the bell calls nobody.
    tapThrough(kitchen, "BellParent");
    EXPECT_FALSE(shown("Elephant"));
    // A full basket is enough for eight servings, and the ninth gives nothing.
    for (int serving = 0; serving < 8; ++serving) EXPECT_TRUE(pressAndDrink());
    EXPECT_FALSE(pressAndDrink());
    EXPECT_FALSE(shown("Fruit22"));
    EXPECT_TRUE(shown("KiviSign"));
    for (std::string fruit : {"Cherry", "Orange", "Kivi"})  // each sign hangs over the juicer that it means
        EXPECT_NEAR(kitchen.top->findBelow(fruit + "Sign")->worldPosition().x,
                    kitchen.top->findBelow(fruit + "Juicer")->worldPosition().x, 1);

    // The second ring comes while the elephant is already on its way and must not bring it twice:
    // it is there after 3.4 seconds and gone after the next wait.
    tapThrough(kitchen, "BellParent, wait 1, BellParent, wait 2.4");
    EXPECT_TRUE(shown("Elephant"));
    kitchen.picture("restaurant41_elephant");
    tapThrough(kitchen, "wait");
    EXPECT_FALSE(shown("Elephant"));
    EXPECT_TRUE(shown("Fruit22"));
    EXPECT_TRUE(pressAndDrink());
}
