/*
 * Packs the content folders into bundles in memory and lists each under its file name with a stamp
 * of its bytes. The first call of OfThisProcess starts the work, and every caller shares that one
 * result.
 */
#include "standin/PackedContent.h"

#include <filesystem>
#include <set>

#include "app/AssetBundleManager.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Folders.h"

namespace gh {
namespace {

namespace fs = std::filesystem;

std::shared_ptr<const PackedContent> PackFolders(const fs::path& root) {
    std::set<fs::path> folders;
    for (const auto& entry : fs::recursive_directory_iterator(root)) {
        // Files directly in the root belong to no bundle. The set keeps a folder with several
        // files from being packed twice.
        if (entry.is_regular_file() && entry.path().parent_path() != root) folders.insert(entry.path().parent_path());
    }
    auto content = std::make_shared<PackedContent>();
    for (const fs::path& folder : folders) {
        const std::string bundlePath = folder.lexically_relative(root).generic_string() + "/";
        const std::string name = AssetBundleManager::FileNameOf(bundlePath);
        const Bytes& bundle = content->bundles[name] =
            Bundle::Pack(folder, AssetBundleManager::NamePrefixOf(bundlePath));
        content->list.files.Add(name, FileStamp::Of(bundle));
    }
    return content;
}

}  // namespace

PackedContent::Future PackedContent::OfThisProcess() {
    // A static is initialised once even when threads race for it. If packing throws, the future
    // carries the exception to whoever calls get().
    static const Future packed =
        std::async(std::launch::async, PackFolders, Folders::Get().content / "bundles").share();
    return packed;
}

}  // namespace gh
