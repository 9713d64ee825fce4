#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

namespace gh {

// The folders of the device in which the client keeps its files.
class DeviceFilePathManager {
public:
    // The internal storage. Until the phone names it, it is the run's data folder.
    static std::string internalPath();

    // The folder for the downloaded content: one that exists, else one on the storage with more room.
    static std::string GetFirstPriorityBestPath();
    // The folder that the device's preferences name. It is chosen anew when it is gone, as with a memory card.
    static std::filesystem::path SettleContentFolder();
    // On the storage that holds the content folder, or will.
    static int64_t FreeBytesFor(const std::filesystem::path& contentFolder);
};

}  // namespace gh
