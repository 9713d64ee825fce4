/*
 * Runs the world boss screen, from the checks before it opens to the choice of a boss to fight.
 * CreateCoroutine pushes the popup first and only then fetches what BossRaidInfo lacks, so the
 * lists must cope with data that is still on its way. Once started, the popup observes
 * BossRaidInfo and AmbrelUserDB, and its Update methods redraw the bosses, the rankings or the
 * player's own line from those caches. A tap on a boss goes to StartAction, which fills the shared
 * battle and party state before it opens the party screen.
 */
#include "features/worldboss/screens/BossRaidUIPopupState.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/RaidRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/items/SlotExpandType.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/VillageVisit.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/BossRaidBossListItemContainer.h"
#include "features/worldboss/screens/BossRaidInfoUIPopupState.h"
#include "features/worldboss/screens/BossRaidRankListItemContainer.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using SubDB = BossRaidInfo::SubDB;

const PopupClass<BossRaidUIPopupState> registered("Popup_BossRaid", kFullScreen);
// BossIndex is static and keeps its value when the popup closes, so the end of the login has to
// deal with it instead.
const AtLogout forgetBossIndex(BossRaidUIPopupState::BossIndex);

constexpr std::string_view kBosses = "BossUI/BossScrollList", kRanking = "BossUI/BossRankScrollList";

std::string Words(int64_t seconds) {
    return Util::TimeStampToTimeString(seconds);
}

int32_t DayOfYear() {
    // Callers compare this only for being different, so the step from the last day of the year
    // back to 1 counts as a new day like any other.
    return QFNetwork::LocalServerDateTimeWithTimeZone().DayOfYear();
}

// Today's boss comes first, then those still to come.
std::vector<BossRaidUIPopupState::Boss> BossesFromToday() {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    const int32_t today = BossRaidInfo::WeekID();
    // Only MON to FRI have a boss. Saturday, and a day numbered below MON, start the list with
    // Monday's.
    const int32_t first = today == BossRaidInfo::SAT ? BossRaidInfo::MON : std::max<int32_t>(today, BossRaidInfo::MON);
    std::vector<BossRaidUIPopupState::Boss> bosses;
    for (int32_t step = 0; step < BossRaidInfo::FRI; ++step) {
        // The remainder wraps the week round after Friday: with FRI as 5 and first as 3, the steps
        // give 3, 4, 5, 1, 2. A day without a raid item is left out, so the list can be shorter
        // than five.
        if (auto boss = info.GetRaidItem((first - 1 + step) % BossRaidInfo::FRI + 1)) bosses.push_back(std::move(boss));
    }
    return bosses;
}

void AskForRanking(BossRaidUIPopupState::RankType type) {
    const bool isTop = type == BossRaidUIPopupState::RankType::Top;
    // A ranking that is still fresh costs no request, so this may be called on each change of tab
    // or ranking.
    if (!BossRaidInfo::Instance().IsbNeedUpdate(isTop ? SubDB::RankTop : SubDB::RankFriend)) return;
    isTop ? QFNetwork::RequestPacketByUnLock<QFReqBossRankStateTop>()
          : QFNetwork::RequestPacketByUnLock<QFReqBossRankStateFriend>();
}

}  // namespace

// --- The way in

