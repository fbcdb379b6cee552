// As long as it lives no file can grow beyond so many bytes.
#pragma once
#include <signal.h>
#include <sys/resource.h>

struct FullDisk {
    explicit FullDisk(rlim_t bytes = 0) {
        signal(SIGXFSZ, SIG_IGN);
        allow(bytes);
    }
    ~FullDisk() { allow(RLIM_INFINITY); }

  private:
    static void allow(rlim_t bytes) {
        const rlimit room{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &room);
    }
};
