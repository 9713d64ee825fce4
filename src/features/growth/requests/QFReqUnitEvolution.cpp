#include "features/growth/requests/QFReqUnitEvolution.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/requests/GrowthReports.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearReplies.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Heroes.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace evolution {

using Hero = std::shared_ptr<QFUnitInstance>;

Hero ReadGrownHero(JSONRef json) {
    const auto hero =
        CommonPacket::ReadNew(CommonPacket::ParserSub__unit_instance, json, CommonPacket::GearSources::OfPlayer());
    UnitManager::AddUnit(hero, UserStat::MyStat().Userid);
    CommonPacket::CollectNewUnit(hero);
    return hero;
}

void Report(GachaType type, const Hero& hero) {
    constexpr int32_t kHighestGrade = 6;
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::UNIT_COMBINE_COMPLETE, 1);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::UNIT_EVOLUTION, 1);
    if (hero->quality_now == kHighestGrade)
        GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::EVOLUTION_FOR_6STAR_UNIT, 1);
    if (type == GachaType::RandomMix) {
        GuildMissionManager::ReportDeed(
            QFGuild::MISSION_TYPE::GET_HERO,
            {*hero, {QFGuild::CONDITION_TYPE::MENU_INDEX, QFGuild::MENU_INDEX_VALUE::HERO_RANDOM_EVOLVE}});
    } else {
        using enum BeginnerQuest::CATEGORY;
        using enum BeginnerQuest::QUEST_TYPE;
        if (hero->quality_now >= 6) BeginnerGuideManager::DoQuestOf(*hero, HeroGrowing, {EVOLVE_TART_6STAR});
        if (hero->quality_now >= 5) BeginnerGuideManager::DoQuestOf(*hero, EquipmentDungeon, {EVOLVE_LAVAGT_5STAR});
    }
}

void KeepForChat(GachaType type, const Hero& hero) {
    using enum QFChatUI::GotType;
    if (QFChatUI* chat = QFChatUI::IsbNotificationUnit(*hero) ? QFChatUI::Instance() : nullptr)
        chat->RegistNotify(hero, type == GachaType::RandomMix ? Combine : FixedCombine);
}

}  // namespace evolution
}  // namespace

void QFReqUnitEvolution::MakePacket(JSONObject& json, GachaType type, int32_t nextQuality, int64_t target,
                                    int64_t material) {
    json.AddField("type", static_cast<int32_t>(type));
    json.AddField("next_quality", nextQuality);
    json.AddField("is_tutorial", TutorialManager::PlayingProcess(TutorialType::UnitMixRandom) != nullptr);
    json.AddField("original_unit_id", target);
    json.AddField("material_unit_id", material);
}

void QFReqUnitEvolution::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const auto type = json["type"].Enum<GachaType>();
    const bool isMix = type == GachaType::Mix || type == GachaType::RandomMix;
    if (type == GachaType::RandomMix) UsedUpHeroes::Remove(json["original_unit_id"].Int64());
    if (isMix) UsedUpHeroes::Remove(json["material_unit_id"].Int64());
    UsedUpHeroes::RemoveGear(json);

    const auto hero = evolution::ReadGrownHero(json["gacha_unit"]);
    if (isMix) {
        if (Game::IsStackedSubGameState(HeroPubUIPopupState::kId))
            Game::Popup<HeroPubUIPopupState>().SetSelectedUnit(hero);
        GearReplies::RunHallAction(hero);
        evolution::Report(type, hero);
        evolution::KeepForChat(type, hero);
    }
    CommonPacket::ReadGoodsState(json);
    GrowthReports::ReadEvents(json, netResult);
}

}  // namespace gh
