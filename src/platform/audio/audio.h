// Sounds, NAME.wav, and music, NAME.ogg, made from the scores in assets/scores at build time and kept beside the
// program in assets_made/sound. They follow real time, also while game time stands still.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.h"

namespace engine {

// One place that plays one clip at a time. It is silent while it is disabled or its node is not active, and what was
// playing then does not come back by itself. A missing clip is a line in the log and otherwise nothing.
class AudioSource : public Component {
  public:
    explicit AudioSource(std::string clip = {}, bool loop = false) : clip(std::move(clip)), loop(loop) {}
    std::string clip;  // these two count from the next play()
    bool loop;
    void play(float fromSecond = 0);  // later than the start it fades in
    void stop(float seconds = 0);     // in which it dies away
    void pause(bool paused);
    bool playing() const;                                // and not paused
    bool idle() const;                                   // neither playing nor paused
    float second() const;                                // where it is
    void setVolume(float volume) { fadeTo(volume, 0); }  // 0 to 1
    void fadeTo(float volume, float seconds);
    float volume() const { return volume_; }  // or where it is fading to
    void setPitch(float pitch);               // 1 as recorded, 2 twice as fast and an octave higher
    void onDisable() override;

  private:
    float volume_ = 1, pitch_ = 1;
    int voice_ = 0;
};

class Audio {
  public:
    // Plays on the device from now on. Without a device, or when this was never called, all is silent and clips last as
    // long as the frames that step() counts.
    static void open();
    static void close();
    static void step();
    static float length(std::string_view clip);  // seconds, 0 when missing
    static void setVolume(float volume);         // of everything
    static void pauseAll(bool paused);           // the game rests
    // Names of the clips begun since the last call, for tests.
    static std::vector<std::string> begun();
};

}  // namespace engine
