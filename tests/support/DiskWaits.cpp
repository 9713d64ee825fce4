#include "support/DiskWaits.h"

#include <unistd.h>

#include <atomic>

namespace {

std::atomic<int> waits = 0;

}  // namespace

// In place of the system's.
int fsync(int) {
    ++waits;
    return 0;
}

int gh::TakeDiskWaits() {
    return waits.exchange(0);
}
