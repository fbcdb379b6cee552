/*
 * Checks how words and numbers from players are turned into something that can be shown, searched
 * or refused. The cases are plain tables of input and expected result, fed straight to the
 * functions with no map or fixture. Together they cover markup, broken UTF-8, indexes out of range
 * and the order in which team faults are told.
 */
#include <gtest/gtest.h>

#include "platform/text/text.h"
#include "social/team/create_team.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"

TEST(PlayersWords, AreShownAsTheyStandAndBounded) {
    // Tags must come back as plain text, not be obeyed by the label. A line break or tab becomes
    // one space, and 100,000 letters are cut to 16 plus an ellipsis.
    const std::pair<std::string, std::string> cases[] = {{"<size=900>x", "<size=900>x"},
                                                         {"<icon=../../key>", "<icon=../../key>"},
                                                         {"a\nb\tc", "a b c"},
                                                         {std::string(100'000, 'w'), std::string(16, 'w') + "…"},
                                                         {"ليلى", "ليلى"}};
    for (auto& [written, shown] : cases) EXPECT_EQ(Label(playersWords(written, 16)).plain(), shown);
    // The text ends after two bytes of a four-byte character, so the decoder must cope with a
    // missing tail.
    EXPECT_NO_THROW(playersWords("cut \xF0\x9F"));
}

TEST(PlayersWords, AreSearchedLiterallyInAnyCase) {
    EXPECT_TRUE(containsAnyCase("Crème Brûlée", "BRÛL"));
    // As a regular expression "(.*" would not even compile, and "c.*w" below would match "Cabin
    // Crew".
    EXPECT_TRUE(containsAnyCase("a(.*b", "(.*"));
    EXPECT_FALSE(containsAnyCase("Cabin Crew", "c.*w"));
}

TEST(PlayersWords, AnyNumberGivesAPicture) {
    const SpriteList& badges = TeamModuleScriptable::get().TeamIconList;
    // The size is the first index past the end, and INT_MIN has no positive counterpart, so taking
    // its absolute value would overflow.
    for (int number : {INT_MIN, -1, 0, badges.size(), INT_MAX})
        EXPECT_TRUE(std::ranges::count(badges.sprites, badges[number])) << number;
}

TEST(CreateTeam, TellsTheFirstFault) {
    struct Case {
        std::string name, description, fault;
    };
    // Names may hold an emoji, descriptions may not. An emoji counts for more than one character:
    // eleven letters and an owl exceed 12, though they look like exactly 12. Three spaces pass the
    // length check and fail on their content, and that fault is told before the short description
    // "Hi".
    for (const Case& c : {Case{"Owl", "Hello", ""},
                          {"Twelve chars", std::string(30, 'x'), ""},
                          {"Ow🦉", "Hello", ""},
                          {"Owl", "Hello 🦉", "Invalid Characters!"},
                          {"   ", "Hi", "Invalid Characters in TeamName!"},
                          {"", "Hello", "Please Enter TeamName atleast 3 Characters!"},
                          {"Owl", "Four", "Please Enter TeamDescription atleast 5 Characters!"},
                          {"Elevenchars🦉", "Hello", "Please maintain TeamName in 3 to 12 Characters!"}})
        EXPECT_EQ(CreateTeamPanel::faultOf(c.name, c.description, 1), c.fault) << c.name;
}

TEST(Spans, AreToldInTwoUnits) {
    // 27 hours 20 minutes is 1 day, 3 hours and 20 minutes; the third unit is dropped.
    EXPECT_EQ(Label(spanText(TimeSpan::minutes(27 * 60 + 20))).plain(), "1d 3h");
    EXPECT_EQ(spanText(TimeSpan::seconds(45)), "46s");
}
