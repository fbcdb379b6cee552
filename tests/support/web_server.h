// A real nginx on this machine that serves a folder over HTTPS, with a certificate made for the test, which the game's
// web door is told to trust; and the same folder over plain HTTP. What lies under "slow/" trickles.
#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "temporary_folder.h"

// Sets up everything in its constructor: certificate, environment, settings and the nginx process,
// in that order, because nginx reads the files as it starts. Tests then put files into the folder
// with serve() and fetch them below address() or plainAddress(). stop() takes the server away
// early, and the destructor calls it in any case.
class WebServer {
  public:
    WebServer() {
        const std::string& home = home_.path;
        std::filesystem::create_directories(home + "/www/slow");
        const std::string certify =
            "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 2 "
            "-subj /CN=localhost -addext subjectAltName=IP:127.0.0.1 -keyout " +
            home + "/key.pem -out " + home + "/certificate.pem 2>/dev/null";
        EXPECT_EQ(std::system(certify.c_str()), 0);
        setenv("SSL_CERT_FILE", (home + "/certificate.pem").c_str(), true);
        // Keeps requests to this machine from being sent through a proxy set in the environment.
        setenv("no_proxy", "127.0.0.1", true);

        std::ofstream settings(home + "/nginx.conf");
        settings << "daemon off; master_process off; pid nginx.pid; events {} http { access_log off; ";
        for (const char* kind : {"client_body", "proxy", "fastcgi", "uwsgi", "scgi"})
            settings << kind << "_temp_path temporary; ";
        settings << "server { listen 127.0.0.1:" << securePort_ << " ssl; listen 127.0.0.1:" << plainPort_
                 << "; root www; ssl_certificate certificate.pem; ssl_certificate_key key.pem; "
                    "location /slow/ { limit_rate 4k; } } }";
        settings.close();
        process_ = fork();
        if (process_ == 0) {
            // The server must not outlive a test that crashes before the destructor runs.
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            execl("/usr/sbin/nginx", "nginx", "-p", home.c_str(), "-c", "nginx.conf", "-e", "errors.log", nullptr);
            _exit(1);
        }
        // The pid file shows that nginx is up; the wait ends after 1000 times 10 ms, ten seconds,
        // at the latest.
        for (int tries = 0; tries < 1000 && !std::filesystem::exists(home + "/nginx.pid"); ++tries) usleep(10'000);
    }
    ~WebServer() { stop(); }

    void stop() {
        if (process_ > 0 && kill(process_, SIGKILL) == 0) waitpid(process_, nullptr, 0);
        // A second call then does nothing, as when the destructor follows a stop() in the test.
        process_ = 0;
    }
    std::string address() const { return "https://127.0.0.1:" + std::to_string(securePort_) + "/"; }
    std::string plainAddress() const { return "http://127.0.0.1:" + std::to_string(plainPort_) + "/"; }
    std::string folder() const { return home_.path + "/www"; }
    // The path has no leading slash, and its folder must exist: the constructor makes only www and
    // www/slow.
    void serve(const std::string& path, const std::string& content) const {
        std::ofstream(home_.path + "/www/" + path, std::ios::binary) << content;
    }

  private:
    static int freePort() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        // Address and port are left 0, so the system picks a port on any local address.
        socklen_t size = sizeof address;
        int probe = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(bind(probe, reinterpret_cast<sockaddr*>(&address), size), 0);
        getsockname(probe, reinterpret_cast<sockaddr*>(&address), &size);
        close(probe);
        return ntohs(address.sin_port);
    }

    // Members are set up before the constructor's body, which needs the folder and both ports.
    // They go after the destructor's body, so nginx has ended before the folder's object does.
    TemporaryFolder home_;
    int securePort_ = freePort(), plainPort_ = freePort();
    pid_t process_ = 0;
};
