#pragma once

#include <functional>

#include "features/guildbattle/GuildBattleBaseListData.h"
#include "ui/PresentationPopup.h"

namespace gh {

struct GuildBattleAreaOpening {
    using Area = QFGuild::GUILD_BATTLE_OPEN_MAP;

    Area openType{};
    std::function<void(Area currentMap, Area nextMap)> openBaseUI;  // Runs once it has closed.
};

// Announces that a further area of the enemy's map can be attacked.
class GuildBattleMapOpenPopupState : public PresentationPopup<GuildBattleAreaOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_OPEN_MAP_POPUP_STATE;

    void Start() override;
    void End() override;

private:
    GuildBattleAreaOpening::Area currentMap{}, nextMap{};
};

}  // namespace gh
