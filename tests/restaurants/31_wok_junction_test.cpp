/*
 * Checks the bowls, churros and ice of restaurant 31. Food for a bowl takes three taps: storage to
 * wok, wok to serving dish, dish to bowl. The second test puts four foods into one bowl in every
 * possible order and compares the code after each addition.
 */
#include <algorithm>
#include <map>

#include "restaurants/tap_cases.h"

TEST(WokJunction, Taps) {
    // A serving dish holds one portion, so the second potato wok is refused until PotatoTopping
    // has emptied it into a bowl.
    expectOfTaps(31, {
                         {"MeatTopping, MeatStorage, wait, MeatTopping", "bowls", ""},
                         {"MeatStorage, wait, MeatGriller1, MeatTopping, MeatTopping", "bowls", "0", "ToppingTwo"},
                         {"PotatoStorage, PotatoStorage, wait, PotatoFry1, !PotatoFry1 2, PotatoTopping, PotatoFry1 2, "
                          "PotatoTopping",
                          "bowls", "03 03"},
                         {"ChurrosStall, wait, ChurosFry1, GemsStall, ChocolateStall, !GemsStall", "churros", "23"},
                         {"wait, Creme, Strawberry, Strawberry", "ice", "13 12 1"},
                     });
}

TEST(WokJunction, ABowlsCodeTellsWhatItHoldsInWhateverOrderThatCame) {
    // The last field is the state of a full bowl when this food was the last to go in.
    struct Food {
        std::string storage, wok, dish, complete;
    };
    const std::map<char, Food> foods{{'v', {"veggiesStorage", "veggiesFry1", "VeggiesTopping", "ToppingOneFinal"}},
                                     {'m', {"MeatStorage", "MeatGriller1", "MeatTopping", "ToppingTwoFinal"}},
                                     {'n', {"NoodlesStorage", "NoodlesFry1", "NoodlesTopping", "ToppingThreeFinal"}},
                                     {'p', {"PotatoStorage", "PotatoFry1", "PotatoTopping", "ToppingFourFinal"}}};
    // Keys are the letters of the foods held, in alphabetical order, with one entry for each of
    // the 15 possible mixtures.
    const std::map<std::string, std::string> codes{{"v", "01"},    {"m", "0"},     {"n", "02"},    {"p", "03"},
                                                   {"mv", "04"},   {"nv", "08"},   {"pv", "05"},   {"mn", "09"},
                                                   {"mp", "07"},   {"np", "06"},   {"mnv", "012"}, {"mpv", "010"},
                                                   {"npv", "013"}, {"mnp", "011"}, {"mnpv", "014"}};
    Kitchen kitchen(31);
    Animator& bowl = *kitchen.station("bowls").Plates.front();
    // This must start sorted, since next_permutation reports the end when it wraps round to the
    // sorted order; any other start would skip some.
    std::string order = "mnpv";
    do {
        SCOPED_TRACE(order);
        // One kitchen serves all the orders, so the bowl has to be emptied before each.
        bowl.play("Idle");
        for (char food : order) kitchen.tap(foods.at(food).storage);
        Kitchen::seconds(5);
        std::string held;
        for (char food : order) {
            kitchen.tap(foods.at(food).wok);
            kitchen.tap(foods.at(food).dish);
            // Sorting turns the order of arrival into a key: after 'p' and then 'n', "pn" becomes
            // "np", which reads 06.
            std::ranges::sort(held += food);
            EXPECT_EQ(kitchen.dishes("bowls"), codes.at(held));
        }
        EXPECT_EQ(bowl.state(), foods.at(order.back()).complete);
    } while (std::ranges::next_permutation(order).found);
}
