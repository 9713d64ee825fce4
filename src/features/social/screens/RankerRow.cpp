/*
 * Fills one row of a ranking from a user and a score: a medal or a place number, the points, then
 * the player's own line. ShowRanker runs ShowStanding first and then decides whether the visit
 * button works.
 */
#include "features/social/screens/RankerRow.h"

#include "engine/controls/Control.h"
#include "engine/words/Says.h"
#include "features/social/UserDB.h"
#include "features/social/screens/PlayerLine.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

void RankerRow::ShowStanding(User& ranker, int32_t score, std::string_view levelPrefix, bool mayHaveMedal) const {
    constexpr int32_t kMedals = 3;
    using Goods = QFGoodsTypeInstance;
    const int32_t rank = ranker.rankerInfo.rank;
    // Rank 2 lights NO2 alone and hides the number. Rank 5 lights no medal and shows "5", and rank
    // 0 also gets no medal but shows "-".
    const int32_t medal = mayHaveMedal && rank <= kMedals ? rank : 0;
    for (int32_t place = 1; place <= kMedals; ++place) SetActive(Format("02Top3/NO{0}", place), medal == place);
    SetActive("03Rank", medal < 1);
    SetText("03Rank/Text_Rank", rank > 0 ? std::to_string(rank) : "-");
    const std::string points = Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::AMOUNT, score);
    SetText("01UserInfo/Text_Score", score == 0 ? "-" : points);
    Says::On(Get("01UserInfo/Text_Score"), score == 0 ? "no points" : "{0} points");
    PlayerLine::Show(*this, ranker, levelPrefix);
}

void RankerRow::ShowRanker(User& ranker, int32_t score, std::string_view levelPrefix) const {
    ShowStanding(ranker, score, levelPrefix);
    const bool isNeighbour = ranker.server_id == UserDB::MyServerId();
    CloseFor("04Button", isNeighbour ? "" : LocalizedText::Get("ArenaRankingPanel_CannotVisitAnotherServerUser"));
    // A second, separate condition: the player's own row is disabled by user id, whatever the
    // server check decided.
    Get<Control>("04Button").SetControlIsEnabled(ranker.userid != UserStat::MyStat().Userid);
}

}  // namespace gh
