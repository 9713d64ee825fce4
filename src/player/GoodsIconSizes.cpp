/*
 * Makes item sprites from numbered prefabs and sets the sizes and the glow of sprites and icons. A
 * size comes either as a size type, which is a factor on the present size, or as a width and
 * height. The creating methods load the prefab and pass it to the matching resize method, and they
 * give null when there is no prefab.
 */
#include <array>

#include "app/ContentsManager.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/pets/PetIcon.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

// 1 for a number that is no size type.
float FactorOf(QFGoodsTypeInstance::ITEM_UISIZE_TYPE sizeType) {
    // The size type is used as an index, so the order here must match the numbers of
    // ITEM_UISIZE_TYPE. Index 9 gives itemScale_XXSmall, and 10 is past the end and gives 1.
    constexpr std::array kFactors{QFGoodsTypeInstance::itemScale_Bubble,  QFGoodsTypeInstance::itemScale_Thumnail,
                                  QFGoodsTypeInstance::itemScale_XSmall,  QFGoodsTypeInstance::itemScale_Small,
                                  QFGoodsTypeInstance::itemScale_Middle,  QFGoodsTypeInstance::itemScale_SmallLarge,
                                  QFGoodsTypeInstance::itemScale_Large,   QFGoodsTypeInstance::itemScale_XLarge,
                                  QFGoodsTypeInstance::itemScale_XXLarge, QFGoodsTypeInstance::itemScale_XXSmall};
    // The cast turns a negative number into a huge one, so the single comparison below rejects
    // both ends.
    const auto index = static_cast<size_t>(sizeType);
    return index < kFactors.size() ? kFactors[index] : 1;
}

// Works on the present size, so repeated calls add up: 100 at a factor of 0.5 becomes 50, then 25.
void Scale(Sprite* sprite, float factor) {
    if (sprite) sprite->SetSize(sprite->Size() * factor);
}

GameObject* NewItemSprite(int32_t number) {
    const auto picture = ContentsManager::Load<Template>(Format("Prefabs/ItemSprites/{0}", number));
    return picture ? &picture->Instantiate() : nullptr;
}

}  // namespace

// --- Item sprites

GameObject* QFGoodsTypeInstance::CreateItemSprite_Custom(QFGoodsType::Type type, float w, float h) {
    // The number of the goods type serves as the number of the prefab.
    return CreateItemSprite_RSCID_Costom(static_cast<int32_t>(type), w, h);
}

GameObject* QFGoodsTypeInstance::CreateItemSprite_ByUISizeType(QFGoodsType::Type type, ITEM_UISIZE_TYPE sizeType) {
    return CreateItemSprite_RSCID_ByUISizeType(static_cast<int32_t>(type), sizeType);
}

GameObject* QFGoodsTypeInstance::CreateItemSprite_RSCID_Costom(int32_t rsc_id, float w, float h) {
    GameObject* itemSprite = NewItemSprite(rsc_id);
    if (itemSprite) ResizeObject_Custom(*itemSprite, w, h);
    return itemSprite;
}

GameObject* QFGoodsTypeInstance::CreateItemSprite_RSCID_ByUISizeType(int32_t rsc_id, ITEM_UISIZE_TYPE sizeType) {
    GameObject* itemSprite = NewItemSprite(rsc_id);
    if (itemSprite) ResizeObject_ByItemSizeType(*itemSprite, sizeType);
    return itemSprite;
}

// --- Sizes and glow

void QFGoodsTypeInstance::ResizeIconType_BySizeType(GameObject& icon, ITEM_UISIZE_TYPE sizeType) {
    auto* picture = icon.FindOptional<Sprite>("Sprite");
    if (!picture) return;
    picture->autoSize = false;
    const float factor = FactorOf(sizeType);
    const Vector2 size = picture->Size() * factor;

    // Hero and pet icons get the scaled size through their own SetSize and are done. For other
    // icons the picture is sized directly, and an ItemIcon is also told the factor. A 100 by 80
    // picture at 0.5 gives 50 by 40 on each path.
    if (auto* hero = icon.GetComponent<UnitIcon>()) return hero->SetSize(size.x, size.y);
    if (auto* pet = icon.GetComponent<PetIcon>()) return pet->SetSize(size.x, size.y);
    picture->SetSize(size);
    if (auto* item = icon.GetComponent<ItemIcon>()) item->MarkSize(factor);
}

void QFGoodsTypeInstance::ResizeObject_ByItemSizeType(GameObject& itemSprite, ITEM_UISIZE_TYPE sizeType) {
    Scale(itemSprite.GetComponent<Sprite>(), FactorOf(sizeType));
    Scale(itemSprite.FindOptional<Sprite>("glow"), FactorOf(sizeType));
}

void QFGoodsTypeInstance::ResizeObject_Custom(GameObject& itemSprite, float w, float h) {
    auto* picture = itemSprite.GetComponent<Sprite>();
    if (!picture) return;
    // The glow keeps its shape and follows the width.
    if (picture->width != 0) Scale(itemSprite.FindOptional<Sprite>("glow"), w / picture->width);
    // Comes after the glow, whose factor needs the old width: from 80 to 120 the glow grows by
    // 1.5. Set earlier, the factor would be 1.
    picture->SetSize(w, h);
}

void QFGoodsTypeInstance::SetGlow(GameObject& icon, bool isGlow) {
    if (GameObject* glow = icon.FindOptional("glow")) glow->SetActive(isGlow);
}

}  // namespace gh
