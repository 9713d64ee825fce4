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
#include "features/events/AttendanceDB.h"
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
#include "features/heroes/UnitManager.h"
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
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/QFReqCombineObjectListSimple.h"
#include "net/replies/QFReqCombineUserState.h"
#include "net/replies/QFReqCombineUserState2.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "player/requests/QFReqBoosterState.h"
#include "player/requests/QFReqClientSaveState.h"
#include "player/requests/QFReqGoodsState.h"
#include "player/requests/QFReqPushSettingInfo.h"

namespace gh {
namespace {

constexpr int kMostTries = 3;

struct Question {
    const std::string& (*name)();
    QFNetResultPtr (*send)();

    bool IsAnswered() const { return Game::netInitHelper().IsComputeField(name()); }
};

template <class Request>
constexpr Question kLocked{RequestName<Request>, [] { return QFNetwork::RequestPacket<Request>(); }};

template <class Request>
constexpr Question kUnlocked{RequestName<Request>, [] { return QFNetwork::RequestPacketByUnLock<Request>(); }};

// A request that the server refuses has had its dialog. It is sent again, and so is a question whose answer says
// nothing at all: what is truly empty is so each time.
Routine Insist(Question question) {
    Game::netInitHelper().RemoveComputeField(question.name());
    for (int tries = 1; tries <= kMostTries; ++tries) {
        const QFNetResultPtr request = question.send();
        if (tries > 1) request->deed = 0, request->isSecondTry = true;  // The game's own, which needs no other dialog.
        co_await request->Finished();
        if (!request->isSucces) continue;
        if (tries == kMostTries) Game::netInitHelper().AddComputeField(question.name());
        if (question.IsAnswered()) co_return;
        co_await Seconds(1);
    }
}

Routine OfferAnotherTry() {
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "msg_cannotConnect1", "txt_yes", {}, "txt_no",
                                                     [] { QFNetwork::BreakOffAndLogout(false, false); });
    co_await Until([] { return !NetworkErrorAlertPopupState::IsOpening() && !QFNetwork::IsExistNetErrorAlertPopup(); });
}

Routine InsistUntil(Question question, bool (*isEnough)()) {
    while (true) {
        co_await Insist(question);
        if (question.IsAnswered() && isEnough()) co_return;
        co_await OfferAnotherTry();
    }
}

// These ask unless a combined reply has answered. Without what it Needs the game does not begin: it would take that for
// what the player doesn't have, and save, charge and fight as if that were true.
template <class Request>
Routine Need(bool (*isEnough)() = [] { return true; }) {
    return kLocked<Request>.IsAnswered() ? Routine() : InsistUntil(kLocked<Request>, isEnough);
}

// What is refused here each time is asked for in the village.
template <class Request>
Routine Want(Question question = kUnlocked<Request>) {
    return question.IsAnswered() ? Routine() : Insist(question);
}

// The village greets with the day's rewards, also when it has opened before the answer.
QFNetResultPtr AskForDailyRewards() {
    auto request = QFNetwork::RequestPacketByUnLock<QFReqCombineAttendance>();
    request->onAnswer = [] {
        AttendanceDB& rewards = Game::attendanceDB();
        const bool isLate = Game::GameState == Game::PLAY_STATE && rewards.IsShowOnVillage();
        if (isLate && rewards.IsRewarable()) rewards.EnqueueActionOnVillage();
    };
    return request;
}

// When the static data has other rows than the server has records, the server adds them and tells the state again.
template <class Update, class State>
Routine CatchUpIf(bool differs) {
    if (!differs) co_return;
    co_await Insist(kLocked<Update>);
    co_await Insist(kLocked<State>);
}

int32_t RowsOf(const auto& table) {
    return table ? table->dic.Count() : 0;
}

bool HasHeroes() {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    return heroes && heroes->Count() > 0;
}

// What is worn comes before what wears it, which names it by its id.
Routine AskForBelongings() {
    co_await Need<QFReqCostumeList>();
    co_await Need<QFReqJewelList>();
    co_await Need<QFReqEquipmentList>();
    co_await Need<QFReqCardList>();
    co_await Need<QFReqRuneList>();
    co_await Need<QFReqUnitList>(HasHeroes);
    if (!kLocked<QFReqPetList>.IsAnswered()) {
        co_await Need<QFReqPetList>();
        Game::petManager().MyPetFileData.Init();
    }
    co_await Need<QFReqTicketList>();
    co_await Need<QFReqClientSaveState>();  // The login has asked for it.
}

Routine AskForVillageLists() {
    co_await Need<QFReqCombineObjectListSimple>();
    co_await Need<QFReqFragmentList>();
    co_await Want<QFReqMarketBlackMarketList>();
    co_await Want<QFReqMarketPointMarketList>();
    co_await Want<QFReqMarketSummonMarketList>();
    if (!kLocked<QFReqUnitBossList>.IsAnswered()) {
        co_await Need<QFReqUnitBossList>();
        PlayerInfo::villageUnit.BackUpUnitSetting();
    }
    co_await Want<QFReqGameGuideRewardState>();
}

Routine AskForProgress() {
    co_await Need<QFReqCombineUserState>();
    co_await Need<QFReqCombineUserState2>();
    co_await Want<QFReqCombineAttendance>({RequestName<QFReqCombineAttendance>, AskForDailyRewards});

    co_await Need<QFReqTutorialState>();
    co_await Need<QFReqDungeonState>();
    co_await Want<QFReqExploreState>();
    co_await CatchUpIf<QFReqExploreUpdate, QFReqExploreState>(ExploreDB::Instance().exploreSet.explore_server_count !=
                                                              RowsOf(Game::RSC().explore));
    co_await Want<QFReqArtifactState>();
    co_await Want<QFReqAchievementState>();
    co_await Want<QFReqBoosterState>();
    co_await Want<QFReqSupportBeginnerPackState>();
    co_await CatchUpIf<QFReqSupportBeginnerPackUpdate, QFReqSupportBeginnerPackState>(
        SupportBeginnerPanel::pack_server_count != RowsOf(Game::RSC().beginner_pack));
    co_await Want<QFReqPushSettingInfo>();
    co_await Want<QFReqAccountTimeInfo>();
    co_await Need<QFReqPartyList>();
    co_await Want<QFReqUnitCollectionList>();
    co_await Want<QFReqFriendList>();
    co_await Want<QFReqFriendRequestRecvList>();
    co_await Want<QFReqSecretStageList>();
    co_await Want<QFReqPetHatchingState>();
    co_await Want<QFReqUnitAdvancesState>();
    co_await Want<QFReqCardMakerState>();
    co_await Want<QFReqEquipmentTranscendState>();
    co_await Want<QFReqTowerState>();
    co_await Want<QFReqEventBeLegendState>();
    co_await Want<QFReqEventCollectHeroState>();
    co_await Want<QFReqEventFloraGiftState>();
}

Routine CatchUpTutorialsAndAchievements() {
    if (TutorialManager::IsExistNewTutorial()) co_await Insist(kLocked<QFReqTutorialUpdate>);
    co_await Insist(kLocked<QFReqTutorialState>);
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
    co_await Want<QFReqGuildMemberState>();
    GuildDataManager::NetInitPacket();
}

}  // namespace gh
