#include "features/heroes/UnitManager.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "data/GeneralData.h"
#include "data/schema/EventRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitDB.h"
#include "net/replies/PlayerGains.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using Hero = UnitManager::Hero;

constexpr int64_t kBeginnerLegends[] = {1171446, 2172402, 1272403, 1372404, 1272333};  // Ids of fixed rewards.

// Empty for an unknown user, who is not entered by the asking.
const InstanceDic<QFUnitInstance>& HeroesOf(int64_t user_id) {
    static const InstanceDic<QFUnitInstance> kNone;
    return user_id > 0 ? UnitDB::Instance().unitInstanceDic.All()[user_id] : kNone;
}

Hero FirstAmong(const InstanceDic<QFUnitInstance>& heroes, const auto& fits) {
    for (const auto& [id, hero] : heroes) {
        if (fits(*hero)) return hero;
    }
    return nullptr;
}

Hero FirstOwn(const auto& fits) {
    return FirstAmong(HeroesOf(UserStat::MyStat().Userid), fits);
}

bool HasHero(int64_t user_id, const auto& fits) {
    if (user_id > 0) return FirstAmong(HeroesOf(user_id), fits) != nullptr;
    return std::ranges::any_of(UnitDB::Instance().unitInstanceDic.All(),
                               [&](const auto& user) { return FirstAmong(user.Value, fits) != nullptr; });
}

int32_t KindOfFixedHero(int64_t fixedId) {
    const FixedUnitInfo* row = Game::RSC().fixed_unit_info->tDic.Find(fixedId);
    return row ? row->unit_rsc_id : 0;
}

bool IsAllowedByRule(const QFUnitInstance& hero, ArenaInfo::RuleEventType rule) {
    using enum ArenaInfo::RuleEventType;
    const Unit* row = hero.RSC();
    if (!row) return false;
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    switch (rule) {
        case GodUnitLimit:
            return row->Purpose() == Unit::PurposeType::HERO_NORMAL || row->Purpose() == Unit::PurposeType::HERO_LEGEND;
        case BanUnit: return std::ranges::count(arena.currentBanUnitList, row->unit_rsc_id) == 0;
        case QualityLimit: return std::ranges::count(arena.currentQualityLimitList, row->event_rarity) == 0;
        default: return false;
    }
}

}  // namespace

// --- The heroes of any user

bool UnitManager::IsExist(const QFUnitInstance& unit, int64_t user_id) {
    return HasHero(user_id, [&](const QFUnitInstance& hero) { return &hero == &unit; });
}

bool UnitManager::IsExistByRSC(int32_t rsc_id, int64_t user_id) {
    return HasHero(user_id, [=](const QFUnitInstance& hero) { return hero.rsc_id == rsc_id; });
}

Hero UnitManager::GetUnit(int64_t unit_id, int64_t user_id) {
    const auto& store = UnitDB::Instance().unitInstanceDic;
    if (user_id > 0) return store.Find(unit_id, user_id);
    Hero last;
    for (const auto& units : store.All()) {
        if (const auto& unit = units.Value[unit_id]) last = unit;
    }
    return last;
}

Hero UnitManager::GetUnit(const QFEquipmentInstance* equipment, int64_t user_id) {
    if (!equipment) return nullptr;
    return FirstAmong(HeroesOf(user_id),
                      [=](const QFUnitInstance& hero) { return hero.GetEquipment(equipment->id) != nullptr; });
}

InstanceDic<QFUnitInstance>* UnitManager::GetUnitDic(int64_t user_id) {
    return UnitDB::Instance().unitInstanceDic.Of(user_id);
}

int64_t UnitManager::GetLastID(int64_t user_id) {
    if (user_id > 0 && !UnitDB::Instance().unitInstanceDic.All().ContainsKey(user_id)) return -1;
    int64_t last = 0;
    for (const auto& hero : HeroesOf(user_id)) last = std::max(last, hero.Key);
    return last;
}

int32_t UnitManager::UnitCount(int64_t user_id) {
    return HeroesOf(user_id).Count();
}

// --- The player's heroes

Hero UnitManager::GetUnitByRSC(int32_t rsc_id) {
    return FirstOwn([=](const QFUnitInstance& hero) { return rsc_id != 0 && hero.rsc_id == rsc_id; });
}

std::vector<Hero> UnitManager::GetUnitListByRSC(int32_t rsc_id) {
    std::vector<Hero> heroes;
    for (const auto& [id, hero] : HeroesOf(UserStat::MyStat().Userid)) {
        if (rsc_id != 0 && hero->rsc_id == rsc_id) heroes.push_back(hero);
    }
    return heroes;
}

