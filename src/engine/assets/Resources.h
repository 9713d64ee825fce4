#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"

// What is built into the client, by a path without extension. content/README.md tells which file a path stands for.
//
//     if (auto row = Resources::Load<Template>("Prefabs/ListItems/Row")) row->Instantiate(&list);
//
// T is Template, TextAsset, Texture, Material, Font, AudioClip or AnimationClip; or Asset for whichever is there.
namespace gh::Resources {

enum class IfMissing { Note, Quiet };

std::shared_ptr<Asset> Load(std::string_view path, const std::type_info& type, IfMissing ifMissing = IfMissing::Note);

// The same object at every load. None when it is not there, which is noted as a gap in the content
// (engine/base/Missing.h), or when its file is broken, which is logged.
template <class T>
std::shared_ptr<T> Load(std::string_view path) {
    return std::static_pointer_cast<T>(Load(path, typeid(T)));
}

// The same for what may rightly be absent: nothing is noted.
template <class T>
std::shared_ptr<T> LoadOptional(std::string_view path) {
    return std::static_pointer_cast<T>(Load(path, typeid(T), IfMissing::Quiet));
}

// Makes an asset the resource of a path, in place of any file: for tests and tools.
void Provide(std::string_view path, std::shared_ptr<Asset> asset);

// The next load reads it anew. Whoever still holds it keeps it.
void Unload(const Asset& asset);
// Frees all that nobody holds.
void UnloadUnused();

}  // namespace gh::Resources
