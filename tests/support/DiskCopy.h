#pragma once

#include "support/TempFolder.h"

namespace gh {

// All that the client and its servers have on the disk at this moment.
class DiskCopy {
public:
    DiskCopy();

    void PutBack() const;  // While the client is off. What has been written since is gone.

private:
    TempFolder folder_;
};

}  // namespace gh
