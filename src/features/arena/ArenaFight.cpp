#include "features/arena/ArenaFight.h"

#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/arena/RankData.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/social/User.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

void ArenaFight::Prepare(const User& opponent, int64_t revengeIndex) {
    constexpr auto kAttack = PartySet::ServerParty::Type::Arena_Attack;
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::PVP);
    if (dungeons.empty() || dungeons.front()->list.empty()) throw NullReferenceError("the arena has no stage");
    Stage& stage = dungeons.front()->list.front();
    BattleInfo::Instance().SetStageInfoPVP(&stage, opponent.userid, opponent.server_id, revengeIndex);
    if (UserStat::MyStat().BP() < stage.cost)
        return GameUI::OfferShop("Common_NeedMoreBP", GameUI::OpenShop_BattlePointTap_Button);
    if (!RankData::IsPlayable()) return GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");

    PartyDB::Instance().partySet.currentType = kAttack;
    PartySelectUIPopupState::OpenPopup(
        LocalizedText::Get("Common_TeamFight"), kAttack, BattleInfo::AutoRepeatPlayState::None, /*isAgainGame=*/false,
        PartySet::ClientParty::WorldBossType::None,
        static_cast<PartySet::ClientParty::ArenaType>(PartySelectUIPopupState::selectedArenaSubTabIndex));
}

}  // namespace gh
