// Parties, and the battles against the game's own enemies.

#include "battle/loop/Battle.h"
#include "battle/loop/BattleFinish.h"
#include "battle/setup/BattleInfo.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/parties/PartyDB.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/requests/QFReqGoodsState.h"

namespace gh::ServerErrors {
namespace {

void StopAutoRepeat() {
    constexpr auto kNone = BattleInfo::AutoRepeatPlayState::None;
    if (BattleInfo::Instance().AutoRepeatPlay() != kNone) BattleInfo::Instance().SetAutoRepeatPlay(kNone);
}

void LeaveForVillage() {
    Game::ClearSubGameState(true);
    if (Battle* battle = Battle::Instance())
        battle->finish.LeaveUnjudged();
    else
        Game::GoToVillage();
}

// --- Parties

bool IsInArenaTutorial() {
    return TutorialManager::PlayingProcess(TutorialType::Arena) != nullptr;
}

bool IsFreeToPlay() {
    return (Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE) && !IsInArenaTutorial();
}

// One of the routines waits to start the battle with the party that was refused.
void AbandonPartySelection() {
    PartyDB::Instance().partySet.RollBackToPreviousPartyList();
    Game::Instance()->StopAllRoutines();
    if (Game::GameState == Game::BATTLE_STATE) BattleInfo::Instance().ReturnToPreviousStage();
    Game::PopSubGameState(PARTY_SELECT_UI_POPUP_STATE, true);
}

void AddParties(RuleTable& requests) {
    const Step refuseParty = Unless(
        IsOpen(GUILD_BATTLE_PARTY_SELECT_POPUP_STATE, GUILD_BATTLE_DEFENCE_SETTING_POPUP_STATE),
        Do(StopAutoRepeat, If(IsOnTop(PARTY_SELECT_UI_POPUP_STATE), Do(AbandonPartySelection, Send<QFReqGoodsState>())),
           ErrorDialog));
    requests.For("QFReqPartyListSetting")
        .On(FAILURE_PARTY_SETTING_UPDATING_GUILD_BATTLE, If(IsFreeToPlay, refuseParty))
        .Otherwise(refuseParty);
}

// --- Starting, continuing and finishing a battle

void LoseBattle() {
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    if (Battle* battle = Battle::Instance()) battle->finish.PlayLoseJudgeAndSendPacket();
}

// The world raid's finish is one too, but has a dialog of its own.
constexpr std::initializer_list<std::string_view> kBattleEnds = {
    "QFReqBattleFinishNormal",    "QFReqBattleFinishTower", "QFReqBattleFinishTowerHard",
    "QFReqBattleFinishTowerHell", "QFReqBattleFinishPVP",   "QFReqBattleFinishEquipment",
    "QFReqBattleFinishJewel",     "QFReqBattleFinishPet",   "QFReqBattleFinishMythologyEquipment",
    "QFReqBattleFinishRune",      "QFReqBattleFinishEvent", "QFReqBattleFinishAdvances",
    "QFReqBattleFinishBoss",      "QFReqBattleFinishGuild", "QFReqBattleGuildWaveOpen"};

bool HasGivenUp() {
    const Battle* battle = Battle::Instance();
    return battle && battle->battleResultState == BATTLE_RESULT_STATE::GIVEUP;
}

// In the tower, the finish may only close the run that the player has given up for another try.
void LeadOutOfBattle(const ServerError& error) {
    if (BattleInfo::Instance().towerReplay) return;
    StopAutoRepeat();
    if (!error.isRetried) return ErrorDialog(error);
    HasGivenUp() ? LeaveForVillage() : LogInAgainAfterLostReply(error);  // A battle that was given up has paid nothing.
}

void AddBattleEnds(RuleTable& battleEnds) {
    battleEnds.For(kBattleEnds).Always(LeadOutOfBattle);
    battleEnds.For("QFReqBattleFinishRaid").Always(LeadOutOfBattle);
}

void AddBattles(RuleTable& afterDialog) {
    afterDialog.For({"QFReqBattleStartNormal", "QFReqBattleStartEquipment", "QFReqBattleStartJewel"})
        .On(FAILURE_BATTLE_FRIEND_SELECT_ALREADY_USED, MarkStale<UserDB>(UserDB::SubDB::FriendList));
    afterDialog.For("QFReqBattleStartPet").On(FAILURE_STAGE_PET_TRY_COUNT_INIT, Send<QFReqFarmingPetState>());
    afterDialog.For("QFReqBattleStartRune").On(FAILURE_STAGE_RUNE_DAILY_INIT, Send<QFReqFarmingRuneState>());
    afterDialog.For("QFReqBattleStartEvent")
        .Always(Send<QFReqFarmingEventState>(),
                Close(PARTY_SELECT_UI_POPUP_STATE, EVENT_DUNGEON_POPUP_STATE, EVENT_DUNGEON_SELECT_POPUP_STATE));
    // The party screen has taken the try already.
    afterDialog.For("QFReqBattleStartBoss").Always(Send<QFReqBossUserState>());

    afterDialog.For("QFReqBattleContinue")
        .On({FAILURE_STAGE_WRONG_STAGE_ID, FAILURE_STAGE_ID_NOT_MATCH}, Game::GoToVillage)
        .On(FAILURE_NOT_ENOUGH_CRYSTAL, LoseBattle);
    // The party screen has taken the price already.
    afterDialog.For("QFReqBattleFriendSelect").Always(Send<QFReqGoodsState>(), LeaveForVillage);
    afterDialog.For(kBattleEnds).Always(LeaveForVillage);
}

// --- The tower

void AddTower(RuleTable& requests, RuleTable& afterDialog) {
    requests.For("QFReqBattleEnemyList")
        .On(FAILURE_BATTLE_TOWER_ALL_CLEAR,
            If(IsOnTop(TOWER_OF_TREASURE_UI_POPUP_STATE), Call(&TowerOfTreasureUIPopupState::SetFloorInfo)))
        .Otherwise(ErrorDialog);
    afterDialog.For("QFReqBattleEnemyList").Always(CloseTopPopup);

    const Step closeHeroReset = Close(TOWER_DUNGEON_UNIT_RESET_CONFIRM_POPUP_STATE,
                                      TOWER_DUNGEON_UNIT_SELECT_POPUP_STATE, TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE);
    afterDialog.For({"QFReqTowerHellChallengeUnitReset", "QFReqTowerHellChallengeUnitResetForced"})
        .On(FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT, Send<QFReqTowerState>().Then(closeHeroReset))
        .Otherwise(MarkStale<DungeonDB>(DungeonDB::SubDB::Tower), closeHeroReset,
                   Close(TOWER_OF_TREASURE_UI_POPUP_STATE));
}

// --- Secret dungeons

void DeselectSecretDungeon() {
    if (auto* list = Opened<SecretDungeonUIPopupState>()) list->selectedDungeon = nullptr;
}

void AddSecretDungeons(RuleTable& afterDialog) {
    afterDialog.For({"QFReqSecretStageRun", "QFReqSecretStageEventRun"})
        .Always(DeselectSecretDungeon, Send<QFReqSecretStageList>(), Send<QFReqSecretStageEventList>(),
                Send<QFReqUnitList>(), Send<QFReqPetList>());
}

// --- The world boss and the world raid

QFNetResultPtr OwnRaidGroup(const ServerError& /*error*/) {
    return QFReqCommonRaidGroupInfo::AskForMine();
}

void AddRaids(RuleTable& requests, RuleTable& afterDialog) {
    afterDialog
        .For({"QFReqBossUserState", "QFReqBossMatchBossList", "QFReqBossRankStateFriend", "QFReqBossRankStateTop"})
        .Always(Close(WORLD_BOSS_UI_POPUP_STATE));
    // Else each opening of the screen would ask for the same reward, and close.
    afterDialog.For("QFReqRankRewardBoss")
        .Always(Close(WORLD_BOSS_UI_POPUP_STATE), MarkStale<BossRaidInfo>(BossRaidInfo::SubDB::State));

    requests.For("QFReqOpenRaidMemberLogUnitInfo")
        .On({FAILURE_NOT_EXIST_USER_BASE, FAILURE_ACCOUNT_NOT_ACTIVE}, Toast("Common_DoseNotExistUser"),
            Sending(OwnRaidGroup).Then(Call(&WorldRaidUIPopupState::SetUI)))
        .Otherwise(ErrorDialog);

    constexpr auto kRaid = WORLD_RAID_BOSS_UI_POPUP_STATE;
    const Step refresh = Send<QFReqRaidUserState>();
    afterDialog.For("QFReqRaidUserState").Always(Close(WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE, kRaid));
    afterDialog.For("QFReqRaidUserReward").Always(refresh);
    afterDialog.For("QFReqRaidMemberRewardType")
        .Always(refresh, Close(WORLD_RAID_REWARD_TYPE_SELECT_POPUP_STATE, kRaid));
    afterDialog.For("QFReqCommonRaidRankStateTop").Always(refresh, Close(kRaid));
    afterDialog.For("QFReqCommonRaidGroupInfo")
        .Always(refresh, If(IsIn(Game::BATTLE_STATE), LeaveForVillage, Close(kRaid)));
    afterDialog.For({"QFReqOpenRaidMemberLogUnitInfo", "QFReqCommonRaidMemberInfoUpdate"})
        .Always(refresh, Close(WORLD_RAID_GROUP_PARTY_INFO_POPUP_STATE, kRaid));
    afterDialog.For("QFReqBattleStartRaid").Always(refresh, Close(WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE, kRaid));
    afterDialog.For("QFReqBattleFinishRaid").Always(refresh, LeaveForVillage);
}

}  // namespace

void AddBattleRules(ErrorPolicy& policy) {
    AddParties(policy.requests);
    AddBattles(policy.afterDialog);
    AddBattleEnds(policy.battleEnds);
    AddTower(policy.requests, policy.afterDialog);
    AddSecretDungeons(policy.afterDialog);
    AddRaids(policy.requests, policy.afterDialog);
}

}  // namespace gh::ServerErrors
