#include "features/tower/HellModeInfo.h"

#include <algorithm>
#include <numeric>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "core/UtilTime.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "features/parties/DeckHeroes.h"
#include "features/tower/HellPlaces.h"
#include "net/replies/BattleEnemies.h"
#include "player/PlayerInfo.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

using Slot = TowerUnitRandomSlot;

const std::vector<Slot>& AllSlots() {
    return Game::RSC().tower_unit_random_slot->list;
}

bool NeedsHero(const Slot& slot) {
    return slot.check_empty_slot < 1;
}

// Days are told by the midnight that ends them. In the tutorial there is none yet.
int64_t Today() {
    return PlayerInfo::isTutorial() ? 0 : Util::GetTimestampOfTodayMidnight();
}

bool IsOver(int64_t day) {
    return day < Util::GetTimestampOfTodayMidnight();
}

}  // namespace

// --- The day

bool HellModeInfo::IsRefreshTime() const {
    return IsOver(m_date_reset_time);
}

int32_t HellModeInfo::ResetCountAll() const {
    return IsOver(resetsDay_) ? 0 : resetsOfAll_;
}

int32_t HellModeInfo::ResetCountSingle() const {
    return IsOver(resetsDay_) ? 0 : resetsOfOne_;
}

bool HellModeInfo::IsReset() const {
    return ResetCountAllAndSingle() < Game::RSC().general->tower_hell_limit_reset_count;
}

// --- The drawn heroes

int32_t HellModeInfo::GetUnitRscIdByIndex(int32_t slotIndex) const {
    const auto slot = m_challenge_unit.find(slotIndex);
    return slot == m_challenge_unit.end() ? 0 : slot->second;
}

const Slot* HellModeInfo::GetTowerUnitRandomSlotByIndex(int32_t slotIndex) {
    const auto slot = std::ranges::find(AllSlots(), slotIndex, &Slot::slot_index);
    return slot == AllSlots().end() ? nullptr : &*slot;
}

std::string HellModeInfo::GetUnitClassNameByIndex(int32_t slotIndex) {
    constexpr std::string_view kKeys[] = {"Common_TypeAll", "Common_TypeDefence", "Common_TypeAttack",
                                          "Common_TypeSupport"};
    const Slot* slot = GetTowerUnitRandomSlotByIndex(slotIndex);
    const auto role = static_cast<size_t>(slot ? slot->class_index : 0);
    return role < std::size(kKeys) ? LocalizedText::Get(kKeys[role]) : "";
}

std::string HellModeInfo::GetUnitPurposeNameByIndex(int32_t slotIndex) {
    const Slot* slot = GetTowerUnitRandomSlotByIndex(slotIndex);
    const auto purpose = slot ? slot->purpose : static_cast<int32_t>(Unit::PurposeType::HERO_LEGEND);
    return LocalizedText::Get(Format("Common_HeroPurposeType_{0}", purpose));
}

std::vector<int32_t> HellModeInfo::ChallengeUnitRscIds() const {
    std::vector<int32_t> kinds;
    for (const auto& [slot, kind] : m_challenge_unit) {
        if (kind > 0) kinds.push_back(kind);
    }
    return kinds;
}

bool HellModeInfo::IsChallengeUnitSettting() const {
    return !m_challenge_unit.empty() && std::ranges::all_of(m_challenge_unit, [](const auto& entry) {
        const Slot* slot = GetTowerUnitRandomSlotByIndex(entry.first);
        return entry.second > 0 || !slot || !NeedsHero(*slot);
    });
}

bool HellModeInfo::Meets(const Slot& slot, const QFUnitInstance& hero) {
    return hero.Row().purpose == slot.purpose && hero.quality_now >= slot.quality && hero.lv >= slot.level &&
           (slot.class_index == 0 || hero.Row().class_index == slot.class_index);
}

// Two of a kind count as one.
int32_t HellModeInfo::SlotWithoutHero() {
    HellPlaces places;
    for (const auto& hero : DeckHeroes::Mine()) {
        for (const Slot& slot : AllSlots()) {
            if (Meets(slot, *hero)) places.suitable[slot.slot].push_back(hero->rsc_id);
        }
    }
    const auto missing =
        std::ranges::find_if(AllSlots(), [&](const Slot& slot) { return NeedsHero(slot) && !places.Fill(slot.slot); });
    return missing == AllSlots().end() ? 0 : missing->slot_index;
}

