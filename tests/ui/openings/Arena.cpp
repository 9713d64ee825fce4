#include "../SampleOpening.h"
#include "features/arena/screens/ArenaClassUPPopupState.h"
#include "features/arena/screens/ArenaRankRewardPopupState.h"
#include "features/arena/screens/ArenaWinBonusPopupState.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"

namespace gh {
namespace {

using Grade = RankerInfo::ArenaGrade;
using enum QFGoodsType::Type;

const SampleOpening classUp(ArenaClassUPPopupState::kId, [] { ArenaClassUPPopupState::OpenPopup(Grade::Platinum3); });
const SampleOpening rankReward(ArenaRankRewardPopupState::kId,
                               [] { ArenaRankRewardPopupState::OpenPopup(Grade::Challenger, {}); });
const SampleOpening rankBonus(RankRandomRewardPopupState::kId, [] {
    RankRandomRewardPopupState::OpenPopupPVP(Grade::Challenger, {{DIAMOND, 100}, {UNIT_TICKET, 1, 4003}});
});

const SampleOpening winBonus(ArenaWinBonusPopupState::kId, [] { ArenaWinBonusPopupState::OpenPopup(7, 20, 30); });

}  // namespace
}  // namespace gh
