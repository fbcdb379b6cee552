// The game in its window.
#include <cstdio>

#include "platform/app.h"
#ifdef TESTER_BUILD
#include "devtools/tester/tester_tools.h"
#endif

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
        std::fprintf(stderr, "Brisolo can't start: %s\n", failure.what());
        return 1;
    }
}
