#include "battle/result/RewardReports.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "core/SaturatingAdd.h"
#include "data/schema/DungeonRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh::RewardReports {

namespace {

using Drop = BattleLoot::DROP_TYPE;
using Purpose = Achievement::PURPOSE_TYPE;
using Quest = GuideQuest::QUEST_TYPE;
using Mission = QFGuild::MISSION_TYPE;
using Detail = QFGuild::CONDITION_TYPE;
using BattleType = QFGuild::BATTLE_TYPE_VALUE;

constexpr int32_t kBonusMonsterLevel = 30;

void ReportEquipment(QFEquipmentInstance& piece, BattleType battle) {
    GuildMissionManager::ReportDeed(Mission::GET_EQUIPMENT, {piece, {Detail::BATTLE_TYPE, battle}});
    ReportRarity(piece);
}

void ReportGoods(BattleType battle, QFGoodsType::Type type, int32_t amount) {
    GuildMissionManager::ReportDeed(
        Mission::DUNGEON_CLEAR,
        {{Detail::BATTLE_TYPE, battle}, {Detail::GOODS_GAIN_TYPE, type}, {Detail::GOODS_GAIN_AMOUNT, amount}});
}

}  // namespace

bool ReportStoryDrop(const BattleResultReward::reward_item& reward) {
    const int64_t player = UserStat::MyStat().Userid;
    if (reward.type == Drop::UNIT) {
        const auto hero = UnitManager::GetUnit(reward.id, player);
        if (!hero) return false;
        if (hero->lv == kBonusMonsterLevel || hero->Purpose() == Unit::PurposeType::STRENGTHEN_MONSTER)
            AchievementManager::DoAchievement(Purpose::GOT_BONUS_MONSTER, 1);
        GuildMissionManager::ReportDeed(Mission::GET_HERO, {*hero, {Detail::BATTLE_TYPE, BattleType::NORMAL_DUNGEON}});
    } else if (reward.type == Drop::JEWEL) {
        const auto jewel = JewelManager::GetJewel(reward.id, player);
        if (!jewel) return false;
        AchievementManager::DoAchievement(Purpose::EARNING_DROP_JEWEL_FOR_BATTLE, 1);
        GuildMissionManager::ReportDeed(Mission::GET_JEWEL,
                                        {*jewel, {Detail::BATTLE_TYPE, BattleType::NORMAL_DUNGEON}});
    } else if (reward.type == Drop::EQUIPMENT) {
        const auto piece = EquipmentManager::GetEquipment(reward.id, player);
        if (!piece) return false;
        AchievementManager::DoAchievement(Purpose::EARNING_DROP_EQUIPMENT_FOR_BATTLE, 1);
        ReportEquipment(*piece, BattleType::NORMAL_DUNGEON);
    }
    return true;
}

void ReportWorldBossBox(Rewards rewards) {
    int32_t gold = 0;
    for (const auto& reward : rewards) {
        if (const auto piece = reward.FindEquipment()) {
            ReportEquipment(*piece, BattleType::BOSS_RAID);
        } else if (reward.type == Drop::GOLD_BOX) {
            gold = SaturatingAdd(gold, reward.count);
            ReportGoods(BattleType::BOSS_RAID, QFGoodsType::Type::GOLD, gold);
        }
    }
}

void ReportFarmingBox(Rewards rewards) {
    for (const auto& reward : rewards) {
        if (const auto piece = reward.FindEquipment()) {
            ReportEquipment(*piece, BattleType::EQUIPMENT_DUNGEON);
            if (RowOf(*piece).equipment_quality > 1)
                GuideQuestManager::DoQuest(Quest::GOT_LEVEL2_EQUIPMENT_AT_EQUIP_DUNGEON, 1);
        } else if (const auto jewel = reward.FindJewel()) {
            GuildMissionManager::ReportDeed(Mission::GET_JEWEL,
                                            {*jewel, {Detail::BATTLE_TYPE, BattleType::JEWEL_DUNGEON}});
            if (jewel->powerup_lv > 1) GuideQuestManager::DoQuest(Quest::GOT_LEVEL2_JEWEL_AT_JEWEL_DUNGEON, 1);
        } else if (reward.type == Drop::PET_POINT) {
            ReportGoods(BattleType{static_cast<int32_t>(Battle::Category()) + 1}, QFGoodsType::Type::PET_POINT,
                        reward.count);
        } else if (reward.type == Drop::PET_TICKET && Battle::Category() == DUNGEON_CATEGORY::PET) {
            AchievementManager::DoAchievement(Purpose::COLLECT_PET_TICKET, 1);
        }
    }
}

void ReportRarity(const QFEquipmentInstance& piece) {
    using enum Equipment::EQUIPMENT_RARITY;
    const Equipment* row = piece.RSC();
    if (row && row->Rarity() == LEGEND) AchievementManager::DoAchievement(Purpose::GET_LEGEND_EQUIPMENT_COUNT, 1);
    if (row && row->Rarity() == GOD) AchievementManager::DoAchievement(Purpose::GET_GOD_EQUIPMENT_COUNT, 1);
}

}  // namespace gh::RewardReports
