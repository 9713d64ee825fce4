/*
 * Answers from a compile-time table what a battle of a given dungeon category needs, with the
 * position of a row as the key. A row holds pointers to members of UserData instead of values, so
 * it belongs to no player and gives a preference or a record only when applied to one. Its finish
 * function reads the stage, floor or wave when it is called, so Battle and BattleInfo must still
 * describe the battle just fought. A field that a row leaves out keeps its default from the
 * struct: SECRET and SPECIAL set just their category, and so have no party and no finish request.
 */
#include "battle/loop/BattleKind.h"

#include <array>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "features/arena/requests/QFReqBattleFinishPVP.h"
#include "features/guildbattle/requests/GuildBattleFightRequests.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "features/worldraid/requests/RaidBattleRequests.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

namespace {

namespace kinds {

using enum DUNGEON_CATEGORY;
using HUD = BattleHUDKind;
using Deck = PartySet::ServerParty::Type;
using Limit = BattleKind::TurnLimit;

// The request class is a template argument, so each instance has the plain signature that
// sendFinish can point to. The stage is looked up at the call, since the constexpr table cannot
// know it.
template <class Request>
QFNetResultPtr FinishStage(BATTLE_RESULT_STATE result) {
    return QFNetwork::RequestPacket<Request>(Battle::CurrentStage().stage_id, result);
}

// The floor is a pointer to a member and a template argument, because sendFinish passes a result
// and nothing else. With &BattleInfo::CurrentPetFloor, for example, the instance reads that
// counter from the BattleInfo singleton at the moment of sending. A kind that must choose its
// request or its counter at run time needs a switch around this, as the tower and the event have.
template <class Request, int32_t BattleInfo::* floor>
QFNetResultPtr FinishFloor(BATTLE_RESULT_STATE result) {
    return QFNetwork::RequestPacket<Request>(Battle::CurrentStage().stage_id, result, BattleInfo::Instance().*floor);
}

// The lv of the stage selects the request class, which as a template argument cannot be a run-time
// value: lv 2 sends QFReqBattleFinishTowerHard. The three levels share one floor counter.
QFNetResultPtr FinishTower(BATTLE_RESULT_STATE result) {
    switch (Battle::CurrentStage().lv) {
        case 1: return FinishFloor<QFReqBattleFinishTower, &BattleInfo::CurrentTowerFloor>(result);
        case 2: return FinishFloor<QFReqBattleFinishTowerHard, &BattleInfo::CurrentTowerFloor>(result);
        case 3: return FinishFloor<QFReqBattleFinishTowerHell, &BattleInfo::CurrentTowerFloor>(result);
        // Nothing is sent for another lv. The null pointer tells the caller so, and has to be
        // tested before use.
        default: return nullptr;
    }
}

// The reverse of the tower: one request class serves the three event types, and the type decides
// which floor counter goes with it. A PowerupStone battle sends CurrentPowerupStoneFloor, and a
// type not listed sends nothing and gives null.
QFNetResultPtr FinishEvent(BATTLE_RESULT_STATE result) {
    using Type = BattleInfo::EventDungeonType;
    switch (BattleInfo::CurrentEventDungeonType) {
        case Type::Gold: return FinishFloor<QFReqBattleFinishEvent, &BattleInfo::CurrentGoldFloor>(result);
        case Type::PowerupStone:
            return FinishFloor<QFReqBattleFinishEvent, &BattleInfo::CurrentPowerupStoneFloor>(result);
        case Type::BlessedUnit:
            return FinishFloor<QFReqBattleFinishEvent, &BattleInfo::CurrentBlessedUnitFloor>(result);
        default: return nullptr;
    }
}

// Sends no stage id, but the index of the wave, which is also what selects the guild deck in
// BattleLineup::StoredParty. It needs a live Battle instance to ask.
QFNetResultPtr FinishGuild(BATTLE_RESULT_STATE result) {
    return QFNetwork::RequestPacket<QFReqBattleFinishGuild>(result, Battle::Instance()->WaveIndex());
}

// In the order of the categories.
// clang-format off
constexpr BattleKind kTable[] = {
    {.category = NORMAL, .hud = HUD::Normal, .party = Deck::NormalDungeon,
     .autoPlay = &UserData::auto_in_battle, .friendSkillAI = &UserData::enable_FriendSkill_Normal, .repeats = true,
     .guidesAfterDefeat = true, .sendFinish = FinishStage<QFReqBattleFinishNormal>},

    {.category = TOWER_OF_TREASURE, .hud = HUD::Tower, .campLayout = 3, .party = Deck::TreasureTower,
     .autoPlay = &UserData::auto_in_battle_tower, .repeats = true,
     .guidesAfterDefeat = true, .sendFinish = FinishTower},

    {.category = PVP, .hud = HUD::PVP, .campLayout = 2, .party = Deck::Arena_Attack,
     .autoPlay = &UserData::auto_in_battle_arena,
     .walks = false, .sendFinish = FinishStage<QFReqBattleFinishPVP>},

    {.category = SECRET},

    {.category = WORLD_BOSS, .hud = HUD::WorldBoss, .campLayout = 1, .music = "9.MASTER_GLIMMERHOLD_WORLDBOSS",
     .party = Deck::WorldBoss, .autoPlay = &UserData::auto_in_battle_boss, .repeats = true,
     .turnLimit = Limit::Heroes, .walks = false, .enemiesLeaveSouls = false,
     .sendFinish = FinishStage<QFReqBattleFinishBoss>},

    {.category = EQUIPMENT, .hud = HUD::EquipJewel, .campLayout = 4, .party = Deck::Equipment,
     .autoPlay = &UserData::auto_in_battle_acient, .friendSkillAI = &UserData::enable_FriendSkill_Equipment,
     .repeats = true, .guidesAfterDefeat = true,
     .clearTimes = &UserData::equip_dungeon_record,
     .sendFinish = FinishFloor<QFReqBattleFinishEquipment, &BattleInfo::CurrentEquipFloor>},

    {.category = JEWEL, .hud = HUD::EquipJewel, .campLayout = 4, .party = Deck::Jewel,
     .autoPlay = &UserData::auto_in_battle_jewel, .friendSkillAI = &UserData::enable_FriendSkill_Jewel,
     .repeats = true, .guidesAfterDefeat = true,
     .clearTimes = &UserData::jewel_dungeon_record,
     .sendFinish = FinishFloor<QFReqBattleFinishJewel, &BattleInfo::CurrentJewelFloor>},

    {.category = SPECIAL},

    {.category = SKY_CASTLE, .campLayout = 6, .party = Deck::SkyCastle, .summonsHeroes = true,
     .enemiesLeaveSouls = false, .guidesAfterDefeat = true},

    {.category = GUILD, .hud = HUD::Guild, .campLayout = 5, .music = "11.MASTER_GLIMMERHOLD_GuildStage",
     .party = Deck::GuildBattle_Attack1, .autoPlay = &UserData::auto_in_battle_guild,
     .turnLimit = Limit::All, .summonsHeroes = true, .sendFinish = FinishGuild},

    {.category = VIRTUAL_PVP, .hud = HUD::PVP, .campLayout = 2, .autoPlay = &UserData::auto_in_battle_arena,
     .walks = false},

    {.category = VIRTUAL_GUILD, .hud = HUD::Guild, .campLayout = 5, .music = "11.MASTER_GLIMMERHOLD_GuildStage",
     .autoPlay = &UserData::auto_in_battle_guild, .turnLimit = Limit::All, .summonsHeroes = true},

    {.category = PET, .hud = HUD::Pet, .campLayout = 7, .party = Deck::PetDungeon,
     .autoPlay = &UserData::auto_in_battle_pet, .friendSkillAI = &UserData::enable_FriendSkill_Pet, .repeats = true,
     .walks = false, .enemiesLeaveSouls = false, .guidesAfterDefeat = true,
     .clearTimes = &UserData::pet_dungeon_record,
     .sendFinish = FinishFloor<QFReqBattleFinishPet, &BattleInfo::CurrentPetFloor>},

    {.category = GOD_EQUIPMENT, .hud = HUD::EquipJewel, .campLayout = 8, .music = "13.MASTER_GLIMMERHOLD_MAsterOfTower",
     .party = Deck::MytologyEquipment, .autoPlay = &UserData::auto_in_battle_mythology_equipment,
     .friendSkillAI = &UserData::enable_FriendSkill_Mythology_Equipment, .repeats = true, .guidesAfterDefeat = true,
     .clearTimes = &UserData::mythology_equipment_dungeon_record,
     .sendFinish = FinishFloor<QFReqBattleFinishMythologyEquipment, &BattleInfo::CurrentMythlogyEquipmentFloor>},

    {.category = RUNE, .hud = HUD::Rune, .campLayout = 9, .music = "14.MASTER_GLIMMERHOLD_RUNEDUNGEON",
     .party = Deck::Rune, .autoPlay = &UserData::auto_in_battle_rune, .repeats = true,
     .walks = false, .enemiesLeaveSouls = false, .guidesAfterDefeat = true,
     .sendFinish = FinishFloor<QFReqBattleFinishRune, &BattleInfo::CurrentRuneFloor>},

    {.category = EVENT, .hud = HUD::EquipJewel, .campLayout = 4, .party = Deck::Event,
     .autoPlay = &UserData::auto_in_battle_event, .repeats = true,
     .guidesAfterDefeat = true, .sendFinish = FinishEvent},

    {.category = ADVANCE, .hud = HUD::EquipJewel, .campLayout = 8, .music = "17.MASTER_GLIMMERHOLD_Advance",
     .party = Deck::Advance, .autoPlay = &UserData::auto_in_battle_unit_advance, .repeats = true,
     .guidesAfterDefeat = true,
     .sendFinish = FinishFloor<QFReqBattleFinishAdvances, &BattleInfo::CurrentUnitAdvanceFloor>},

    {.category = WORLD_RAID, .hud = HUD::WorldRaid, .campLayout = 10, .music = "18.BGM_WORALDRAID",
     .party = Deck::WorldRaid, .autoPlay = &UserData::auto_in_battle_world_raid,
     .turnLimit = Limit::Heroes, .walks = false, .enemiesLeaveSouls = false,
     .sendFinish = FinishStage<QFReqBattleFinishRaid>},
};
// clang-format on

constexpr BattleKind kUnknown;

}  // namespace kinds

}  // namespace

