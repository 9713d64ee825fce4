#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/scene/Routine.h"

namespace gh {

class AnimationClip;
class GameObject;
class Material;
class TexturePackerObject;

// The small pictures of the screens, each a frame of the atlas of its type. An absent target, atlas or frame gives
// false or none, and no error.
//
//     ZORIconCreater::SetForcedZORIconPath(ZORIconCreater::EQUIPMENT, &row, "Icon", equipment.img_id, 96, 96);
class ZORIconCreater {
public:
    enum class ZOR_TYPE {
        ACHIEVEMENT,
        BUFF_ICON,
        EQUIPMENT,
        HERO_BUST,
        HERO,
        JEWEL,
        RANGE_ICON,
        SKILL,
        SUMMON_SCROLL,
        SHOP_ICON,
        BOOSTER_ICON,
        GUILD_MARK_ICON,
        HERO_HARD_BUST,
        ARTIFACT_ICON,
        EXPLORE_IMAGE,
        BEGINNER_QUEST,
        PET,
        YEAR_2_ANNIVERSARY,
        RUNE,
        HERO2,
        SKILL2,
        HERO_ADVANCES = 22,
        CARD,
    };
    enum class GLOW_TYPE { WHITE = 1, GREEN, BLUE, ORANGE };  // 0 is no colour.
    using enum ZOR_TYPE;

    // The image id of a static row, or any other frame name without its ".png".
    struct Id {
        Id(int64_t imageId) : text(std::to_string(imageId)) {}
        template <std::convertible_to<std::string_view> Name>
        Id(const Name& name) : text(name) {}

        std::string text;
    };

    struct ZORInfo {
        std::shared_ptr<const TexturePackerObject> texturePacker;
        std::shared_ptr<Material> material;

        bool isValid() const { return texturePacker && material; }
    };

    using Types = std::span<const ZOR_TYPE>;  // Tried in their order.
    using Clips = std::span<const std::shared_ptr<const AnimationClip>>;

    // --- The atlases
    // Registers the "frame" and the "material" of a bundle, unless the type has an atlas. When one of them is missing
    // or broken, the type stays without icons and the routine ends all the same.
    static Routine AddZORInfo(ZOR_TYPE type, std::string folder);
    static void ClearZORInfo();
    static const ZORInfo* GetZORInfo(ZOR_TYPE type);
    static const TexturePackerObject* GetZOR(ZOR_TYPE type);
    static std::shared_ptr<Material> GetZORMaterial(ZOR_TYPE type);
    static bool IsValidZOR(ZOR_TYPE type);
    static bool IsValidId(ZOR_TYPE type, const Id& id);

    // --- On an object with a sprite and a ZOR_SMSprite_Connector; the "forced" forms add what it lacks. The sprite is
    // shown or hidden also when there is no such icon, and then keeps its picture.
    static bool SetZORIcon(ZOR_TYPE type, GameObject* target, const Id& id, float w, float h, bool bHide = false);
    static bool SetForcedZORIcon(ZOR_TYPE type, GameObject* target, const Id& id, float w, float h, bool bHide = false);
    static bool SetZORIconByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id, float w,
                                 float h, bool bHide = false);
    static bool SetForcedZORIconPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                     float w, float h, bool bHide = false);
    static bool SetZORArrayIcon(Types types, GameObject* target, const Id& id, float w, float h, bool bHide = false);
    static bool SetForcedZORArrayIcon(Types types, GameObject* target, const Id& id, float w, float h,
                                      bool bHide = false);

    // --- On a new object that is named after the id. The parent may be none.
    static GameObject* ZORIconCreate(ZOR_TYPE type, GameObject* parent, float w, float h, int layer, const Id& id,
                                     bool bHide = false);
    // None unless all of the types have an atlas.
    static GameObject* ZORArrayIconCreate(Types types, GameObject* parent, float w, float h, int layer, const Id& id,
                                          bool bHide = false);

    // --- With clips, for an object that has an Animation and an AniEvent. None of them plays by itself.
    static bool SetZORIconAni(GameObject* target, Clips clips);
    static bool SetZORIconAniByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                    float w, float h, Clips clips, bool bHide = false);
    static bool SetForcedZORIconAniByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                          float w, float h, Clips clips, bool bHide = false);
    static GameObject* ZORIconCreateAni(ZOR_TYPE type, GameObject* parent, float w, float h, int layer, const Id& id,
                                        Clips clips, bool bHide = false);
    static GameObject* ZORArrayIconCreateAni(Types types, GameObject* parent, float w, float h, int layer, const Id& id,
                                             Clips clips, bool bHide = false);

    // The coloured light behind an item, on the child "glow".
    static void CreateGlow(GLOW_TYPE glowType, GameObject* target);
};

}  // namespace gh
