#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/QFGoodsType.h"

namespace gh {

class GameObject;

// One drop that an enemy carries. The server decides them before the battle.
struct BattleLoot {
    enum class DROP_TYPE : int32_t {
        UNIT = 1,
        EQUIPMENT = 2,
        JEWEL = 3,
        UNIT_FRAGMENT = 4,
        GOLD_BOX = 5,
        ENERGY_BOX = 6,
        BP_BOX = 7,
        FP_BOX = 8,
        CRYSTAL_BOX = 9,
        UNIT_TICKET = 10,
        EQUIPMENT_TICKET = 11,
        JEWEL_TICKET = 12,
        UNIT_TICKET_FRAGMENT = 13,
        QUAD_CORE = 14,
        PENTA_CORE = 15,
        HEXA_CORE = 16,
        MYTH_CORE = 17,
        POWERUP_STONE = 18,
        BLESSED_POWERUP_STONE = 19,
        PET_POINT = 20,
        PET_TICKET = 21,
        HATCHING_STONE = 22,
        COSTUME_POINT = 23,
        MYTHOLOGY_EFARMING_POINT = 24,
        UNIT_ADVANCES_SOUL = 25,
        RUNE = 26,
        EQUIPMENT_POWERUP_TICKET = 27,
        POWERUP_STONE_BREAKOUT = 28,
        NONE = 29,
    };

    bool isLooted = false;
    int64_t unitid = 0;  // Of the enemy.
    DROP_TYPE type = DROP_TYPE::NONE;
    int32_t rsc_id = 0;
    int32_t bonus_num = 0;
    int32_t wave_num = 0;
    int32_t count = 0;
    int32_t bonus_clear_value = 0;  // The turns that a bonus monster had left.

    void SetIsLooted(bool looted);  // What is looted takes the next free place on the HUD.

    static QFGoodsType::Type GetGoodsType(DROP_TYPE type);

    // --- Its icon; none for a type that has none.
    static constexpr std::string_view STR_SPRITE = "sprite";
    GameObject* CreateSpriteForUI() const;
    GameObject* CreateSpriteForBattle() const;  // Hidden until its carrier falls.
    GameObject* CreateSprite(float w, float h, int layer, bool bHide) const;

    // A bag with the amount on it, which must be 1 or more.
    static GameObject& CreateGoldBoxSprite(int32_t amount, float w, float h, std::string_view layer, bool bHide);
    static constexpr auto CreateEnergyBoxSprite = CreateGoldBoxSprite, CreateCrystalBoxSprite = CreateGoldBoxSprite;
};

}  // namespace gh
