#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The leader chooses who defends the guild's bases in the next battle.
class GuildBattleUniDefenceBaseSettingPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_DEFENCE_BASE_SETTING_POPUP_STATE;

    void SetUI() { Pending("GuildBattleUniDefenceBaseSettingPopupState::SetUI"); }
};

inline const PopupClass<GuildBattleUniDefenceBaseSettingPopupState> kGuildBattleUniDefenceBaseSettingPopupClass;

}  // namespace gh
