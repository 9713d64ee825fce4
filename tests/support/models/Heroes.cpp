/*
 * Tells the growth and the outfit of each hero the player has. ById goes through the player's unit
 * dictionary and has TellHero describe one hero at a time. Weapon, armor, accessory, card, costume
 * and runes are given as ids alone; what the gear itself is like belongs to the gear model.
 */
#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/runes/QFRuneInstance.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellHero(const QFUnitInstance& hero) {
    auto runes = JSONObject::Array();
    for (const auto& rune : hero.equipedRuneList) {
        // Empty places are passed over, so the array tells which runes are worn and in what order,
        // but not in which place: rune 5, nothing, rune 8 gives [5, 8].
        if (rune) runes.Add(rune->id);
    }
    // clang-format off
    return JSONObject::Object({
        {"row", hero.rsc_id}, {"grade", hero.quality_now}, {"exp", hero.exp}, {"level", hero.lv},
        {"highest level", hero.max_lv}, {"power-up", hero.powerup_lv}, {"bonus rate", hero.powerup_bonus_rate},
        {"breakouts", hero.Breakout_Cnt()}, {"bless", hero.Bless_Cnt()}, {"active bless", hero.Bless_Active_Cnt()},
        {"skill rates", JSONObject::Array({hero.Extra_Skill1_Rate(), hero.Extra_Skill2_Rate()})},
        {"advanced", hero.isAdvanced}, {"locked", hero.isLock},
        {"weapon", IdOf(hero.equiped_weapon)}, {"armor", IdOf(hero.equiped_armor)},
        {"accessory", IdOf(hero.equiped_accessory)}, {"card", IdOf(hero.equiped_card)},
        {"costume", IdOf(hero.costume)}, {"runes", runes}});
    // clang-format on
}

const ClientModel heroes("heroes", [] { return ById(UnitManager::GetUnitDic(UserStat::MyStat().Userid), TellHero); });

}  // namespace
}  // namespace gh
