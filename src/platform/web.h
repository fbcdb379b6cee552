// Requests to web servers, on a thread of their own.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "platform/routine.h"

namespace engine {

struct WebAnswer {
    enum class Outcome { success, offline, httpError, tooLarge, timedOut, aborted, badAddress } outcome;
    long status = 0;
    std::map<std::string, std::string> headers;  // names in lower case
    std::string body;
    bool ok() const { return outcome == Outcome::success; }
    int64_t contentLength() const;  // -1 when not told
};

// Only http and https. Progress goes from 0 to 1 where the length is known.
class WebRequest {
  public:
    struct Options {
        bool headOnly = false;
        int64_t sizeLimit = 64 << 20;
        float timeOut = 30;
        std::string file;  // where to put the body instead of `body`; appears whole or not at all
    };
    static std::shared_ptr<WebRequest> start(std::string address, Options options);
    static std::shared_ptr<WebRequest> start(std::string address) { return start(std::move(address), Options()); }
    float progress() const;
    void abort();
    Task<std::shared_ptr<const WebAnswer>> answer() const;

  private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace engine
