/*
 * Plays effects on twelve sources and one tune at a time on Music, with the volumes from the save.
 * PlayGameplayAudios drops an effect that is switched off, doubled or hidden by loading, and gives
 * the rest to the first idle source. PlayTruckMusic goes through StopTruckMusic, which notes where
 * the old tune was and ends a waiting fanfare, so that the results music can't replace a tune
 * started later. onWake already sets the volume of Music, so buildSoundManager has to have filled
 * it in by then.
 */
#include "core/text_sound/sound_manager.h"

#include <algorithm>
#include <cmath>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/questions.h"
#include "platform/audio/audio.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"

static constexpr float quickFade = .3f;  // seconds

static bool inLevel() { return Scenes::current() == "Gameplay"; }
// Anything but 0 counts as on, also a setting that was never stored, which reads as 1.
static bool isOn(const char* key) { return SPrefs::GetFloat(key, 1) != 0; }

void SoundManager::onWake() {
    // A second manager has to leave before it listens, or a button would be heard twice.
    if (instance != this) return node().destroy();
    Scenes::keep(node());
    takeStoredVolumes();
    listening_.add(GameDelegates::onSaveBegunAnew, [this] { takeStoredVolumes(); });
    listening_.add(Button::soundWanted(), [this](const std::string& sound) {
        PlayGameplayAudios(sound == "tap" ? CommonTap : sound, 1, ApplyMultiFilters::ApplyDuplicateFilter);
    });
}
void SoundManager::takeStoredVolumes() {
    SoundVolume = SPrefs::GetFloat(DBKeys::SoundVolume, 1);
    MusicVolume = SPrefs::GetFloat(DBKeys::MusicVolume, 1);
    for (auto& source : MyAudio) source->setVolume(SoundVolume);
    Music->setVolume(MusicVolume);
}

// ------------------------------------------------------------------ Effects

void SoundManager::PlayGameplayAudios(const std::string& clip, float, ApplyMultiFilters filter) {
    if (clip.empty() || !isOn(DBKeys::SoundVolume) || Questions::isLoadingShown()) return;
    if (CheckFromWhereSoundPlayed) DebugClass::DebugNormalMessage("Sound Played => " + clip);
    // isDuplicate stands first so that it also notes clips played without the filter; in the other
    // order they would leave no trace for the next filtered one.
    if (isDuplicate(clip) && filter == ApplyMultiFilters::ApplyDuplicateFilter) return;

    // When all twelve sources are busy, the sound is left out.
    for (size_t i = 0; i < MyAudio.size(); ++i) {
        AudioSource& source = *MyAudio[i];
        // Sources that rest are switched off, so this one is switched on before it may be used.
        source.setEnabled(true);
        if (!source.idle()) continue;  // what a pause holds goes on after it
        source.clip = clip;
        source.setPitch(pitchFor(clip));
        source.play();
        // Sources 0 to 3 stay on between sounds; the later ones, needed only when many sound
        // together, are switched off again when done.
        if (inLevel() && !timeHeld() && i >= 4) TurnOffSoundSource(source);
        return;
    }
}

// The time doesn't move on while duplicates arrive, so that a held note still repeats. It is real time: a paused level
// has its sounds, too.
bool SoundManager::isDuplicate(const std::string& clip) {
    // A clip played at 10.0 is held back until 10.1: at 10.05 it is dropped, at 10.12 it plays.
    // Only the last clip is remembered, so with another one in between it is heard again at once.
    if (realTime() < LastPlayedSoundMain && clip == LastClip) return true;
    LastClip = clip;
    LastPlayedSoundMain = realTime() + .1;
    return false;
}

static bool cooksAtOnce() { return Questions::cooksAtOnce() && !timeHeld(); }

