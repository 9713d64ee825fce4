#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "ui/widgets/TexturePackerObject.h"

namespace gh {

class Material;
class Sprite;
class TextAsset;

// Marks a sprite that code gives its picture from an icon atlas (ZORIconCreater), and knows which one it shows.
//
//     Icon   sprite 96x96 ZOR_SMSprite_Connector
//
// A template may name the first picture itself:
//
//     Icon   sprite ZOR_SMSprite_Connector imageName=key.png material=Atlases/Keys frameAsset=Atlases/KeyFrames
class ZOR_SMSprite_Connector : public Component {
public:
    std::shared_ptr<const TexturePackerObject> zor;  // Held only until the next refresh.
    std::string imageName;                           // With its ".png".
    std::shared_ptr<Material> material;
    std::shared_ptr<const TextAsset> frameAsset;  // The description that the template names.
    float pixelToUnit = 1;
    bool isConnected = false;  // A frame has been applied.

    // None for a text that is no JSON object. Blanks and backslashes in frame names do not count.
    static std::shared_ptr<const TexturePackerObject> MakeZOR(const TextAsset& description);
    // Gives the sprite the picture, and leaves its size and anchor to the caller.
    static void ShowFrame(Sprite& sprite, const TexturePackerObject::Frame& frame, std::shared_ptr<Material> atlas);

    void SetSprite(std::shared_ptr<const TexturePackerObject> frames, std::string name, std::shared_ptr<Material> atlas,
                   float unitsPerPixel);
    void Refresh();          // The sprite shows the frame, centred and at its own size.
    void RefreshOnEditor();  // The same with the template's description, unless a frame has been applied.

    void Awake() override { RefreshOnEditor(); }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
