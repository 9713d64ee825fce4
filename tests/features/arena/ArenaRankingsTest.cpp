#include <gmock/gmock.h>

#include "engine/controls/Control.h"
#include "engine/controls/SpriteText.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/arena/screens/ArenaBattleListItemContainer.h"
#include "features/arena/screens/ArenaDefenceLogPanel.h"
#include "features/arena/screens/ArenaRankListItemContainer.h"
#include "features/arena/screens/ArenaRankingPanel.h"
#include "features/social/User.h"
#include "support/PlayerTest.h"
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
                ElementsAre("Defence lost, 1 h ago: Revenge!", "Defended, 8 h ago: Win", "Defence lost, 1 d ago: Win"));
}

}  // namespace
}  // namespace gh
