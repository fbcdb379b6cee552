// A real web server, nginx, on a free port of this machine. It serves a folder of its own, and goes with the test.
//     WebServer server("location /slow/ { limit_rate 100; }");
//     server.put("list.json", "[]");
//     WebRequest::start(server.address("list.json"));
#pragma once
#include <sys/types.h>

#include <functional>
#include <string>

#include "temporary_folder.h"

class WebServer {
  public:
    explicit WebServer(const std::string& directives = {});  // for its server block; throws when it doesn't start
    ~WebServer() { stop(); }
    WebServer(const WebServer&) = delete;

    std::string address(const std::string& path = {}) const;
    std::string root() const { return folder_.path + "/files"; }
    void put(const std::string& path, const std::string& content) const;
    int requests(const std::string& path) const;  // that it has answered
    void stop();

  private:
    bool start(const std::string& directives);
    TemporaryFolder folder_;
    int port_ = 0;
    pid_t process_ = 0;
};

// Passes frames no faster than a player's, as the network doesn't go by the game's clock. False after 20 seconds.
bool waitForWeb(const std::function<bool()>& holds);
