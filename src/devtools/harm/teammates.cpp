/*
 * Writes a script for four players from a seed. They are set up in one team, and then each day
 * brings five turns: a player drawn by chance closes what lay open, does a deed, closes that too
 * and opens a page, which stays until their next turn while others change what it shows. Every
 * second day all clouds are made ready and everyone is looked at, before and after a restart. The
 * choices come from one generator in the order of the calls, so an added draw changes all that
 * follows it.
 */
#include "devtools/harm/teammates.h"

#include <algorithm>
#include <random>
#include <sstream>
#include <vector>

namespace harm {

// Only the first place is replaced, which is enough for ways that hold each sign once; without one
// the text stays as it is.
static void replace(std::string& in, const std::string& what, const std::string& by) {
    if (const size_t at = in.find(what); at != in.npos) in.replace(at, what.size(), by);
}

// "#Teams Golden_Pans". Whoever finds that a button has gone does without it.
static std::string taps(const std::string& way) {
    std::istringstream buttons(way);
    std::string all;
    for (std::string button; buttons >> button;) {
        // A word with "#" is passed on as it is; any other is a text to be found on the screen,
        // quoted, with its underscores turned into spaces: Golden_Pans becomes "Golden Pans".
        if (button[0] != '#') {
            std::ranges::replace(button, '_', ' ');
            button = '"' + button + '"';
        }
        all += "still until 3 tap " + button + "\n";
    }
    return all;
}

// With a mate's name for "@", and the contest of these days for "#Contest".
static constexpr const char* leadersDeeds[] = {"#Teams #TeamMembers @ #Promote",
                                               "#Teams #TeamMembers @ #Promote",
                                               "#Teams #TeamMembers @ #Demote",
                                               "#Teams #TeamMembers @ #Kick Yes",
                                               "#Teams #OwnTeam #EditTeam #TeamType #SaveTeam",
                                               "#Teams #OwnTeam #ClearChat Yes",
                                               "#Teams #AcceptRequest",
                                               "#Teams #DeclineRequest"};
// Open to everyone, the leader included.
static constexpr const char* deeds[] = {"#Teams #TeamMembers @ #Kick Yes",
                                        "#Teams #OwnTeam #LeaveTeam Yes",
                                        "#Teams #TopTeamsTab Golden_Pans #JoinTeam Yes",
                                        "#Teams #AskForLives",
                                        "#Teams #GiveLife",
                                        "#Teams #Stickers #Choice #Pick",
                                        "#LivesInbox #CollectLife",
                                        "#Contest #TeamQuest_2 #ChooseQuest",
                                        "#Contest #TeamQuest_6 #ChooseQuest",
                                        "#Contest #TeamQuest_2 #LeaveQuest"};
// A page that stands here more often is drawn more often: the list of members has 4 of the 21
// places. Where a deed goes on to "Yes", these stop at the question and leave it open.
static constexpr const char* pages[] = {"#Teams",
                                        "#Teams #TeamMembers",
                                        "#Teams #TeamMembers",
                                        "#Teams #TeamMembers",
                                        "#Teams #TeamMembers",
                                        "#Teams #TeamMembers @",
                                        "#Teams #TeamMembers @ #Kick",
                                        "#Teams #OwnTeam",
                                        "#Teams #OwnTeam #LeaveTeam",
                                        "#Teams #TopTeamsTab",
                                        "#Teams #TopTeamsTab Golden_Pans",
                                        "#Teams #SearchTeamTab",
                                        "#Leaderboard",
                                        "#Leaderboard #TeamsBoard",
                                        "#Friends",
                                        "#LivesInbox",
                                        "#Inbox #InboxMessagesTab",
                                        "#Contest",
                                        "#Contest",
                                        "#Contest My_team",
                                        "#Contest My_team"};

std::string teammatesOf(uint32_t seed) {
    constexpr int days = 14, deedsADay = 5, daysBetweenLooks = 2;
    constexpr const char *people[] = {"Ann", "Ben", "Cleo", "Dan"},
                         *clouds[] = {"ready", "late 1", "late 3", "late 7", "late 20"},
                         *contests[] = {"#TeamTreasureEvent", "#TeamQuestEvent", "#TeamTournamentEvent"};
    const std::string close = "until 200 bare\n";  // not before a slow cloud has answered
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    // The last index is included in the draw, hence the - 1.
    auto one = [&from](auto& of) { return of[size_t(from(0, int(std::size(of)) - 1))]; };

    std::ostringstream life;
    // Leaves the last of the people as the current player, so lines that follow without a "player"
    // are for Dan.
    auto each = [&](const std::string& lines) {
        for (const char* name : people) life << "player " << name << "\n" << lines;
    };
    // No later than 28, a day that every month has.
    int date = from(1, 28);
    life << "clock 2026-" << from(1, 12) << "-" << date << "T10:00:00Z\n"
         << (seed % 2 ? "world 12 6\n" : "world 150 8\n");  // the contests take many members
    // Only the first, Ann, leads the team at the start.
    for (const char* name : people)
        life << "player " << name << "\nseed " << seed << "\nreach " << from(74, 200) << " upgraded\nsigned-in " << name
             << "\nin-team 900001" << (name == people[0] ? " leads" : "") << "\nstart bare-map\n";
    for (int day = 1; day <= days; ++day, date = date % 30 + 1) {
        // Ten days for each contest: dates 1 to 10 give the first, 11 to 20 the second, 21 to 30
        // the third. The date starts again at 1 after 30, so the index never passes 2.
        const std::string contest = contests[(date - 1) / 10];
        // Takes its own copy of the way, as the names are put into it and the tables must stay as
        // they are.
        auto tapsOf = [&](std::string way) {
            replace(way, "@", one(people));
            replace(way, "#Contest", contest);
            return taps(way);
        };
        auto act = [&](bool leads) -> std::string {
            switch (from(0, 9)) {
                case 0: return "live 1\n";
                case 1: return taps("#Teams #MessageField") + "type \"Hello " + std::to_string(day) + "\"\nenter\n";
                case 2:
                case 3:
                    return taps("#Teams #SearchTeamTab #SearchField") + "type \"Spicy Spoons\"\nenter\n" +
                           taps("#ViewTeam #JoinTeam Yes");
                // Six of ten draws come here. A leader then takes a leader's deed three times out
                // of four, and otherwise one that anybody can do.
                default: return tapsOf(leads && from(0, 3) ? one(leadersDeeds) : one(deeds));
            }
        };
        for (int deed = 0; deed < deedsADay; ++deed) {
            const char* who = one(people);
            life << "player " << who << "\n";
            // In the other half of the turns no cloud is written, and the player keeps the one
            // from before.
            if (from(0, 1)) life << "cloud ready\ncloud " << one(clouds) << "\n";
            // Compares pointers, not letters, which works because `one` gives back an element of
            // `people` itself. Ann passes for the leader to the end, whatever has become of her in
            // the team. The deed is drawn before the wait below.
            const std::string done = act(who == people[0]);
            life << close << "settle\nbare\n" << done << "wait " << from(0, 4) << "\n" << close;
            std::string page = one(pages);
            // Looks at the finished taps, not at the way. Removing a mate fits both conditions,
            // and the list of members comes first because the change shows there.
            if (done.find("#TeamMembers") != done.npos)
                page = "#Teams #TeamMembers";  // to see what has become of it
            else if (done.ends_with("\"Yes\"\n"))
                page = "#Teams";  // to which a change of team leads, once it is made
            // The page still has its placeholder here; once `tapsOf` has put in the contest's
            // name, this would no longer match.
            if (page.starts_with("#Contest"))
                life << tapsOf("#Contest #Join") << "wait 2\n" << close;  // it greets once
            life << tapsOf(page);
        }
        // On days 2, 4 and so on to 14, so the last day ends with a look.
        if (day % daysBetweenLooks == 0) {
            each("cloud ready\n");
            life << "wait 50\n";
            // Each line goes to all four before the next one begins: everybody has stopped before
            // anybody starts again.
            for (const char* lines : {"lies-open\n", "stop\n", "start bare-map\n", "lies-open\n"}) each(lines);
        }
        each("pause on\n");
        life << "pause off\nsleep 10\n";
        each("pause off\n");
    }
    return life.str();
}

}  // namespace harm
