#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/view/Anchor.h"

namespace gh {

class Material;
class TextAsset;
class TexturePackerObject;

// Gives its sprite, when it starts, the atlas frame that the template names; in China that of the regional atlas. The
// atlas's picture is loaded for the first sprite that shows it and let go with the last.
//
//     Logo   sprite ZOR_UISprite_Connector imageName=logo.png globalSize=400x120
//       +    globalMaterial=Atlases/Title globalFrames=Atlases/TitleFrames
class ZOR_UISprite_Connector : public Component {
public:
    std::shared_ptr<Material> globalMaterial, chinaMaterial;
    std::shared_ptr<const TextAsset> globalFrames, chinaFrames;
    Vector2 globalSize, chinaSize;
    std::string imageName;  // With its extension.
    float pixelToUnit = 1;
    bool autoResize = true;
    Anchor anchor = Anchor::MiddleCenter;

    // --- The frame tables that have been read, by their descriptions
    static void InitZORDic();
    static void AddZORDic(std::shared_ptr<const TextAsset> description,
                          std::shared_ptr<const TexturePackerObject> table);
    static std::shared_ptr<const TexturePackerObject> GetZORDic(const std::shared_ptr<const TextAsset>& description);

    // --- One user more or less of a material's picture, which lies in the bundle "UITextures/" under the same name
    static void SetTexture(Material* material);
    static void RemoveTexture(Material* material);

    void Start() override;
    void OnDestroy() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    void Refresh(const std::shared_ptr<Material>& material, const std::shared_ptr<const TextAsset>& frames,
                 Vector2 size);

    std::shared_ptr<Material> useMaterial;
};

}  // namespace gh
