/*
 * Answers how many of a goods type the local player holds. Types that are counted per static id go
 * through a switch, and types with one counter go through a table of UserStat getters. A type in
 * neither gives no amount at all.
 */
#include <map>

#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

std::optional<int32_t> QFGoodsTypeInstance::OwnedAmount(QFGoodsType::Type type, int32_t rsc_id) {
    using enum QFGoodsType::Type;
    // Holds pointers to getters and no amounts, so it can be built once on the first call while
    // each call still reads the current counter.
    static const std::map<QFGoodsType::Type, int32_t (UserStat::*)() const> amounts{
        {CRYSTAL, &UserStat::Crystal},
        {GOLD, &UserStat::Gold},
        {ACTION_POINT, &UserStat::Energy},
        {BATTLE_POINT, &UserStat::BP},
        {FRIEND_POINT, &UserStat::FriendshipPoint},
        {HONORS_POINT, &UserStat::HonorPoint},
        {DIAMOND, &UserStat::Diamond},
        {GUILD_POINT, &UserStat::GuildPoint},
        {FARMING_POINT, &UserStat::FarmingP},
        {PET_POINT, &UserStat::PetP},
        {CORE_QUAD, &UserStat::CoreQuad},
        {CORE_PENTA, &UserStat::CorePenta},
        {CORE_HEXA, &UserStat::CoreHexa},
        {CORE_MYTH, &UserStat::CoreMyth},
        {COSTUME_POINT, &UserStat::CostumePoint},
        {AUTO_PLAY, &UserStat::AutoPlayP},
        {POWERUP_STONE, &UserStat::EquipPowerupStone},
        {BLESSED_POWERUP_STONE, &UserStat::BlessedEquipPowerupStone},
        {HATCHING_STONE, &UserStat::HatchingStone},
        {MYTHOLOGY_EQUIPMENT_FARMING, &UserStat::MythorogyEfarmingP},
        {GACHA_POINT_ADVANCES, &UserStat::Gacha_Unit_Advance},
        {ADVANCES_FARMING, &UserStat::UnitAdvanceFarmingP},
        {ACHIEVEMENT_POINT, &UserStat::AchievementPoint},
        {CARD_CORE, &UserStat::CardCore},
        {CARD_RESTOR_KIT, &UserStat::CardRepair},
    };
    UserStat& player = UserStat::MyStat();
    // These types need rsc_id as well, so they cannot stand in the table, whose getters take no
    // argument.
    switch (type) {
        case UNIT_FRAGMENT:
        case UNIT_TICKET_FRAGMENT: return player.GetFragment(type, rsc_id);
        case POWERUP_STONE_BREAKOUT:
        case EQUIPMENT_POWERUP_TICKET:
        case ADVANCES_SOUL_BOX:
        case CARD_INSTANT:
        case GACHA_POINT: return player.GetStateResourceCount(type, rsc_id);
        default: break;
    }
    const auto found = amounts.find(type);
    // Not the same as 0: GOLD with an empty counter gives 0, while UNIT_APPOINT, which has no
    // entry, gives nullopt.
    if (found == amounts.end()) return std::nullopt;
    return (player.*found->second)();
}

}  // namespace gh
