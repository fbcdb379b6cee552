/*
 * Checks sound at two levels, with no device needed. Sources are played by clip name while
 * Audio::step() moves the clock, and the tests look at how long they play and what was begun. The
 * mixer is given waves computed here and renders into a buffer, where loudness and the step
 * between neighbouring samples reveal gaps, clicks and overload. Each mix carries on where the
 * last one ended, so the order of the calls is part of a test. A real music file is read as well,
 * to examine the seam of its loop.
 */
#include "platform/audio/audio.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <gtest/gtest.h>

#include <cmath>

#include "platform/audio/internal/music_file.h"
#include "platform/background.h"
#include "platform/log.h"
#include "steps.h"

using namespace engine;

namespace {

// Every source gets a node of its own, so a test can switch off either the source or the node
// around it.
AudioSource& source(const std::string& clip, bool loop = false) {
    return Scenes::root().add("source").attach<AudioSource>(clip, loop);
}

// Moves the clock itself. The limit keeps a looping or paused source from hanging the test; 100000
// then comes back as the result.
int framesUntilSilent(const AudioSource& source) {
    int frames = 0;
    for (; source.playing() && frames < 100000; ++frames) Audio::step();
    return frames;
}

int bellFrames() { return int(std::ceil(Audio::length("FoodReadyBell") * 60)); }

// A wave of 441 Hz that fits its loop exactly: 100 samples a round.
std::shared_ptr<Recording> wave(int rounds) {
    auto recording = std::make_shared<Recording>();
    // The sine repeats whenever i grows by 100. Its peak of 16000 is about 0.488 once mixed, the
    // figure behind the limits on loudness below.
    for (int i = 0; i < 100 * rounds; ++i) recording->samples.push_back(int16_t(16000 * std::sin(i * M_PI / 50)));
    return recording;
}

// Left and right alternate in the result, so it holds two values for each frame.
std::vector<float> mixed(Mixer& mixer, int frames) {
    std::vector<float> stereo(size_t(frames) * 2);
    mixer.mix(stereo, 44100);
    return stereo;
}

// The wave itself moves by at most 0.031 from one sample to the next: what clicks moves further.
float largestStep(const std::vector<float>& stereo) {
    float largest = 0;
    // Two places back is the previous sample of the same side.
    for (size_t i = 2; i < stereo.size(); ++i) largest = std::max(largest, std::abs(stereo[i] - stereo[i - 2]));
    return largest;
}

float loudest(const std::vector<float>& stereo) {
    float peak = 0;
    for (float x : stereo) peak = std::max(peak, std::abs(x));
    return peak;
}

}  // namespace

TEST(Audio, WithoutADeviceClipsLastAsLongAsTheyWould) {
    AudioSource& bell = source("FoodReadyBell");
    EXPECT_GT(bellFrames(), 30);
    bell.play();
    EXPECT_NEAR(framesUntilSilent(bell), bellFrames(), 1);

    bell.setPitch(2);
    bell.play();
    EXPECT_NEAR(framesUntilSilent(bell), bellFrames() / 2, 1);
    bell.setPitch(1);

    bell.play();
    for (int pausedAll : {0, 1}) {
        // First the bell alone is paused, then everything. A source paused by itself no longer
        // counts as playing, but one held up by pauseAll() does.
        pausedAll ? Audio::pauseAll(true) : bell.pause(true);
        EXPECT_EQ(bell.playing(), pausedAll);
        // Three times the bell's length goes by, so a clip that ran on during the pause would have
        // ended.
        for (int i = 0; i < 3 * bellFrames(); ++i) Audio::step();
        pausedAll ? Audio::pauseAll(false) : bell.pause(false);
        EXPECT_TRUE(bell.playing());
    }
    // The whole length is still to come: neither pause has used up any of it.
    EXPECT_NEAR(framesUntilSilent(bell), bellFrames(), 1);

    AudioSource& music = source("LevelScreenMusic", true);
    music.play();  // it is read in the background, but plays from now on
    EXPECT_TRUE(music.playing());
    music.stop();
    EXPECT_FALSE(music.playing());
    music.play();
    waitForBackground = true;
    step(10);
    // Two and a half lengths take the music past its end twice, which only a looping source
    // survives.
    for (int i = 0; i < Audio::length("LevelScreenMusic") * 60 * 2.5; ++i) Audio::step();
    EXPECT_TRUE(music.playing());
    music.stop();
    EXPECT_FALSE(music.playing());
    // One entry for each play(), in order. Resuming after a pause adds none, and music stopped at
    // once is still listed.
    EXPECT_EQ(Audio::begun(), (std::vector<std::string>{"FoodReadyBell", "FoodReadyBell", "FoodReadyBell",
                                                        "LevelScreenMusic", "LevelScreenMusic"}));
}

TEST(Audio, ASwitchedOffSourceIsSilent) {
    AudioSource& bell = source("FoodReadyBell");
    // The first round switches off the source, the second its node. Either way the sound stops,
    // play() is ignored while off, and switching on again doesn't resume it.
    for (bool whole : {false, true}) {
        bell.play();
        EXPECT_TRUE(bell.playing());
        whole ? bell.node().setActive(false) : bell.setEnabled(false);
        EXPECT_FALSE(bell.playing());
        bell.play();
        EXPECT_FALSE(bell.playing());
        whole ? bell.node().setActive(true) : bell.setEnabled(true);
        EXPECT_FALSE(bell.playing());
    }
}

