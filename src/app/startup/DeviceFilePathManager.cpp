#include "app/startup/DeviceFilePathManager.h"

#include <algorithm>
#include <vector>

#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "platform/NativeBridgeInterface.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

std::string namedByPhone;
const ResetAtRunEnd resetDeviceFilePathManager(namedByPhone);

// One on each storage, the internal one first.
std::vector<std::string> PossibleContentFolders() {
    constexpr const char* kName = "/Contents";
    std::vector folders{DeviceFilePathManager::internalPath() + kName};
    const std::string external = NativeBridgeInterface::getInstance().GetExternalMemoryPath();
    if (!external.empty()) folders.push_back(external + kName);
    return folders;
}

bool Exists(const std::string& folder) {
    return NativeBridgeInterface::getInstance().IsExistDir(folder);
}

}  // namespace

std::string DeviceFilePathManager::internalPath() {
    if (namedByPhone.empty()) namedByPhone = NativeBridgeInterface::getInstance().GetInternalMemoryPath();
    return namedByPhone.empty() ? Folders::Get().data.string() : namedByPhone;
}

std::string DeviceFilePathManager::GetFirstPriorityBestPath() {
    const std::vector<std::string> folders = PossibleContentFolders();
    const auto inUse = std::ranges::find_if(folders, Exists);
    return inUse != folders.end() ? *inUse : std::ranges::max(folders, {}, FreeBytesFor);
}

std::filesystem::path DeviceFilePathManager::SettleContentFolder() {
    auto& stored = UserDataManager::CommonData().currentPersistentDataPath;
    if (std::ranges::count(PossibleContentFolders(), stored()) == 0 || !Exists(stored())) {
        stored.Set(GetFirstPriorityBestPath());
    }
    return stored();
}

int64_t DeviceFilePathManager::FreeBytesFor(const std::filesystem::path& contentFolder) {
    return NativeBridgeInterface::getInstance().GetMemoryCapacityByPath(contentFolder.parent_path().string());
}

}  // namespace gh
