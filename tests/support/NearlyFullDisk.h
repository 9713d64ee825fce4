#pragma once

#include <sys/resource.h>

#include <csignal>

namespace gh {

// While it lives, no file of this process can grow past so many bytes.
class NearlyFullDisk {
public:
    explicit NearlyFullDisk(rlim_t bytes) {
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit small{bytes, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    NearlyFullDisk(const NearlyFullDisk&) = delete;
    ~NearlyFullDisk() {
        setrlimit(RLIMIT_FSIZE, &before_);
        std::signal(SIGXFSZ, handler_);
    }

private:
    void (*handler_)(int) = std::signal(SIGXFSZ, SIG_IGN);
    rlimit before_{};
};

}  // namespace gh
