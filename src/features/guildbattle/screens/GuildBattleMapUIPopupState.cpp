/*
 * Opens, draws and closes the guild battle's map, and decides whether the battle can be used now.
 * Open starts OpenUI, which renews stale data, picks a map and pushes the popup. Start then
 * prepares the two parts of the UI, and Arrive draws at once, waits for the own guild's data and
 * hands over to the tutorial or to AniCheck. GuildWarMap says which map is meant throughout, while
 * isAniCheck and aniRoutine mark the times when the player has to wait. Most checks do more than
 * answer: they tell the player the reason and close the map.
 */
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"

#include "app/Game.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/social/AmbrelUserDB.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIGuildWarDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace battlemap {

const PopupClass<GuildBattleMapUIPopupState> registered("Popup_GBMapUI", kFullScreen);

using State = QFGuild::GUILD_BATTLE_STATE;
using PracticeFrom = GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE;

GuildBattleDataManager& Battle() {
    return GuildDataManager::guildBattleInfo();
}

void CloseIfOpen(SUB_GAME_STATE popup) {
    if (Game::IsStackedSubGameState(popup)) Game::PopSubGameState(popup, false);
}

}  // namespace battlemap
}  // namespace

// --- Opening

void GuildBattleMapUIPopupState::Open() {
    auto& map = Game::Popup<GuildBattleMapUIPopupState>();
    // An earlier opening may still be waiting for the server. Stopping it keeps a second tap from
    // pushing the map twice. The new routine runs on the game, as this popup is not open yet.
    map.openEnumerator.Stop();
    map.openEnumerator = Game::Instance()->StartRoutine(map.OpenUI());
}

Routine GuildBattleMapUIPopupState::OpenUI() {
    GuildBattleDataManager& battle = battlemap::Battle();
    if (!IsGuildMember()) co_return;
    // A block is also checked with the server, since it may have been lifted since the last
    // answer. The state is judged only after the new times are in.
    if (battle.guild_battle_time.IsRefreshTime() ||
        battle.GuildBattleStateTime() == battlemap::State::BLOCK_GUILD_BATTLE)
        co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    if (IsBlockGuildBattle() || IsCalculate()) co_return;
    if (battle.guild_my_info.isNeedUpdate)
        co_await QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>()->Finished();
    // Asked again because settlement may have begun while the request was under way.
    if (IsCalculate()) co_return;

    if (TutorialManager::IsTutorialCleared(TutorialType::GuildMember) &&
        !TutorialManager::IsTutorialCleared(TutorialType::GuildBattle_PartySetting) &&
        !TutorialManager::IsExistQuest(TutorialType::GuildBattle))
        TutorialManager::StartTutorial(TutorialType::GuildBattle);
    // Has to follow the tutorial's start, because a running quest makes ChooseMap pick the defence
    // map.
    GuildWarMap = ChooseMap();
    // Noted before the world map is closed on the next line, so that End knows whether to bring it
    // back.
    isStackWorldMap = Game::IsStackedSubGameState(WorldMapUIPopupState::kId);
    battlemap::CloseIfOpen(WorldMapUIPopupState::kId);
    battlemap::CloseIfOpen(Game::GUILD_UI_POPUP_STATE);
    Game::PushSubGameState(kId);
}

// The attack map is chosen only during BATTLE, with a matched opponent, no tutorial quest and no
// return from practice on this map. Every other case leads to the defence.
GUILD_BATTLE_MAP_TYPE GuildBattleMapUIPopupState::ChooseMap() const {
    using enum GUILD_BATTLE_MAP_TYPE;
    GuildBattleDataManager& battle = battlemap::Battle();
    if (TutorialManager::IsExistQuest(TutorialType::GuildBattle) ||
        battle.GuildBattleStateTime() != battlemap::State::BATTLE)
        return DEFENCE;
    // A reference, so setting NONE below clears the shared value, and the return from practice
    // steers only one opening.
    auto& practice = battle.guild_virtual_battle.virtualBattleType;
    if (practice == battlemap::PracticeFrom::GUILD_BATTLE_MAP) {
        practice = battlemap::PracticeFrom::NONE;
        return DEFENCE;
    }
    return QFGuild::IsMatched(battle.GuildBattleDetailState(ATTACK)) ? ATTACK : DEFENCE;
}

