// Requests to web servers, on a thread of their own.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "platform/scene/routine.h"

namespace engine {

struct WebAnswer {
    enum class Outcome {
        success,
        offline,  // no network, the server can't be reached or trusted, or the connection broke
        httpError,
        tooLarge,
        timedOut,
        aborted,
        badAddress,
        notKept  // the body couldn't be written to its file
    } outcome = Outcome::offline;
    std::string problem;  // in words, for the log; empty after a success
    long status = 0;
    std::map<std::string, std::string> headers;  // names in lower case
    std::string body;
    bool ok() const { return outcome == Outcome::success; }
    int64_t contentLength() const;  // -1 when not told
};

std::string escapedForAddress(const std::string& text);  // as one step of a path, or one value of a query

// SSL_CERT_FILE names other authorities to trust than the system's. Progress goes from 0 to 1 where the length is
// known.
class WebRequest {
  public:
    struct Options {
        Options() {}  // can't be written in braces: see the warning above until() in routine.h
        enum Ways { web, secureWeb, ownFiles } ways = web;  // http and https; only https; only file://
        bool headOnly = false;
        int64_t sizeLimit = 64 << 20;
        float timeOut = 30;  // seconds without a sign of life from the server
        std::string file;    // where to put the body instead of `body`; appears whole or not at all
    };
    static std::shared_ptr<WebRequest> start(std::string address, Options options = {});
    float progress() const;
    void abort();
    Task<std::shared_ptr<const WebAnswer>> answer() const;

    struct State;  // for the web thread

  private:
    std::shared_ptr<State> state_;
};

}  // namespace engine
