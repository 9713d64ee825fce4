#include "app/GameStateTable.h"

#include <algorithm>
#include <utility>

#include "app/GameStateObject.h"
#include "engine/base/PerRun.h"

namespace gh {
namespace {

using enum GAME_STATE;

struct Row {
    GAME_STATE id;
    std::string_view name;
    std::string_view scene;  // Empty for a state that stays in the scene of the one before it.
};

constexpr std::string_view kBattleScene = "SceneBattleMulti";

constexpr Row kRows[] = {
    {PLAY_STATE, "village", "SceneVillage"},
    {GAMEINIT_STATE, "game set-up"},
    {BATTLE_STATE, "battle"},
    {SCENELOAD_STATE, "scene load"},
    {BATTLE_START_STATE, "start of a stage", kBattleScene},
    {TOWER_BATTLE_START_STATE, "start of a tower battle", kBattleScene},
    {PVP_BATTLE_START_STATE, "start of an arena battle", kBattleScene},
    {WORLD_BATTLE_START_STATE, "start of a world boss battle", kBattleScene},
    {EQUIPMENT_BATTLE_START_STATE, "start of an equipment dungeon", kBattleScene},
    {MYTHOLOGY_EQUIPMENT_BATTLE_START_STATE, "start of a mythology dungeon", kBattleScene},
    {JEWEL_BATTLE_START_STATE, "start of a jewel dungeon", kBattleScene},
    {PET_BATTLE_START_STATE, "start of a pet dungeon", kBattleScene},
    {PROLOGUE_STATE, "prologue", "ScenePrologue"},
    {TITLE_STATE, "title", "SceneTitle"},
    {TUTORIAL_BATTLE_START_STATE, "start of the tutorial battle", kBattleScene},
    {GUILD_BATTLE_START_STATE, "start of a guild battle", kBattleScene},
    {GUILD_VIRTUAL_BATTLE_START_STATE, "start of a guild practice battle", kBattleScene},
    {RUNE_BATTLE_START_STATE, "start of a rune dungeon", kBattleScene},
    {EVENT_BATTLE_START_STATE, "start of an event dungeon", kBattleScene},
    {UNIT_ADVANCE_BATTLE_START_STATE, "start of an advancement dungeon", kBattleScene},
    {WORLD_RAID_BATTLE_START_STATE, "start of a world raid", kBattleScene},
    {CHEAT_BATTLE_START_STATE, "start of a developer's battle", kBattleScene},
    {CHEAT_GUILD_BATTLE_START_STATE, "start of a developer's guild battle", kBattleScene},
};

Row RowOf(GAME_STATE id) {
    const auto row = std::ranges::find(kRows, id, &Row::id);
    return row == std::end(kRows) ? Row{id, "none"} : *row;
}

constinit std::array<std::unique_ptr<GameStateObject> (*)(), GameStateTable::kCount> makers{};

}  // namespace

void RegisterGameStateClass(GAME_STATE id, std::unique_ptr<GameStateObject> (*make)()) {
    makers.at(static_cast<size_t>(id)) = make;
}

GameStateTable::GameStateTable() {
    for (const Row& row : kRows) {
        const auto make = makers[static_cast<size_t>(row.id)];
        Put(row.id, make ? make() : std::make_unique<GameStateObject>());
    }
}

GameStateTable::~GameStateTable() = default;

GameStateTable& GameStateTable::Instance() {
    return PerRun<GameStateTable>();
}

std::string_view GameStateTable::NameOf(GAME_STATE id) {
    return RowOf(id).name;
}

GameStateObject* GameStateTable::Find(GAME_STATE id) const {
    const auto index = static_cast<size_t>(id);
    return index < kCount ? states_[index].get() : nullptr;
}

void GameStateTable::Put(GAME_STATE id, std::unique_ptr<GameStateObject> state) {
    state->game_state = id;
    state->sceneName = RowOf(id).scene;
    states_.at(static_cast<size_t>(id)) = std::move(state);
}

}  // namespace gh
