#include "app/startup/TextureFileManager.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/codes/Png.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/SceneSingleton.h"
#include "engine/text/Format.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

constexpr size_t kLargestPhoto = 4 << 20;

bool IsPicture(ByteView file) {
    return Png::Decode(file).has_value();
}

}  // namespace

// The module builder has one; a screen that is opened without it makes its own.
TextureFileManager& TextureFileManager::Instance() {
    if (const auto manager = SceneSingleton<TextureFileManager>()) return *manager;
    GameObject& holder = GameObject::Create("TextureFileManager");
    holder.DontDestroyOnLoad();
    return holder.AddComponent<TextureFileManager>();
}

void TextureFileManager::SetTextureWithCache(Sprite* sprite, GameObject* defaultPicture, std::string_view address,
                                             std::string_view fileName, bool forced, std::function<void()> callback) {
    if (!sprite || address.empty() || fileName.empty()) return;
    TextureFileManager& manager = Instance();
    for (Fetch& fetch : manager.fetches_) {
        std::erase_if(fetch.viewers, [sprite](const Viewer& earlier) { return earlier.sprite == sprite; });
    }

    Viewer viewer{sprite, defaultPicture, std::move(callback)};
    const auto kept = forced ? std::nullopt : manager.store_.Read(fileName, address);
    const auto photo = kept ? Texture::FromImage(std::string(fileName), *kept) : nullptr;
    viewer.Show(photo);
    if (!photo && IsPlainFileName(fileName)) manager.FetchOf(fileName, address).viewers.push_back(std::move(viewer));
}

TextureFileManager::Fetch& TextureFileManager::FetchOf(std::string_view name, std::string_view address) {
    const auto running = std::ranges::find_if(
        fetches_, [&](const Fetch& fetch) { return fetch.name == name && fetch.download.Address() == address; });
    if (running != fetches_.end()) return *running;
    return fetches_.emplace_back(std::string(name), Download(std::string(address), kLargestPhoto, IsPicture));
}

// A fetch leaves the list before its callbacks run, which may ask for further photos.
void TextureFileManager::Update() {
    for (auto fetch = fetches_.begin(); fetch != fetches_.end();) {
        if (!fetch->download.Advance()) {
            ++fetch;
            continue;
        }
        const Fetch over = std::move(*fetch);
        fetch = fetches_.erase(fetch);
        Deliver(over);
    }
}

void TextureFileManager::Deliver(const Fetch& fetch) {
    if (const auto& failure = fetch.download.Failure()) {
        return Log::Warning(Format("The photo {0} could not be downloaded: {1}.", fetch.name, *failure));
    }
    store_.Keep(fetch.name, fetch.download.Address(), fetch.download.Body());
    const auto photo = Texture::FromImage(fetch.name, fetch.download.Body());
    for (const Viewer& viewer : fetch.viewers) Guarded("a photo's callback", [&] { viewer.Show(photo); });
}

void TextureFileManager::Viewer::Show(const std::shared_ptr<Texture>& photo) const {
    if (!sprite) return;
    sprite->SetTexture(photo);
    if (defaultPicture) defaultPicture->SetActive(!photo);
    if (photo && callback) callback();
}

}  // namespace gh
