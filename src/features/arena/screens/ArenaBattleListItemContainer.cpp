#include "features/arena/screens/ArenaBattleListItemContainer.h"

#include "core/UtilTimeText.h"
#include "engine/controls/Control.h"
#include "engine/words/Says.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/screens/OpposingParty.h"
#include "features/social/User.h"
#include "features/social/screens/PlayerLine.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

void ArenaBattleListItemContainer::ShowFighter(User& fighter) const {
    PlayerLine::Show(*this, fighter);
    OpposingParty{"02HeroPartyInfo", 58, 50}.Show(*this, fighter.rankerInfo);
}

void ArenaBattleListItemContainer::ShowButton(std::string_view key, bool canFight) const {
    SetTextById("03Button/Text", key);
    Get<Control>("03Button").SetControlIsEnabled(canFight);
}

void ArenaOpponentRow::Show(const std::shared_ptr<User>& opponent) const {
    using enum RankerInfo::ArenaResultState;
    const RankerInfo& standing = opponent->rankerInfo;
    ShowFighter(*opponent);
    SetActive("01UserInfo/Icon_Rank", true);
    ArenaRankIcon::CreateArenaRankIcon(Find("01UserInfo/Icon_Rank"), standing.grade, 1, standing.raid_winner);
    SetText("01UserInfo/Text_Rank", standing.rank == 0 ? "" : LocalizedText::Get("Common_PreRanking", standing.rank));
    const std::string points =
        QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::AMOUNT, standing.score);
    SetText("01UserInfo/Text_BattlePoint", standing.score == 0 ? "-" : points);
    Says::On(Get("01UserInfo/Text_BattlePoint"), standing.score == 0 ? "no points" : "{0} points");
    ShowButton(standing.state == Won    ? "Common_Win"
               : standing.state == Lost ? "Common_Lose"
               : standing.state == Draw ? "Common_Draw"
                                        : "Common_Battle",
               standing.state == NotPlayed);
}

void ArenaAttackRow::Show(const std::shared_ptr<User>& attacker) const {
    using enum RankerInfo::ArenaResultState;
    using Defence = RankerInfo::ArenaDefenceResultState;
    const RankerInfo& attack = attacker->rankerInfo;
    const bool isLost = attack.defence_state == Defence::DefenceFailed;
    ShowFighter(*attacker);
    SetActive("03Button/Revenge", isLost && (attack.state == Won || attack.state == Lost || attack.state == Draw));
    switch (attack.defence_state) {
        case Defence::DefenceSuccess: ShowButton("Common_Win", false); break;
        case Defence::Draw: ShowButton("Common_Draw", false); break;
        case Defence::DefenceFailed:
            ShowButton(attack.state == Won    ? "Common_Win"
                       : attack.state == Lost ? "Common_Lose"
                       : attack.state == Draw ? "Common_Draw"
                                              : "Common_Revenge",
                       attack.state == Revengable);
    }
    SetTextById("01UserInfo/Text_Result", attack.defence_state == Defence::DefenceSuccess ? "Common_DefenceSuccess"
                                          : attack.defence_state == Defence::Draw         ? "Common_Draw"
                                                                                          : "Common_DefenceFail");
    SetTextById("01UserInfo/Text_Time", "Common_Before",
                Util::TimeStampToTimeString(QFNetwork::EstimatedCurrentServerTime() - attack.lastPlayTime));
}

}  // namespace gh
