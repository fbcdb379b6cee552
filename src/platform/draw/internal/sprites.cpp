/*
 * Turns SVG files into textures of the widths the screen needs, in background threads. Asking for
 * a picture gives the best raster there is and, if that doesn't fit, queues a job. A worker takes
 * the pixels from the disk cache or rasterises them, and the finished job waits until beginFrame,
 * ready or waitForAll moves its texture into the sprite. The lock guards only the workers' queues
 * and count; sprites and the other counters have none, so these calls must all come from one
 * thread.
 */
#include "platform/draw/internal/sprites.h"

#include <SDL_image.h>

#include <chrono>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>
#include <unordered_map>

#include "platform/background.h"
#include "platform/doors/device.h"
#include "platform/draw/draw.h"
#include "platform/draw/internal/picture_cache.h"
#include "platform/draw/kept_pictures.h"
#include "platform/log.h"
#include "platform/resources.h"

namespace engine {

static constexpr size_t screensKept = 16;  // so many times the screen's pixels; what is on it is kept in any case
static constexpr int longUnused = 60;      // frames
static constexpr int widest = 8192;
// Reading a picture back from disk takes a quarter of the time of making it; for a quick one that is no gain.
static constexpr std::chrono::milliseconds worthKeeping{4};

namespace {

struct Raster {
    int width;
    std::shared_ptr<Texture> texture;  // none while it is being made
    int lastDrawn = 0;
};

// A size of zero marks a file that is missing or can't be drawn; get then gives nothing and asks
// for no raster.
struct Sprite {
    std::string file;
    Vec2 size;
    std::vector<Raster> rasters;

    bool waiting() const {
        return std::ranges::any_of(rasters, [](const Raster& r) { return !r.texture; });
    }
};

struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// The result stays empty when the picture couldn't be made, which takeDone reports.
struct Job {
    std::shared_ptr<Sprite> sprite;
    int width;
    std::shared_ptr<Texture> result;
};

class Workers {
  public:
    Workers() {
        IMG_Init(IMG_INIT_PNG);  // here, since the threads would do it all at once
        // Half the processor's threads, from one to four; an unknown count is reported as 0 and
        // gives one.
        unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u);
        for (unsigned i = 0; i < count; ++i)
            threads_.emplace_back([this](std::stop_token stop) {
                work(stop);
                SDL_TLSCleanup();  // frees the thread's last SDL error
            });
    }
    void add(Job job) {
        std::lock_guard hold(lock_);
        jobs_.push_back(std::move(job));
        ++unfinished_;
        // Workers and wait() sleep on the same condition, so waking just one could wake the wrong
        // one.
        wake_.notify_all();
    }
    std::vector<Job> takeDone() {
        std::lock_guard hold(lock_);
        return std::exchange(done_, {});
    }
    void wait() {
        std::unique_lock hold(lock_);
        wake_.wait(hold, [this] { return unfinished_ == 0; });
    }

  private:
    void work(std::stop_token stop);
    void finish(Job job) {
        std::lock_guard hold(lock_);
        done_.push_back(std::move(job));
        --unfinished_;
        wake_.notify_all();
    }

    std::mutex lock_;
    std::condition_variable_any wake_;
    std::deque<Job> jobs_;
    std::vector<Job> done_;
    int unfinished_ = 0;
    std::vector<std::jthread> threads_;  // last: they end before what they use
};

}  // namespace

