#pragma once

#include "ui/PopupState.h"

namespace gh {

class GuildBattleRecordDataList;

// The guild's battles of this week, today's attacks on both maps, and what each member has done.
class GuildBattleHistoryPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_HISTORY_POPUP_STATE;

    enum class HISTORY_TYPE { RECORD, DEFENCE, ATTACK, SUMMARY };

    static void Open();

    void Start() override;
    void OnPressBackKey() override { OnClose(); }
    void UpdateAmbrelUserDB() override;
    void SetUI();  // Also once the reply is there.

private:
    GuildBattleRecordDataList* ShownAttacks() const;  // None on the other tabs.
    void ShowRecords() const;
    void SetMyGuildInfo() const;
    void OnHistoryButton(HISTORY_TYPE type);
    void OnOrder();
    void OnClose();

    HISTORY_TYPE currentHistory = HISTORY_TYPE::SUMMARY;
};

}  // namespace gh
