#include <gmock/gmock.h>

#include "battle/setup/BattleInfo.h"
#include "engine/controls/Control.h"
#include "engine/controls/SpriteText.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqBattleStartPVP.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/arena/screens/ArenaBattleListItemContainer.h"
#include "features/arena/screens/ArenaDefenceLogPanel.h"
#include "features/arena/screens/ArenaRankListItemContainer.h"
#include "features/arena/screens/ArenaRankingPanel.h"
#include "features/parties/PartyDB.h"
#include "features/social/UserDB.h"
#include "standin/rules/Arena.h"
#include "support/ModeTest.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

class ArenaTabsTest : public SeasonedTest {
protected:
    ArenaTabsTest() { Send<QFReqPVPUserState>(); }

    template <class Panel>
    Panel& Open(std::string_view style) {
        auto& panel = Make(Format("Panel {0}", style), GameUI::uiModelessPopupUIs()).GetOrAddComponent<Panel>();
        panel.open();
        for (int frame = 0; frame < 10; ++frame) {
            RunRequests();
            CommonArenaServerManager::UpdateSendRoutine();
            Step();
        }
        return panel;
    }
};

TEST_F(ArenaTabsTest, TheRankingsGoByScoreAndHaveThePlayerInThemOnce) {
    auto& panel = Open<ArenaRankingPanel>(".arena-ranking");
    const auto& list = panel.Records<ArenaRankListItemContainer>("Rankers");
    for (const auto type : {1, 2, 3}) {
        SCOPED_TRACE(type);
        panel.rank_type = ArenaRankingPanel::RankingType{type};
        panel.update();
        EXPECT_THAT(list.All(), SizeIs(type == 2 ? 6 : 41));
        EXPECT_TRUE(std::ranges::is_sorted(list.All(), std::greater(),
                                           [](const auto& ranker) { return ranker->rankerInfo.score; }));
        ASSERT_TRUE(list.Selected());
        const int64_t me = (*list.Selected())->userid;
        EXPECT_EQ(me, kUserId);
        EXPECT_EQ(std::ranges::count(list.All(), me, [](const auto& ranker) { return ranker->userid; }), 1);
    }

    // Among friends a match counts at once.
    RankData::Instance().arenaMyInfo->rankerInfo.score = 5000;
    panel.rank_type = ArenaRankingPanel::RankingType::FriendRanking;
    panel.update();
    EXPECT_EQ(list.All().front()->rankerInfo.score, 5000);
}

TEST_F(ArenaTabsTest, OnlyALostDefenceThatWaitsCanBeAvenged) {
    auto& panel = Open<ArenaDefenceLogPanel>(".arena-log");
    const auto& list = panel.Records<ArenaAttackRow>("Attacks");
    std::vector<std::string> shown;
    for (const auto& attacker : list.All()) {
        const ArenaAttackRow& row = *list.RowOf(attacker);
        const auto words = [&](std::string_view path) { return row.Get<SpriteText>(path).PlainText(); };
        shown.push_back(words("01UserInfo/Text_Result") + ", " + words("01UserInfo/Text_Time") + ": " +
                        words("03Button/Text") + (row.Get<Control>("03Button").controlIsEnabled() ? "!" : ""));
    }
    EXPECT_THAT(shown,
                ElementsAre("Defence lost, 1 h ago: Revenge!", "Defended, 8 h ago: Won", "Defence lost, 1 d ago: Won"));
}

class RevengeTest : public ModeTest {};

TEST_F(RevengeTest, IsTakenOnce) {
    const std::pair<int64_t, int64_t> attacks[] = {{919, 9101}, {926, 9104}};
    ChangePlayer([](StandIn::Player& player) {
        StandIn::ArenaOf(player).attacks.push_back({.id = 9104, .attacker = 926, .outcome = StandIn::LOST});
    });
    Send<QFReqPVPUserState>();
    Send<QFReqPVPMatchLogList>();
    Prove({"PVP", 120101,
           [next = std::begin(attacks)]() mutable {
               const auto& [attacker, index] = *next++;
               BattleInfo::Instance().SetStageInfoPVP(BattleInfo::CurrentStage, attacker, UserDB::MyServerId(), index);
           },
           [] {
               const Party& party =
                   PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::Arena_Attack);
               return StartRequest::Of<QFReqBattleStartPVP>(120101, party.GetPartyAbilityInfo());
           }});
    server.WithPlayer([](StandIn::Player& player) {
        EXPECT_EQ(StandIn::ArenaOf(player).attacks.At(9101).revenge, StandIn::WON);
        EXPECT_EQ(StandIn::ArenaOf(player).attacks.At(9104).revenge, StandIn::NOT_PLAYED);
    });
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