void GuildBattleMapUIPopupState::Start() {
    isRootObjFromPopupPool = true;
    bars = {.goods = false, .energy = false};
    isAniCheck = false;
    if (GuildWarMap == GUILD_BATTLE_MAP_TYPE::NONE) GuildWarMap = GUILD_BATTLE_MAP_TYPE::DEFENCE;
    QFSound::PlayBGM("10.MASTER_GLIMMERHOLD_Guild");
    Observe(AmbrelUserDB::Instance());
    if (GuildDataManager::myGuildInfo().userInfo.IsMember()) GuildBoardPopupState::UpdateInBackground();
    baseMapUI.Init();
    commonMapUI.Init();
    SetActive("EmptyButton", false);
    StartRoutine(Arrive());
}

// The map is there at once; what it shows may take its time.
Routine GuildBattleMapUIPopupState::Arrive() {
    GuildBattleDataManager& battle = battlemap::Battle();
    // At most one request goes out. The own guild's has priority, as its reply brings the opponent
    // along; the enemy is asked for directly only when the own data needs no refresh.
    if (battle.guild_my_info.IsRefresh())
        battle.guild_my_info.SendPacketByUnLock();
    else if (GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK && battle.IsAttackPossible())
        battle.guild_enemy_info.SendPacketByUnLock();
    SetUI(GuildWarMap);
    baseMapUI.MoveToFirst(/*immediately=*/true);
    co_await AwaitAnswer(battle.guild_my_info);
    // The tutorial takes the place of the check. If the own guild is still unknown after the wait,
    // AniCheck runs even with a quest open.
    if (battle.guild_my_info.IsKnown() && TutorialManager::IsExistQuest(TutorialType::GuildBattle))
        TutorialManager::ContinueQuest(TutorialType::GuildBattle, TutorialType::GuildBattle_PartySetting);
    else
        AniCheck();
}

// --- Closing

void GuildBattleMapUIPopupState::End() {
    QFSound::SetBGMPitch(1);
    baseMapUI.SetCurrentBaseInit();
    // A check that is cut off by closing does not get to its own Release.
    isAniCheck = false;
    aniRoutine = openEnumerator = nullptr;
    // exchange also clears the note, so the world map returns once at most, and not when the game
    // has moved on to another state.
    if (std::exchange(isStackWorldMap, false) && Game::GameState == Game::PLAY_STATE) ReopenWorldMap();
}

void GuildBattleMapUIPopupState::ReopenWorldMap() {
    auto& map = Game::Push<WorldMapUIPopupState>();
    GameObject* button = UIDungeon::GetGameObject(DUNGEON_CATEGORY::GUILD, 0);
    // Without a button for the guild dungeon, the world map simply stays where it opened.
    if (!button) return;
    auto& dungeon = button->Get<UIGuildWarDungeon>("");
    dungeon.UpdateAssetKey();
    map.MovePositionDungeon(&dungeon, false);
    dungeon.NotOpenSelect();
}

void GuildBattleMapUIPopupState::OnPressBackKey() {
    // Back is ignored while something is loading, presented or switching. After that it closes the
    // open base first, and only the next press closes the map.
    const bool isHeld = aniRoutine.IsRunning() || isAniCheck || commonMapUI.IsSwitchingAni();
    if (isHeld) return;
    if (IsBaseMapPartyActive()) return baseMapUI.CloseBaseInfo();
    Close(/*immediately=*/false);
}

// --- Drawing

void GuildBattleMapUIPopupState::Redraw() {
    auto& map = Game::Popup<GuildBattleMapUIPopupState>();
    if (map.IsOpen()) map.SetUI(map.GuildWarMap);
}

