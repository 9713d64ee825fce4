#include "engine/assets/AssetLibrary.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/assets/AssetDescription.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TableJoiner.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Readings.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateLines.h"
#include "engine/text/Strings.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

// Lists are downloaded too, and one line can stand for many.
constexpr size_t kMostInAFolder = 100'000;

struct SplitPath {
    std::string folder, name;

    explicit SplitPath(std::string_view path)
        : folder(path.substr(0, path.rfind('/') + 1)), name(path.substr(folder.size())) {}
};

// Paths are built from what servers send, and must not lead out of the content.
bool StaysInside(std::string_view path) {
    const auto leadsOut = [](const auto& step) {
        return step.empty() || std::ranges::equal(step, std::string_view(".."));
    };
    return !path.empty() && path.find('\0') == std::string_view::npos &&
           std::ranges::none_of(std::views::split(path, '/'), leadsOut);
}

std::shared_ptr<Asset> Named(std::shared_ptr<Asset> asset, const std::string& name) {
    asset->name = name;
    return asset;
}

template <class Step>
auto AtLine(const std::string& file, int line, Step step) {
    try {
        return step();
    } catch (const FormatError& error) {
        throw TemplateError(file, line, error.what());
    }
}

}  // namespace

std::shared_ptr<Asset> AssetLibrary::Load(std::string_view path, const std::type_info& type) {
    if (!StaysInside(path)) return nullptr;
    const auto [folder, name] = SplitPath(path);
    Index& index = IndexOf(folder);
    if (type == typeid(TextAsset) || type == typeid(Asset)) IndexJoinedTable(index, folder, name);

    for (auto [it, end] = index.equal_range(Strings::ToLower(name)); it != end; ++it) {
        Entry& entry = it->second;
        if (type != *entry.type && type != typeid(Asset)) continue;
        if (!entry.loaded || !entry.loaded->IsUpToDate()) Guarded(path, [&] { entry.loaded = entry.make(); });
        return entry.loaded;
    }
    return nullptr;
}

void AssetLibrary::Provide(std::string_view path, std::shared_ptr<Asset> asset) {
    const SplitPath split(path);
    const Asset& provided = *asset;
    Index& index = IndexOf(split.folder);
    const std::string key = Strings::ToLower(split.name);
    index.emplace_hint(index.lower_bound(key), key, Entry{&typeid(provided), [asset] { return asset; }});
}

void AssetLibrary::Unload(const Asset& asset) {
    UnloadIf([&](const auto& loaded) { return loaded.get() == &asset; });
}

void AssetLibrary::UnloadUnused() {
    UnloadIf([](const auto& loaded) { return loaded.use_count() == 1; });
}

// What goes may have been the last holder of something else.
void AssetLibrary::UnloadIf(const std::function<bool(const std::shared_ptr<Asset>&)>& condition) {
    for (bool again = true; std::exchange(again, false);) {
        for (auto& [folder, index] : folders_) {
            for (auto& [name, entry] : index) {
                if (!entry.loaded || !condition(entry.loaded)) continue;
                entry.loaded = nullptr;
                again = true;
            }
        }
    }
}

AssetLibrary::Index& AssetLibrary::IndexOf(const std::string& folder) {
    const auto [place, isNew] = folders_.try_emplace(folder);
    if (!isNew) return place->second;
    for (const std::string& file : files_->List(folder)) {
        Guarded(folder + file, [&] { IndexFile(place->second, folder, file); });
    }
    return place->second;
}

void AssetLibrary::IndexFile(Index& index, const std::string& folder, const std::string& file) {
    const std::string path = folder + file;
    const std::string name = file.substr(0, file.rfind('.'));
    const std::string extension = Strings::ToLower(file.substr(name.size()));
    const auto add = [&](const std::type_info& type, auto make) {
        index.emplace(Strings::ToLower(name), Entry{&type, std::move(make)});
    };

    if (extension == ".list") {
        for (const TemplateLine& line : SplitTemplate(ReadText(path), path)) IndexListLine(index, folder, path, line);
    } else if (extension == ".ui") {
        add(typeid(Template), [=, this] { return ReadTemplate(folder, file); });
    } else if (extension == ".png") {
        add(typeid(Texture), [=, this] {
            auto texture = Texture::FromImage(name, files_->Read(path));
            if (!texture) throw FormatError(path + " is no picture that can be read");
            return texture;
        });
    } else {
        add(typeid(TextAsset), [=, this] { return Named(ReadData(path), name); });
    }
}

