#include "features/growth/requests/QFReqUnitAdvancesStepUp.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/heroes/UnitManager.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/QFNetResult.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Heroes.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Before the last step the server says false in the hero's place.
std::shared_ptr<QFUnitInstance> ReadNewHero(JSONRef json) {
    if (!json->IsObject()) return nullptr;
    const auto hero =
        CommonPacket::ReadNew(CommonPacket::ParserSub__unit_instance, json, CommonPacket::GearSources::OfPlayer());
    UnitManager::AddUnit(hero, UserStat::MyStat().Userid);
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::SUMMON_ADVANCE_UNIT, 1);
    CommonPacket::CollectNewUnit(hero);
    return hero;
}

}  // namespace

void QFReqUnitAdvancesStepUp::MakePacket(JSONObject& json, int32_t advancedHeroRscId, int64_t usedUpHero) {
    json.AddField("rsc_id", advancedHeroRscId);
    json.AddField("unit_id_material", usedUpHero);
}

void QFReqUnitAdvancesStepUp::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    CommonPacket::ReadGoodsState(json);
    Game::advancesConditionDB().SetJsonToConditionData(json["unit_advances_data"]);
    UserStat::MyStat().advances_soul_info->SetJsonToData(json["unit_advances_soul_list"]);
    for (const int64_t id : CommonPacket::Ids(json["delete_unit_id_list"])) UsedUpHeroes::Remove(id);
    UsedUpHeroes::RemoveGear(json);
    const auto hero = ReadNewHero(json["unit_advances_new"]);
    Game::Popup<StoreHousePopupState>().AdvancesUnitStepUp(netResult.RequestJSONData()["reqdata"]["rsc_id"].Int32(),
                                                           hero);
}

}  // namespace gh
