#include "app/startup/ContentUpdate.h"

#include <algorithm>
#include <utility>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/startup/DeviceFilePathManager.h"
#include "app/startup/StartupDialogs.h"
#include "app/startup/TitleScreen.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/io/StoredPreferences.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"
#include "platform/NativeBridgeInterface.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

// Where the last complete download came from. While that stays the same, so does the list.
constexpr std::string_view kSourceKey = "client_contents_url";
constexpr std::string_view kStoredList = ".list";

constexpr size_t kLongestList = 4 << 20;
constexpr size_t kTransfersAtOnce = 6;
constexpr int64_t kBytesCheckedInAFrame = 16 << 20;
constexpr int64_t kStorageBlock = 4096;  // A file takes whole ones.

// Empty when the static data has no content for this version of the client.
std::string RevisionAddress() {
    const std::string version = NativeBridgeInterface::getInstance().getAppVersion();
    const auto& table = Game::RSC().version_asset;
    const VersionAsset* row = table ? table->and_dic.Find(version) : nullptr;
    if (!row) return {};
    return AddressBelow(AddressBelow(QFNetwork::Instance().CDN_contents_root_url, version),
                        std::to_string(row->revision));
}

std::optional<ContentList> ReadStoredList(const std::filesystem::path& file) {
    try {
        return ContentList::Decipher(Files::Read(file).value_or(Bytes()), QFSecManager::aes_key);
    } catch (const FileError&) {
        return std::nullopt;
    }
}

// Rounded up, so that something is never told as nothing.
std::string SizeText(int64_t bytes) {
    constexpr int64_t kKilo = 1024;
    if (bytes >= kKilo * kKilo) return Format("{0:F1} MB", static_cast<double>(bytes) / (kKilo * kKilo));
    return Format("{0} KB", (bytes + kKilo - 1) / kKilo);
}

}  // namespace

Routine ContentUpdate::Run() {
    TitleScreen::ShowStatus("TitleState_CheckingContent");
    folder_ = DeviceFilePathManager::SettleContentFolder();
    address_ = RevisionAddress();
    if (address_.empty()) {
        Log::Warning(Format("The game data lists no content for version {0} of the client (in version_asset).",
                            NativeBridgeInterface::getInstance().getAppVersion()));
    } else {
        co_await BringUpToDate();
        // After a failure the list itself may be what is out of date.
        if (trouble_) co_return StoredPreferences::DeleteKey(kSourceKey);
    }
    AssetBundleManager::UseDownloadedBundles(folder_);
    co_await ContentsManager::SetupBundleCache();
}

Routine ContentUpdate::BringUpToDate() {
    co_await ObtainList();
    if (trouble_) co_return;
    RemoveUnlisted();
    co_await CollectMissing();

    if (!missing_.empty()) {
        if (!HasRoom()) co_return;
        if (QFNetwork::NetworkState() == NETWORK_STATE::CELLULAR_3G) {
            co_await StartupDialogs::AskToDownload(TitleText::Get("txt_mobile_download", SizeText(bytesWanted_)));
        }
        Log::Info(Format("Downloading {0} of {1} bundles, {2}.", missing_.size(), list_->files.Count(),
                         SizeText(bytesWanted_)));
        co_await Until([this] { return AdvanceTransfers(); });
        if (trouble_) co_return;
    }
    if (isListStored_) StoredPreferences::SetString(kSourceKey, address_);
    Log::Info(Format("The content is up to date: {0} bundles.", list_->files.Count()));
}

// --- What is missing

Routine ContentUpdate::ObtainList() {
    if (StoredPreferences::GetString(kSourceKey) == address_) list_ = ReadStoredList(folder_ / kStoredList);
    if (list_) co_return;

    Log::Info("Asking the content server for its list of bundles.");
    StoredPreferences::DeleteKey(kSourceKey);
    Download download(AddressBelow(address_, ContentList::kNameOnServer), kLongestList, [this](ByteView body) {
        list_ = ContentList::Decipher(body, QFSecManager::aes_key);
        return list_.has_value();
    });
    co_await Until([&] { return download.Advance(); });
    if (!HasArrived(download, ContentList::kNameOnServer)) co_return;
    isListStored_ = !TryToStore(folder_ / kStoredList, download.Body());
}

// Bundles of earlier revisions. Whatever else lies in the folder is not the client's to delete.
void ContentUpdate::RemoveUnlisted() const {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder_, ignored)) {
        const std::string name = entry.path().filename();
        if (name.ends_with(".bundle") && !list_->files.ContainsKey(name)) std::filesystem::remove(entry, ignored);
    }
}

Routine ContentUpdate::CollectMissing() {
    int64_t checked = 0;
    for (const auto& file : list_->files) {
        if (!file.Value.ReadIfWhole(folder_ / file.Key)) {
            missing_.push_back(file.Key);
            bytesWanted_ += file.Value.size;
        } else if ((checked += file.Value.size) >= kBytesCheckedInAFrame) {
            checked = 0;
            co_await NextFrame();
        }
    }
}

bool ContentUpdate::HasRoom() {
    const int64_t needed = bytesWanted_ + std::ssize(missing_) * kStorageBlock;
    const int64_t lacking = needed - DeviceFilePathManager::FreeBytesFor(folder_);
    if (lacking <= 0) return true;
    Log::Warning(Format("The storage lacks {0} for the content.", SizeText(lacking)));
    trouble_ = TitleText::Get("txt_storage_short", SizeText(lacking));
    return false;
}

// --- The download

// Answers whether it is over, for good or ill.
bool ContentUpdate::AdvanceTransfers() {
    running_.remove_if(
        [this](Transfer& transfer) { return !trouble_ && transfer.download.Advance() && Finish(transfer); });
    if (trouble_) return true;
    BeginTransfers();
    ShowProgress();
    return running_.empty();
}

void ContentUpdate::BeginTransfers() {
    for (; !missing_.empty() && running_.size() < kTransfersAtOnce; missing_.pop_front()) {
        const std::string& name = missing_.front();
        const FileStamp stamp = list_->files[name];
        const auto isWhole = [stamp](ByteView body) { return FileStamp::Of(body) == stamp; };
        running_.push_back({name, Download(AddressBelow(address_, name), stamp.size, isWhole)});
    }
}

bool ContentUpdate::Finish(const Transfer& transfer) {
    const ByteView body = transfer.download.Body();
    if (!HasArrived(transfer.download, transfer.name) || !Store(folder_ / transfer.name, body)) return false;
    bytesStored_ += std::ssize(body);
    return true;
}

void ContentUpdate::ShowProgress() {
    int64_t bytes = bytesStored_;
    for (const Transfer& transfer : running_) bytes += transfer.download.BytesReceived();
    const int percent = static_cast<int>(100 * bytes / std::max<int64_t>(bytesWanted_, 1));
    if (std::exchange(shownPercent_, percent) == percent) return;
    TitleScreen::ShowProgress(TitleText::Get("TitleState_DownloadingContent", percent, SizeText(bytesWanted_)),
                              static_cast<float>(percent) / 100);
}

}  // namespace gh
