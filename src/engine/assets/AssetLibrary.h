#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFiles.h"

namespace gh {

struct TemplateLine;

// Turns content files into assets, each once. The engine's own; the game uses Resources and Bundle.
class AssetLibrary {
public:
    explicit AssetLibrary(std::unique_ptr<AssetFiles> files) : files_(std::move(files)) {}

    // The path has no extension, and its last name matches in any case of letters. The type Asset stands for any.
    // None when it is not there, or when it is broken, which is logged.
    std::shared_ptr<Asset> Load(std::string_view path, const std::type_info& type);
    void Provide(std::string_view path, std::shared_ptr<Asset> asset);

    void Unload(const Asset& asset);
    void UnloadUnused();

private:
    struct Entry {
        const std::type_info* type;
        std::function<std::shared_ptr<Asset>()> make;
        std::shared_ptr<Asset> loaded;
    };
    using Index = std::multimap<std::string, Entry>;  // By name in lower case.

    Index& IndexOf(const std::string& folder);
    void IndexFile(Index& index, const std::string& folder, const std::string& file);
    void IndexListLine(Index& index, const std::string& folder, const std::string& path, const TemplateLine& line);
    void IndexJoinedTable(Index& index, const std::string& folder, const std::string& name);
    void UnloadIf(const std::function<bool(const std::shared_ptr<Asset>&)>& condition);

    std::shared_ptr<Asset> ReadTemplate(const std::string& folder, const std::string& file);
    std::shared_ptr<Asset> ReadData(const std::string& path) const;
    std::vector<std::string> TablePartsIn(const std::string& folder) const;
    std::shared_ptr<Asset> Join(const std::vector<std::string>& paths) const;
    std::string ReadText(const std::string& path) const;

    std::unique_ptr<AssetFiles> files_;
    std::map<std::string, Index> folders_;
};

}  // namespace gh
