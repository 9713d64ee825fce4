#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "data/schema/QFGoodsType.h"

namespace gh {

class GameObject;
class JSONRef;
class QFElementSO;

// One reward, price or attachment; and how every screen names, counts and pictures goods.
class QFGoodsTypeInstance {
public:
    enum class AMOUNT_DISPLAY_TYPE { MUL_AMOUNT, AMOUNT, NAME_MUL_AMOUNT, PLUS_AMOUNT, MINUS_AMOUNT, NAME };

    enum class ITEM_UISIZE_TYPE {
        ITEM_UISIZE_TYPE_BUBBLE,
        ITEM_UISIZE_TYPE_THUMBNAIL,
        ITEM_UISIZE_TYPE_XSMALL,
        ITEM_UISIZE_TYPE_SMALL,
        ITEM_UISIZE_TYPE_MIDDLE,
        ITEM_UISIZE_TYPE_SMALLLARGE,
        ITEM_UISIZE_TYPE_LARGE,
        ITEM_UISIZE_TYPE_XLARGE,
        ITEM_UISIZE_TYPE_XXLARGE,
        ITEM_UISIZE_TYPE_XXSMALL,
    };
    using enum ITEM_UISIZE_TYPE;

    static constexpr float itemScale_Bubble = 0.9f, itemScale_Thumnail = 0.44f, itemScale_XSmall = 0.55f,
                           itemScale_Small = 0.7f, itemScale_Middle = 1.04f, itemScale_SmallLarge = 1.1f,
                           itemScale_Large = 1.38f, itemScale_XLarge = 1.8f, itemScale_XXLarge = 1.95f,
                           itemScale_XXSmall = 0.3f;

    QFGoodsTypeInstance() = default;
    QFGoodsTypeInstance(QFGoodsType::Type type, int32_t qty, int32_t rsc_id = 0, int64_t element_id = 0)
        : GoodsType(type), GoodsQty(qty), GoodsRSCID(rsc_id), GoodsID(element_id) {}

    QFGoodsType::Type GoodsType = QFGoodsType::Type::NONE;
    int32_t GoodsQty = 0;
    int32_t GoodsRSCID = 0;                     // 0 for currencies and points.
    int64_t GoodsID = 0;                        // Of an owned thing; -1 when a reply names none.
    std::shared_ptr<QFElementSO> GoodsElement;  // The owned thing itself, or none.

    // --- Owned things (GoodsElements.cpp)

    // The ticket, hero, equipment or jewel of a reply entry; none for other goods. It is added to no store.
    static std::shared_ptr<QFElementSO> CreateInstanceByJSON(QFGoodsType::Type type, JSONRef json);

    // --- Amounts (GoodsAmounts.cpp)

    // How much the player has; none for goods that are no amount, such as heroes.
    static std::optional<int32_t> OwnedAmount(QFGoodsType::Type type, int32_t rsc_id = 0);

    // --- Texts (GoodsTexts.cpp). Goods without a text, and ids without a row, give the empty text.

    static std::string GetGoodsName(QFGoodsType::Type type, int32_t rsc_id);
    static std::string GetGoodsAmountDisplay(AMOUNT_DISPLAY_TYPE amountType, double amount,
                                             QFGoodsType::Type productType = QFGoodsType::Type::NONE,
                                             int32_t rsc_id = 0);
    static std::string GetCountedName(QFGoodsType::Type type, double amount, int32_t rsc_id = 0);  // "Crystal x5"
    static std::string GetItemSummary(QFGoodsType::Type type, int32_t rsc_id, bool iscustom = false);

    // --- Icons (GoodsIcons.cpp, GoodsIconSizes.cpp): new root objects for the caller to place, or none.

    // The width and height count when both are given, else the size type.
    static GameObject* CreateGoodsIconSprite(QFGoodsType::Type type, ITEM_UISIZE_TYPE size_type, int32_t rsc_id = 0,
                                             float icon_w = 0, float icon_h = 0, bool isGlow = false,
                                             bool isCustom = false);
    static GameObject* CreateItemSprite_Custom(QFGoodsType::Type type, float w, float h);
    static GameObject* CreateItemSprite_ByUISizeType(QFGoodsType::Type type, ITEM_UISIZE_TYPE sizeType);
    static GameObject* CreateItemSprite_RSCID_Costom(int32_t rsc_id, float w, float h);
    static GameObject* CreateItemSprite_RSCID_ByUISizeType(int32_t rsc_id, ITEM_UISIZE_TYPE sizeType);

    static void ResizeIconType_BySizeType(GameObject& icon, ITEM_UISIZE_TYPE sizeType);
    static void ResizeObject_ByItemSizeType(GameObject& itemSprite, ITEM_UISIZE_TYPE sizeType);
    static void ResizeObject_Custom(GameObject& itemSprite, float w, float h);
    static void SetGlow(GameObject& icon, bool isGlow);
};

}  // namespace gh
