#include "app/startup/DataUpdate.h"

#include <utility>

#include "app/Game.h"
#include "app/startup/Download.h"
#include "engine/base/Log.h"
#include "net/QFNetwork.h"
#include "net/QFReqWriteClientLog.h"
#include "platform/ActiveUserManager.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

// The server files a report under the device's id.
Routine Report(JSONObject failure) {
    co_await Until([] { return ActiveUserManager::ActiveUserGetDID; });
    QFNetwork::RequestPacket<QFReqWriteClientLog>(QFReqWriteClientLog::CLIENT_LOG_TYPE::CDN_DOWNLOAD_FAILED,
                                                  std::move(failure));
}

// No download is a folder, and none lies in a file. Left there, either would block every start.
void ClearTheWayTo(const std::filesystem::path& file) {
    std::error_code ignored;
    if (Files::Exists(file.parent_path())) std::filesystem::remove(file.parent_path(), ignored);
    if (std::filesystem::is_directory(file, ignored)) std::filesystem::remove_all(file, ignored);
}

}  // namespace

bool DataUpdate::HasArrived(const Download& download, std::string_view name) {
    if (!download.Failure()) return true;
    Log::Warning(Format("{0} could not be downloaded: {1}.", name, *download.Failure()));
    Game::Instance()->StartRoutine(
        Report(JSONObject::Object({{"file", name}, {"url", download.Address()}, {"error", *download.Failure()}})));
    trouble_ = TitleText::Get("txt_download_failed");
    return false;
}

bool DataUpdate::Store(const std::filesystem::path& file, ByteView bytes) {
    const auto error = TryToStore(file, bytes);
    if (error) trouble_ = TitleText::Get(error->IsDiskFull() ? "txt_storage_full" : "txt_storage_failed");
    return !error;
}

std::optional<FileError> DataUpdate::TryToStore(const std::filesystem::path& file, ByteView bytes) {
    ClearTheWayTo(file);
    try {
        Files::Write(file, bytes, Files::Purpose::Replaceable);
        return std::nullopt;
    } catch (const FileError& error) {
        Log::Warning(error.what());
        return error;
    }
}

}  // namespace gh
