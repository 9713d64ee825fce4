#include "features/runes/requests/QFReqUnitRuneSpaceOpen.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/items/GearReplies.h"
#include "features/runes/screens/RuneSpaceOpenPopupState.h"
#include "lobby/VillageUnitManager.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"

namespace gh {

void QFReqUnitRuneSpaceOpen::MakePacket(JSONObject& json, int64_t unitId, const std::vector<int64_t>& materialUnitIds) {
    json.AddField("original_unit_id", unitId);
    json.AddField("material_unit_id", materialUnitIds);
}

void QFReqUnitRuneSpaceOpen::ReceivePacket(JSONRef json, QFNetResult&) {
    const bool isOpen = json["is_open"].Bool();
    if (const JSONRef record = json["original_unit"]; !record.IsNull()) {
        if (const auto hero = GearReplies::OwnHero(record["unit_id"].Int64())) hero->RuneSpaces().SetJsonToData(record);
    }

    std::vector<int32_t> sacrificedKinds;
    for (const int64_t id : CommonPacket::Ids(json["material_unit_id"])) {
        if (const auto hero = GearReplies::OwnHero(id)) sacrificedKinds.push_back(hero->rsc_id);
        UsedUpHeroes::RemoveWithGear(id);
    }

    // One of them may have stood in the village.
    if (Game::GameState == Game::PLAY_STATE) VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
    if (Game::IsStackedSubGameState(RuneSpaceOpenPopupState::kId))
        Game::Popup<RuneSpaceOpenPopupState>().SetUnitOpen(isOpen, sacrificedKinds);
}

}  // namespace gh
