// Plays the game's music and sound effects. Silent as yet.
#pragma once
#include <string>

#include "core/engine.h"

enum class ApplyMultiFilters { ApplyDuplicateFilter, DontApplyAnyFilter };

class SoundManager : public Component {
  public:
    static inline Ref<SoundManager> instance;
    std::string POPUP_IN_OUT_COMMON_2, BIG_POPUP_OUT, SMALL_POPUP_IN, SMALL_POPUP_OUT, CommonTap, LevelSelectionTap,
        UI_OJECT_ADD_SPARKLE, MainScreenMusic, LevelScreenMusic, SingleTimer, COIN_ADD_SPARKLE, LevelStartSound,
        LevelCompleteSparks, DOUBLE_COIN_ADD_SINGLE, HEART_BREAK, PanelsOpenClose,
        CustPopOpenSound, common_empty_tap, food_serve_tap, TipCoins, FoodGiveSparkle, TOP_PANEL_SPARKLE, DustbinThrow,
        food_burn_sparkle_down, food_burn_sparkle_up, SINGLE_CUSTOMER_MAGIC_BOOSTER_SPARKLE,
        ALL_CUSTOMER_MAGIC_BOOSTER_SPARKLE, Combo1, Combo2, Combo3, HEART_ADD_SPARKLE, ITEM_UPGRADE, daily_reward_collect_spk;
    void PlayGameplayAudios(const std::string&, float, ApplyMultiFilters) {}
    void PlayTruckMusic(const std::string&) {}
    void StopTruckMusic() {}
    void StopGameplayAudio(const std::string&) {}
    void StopAllAudio(bool) {}
    void PauseGameplayAudioAndMusic() {}
    void ResumeGameplayAudioAndMusic() {}
    void TurnOffExtraAudioSources() {}
    void ChangeSound(float) {}
    void ChangeMusic(float) {}
};

// A restaurant's own music.
class TruckBGMusic : public Component {
  public:
    void PlayTruckMusic(int) {}
};

// Plays one of the manager's clips, if there is a manager: playEffect(&SoundManager::CommonTap).
inline void playEffect(std::string SoundManager::*clip) {
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios((*sound).*clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}
