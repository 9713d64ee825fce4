#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "features/guildbattle/GUILD_BATTLE_MAP_TYPE.h"
#include "features/guildbattle/GuildBattleBaseListData.h"
#include "ui/ScreenPart.h"

namespace gh {

class GuildBattleBaseScoreListData;

// A base on the guild battle's map: who defends it, the life and the flags that it has, and what happens there. A gate
// also shows who has taken it.
class GuildBattleBaseUI : public ScreenComponent<> {
public:
    enum class BASE_STATE { Lock, Open, Loading, NoBattle };

    void Init(int32_t battleIndex, std::function<void()> tapped);
    int32_t BattleIndex() const { return battle_index; }
    QFGuild::GUILD_BATTLE_OPEN_MAP AreaOf() const;  // Of the map, in which it lies.

    void SetUI(GUILD_BATTLE_MAP_TYPE map);
    void SetSelected(bool selected) const;
    void PlayOpening() const;
    void UpdateThumbnail() const;
    void AddPhotos(std::vector<int64_t>& platformIds) const;  // Those that it shows.

private:
    const GuildBattleBaseListData& Bases() const;
    const GuildBattleBaseScoreListData& Attacks() const;
    BASE_STATE StateOf(const GuildBattleBaseData* data) const;
    void ShowOpen(const GuildBattleBaseData& data) const;
    void SetLife(int32_t life) const;
    std::string InWords() const;
    std::vector<int64_t> Occupants() const;

    int32_t battle_index = 0;
    GUILD_BATTLE_MAP_TYPE map_ = GUILD_BATTLE_MAP_TYPE::NONE;
};

}  // namespace gh
