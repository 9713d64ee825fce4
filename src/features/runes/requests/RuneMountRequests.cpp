#include "features/runes/requests/RuneMountRequests.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/items/GearReplies.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"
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

void QFReqRuneUnmount::MakePacket(JSONObject& json, int64_t unitId, int32_t position) {
    json.AddField("unit_id", unitId);
    json.AddField("rune_space", position);
}

void QFReqRuneUnmount::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto hero = GearReplies::OwnHero(json["unit_id"].Int64());
    if (!hero) return;
    const int64_t runeId = json["rune_id"].Int64();
    const QFRuneSpace* space =
        hero->RuneSpaces().GetRuneSpaceByInfo(UnitRuneSpace::InfoOfPosition(json["rune_space"].Int32()));
    if (!space || space->RuneId != runeId) return;

    hero->RuneSpaces().UnEquipRuneId(runeId);
    hero->SetEquipedRunes(RuneManager::GetRuneDic(UserStat::MyStat().Userid));
    CommonPacket::ReadGoodsState(json);
    GearReplies::TellMounted(false, RuneManager::GetRune(runeId, kAnyOwner).get());
}

}  // namespace gh