void GuildBattleMapUIPopupState::SetUI(GUILD_BATTLE_MAP_TYPE map) {
    constexpr float kAtEase = 1, kInHaste = 1.2f;
    // Set before the two parts draw, because SetUI passes them no map.
    GuildWarMap = map;
    QFSound::SetBGMPitch(map == GUILD_BATTLE_MAP_TYPE::DEFENCE ? kAtEase : kInHaste);
    commonMapUI.SetUI();
    baseMapUI.SetUI();
}

void GuildBattleMapUIPopupState::GameLoop() {
    commonMapUI.GameLoop();
    baseMapUI.GameLoop();
}

void GuildBattleMapUIPopupState::SwitchTo(GUILD_BATTLE_MAP_TYPE map) {
    // Only the choice is recorded here. Check does the drawing through Reapply, or AwaitData does
    // it at once if that map's data is still on its way.
    GuildWarMap = map;
    AniCheck(/*isUIChange=*/true);
}

// --- Whether the guild battle can be used now

bool GuildBattleMapUIPopupState::IsValidGuildBattle() {
    // The order counts: the first check that fails gives its message, and the later ones are
    // skipped, so the player sees one reason only.
    return IsGuildMember() && !RefreshCheck() && !IsBlockGuildBattle() && !IsCalculate();
}

bool GuildBattleMapUIPopupState::IsGuildMember() {
    if (GuildDataManager::myGuildInfo().userInfo.IsMember()) return true;
    battlemap::Battle().Init();
    GameUI::ToastPopupMessegeWithTextID("Common_NotGuildMemberNotUseGuildBattle");
    Close();
    return false;
}

// True means that the caller must stop. The refresh itself starts from the message's callback, and
// only if the map is still open by then.
bool GuildBattleMapUIPopupState::RefreshCheck() {
    GuildBattleDataManager& battle = battlemap::Battle();
    if (!battle.guild_battle_time.IsRefreshTime() && !battle.guild_my_info.isNeedUpdate) return false;
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "GuildBattleMapUIPopupState_RefreshInfo", [this] {
        if (IsOpen()) StartRoutine(RefreshUI());
    });
    return true;
}

bool GuildBattleMapUIPopupState::IsBlockGuildBattle() {
    if (battlemap::Battle().GuildBattleStateTime() != battlemap::State::BLOCK_GUILD_BATTLE) return false;
    battlemap::Battle().Init();
    GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
    Close();
    return true;
}

bool GuildBattleMapUIPopupState::IsCalculate() {
    if (battlemap::Battle().GuildBattleStateTime() != battlemap::State::CALCULATE) return false;
    GameUI::ToastPopupMessegeWithTextID("Common_NotUseCalculate");
    Close(/*immediately=*/false);
    return true;
}

bool GuildBattleMapUIPopupState::IsDataLoading() const {
    // Busy means that a check holds the map or that the shown guild's request is still out.
    if (!isAniCheck && !battlemap::Battle().GuildOn(GuildWarMap).IsSendPacket()) return false;
    GameUI::ToastPopupMessegeWithTextID("Common_LoadingDataNotUseFuction");
    return true;
}

void GuildBattleMapUIPopupState::TellUnknown() {
    GameUI::ToastPopupMessegeWithTextID("GuildBattleMapUIPopupState_Unknown");
}

// The own guild's reply has its opponent fetched.
Routine GuildBattleMapUIPopupState::RefreshUI() {
    GuildBattleDataManager& battle = battlemap::Battle();
    // Init drops the old data first. The times have to arrive before the state is read below,
    // since that state decides which map is shown.
    battle.Init();
    co_await QFNetwork::RequestPacket<QFReqAccountTimeInfo>()->Finished();
    battle.guild_my_info.SendPacketByUnLock();
    baseMapUI.CloseBaseInfo();
    SetUI(battle.GuildBattleStateTime() == battlemap::State::BATTLE ? GUILD_BATTLE_MAP_TYPE::ATTACK
                                                                    : GUILD_BATTLE_MAP_TYPE::DEFENCE);
    baseMapUI.MoveToFirst(/*immediately=*/true);
    // Draws on nothing but what is there so far; the check waits for the guild's reply and draws
    // again when the data was incomplete.
    AniCheck();
}

}  // namespace gh
