// Content that doesn't ship with the game: zip archives of data, which bundles.json lists by name with size and hash. A
// bundle is fetched, checked, and unpacked into the player's cache; from then on Resources finds its files. It is there
// whole or not at all, and an older one stays usable until the new one has taken its place.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "platform/doors/web.h"

namespace engine {

class Bundles {
  public:
    // Until then (in tools and tests) all that the build has made counts as there.
    static void useCache();

    static std::string server();                            // BRISOLO_CONTENT, or the build's own folder; ends with "/"
    static std::string nameIn(const std::string& address);  // its last part
    static std::shared_ptr<WebRequest> askSize(const std::string& address);

    static int64_t size(const std::string& name);  // bytes of the archive; 0 for one that isn't listed
    static bool cached(const std::string& name);
    static bool outdated(const std::string& name);  // cached, but not the one that is listed
    // Reads it through, once a run. A damaged one is dropped.
    static Task<bool> isWhole(std::string name);
    static void drop(const std::string& name);
    static void dropAll();
    static bool takeFromBuild(const std::string& name);  // at once, as if it had been downloaded: for made-up saves
};

// One download. Giving it up (or letting go of it) leaves nothing behind.
class BundleFetch {
  public:
    enum class Outcome { done, failed, noRoom, cancelled };
    explicit BundleFetch(const std::string& address);
    ~BundleFetch() { cancel(); }
    BundleFetch(const BundleFetch&) = delete;

    float progress() const { return request_ ? request_->progress() : 0; }
    void cancel();
    bool ended() const { return end_.done(); }
    Outcome outcome() const { return end_.result(); }

  private:
    std::shared_ptr<WebRequest> request_;
    Task<Outcome> end_;
};

}  // namespace engine
