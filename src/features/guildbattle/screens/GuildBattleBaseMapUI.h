#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"
#include "features/guildbattle/GuildBattleBaseListData.h"

namespace gh {

class Animation;
class GuildBattleBaseInfoPopupUI;
class GuildBattleBaseUI;
class GuildBattleMapUIPopupState;
class ScrollList;

// The bases on the guild battle's map, which the player moves sideways, and the panel of the chosen one.
class GuildBattleBaseMapUI {
public:
    using Area = QFGuild::GUILD_BATTLE_OPEN_MAP;

    explicit GuildBattleBaseMapUI(GuildBattleMapUIPopupState& map) : map_(map) {}

    void Init();
    void SetUI();
    void GameLoop() const;
    void FitToScreen() const;
    void UpdateBaseListToBaseIndex(int32_t battleIndex) const;  // After a mate has begun or ended an attack.
    void UpdateThumbnail() const;

    void MoveToFirst(bool immediately) const;  // The base that concerns the player most.
    void SetMapScroll(int32_t battleIndex, bool immediately) const;
    Routine OpenLockBaseAni(Area currentMap, Area nextMap);  // Afterwards the map goes on with its check.

    // --- The chosen base

    int32_t CurrentSelectBaseIndex() const { return currentSelectedBase; }
    void SetCurrentBaseInit();  // None is, and its panel closes.
    bool IsBasePartyActive() const;
    void CloseBaseInfo() const;
    void UpdateBaseInfo() const;

private:
    static constexpr int32_t kNone = -1;

    GuildBattleBaseInfoPopupUI& Panel() const;
    GuildBattleBaseUI* BaseOf(int32_t battleIndex) const;
    const GuildBattleBaseListData& Shown() const;
    void ShowBase(GuildBattleBaseUI& base) const;
    void ShowCovers() const;
    int32_t FirstBase() const;
    void OnBase(int32_t battleIndex);
    void Select(int32_t battleIndex);
    Routine OpenArea(Area area) const;

    GuildBattleMapUIPopupState& map_;
    std::vector<Ref<GuildBattleBaseUI>> baseList;
    Ref<ScrollList> guildBattleMapScrollList;
    int32_t currentSelectedBase = kNone;
};

}  // namespace gh
