#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "core/QFDictionary.h"
#include "data/GeneralData.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;
using enum Achievement::PURPOSE_TYPE;

// --- What the player has

template <DungeonDifficult difficulty>
int32_t HasClearedArea() {
    const Dungeon* last =
        DungeonDB::Instance().dungeonSet.GetDungeon(StoryPlace{difficulty, StoryPlace::kLastNumber}.Id());
    return last && last->ClearDungeon() ? 1 : 0;
}

template <int level>
int32_t HasAllStars() {
    return DungeonDB::Instance().dungeonSet.GetNotPerfectClearDungeon(level) ? 0 : 1;
}

bool HasCollected(auto matches) {
    return std::ranges::any_of(GeneralData::GetGeneralData().CollectedRscIDs, [&](int32_t id) {
        const Unit* row = UnitSys::GetRSC(id);
        return row && matches(*row);
    });
}

bool IsLegend(const Unit& row) {
    return row.Purpose() == Unit::PurposeType::HERO_LEGEND;
}

// Legends rise to higher grades than that of their rows.
int32_t GradeOf(const Unit& row) {
    if (!IsLegend(row)) return row.quality;
    const auto own = UnitManager::GetUnitByRSC(row.unit_rsc_id);
    return own ? own->quality_now : 0;
}

template <int32_t grade>
int32_t HasCollectedGrade() {
    return HasCollected([](const Unit& row) { return GradeOf(row) == grade; }) ? 1 : 0;
}

template <Unit::AttributeType attribute>
int32_t CollectedHeroes() {
    return GeneralData::GetGeneralData().GetCollectionCountByAttribute(attribute);
}

template <Equipment::EQUIPMENT_TYPE type, int32_t level>
int32_t HasPoweredUp() {
    const auto* pieces = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    return pieces && std::ranges::any_of(*pieces, [](const auto& entry) {
               const Equipment* row = FindGoodsRow(&GhRSC::equipment, entry.Value->rsc_id);
               return row && row->Type() == type && entry.Value->powerup_lv >= level;
           });
}

int32_t ArtifactsAtTheirHighest() {
    constexpr int kLastCounted = 24;
    return static_cast<int32_t>(std::ranges::count_if(Game::RSC().artifact->tDic, [](const auto& entry) {
        const auto& [type, row] = entry;
        return type <= Artifact::ArtifactType{kLastCounted} &&
               Game::artifact().GetCurrentArtifactLevel(type) >= row.GetLevelMax();
    }));
}

// --- How it is reported

struct Known {
    Purpose purpose;
    int32_t (*owned)();
    enum { Once, AsSum, OneByOne } reported = Once;
};

constexpr Known kKnownDeeds[] = {
    {NORMAL_AREA_ALL_CLEAR, HasClearedArea<DungeonDifficult::Normal>},
    {HARD_AREA_ALL_CLEAR, HasClearedArea<DungeonDifficult::Hard>},
    {HELL_AREA_ALL_CLEAR, HasClearedArea<DungeonDifficult::Hell>},
    {NORMAL_AREA_ALL_PERFECT_CLEAR, HasAllStars<1>},
    {HARD_AREA_ALL_PERFECT_CLEAR, HasAllStars<2>},
    {HELL_AREA_ALL_PERFECT_CLEAR, HasAllStars<3>},
    {EARNING_4STAR_HERO, HasCollectedGrade<4>},
    {EARNING_5STAR_HERO, HasCollectedGrade<5>},
    {EARNING_6STAR_HERO, HasCollectedGrade<6>},
    {EARNING_7STAR_HERO, [] { return HasCollected(IsLegend) ? 1 : 0; }},
    {COLLECT_FIRE_HERO, CollectedHeroes<Unit::AttributeType::FIRE>, Known::AsSum},
    {COLLECT_WATER_HERO, CollectedHeroes<Unit::AttributeType::WATER>, Known::AsSum},
    {COLLECT_WOOD_HERO, CollectedHeroes<Unit::AttributeType::WOOD>, Known::AsSum},
    {COLLECT_LIGHT_HERO, CollectedHeroes<Unit::AttributeType::LIGHT>, Known::AsSum},
    {COLLECT_DARK_HERO, CollectedHeroes<Unit::AttributeType::DARK>, Known::AsSum},
    {WEAPON_POWERUP_LEVEL5, HasPoweredUp<Equipment::EQUIPMENT_TYPE::WEAPON, 5>},
    {WEAPON_POWERUP_LEVEL10, HasPoweredUp<Equipment::EQUIPMENT_TYPE::WEAPON, 10>},
    {ARMOR_POWERUP_LEVEL5, HasPoweredUp<Equipment::EQUIPMENT_TYPE::ARMOR, 5>},
    {ARMOR_POWERUP_LEVEL10, HasPoweredUp<Equipment::EQUIPMENT_TYPE::ARMOR, 10>},
    {ACCESSORY_POWERUP_LEVEL5, HasPoweredUp<Equipment::EQUIPMENT_TYPE::ACCESSORY, 5>},
    {ACCESSORY_POWERUP_LEVEL10, HasPoweredUp<Equipment::EQUIPMENT_TYPE::ACCESSORY, 10>},
    {ACHIEVE_ACHIEVEMNTPOINT, [] { return UserStat::MyStat().AchievementPoint(); }, Known::AsSum},
    {ACHIEVE_USER_LEVEL, [] { return UserStat::MyStat().Level(); }, Known::OneByOne},
    {MAX_ARTIFACT_COUNT, ArtifactsAtTheirHighest, Known::OneByOne},
    {COLLECT_PET, [] { return Game::petManager().GetOwnPetCountByRarity(QFPetEnum::PET_RARITY::ALL); },
     Known::OneByOne},
};

void ReportMissing(const Known& known, int32_t counted) {
    const int32_t missing = known.owned() - std::max(counted, 0);
    if (missing <= 0) return;
    const bool isSum = known.reported == Known::AsSum;
    for (int32_t i = 0; i < (known.reported == Known::OneByOne ? missing : 1); ++i)
        AchievementManager::DoAchievement(known.purpose, isSum ? missing : 1);
}

}  // namespace

// Of a chain, the last step alone tells how much is missing.
void AchievementManager::CheckAndSynchronizeNormalAchievement() {
    for (const auto& [id, record] : Game::achievementInstanceDic()) {
        const Achievement* row = record->RSC();
        if (!record->Is(Achievement::CATEGORY::NORMAL) || row->next_id != 0 || record->Rewardable()) continue;
        if (IsExistTypeInQueue(row->PurposeType())) continue;
        const auto known = std::ranges::find(kKnownDeeds, row->PurposeType(), &Known::purpose);
        if (known != std::end(kKnownDeeds)) ReportMissing(*known, record->do_cnt);
    }
}

}  // namespace gh