std::string_view NameOf(BattleHUDKind kind) {
    // Indexed by the value of the enum, so the names must stay in the order of BattleHUDKind, and
    // a new kind needs its name at the same position. Guild has value 6 and gives "GuildBattle",
    // so a name is not always the enumerator's. The views point at string literals and stay valid
    // after the return.
    constexpr std::string_view kNames[] = {"",          "Normal",     "Tower",       "PVP",
                                           "WorldBoss", "EquipJewel", "GuildBattle", "Pet",
                                           "Rune",      "WorldRaid",  "TutorialBoss"};
    return kNames[static_cast<size_t>(kind)];
}

// The lookup never compares the category field, so a row in the wrong place would silently serve
// another category. The result refers to a constant and may be kept.
const BattleKind& BattleKind::Of(DUNGEON_CATEGORY category) {
    const auto index = static_cast<size_t>(category);
    // The table has 18 rows, so 0 to 17 find one. A negative value becomes huge in the cast to
    // size_t and, like 18 and above, gets kUnknown, which has only defaults.
    return index < std::size(kinds::kTable) ? kinds::kTable[index] : kinds::kUnknown;
}

// Tests the category and not the HUD, because the friendly kinds share theirs with the real ones:
// IsArena() holds for both PVP and VIRTUAL_PVP.
bool BattleKind::IsFriendly() const {
    return category == DUNGEON_CATEGORY::VIRTUAL_PVP || category == DUNGEON_CATEGORY::VIRTUAL_GUILD;
}

DungeonRecord* BattleKind::ClearTimes() const {
    // The member pointer picks the record out of the current user's data, which goes on owning it;
    // the caller only borrows it. The result is also null for a timed kind while the user's own
    // pointer is empty.
    return clearTimes ? (*UserDataManager::CurrentUserData().*clearTimes).get() : nullptr;
}

}  // namespace gh
