// The game in its window.
#include <cstdio>

#include "opening/start_problem.h"
#include "platform/app.h"
#ifdef TESTER_BUILD
#include "devtools/tester/tester_tools.h"
#endif

// Opens the engine with a window, loads the first scene and closes once runWindow() returns. An
// exception on the way ends in a message and exit code 1.
int main() {
    try {
#ifdef TESTER_BUILD
        openTesterTools({TESTER_PASSCODE, TESTER_TAPS, TESTER_GOOGLE_ACCOUNT, TESTER_GOOGLE_ACCOUNT_2,
                         TESTER_FACEBOOK_ACCOUNT, TESTER_ADDRESS_SERVICE, TESTER_PLACE_SERVICE});
#endif
        engine::App::Options options;
        options.window = true;
        engine::App::open(options);
        engine::Scenes::load("MainScene");
        engine::App::runWindow();
        engine::App::close();
    } catch (const std::exception& failure) {
        // Printed before anything is shown, so the reason is known even if showStartProblem()
        // throws too.
        std::fprintf(stderr, "Brisolo can't start: %s\n", failure.what());
        try {
            showStartProblem(failure);
        } catch (const std::exception&) {  // there is no display either: the terminal has it
        }
        return 1;
    }
}
