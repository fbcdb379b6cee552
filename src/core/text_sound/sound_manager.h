// Plays the game's music and its sound effects, which the player can switch off. Each sound has a field here that names
// its recording: playEffect(&SoundManager::CommonTap).
#pragma once
#include <map>
#include <random>
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class AudioSource;
}

enum class ApplyMultiFilters { ApplyDuplicateFilter, DontApplyAnyFilter };

class SoundManager : public First<SoundManager> {
  public:
#define CLIP(name) name = #name
    std::string CLIP(CustPopOpenSound), CLIP(CoinEffectMoveSound), CLIP(Combo1), CLIP(Combo2), CLIP(Combo3),
        CLIP(CommonTap), CLIP(CreamAdd), CLIP(DustbinThrow), CLIP(ExtraItemAdd), CLIP(FoodGiveSparkle),
        CLIP(LevelCompleteSparks), CLIP(LevelScreenMusic), CLIP(LevelSelectionTap), CLIP(MainScreenMusic), CLIP(Pick1),
        CLIP(Pick2), CLIP(Pick3), CLIP(Pick4), CLIP(PanelsOpenClose), CLIP(SingleTimer), CLIP(FoodReadyBell),
        CLIP(FoodBurn), CLIP(TipCoins), CLIP(GiftBoxOpen), CLIP(GiftBoxGiftGenerated), CLIP(BigPopupOpen);
    // The kitchens' own
    std::string CLIP(LevelStartSound), CLIP(GujaratDabeliFry1), CLIP(GujaratDrinkBoil), CLIP(GujaratJalebi),
        CLIP(MumbaiEggFry1), CLIP(MumbaiHalwaBoil1), CLIP(MumbaiMixerMaking), CLIP(PunjabBhaturaFry1),
        CLIP(PunjabLassyMaking), CLIP(IdliRelease1), CLIP(DrinkPour_Newyork);
    std::string CLIP(ALL_CUSTOMER_MAGIC_BOOSTER_SPARKLE), CLIP(BIG_POPUP_OUT), CLIP(COIN_ADD_SPARKLE),
        CLIP(daily_reward_collect_spk), CLIP(DIAMOND_ADD_SPARKLE), CLIP(DOUBLE_COIN_ADD_SINGLE),
        CLIP(food_burn_sparkle_down), CLIP(food_burn_sparkle_up), CLIP(HEART_ADD_SPARKLE), CLIP(HEART_BREAK),
        CLIP(ITEM_UPGRADE), CLIP(KEY_ADD_SPARKLE), CLIP(OFFER_POPUP_SPARKLE), CLIP(POPUP_IN_OUT_COMMON_2),
        CLIP(SINGLE_CUSTOMER_MAGIC_BOOSTER_SPARKLE), CLIP(SMALL_POPUP_OUT), CLIP(SMALL_POPUP_IN),
        CLIP(tap_screen_selection), CLIP(TOP_PANEL_SPARKLE), CLIP(oven_door_open_close_sopporo_truck), CLIP(WheelSpin),
        CLIP(UI_OJECT_ADD_SPARKLE), CLIP(TROLLY_IN), CLIP(TROLLY_OBJECT_PLACE), CLIP(UI_BOJECT_ADD_SPARKLE),
        CLIP(BOOSTER_IMAGE_APPEAR), CLIP(BOOSTER_IMAGE_SPARKLE), CLIP(BOOSTER_TEXT_SPARKLE), CLIP(REDCHEST_BOK_BOUNCE),
        CLIP(REDCHEST_BOX_IN), CLIP(REDCHEST_BOK_OPEN_WITH_SPARKLE), CLIP(REDCHEST__SPARKLE_GO_TO_PANEL),
        CLIP(COOKPASS_RIGHT_TICK), CLIP(PICKPLATE_LID_OPEN), CLIP(PICKPLATE_LID_TAP_1),
        CLIP(CHEF_DELIVERY_BOX_ROUND_MOVEMENT), CLIP(CHEF_DELIVERY_TAP_OPEN), CLIP(DICE_EVENT_BLOCK_MOVE),
        CLIP(DICE_EVENT_DICE_ROLL), CLIP(DICE_EVENT_KEY_ADD_SOUND_SPARKLE), CLIP(lavaQuestWhoosh),
        CLIP(lavaQuestFallInPit), CLIP(lavaQuestMoveFrame), CLIP(common_row_food_tap), CLIP(food_serve_tap),
        CLIP(common_empty_tap);
#undef CLIP

    Ref<AudioSource> Music;
    std::vector<Ref<AudioSource>> MyAudio;   // an effect takes the first idle one, and is dropped when there is none
    float SoundVolume = 1, MusicVolume = 1;  // 1 on, 0 off
    bool CheckFromWhereSoundPlayed = false;  // testers: a line in the log for each effect

    // The filter drops a sound that was begun less than 0.1 s ago. All effects are equally loud.
    void PlayGameplayAudios(const std::string& clip, float volume, ApplyMultiFilters filter);
    void StopGameplayAudio(const std::string& clip);
    void StopAllAudio(bool alsoMusic);
    bool IsAudioPlaying(const std::string& clip);
    void TurnOffExtraAudioSources();  // at the end of a level

    void PlayTruckMusic(const std::string& clip);  // a tune goes on where it was stopped
    void StopTruckMusic();
    // Of a win or a loss: once the kitchen's tune has stopped. Afterwards a quiet one goes with the results.
    void playFanfare(const std::string& clip);
    void PauseMusic();
    void ResumeMusic();
    void PauseGameplayAudioAndMusic();
    void ResumeGameplayAudioAndMusic();

    // The player's settings: 1 or 0.
    void ChangeSound(float value);
    void ChangeMusic(float value);

    void onWake() override;

  private:
    void takeStoredVolumes();
    void playSceneMusic();
    bool isDuplicate(const std::string& clip);
    float pitchFor(const std::string& clip);
    AudioSource* sourceOf(const std::string& clip);  // also of what a pause holds
    Routine fanfare(std::string clip, bool afterTune);
    void TurnOffSoundSource(AudioSource& source);
    static Routine restWhenDone(Ref<AudioSource> source);

    std::string LastClip;
    double LastPlayedSoundMain = 0;        // until then `LastClip` is a duplicate
    std::map<std::string, float> leftAt_;  // second of each tune
    std::minstd_rand hand_;                // moves no other random choice of the game
    RoutineHandle fanfare_;
    Subscriptions listening_;
};

// A restaurant's own tune, a moment after its level has begun.
class TruckBGMusic : public Component {
  public:
    void PlayTruckMusic(int restaurant) { run(begin(restaurant)); }
    void PlayerAreaSound(int restaurant);

  private:
    Routine begin(int restaurant);
};

// Plays one of the manager's sounds, if there is a manager.
inline void playEffect(std::string SoundManager::* clip) {
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios((*sound).*clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}
