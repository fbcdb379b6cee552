/*
 * Drives WebRequest against a small server on the loopback address and compares the answers with
 * what that server was told to say. A test sets the answers it needs, starts the server's thread,
 * then starts requests and waits in answerOf, which turns the clocks and posted work by hand.
 * Paths without an answer stay open and silent, which gives the time-out and abort tests something
 * to wait for.
 */
#include "platform/doors/web.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "platform/doors/stand_in.h"
#include "platform/scene/clock.h"
#include "temporary_folder.h"

using namespace engine;

namespace {

// A web server of the test's own: gives each path its answer and then closes, or says nothing at all.
class Server {
  public:
    // The serving thread reads this map without a lock, so it has to be filled before start() and
    // left alone afterwards.
    std::map<std::string, std::string> answers;
    std::string address;

    Server() {
        listener_ = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in at{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof at;
        bind(listener_, reinterpret_cast<sockaddr*>(&at), size);
        // Port 0 let the system choose a free port; the real one is read back here for the
        // address.
        getsockname(listener_, reinterpret_cast<sockaddr*>(&at), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(at.sin_port));
        listen(listener_, 8);
    }
    // Shutting the listener down makes the waiting accept() fail, which ends serve() and lets
    // join() return. start() must have been called, because joining a thread that never ran
    // throws.
    ~Server() {
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
        for (int silent : silent_) close(silent);
    }
    void start() {
        thread_ = std::thread([this] { serve(); });
    }

  private:
    void serve() {
        for (int caller; (caller = accept(listener_, nullptr, nullptr)) >= 0;) {
            char asked[4000] = {};
            if (read(caller, asked, sizeof asked - 1) <= 0) continue;
            // Cuts the path out of the request line: "GET /hello HTTP/1.1" becomes "/hello
            // HTTP/1.1" here and "/hello" at the next space below.
            std::string path = std::string(asked).substr(std::string(asked).find('/'));
            auto found = answers.find(path.substr(0, path.find(' ')));
            if (found == answers.end()) {
                // Kept open until the server goes, since closing it would end the request at once
                // instead of leaving the caller waiting.
                silent_.push_back(caller);
                continue;
            }
            bool head = std::string_view(asked).starts_with("HEAD");
            // A HEAD request gets the headers up to and including the blank line that ends them,
            // hence the 4.
            std::string answer = head ? found->second.substr(0, found->second.find("\r\n\r\n") + 4) : found->second;
            [[maybe_unused]] auto sent = write(caller, answer.data(), answer.size());
            close(caller);
        }
    }
    int listener_;
    std::vector<int> silent_;
    std::thread thread_;
};

// The status may bring further header lines along, as /hello and /moved do. The length is counted
// from the body, so answers with a wrong length or none are written out by hand.
std::string page(const std::string& head, const std::string& body) {
    return "HTTP/1.1 " + head + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

std::shared_ptr<const WebAnswer> answerOf(const WebRequest& request) {
    auto answer = request.answer();
    // There is no limit on this loop, so a request that never ends hangs the test.
    while (!answer.done()) {
        advanceClocks();
        Routines::runPosted();
        usleep(500);
    }
    return answer.result();
}

using Outcome = WebAnswer::Outcome;

}  // namespace

TEST(Web, TellsEachOutcome) {
    TemporaryFolder folder;
    Server server;
    std::string big(300'000, 'b');
    server.answers = {{"/hello", page("200 OK\r\nX-Kind:  Test ", "hello")},
                      {"/moved", page("302 Found\r\nLocation: /hello", "")},
                      {"/local", page("302 Found\r\nLocation: file:///etc/hostname", "")},
                      {"/missing", page("404 Not Found", "no")},
                      {"/big", page("200 OK", big)},
                      {"/endless", "HTTP/1.1 200 OK\r\n\r\n" + big},
                      {"/broken", "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf"}};
    server.start();

    WebRequest::Options small, head, impatient;
    // /big and /endless hold 300,000 bytes, so this limit must fail them both with and without a
    // Content-Length. The HEAD request has the same limit and still succeeds, as no body comes.
    small.sizeLimit = 1000;
    head.headOnly = true;
    head.sizeLimit = 1000;
    impatient.timeOut = 1;
    struct Case {
        std::string address;
        WebRequest::Options options;
        Outcome outcome;
        std::string body;
    } cases[] = {
        {server.address + "/hello", {}, Outcome::success, "hello"},
        {server.address + "/moved", {}, Outcome::success, "hello"},
        {server.address + "/local", {}, Outcome::badAddress, ""},
        {server.address + "/missing", {}, Outcome::httpError, ""},
        {server.address + "/big", {}, Outcome::success, big},
        {server.address + "/big", small, Outcome::tooLarge, ""},
        {server.address + "/endless", small, Outcome::tooLarge, ""},
        {server.address + "/big", head, Outcome::success, ""},
        {server.address + "/broken", {}, Outcome::offline, ""},
        {server.address + "/silent", impatient, Outcome::timedOut, ""},
        {"http://127.0.0.1:1/", {}, Outcome::offline, ""},
        {"file:///etc/hostname", {}, Outcome::badAddress, ""},
        {"", {}, Outcome::badAddress, ""},
    };
    for (auto& [address, options, outcome, body] : cases) {
        auto request = WebRequest::start(address, options);
        auto answer = answerOf(*request);
        EXPECT_EQ(int(answer->outcome), int(outcome)) << address << " " << answer->problem;
        EXPECT_TRUE(answer->body == body) << address;
        EXPECT_EQ(answer->problem.empty(), answer->ok());
        // Progress must not reach 1 on failure, not even for /missing, whose answer arrives whole.
        EXPECT_EQ(request->progress() == 1, answer->ok());
    }
    EXPECT_EQ(answerOf(*WebRequest::start(server.address + "/hello"))->headers.at("x-kind"), "Test");
    EXPECT_EQ(answerOf(*WebRequest::start(server.address + "/missing"))->status, 404);
    EXPECT_EQ(answerOf(*WebRequest::start(server.address + "/big", head))->contentLength(), 300'000);
    EXPECT_EQ(answerOf(*WebRequest::start(server.address + "/endless"))->contentLength(), -1);
    steer("device", "offline");
    EXPECT_EQ(answerOf(*WebRequest::start(server.address + "/hello"))->outcome, Outcome::offline);
}

TEST(Web, KeepsAFileWholeOrNotAtAll) {
    TemporaryFolder folder;
    Server server;
    server.answers = {{"/good", page("200 OK", "content")},
                      {"/broken", "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"}};
    server.start();
    auto fetch = [&](const std::string& path, const std::string& file) {
        WebRequest::Options options;
        options.file = folder.path + file;
        return answerOf(*WebRequest::start(server.address + path, options))->outcome;
    };
    auto files = [&] {
        return std::distance(std::filesystem::directory_iterator(folder.path), std::filesystem::directory_iterator());
    };
    EXPECT_EQ(fetch("/broken", "/new"), Outcome::offline);
    EXPECT_EQ(files(), 0);
    EXPECT_EQ(fetch("/good", "/new"), Outcome::success);
    // The file from the good fetch must survive this broken one, so the old content may not be
    // touched before the new one is whole.
    EXPECT_EQ(fetch("/broken", "/new"), Outcome::offline);
    std::string kept;
    std::getline(std::ifstream(folder.path + "/new"), kept);
    EXPECT_EQ(kept, "content");
    // /new is a file by now, so nothing can be put below it.
    EXPECT_EQ(fetch("/good", "/new/below-a-file"), Outcome::notKept);
    EXPECT_EQ(files(), 1);
}

TEST(Web, CanBeAborted) {
    Server server;
    server.start();
    auto request = WebRequest::start(server.address + "/silent");
    auto answer = request->answer();
    // Gives the request time to reach the silent server, so that abort() meets one under way.
    usleep(50'000);
    request->abort();
    auto before = std::chrono::steady_clock::now();
    EXPECT_EQ(answerOf(*request)->outcome, Outcome::aborted);
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(2));
}
