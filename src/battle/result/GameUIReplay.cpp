/*
 * Leads from the result of one battle to the party screen of the next, and switches auto-repeat on
 * and off. A play-again or stage button picks the stage, lets ReplayNeeds check what it costs,
 * stores the stage in BattleInfo and then opens the popup of its mode. Auto-repeat uses the same
 * path: RepeatBattle sets the state to Active and calls a play-again button, whose bool answer
 * decides whether repeating goes on. The state lives in BattleInfo, so the popups and the result's
 * button bar work from the same value.
 */
#include "battle/result/GameUIReplay.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/result/BattleResult.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilText.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/screens/BossRaidUIPopupState.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// Makes the operations available by name. The lambdas drop the bool that the two play-again
// buttons return for RepeatBattle.
const GameUI::NamedOperations registered{
    {"BattlePlayAgainButton", [] { GameUI::BattlePlayAgainButton(); }},
    {"WorldBossBattlePlayAgainButton", [] { GameUI::WorldBossBattlePlayAgainButton(); }},
    {"WorldRaidBattlePlayAgainButton", GameUI::WorldRaidBattlePlayAgainButton},
    {"BattleNextStageButton", GameUI::BattleNextStageButton},
    {"ButtonPrevStageButton", GameUI::ButtonPrevStageButton},
    {"BattleAutoRepeatButton_On", GameUI::BattleAutoRepeatButton_On},
    {"BattleAutoRepeatButton_Off", GameUI::BattleAutoRepeatButton_Off},
    {"CloseEquipmentUpgradePopup", GameUI::CloseEquipmentUpgradePopup}};

using RepeatState = BattleInfo::AutoRepeatPlayState;

// --- The next battle

void StopResultCountdown() {
    if (Battle* battle = Battle::Instance()) battle->result.StopGoingOn();
}

Stage* StageAfterThis() {
    return DungeonDB::Instance().dungeonSet.Get_NEXT_STAGE(Battle::CurrentStage());
}

std::string FloorTitle() {
    return Util::GetStringByBuilder(BattleInfo::CurrentDungeon->field_name, " ", Battle::CurrentStage().field_name);
}

void ClimbTo(Stage& floor, bool isContinue) {
    BattleInfo& info = BattleInfo::Instance();
    // The floor goes up by one here: after floor 41 the stage is set with 42. HasEnergyFor prices
    // that same floor, so the two additions have to stay alike.
    info.SetStageInfoWithFloor(&floor, info.CurrentTowerFloor + 1);
    TowerDungeonPartySelectPopupState::OnOpen(FloorTitle(), isContinue);
}

void MoveToStoryStage(Stage& stage) {
    // The check comes before SetStageInfo, so a refusal leaves the chosen stage as it was.
    if (!ReplayNeeds::CheckStoryStage(stage)) return;
    BattleInfo::SetStageInfo(&stage);
    PartySelectUIPopupState::OpenPopup(stage.field_name, Battle::Category(), RepeatState::None, false);
}

// Expects a stage that has already passed CheckReplay. For the tower that is the next floor's
// stage, which is why it goes through ClimbTo with the tower's own floor count; the other modes
// with floors keep CurrentFloor(). The story is set without a floor, and runes have a popup of
// their own.
void PlayAgain(Stage& stage) {
    BattleInfo& info = BattleInfo::Instance();
    const DUNGEON_CATEGORY category = stage.DungeonCategory();
    if (category == DUNGEON_CATEGORY::TOWER_OF_TREASURE) return ClimbTo(stage, false);
    if (category == DUNGEON_CATEGORY::NORMAL) {
        BattleInfo::SetStageInfo(&stage);
        return PartySelectUIPopupState::OpenPopup(stage.field_name, Battle::Category(), info.AutoRepeatPlay(), true);
    }

    info.SetStageInfoWithFloor(&stage, info.CurrentFloor());
    if (category == DUNGEON_CATEGORY::RUNE) return RunePartySelectPopupState::OpenPopup(&stage);
    // The event type is passed on for event dungeons alone; the other modes that get here pass
    // None, whatever CurrentEventDungeonType still holds.
    PartySelectUIPopupState::OpenPopup(
        FloorTitle(), Battle::Category(), info.AutoRepeatPlay(), true,
        category == DUNGEON_CATEGORY::EVENT ? BattleInfo::CurrentEventDungeonType : BattleInfo::EventDungeonType::None);
}

