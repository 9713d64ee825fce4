#include "features/arena/GameUIArena.h"

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTimeText.h"
#include "data/GeneralData.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/parties/PartyDB.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {

Routine GameUI::OpenArena() {
    QFSound::PlaySE("UI_Button_Choose");
    if (!RefreshInstanceManager::HaveRefreshInstance(RefreshInstanceManager::PVP_ACCOUNT_FINISH))
        co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    if (!ArenaInfo::IsArenaOpen()) {
        co_return ToastPopupMessege(
            LocalizedText::Get("Common_LockContensByLevel", TutorialManager::GetStartLevel(TutorialType::Arena)));
    }
    CheckArenaDefence();
    OpenArenaOrTellDeadline();
}

void GameUI::CheckArenaDefence() {
    using enum ArenaInfo::RuleEventType;
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    const Party& party = PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::Arena_Defence1);
    const auto repair = [](auto rule) { Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(rule)); };

    const bool limitsMyths = arena.current_event_type == GodUnitLimit || !arena.IsRuleEventTime();
    if ((limitsMyths && party.IsContainLimitRuleUnit(GodUnitLimit)) || party.MemberCount() == 0) repair(GodUnitLimit);
    for (const auto rule : {BanUnit, QualityLimit}) {
        if (arena.IsInForce(rule) && (party.IsContainLimitRuleUnit(rule) || party.MemberCount() == 0)) repair(rule);
    }
}

void GameUI::OpenArenaOrTellDeadline() {
    if (ArenaInfo::IsArenaPlayable()) return Game::PushSubGameState(Game::ARENA_UI_POPUP_STATE);
    const std::string wait = Util::TimeStampToTimeString(RankData::Instance().ARENA_ACCOUNT_FINISH_TIME());
    ToastPopupMessege(LocalizedText::Get("Common_NoticeWeeklyRankingDeadLine", wait));
}

}  // namespace gh