// No two taps of a hand sound the same. What has a note to it keeps it; only the bell also knows the note above.
float SoundManager::pitchFor(const std::string& clip) {
    auto byHand = {&CommonTap,
                   &common_row_food_tap,
                   &common_empty_tap,
                   &CreamAdd,
                   &ExtraItemAdd,
                   &DustbinThrow,
                   &Pick1,
                   &Pick2,
                   &Pick3,
                   &Pick4};
    // Twelve semitones double the pitch. Half a semitone is a factor of about 1.03, and five are
    // about 1.33.
    auto semitones = [](float count) { return std::exp2(count / 12); };
    if (std::ranges::any_of(byHand, [&](auto* one) { return *one == clip; }))
        return semitones(std::uniform_real_distribution(-.5f, .5f)(hand_));
    // The remainder is 0 about once in three times, and then the bell rings five semitones higher.
    if (clip == FoodReadyBell) return semitones(hand_() % 3 ? 0 : 5);
    auto cooking = {&PunjabLassyMaking, &PunjabBhaturaFry1, &MumbaiEggFry1,    &MumbaiHalwaBoil1,
                    &MumbaiMixerMaking, &GujaratDabeliFry1, &GujaratDrinkBoil, &GujaratJalebi};
    // This 5 is a plain factor, not a count of semitones: five times the pitch while food cooks at
    // once.
    return cooksAtOnce() && std::ranges::any_of(cooking, [&](auto* one) { return *one == clip; }) ? 5 : 1;
}

void SoundManager::TurnOffSoundSource(AudioSource& source) { run(restWhenDone(source)); }
Routine SoundManager::restWhenDone(Ref<AudioSource> source) {
    // Refers to the parameter, which lives as long as the routine does. The source may be gone by
    // then, hence the check for it.
    auto done = [&source] { return !source || source->idle(); };
    co_await until(done);
    co_await seconds(.1f);
    // Asked again because a new clip may have taken the source during the short wait.
    if (source && source->idle()) source->setEnabled(false);
}
void SoundManager::TurnOffExtraAudioSources() {
    for (size_t i = 3; i < MyAudio.size(); ++i) {
        // Without its clip, the source is no longer found by sourceOf.
        MyAudio[i]->clip.clear();
        MyAudio[i]->setEnabled(false);
    }
}

void SoundManager::StopGameplayAudio(const std::string& clip) {
    if (auto* source = sourceOf(clip)) source->stop(quickFade);
}
// Gives the first source that has the clip and isn't idle; one held by a pause counts too.
AudioSource* SoundManager::sourceOf(const std::string& clip) {
    auto found = std::ranges::find_if(MyAudio, [&](auto& source) { return source->clip == clip && !source->idle(); });
    return found == MyAudio.end() ? nullptr : found->get();
}
bool SoundManager::IsAudioPlaying(const std::string& clip) {
    return std::ranges::any_of(MyAudio, [&](auto& source) { return source->clip == clip && source->playing(); });
}

void SoundManager::StopAllAudio(bool alsoMusic) {
    for (auto& source : MyAudio) source->stop();
    if (alsoMusic) StopTruckMusic();
}

// ------------------------------------------------------------------ Music

// A tune that can be heard goes on.
void SoundManager::PlayTruckMusic(const std::string& clip) {
    if (clip.empty() || !isOn(DBKeys::MusicVolume)) return;
    // A tune faded to 0 by PauseMusic doesn't count as heard. It is stopped and started again from
    // the second it had reached.
    if (Music->clip == clip && Music->playing() && Music->volume() > 0) return;
    // Has to come before the new clip is set, because the second is noted under the name of the
    // old one.
    StopTruckMusic();
    Music->clip = clip;
    Music->play(leftAt_[clip]);
}
void SoundManager::StopTruckMusic() {
    fanfare_.stop();  // whatever comes now, the results are over
    if (!Music->idle()) leftAt_[Music->clip] = Music->second();
    Music->stop(quickFade);
}
// The tune runs on without sound. ResumeMusic brings it back to MusicVolume, which is 0 for a
// player who has music off.
void SoundManager::PauseMusic() { Music->fadeTo(0, quickFade); }
void SoundManager::ResumeMusic() { Music->fadeTo(MusicVolume, quickFade); }