Hero UnitManager::GetUnitByRscToSort(int32_t rsc_id) {
    return MostGrown(GetUnitListByRSC(rsc_id));
}

Hero UnitManager::MostGrown(const std::vector<Hero>& heroes) {
    if (heroes.empty()) return nullptr;
    return std::ranges::max(heroes, {}, [](const Hero& hero) {
        return std::tuple(hero->quality_now, hero->TotalBreakOutAcitveCount(), hero->powerup_lv,
                          hero->ability.midEnvAbility.ATK(), -hero->id);
    });
}

Hero UnitManager::GetUnit(const BattleSquad& squad, int32_t rsc_id) {
    return FirstOwn([&](const QFUnitInstance& hero) {
        return hero.rsc_id == rsc_id && hero.Purpose() == Unit::PurposeType::SUMMON && !squad.GetSlot(hero.id);
    });
}

bool UnitManager::IsRepresentUnit(int64_t unit_id) {
    return unit_id == PlayerInfo::represent_unit_id;
}

Hero UnitManager::GetRepresentUnit() {
    return GetUnit(PlayerInfo::represent_unit_id, kAnyOwner);
}

Hero UnitManager::GetSecondUnit() {
    return FirstOwn([](const QFUnitInstance& hero) { return !IsRepresentUnit(hero.id); });
}

Hero UnitManager::GetThirdUnit() {
    for (const auto& [id, pack] : Game::RSC().beginner_pack->dic) {
        if (static_cast<QFGoodsType::Type>(pack.reward1_type) == QFGoodsType::Type::UNIT_APPOINT_FIXED)
            return GetUnitByRSC(KindOfFixedHero(pack.reward1_rsc_id));
    }
    return nullptr;
}

Hero UnitManager::GetFirstLegendUnit() {
    return FirstOwn([](const QFUnitInstance& hero) {
        return std::ranges::count(kBeginnerLegends, hero.rsc_id, KindOfFixedHero) > 0;
    });
}

Hero UnitManager::GetFirstNonLimitRuleUnit(ArenaInfo::RuleEventType rule) {
    return FirstOwn([rule](const QFUnitInstance& hero) {
        return IsAllowedByRule(hero, rule) && !hero.IsExplore() && !hero.IsExploring();
    });
}

bool UnitManager::IsLock(int64_t unit_id) {
    const Hero& hero = HeroesOf(UserStat::MyStat().Userid)[unit_id];
    return hero && hero->isLock;
}

// --- The player's slots

int32_t UnitManager::GetBlackSlotCount() {
    const UserStat& player = UserStat::MyStat();
    return player.PaidSlotCount - UnitCount(player.Userid);
}

bool UnitManager::IsSummonable() {
    return UnitCount(UserStat::MyStat().Userid) < GeneralData::GetGeneralData().max_hero_total_slot;
}

// --- The collection

Hero UnitManager::FromCatalogue(const Unit& row, int32_t level) {
    constexpr int32_t kLegendQuality = 6;
    const bool isLegend =
        row.Purpose() == Unit::PurposeType::HERO_LEGEND || row.Purpose() == Unit::PurposeType::HERO_GOD;
    auto hero = std::make_shared<QFUnitInstance>();
    hero->id = -row.unit_rsc_id;
    hero->SetRSC_ID(row.unit_rsc_id);
    hero->lv = level;
    hero->quality_now = isLegend ? kLegendQuality : row.quality;
    return hero;
}

bool UnitManager::IsNewCollectUnit(int32_t rsc_id) {
    return !GeneralData::GetGeneralData().CollectedRscIDs.contains(rsc_id);
}

bool UnitManager::IsNewCollectionUnit(int32_t rsc_id) {
    return std::ranges::count(GeneralData::GetGeneralData().NewCollectedRscIDs, rsc_id) > 0;
}

void UnitManager::RemoveFromNewCollection(int32_t rsc_id) {
    std::erase(GeneralData::GetGeneralData().NewCollectedRscIDs, rsc_id);
}

void UnitManager::CheckMasterUnit() {
    for (const auto& [id, hero] : HeroesOf(UserStat::MyStat().Userid)) {
        if (hero->IsMastered()) GeneralData::GetGeneralData().MasteredRscIDs.insert(hero->rsc_id);
    }
}

void UnitManager::CollectFirstHeroes() {
    if (!PlayerInfo::isTutorial() || GeneralData::GetGeneralData().CollectedRscIDs.size() > 1) return;
    auto& heroes = UnitDB::Instance().newUnitSetForCollection;
    for (const auto& hero : {GetRepresentUnit(), GetSecondUnit()}) {
        if (hero && std::ranges::count(heroes, hero) == 0) heroes.push_back(hero);
    }
    CommonPacket::ReportUncollectedUnits();
}

}  // namespace gh
