#include <string>

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/GameObject.h"
#include "features/heroes/UnitIcon.h"

namespace gh {

namespace {

GameObject* CutHeroPicture(const ZORIconCreater::Id& frame, float w, float h, int layer, bool bHide) {
    return ZORIconCreater::ZORArrayIconCreate(UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, nullptr, w, h, layer, frame, bHide);
}

GameObject* TintPicture(GameObject* picture, Color color) {
    if (auto* sprite = picture ? picture->GetComponent<Sprite>() : nullptr) sprite->color = color;
    return picture;
}

// In front of the button that it will lie on.
GameObject* NameAndRaisePicture(GameObject* picture, std::string name) {
    if (!picture) return nullptr;
    picture->name = std::move(name);
    picture->localPosition = {0, 0, -1};
    return picture;
}

}  // namespace

GameObject* QFUnitInstance::CreateIcon(int32_t rscId, float w, float h, int layer, bool bHide) {
    const Unit* row = UnitSys::GetRSC(rscId);
    return row ? TintPicture(CutHeroPicture(row->img_id, w, h, layer, bHide), Color::White()) : nullptr;
}

GameObject* QFUnitInstance::CreateSimpleSprite(int32_t rscId, float w, float h, int layer, bool bHide) {
    const Unit* row = UnitSys::GetRSC(rscId);
    return row ? CreateSimpleSpriteCostumeImg(row->img_id, w, h, layer, bHide) : nullptr;
}

GameObject* QFUnitInstance::CreateSimpleSpriteCostumeImg(int32_t imgId, float w, float h, int layer, bool bHide) {
    return NameAndRaisePicture(CutHeroPicture(imgId, w, h, layer, bHide), "heroIcon");
}

GameObject* QFUnitInstance::CreateHeroIconBlindSprite(float w, float h, int layer, bool bHide) {
    GameObject* blind = NameAndRaisePicture(CutHeroPicture("000000", w, h, layer, bHide), "blind");
    return TintPicture(blind, Color::FromBytes(255, 255, 255, 155));
}

void QFUnitInstance::HideIcon(GameObject* icon, bool bHide) {
    if (icon) icon->ForEachInChildren<Sprite>([bHide](Sprite& sprite) { sprite.hidden = bHide; }, Inactive::Included);
}

}  // namespace gh
