#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/SecretDungeonRows.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/screens/SecretDungeonBattlePopupState.h"
#include "features/secret/screens/SecretDungeonEventRankRewardPopupState.h"
#include "features/secret/screens/SecretDungeonEventRewardInfoPopupState.h"
#include "features/secret/screens/SecretDungeonEventRewardPreviewPopupState.h"
#include "features/secret/screens/SecretDungeonInitCooltimePopupState.h"
#include "features/secret/screens/SecretDungeonNoticePopupState.h"
#include "features/secret/screens/SecretDungeonOpenDisplayPopupState.h"
#include "features/secret/screens/SecretDungeonRetryConfirmPopupState.h"
#include "features/secret/screens/SecretDungeonRewardInfoPopupState.h"
#include "features/secret/screens/SecretDungeonRewardPopupState.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

constexpr int32_t kLegend = 10009;

SecretDB::Dungeon FoundDungeon() {
    return SecretDB::Instance().myStageList.front();
}

const SampleOpening secretList(SecretDungeonUIPopupState::kId, [] {
    UserDataManager::CurrentUserData()->isSecretDungeonTuto.Set(true);
    Game::Push<SecretDungeonUIPopupState>().UpdateSecretDB_State();
});
const SampleOpening secretParty(SecretPartySelectPopupState::kId, [] {
    for (const auto& hero : FoundDungeon()->myInfo->DungeonParty()->GetPartyUnitList()) hero->secretDungeonCooltime = 0;
    SecretPartySelectPopupState::Open(FoundDungeon());
});
const SampleOpening secretBattle(SecretDungeonBattlePopupState::kId, [] {
    FoundDungeon()->myInfo->SetLastDamage(21000);
    SecretDungeonBattlePopupState::Open(FoundDungeon(), 90000);
});
const SampleOpening secretNotice(SecretDungeonNoticePopupState::kId, [] {
    SecretDungeonNoticePopupState::Open("SecretDungeonNoticePopupState_CannotEnterByExpired", [] {});
});
const SampleOpening secretRest(SecretDungeonInitCooltimePopupState::kId,
                               [] { SecretDungeonInitCooltimePopupState::Open({.cost = 30}); });
const SampleOpening secretRetry(SecretDungeonRetryConfirmPopupState::kId, [] {
    SecretDungeonRetryConfirmPopupState::Open(*SecretBoss::Turn(kLegend, 2), 2, [] {});
});
const SampleOpening secretReward(SecretDungeonRewardPopupState::kId, [] {
    SecretDungeonRewardPopupState::Open(
        {{UNIT_APPOINT, 1, kLegend}, {UNIT_TICKET_FRAGMENT, 3, 70110}, {GOLD, 84000}, {UNIT_TICKET_FRAGMENT, 2, 70110}},
        5);
});
const SampleOpening secretRewardInfo(SecretDungeonRewardInfoPopupState::kId,
                                     [] { SecretDungeonRewardInfoPopupState::Open(kLegend); });
const SampleOpening eventBoxes(SecretDungeonEventRewardInfoPopupState::kId,
                               [] { SecretDungeonEventRewardInfoPopupState::Open(kLegend); });
const SampleOpening eventRanks(SecretDungeonEventRewardPreviewPopupState::kId,
                               [] { SecretDungeonEventRewardPreviewPopupState::Open(kLegend, 7, 20); });
const SampleOpening eventReward(SecretDungeonEventRankRewardPopupState::kId, [] {
    SecretDungeonEventRankRewardPopupState::Open({{UNIT_TICKET_FRAGMENT, 6, 70110}, {CRYSTAL, 150}, {GOLD, 80000}},
                                                 *SecretDB::Instance().eventStageList.front());
});
const SampleOpening secretFound(SecretDungeonOpenDisplayPopupState::kId,
                                [] { SecretDungeonOpenDisplayPopupState::Open(kLegend); });

}  // namespace
}  // namespace gh
