/*
 * Decides whether a world boss can be fought now and, if not, why. The league is asked first, then
 * the weekday: GetPlayableState gives the bare state, WhyClosed turns it into a text, and
 * TellIfClosed shows that text. An empty reason is the one sign of an open boss, so both callers'
 * answers rest on it.
 */
#include "features/worldboss/BossRaidItem.h"

#include "battle/hero/UnitSys.h"
#include "features/worldboss/BossRaidInfo.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

int32_t BossRaidItem::RSC_ID() const {
    return BossRaidInfo::BossRscID(Index);
}

const Unit* BossRaidItem::RSC() const {
    return UnitSys::GetRSC(RSC_ID());
}

// Each has its weekday, and on the last day of the league all can be fought.
BossRaidItem::PlayableState BossRaidItem::GetPlayableState() const {
    if (BossRaidInfo::Instance().league.UntilStart() > 0) return PlayableState::WaitLeagueStart;
    const int32_t today = BossRaidInfo::WeekID();
    // Sunday is 0, as is an Index that was never set, so without the check for SUN such an item
    // would open on Sundays. On Wednesday (3) the boss with Index 3 is open and the one with 4
    // waits; on Saturday (6) the Index does not matter.
    const bool isOpen = today == BossRaidInfo::BOSSRAID_ALL_OPEN_DAY || (today != BossRaidInfo::SUN && today == Index);
    return isOpen ? PlayableState::Playable : PlayableState::WaitPlayDay;
}

std::string BossRaidItem::WhyClosed() const {
    if (!BossRaidInfo::IsPlayable()) return LocalizedText::Get("Common_BlockGame");
    const PlayableState state = GetPlayableState();
    if (state == PlayableState::Playable) return "";
    return LocalizedText::Get(state == PlayableState::WaitLeagueStart ? "Bossraid_NoticeBossraidEnd"
                                                                      : "Bossraid_NoticeBossraidEndTime");
}

bool BossRaidItem::TellIfClosed() const {
    const std::string reason = WhyClosed();
    if (!reason.empty()) GameUI::ToastPopupMessege(reason);
    return reason.empty();
}

}  // namespace gh
