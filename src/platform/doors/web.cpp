/*
 * Runs web requests with curl on one background thread and hands each result back through a shared
 * future. start() fills a State and queues it; the thread prepares a curl handle for it, drives
 * all transfers together, and calls finish(), which settles the outcome and keeps the promise.
 * While a request runs, the caller's side touches only the atomic `progress` and `aborted` and the
 * future. When the device is offline, start() finishes the request itself and the thread never
 * sees it.
 */
#include "platform/doors/web.h"

#include <curl/curl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <charconv>
#include <cstdio>
#include <filesystem>
#include <mutex>
#include <thread>
#include <vector>

#include "platform/background.h"
#include "platform/doors/device.h"

namespace fs = std::filesystem;

namespace engine {

std::string escapedForAddress(const std::string& text) {
    // curl allocates the text, so curl_free has to release it; null after a failure, which gives
    // an empty string.
    std::unique_ptr<char, void (*)(void*)> escaped(curl_easy_escape(nullptr, text.c_str(), int(text.size())),
                                                   curl_free);
    return escaped ? escaped.get() : "";
}

using Outcome = WebAnswer::Outcome;

int64_t WebAnswer::contentLength() const {
    auto found = headers.find("content-length");
    // Stays -1 when the header is missing, isn't a number or is too large for one.
    int64_t length = -1;
    if (found != headers.end())
        std::from_chars(found->second.data(), found->second.data() + found->second.size(), length);
    return length;
}

// Shared by the main thread and the web thread; what is not atomic belongs to the web thread once the request runs.
struct WebRequest::State {
    std::string address;
    Options options;
    std::atomic<float> progress = 0;
    std::atomic<bool> aborted = false;
    std::promise<std::shared_ptr<const WebAnswer>> promise;
    // Shared, so that answer() can be called more than once for the same request.
    std::shared_future<std::shared_ptr<const WebAnswer>> arriving = promise.get_future().share();

    std::shared_ptr<WebAnswer> answer = std::make_shared<WebAnswer>();
    int64_t received = 0;
    std::unique_ptr<FILE, int (*)(FILE*)> file{nullptr, std::fclose};
    CURL* handle = nullptr;

    void prepare();
    size_t takeHeader(std::string_view line);
    size_t takeBody(const char* data, size_t size);
    void finish(CURLcode code);

