// NetInitHelper's requests for the player's whole state, in their order.

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "data/schema/EventRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/achievements/requests/QFReqAchievementUpdate.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/cards/requests/QFReqCardList.h"
#include "features/cards/requests/QFReqCardMakerState.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/QFReqUnitCollectionList.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/requests/QFReqCostumeList.h"
#include "features/equipment/requests/QFReqEquipmentList.h"
#include "features/equipment/requests/QFReqEquipmentTranscendState.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/requests/BeginnerPackRequests.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "features/exploration/ExploreDB.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/exploration/requests/QFReqExploreUpdate.h"
#include "features/growth/requests/QFReqUnitAdvancesState.h"
#include "features/guides/requests/QFReqGameGuideRewardState.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/items/requests/QFReqFragmentList.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/jewels/requests/QFReqJewelList.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/runes/requests/QFReqArtifactState.h"
#include "features/runes/requests/QFReqRuneList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/stages/requests/QFReqDungeonState.h"
#include "features/summons/requests/QFReqMarketSummonMarketList.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "features/tutorials/requests/QFReqTutorialUpdate.h"
#include "lobby/VillageUnitManager.h"
#include "lobby/requests/QFReqUnitBossList.h"
#include "net/QFNetwork.h"
#include "net/replies/QFReqCombineObjectListSimple.h"
#include "net/replies/QFReqCombineUserState.h"
#include "net/replies/QFReqCombineUserState2.h"
#include "player/PlayerInfo.h"
#include "player/requests/QFReqBoosterState.h"
#include "player/requests/QFReqClientSaveState.h"
#include "player/requests/QFReqGoodsState.h"
#include "player/requests/QFReqPushSettingInfo.h"

namespace gh {
namespace {

constexpr int kMostTries = 3;

// A request that the server refuses has had its dialog. It is sent again, because the player would lack those heroes or
// items for the whole session; a refusal that lasts is passed over.
Routine Insist(QFNetResultPtr (*send)()) {
    for (int tries = 0; tries < kMostTries; ++tries) {
        const QFNetResultPtr request = send();
        if (tries > 0) request->deed = 0;  // The game's own, which needs no other dialog.
        co_await request->Finished();
        if (request->isSucces) co_return;
    }
}

template <class Request>
Routine Ask() {
    return Insist([] { return QFNetwork::RequestPacket<Request>(); });
}

template <class Request>
bool IsAnswered() {
    return Game::netInitHelper().IsComputeField(RequestName<Request>());
}

// Asks unless a combined reply has answered it.
template <class Request>
Routine Need() {
    return IsAnswered<Request>() ? Routine() : Ask<Request>();
}

template <class Request>
Routine NeedUnlocked() {
    return IsAnswered<Request>() ? Routine() : Insist([] { return QFNetwork::RequestPacketByUnLock<Request>(); });
}

// When the static data has other rows than the server has records, the server adds them and tells the state again.
template <class Update, class State>
Routine CatchUpIf(bool differs) {
    if (!differs) co_return;
    co_await Ask<Update>();
    co_await Ask<State>();
}

int32_t RowsOf(const auto& table) {
    return table ? table->dic.Count() : 0;
}

// What is worn comes before what wears it, which names it by its id.
Routine AskForBelongings() {
    co_await Need<QFReqCostumeList>();
    co_await Need<QFReqJewelList>();
    co_await Need<QFReqEquipmentList>();
    co_await Need<QFReqCardList>();
    co_await Need<QFReqRuneList>();
    co_await Need<QFReqUnitList>();
    if (!IsAnswered<QFReqPetList>()) {
        co_await Ask<QFReqPetList>();
        Game::petManager().MyPetFileData.Init();
    }
    co_await Need<QFReqTicketList>();
    // The login has asked for it. What is not read here, the first change of a party would overwrite.
    co_await NeedUnlocked<QFReqClientSaveState>();
}

Routine AskForVillageLists() {
    co_await Ask<QFReqCombineObjectListSimple>();
    co_await Need<QFReqFragmentList>();
    co_await Need<QFReqMarketBlackMarketList>();
    co_await Need<QFReqMarketPointMarketList>();
    co_await Need<QFReqMarketSummonMarketList>();
    if (!IsAnswered<QFReqUnitBossList>()) {
        co_await Ask<QFReqUnitBossList>();
        PlayerInfo::villageUnit.BackUpUnitSetting();
    }
    co_await Need<QFReqGameGuideRewardState>();
}

Routine AskForProgress() {
    co_await Ask<QFReqCombineUserState>();
    co_await Ask<QFReqCombineUserState2>();
    co_await Ask<QFReqCombineAttendance>();

    co_await Need<QFReqTutorialState>();
    co_await Need<QFReqDungeonState>();
    co_await Need<QFReqExploreState>();
    co_await CatchUpIf<QFReqExploreUpdate, QFReqExploreState>(ExploreDB::Instance().exploreSet.explore_server_count !=
                                                              RowsOf(Game::RSC().explore));
    co_await Need<QFReqArtifactState>();
    co_await Need<QFReqAchievementState>();
    co_await Need<QFReqBoosterState>();
    co_await Need<QFReqSupportBeginnerPackState>();
    co_await CatchUpIf<QFReqSupportBeginnerPackUpdate, QFReqSupportBeginnerPackState>(
        SupportBeginnerPanel::pack_server_count != RowsOf(Game::RSC().beginner_pack));
    co_await Need<QFReqPushSettingInfo>();
    co_await Need<QFReqAccountTimeInfo>();
    co_await Need<QFReqPartyList>();
    co_await Need<QFReqUnitCollectionList>();
    co_await Need<QFReqFriendList>();
    co_await Need<QFReqFriendRequestRecvList>();
    co_await Need<QFReqSecretStageList>();
    co_await Need<QFReqPetHatchingState>();
    co_await Need<QFReqUnitAdvancesState>();
    co_await Need<QFReqCardMakerState>();
    co_await Need<QFReqEquipmentTranscendState>();
    co_await Need<QFReqTowerState>();
    co_await NeedUnlocked<QFReqEventBeLegendState>();
    co_await NeedUnlocked<QFReqEventCollectHeroState>();
    co_await NeedUnlocked<QFReqEventFloraGiftState>();
}

Routine CatchUpTutorialsAndAchievements() {
    if (TutorialManager::IsExistNewTutorial()) co_await Ask<QFReqTutorialUpdate>();
    co_await Ask<QFReqTutorialState>();
    co_await CatchUpIf<QFReqAchievementUpdate, QFReqAchievementState>(AchievementManager::IsExistNewAchievement());
}

}  // namespace

Routine NetInitHelper::NetInitStartCoroutine() {
    Game::petManager().Init();
    Game::costumeManager().Init();
    GuildDataManager::Clear();

    co_await AskForBelongings();
    co_await AskForVillageLists();
    co_await AskForProgress();
    co_await CatchUpTutorialsAndAchievements();
    co_await Need<QFReqGoodsState>();  // The artifacts' reply has asked for it, but only once.
    co_await Ask<QFReqGuildMemberState>();
    GuildDataManager::NetInitPacket();
}

}  // namespace gh
