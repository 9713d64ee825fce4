#include "features/growth/UsedUpHeroes.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/words/Says.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh::UsedUpHeroes {

void TellOfParty(const QFUnitInstance& hero) {
    if (hero.IsPartyMember())
        GameUI::ToastPopupMessege(LocalizedText::Get("Common_FightsInParty", hero.Row().field_name));
}

std::string NameOf(const QFUnitInstance& hero) {
    return Format("{0} Lv.{1}", hero.Row().field_name, hero.lv);
}

void NameIn(GameObject& text, const QFUnitInstance& hero) {
    Says::On(text, "{0} " + LocalizedText::Get("SkillPowerupTapPanel_UsedUp", NameOf(hero)));
}

void Remove(std::initializer_list<int64_t> heroes, JSONRef reply) {
    for (const int64_t hero : heroes) Remove(hero);
    RemoveGear(reply);
}

void Remove(int64_t id) {
    const auto hero = id > 0 ? UnitManager::GetUnit(id, UserStat::MyStat().Userid) : nullptr;
    if (!hero) return;
    for (const auto& rune : hero->equipedRuneList) {
        if (rune) RuneManager::RemoveRune(rune->id);
    }
    if (hero->equiped_card) CardManager::RemoveCard(hero->equiped_card->id);
    UnitManager::RemoveUnit(id);
}

void RemoveGear(JSONRef reply) {
    CommonPacket::ParserSub__delete_sub_equipment_list(reply["delete_equipment_list"]);
    CommonPacket::ParserSub__delete_sub_jewel_list(reply["delete_jewel_list"]);
}

void RemoveWithGear(int64_t id) {
    const auto hero = UnitManager::GetUnit(id, UserStat::MyStat().Userid);
    if (!hero) return;
    for (const auto& piece : {hero->equiped_weapon, hero->equiped_armor, hero->equiped_accessory}) {
        if (!piece) continue;
        for (const Socket& socket : piece->jewel_socket) {
            if (socket.jewel) JewelManager::RemoveJewel(socket.jewel->id);
        }
        EquipmentManager::RemoveEquipment(piece->id);
    }
    Remove(id);
}

}  // namespace gh::UsedUpHeroes