// --- Auto-repeat

bool HasRepeatButton(const Stage& stage) {
    return BattleSpeed::isShowAutoRepeatUI(stage.DungeonCategory());
}

// The tower and the world boss have to be earned, and say so themselves.
bool IsRepeatUnlocked(const Stage& stage) {
    const TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    const bool isTower = stage.DungeonCategory() == DUNGEON_CATEGORY::TOWER_OF_TREASURE;
    // Level 1 is the normal tower and level 2 the hard one, each with its own unlock. Any other
    // stage falls through to the last line, where just the world boss has a condition, which is
    // asked for the current week.
    if (isTower && stage.lv == 1) return tower.IsNormalTowerAutoBattle();
    if (isTower && stage.lv == 2) return tower.IsHardTowerAutoBattle();
    return stage.DungeonCategory() != DUNGEON_CATEGORY::WORLD_BOSS ||
           BossRaidInfo::IsBossRaidAutoBattle(BossRaidInfo::WeekID());
}

// True once a won result has played to its end. BattleAutoRepeatButton_Off then starts the next
// battle at once instead of reserving it.
bool IsAtEndOfWin(const Battle& battle) {
    return battle.state == BATTLE_STATE::RESULT && battle.result.IsWon() &&
           battle.result.ani_state == BattleResult::RESULT_ANI_STATE::END;
}

}  // namespace

bool GameUI::BattlePlayAgainButton() {
    QFSound::PlaySE("UI_Button_Choose");
    const DUNGEON_CATEGORY category = Battle::CurrentStage().DungeonCategory();
    // A rune replay leaves the result's countdown running; the other modes stop it before anything
    // is checked.
    if (category != DUNGEON_CATEGORY::RUNE) StopResultCountdown();

    Stage* stage = category == DUNGEON_CATEGORY::TOWER_OF_TREASURE ? StageAfterThis() : BattleInfo::CurrentStage;
    // Above the last tower floor there may be no stage, so the null test has to come before the
    // reference is taken. False makes RepeatBattle end auto-repeat.
    if (!stage || !ReplayNeeds::CheckReplay(*stage)) return false;
    PlayAgain(*stage);
    return true;
}

bool GameUI::WorldBossBattlePlayAgainButton() {
    QFSound::PlaySE("UI_Button_Choose");
    StopResultCountdown();
    if (!ReplayNeeds::CheckWorldBoss()) return false;
    BossRaidUIPopupState::StartAction(BattleInfo::CurrentBossRaidItem, BattleInfo::Instance().AutoRepeatPlay());
    // Whether the party popup is open now serves as the answer, and RepeatBattle relies on it.
    return Game::Popup<PartySelectUIPopupState>().IsOpen();
}

void GameUI::WorldRaidBattlePlayAgainButton() {
    QFSound::PlaySE("UI_Button_Choose");
    // An empty reason means that nothing stands in the way.
    const std::string reason = ReplayNeeds::WhyNoFight();
    reason.empty() ? WorldRaidPartySelectUIPopupState::OnOpen() : ToastPopupMessege(reason);
}

void GameUI::BattleNextStageButton() {
    QFSound::PlaySE("UI_Button_Choose");
    const DUNGEON_CATEGORY category = Battle::CurrentStage().DungeonCategory();
    if (category != DUNGEON_CATEGORY::NORMAL && category != DUNGEON_CATEGORY::TOWER_OF_TREASURE) return;

    Stage* next = StageAfterThis();
    if (!next) return ToastPopupMessegeWithTextID("GameUI_NoticeLastStage");
    // The story has its energy and room checked in MoveToStoryStage, whereas the tower needs just
    // the energy check below.
    if (category == DUNGEON_CATEGORY::NORMAL) return MoveToStoryStage(*next);
    if (ReplayNeeds::HasEnergyFor(*next)) return ClimbTo(*next, true);
    // Without energy for the next floor, auto-repeat is switched off before the shop is offered.
    if (BattleSpeed::IsRepeating()) BattleAutoRepeatButton_On();
    ReplayNeeds::OfferEnergy();
}

