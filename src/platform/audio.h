// Sounds and music, from assets/sound/NAME.wav, made from the scores in assets/scores at build time.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "platform/scene.h"

namespace engine {

// One place that plays one clip at a time.
class AudioSource : public Component {
  public:
    explicit AudioSource(std::string clip = {}, bool loop = false) : clip(std::move(clip)), loop(loop) {}
    ~AudioSource() override;
    std::string clip;
    bool loop;
    void play();  // from the start
    void stop();
    void pause(bool paused);
    void fadeTo(float volume, float seconds);
    bool playing() const;
    void setVolume(float volume);  // 0 to 1
    float volume() const { return volume_; }
    void setPitch(float pitch);    // 1 as recorded
    void onDisable() override;

  private:
    float volume_ = 1, pitch_ = 1;
    int voice_ = 0;
};

class Audio {
  public:
    static void open();            // silent when there is no device: clips run on all the same
    static void close();
    static float length(std::string_view clip);  // seconds, 0 when missing
    static void setVolume(float volume);         // of everything
    static void pauseAll(bool paused);           // the app is in the background
    static void step();            // a frame has passed: for a run without a device
    // Names of the clips begun since the last call, for tests.
    static std::vector<std::string> begun();
};

}  // namespace engine
