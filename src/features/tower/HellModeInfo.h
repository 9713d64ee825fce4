#pragma once

#include <map>
#include <span>
#include <string>

#include "data/schema/DungeonRows.h"
#include "features/tower/TowerModeInfo.h"

namespace gh {

class QFUnitInstance;
struct TowerUnitRandomSlot;

// The hell mode of the tower. Only drawn heroes fight there: the server names a kind of hero for each slot, and the
// player may have them drawn anew a few times a day. Slots are told by their `slot_index`.
class HellModeInfo : public TowerModeInfo {
public:
    using TowerModeInfo::TowerModeInfo;

    enum class HELL_CLEAR_CONDITION { CLEAR = 1, NOT_HERO_CHANGE, NOT_DIE_HERO, NOT_HAVE_MYTH_HERO };
    enum class CHALLENGE_UNIT_RESET_TYPE { ALL = 1, SINGLE };

    bool IsNotDieHero = true;  // Nobody has died in the battle that runs.

    // --- The day

    bool IsRefreshTime() const;  // A day has begun since the server has told its state.
    int32_t ResetCountAll() const;
    int32_t ResetCountSingle() const;
    int32_t ResetCountAllAndSingle() const { return ResetCountAll() + ResetCountSingle(); }
    bool IsReset() const;  // The player may have heroes drawn anew.
    int32_t ClearCountToday() const { return m_clear_count_today; }

    // --- The drawn heroes

    int32_t GetUnitRscIdByIndex(int32_t slotIndex) const;  // 0 when the slot has none.
    static const TowerUnitRandomSlot* GetTowerUnitRandomSlotByIndex(int32_t slotIndex);
    static std::string GetUnitClassNameByIndex(int32_t slotIndex);
    static std::string GetUnitPurposeNameByIndex(int32_t slotIndex);
    std::vector<int32_t> ChallengeUnitRscIds() const;
    bool IsChallengeUnitSettting() const;  // Every slot that needs one has one.

    // Whether the player has others who could be drawn.
    static bool IsResetUnitCondition() { return SlotWithoutHero() == 0; }
    bool IsResetUnitSingleCondition(int32_t slotIndex) const;
    static int32_t SlotWithoutHero();  // One that needs a hero and could get none, or 0.
    static bool Meets(const TowerUnitRandomSlot& slot, const QFUnitInstance& hero);

    // --- The floors

    int32_t EnterHighestFloor() const { return m_enter_highest_floor; }
    bool IsNotPlayFloor(int32_t floor) const { return floor < m_enter_highest_floor; }  // It lies behind the player.
    bool IsPlayFloor(int32_t floor) const;  // False also when the day's new floors are used up.
    bool IsNextFloorReset(int32_t floor) const { return m_enter_highest_floor > 0 && floor > m_enter_highest_floor; }
    bool IsFloorResetCountMission(int32_t floor) const;  // Its heroes were drawn anew once at most.
    int32_t GetHellStageCount() const { return static_cast<int32_t>(Stages().size()); }
    std::span<const WaveUnit> GetEnemyByWaveId(int32_t waveId) const;  // The server makes up the waves.

    // --- Replies

    void SetJsonToData(JSONRef reply) override;
    void SetChallengeUnitJsonToData(JSONRef block, std::string_view key);
    void SetHellModeInfoJsonToData(JSONRef block);
    void SetFloorChangeInfo(JSONRef floors);

private:
    void SetTowerModeInfo(JSONRef block) override;
    void SetEnemyJsonToData(JSONRef reply);
    void ReadResets(JSONRef block);

    int64_t m_date_reset_time = 0;  // The day of the state.
    int64_t resetsDay_ = 0;         // That of the resets, which draws and fights tell too.
    int32_t resetsOfAll_ = 0, resetsOfOne_ = 0, m_clear_count_today = 0, m_enter_highest_floor = 0;
    std::map<int32_t, int32_t> m_challenge_unit;              // Kind of hero by slot index.
    std::map<int32_t, int32_t> m_floor_challenge_reset_info;  // Resets by floor.
    std::map<int32_t, std::vector<WaveUnit>> waveUnitList;
};

}  // namespace gh
