#include "features/arena/screens/ArenaRankListItemContainer.h"

#include "engine/controls/Control.h"
#include "features/social/UserDB.h"
#include "features/social/screens/PlayerLine.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

void ArenaRankListItemContainer::Show(const std::shared_ptr<User>& ranker) const {
    constexpr int32_t kMedals = 3;
    using Goods = QFGoodsTypeInstance;
    const auto& [rank, score] = std::pair(ranker->rankerInfo.rank, ranker->rankerInfo.score);
    const bool hasMedal = rank >= 1 && rank <= kMedals;
    for (int32_t place = 1; place <= kMedals; ++place) SetActive(Format("02Top3/NO{0}", place), rank == place);
    SetActive("03Rank", !hasMedal);
    SetText("03Rank/Text_Rank", rank > 0 ? std::to_string(rank) : "-");
    SetText("01UserInfo/Text_BattlePoint",
            score == 0 ? "-" : Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::AMOUNT, score));

    PlayerLine::Show(*this, *ranker);
    const bool isNeighbour = ranker->server_id == UserDB::MyServerId();
    CloseFor("04Button", isNeighbour ? "" : LocalizedText::Get("ArenaRankingPanel_CannotVisitAnotherServerUser"));
    Get<Control>("04Button").SetControlIsEnabled(ranker->userid != UserStat::MyStat().Userid);
}

}  // namespace gh
