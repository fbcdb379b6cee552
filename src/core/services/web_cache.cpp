/*
 * Fetches pictures and texts from the web and keeps each accepted answer in a file, so that the
 * next request can do without the network. Both downloaders go through load, which tries the kept
 * file and then the web; the accepts function they pass both checks the content and carries it out
 * to them. The folder is cleared as a whole once the chosen day, week or month has changed.
 */
#include "core/services/web_cache.h"

#include <openssl/evp.h>

#include <fstream>

#include "core/services/debug_log.h"
#include "core/time/server_clock.h"
#include "platform/doors/preferences.h"
#include "platform/doors/web.h"

namespace fs = std::filesystem;

// 2 << 20 is 2,097,152; load sets it as the size limit of an answer.
static constexpr int64_t largest = 2 << 20;  // bytes

int TimeUtility::GetWeeekNumber(DateTime date) {
    // A week begins on the day numbered 0. If 1 January is day 3, the 4th gives (3 + 3) / 7 + 1 =
    // 1 and the 5th gives 2.
    return (date.dayOfYear() - 1 + DateTime::of(date.year(), 1, 1).dayOfWeek()) / 7 + 1;
}

// ------------------------------------------------------------------ The files

fs::path WebCacher::folder() const { return fs::path(Preferences::folder()) / mainFilePath_; }

fs::path WebCacher::FileOf(const std::string& url, const std::string& folderName) const {
    std::string ascii;
    // Each letter outside ASCII becomes one question mark. The digest of the result is the file's
    // name, so after a change here the kept files are no longer found.
    for (char byte : url)
        if ((byte & 0xc0) != 0x80) ascii += byte & 0x80 ? '?' : byte;
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(ascii.data(), ascii.size(), digest, &length, EVP_md5(), nullptr);
    std::string name;
    for (unsigned char byte : std::span(digest, length))
        name += {"0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
    return folder() / (folderName.empty() ? defaultFolderName : folderName) / name;
}

void WebCacher::onStart() {
    clearIfDue();
    listening_.add(ServerTimeCheckController::wakes, [this](int) { clearIfDue(); });
}

void WebCacher::clearIfDue() const {
    const DateTime now = DateTime::device();
    DateTime last = now;
    try {
        // If the date can't be read, now is stored and last stays now, so nothing is due yet.
        last = DateTime::parse(Preferences::get(lastCacheClearKey).value_or(""));
    } catch (const std::invalid_argument&) { Preferences::set(lastCacheClearKey, now.text()); }
    // clearCacheTime picks by its number, so this order must match its values.
    const bool due[] = {now.day() != last.day(), !TimeUtility::IsInTheSameWeek(now, last), now.month() != last.month()};
    if (due[int(clearCacheTime)]) clear();
}

void WebCacher::clear() const {
    // A failed removal doesn't throw, and the date is renewed anyway, so the next try comes when
    // clearing is next due.
    std::error_code staysUntilNextTime;
    fs::remove_all(folder(), staysUntilNextTime);
    Preferences::set(lastCacheClearKey, DateTime::device().text());
}

Routine WebCacher::load(std::string url, std::string folderName,
                        std::function<bool(const std::string&)> accepts) const {
    const fs::path file = FileOf(url, folderName);
    std::ifstream kept(file, std::ios::binary);
    // An empty or refused file counts as absent and is fetched anew.
    if (std::string content(std::istreambuf_iterator<char>(kept), {}); !content.empty() && accepts(content)) co_return;

    WebRequest::Options options;
    options.ways = options.secureWeb;
    options.sizeLimit = largest;
    auto asked = WebRequest::start(url, options)->answer();
    co_await until([&asked] { return asked.done(); });
    const WebAnswer& answer = *asked.result();
    if (!answer.ok()) co_return DebugClass::DebugNormalMessage(answer.problem);
    if (!accepts(answer.body)) co_return;
    // Without room it is simply fetched again next time.
    std::error_code noRoom;
    fs::create_directories(file.parent_path(), noRoom);
    // The flush makes a failed write show here, so that a half-written file is removed and not
    // read next time.
    if (!(std::ofstream(file, std::ios::binary) << answer.body << std::flush)) fs::remove(file, noRoom);
}

// ------------------------------------------------------------------ Pictures, a few at a time

bool DownloadImageCacher::IsImageCacheAvailableLocally(const std::string& url, const std::string& folderName) const {
    return fs::exists(FileOf(url, folderName));
}

void DownloadImageCacher::OnStartDownloadImage(std::string url, Callback callback, std::string folderName) {
    waiting_.push_back({std::move(url), std::move(folderName), std::move(callback)});
    // Beyond the limit a picture waits until a running worker takes it.
    if (running_ < maxDownloadProcessCount) run(work());
}

Routine DownloadImageCacher::work() {
    ++running_;
    while (!waiting_.empty()) {
        // Taken out before the wait, because the queue may change meanwhile and no other worker
        // may take the same picture.
        const LoadImageProcess process = std::move(waiting_.front());
        waiting_.pop_front();
        ImageLoadProcessResult result;
        result.loadURL = process.imageURLPath;
        // Decoding is the check, so a kept file that doesn't decode is fetched again.
        co_await load(process.imageURLPath, process.folderName, [&result](const std::string& bytes) {
            result.loadedImage = Bitmap::decode(bytes);
            return result.isLoadSuccessfull = bool(result.loadedImage);
        });
        // Called after a failure too. The guard keeps a throwing callback from ending the worker
        // before running_ is lowered.
        if (process.callback) guarded("a picture from the web", [&] { process.callback(result); });
    }
    --running_;
}

// ------------------------------------------------------------------ Texts, at once

void DownloadTextCacher::OnStartDownloadText(std::string url, Callback callback, std::string folderName) {
    run(work(std::move(url), std::move(callback), std::move(folderName)));
}

Routine DownloadTextCacher::work(std::string url, Callback callback, std::string folderName) {
    TextLoadProcessResult result;
    // Whatever text arrives is accepted, so the result stays as it began only if none came.
    co_await load(url, folderName, [&result](const std::string& text) { return result = {true, text}, true; });
    if (callback) callback(result);
}
