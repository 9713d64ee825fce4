/*
 * Shows one atlas frame on a sprite, with the material, description and size of either the global
 * or the Chinese set, chosen at Start. Sprites with the same description share one frame table,
 * and the uses of a material are counted by its name. Refresh takes a use through SetTexture,
 * which loads a missing texture, and OnDestroy gives it back through RemoveTexture, which lets the
 * texture go with the last use.
 */
#include "ui/widgets/ZOR_UISprite_Connector.h"

#include <map>
#include <utility>

#include "app/ContentsManager.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Texture.h"
#include "net/QFServerManager.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

const TemplateComponent<ZOR_UISprite_Connector> registered("ZOR_UISprite_Connector");

struct SharedAtlases {
    std::map<std::string, int> textureDic;  // How many sprites use the material of each name.
    // Keyed by the pointer, not by the text: two separately loaded assets with equal contents get
    // a table each. The key also keeps its description alive.
    std::map<std::shared_ptr<const TextAsset>, std::shared_ptr<const TexturePackerObject>> zorDic;
};

}  // namespace

void ZOR_UISprite_Connector::InitZORDic() {
    // Leaves the use counts alone, since sprites that are still shown go on using their textures.
    PerRun<SharedAtlases>().zorDic.clear();
}

void ZOR_UISprite_Connector::AddZORDic(std::shared_ptr<const TextAsset> description,
                                       std::shared_ptr<const TexturePackerObject> table) {
    PerRun<SharedAtlases>().zorDic[std::move(description)] = std::move(table);
}

std::shared_ptr<const TexturePackerObject> ZOR_UISprite_Connector::GetZORDic(
    const std::shared_ptr<const TextAsset>& description) {
    const auto& tables = PerRun<SharedAtlases>().zorDic;
    const auto found = tables.find(description);
    return found == tables.end() ? nullptr : found->second;
}

void ZOR_UISprite_Connector::SetTexture(Material* material) {
    if (!material) return;
    if (!material->mainTexture) {
        material->mainTexture = ContentsManager::LoadExcepted<Texture>(
            "UITextures/", AssetBundleManager::GetBundleObjectName(material->name, AssetBundleManager::TEXTURE));
    }
    // Counted also when the texture was already there, because each sprite gives back one use when
    // it is destroyed.
    ++PerRun<SharedAtlases>().textureDic[material->name];
}

void ZOR_UISprite_Connector::RemoveTexture(Material* material) {
    if (!material || !material->mainTexture) return;
    auto& users = PerRun<SharedAtlases>().textureDic;
    const auto counted = users.find(material->name);
    // With two sprites on a material the first to go lowers the count from 2 to 1 and the texture
    // stays; the second lowers it to 0 and the texture is dropped.
    if (counted != users.end() && --counted->second < 1) material->mainTexture = nullptr;
}

void ZOR_UISprite_Connector::Start() {
    if (QFServerManager::IsChinaServerAndLanguage()) {
        Refresh(chinaMaterial, chinaFrames, chinaSize);
    } else {
        Refresh(globalMaterial, globalFrames, globalSize);
    }
}

void ZOR_UISprite_Connector::OnDestroy() {
    RemoveTexture(useMaterial.get());
}

void ZOR_UISprite_Connector::Refresh(const std::shared_ptr<Material>& material,
                                     const std::shared_ptr<const TextAsset>& frames, Vector2 size) {
    auto* sprite = GetComponent<Sprite>();
    if (imageName.empty() || !sprite || !frames) return;
    // A description that gave no table is stored as null, which looks the same as absent here, so
    // MakeZOR is asked again next time.
    if (!GetZORDic(frames)) AddZORDic(frames, ZOR_SMSprite_Connector::MakeZOR(*frames));
    const auto table = GetZORDic(frames);
    const auto* frame = table ? table->FindFrame(imageName) : nullptr;
    // Leaving before SetTexture means that a sprite without its frame takes no use of the
    // material.
    if (!frame) return;

    // Remembered so that OnDestroy gives back the same material that is counted on the next line.
    useMaterial = material;
    SetTexture(material.get());
    ZOR_SMSprite_Connector::ShowFrame(*sprite, *frame, material);
    sprite->anchor = anchor;
    // Uses the size of the chosen set, not that of the frame: 100x50 with pixelToUnit 0.5 gives
    // 50x25.
    sprite->SetSize(size * pixelToUnit);
    sprite->autoSize = autoResize;
}

void ZOR_UISprite_Connector::Fields(FieldList& field) {
    field.Copied(globalMaterial);
    field.Copied(globalFrames);
    field("globalSize", globalSize);
    field.Copied(chinaMaterial);
    field.Copied(chinaFrames);
    field("chinaSize", chinaSize);
    field("imageName", imageName);
    field("pixelToUnit", pixelToUnit);
    field("autoResize", autoResize);
    field("anchor", anchor, kAnchorWords);
}

void ZOR_UISprite_Connector::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        const bool isGlobal = word.key.starts_with("global");
        if (word.key == "globalMaterial" || word.key == "chinaMaterial") {
            (isGlobal ? globalMaterial : chinaMaterial) = Resources::Load<Material>(word.value);
        } else if (word.key == "globalFrames" || word.key == "chinaFrames") {
            (isGlobal ? globalFrames : chinaFrames) = Resources::Load<TextAsset>(word.value);
        } else {
            word.Refuse();
        }
    }
}

}  // namespace gh
