#pragma once

namespace gh {

// How often a write has had to wait for the disk since the last call. In tests none really does.
int TakeDiskWaits();

}  // namespace gh
