#include "features/arena/screens/ArenaUIPopupState.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const AtLogout registered(ArenaUIPopupState::isForceChangedDefenceParty);
const ResetAtRunEnd resetForcedChange(ArenaUIPopupState::isForceChangedDefenceParty);

}  // namespace

bool ArenaUIPopupState::isForceChangedDefenceParty = false;

int32_t ArenaUIPopupState::GetGradeIconImgID(RankerInfo::ArenaGrade grade) {
    constexpr int32_t kNoGrade = 701;
    const auto& rows = Game::RSC().reward_rank_arena->list;
    const auto row = std::ranges::find(rows, static_cast<int32_t>(grade), &RewardRankArena::rsc_id);
    return row == rows.end() ? kNoGrade : row->img_id;
}

std::string ArenaUIPopupState::GetStringForGrade(RankerInfo::ArenaGrade grade) {
    using enum RankerInfo::ArenaGrade;
    constexpr struct {
        RankerInfo::ArenaGrade first, last;
        std::string_view key;
    } kClasses[] = {
        {Challenger, Challenger, "Common_ChallengerGrade"}, {Diamond1, Diamond4, "Common_DiamondGrade"},
        {Platinum1, Platinum3, "Common_PlatinumGrade"},     {Gold1, Gold3, "Common_GoldGrade"},
        {Silver1, Silver3, "Common_SilverGrade"},           {Bronze, Bronze, "Common_BronzeGrade"},
    };
    constexpr std::string_view kSteps[] = {"I", "II", "III", "IV"};
    for (const auto& [first, last, key] : kClasses) {
        if (grade >= first && grade <= last)
            return LocalizedText::Get(key, kSteps[static_cast<int32_t>(grade) - static_cast<int32_t>(first)]);
    }
    return "";
}

}  // namespace gh
