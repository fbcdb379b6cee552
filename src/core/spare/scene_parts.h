// Components that a scene could carry, and answers and records that a feature could ask for: no scene has them, and no
// feature asks.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/services/tester_mode.h"
#include "core/services/web_cache.h"
#include "core/state/reward.h"
#include "platform/draw/bitmap.h"

// Tells a step that happens on a screen, such as a button that is pressed.
class StepCallScript : public Component {
  public:
    int Step = -1, SubStep = -1;
    void RaiseOnStepCall();
};

struct IpadDetector {
    static bool IsCurrentDeviceIpad() { return false; }
};
struct IOSCanOpenURL {
    static bool CheckUrl(std::string_view) { return false; }
};

// Keeps the log viewer on testers' devices only.
class ReporterController : public Component {
  public:
    Ref<Node> Reporter;
    static bool CheckIsTester() { return CheckQOR_STORE::IsTester(); }
    void onStart() override;
};

// On an animated node: a marked moment of its clip plays a sound.
class SoundPlayInAnimation : public Component {
  public:
    std::vector<std::string> audioClips;
    void PlaySoundIndex(int index);
};

// Shows the picture at an address, in the interface or in the world; the target keeps its own when that fails.
class ImageURLLoader : public Component {
  public:
    std::string url;
    Ref<Bitmap> targetImage;
    bool isLoadOnStart = false;

    void OnStartLoadImage();
    void OnStartLoadImage(std::string address, DownloadImageCacher::Callback callback, std::string folderName = {});
    bool IsLocalCacheAvailable(const std::string& address, const std::string& folderName = {}) const;
    void onStart() override;
};
using SpriteURLLoader = ImageURLLoader;

// The rewards of an offer, and of a place in an event.
struct RewardDataScriptable {
    std::vector<RewardDataType> giveRewards;
};
struct EventsCommonRewardData {
    std::vector<RewardDataType> givenRewards;
};
