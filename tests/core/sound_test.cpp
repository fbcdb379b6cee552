// Which sounds and tunes play when.
#include "core/text_sound/sound_manager.h"

#include <fstream>
#include <regex>

#include "core/state/game_events.h"
#include "kitchen/stations/cook_timer.h"
#include "level/level_fixture.h"
#include "level/panels/pause_menus.h"
#include "level/results/level_end.h"
#include "platform/audio/audio.h"
#include "platform/background.h"
#include "platform/ui/ui.h"

namespace {

using Clips = std::vector<std::string>;

struct Sound : RunningLevel {
    SoundManager& sound;
    // The template has to be copied first, because the reference is bound to the instance that
    // this creates. Audio::begun() returns the clips begun since it was last asked; asking here
    // drops those from the start-up.
    Sound() : sound((copyTemplate("FirstScreenObjects/SoundManager"), *SoundManager::instance)) { Audio::begun(); }

    Clips play(const Clips& clips, ApplyMultiFilters filter = ApplyMultiFilters::ApplyDuplicateFilter) {
        for (auto& clip : clips) sound.PlayGameplayAudios(clip, 1, filter);
        return Audio::begun();
    }
    static void enterScene(const char* scene) {
        SceneDefinition{scene, [](Node&) {}};  // only its name counts
        Scenes::load(scene);
        step(3);
    }
};

}  // namespace

TEST_F(Sound, EveryNamedSoundIsRecorded) {
    // The path is relative, so the test has to run from the project's root.
    std::ifstream header("src/core/text_sound/sound_manager.h");
    std::string text(std::istreambuf_iterator<char>(header), {});
    std::regex name(R"(CLIP\((\w+)\)[,;])");
    int count = 0;
    for (std::sregex_iterator it(text.begin(), text.end(), name), end; it != end; ++it, ++count)
        EXPECT_GT(Audio::length((*it)[1].str()), 0) << (*it)[1];
    // Guards the pattern as well: if it stopped matching, the loop would check nothing and still
    // pass. The number has to change with the header's list.
    EXPECT_EQ(count, 83);
}

TEST_F(Sound, ManyTapsAtOnceSoundLikeOne) {
    EXPECT_EQ(play({"CommonTap", "CommonTap"}), Clips{"CommonTap"});
    EXPECT_EQ(play({"CommonTap"}, ApplyMultiFilters::DontApplyAnyFilter), Clips{"CommonTap"});
    holdTime("a pause");
    // Seven frames are enough for the filter to forget the tap before, and they must be so while
    // game time is held.
    step(7);
    // Both taps are heard here, with another clip between them.
    EXPECT_EQ(play({"CommonTap", "TipCoins", "CommonTap"}).size(), 3u);
    releaseTime("a pause");
    Button& button = addButton(Scenes::root(), "Play", "green", {}, {200, 60});
    step(7);
    button.click();
    EXPECT_EQ(Audio::begun(), Clips{"CommonTap"});

    sound.StopAllAudio(true);
    // Twenty requests in one moment give only as many sounds as MyAudio has sources; the rest are
    // dropped.
    EXPECT_EQ(play(Clips(20, "CommonTap"), ApplyMultiFilters::DontApplyAnyFilter).size(), sound.MyAudio.size());
}

TEST_F(Sound, TheMapHasMusicAlsoAfterALevelWasLeftFromItsPause) {
    copyTemplate("FirstScreenObjects/SceneLoader", &Scenes::lasting());
    enter(12, 2);
    PauseScript::instance->PauseGamePlay();
    EXPECT_EQ(sound.Music->volume(), 0);
    // Leaves without resuming, so the volume that the pause set to 0 has to be restored on the way
    // to the map.
    GameCompleteManager::instance->QuitGame(0);
    step(3);
    EXPECT_EQ(sound.Music->volume(), 1);
}

TEST_F(Sound, ThePlayerSwitchesItOff) {
    sound.ChangeSound(0);
    EXPECT_TRUE(play({"CommonTap"}, ApplyMultiFilters::DontApplyAnyFilter).empty());
    GameDelegates::RaiseOnDeleteUserDataInvoke();
    GameDelegates::onSaveBegunAnew();  // whoever starts anew hears everything
    EXPECT_EQ(play({"CommonTap"}).size(), 1u);
    EXPECT_EQ(sound.MyAudio[0]->volume(), 1);
    sound.ChangeSound(0);
    sound.ChangeSound(1);
    // Lets the filter forget the tap above, or the next one would be dropped as a duplicate.
    step(7);
    EXPECT_EQ(play({"CommonTap"}).size(), 1u);

    struct Case {
        const char* scene;
        Clips music;
    } cases[] = {{"LevelScene", {"LevelScreenMusic"}}, {"MainScene", {"MainScreenMusic"}}, {"supportScene", {}}};
    for (auto& [scene, music] : cases) {
        enterScene(scene);
        // With music off, neither call below may begin a tune. Switching it on must then find the
        // one that belongs to the scene, and the last scene has none.
        sound.ChangeMusic(0);
        sound.PlayTruckMusic("LevelScreenMusic");
        sound.StopTruckMusic();
        EXPECT_TRUE(Audio::begun().empty());
        sound.ChangeMusic(1);
        EXPECT_EQ(Audio::begun(), music) << scene;
        sound.ChangeMusic(1);
        EXPECT_TRUE(Audio::begun().empty()) << "it goes on";
    }
}

