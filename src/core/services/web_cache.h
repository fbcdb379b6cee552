// Pictures and texts from the web, such as a player's photograph: fetched once, over HTTPS and bounded in size, then
// served from files beside the save, which are thrown away every day, week or month.
#pragma once
#include <deque>
#include <filesystem>
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/draw/bitmap.h"

enum class ClearCacheTime { DAILY, WEEKLY, MONTHLY };

struct TimeUtility {
    static int GetWeeekNumber(DateTime date);  // of its year, from 1; weeks begin on Sunday
    static bool IsInTheSameWeek(DateTime a, DateTime b) { return GetWeeekNumber(a) == GetWeeekNumber(b); }
};

class WebCacher : public Component {
  public:
    static constexpr const char* defaultFolderName = "DownloadCache";
    // One for both cachers: the first to find a new period begun is the only one that clears.
    static constexpr const char* lastCacheClearKey = "LastCacheClearTime";
    ClearCacheTime clearCacheTime = ClearCacheTime::DAILY;

    std::filesystem::path FileOf(const std::string& url, const std::string& folderName) const;
    void clear() const;
    void onStart() override;

  protected:
    explicit WebCacher(const char* mainFilePath) : mainFilePath_(mainFilePath) {}
    // From the file, else from the web: whatever `accepts` takes. What it takes from the web is kept.
    Routine load(std::string url, std::string folderName, std::function<bool(const std::string&)> accepts) const;

  private:
    void clearIfDue() const;
    std::filesystem::path folder() const;
    const char* mainFilePath_;
    Subscriptions listening_;
};

struct ImageLoadProcessResult {
    std::string loadURL;
    bool isLoadSuccessfull = false;
    std::shared_ptr<const Texture> loadedImage;
};

class DownloadImageCacher : public First<DownloadImageCacher, WebCacher> {
  public:
    using Callback = std::function<void(const ImageLoadProcessResult&)>;
    int maxDownloadProcessCount = 1;

    DownloadImageCacher() : First("ImageCache") {}
    void OnStartDownloadImage(std::string url, Callback callback, std::string folderName = {});
    bool IsImageCacheAvailableLocally(const std::string& url, const std::string& folderName = {}) const;

  private:
    struct LoadImageProcess {
        std::string imageURLPath, folderName;
        Callback callback;
    };
    Routine work();
    std::deque<LoadImageProcess> waiting_;
    int running_ = 0;
};

struct TextLoadProcessResult {
    bool isLoadSuccessfull = false;
    std::string text;
};

class DownloadTextCacher : public First<DownloadTextCacher, WebCacher> {
  public:
    using Callback = std::function<void(const TextLoadProcessResult&)>;

    DownloadTextCacher() : First("TextCache") {}
    void OnStartDownloadText(std::string url, Callback callback, std::string folderName = {});

  private:
    Routine work(std::string url, Callback callback, std::string folderName);
};
