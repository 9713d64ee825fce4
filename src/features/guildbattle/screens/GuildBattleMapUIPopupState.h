#pragma once

#include "engine/base/Pending.h"
#include "features/guildbattle/GUILD_BATTLE_MAP_TYPE.h"
#include "features/guildbattle/GuildBattleBaseMapUI.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The guild battle's two maps: the bases to defend and those to attack.
class GuildBattleMapUIPopupState : public UnbuiltPopupState {
public:
    using GUILD_BATTLE_MAP_TYPE = gh::GUILD_BATTLE_MAP_TYPE;

    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_MAP_UI_POPUP_STATE;

    GUILD_BATTLE_MAP_TYPE GuildWarMap = GUILD_BATTLE_MAP_TYPE::NONE;
    GuildBattleBaseMapUI baseMapUI;

    static void Open() { Pending("GuildBattleMapUIPopupState::Open"); }
    void SetUI(GUILD_BATTLE_MAP_TYPE map) { Pending("GuildBattleMapUIPopupState::SetUI", map); }
    // Whether it is being built, and is not to be drawn by others.
    bool IsLoad() const {
        Pending("GuildBattleMapUIPopupState::IsLoad");
        return false;
    }
    // Whether the panel of a base is open.
    bool IsBaseMapPartyActive() const {
        Pending("GuildBattleMapUIPopupState::IsBaseMapPartyActive");
        return false;
    }
    void UpdateBaseInfo() {
        Pending("GuildBattleMapUIPopupState::UpdateBaseInfo");
    }  // The open panel, if there is one.
    void UpdateAutoRegister() { Pending("GuildBattleMapUIPopupState::UpdateAutoRegister"); }  // The leader's button.
    void SetDefenceGuildMarkUI() { Pending("GuildBattleMapUIPopupState::SetDefenceGuildMarkUI"); }
    void Clear() { Pending("GuildBattleMapUIPopupState::Clear"); }
};

inline const PopupClass<GuildBattleMapUIPopupState> kGuildBattleMapUIPopupClass;

}  // namespace gh
