#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace gh {

class QFPetInstance;
class QFUnitInstance;

// A player's standing in the arena, and the party that the player fields there.
class RankerInfo {
public:
    // The league classes, from the best down.
    enum class ArenaGrade : int32_t {
        None = 0,
        Challenger = 1,
        Diamond1 = 2,
        Diamond2 = 3,
        Diamond3 = 4,
        Diamond4 = 5,
        Platinum1 = 6,
        Platinum2 = 7,
        Platinum3 = 8,
        Gold1 = 9,
        Gold2 = 10,
        Gold3 = 11,
        Silver1 = 12,
        Silver2 = 13,
        Silver3 = 14,
        Bronze = 15,
    };

    enum class ArenaResultState { NotPlayed, Won, Lost, Draw, Revengable, Revenged };
    enum class ArenaDefenceResultState { DefenceFailed, DefenceSuccess, Draw };

    int32_t rank = 0;
    int32_t raid_winner = 0;  // Above 0 for a winner of the world raid.
    int32_t score = 0;
    ArenaGrade grade = ArenaGrade::None;
    ArenaGrade prev_grade = ArenaGrade::None;  // In the last league, as are the next two.
    int32_t prev_rank = 0, prev_score = 0;

    // --- Between the player and this one

    ArenaResultState state = ArenaResultState::NotPlayed;  // Of the player's match, or revenge.
    std::string date_start;                                // Of that match.
    int32_t defence_log_index = 0;                         // Names an attack to the server. The next two belong to it.
    ArenaDefenceResultState defence_state = ArenaDefenceResultState::DefenceFailed;
    int64_t lastPlayTime = 0;

    // --- The party

    std::vector<std::shared_ptr<QFUnitInstance>> unitList;  // Only their looks; they are in no store.
    std::shared_ptr<QFPetInstance> petInfo;
};

}  // namespace gh
