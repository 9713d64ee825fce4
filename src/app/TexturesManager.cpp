#include "app/TexturesManager.h"

#include <map>
#include <string>

#include "app/ContentsManager.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

struct Held {
    std::shared_ptr<Texture> texture;
    int holders = 0;
};

using HeldTextures = std::map<std::string, Held, std::less<>>;

std::shared_ptr<Texture> ReadTexture(std::string_view path) {
    const size_t nameStart = path.rfind('/') + 1;
    auto texture = ContentsManager::LoadExceptedDirect<Texture>(
        path.substr(0, nameStart),
        AssetBundleManager::GetBundleObjectName(path.substr(nameStart), AssetBundleManager::TEXTURE));
    if (!texture) throw NullReferenceError("there is no texture " + std::string(path));
    return texture;
}

}  // namespace

std::shared_ptr<Texture> TexturesManager::LoadTexture(std::string_view path) {
    auto& textures = PerRun<HeldTextures>();
    auto held = textures.find(path);
    if (held == textures.end()) held = textures.emplace(path, Held{ReadTexture(path)}).first;
    ++held->second.holders;
    return held->second.texture;
}

void TexturesManager::RemoveTexture(std::string_view path) {
    auto& textures = PerRun<HeldTextures>();
    const auto held = textures.find(path);
    if (held != textures.end() && --held->second.holders == 0) textures.erase(held);
}

}  // namespace gh
