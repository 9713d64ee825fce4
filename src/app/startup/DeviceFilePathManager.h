#pragma once

#include <string>

#include "engine/base/Folders.h"
#include "engine/base/Pending.h"

namespace gh {

// The folders of the device in which the client keeps its files.
class DeviceFilePathManager {
public:
    // The folder for the downloaded content.
    static std::string GetFirstPriorityBestPath() {
        Pending("DeviceFilePathManager::GetFirstPriorityBestPath");
        return Folders::Get().data.string();
    }
};

}  // namespace gh
