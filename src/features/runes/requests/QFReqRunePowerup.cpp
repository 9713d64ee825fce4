#include "features/runes/requests/QFReqRunePowerup.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/heroes/UnitManager.h"
#include "features/items/GearReplies.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "net/replies/Gear.h"
#include "net/replies/GoodsState.h"
#include "net/replies/SmallStates.h"
#include "net/replies/StateBlocks.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// What reaching a level has brought stands under the number of the level before it.
std::vector<RunePowerUpPopupState::RunePowerUpInfo> ReadGainedLevels(JSONRef byLevel, int32_t levelBefore) {
    std::vector<RunePowerUpPopupState::RunePowerUpInfo> gained;
    if (byLevel.IsNull()) return gained;
    for (int32_t level = std::max(levelBefore, 0); level < Game::RSC().rune_powerup_level->maxLevel; ++level) {
        if (const JSONRef result = byLevel[std::to_string(level)]; !result.IsNull())
            gained.emplace_back().SetInfo(level + 1, result);
    }
    return gained;
}

// Its options stand for stronger skills now.
void RefreshWearerOf(const QFRuneInstance& rune) {
    for (const auto& [id, hero] : *UnitManager::GetUnitDic(UserStat::MyStat().Userid)) {
        if (hero->GetEquipedRunePosition(&rune) != 0) hero->UpdateAwakendSkill();
    }
}

}  // namespace

void QFReqRunePowerup::MakePacket(JSONObject& json, int64_t runeId, const std::vector<int64_t>& materialIds,
                                  int32_t stoneChecked) {
    json.AddField("original_rune_id", runeId);
    json.AddField("material_rune_id_list", materialIds);
    json.AddField("stone_checked", stoneChecked);
}

void QFReqRunePowerup::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    CommonPacket::ReadGoodsState(json);
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit_changed"]);
    CommonPacket::ParserSub__delete_sub_rune_list(json["material_rune_id_list"]);
    const StateBlock flora[] = {
        InPlaceOf<QFReqEventFloraGiftState>("req_event_flora_gift", QFReqEventFloraGiftState::ReqEventFloraGiftState)};
    ReadStateBlocks(flora, json, netResult);

    const int64_t runeId = json["original_rune_id"].Int64();
    auto rune = runeId > 0 ? RuneManager::GetRune(runeId, UserStat::MyStat().Userid) : nullptr;
    if (!rune || json["powerup_rune"].IsNull()) return;

    const auto before = std::make_shared<QFRuneInstance>();
    rune->Copy(*before);
    CommonPacket::ParserSub__Rune(json["powerup_rune"], rune);
    RefreshWearerOf(*rune);
    const auto levels = ReadGainedLevels(json["combine_state_list"], before->powerup_lv);
    if (Game::IsStackedSubGameState(RunePowerUpPopupState::kId))
        Game::Popup<RunePowerUpPopupState>().StartPowerUpAniAndEffect(before, levels);

    GearReplies::TellChanged(rune.get());
    GearReplies::TellListChanged();
}

}  // namespace gh