  private:
    std::string unfinished() const { return options.file + ".part"; }
    Outcome outcome(CURLcode code) const;
    bool keepFile();
};

// Curl calls this once for each header line. "Content-Length: 42\r\n" is stored as
// "content-length" with "42"; of headers with the same name the last one stays. It must return the
// full size, since curl takes any other number for a failure and breaks off.
size_t WebRequest::State::takeHeader(std::string_view line) {
    if (line.starts_with("HTTP/")) answer->headers.clear();  // the answer after a redirection
    size_t colon = line.find(':');
    if (colon == line.npos) return line.size();
    std::string name(line.substr(0, colon));
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    std::string_view value = line.substr(colon + 1);
    value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
    value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
    answer->headers[name] = value;
    return line.size();
}

size_t WebRequest::State::takeBody(const char* data, size_t size) {
    // Counted before the check, so that a refused piece leaves `received` above the limit.
    // outcome() tells by this whether a write error means too large or not kept.
    received += size;
    if (received > options.sizeLimit) return CURL_WRITEFUNC_ERROR;
    if (options.file.empty())
        answer->body.append(data, size);
    else if (!file || std::fwrite(data, 1, size, file.get()) != size)
        return CURL_WRITEFUNC_ERROR;
    return size;
}

// Runs on the web thread. Two limits watch the time: `timeOut` for connecting, and as many whole
// seconds with less than a byte per second. The latter is at least 1, because 0 would switch the
// check off. A request for headers alone has no size limit, as the announced length belongs to a
// body that won't come.
void WebRequest::State::prepare() {
    if (!options.file.empty()) {
        std::error_code problem;  // shows when the file can't be opened
        fs::create_directories(fs::path(options.file).parent_path(), problem);
        file.reset(std::fopen(unfinished().c_str(), "wb"));
    }
    handle = curl_easy_init();
    // curl_easy_setopt takes variable arguments and can't convert them, so each value must already
    // have the type its option expects, such as long or curl_off_t.
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, address.c_str());
    // In the order of Options::Ways, which is the index. Redirections get the same list, so a
    // request for https alone can't be led to http.
    constexpr const char* protocols[] = {"http,https", "https", "file"};
    set(CURLOPT_PROTOCOLS_STR, protocols[options.ways]);
    set(CURLOPT_REDIR_PROTOCOLS_STR, protocols[options.ways]);
    if (const char* authorities = std::getenv("SSL_CERT_FILE")) set(CURLOPT_CAINFO, authorities);
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_NOBODY, long(options.headOnly));
    set(CURLOPT_MAXFILESIZE_LARGE, options.headOnly ? curl_off_t(0) : curl_off_t(options.sizeLimit));
    set(CURLOPT_CONNECTTIMEOUT_MS, long(options.timeOut * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, std::max(1L, long(options.timeOut)));
    using Write = size_t (*)(char*, size_t, size_t, void*);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, Write([](char* data, size_t, size_t size, void* self) {
            return static_cast<State*>(self)->takeHeader({data, size});
        }));
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION, Write([](char* data, size_t, size_t size, void* self) {
            return static_cast<State*>(self)->takeBody(data, size);
        }));
    using Progress = int (*)(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_XFERINFOFUNCTION, Progress([](void* self, curl_off_t all, curl_off_t now, curl_off_t, curl_off_t) {
            auto& state = *static_cast<State*>(self);
            // The total is 0 as long as the length is unknown; progress then stays where it was.
            if (all > 0) state.progress = float(now) / float(all);
            // Anything but 0 makes curl end the transfer.
            return int(state.aborted);
        }));
}

Outcome WebRequest::State::outcome(CURLcode code) const {
    // Comes first, so that an aborted request counts as aborted even if its transfer had just
    // succeeded.
    if (aborted) return Outcome::aborted;
    switch (code) {
        case CURLE_OK: return Outcome::success;
        case CURLE_HTTP_RETURNED_ERROR:
        case CURLE_TOO_MANY_REDIRECTS: return Outcome::httpError;
        case CURLE_FILESIZE_EXCEEDED: return Outcome::tooLarge;
        // Both cases come from takeBody() refusing a piece. A length that is announced beforehand
        // ends as CURLE_FILESIZE_EXCEEDED instead.
        case CURLE_WRITE_ERROR: return received > options.sizeLimit ? Outcome::tooLarge : Outcome::notKept;
        case CURLE_OPERATION_TIMEDOUT: return Outcome::timedOut;
        case CURLE_UNSUPPORTED_PROTOCOL:
        case CURLE_URL_MALFORMAT: return Outcome::badAddress;
        default: return Outcome::offline;
    }
}

bool WebRequest::State::keepFile() {
    // The data must be on the disk before the rename, or a crash could leave the final name on an
    // incomplete file.
    if (!file || std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0) return false;
    file.reset();
    std::error_code problem;
    fs::rename(unfinished(), options.file, problem);
    return !problem;
}

// Must run exactly once for a request, since a promise can be kept only once.
void WebRequest::State::finish(CURLcode code) {
    answer->outcome = outcome(code);
    // There is no handle when start() finishes a request offline; the status stays 0.
    if (handle) curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &answer->status);
    if (answer->ok() && !options.file.empty() && !keepFile()) answer->outcome = Outcome::notKept;
    if (answer->ok()) {
        progress = 1;
    } else {
        answer->problem = address + ": " + (aborted ? "aborted" : curl_easy_strerror(code));
        answer->body.clear();
    }
    if (!options.file.empty()) {
        file.reset();
        std::error_code gone;
        // After a successful rename nothing is left under this name; otherwise the partial body
        // goes.
        fs::remove(unfinished(), gone);
    }
    // Last, because others may read the answer from this moment on.
    promise.set_value(answer);
}