Routine BossRaidUIPopupState::CreateCoroutine() {
    BossRaidInfo& info = BossRaidInfo::Instance();
    const auto isClosed = [] { return BossRaidInfo::Instance().league.IsForcedRefresh(); };
    co_await LeagueTimes::AskIfDue(RefreshInstanceManager::BOSS_ACCOUNT_FINISH, isClosed);
    // isClosed looks at the league anew on each call, so this sees what the wait above may have
    // changed.
    if (isClosed()) co_return GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
    if (!BossRaidInfo::IsPlayable())
        co_return GameUI::ToastPopupMessege(
            LocalizedText::Get("Common_NoticeWeeklyRankingDeadLine", Words(info.league.UntilSettled())));

    // The popup goes up before the requests, so the player sees it load. That is why each failed
    // request below has to pop it again.
    Game::PushSubGameState(kId);
    bool isRewardTold = false;
    if (info.IsbNeedUpdate(SubDB::State)) {
        const auto request = QFNetwork::RequestPacketByUnLock<QFReqBossUserState>();
        co_await request->Finished();
        if (!request->isSucces) co_return Game::PopSubGameState(kId, true);
        isRewardTold = true;
    }
    if (info.IsbNeedUpdate(SubDB::MatchBossList)) {
        const auto request = QFNetwork::RequestPacketByUnLock<QFReqBossMatchBossList>();
        co_await request->Finished();
        if (!request->isSucces) co_return Game::PopSubGameState(kId, true);
    }
    // The waits let the player close the popup, so it must still be stacked before it is touched.
    // If the user state was fresh, no request was sent above, and a pending reward has to be
    // claimed from here; after a request, isRewardTold leaves this out.
    if (Game::IsStackedSubGameState(kId) && info.brank_reward && !isRewardTold)
        Game::Popup<BossRaidUIPopupState>().UpdateBossDB_State();
}

void BossRaidUIPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_WorldBoss"};
    curRankType = RankType::Top;
    today_ = DayOfYear();
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");

    BindClick("BossUI/02Top_TapMenu/01", [this] { ShowTab(false); });
    BindClick("BossUI/02Top_TapMenu/02", [this] { ShowTab(true); });
    BindClick("BossUI/03Middle_SubPanel/02RankingPanel/Bar_Right/00Button_Rank", &BossRaidUIPopupState::OnRankType);
    BindClick("BossUI/05Bottom_Info/03Button_RewardPreview", [] { Game::Push<BossRaidRewardPreviewPopupState>(); });
    BindClick("BossUI/05Bottom_Info/01UserInfo/HelpButton",
              [] { GameGuidePopupState::OnOpen(DUNGEON_CATEGORY::WORLD_BOSS); });

    auto& bosses = Records<BossRaidBossListItemContainer>(kBosses);
    // Both faces of the button lead to StartAction, where TellIfClosed decides whether the boss
    // can be fought.
    for (const std::string_view button : {"04Button/Button_On", "04Button/Button_Off"})
        bosses.OnTap(button, [](const Boss& boss) { StartAction(boss, BattleInfo::AutoRepeatPlayState::None); });
    bosses.OnTap("02BossImage/Frame", [](const Boss& boss) { BossRaidInfoUIPopupState::OnOpen(*boss); });
    Records<BossRaidRankListItemContainer>(kRanking).OnTap("04Button",
                                                           [](const auto& ranker) { VillageVisit::Go(ranker); });

    // The tab has to be set before the boss list is filled, because UpdateBossDB_MatchList touches
    // the loading sign only while that list is active.
    ShowTab(false);
    UpdateBossDB_MatchList();
    Observe(BossRaidInfo::Instance());
    Observe(AmbrelUserDB::Instance());
    StartRoutine(RefreshMyInfo());
}

void BossRaidUIPopupState::OnTop() {
    GameGuidePopupState::OnNotiGameGuideReward(Find("BossUI/GameGuide_Crystal"), DUNGEON_CATEGORY::WORLD_BOSS);
    GameGuidePopupState::OnNotiGameGuide(DUNGEON_CATEGORY::WORLD_BOSS);
}

void BossRaidUIPopupState::ShowTab(bool isRanking) {
    SetActive("BossUI/03Middle_SubPanel/01BossListPanel", !isRanking);
    SetActive(kBosses, !isRanking);
    SetActive("BossUI/03Middle_SubPanel/02RankingPanel", isRanking);
    SetActive(kRanking, isRanking);
    // Both tabs share one loading sign. Here it follows the boss list; on the ranking tab
    // UpdateRankItem sets it.
    if (!isRanking) return SetActive("BossUI/Loading", BossRaidInfo::Instance().IsbNeedUpdate(SubDB::MatchBossList));
    // Both rankings are asked for at once, so that a later switch in OnRankType can often show its
    // list without a wait.
    AskForRanking(RankType::Top);
    AskForRanking(RankType::Friend);
    UpdateRankItem();
}