void SoundManager::playFanfare(const std::string& clip) {
    // Read before StopTruckMusic begins the fade. Only after a tune that was heard does the
    // fanfare wait for that fade to end.
    bool heard = Music->playing() && Music->volume() > 0;
    StopTruckMusic();
    fanfare_ = run(fanfare(clip, heard));
}
// The clip is taken by value, as the routine goes on after the caller's string may be gone.
Routine SoundManager::fanfare(std::string clip, bool afterTune) {
    if (afterTune) co_await realSeconds(quickFade);
    PlayGameplayAudios(clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
    // If the fanfare wasn't played, because sound is off for example, no source has it and the
    // results music begins at once.
    co_await until([&] { return !sourceOf(clip); });
    PlayTruckMusic("ResultsMusic");
}

void SoundManager::PauseGameplayAudioAndMusic() {
    for (auto& source : MyAudio) source->pause(true);
    PauseMusic();
}
void SoundManager::ResumeGameplayAudioAndMusic() {
    for (auto& source : MyAudio) source->pause(false);
    ResumeMusic();
}

// Game time stands still while the level's target is shown.
Routine TruckBGMusic::begin(int restaurant) {
    co_await realSeconds(3);
    PlayerAreaSound(restaurant);
}
void TruckBGMusic::PlayerAreaSound(int restaurant) {
    auto& sound = SoundManager::instance;
    if (!sound) return;
    Resources::use("restaurants", [&](const Json& table) {
        // The table is asked for 1 at least, so a restaurant of 0 gets the tune of "1".
        sound->PlayTruckMusic(table.at("TruckMusic").at(std::to_string(std::max(restaurant, 1))));
    });
}

// ------------------------------------------------------------------ The player's settings

void SoundManager::ChangeSound(float value) {
    DebugClass::DebugNormalMessage("ChangeSound:  " + std::to_string(value));
    if (AlwaysAliveScript::instance) MyDB::SETDATA(DBKeys::SoundVolume, value, GetTypeClass::FloatType);
    SoundVolume = value;
    for (auto& source : MyAudio) source->setVolume(value);
}

void SoundManager::ChangeMusic(float value) {
    DebugClass::DebugNormalMessage("ChangeMusic:  " + std::to_string(value));
    // Stored before playSceneMusic runs, because PlayTruckMusic asks the stored setting and would
    // still find music off.
    MyDB::SETDATA(DBKeys::MusicVolume, value, GetTypeClass::FloatType);
    MusicVolume = value;
    // While music was off no tune could be started, so turning it fully up looks for the one that
    // belongs to the scene. Other values only change the volume.
    if (value == 1) playSceneMusic();
    Music->setVolume(value);
}

void SoundManager::playSceneMusic() {
    if (Scenes::current() == "LevelScene") PlayTruckMusic(LevelScreenMusic);
    if (Scenes::current() == "MainScene") PlayTruckMusic(MainScreenMusic);
    for (auto* tune : Scenes::every<TruckBGMusic>()) tune->PlayerAreaSound(kitchenInPlay());
}

// ------------------------------------------------------------------

static void buildSoundManager(Node& node) {
    auto& sound = node.attach<SoundManager>();
    sound.Music = node.add("Music").attach<AudioSource>("", true);
    Node& effects = node.add("Effects");
    // The order counts: the lowest idle source is taken first, and TurnOffExtraAudioSources
    // silences those from index 3 on.
    for (int i = 0; i < 12; ++i) sound.MyAudio.push_back(effects.attach<AudioSource>());
}
static const TemplateDefinition soundManager{"FirstScreenObjects/SoundManager", buildSoundManager};
