#include "data/GameCachePath.h"

#include "app/startup/DeviceFilePathManager.h"

namespace gh {

std::string GameCachePath::InStorage(std::string_view file) {
    return DeviceFilePathManager::internalPath().append(file);
}

}  // namespace gh
