/*
 * Measures the rate of drawn pictures and the heap, and writes them with the play times into a
 * label. paint notices each new picture and passes its duration to countPicture, which renews the
 * rate and the memory lines once per interval. onFrame only puts the stored texts together with
 * the current times, so the costly part stays rare. buildFigures creates the label on a screen of
 * its own, one order above loading.
 */
#include "devtools/tester/figures.h"

#include <malloc.h>

#include <ctime>

#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/play_time.h"
#include "level/game_controller.h"
#include "shell/scene_parts.h"

// The longest float has 39 digits before the point; with sign, point, three decimals and the
// closing zero that makes 45 characters, which fit in 48.
static std::string withDecimals(float number, int decimals) {
    char text[48];
    std::snprintf(text, sizeof text, "%.*f", decimals, number);
    return text;
}

static std::string inLocalTime(DateTime moment) {
    const std::time_t seconds = moment.unixSeconds();
    std::tm local{};
    localtime_r(&seconds, &local);
    // Shifts the moment by the zone's offset before it is written: at an offset of 3600, 12:00
    // becomes 13:00.
    return (moment + TimeSpan::seconds(double(local.tm_gmtoff))).text();
}

void HUDFPS::onWake() {
    if (!debugHUD) debugHUD = this;
}

void HUDFPS::onStart() {
    hasQorStore = CheckQOR_STORE::IsTester();
    isLiveAdTesting = SPrefs::GetInt("AdToggle") == 1;
    timeleft = updateInterval;
    measureMemory();
}

// The game's steps are always sixty a second; what a slow machine loses is pictures.
void HUDFPS::paint(Painter& painter) {
    // Painting twice within a frame counts as one picture. The very first one has no predecessor,
    // so it only sets the time.
    if (std::exchange(paintedIn_, frameCount()) != frameCount()) {
        const auto now = std::chrono::steady_clock::now();
        if (auto last = std::exchange(paintedAt_, now)) countPicture(std::chrono::duration<float>(now - *last).count());
    }
    Label::paint(painter);
}

void HUDFPS::countPicture(float seconds) {
    // A duration of zero would divide by zero, and while the game stands still the interval
    // wouldn't run down.
    if (seconds <= 0 || timeScale() == 0) return;
    timeleft -= seconds * timeScale();
    // Rates are averaged, not durations: pictures of 0.02 s and 0.05 s count as 50 and 20, which
    // makes 35.
    accum += 1 / seconds;
    ++frame;
    if (timeleft > 0) return;
    fpsString = withDecimals(accum / frame, 3);
    accum = frame = 0;
    timeleft = updateInterval;
    measureMemory();  // it walks the heap, which would cost the rate that is measured if done in every frame
}

void HUDFPS::measureMemory() {
    const auto heap = mallinfo2();
    auto millions = [](size_t bytes) { return int(bytes / 1'000'000); };
    memoryLines_ =
        withNumbers("monoUsedMemory: {0}M\nreservedMemory: {1}M\nunusedServedMemory: {2}M\nallocatedMemory: {3}M\n\n",
                    {millions(heap.uordblks), millions(heap.arena + heap.hblkhd), millions(heap.fordblks),
                     millions(heap.uordblks + heap.hblkhd)});
}

void HUDFPS::onFrame() {
    if (!hasQorStore || isLiveAdTesting) return;
    const int shortest = GameTimeRecord::MinPlayTimeValue, longest = GameTimeRecord::MaxPlayTimeValue;
    const std::string times =
        withValues("FPS: {0}\nTimeSinceStart: {1}s\n{2}: {3}s\nPlayTime(Min,Max,Avg): {4}\nDateTime: {5}",
                   {fpsString, std::to_string(GameTimeRecord::TimeSinceStart),
                    isCheckMemoryProfiling ? "GameTime" : "Gametime", withDecimals(GameController::TestGameTime, 2),
                    withNumbers("{0}s,{1}s=>{2}s", {shortest, longest, (shortest + longest) / 2}),
                    inLocalTime(GameUtilities::Now())});
    set(isCheckMemoryProfiling ? memoryLines_ + times : times);
}

void buildFigures(Node& screen) {
    screen.attach<Screen>(screen_order::loading + 1);
    Node& corner = screen.add("Lines", {10, -70}, {300, 190});
    // Anchor and pivot are both the upper left corner, so the lines stay 10 from the left and 70
    // below the top on any screen size.
    corner.setAnchor({0, 1});
    corner.setPivot({0, 1});
    corner.attach<HUDFPS>().style = {
        .size = 14, .color = Color::hex(0x00ff00), .outline = Color::hex(0x000000), .align = Align::left};
}
