#pragma once

#include "features/guildbattle/GuildBattleParties.h"
#include "ui/PopupState.h"

namespace gh {

class GuildBattleDecks;
class UnitScrollList;

// The player's own defence for the next day, and the heroes whom it lends to guild mates.
class GuildBattleDefenceSettingUniPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_DEFENCE_SETTING_POPUP_STATE;

    static void OnOpen();

    void Start() override;
    void End() override;
    void OnTop() override { SetUI(); }
    void UpdatePartyDB() override;
    void OnPressBackKey() override { OnClose(); }

    void SetUI();

private:
    static GuildBattleParties::Parties All();

    GuildBattleDecks& Decks() const;
    UnitScrollList& Heroes() const;
    void RefreshText() const;
    void OnSave();
    void OnClose();
    void Leave();

    bool isPartyLoad = false;
};

}  // namespace gh
