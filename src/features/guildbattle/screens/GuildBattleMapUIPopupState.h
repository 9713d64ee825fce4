#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "features/guildbattle/GuildBattleBaseMapUI.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The guild battle's two maps: the bases to defend and those to attack.
class GuildBattleMapUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_MAP_UI_POPUP_STATE;

    enum class GUILD_BATTLE_MAP_TYPE : int32_t { NONE, DEFENCE, ATTACK };

    GUILD_BATTLE_MAP_TYPE GuildWarMap = GUILD_BATTLE_MAP_TYPE::NONE;
    GuildBattleBaseMapUI baseMapUI;

    static void Open() { Pending("GuildBattleMapUIPopupState::Open"); }
    void SetUI(GUILD_BATTLE_MAP_TYPE map) { Pending("GuildBattleMapUIPopupState::SetUI", map); }
    // Whether the panel of a base is open.
    bool IsBaseMapPartyActive() const {
        Pending("GuildBattleMapUIPopupState::IsBaseMapPartyActive");
        return false;
    }
    void Clear() { Pending("GuildBattleMapUIPopupState::Clear"); }
};

inline const PopupClass<GuildBattleMapUIPopupState> kGuildBattleMapUIPopupClass;

}  // namespace gh
