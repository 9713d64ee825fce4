/*
 * Runs the arena's button on the world map: it shows the points left and leads the player into the
 * arena. OpenUI starts a routine that first brings the league times up to date, then checks that
 * the arena is open, starts a repair of the defence party if needed, and at last opens the screen
 * or tells how long to wait. Each check that fails ends the routine with a message.
 */
#include "features/stages/buttons/UIArenaDungeon.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "engine/scene/ComponentKind.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/parties/PartyDB.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<UIArenaDungeon> registered("UIArenaDungeon");

// The times are due when no timer was ever set, or when the one that exists has run out.
bool AreLeagueTimesDue() {
    using Timers = RefreshInstanceManager;
    return !Timers::HaveRefreshInstance(Timers::PVP_ACCOUNT_FINISH) ||
           Timers::NeedRefreshInstance(Timers::PVP_ACCOUNT_FINISH);
}

// Starts the repair of a defence party that is empty or breaks a rule. Nobody waits for it.
void CheckDefenceParty() {
    using enum ArenaInfo::RuleEventType;
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    const Party& party = PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::Arena_Defence1);
    const auto repair = [](auto rule) { Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(rule)); };

    // The limit on myths holds during its own event and also whenever no rule event runs; only
    // another rule's event lifts it.
    const bool limitsMyths = arena.current_event_type == GodUnitLimit || !arena.IsRuleEventTime();
    // An empty party is repaired under this rule whatever event runs. The loop below repairs it
    // again for each further rule in force.
    if ((limitsMyths && party.IsContainLimitRuleUnit(GodUnitLimit)) || party.MemberCount() == 0) repair(GodUnitLimit);
    for (const auto rule : {BanUnit, QualityLimit}) {
        if (arena.IsInForce(rule) && (party.IsContainLimitRuleUnit(rule) || party.MemberCount() == 0)) repair(rule);
    }
}

}  // namespace

void UIArenaDungeon::UpdateAssetKey() {
    const int32_t points = UserStat::MyStat().BP();
    // The count is hidden at zero points and while the dungeon is locked.
    ShowCount(points > 0 && !IsLocked(), Format("x{0}", points));
}

void UIArenaDungeon::OpenUI() {
    BattleInfo::UnsetStageInfo();
    Game::Instance()->StartRoutine(OpenArena());
}

Routine UIArenaDungeon::OpenArena() {
    QFSound::PlaySE(kChoose);
    if (AreLeagueTimesDue()) co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    // The rank data can demand a refresh even if the timers did not, or still demand one after the
    // first reply. So up to two requests go out, one after the other.
    if (RankData::Instance().IsForcedRefresh()) co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    // If the demand outlasts the reply, the arena stays shut, and the player gets a message
    // instead of old rankings.
    if (RankData::Instance().IsForcedRefresh()) co_return GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
    if (!ArenaInfo::IsArenaOpen()) co_return ToastLockByLevel(TutorialType::Arena);
    CheckDefenceParty();
    OpenArenaOrTellDeadline();
}

void UIArenaDungeon::OpenArenaOrTellDeadline() {
    // An open arena may still not be playable; the player then sees the time until the league's
    // accounts are finished.
    if (ArenaInfo::IsArenaPlayable()) return Game::PushSubGameState(Game::ARENA_UI_POPUP_STATE);
    const std::string wait = Util::TimeStampToTimeString(RankData::Instance().ARENA_ACCOUNT_FINISH_TIME());
    GameUI::ToastPopupMessege(LocalizedText::Get("Common_NoticeWeeklyRankingDeadLine", wait));
}

}  // namespace gh
