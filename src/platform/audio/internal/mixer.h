// Adds up all that is playing, for audio.h. Volumes glide and whatever is cut off fades for a moment, so nothing
// clicks. The audio thread calls mix() while the game calls the rest.
#pragma once
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace engine {

struct Recording {
    int channels = 1, rate = 44100;
    std::vector<int16_t> samples;  // the channels take turns
    int silence = 0;               // in place of samples that nobody hears: so many frames
    int frames() const { return silence ? silence : int(samples.size()) / channels; }
    float seconds() const { return float(frames()) / rate; }
};

class Mixer {
  public:
    // Returns a voice, never 0. Without a recording it waits until it is given one.
    // From later than its start it fades in.
    int start(std::shared_ptr<const Recording> recording, float volume, float pitch, bool loop, float fromSecond = 0);
    void give(int voice, std::shared_ptr<const Recording> recording);  // with none it ends
    // An unknown voice, or one that has ended, is silently none.
    void stop(int voice, float seconds = 0);  // in which it dies away
    void pause(int voice, bool paused);
    void fade(int voice, float volume, float seconds);
    void setPitch(int voice, float pitch);
    bool playing(int voice) const;
    bool idle(int voice) const;     // neither playing nor paused
    float second(int voice) const;  // where it is

    void setVolume(float volume);
    void pauseAll(bool paused);

    void mix(std::span<float> stereo, int rate);  // the next stretch of sound
    void skip(float seconds);                     // the same without anybody listening

  private:
    // A value on its way to another.
    struct Glide {
        float now = 0, goal = 0, perSecond = 0;
        void start(float to, float seconds);
        float step(float seconds);
    };
    struct Voice {
        int id;
        std::shared_ptr<const Recording> recording;
        float pitch;
        bool loop;
        float from = 0;  // second
        double at = 0;   // in frames of the recording
        Glide volume{}, presence{1, 1};
        bool paused = false, stopping = false, ended = false;
        void take(std::shared_ptr<const Recording> one);
        void advance(double frames);
        float read(int channel) const;
    };
    static void add(Voice& voice, std::span<float> stereo, int rate);
    Voice* find(int id);

    mutable std::mutex mutex_;
    std::vector<Voice> voices_;
    int last_ = 0;
    Glide volume_{1, 1}, presence_{1, 1};
};

}  // namespace engine