TEST(Audio, AMissingClipIsSkippedAndToldOnce) {
    int lines = 0;
    // Adds one for each line that names the clip. Two plays and a question for the length must
    // bring only one.
    setLogHook([&](LogLevel, std::string_view text) { lines += text.find("NoSuchClip") != text.npos; });
    AudioSource& none = source("NoSuchClip");
    none.play();
    none.play();
    EXPECT_FALSE(none.playing());
    EXPECT_EQ(Audio::length("NoSuchClip"), 0);
    EXPECT_EQ(lines, 1);
    EXPECT_TRUE(Audio::begun().empty());
}

TEST(Mixer, LoopsWithoutAGap) {
    Mixer mixer;
    // 5000 frames at pitch 1.3 pass through 6500 samples of a loop of 700, so the seam is crossed
    // nine times.
    mixer.start(wave(7), 1, 1.3f, true);
    const auto sound = mixed(mixer, 5000);
    // The pitch stretches the wave's own step of 0.031 to about 0.040; a gap would exceed the
    // limit.
    EXPECT_LT(largestStep(sound), 0.042f);
    EXPECT_NEAR(loudest({sound.end() - 400, sound.end()}), 16000 / 32768.f, 0.001f);
    EXPECT_EQ(sound[1000], sound[1001]);  // one channel is heard on both sides
}

TEST(MusicFile, ATuneGoesOnIntoItsStart) {
    // SDL leaves the returned path to the caller, so it is released with SDL_free.
    const std::unique_ptr<char, void (*)(void*)> program(SDL_GetBasePath(), SDL_free);
    const std::string folder = std::string(program.get()) + "assets_made/sound/";
    const Recording tune = readMusic(folder + "LevelScreenMusic.ogg");
    EXPECT_EQ(tune.channels, 2);
    EXPECT_LE(tune.samples.size() * 2, 14'000'000u);
    const int end = tune.frames();
    // Adding the length before the remainder lets negative frames count back from the end: -1 is
    // the last frame. The factor 2 picks the left side.
    auto left = [&](int frame) { return tune.samples[size_t((frame + end) % end) * 2]; };
    int usual = 0, seam = 0;
    for (int i = -4000; i < 4000; ++i) {
        // Only i == 0 compares the first frame with the last one; the other steps show how far the
        // tune normally moves around there.
        int& most = i == 0 ? seam : usual;
        most = std::max(most, std::abs(left(i) - left(i - 1)));
    }
    // In silence the next check would hold without proving anything.
    EXPECT_GT(usual, 0);
    EXPECT_LE(seam, usual);
    EXPECT_THROW(readMusic(folder + "CommonTap.wav"), std::runtime_error);
}

TEST(Mixer, AVoiceWaitsForItsRecording) {
    Mixer mixer;
    // Without a recording a voice is only reserved: it stays silent, but counts as playing until
    // give() brings the sound.
    int stopped = mixer.start(nullptr, 1, 1, true), heard = mixer.start(nullptr, 1, 1, true);
    mixer.skip(1);
    EXPECT_EQ(loudest(mixed(mixer, 100)), 0);
    EXPECT_TRUE(mixer.playing(heard));
    mixer.stop(stopped);
    // A recording that arrives after the stop must not wake the voice.
    mixer.give(stopped, wave(1));
    EXPECT_EQ(loudest(mixed(mixer, 100)), 0);
    mixer.give(heard, wave(1));
    EXPECT_GT(loudest(mixed(mixer, 100)), .4f);
    int missing = mixer.start(nullptr, 1, 1, true);
    // Null here means that no recording will come, and that ends the voice.
    mixer.give(missing, nullptr);
    EXPECT_FALSE(mixer.playing(missing));
}

TEST(Mixer, NothingClicksWhenItStopsPausesOrFades) {
    const std::function<void(Mixer&, int)> changes[] = {
        [](Mixer& m, int voice) { m.stop(voice); },
        [](Mixer& m, int voice) { m.pause(voice, true); },
        [](Mixer& m, int voice) { m.fade(voice, 0, 0); },
        [](Mixer& m, int voice) { m.fade(voice, 0, 0.02f); },
        [](Mixer& m, int) { m.setVolume(0); },
        [](Mixer& m, int) { m.pauseAll(true); },
    };
    for (auto& change : changes) {
        Mixer mixer;
        const int voice = mixer.start(wave(5), 1, 1, true);
        // Ten rounds and a quarter, so the change comes where a sudden cut would jump furthest, by
        // about 0.488.
        auto sound = mixed(mixer, 1025);  // up to a peak of the wave
        change(mixer, voice);
        // Joined to the part before, so that the step across the change is measured too.
        std::ranges::copy(mixed(mixer, 15000), std::back_inserter(sound));
        EXPECT_LT(largestStep(sound), 0.033f);
        EXPECT_EQ(loudest({sound.end() - 200, sound.end()}), 0);
    }
}

TEST(Mixer, ManyLoudSoundsStayWithinTheDevicesReach) {
    Mixer mixer;
    // Twelve peaks of 0.488 coincide and would add up to about 5.9.
    for (int i = 0; i < 12; ++i) mixer.start(wave(20), 1, 1, false);
    EXPECT_LE(loudest(mixed(mixer, 1500)), 1);
    // Together with the 1500 frames before, this goes past the 2000 samples of each wave.
    mixed(mixer, 1000);
    EXPECT_EQ(loudest(mixed(mixer, 100)), 0);  // all have ended
}