void AssetLibrary::IndexListLine(Index& index, const std::string& folder, const std::string& path,
                                 const TemplateLine& line) {
    const auto describe =
        std::make_shared<std::function<std::shared_ptr<Asset>(const std::string&)>>([=, this](const std::string& name) {
            const auto loadNeighbour = [&](std::string_view other, const std::type_info& type) {
                return Load(folder + std::string(other), type);
            };
            return AtLine(path, line.number, [&] { return AssetDescription::Make(name, line.words, loadNeighbour); });
        });
    AtLine(path, line.number, [&] {
        if (!line.children.empty()) throw FormatError("the lines of a list are not indented");
        const std::type_info& type = AssetDescription::TypeOf(line.words);
        for (const std::string& name : ExpandBraces(line.path)) {
            if (index.size() >= kMostInAFolder) throw FormatError("the list is too long");
            index.emplace(Strings::ToLower(name), Entry{&type, [describe, name] { return (*describe)(name); }});
        }
    });
}

// A folder of text files stands for one table, also when no file of that name lies beside it.
void AssetLibrary::IndexJoinedTable(Index& index, const std::string& folder, const std::string& name) {
    const auto [first, end] = index.equal_range(Strings::ToLower(name));
    if (std::any_of(first, end, [](const auto& entry) { return *entry.second.type == typeid(TextAsset); })) return;

    const std::vector<std::string> parts = TablePartsIn(folder + name + "/");
    if (parts.empty()) return;
    index.emplace(Strings::ToLower(name), Entry{&typeid(TextAsset), [=, this] { return Named(Join(parts), name); }});
}

std::vector<std::string> AssetLibrary::TablePartsIn(const std::string& folder) const {
    std::vector<std::string> paths;
    for (const std::string& file : files_->List(folder)) {
        if (file.ends_with(".txt")) paths.push_back(folder + file);
    }
    return paths;
}

std::shared_ptr<Asset> AssetLibrary::Join(const std::vector<std::string>& paths) const {
    std::vector<std::string> texts;
    std::string all;
    for (const std::string& path : paths) all.append(path).append("\n").append(texts.emplace_back(ReadText(path)));
    const auto joined = Readings::Of<Bytes>(all, [&] {
        TableJoiner joiner;
        for (size_t i = 0; i < paths.size(); ++i) joiner.Add(texts[i], paths[i]);
        return ToBytes(joiner.Joined());
    });
    return std::make_shared<TextAsset>(*joined);
}

// X.txt beside the folder X/ is the first part of that table.
std::shared_ptr<Asset> AssetLibrary::ReadData(const std::string& path) const {
    std::vector<std::string> parts;
    if (path.ends_with(".txt")) parts = TablePartsIn(path.substr(0, path.rfind('.')) + "/");
    if (parts.empty()) return std::make_shared<TextAsset>(files_->Read(path));
    parts.insert(parts.begin(), path);
    return Join(parts);
}

// `use=` with a plain name means a template of the same folder, so that a bundle can bring its own; a path, a resource.
std::shared_ptr<Asset> AssetLibrary::ReadTemplate(const std::string& folder, const std::string& file) {
    return Template::Parse(ReadText(folder + file), folder + file, [&](std::string_view used) {
        if (Strings::Contains(used, "/")) return Resources::Load<Template>(used);
        return std::static_pointer_cast<Template>(Load(folder + std::string(used), typeid(Template)));
    });
}

std::string AssetLibrary::ReadText(const std::string& path) const {
    return TextAsset(files_->Read(path)).Text();
}

}  // namespace gh
