#include "app/TexturesManager.h"

#include <map>
#include <string>

#include "app/ContentsManager.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Sprite.h"
#include "engine/view/Texture.h"
#include "ui/ScreenPart.h"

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

void TexturesManager::Show(const ScreenPart& screen, std::string_view sprite, std::string_view path, Rect part) {
    auto& picture = screen.Get<Sprite>(sprite);
    picture.frame = part;
    picture.SetTexture(LoadTexture(path));
}

void TexturesManager::Hide(const ScreenPart& screen, std::string_view sprite, std::string_view path) {
    if (auto* picture = screen.Find<Sprite>(sprite)) picture->SetTexture(nullptr);
    RemoveTexture(path);
}

}  // namespace gh