// --- What passes with the time

void BossRaidUIPopupState::GameLoop() {
    UpdateTime();
    if (today_ == DayOfYear()) return;
    // The new day is stored before the request goes out, so the next frames find it equal and a
    // change of day asks for the bosses just once.
    today_ = DayOfYear();
    QFNetwork::RequestPacketByUnLock<QFReqBossMatchBossList>();
}

void BossRaidUIPopupState::UpdateTime() const {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    SetText("BossUI/03Middle_SubPanel/01BossListPanel/01Left_BossList/Text",
            LocalizedText::Get("BossRaidBossListItemContainer_RemainTime") + " " + BossRaidInfo::RemainBossTime());
    const bool isTallied = info.league.IsCounted();
    // A tally hides the time left and shows Text_Total instead. Without one, the time shows once
    // the league has started or while its settling is still ahead; if neither holds, all three
    // texts are hidden.
    const bool isRunning = !isTallied && (info.league.UntilStart() <= 0 || info.league.UntilSettled() > 0);
    SetActive("BossUI/05Bottom_Info/02Account/Text_Total", isTallied);
    SetActive("BossUI/05Bottom_Info/02Account/Text_Account", isRunning);
    SetActive("BossUI/05Bottom_Info/02Account/Text_Time", isRunning);
    SetTextById("BossUI/05Bottom_Info/02Account/Text_Time", "BossRaidUIPopupState_PreLeft", Words(info.league.Left()));
}

// Others fight too, so the player's rank moves. During a visit to another village nobody looks.
Routine BossRaidUIPopupState::RefreshMyInfo() {
    constexpr float kSeconds = 30;
    for (;;) {
        // The pause starts only after the reply, so this loop never has two requests under way.
        // While the popup isn't open, the loop goes on ticking but sends nothing.
        if (IsOpen()) co_await QFNetwork::RequestPacketByUnLock<QFReqBossUserStateNoti>()->Finished();
        co_await RealSeconds(kSeconds);
    }
}

// --- What the caches tell

void BossRaidUIPopupState::UpdateMyInfo() const {
    const BossRaidUserInfo& mine = BossRaidInfo::Instance().MyInfo;
    const GeneralData& general = GeneralData::GetGeneralData();
    SetTextById("BossUI/05Bottom_Info/01UserInfo/Text_TotalScore", "BossRaidUIPopupState_TotalScoreFormat", mine.score);
    SetTextById("BossUI/05Bottom_Info/01UserInfo/Text_UserRank", "Common_PreRanking",
                mine.Rank() > 0 ? std::to_string(mine.Rank()) : "-");
    SetTextById("BossUI/02Top_TapMenu/EnergyGroup/Text_Energy", "BossRaidUIPopupState_ChallengeCount",
                general.worldbossInfo.RemainBossTryCount, general.world_boss_max_try_count);
    // The rows are redrawn with the bosses they already hold; only UpdateBossDB_MatchList replaces
    // those.
    Records<BossRaidBossListItemContainer>(kBosses).Refresh();
}

void BossRaidUIPopupState::UpdateBossDB_State() {
    UpdateMyInfo();
    // This can run from a cache update and from CreateCoroutine, so a claim that is already queued
    // must hold back a second one. Outside the playable time the reward stays pending.
    if (BossRaidInfo::Instance().brank_reward && BossRaidInfo::IsPlayable() &&
        !QFNetwork::IsExistPacketQueue<QFReqRankRewardBoss>())
        QFNetwork::RequestPacket<QFReqRankRewardBoss>();
}

