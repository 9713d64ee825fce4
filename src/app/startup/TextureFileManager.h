#pragma once

#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/startup/Download.h"
#include "app/startup/PictureStore.h"
#include "engine/scene/Component.h"

namespace gh {

class Sprite;
class Texture;

// Puts players' photos on sprites. A photo is downloaded once and then kept on the device.
class TextureFileManager : public Component {
public:
    // The default picture, which may be none, shows until the photo is there, and stays when it cannot be had. The
    // callback runs once the photo shows. A new address under the same name is a new photo; `forced` fetches it in any
    // case. A sprite shows what was asked for last, so the rows of a list may be used again.
    static void SetTextureWithCache(Sprite* sprite, GameObject* defaultPicture, std::string_view address,
                                    std::string_view fileName, bool forced = false,
                                    std::function<void()> callback = {});

    void Update() override;

private:
    struct Viewer {
        Ref<Sprite> sprite;
        Ref<GameObject> defaultPicture;
        std::function<void()> callback;

        void Show(const std::shared_ptr<Texture>& photo) const;  // None shows the default picture.
    };

    struct Fetch {
        std::string name;
        Download download;
        std::vector<Viewer> viewers;
    };

    static TextureFileManager& Instance();
    Fetch& FetchOf(std::string_view name, std::string_view address);
    void Deliver(const Fetch& fetch);

    PictureStore store_;
    std::list<Fetch> fetches_;
};

}  // namespace gh
