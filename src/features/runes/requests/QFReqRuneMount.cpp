#include "features/runes/requests/QFReqRuneMount.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/items/GearReplies.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

void QFReqRuneMount::MakePacket(JSONObject& json, int64_t unitId, int64_t runeId) {
    json.AddField("unit_id", unitId);
    json.AddField("rune_id", runeId);
}

void QFReqRuneMount::ReceivePacket(JSONRef json, QFNetResult&) {
    const int64_t runeId = json["rune_id"].Int64();
    const auto rune = RuneManager::GetRune(runeId, kAnyOwner);
    if (const auto hero = GearReplies::OwnHero(json["unit_id"].Int64())) {
        hero->RuneSpaces().EquipRuneId(UnitRuneSpace::InfoOfPosition(json["rune_space"].Int32()), runeId);
        hero->SetEquipedRunes(RuneManager::GetRuneDic(UserStat::MyStat().Userid));
    }
    CommonPacket::ParserSub__delete_sub_rune_list(json["delete_rune_list"]);
    GearReplies::TellMounted(true, rune.get());
}

}  // namespace gh