namespace {

class WebThread {
  public:
    using Request = std::shared_ptr<WebRequest::State>;

    WebThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        curl_multi_setopt(multi_, CURLMOPT_MAX_TOTAL_CONNECTIONS, 8L);
        thread_ = std::jthread([this](std::stop_token stop) { run(stop); });
    }
    // The thread has to be joined before the multi handle goes, as it uses the handle until run()
    // returns.
    ~WebThread() {
        thread_.request_stop();
        wake();
        thread_.join();
        curl_multi_cleanup(multi_);
    }
    void add(Request request) {
        {
            std::lock_guard lock(lock_);
            coming_.push_back(std::move(request));
        }
        wake();
    }
    // Can be called from any thread. A wake-up that comes while the web thread isn't polling makes
    // its next poll return at once, so none is lost.
    void wake() { curl_multi_wakeup(multi_); }

  private:
    // Each round takes in new requests, moves all transfers on, ends the finished and the aborted
    // ones, then sleeps until there is traffic, a wake-up or a second has passed. When stopped, it
    // ends what is still running, so that those who wait get an answer.
    void run(std::stop_token stop) {
        while (!stop.stop_requested()) {
            takeComing();
            int running = 0;
            curl_multi_perform(multi_, &running);
            int left = 0;
            // The message is invalid once its handle is removed, so end() gets copies of its
            // fields.
            while (CURLMsg* message = curl_multi_info_read(multi_, &left))
                if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
            endAborted();
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
        while (!running_.empty()) end(running_.back()->handle, CURLE_ABORTED_BY_CALLBACK);
    }
    void takeComing() {
        std::vector<Request> coming;
        {
            std::lock_guard lock(lock_);
            // Only the swap happens under the lock; opening files in prepare() would otherwise
            // hold up add().
            coming.swap(coming_);
        }
        for (Request& request : coming) {
            request->prepare();
            curl_multi_add_handle(multi_, request->handle);
            running_.push_back(std::move(request));
        }
    }
    void endAborted() {
        // A copy, because end() erases from running_.
        auto aborted = running_;
        std::erase_if(aborted, [](const Request& request) { return !request->aborted; });
        for (const Request& request : aborted) end(request->handle, CURLE_ABORTED_BY_CALLBACK);
    }
    // The handle must belong to a request in running_. The local pointer keeps the State alive
    // until curl has let go of the handle, whose callbacks point to it; finish() comes before the
    // cleanup because it still reads the status from the handle.
    void end(CURL* handle, CURLcode code) {
        auto found = std::ranges::find(running_, handle, [](const Request& request) { return request->handle; });
        Request request = *found;
        running_.erase(found);
        request->finish(code);
        curl_multi_remove_handle(multi_, handle);
        curl_easy_cleanup(handle);
    }

    CURLM* multi_;
    std::mutex lock_;
    std::vector<Request> coming_;   // under the lock
    std::vector<Request> running_;  // the thread's own
    std::jthread thread_;
};

WebThread& web() {
    static WebThread thread;
    return thread;
}

}  // namespace

std::shared_ptr<WebRequest> WebRequest::start(std::string address, Options options) {
    auto request = std::make_shared<WebRequest>();
    request->state_ = std::make_shared<State>();
    request->state_->address = std::move(address);
    // Such an answer has no body, and keepFile() would put an empty file in place.
    if (options.headOnly) options.file.clear();
    request->state_->options = std::move(options);
    if (Device::online())
        web().add(request->state_);
    else
        request->state_->finish(CURLE_COULDNT_RESOLVE_HOST);
    return request;
}

float WebRequest::progress() const { return state_->progress; }

// Returns without waiting: the outcome arrives through answer(). After the request has finished it
// no longer changes the answer.
void WebRequest::abort() {
    state_->aborted = true;
    web().wake();
}

Task<std::shared_ptr<const WebAnswer>> WebRequest::answer() const { return arrival(state_->arriving); }

}  // namespace engine
