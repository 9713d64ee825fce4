#include "data/GameCachePath.h"

#include "app/startup/DeviceFilePathManager.h"
#include "core/Security.h"
#include "net/QFSecManager.h"

namespace gh {

std::string GameCachePath::InStorage(std::string_view file) {
    return DeviceFilePathManager::internalPath().append(file);
}

std::string GameCachePath::OfPlayer(std::string_view folder, std::string_view whose) {
    const Bytes name = Security::EncryptBytes(AsBytes(whose), QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    return InStorage(folder) + "/GH_" + Security::ByteArrayToHexString(name) + ".dat";
}

}  // namespace gh
