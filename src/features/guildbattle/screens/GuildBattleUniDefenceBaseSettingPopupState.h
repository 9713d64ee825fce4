#pragma once

#include <cstdint>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class GuildBattleSimplePartyUI;
struct GuildBattleJoinMemberData;

// The leader chooses who defends the guild's bases in the next battle.
class GuildBattleUniDefenceBaseSettingPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_DEFENCE_BASE_SETTING_POPUP_STATE;

    void Start() override;
    void End() override;
    void OnPressBackKey() override { OnClose(); }
    void UpdateAmbrelUserDB() override;

    void SetUI();  // After a reply. It forgets what is not saved.

private:
    GuildBattleSimplePartyUI& Party() const;
    bool IsChosen(const GuildBattleJoinMemberData& member) const;
    bool IsChangedUserSetting() const;
    void RefreshText() const;
    void OnSelectUnit(const GuildBattleJoinMemberData& member);
    void OnToggleMember(const GuildBattleJoinMemberData& member);
    void OnSave();
    void OnClose();

    int64_t currentSelectUnit = 0;  // Whose parties are shown.
    std::vector<int64_t> baseSettingUserIdList, beforeBaseSettingUserIdList;
};

}  // namespace gh