void GameUI::ButtonPrevStageButton() {
    QFSound::PlaySE("UI_Button_Choose");
    if (Stage* previous = DungeonDB::Instance().dungeonSet.Get_PREV_NORMAL_STAGE(Battle::CurrentStage()))
        MoveToStoryStage(*previous);
}

// --- Auto-repeat

void GameUI::BattleAutoRepeatButton_On() {
    Battle* battle = Battle::Instance();
    if (!IsAutoPlayUnlocked() || !battle || !HasRepeatButton(Battle::CurrentStage())) return;
    // Outside the story the result's button bar has to leave its countdown as well. In the story
    // just the state below changes.
    if (Battle::CurrentStage().DungeonCategory() != DUNGEON_CATEGORY::NORMAL)
        battle->result.buttons.StopAutoRepeatBattle();
    BattleInfo::Instance().SetAutoRepeatPlay(RepeatState::None);
}

void GameUI::BattleAutoRepeatButton_Off() {
    if (!IsAutoPlayUnlocked()) return;
    // A party with a borrowed friend's hero can't repeat, so this is refused before any state
    // changes.
    if (PartyDB::Instance().partySet.CurParty().IsExistFriendUnit())
        return ToastPopupMessegeWithTextID("PartySelectUIPopupState_NotUseFriend");
    Battle* battle = Battle::Instance();
    if (!battle) return;
    const Stage& stage = Battle::CurrentStage();
    // isAutoRepeatBattleDungeon stands last because it may show a toast. The short circuit keeps
    // it silent when the mode is locked or has no repeat button.
    if (!IsRepeatUnlocked(stage) || !HasRepeatButton(stage) || !isAutoRepeatBattleDungeon(stage.DungeonCategory()))
        return;

    if (IsAtEndOfWin(*battle)) return RepeatBattle();
    // The battle is still going on or its result is not through, so repeating is just reserved,
    // and the current battle is put on full auto.
    BattleInfo::Instance().SetAutoRepeatPlay(RepeatState::Reserve);
    ToastPopupMessegeWithTextID("PartySelectUIPopupState_ActivateAutoPlay");
    BattleAutoButton(AutoStartState::FullAuto);
}

bool GameUI::isAutoRepeatBattleDungeon(DUNGEON_CATEGORY category) {
    // The mode is asked first, so a mode that can't repeat gives false without a toast about
    // points.
    if (!BattleSpeed::CanRepeat(category)) return false;
    if (UserStat::MyStat().AutoPlayP() > 0) return true;
    ToastPopupMessegeWithTextID("PartySelectUIPopupState_NeedAutoPlayCount");
    return false;
}

void GameUI::RepeatBattle() {
    // Active has to be set before the button is called, because PlayAgain and the world boss hand
    // AutoRepeatPlay() on to the party popup. A refusal takes it back to None below.
    BattleInfo::Instance().SetAutoRepeatPlay(RepeatState::Active);
    const bool goesOn =
        Battle::Category() == DUNGEON_CATEGORY::WORLD_BOSS ? WorldBossBattlePlayAgainButton() : BattlePlayAgainButton();
    if (!goesOn) BattleInfo::Instance().SetAutoRepeatPlay(RepeatState::None);
}

void GameUI::CloseEquipmentUpgradePopup() {
    Game::PopSubGameState();
}

// Counts the stage as fully played by setting the wave number to its last wave, then waits for the
// server's answer to the reported win.
Routine GameUI::FinishNormalBattleCoroutine() {
    const Ref<Battle> battle = Battlefield::Running();
    const Stage& stage = Battle::CurrentStage();
    battle->wave_num = stage.wave_cnt;
    const auto request = QFNetwork::RequestPacket<QFReqBattleFinishNormal>(stage.stage_id, BATTLE_RESULT_STATE::WIN);
    co_await request->Finished();
    // The battle may be gone by the time the answer comes, so it is tested again before it is
    // touched.
    if (!battle) co_return;
    // A failed request leaves a paused battle paused, but the speed goes back to normal either
    // way.
    if (request->isSucces && battle->isBattlePause) battle->speed.SetPause(false);
    battle->speed.SetGameSpeed(BattleSpeed::kNormal);
}

}  // namespace gh
