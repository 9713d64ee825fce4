#include "features/guildbattle/screens/GuildBattleAttackWinPopupState.h"

#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildFace.h"

namespace gh {
namespace {

const PopupClass<GuildBattleAttackWinPopupState> registered("Guild/Popup_GBAttackIntro_Win1");

}  // namespace

void GuildBattleAttackWinPopupState::Start() {
    const GuildFace mine = GuildFace::Mine();
    mine.Show(ObjectPart(Get("Popup/Guild")));
    SetText("Popup/GuildMatch/GuildName1", mine.name);
    SetText("Popup/GuildMatch/GuildName2", GuildFace::Enemy().name);
    Present("Popup", "GBAttackIntro_Win");
}

void GuildBattleAttackWinPopupState::End() {
    GuildBattleMapUIPopupState::GoOnWithCheck();
}

}  // namespace gh
