#include "features/growth/requests/QFReqUnitAwaken.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/requests/GrowthReports.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/GearReplies.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

// None for one whom the player does not have.
std::shared_ptr<QFUnitInstance> ReadHero(JSONRef json) {
    UsedUpHeroes::Remove({json["material_unit_id"].Int64()}, json);
    const auto hero = GearReplies::OwnHero(json["original_unit_id"].Int64());
    if (const JSONRef grown = json["awaken_unit"]; hero && !grown.IsNull()) {
        hero->isAdvanced = CommonPacket::Flag(grown["awaken"]);
        hero->SetLegendAwakendSkill();
    }
    CommonPacket::ReadGoodsState(json);
    return hero;
}

}  // namespace

void QFReqUnitAwaken::MakePacket(JSONObject& json, int64_t target, int64_t material) {
    json.AddField("original_unit_id", target);
    json.AddField("material_unit_id", material);
}

void QFReqUnitAwaken::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const auto hero = ReadHero(json);
    GrowthReports::ReadEvents(json, netResult);
    GearReplies::RunHallAction(hero ? std::any(hero) : std::any());
    if (!hero) return;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO_AWAKEN);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::UNIT_SKILL_POWERUP, 1);
    using enum BeginnerQuest::QUEST_TYPE;
    BeginnerGuideManager::DoQuestOf(*hero, BeginnerQuest::CATEGORY::HeroGrowing,
                                    {ADVANCESKILL_FALCON, ADVANCESKILL_TART});
}

void QFReqUnitAwakenCancel::MakePacket(JSONObject& json, int64_t target, int64_t material) {
    QFReqUnitAwaken::MakePacket(json, target, material);
}

void QFReqUnitAwakenCancel::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto hero = ReadHero(json);
    GearReplies::RunHallAction(hero ? std::any(hero) : std::any());
}

}  // namespace gh
