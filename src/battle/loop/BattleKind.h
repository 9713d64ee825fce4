#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "battle/loop/BattleStates.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/PartySet.h"
#include "player/Preference.h"

namespace gh {

class DungeonRecord;
class QFNetResult;
class UserData;

// The HUD that lies over the common one.
enum class BattleHUDKind { None, Normal, Tower, PVP, WorldBoss, EquipJewel, Guild, Pet, Rune, WorldRaid, TutorialBoss };
std::string_view NameOf(BattleHUDKind kind);  // Of its template, and of its object under "BattleHUD".

// How the battles of one dungeon category differ from the others. The table stands in BattleKind.cpp.
struct BattleKind {
    // Whose turns count against the limit of a wave, which loses the battle when it is reached.
    enum class TurnLimit { None, Heroes, All };

    DUNGEON_CATEGORY category = DUNGEON_CATEGORY::NONE;
    BattleHUDKind hud = BattleHUDKind::None;
    int campLayout = 0;  // An index into the lists of BattleInfo::campInfo.
    std::string_view music = "5.MASTER_GLIMMERHOLD_Battle";
    PartySet::ServerParty::Type party = PartySet::ServerParty::Type::None;

    Preference<uint8_t> UserData::* autoPlay = nullptr;                  // The player's AutoStartState for this kind.
    Preference<bool, Saves::Later> UserData::* friendSkillAI = nullptr;  // Without one, the friend's hero uses skills.
    bool repeats = false;                                                // Auto-repeat can run it, in full auto.

    TurnLimit turnLimit = TurnLimit::None;
    bool walks = true;              // From wave to wave.
    bool summonsHeroes = false;     // They appear with the enemies instead of standing there from the start.
    bool enemiesLeaveSouls = true;  // Which fly off before the wave ends.
    bool guidesAfterDefeat = false;

    const std::unique_ptr<DungeonRecord> UserData::* clearTimes = nullptr;

    // Tells the server the outcome. Gives none for a stage that has no such request.
    std::shared_ptr<QFNetResult> (*sendFinish)(BATTLE_RESULT_STATE result) = nullptr;

    static const BattleKind& Of(DUNGEON_CATEGORY category);

    bool IsGuild() const { return hud == BattleHUDKind::Guild; }
    bool IsArena() const { return hud == BattleHUDKind::PVP; }
    bool IsAgainstPlayer() const { return IsGuild() || IsArena(); }
    bool IsScored() const { return hud == BattleHUDKind::WorldBoss || hud == BattleHUDKind::WorldRaid; }
    bool KeepsFullAuto() const { return !IsAgainstPlayer() && !IsScored(); }  // For the next battle of the kind.
    bool IsFriendly() const;  // Nothing is at stake, and the server is not told.
    bool IsTimed() const { return clearTimes != nullptr; }
    DungeonRecord* ClearTimes() const;  // The player's time on each floor; none for a kind that is not timed.
};

}  // namespace gh
