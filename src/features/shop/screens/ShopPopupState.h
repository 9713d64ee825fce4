#pragma once

#include <cstdint>

#include "features/shop/screens/PurchasePopup.h"

namespace gh {

struct Shop;

// Asks before something is bought. Whoever opens it has checked the player's goods and room.
class ShopPopupState : public PurchasePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_POPUP;

    // Chooses the question, and how the offer is bought.
    enum class SHOP_BUY_TYPE : int32_t {
        NONE = -1,
        FRIEND_GACHA_FREE = 0,
        FRIEND_GACHA_PAID = 1,
        RARE_GACHA_FREE = 2,
        RARE_GACHA_PAID = 3,
        LIGHT_DARK_GACHA_PAID = 6,
        LEGENDARY_HERO_DIAMOND_PAID = 7,
        TRANSMATER_UNIT_PAID = 8,
        LEGENDARY_TRANSMATER_UNIT_PAID = 9,
        SKILL_POWERUP_UNIT_PAID = 10,
        DARK_DEVIL_UNIT_PAID = 11,
        EQUIP_GACHA_PAID = 12,
        RARE_GACHA_CASH = 13,
        JEWEL_TICKET_PAID = 16,
        NORMAL_ITEM = 17,
        DARK_DEVIL5_UNIT_PAID = 19,
        PRMIUM_LIGHT_DARK_DIAMOND_PAID = 20,
        EQUIP_6_6_GACHA_PAID = 21,
        DAILY_GOODS = 22,
        JEWEL_GACHA_PAID = 23,
        JEWEL_6_GACHA_PAID = 24,
        LEGEND_JEWEL_GACHA_PAID = 25,
        PET_NORMAL = 26,
        PET_RARE_PET_POINT = 27,
        PET_RARE_CRYSTAL = 28,
        PET_LEGEND_GACHA_POINT = 30,
        COSTUME_POINT = 31,
        COSTUME_POINT_PACKAGE = 32,
        BOOSTER_PAID = 33,
        SKILL_ENHANCE_UNIT_PAID = 34,
        GOD_UNIT_TICKET_FRAGMENT = 35,
        EVENT_LEGEND_UNIT_GACHA = 36,
        EVENT_LEGEND_PET = 37,
    };

    static void OpenPopup(const Shop* goods, SHOP_BUY_TYPE buyType);
    // For one more summon by the hero ticket, or by the fragments, that ClassUpUIPopupState::oneMore tells of.
    static void OpenPopup(QFGoodsType::Type type, int32_t rscId);
    static void RebuyPetTicket(const Shop& goods);  // The same egg again, without a question.
};

}  // namespace gh
