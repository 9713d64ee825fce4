#include "features/guildbattle/screens/GuildBattleResultFlagPopupState.h"

#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"

namespace gh {
namespace {

const PopupClass<GuildBattleResultFlagPopupState> registered("Popup_GuildBattleFlagResult");

}  // namespace

void GuildBattleResultFlagPopupState::Start() {
    const Battle* battle = Battle::Instance();
    SetTextById("RewardFrame/TEXT_Quantity", "GuildBattleResultFlagPopupState_GetFlagCount",
                battle ? battle->result.reward.guild_flag : 0);
    Present("RewardFrame", "GBFlagResult");
}

void GuildBattleResultFlagPopupState::End() {
    if (Battle* battle = Battle::Instance()) battle->BattleEnd();
}

}  // namespace gh
