/*
 * Runs an nginx of its own for a test, out of a temporary folder that holds its settings, files
 * and log. The constructor tries start() until a server listens; put() then adds files, address()
 * names them and requests() counts in the log how often one was fetched. waitForWeb() keeps the
 * game's frames going while an answer is on its way.
 */
#include "support/web_server.h"

#include <arpa/inet.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "steps.h"

namespace fs = std::filesystem;
using namespace std::chrono_literals;

static int freePort() {
    // Port 0 lets the system choose; getsockname then tells which it was. The probe is closed so
    // that nginx can bind the port.
    sockaddr_in at{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof at;
    const int probe = socket(AF_INET, SOCK_STREAM, 0);
    bind(probe, reinterpret_cast<sockaddr*>(&at), size);
    getsockname(probe, reinterpret_cast<sockaddr*>(&at), &size);
    close(probe);
    return ntohs(at.sin_port);
}

// Another test may take the port first.
WebServer::WebServer(const std::string& directives) {
    fs::create_directories(root());
    for (int attempt = 0; attempt < 3; ++attempt)
        if (start(directives)) return;
    throw std::runtime_error("nginx doesn't start");
}

bool WebServer::start(const std::string& directives) {
    port_ = freePort();
    std::ofstream settings(folder_.path + "/nginx.conf");
    // Without a daemon or a master process, the forked child itself is the server, and killing it
    // is enough.
    settings << "daemon off; master_process off; pid nginx.pid; events {}\nhttp { access_log access.log;\n";
    for (const char* kind : {"client_body", "proxy", "fastcgi", "uwsgi", "scgi"})
        settings << kind << "_temp_path spare;\n";
    settings << "server { listen 127.0.0.1:" << port_ << "; root files; log_not_found off; " << directives << " } }\n";
    // The settings must be on disk before nginx reads them.
    settings.close();

    // The argument after the command becomes $0, so the folder needs no escaping. With exec, nginx
    // takes over the shell's process number, which stop() kills.
    const char* const command = "PATH=\"$PATH:/usr/sbin\" exec nginx -e stderr -c nginx.conf -p \"$0\"";
    if ((process_ = fork()) == 0) {
        // Ends the server even if the test dies without calling stop().
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        execlp("sh", "sh", "-c", command, folder_.path.c_str(), nullptr);
        _exit(1);
    }
    while (!fs::exists(folder_.path + "/nginx.pid")) {  // written once it listens
        // Not 0 means that the child has ended, for instance because its port was taken. It is
        // reaped by then, so its number is forgotten.
        if (waitpid(process_, nullptr, WNOHANG) != 0) {
            process_ = 0;
            return false;
        }
        std::this_thread::sleep_for(5ms);
    }
    return true;
}

void WebServer::stop() {
    // kill() with 0 or -1 would reach other processes.
    if (process_ <= 0) return;
    kill(process_, SIGKILL);
    waitpid(std::exchange(process_, 0), nullptr, 0);
}

std::string WebServer::address(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port_) + "/" + path;
}

void WebServer::put(const std::string& path, const std::string& content) const {
    const fs::path file = fs::path(root()) / path;
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << content;
}

int WebServer::requests(const std::string& path) const {
    std::ifstream log(folder_.path + "/access.log");
    int count = 0;
    // The spaces make the whole path match: "a" counts "GET /a HTTP/1.1", but not "/a.json" or
    // "/b/a".
    for (std::string line; std::getline(log, line);) count += line.find(" /" + path + " ") != line.npos;
    return count;
}

bool waitForWeb(const std::function<bool()>& holds) {
    // 1200 rounds of 16 ms, so at least 19 seconds before it gives up.
    for (int frame = 0; frame < 20 * 60 && !holds(); ++frame) {
        std::this_thread::sleep_for(16ms);
        step();
    }
    return holds();
}
