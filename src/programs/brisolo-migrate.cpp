// The operator's program that moves players from the cloud's old layout to the present one; see docs/server.md.
#include <cstring>
#include <filesystem>
#include <iostream>
#include <span>

#include "devtools/migration.h"

namespace {

// Reads the whole command line into steps first, then carries them out in order on the cloud that
// BRISOLO_CLOUD names. One migrator serves the whole run, so the number that 'from' sets still
// stands for the steps after it, and failures add up across steps. The exit code is 2 for a bad
// command line or a missing variable, 1 for a failure, and otherwise 0.
constexpr const char* usage = R"(usage: BRISOLO_CLOUD=FILE_OR_ADDRESS brisolo-migrate STEP...
  from N     new ids begin at N at the earliest
  list       finds the ids with Google accounts that have old documents; a later 'all' prefers these
  all        gives every old player an id, a map entry and a user document
  user ID    copies the old document of this id of the old map
  listed     copies the old documents that 'list' has found
  clear      deletes ALL user documents and map entries of the present layout, after a question
)";

struct Step {
    std::string name, value;
};

// None when anything is amiss, so that a slip in a later step is known before the first has written.
std::vector<Step> readSteps(std::span<char*> words) {
    std::vector<Step> steps;
    for (size_t i = 0; i < words.size(); ++i) {
        Step step{words[i], {}};
        if (step.name == "from" || step.name == "user") {
            // The value is the next word, whatever it says: "from 500 all" makes two steps, while
            // a closing "user" without an ID rejects the whole line.
            if (++i == words.size()) return {};
            step.value = words[i];
        } else if (!std::set<std::string>{"list", "all", "listed", "clear"}.contains(step.name)) {
            return {};
        }
        // atoi gives 0 for a word that doesn't begin with a number, so "from x" is turned away
        // like "from 0".
        if (step.name == "from" && std::atoi(step.value.c_str()) < 1) return {};
        steps.push_back(step);
    }
    return steps;
}

// With three entries in the map, the operator has to type "delete 3 players" exactly. The end of
// the input counts as a no, and the throw also drops the steps that follow.
void confirmClearing(const UserDataMigrator& migrator) {
    const std::string wanted = "delete " + std::to_string(migrator.allUserNewPathData.size()) + " players";
    std::cout << "The game uses these documents, and its players lose the way to their saves. Type \"" << wanted
              << "\" to go on: " << std::flush;
    std::string answer;
    if (!std::getline(std::cin, answer) || answer != wanted) throw std::runtime_error("nothing was deleted");
}

void take(UserDataMigrator& migrator, const Step& step) {
    if (step.name == "from") {
        migrator.startNewUniqueIdFrom = std::atoi(step.value.c_str());
        return;
    }
    // Runs again before each step except 'from', which has returned by now.
    migrator.LoadData();
    if (step.name == "list") migrator.LoadAllUsersConversionData();
    if (step.name == "listed") migrator.AddNewDataForAllConversionDatas();
    if (step.name == "user") migrator.ConvertToNewUserPath(step.value);
    if (step.name == "all") {
        migrator.ConvertAllData();
        migrator.WriteToNewLeaderBoardDataPath();
    }
    if (step.name == "clear") {
        confirmClearing(migrator);
        migrator.ClearAllNewUsersData();
    }
}

}  // namespace

int main(int count, char** words) {
    const char* address = std::getenv("BRISOLO_CLOUD");  // not an argument: others could read its password there
    const std::vector<Step> steps = readSteps(std::span(words + 1, size_t(count - 1)));
    if (!address || steps.empty()) {
        std::cerr << usage;
        return 2;
    }
    try {
        if (!std::strstr(address, "://") && !std::filesystem::exists(address))
            throw std::runtime_error(std::string("there is no cloud ") + address);  // and none is to be made
        engine::DirectCloud cloud(address);
        UserDataMigrator migrator(cloud, std::cout);
        for (const Step& step : steps) take(migrator, step);
        // Looked at only after the last step, so failures that are merely counted don't keep later
        // steps from running.
        if (migrator.failures) throw std::runtime_error(std::to_string(migrator.failures) + " documents failed");
    } catch (const std::exception& failure) {
        std::cerr << "brisolo-migrate: " << failure.what() << "\n";
        return 1;
    }
}