bool HellModeInfo::IsResetUnitSingleCondition(int32_t slotIndex) const {
    const Slot* slot = GetTowerUnitRandomSlotByIndex(slotIndex);
    const std::vector<int32_t> drawn = ChallengeUnitRscIds();
    return slot && std::ranges::any_of(DeckHeroes::Mine(), [&](const auto& hero) {
               return std::ranges::count(drawn, hero->rsc_id) == 0 && Meets(*slot, *hero);
           });
}

// --- The floors

bool HellModeInfo::IsPlayFloor(int32_t floor) const {
    if (floor <= m_enter_highest_floor) return floor == m_enter_highest_floor;
    return m_clear_count_today < Game::RSC().general->tower_hell_limit_clear_count;
}

bool HellModeInfo::IsFloorResetCountMission(int32_t floor) const {
    const auto resets = m_floor_challenge_reset_info.find(floor);
    return resets == m_floor_challenge_reset_info.end() || resets->second <= 1;
}

std::span<const WaveUnit> HellModeInfo::GetEnemyByWaveId(int32_t waveId) const {
    const auto wave = waveUnitList.find(waveId);
    return wave == waveUnitList.end() ? std::span<const WaveUnit>() : wave->second;
}

// --- Replies

void HellModeInfo::SetJsonToData(JSONRef reply) {
    TowerModeInfo::SetJsonToData(reply);
    m_date_reset_time = Today();
    if (!PlayerInfo::isTutorial()) SetEnemyJsonToData(reply);
}

void HellModeInfo::SetTowerModeInfo(JSONRef block) {
    TowerModeInfo::SetTowerModeInfo(block);
    SetChallengeUnitJsonToData(block, "challenge_unit_list");
    SetHellModeInfoJsonToData(block);
}

// The server names the slots by their `slot`.
void HellModeInfo::SetChallengeUnitJsonToData(JSONRef block, std::string_view key) {
    const JSONRef kinds = block[key];
    m_challenge_unit.clear();
    for (const Slot& slot : AllSlots()) m_challenge_unit[slot.slot_index] = kinds[std::to_string(slot.slot)].Int32();
}

void HellModeInfo::SetHellModeInfoJsonToData(JSONRef block) {
    const JSONRef resets = block["user_challenge_reset_data_list"];
    ReadResets(resets.IsNull() ? block : resets);
    m_clear_count_today = block["clear_count_today"].Int32Or(m_clear_count_today);
    m_enter_highest_floor = block["enter_highest_floor"].Int32Or(m_enter_highest_floor);
    if (const JSONRef floors = block["floor_challenge_reset_info"]; !floors.IsNull()) SetFloorChangeInfo(floors);
}

void HellModeInfo::ReadResets(JSONRef block) {
    resetsOfAll_ = block["challenge_unit_reset_count_all"].Int32Or(ResetCountAll());
    resetsOfOne_ = block["challenge_unit_reset_count_single"].Int32Or(ResetCountSingle());
    resetsDay_ = Today();
}

void HellModeInfo::SetFloorChangeInfo(JSONRef floors) {
    m_floor_challenge_reset_info.clear();
    for (int32_t floor = 1; floor <= GetHellStageCount(); ++floor) {
        if (const JSONRef resets = floors[std::to_string(floor)]; !resets.IsNull())
            m_floor_challenge_reset_info[floor] =
                SaturatingAdd(resets["reset_all"].Int32(), resets["reset_single"].Int32());
    }
}

void HellModeInfo::SetEnemyJsonToData(JSONRef reply) {
    const std::vector<Stage*> stages = Stages();
    const int32_t most = std::accumulate(stages.begin(), stages.end(), 0,
                                         [](int32_t sum, const Stage* stage) { return sum + stage->wave_cnt; });
    waveUnitList.clear();
    const JSONRef waves = reply["stage_enemy_data_list_tower_hell"];
    for (const auto& wave : CommonPacket::ReadShownWaves(waves, static_cast<size_t>(most))) {
        std::vector<WaveUnit>& enemies = waveUnitList[wave.waveid];
        for (const auto& enemy : wave.enemies)
            enemies.push_back({enemy.pos, enemy.unit->rsc_id, enemy.unit->lv, enemy.size});
    }
}

}  // namespace gh