TEST_F(Sound, CookingIsFastWhenFoodIsReadyAtOnce) {
    enter(12, 1);
    sound.StopAllAudio(true);
    auto& level = *GameController::instance;
    auto lasts = [&](const std::string& clip) {
        play({clip}, ApplyMultiFilters::DontApplyAnyFilter);
        int frames = 0;
        // Moves only the audio forward, a sixtieth of a second at a time, so the level stands
        // still while the clip is measured.
        for (; sound.IsAudioPlaying(clip); ++frames) Audio::step();
        return float(frames) / 60;
    };
    const float jalebi = Audio::length("GujaratJalebi");  // reads it, too
    level.InstaCookBooster = true;
    // The booster plays a cooking sound five times as fast, so a clip of 2 seconds would last 0.4.
    // The tap isn't one and keeps its length.
    EXPECT_NEAR(lasts("GujaratJalebi"), jalebi / 5, .05f);
    EXPECT_NEAR(lasts("CommonTap"), Audio::length("CommonTap"), .05f);
    level.InstaCookBooster = false;
    EXPECT_NEAR(lasts("GujaratJalebi"), jalebi, .05f);
}

TEST_F(Sound, AStoveIsHeardUntilItsDishIsReady) {
    auto& timer = *CookTimerScript::Spawn(Scenes::root().add("stove").add("timer"), nullptr);
    timer.sizzle({"GujaratJalebi"});
    wait(2);
    sound.PauseGameplayAudioAndMusic();
    play({"CommonTap"});  // takes another source
    EXPECT_FALSE(sound.IsAudioPlaying("GujaratJalebi"));
    sound.ResumeGameplayAudioAndMusic();
    // Two seconds were cooked before the pause, so this ends half a second before the dish is
    // ready and the next wait half a second after.
    wait(timer.CookTime - 2.5f);
    EXPECT_TRUE(sound.IsAudioPlaying("GujaratJalebi"));
    wait(1);
    EXPECT_FALSE(sound.IsAudioPlaying("GujaratJalebi"));
    EXPECT_EQ(std::ranges::count(Audio::begun(), "FoodReadyBell"), 1);
}

TEST_F(Sound, ATuneStopsForTheFanfareAndGoesOnInTheNextLevel) {
    sound.playFanfare("LevelCompleteSparks");
    EXPECT_EQ(Audio::begun(), Clips{"LevelCompleteSparks"}) << "there is no tune to wait for";
    waitForBackground = true;  // where tunes are read
    sound.PlayTruckMusic("Restaurant1Music");
    // Ten seconds give the tune a place worth keeping. The check for more than 5 at the end leaves
    // room for the time it takes to read the file.
    step(600);
    Audio::begun();
    sound.playFanfare("HEART_BREAK");
    // The tune falls silent at once, but the fanfare begins only within the 60 frames that follow.
    EXPECT_FALSE(sound.Music->playing());
    EXPECT_EQ(Audio::begun(), Clips{});
    step(60);
    EXPECT_EQ(Audio::begun(), Clips{"HEART_BREAK"});
    // A tune not heard before begins at 0, and playing it must not erase the place kept for the
    // first one.
    sound.PlayTruckMusic("LevelScreenMusic");
    EXPECT_EQ(sound.Music->second(), 0);
    sound.PlayTruckMusic("Restaurant1Music");
    EXPECT_GT(sound.Music->second(), 5);
}

TEST_F(Sound, AQuietTuneFollowsTheFanfareUntilSomebodyGoesOn) {
    waitForBackground = true;
    // The fanfare's length in frames, with a second to spare for whatever follows it.
    const int whole = int(Audio::length("HEART_BREAK") * 60) + 60;
    sound.playFanfare("HEART_BREAK");
    step(whole);
    EXPECT_EQ(Audio::begun(), (Clips{"HEART_BREAK", "ResultsMusic"}));
    sound.playFanfare("HEART_BREAK");
    step(60);
    // Asking for a tune during the fanfare also cancels the ResultsMusic that would have come
    // after it.
    sound.PlayTruckMusic("LevelScreenMusic");
    Audio::begun();
    step(whole);
    EXPECT_EQ(Audio::begun(), Clips{});
}

TEST_F(Sound, ALevelHasItsRestaurantsTune) {
    load(12, 1);
    Audio::begun();
    wait(4);
    auto begun = Audio::begun();
    EXPECT_EQ(std::ranges::count(begun, "Restaurant1Music"), 1) << testing::PrintToString(begun);

    sound.ChangeMusic(0);
    sound.StopTruckMusic();
    sound.ChangeMusic(1);  // in the pause
    // Inside a level, switching music on brings the restaurant's tune back and not the scene's,
    // even after StopTruckMusic().
    EXPECT_EQ(Audio::begun(), Clips{"Restaurant1Music"});
}