void BossRaidUIPopupState::UpdateBossDB_MatchList() {
    const bool isLoading = BossRaidInfo::Instance().IsbNeedUpdate(SubDB::MatchBossList);
    // While the rankings are on view the loading sign belongs to them, so a boss list that arrives
    // then must leave it alone.
    if (Get(kBosses).ActiveSelf()) SetActive("BossUI/Loading", isLoading);
    Records<BossRaidBossListItemContainer>(kBosses).Show(isLoading ? std::vector<Boss>{} : BossesFromToday());
    UpdateTime();
    UpdateMyInfo();
}

void BossRaidUIPopupState::UpdateBossDB_Rank(int32_t type) {
    // A reply for the ranking that isn't on view needs no drawing, since UpdateRankItem reads it
    // from the cache when the player switches to it.
    if (type == static_cast<int32_t>(curRankType) && Get(kRanking).ActiveSelf()) UpdateRankItem();
}

void BossRaidUIPopupState::UpdateAmbrelUserDB() {
    // News about users changes how the rankers look but not their order, so redrawing the present
    // rows is enough.
    Records<BossRaidRankListItemContainer>(kRanking).Refresh();
}

// --- The rankings

void BossRaidUIPopupState::OnRankType() {
    curRankType = curRankType == RankType::Top ? RankType::Friend : RankType::Top;
    AskForRanking(curRankType);
    UpdateRankItem();
}

void BossRaidUIPopupState::UpdateRankItem() {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    const bool isTop = curRankType == RankType::Top;
    const bool isLoading = info.IsbNeedUpdate(isTop ? SubDB::RankTop : SubDB::RankFriend);
    SetTextById("BossUI/03Middle_SubPanel/02RankingPanel/Bar_Right/01Text",
                isTop ? "Common_TopRanking" : "Common_FriendRanking");
    SetActive("BossUI/Loading", isLoading);
    auto& list = Records<BossRaidRankListItemContainer>(kRanking);
    // The list is emptied while the data is on its way, or the rows of the other ranking would
    // stand under the new title.
    if (isLoading) return list.Show({});
    list.Show(isTop ? info.rank_global : info.rank_friend);
}

// --- Into the battle

void BossRaidUIPopupState::StartAction(const Boss& boss, BattleInfo::AutoRepeatPlayState autoRepeat) {
    // The choice is kept even if one of the checks below ends the attempt.
    BossIndex = boss->Index;
    const int32_t stageId = Game::RSC().boss_raid->GetStageID(BossIndex);
    Stage* stage = DungeonDB::Instance().dungeonSet.SearchStage(DUNGEON_CATEGORY::WORLD_BOSS, stageId);
    if (!stage) return;
    if (!boss->TellIfClosed()) return;
    if (EquipmentManager::IsSlotFull())
        return FollowUps::OfferHeroHall(SlotExpandType::EquipmentSlot, "Common_EquipementIsFull");

    using ClientParty = PartySet::ClientParty;
    // Bosses count from 1 and the decks from 0, so boss 3 uses deck 2.
    const auto deck = static_cast<ClientParty::WorldBossType>(BossIndex - 1);
    // From here on the shared battle and party state is written. It comes after all the checks, so
    // a refused attempt leaves the earlier state as it was, and before OpenPopup, so the party
    // screen opens with the stage, boss and deck in place.
    BattleInfo::SetStageInfo(stage);
    BattleInfo::CurrentBossRaidItem = boss;
    PartySet& parties = PartyDB::Instance().partySet;
    parties.currentType = PartySet::ServerParty::Type::WorldBoss;
    parties.currentBossType = deck;
    const Unit* hero = boss->RSC();
    PartySelectUIPopupState::OpenPopup(hero ? hero->field_name : "", PartySet::ServerParty::Type::WorldBoss, autoRepeat,
                                       /*isAgainGame=*/false, deck);
}

}  // namespace gh
