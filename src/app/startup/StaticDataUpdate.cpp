#include "app/startup/StaticDataUpdate.h"

#include <memory>
#include <utility>

#include "app/Game.h"
#include "app/startup/Download.h"
#include "app/startup/TitleScreen.h"
#include "core/Security.h"
#include "data/GameCachePath.h"
#include "data/ProtoLoader.h"
#include "data/RSCSetters.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"

namespace gh {
namespace {

constexpr std::string_view kName = GameCachePath::GameCachePath_RSCData_File.substr(1);

// Whatever is wrong with a data file, the remedy is the same: another one.
template <class Load>
std::unique_ptr<GhRSC> IfUsable(int32_t version, Load load) {
    try {
        auto data = load();
        if (data && data->version == version && data->general && data->jewel && data->dungeon) return data;
    } catch (const std::exception& error) {
        Log::Info(Format("The game data cannot be used: {0}.", error.what()));
    }
    return nullptr;
}

std::unique_ptr<GhRSC> LoadStored(const std::string& path) {
    if (!Files::Exists(path)) return nullptr;
    return ProtoLoader::loadEncryptObjectFromPath<GhRSC>(path, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
}

std::unique_ptr<GhRSC> LoadDownloaded(ByteView file) {
    const auto plain = Security::DecryptBytes(file, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    return plain ? ProtoLoader::deserializeProtoObject<GhRSC>(*plain) : nullptr;
}

}  // namespace

Routine StaticDataUpdate::Run(int32_t version) {
    const std::string path = GameCachePath::GameCachePath_RSCData();
    auto data = IfUsable(version, [&] { return LoadStored(path); });
    if (!data) {
        Log::Info(Format("Downloading the game data, version {0}.", version));
        TitleScreen::ShowStatus("TitleState_DownloadingData");
        // The file has no checksum, so it proves itself by loading before it takes the old one's place.
        const auto loads = [&](ByteView file) {
            data = IfUsable(version, [file] { return LoadDownloaded(file); });
            return data != nullptr;
        };
        const std::string folder = AddressBelow(QFNetwork::Instance().CDN_rsc_url, std::to_string(version));
        Download download(AddressBelow(folder, kName), HttpRequest::kDefaultBodyLimit, loads);
        co_await Until([&] { return download.Advance(); });
        if (!HasArrived(download, kName) || !Store(path, download.Body())) co_return;
    }
    Game::ghRSC = std::move(data);
    TakeOverStaticData();
    Log::Info(Format("The game data is loaded, version {0}.", version));
}

}  // namespace gh