std::shared_ptr<Texture> textureOf(SDL_Surface& picture) {
    if (picture.format->format == SDL_PIXELFORMAT_RGBA32)
        return Texture::make(picture.w, picture.h, static_cast<const uint8_t*>(picture.pixels), size_t(picture.pitch));
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    // The converted surface has the wanted format, so the call below goes no deeper than once.
    const Surface plain(SDL_ConvertSurfaceFormat(&picture, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    return plain ? textureOf(*plain) : nullptr;
}

void Workers::work(std::stop_token stop) {
    while (true) {
        Job job;
        {
            std::unique_lock hold(lock_);
            wake_.wait(hold, stop, [this] { return !jobs_.empty(); });
            // A stop goes before the jobs still queued, which are dropped.
            if (stop.stop_requested()) return;
            job = std::move(jobs_.front());
            jobs_.pop_front();
        }
        std::ifstream stream(job.sprite->file, std::ios::binary);
        std::string svg(std::istreambuf_iterator<char>(stream), {});
        int width = job.width;
        // Only the last 20 bytes are searched; the maximum keeps the start at 0 for shorter files
        // instead of wrapping round.
        bool whole = svg.find("</svg>", std::max<size_t>(svg.size(), 20) - 20) != svg.npos;  // else half would be drawn
        SDL_Surface* picture = whole ? PictureCache::load(svg, width) : nullptr;
        bool keep = false;
        if (whole && !picture) {
            auto start = std::chrono::steady_clock::now();
            SDL_RWops* source = SDL_RWFromConstMem(svg.data(), int(svg.size()));
            picture = IMG_LoadSizedSVG_RW(source, width, 0);
            if (source) SDL_RWclose(source);
            keep = std::chrono::steady_clock::now() - start > worthKeeping;
        }
        if (picture) job.result = textureOf(*picture);
        finish(std::move(job));
        // Saved after finish, so that the frame needn't wait for the disk.
        if (picture && keep) PictureCache::save(svg, width, *picture);
        SDL_FreeSurface(picture);
    }
}

static std::unordered_map<std::string, std::shared_ptr<Sprite>, NameHash, std::equal_to<>> sprites;
static std::unique_ptr<Workers> workers;
static int frame = 0;  // drawn so far
static size_t bytesKept = 0;
// Counts from request to takeDone, so finished jobs not yet taken are still in it.
static int awaited = 0;  // pictures

// Only the first 400 bytes are searched. A viewBox of "0 0 64 32" gives 64 by 32; the first two
// numbers are skipped.
static Vec2 sizeIn(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string head(400, 0);
    stream.read(head.data(), std::streamsize(head.size()));
    Vec2 size;
    size_t box = head.find("viewBox=\"");
    if (box == head.npos ||
        std::sscanf(head.c_str() + box, "viewBox=\"%*f%*[ ,]%*f%*[ ,]%f%*[ ,]%f", &size.x, &size.y) != 2 ||
        !(size.x > 0 && size.y > 0))
        return {};
    return size;
}

// One sprite may go by several names: "art/restaurant1/../kitchen/stove" is "art/kitchen/stove".
static const std::shared_ptr<Sprite>& find(std::string_view name) {
    auto known = sprites.find(name);
    if (known != sprites.end()) return known->second;
    std::string plain = std::filesystem::path(name).lexically_normal().generic_string();
    // Another name gets its own entry for the same sprite, so rasters are shared and each spelling
    // is normalised just once.
    if (plain != name) {
        auto sprite = find(plain);
        return sprites[std::string(name)] = sprite;
    }
    auto sprite = std::make_shared<Sprite>();
    sprite->file = Resources::file(plain + ".svg");
    sprite->size = sizeIn(sprite->file);
    if (sprite->size.x == 0)
        logError(std::filesystem::exists(sprite->file) ? sprite->file + " is damaged: expected an SVG with a viewBox"
                                                       : "there is no picture " + sprite->file);
    return sprites[plain] = sprite;
}

static void request(const std::shared_ptr<Sprite>& sprite, int width) {
    // The empty raster marks the width as being made: waiting() sees it, and takeDone looks it up
    // to fill it.
    sprite->rasters.push_back({width, nullptr});
    if (!workers) workers = std::make_unique<Workers>();
    workers->add({sprite, width, nullptr});
    ++awaited;
}

static void takeDone() {
    if (!workers) return;
    for (Job& job : workers->takeDone()) {
        --awaited;
        auto& rasters = job.sprite->rasters;
        if (job.result) {
            bytesKept += job.result->pixels.size() * 4;
            Raster& raster = *std::ranges::find(rasters, job.width, &Raster::width);
            raster.texture = std::move(job.result);
            raster.lastDrawn = frame;  // it has yet to be seen
            continue;
        }
        logError("the picture " + job.sprite->file + " can't be drawn");
        // Without the empty raster and with no size, the sprite is neither waited for nor tried
        // again.
        std::erase_if(rasters, [](const Raster& r) { return !r.texture; });
        job.sprite->size = {};
    }
}

Vec2 Sprites::naturalSize(std::string_view name) { return find(name)->size; }

// Softer pictures, which take half the memory, where the device has little.
static float sharpness() { return Device::quality() == 0 ? .7f : 1; }

const Texture* Sprites::get(std::string_view name, Vec2 pixels, bool still) {
    const std::shared_ptr<Sprite>& sprite = find(name);
    if (sprite->size.x == 0) return nullptr;
    // The width at which the picture covers both measures: one of 100 by 50 wanted at 80 by 60
    // needs 120, or 84 at the lowest quality.
    float wanted = sharpness() * std::max(pixels.x, pixels.y * sprite->size.x / sprite->size.y);
    int width = std::clamp(int(std::ceil(wanted - .01f)), 1, widest);

    // The exact one, else the next larger, else the largest.
    Raster* best = nullptr;
    for (Raster& r : sprite->rasters) {
        if (!r.texture) continue;
        // For a width of 100, rasters of 60, 80, 150 and 200 give 150; without the last two, 80.
        bool closer =
            !best || (best->width < width ? r.width > best->width : r.width >= width && r.width < best->width);
        if (closer) best = &r;
    }
    if (best) best->lastDrawn = frame;
    // Read out before request, which adds to the rasters and may leave `best` dangling.
    const Texture* texture = best ? best->texture.get() : nullptr;
    int there = best ? best->width : 0;
    if (sprite->waiting()) return texture;  // one at a time, so that what grows isn't made anew for every step
    // At rest only the exact width will do. In motion a raster is stretched down to three quarters
    // of the width: for 100, 75 still serves and 74 doesn't. The new one is then at least as wide
    // as the sprite's natural size on the screen, so that further growth seldom needs another.
    if (still && there != width)
        request(sprite, width);
    else if (!still && there < width * .75f)
        request(
            sprite,
            std::max(width, int(std::ceil(sharpness() * sprite->size.x * Drawing::shape().pixelsPerUnit() - .01f))));
    return texture;
}

void dropUnusedPictures(std::string_view folder) {
    for (auto& [name, sprite] : sprites) {
        if (!name.starts_with(folder)) continue;
        std::erase_if(sprite->rasters, [](const Raster& r) {
            // Rasters being made must stay, since takeDone relies on finding them. At frame 100,
            // those last drawn at 39 or earlier go.
            bool drop = r.texture && r.lastDrawn < frame - longUnused;
            if (drop) bytesKept -= r.texture->pixels.size() * 4;
            return drop;
        });
    }
}

size_t bytesOfPictures() { return bytesKept; }

void Sprites::beginFrame() {
    takeDone();
    ++frame;
    ScreenShape screen = Drawing::shape();
    // At 1920 by 1080 the limit is about 133 million bytes. What was drawn lately stays even above
    // it.
    if (bytesKept > screensKept * screen.width * screen.height * 4) dropUnusedPictures("");
}

bool Sprites::ready() {
    // Read before anything is taken in, so even after waiting for all the answer is false once,
    // and true at the next call if nothing new was requested.
    bool complete = awaited == 0;  // what has come in just now is still missing on the screen
    if (waitForBackground)
        waitForAll();
    else
        takeDone();
    return complete;
}

void Sprites::waitForAll() {
    if (workers) workers->wait();
    takeDone();
}

void Sprites::close() {
    // First, since this joins the threads, and no job can then finish behind the cleared counts.
    // The next request starts new workers.
    workers.reset();
    sprites.clear();
    bytesKept = 0;
    awaited = 0;
}

}  // namespace engine
