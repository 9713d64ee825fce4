#pragma once

#include <memory>
#include <string_view>

#include "engine/base/Math.h"

namespace gh {

class ScreenPart;
class Texture;

// The large pictures of screens, which lie in content bundles and are kept only while a screen holds them. A path is a
// bundle's path and a name: "Textures/WorldMap/Back".
class TexturesManager {
public:
    // Counts one more holder. Raises a NullReferenceError when the picture is missing.
    static std::shared_ptr<Texture> LoadTexture(std::string_view path);
    // Counts one less, and lets the picture go with the last. A path that is not loaded is ignored.
    static void RemoveTexture(std::string_view path);

    // The same for a sprite of a screen, which shows it all or a part: for the screen's LoadTexture and UnLoadTexture.
    static void Show(const ScreenPart& screen, std::string_view sprite, std::string_view path,
                     Rect part = {0, 0, 1, 1});
    static void Hide(const ScreenPart& screen, std::string_view sprite, std::string_view path);
};

}  // namespace gh
