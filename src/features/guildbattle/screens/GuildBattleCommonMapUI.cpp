#include "features/guildbattle/screens/GuildBattleCommonMapUI.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/animation/Animation.h"
#include "features/chat/GameUIChat.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guildbattle/GuildUtil.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/screens/GuildBattleDefenceSettingUniPopupState.h"
#include "features/guildbattle/screens/GuildBattleHistoryPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattleRankUniPopupState.h"
#include "features/guildbattle/screens/GuildBattleUniDefenceBaseSettingPopupState.h"
#include "features/guildbattle/screens/GuildFace.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace hud {

using DetailState = QFGuild::GUILD_BATTLE_DETAIL_STATE;
using State = QFGuild::GUILD_BATTLE_STATE;

constexpr std::string_view kStanding = "MainHUD/MainUI_LEFT_TOP", kScreens = "MainHUD/MainUI_RIGHT_TOP/COMMON_UI",
                           kDoings = "MainHUD/MainUI_LEFT_BOTTOM/COMMON_UI",
                           kOtherMap = "MainHUD/MainUI_RIGHT_BOTTOM/01BattleAttack", kBanner = "MainHUD/SwitchingPopup";

GuildBattleDataManager& Battle() {
    return GuildDataManager::guildBattleInfo();
}

bool IsLeader() {
    return GuildDataManager::myGuildInfo().userInfo.JoinState() == GuildState::GUILD_JOIN_STATE::LEADER;
}

// Tells the player why not.
bool IsOwnGuildKnown() {
    const GuildBattleMyData& guild = Battle().guild_my_info;
    if (guild.IsDataCompleted()) return true;
    guild.IsSendPacket() ? GameUI::ToastPopupMessegeWithTextID("Common_LoadingDataNotUseFuction")
                         : GuildBattleMapUIPopupState::TellUnknown();
    return false;
}

std::string TimeInfo(GUILD_BATTLE_MAP_TYPE map) {
    GuildBattleDataManager& battle = Battle();
    const auto ends = [&](std::string_view key) {
        return LocalizedText::Get(key) + " " + battle.guild_battle_time.BattleFinishRemainTime();
    };
    if (battle.guild_my_info.isNeedUpdate) return LocalizedText::Get("GuildBattleTimeInfoUI_NewDay");
    const GuildBattleData& guild = battle.GuildOn(map);
    const bool isKnown = battle.guild_my_info.IsKnown() && guild.IsKnown();
    if (battle.guild_my_info.IsSendPacket() || (!isKnown && guild.IsSendPacket()))
        return LocalizedText::Get("GuildBattleTimeInfoUI_Loading");
    if (!isKnown) return LocalizedText::Get("GuildBattleTimeInfoUI_Unknown");
    switch (battle.GuildBattleStateTime()) {
        case State::BLOCK_GUILD_BATTLE: return "";
        case State::CALCULATE: return LocalizedText::Get("GuildBattleTimeInfoUI_Calculate");
        default:
            return ends(QFGuild::IsMatched(battle.GuildBattleDetailState(map))
                            ? "GuildBattleTimeInfoUI_WarringGuildBattle"
                            : "GuildBattleTimeInfoUI_NoBattle");
    }
}

// To the other map.
std::string WhyNoWayOn(GUILD_BATTLE_MAP_TYPE map) {
    if (map == GUILD_BATTLE_MAP_TYPE::ATTACK || Battle().guild_my_info.IsSendPacket()) return "";
    if (!Battle().guild_my_info.IsKnown()) return LocalizedText::Get("GuildBattleMapUIPopupState_Unknown");
    const std::string_view key = QFGuild::WhyNotMatched(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK));
    return key.empty() ? "" : LocalizedText::Get(key);
}

}  // namespace hud
}  // namespace

// --- Its buttons

void GuildBattleCommonMapUI::Init() {
    map_.SetActive(hud::kBanner, false);
    SetActiveBaseViewBtn(true);
    BindButtons();
}

bool GuildBattleCommonMapUI::MayAct() const {
    return map_.IsValidGuildBattle() && !map_.IsDataLoading();
}

void GuildBattleCommonMapUI::BindButtons() {
    const auto bind = [this](std::string_view group, std::string_view button, auto action) {
        map_.BindTap(Format("{0}/{1}", group, button), std::move(action), ScreenPart::kChoose);
    };
    const auto whenLoaded = [this](auto action) {
        return [this, action] {
            if (MayAct()) action();
        };
    };
    const auto whenValid = [this](auto action) {
        return [this, action] {
            if (map_.IsValidGuildBattle()) action();
        };
    };
    bind(hud::kScreens, "01ChattingButton", [] { GameUI::ChattingButton(); });
    bind(hud::kScreens, "02Ranking", whenLoaded([this] { OnRankButton(); }));
    bind(hud::kScreens, "03Reward", whenLoaded([] {
             const SERVER_TYPE server = QFServerManager::GetCurrentGuildServer();
             QFNetwork::RequestPacketByServerId<QFReqGuildBattleRankStateGuild>(server);
         }));
    bind(hud::kScreens, "04History", whenLoaded([] { GuildBattleHistoryPopupState::Open(); }));
    bind(hud::kScreens, "05Help", whenLoaded([] { HelpPopupState::OnOpen(HelpMenu::NewGuildBattle_Join); }));
    bind(hud::kScreens, "06Refresh", whenLoaded([this] { OnRefresh(); }));
    for (const auto way : {"00Back_Village", "00Back_WorldMap"})
        bind(hud::kDoings, way, whenValid([this] { map_.Close(/*immediately=*/false); }));
    bind(hud::kDoings, "01DefenceSetting", whenValid([this] { OnDefenceSetting(); }));
    bind(hud::kDoings, "02GuildWarRegister", whenValid([this] { OnRegist(); }));
    bind(hud::kDoings, "03GuildBoard", whenValid([] { GuildBoardPopupState::OnOpen(); }));
    map_.BindTap(hud::kOtherMap, whenLoaded([this] {
                     map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK ? OnGoToDefence() : OnGoToAttack();
                 }),
                 "Silence");
}

void GuildBattleCommonMapUI::OnRankButton() const {
    GuildBattleRankInfoData& ranks = hud::Battle().guild_rank_info;
    ranks.InitData();
    ranks.SetServerType(QFServerManager::GetCurrentGuildServer());
    ranks.SendPacketByUnLock();
    Game::Push<GuildBattleRankUniPopupState>();
}

void GuildBattleCommonMapUI::OnRefresh() const {
    const bool isMatchKnown = hud::Battle().guild_my_info.IsKnown();
    hud::Battle().GuildOn(isMatchKnown ? map_.GuildWarMap : GUILD_BATTLE_MAP_TYPE::DEFENCE).ForcedPacket();
    map_.AniCheck();
    map_.SetUI(map_.GuildWarMap);
}

void GuildBattleCommonMapUI::OnRegist() const {
    if (!hud::IsOwnGuildKnown()) return;
    if (!hud::IsLeader()) return GameUI::ToastPopupMessegeWithTextID("GuildBattleAutoRegisterUI_OnlyLeaderUse");
    if (hud::Battle().GuildBattleStateTime() == hud::State::BATTLE)
        Game::Push<GuildBattleUniDefenceBaseSettingPopupState>();
}

void GuildBattleCommonMapUI::OnDefenceSetting() const {
    if (!hud::IsOwnGuildKnown()) return;
    if (hud::Battle().GuildBattleStateTime() != hud::State::BATTLE)
        return GameUI::ToastPopupMessegeWithTextID("Common_OnlyUseBattle");
    GuildBattleDefenceSettingUniPopupState::OnOpen();
}

// --- The way to the other map

void GuildBattleCommonMapUI::OnGoToDefence() const {
    map_.baseMapUI.SetCurrentBaseInit();
    hud::Battle().guild_my_info.SendPacketByUnLock();
    map_.SwitchTo(GUILD_BATTLE_MAP_TYPE::DEFENCE);
}

// A guild that has been dissolved is shown without a word.
void GuildBattleCommonMapUI::OnGoToAttack() const {
    if (hud::Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK) != hud::DetailState::DELETE_BATTLE) {
        QFSound::PlaySE(ScreenPart::kChoose);
        map_.baseMapUI.SetCurrentBaseInit();
        hud::Battle().guild_enemy_info.SendPacketByUnLock();
    }
    map_.SwitchTo(GUILD_BATTLE_MAP_TYPE::ATTACK);
}

void GuildBattleCommonMapUI::SetActiveBaseViewBtn(bool active) const {
    map_.SetActive(hud::kOtherMap, active);
}

// --- Drawing

void GuildBattleCommonMapUI::SetUI() const {
    ShowGuild();
    Redraw();
}

void GuildBattleCommonMapUI::Redraw() const {
    const ObjectPart doings(map_.Get(hud::kDoings));
    const bool isJoined =
        hud::Battle().guild_my_info.guild_battle_member.battle_join_check == QFGuild::GUILD_BATTLE_REGIST::JOIN;
    doings.SetActive("00Back_WorldMap", map_.LeadsToWorldMap());
    doings.SetActive("00Back_Village", !map_.LeadsToWorldMap());
    doings.SetActive("01DefenceSetting/Check_on", isJoined);
    doings.SetActive("01DefenceSetting/Check_off", hud::Battle().guild_my_info.IsKnown() && !isJoined);
    GameLoop();
}

void GuildBattleCommonMapUI::GameLoop() const {
    UpdateAutoRegister();
    ShowTimes();
}

void GuildBattleCommonMapUI::UpdateAutoRegister() const {
    map_.SetActive(std::string(hud::kDoings) + "/02GuildWarRegister", hud::IsLeader());
}

void GuildBattleCommonMapUI::ShowTimes() const {
    const int32_t wait = hud::Battle().GuildOn(map_.GuildWarMap).GetRefreshTime();
    const ObjectPart refresh(map_.Get(std::string(hud::kScreens) + "/06Refresh"));
    refresh.SetActive("Time_Text", wait > 0);
    refresh.SetText("Time_Text", Format("{0}:{1:00}", wait / 60 % 60, wait % 60));
    map_.SetText(std::string(hud::kStanding) + "/GuildGroup/Text_TimeInfo", hud::TimeInfo(map_.GuildWarMap));
    map_.CloseFor(hud::kOtherMap, hud::WhyNoWayOn(map_.GuildWarMap));
}

void GuildBattleCommonMapUI::ShowGuild() const {
    const GuildBattleDataManager& battle = hud::Battle();
    const bool isAttack = map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK;
    const ObjectPart standing(map_.Get(hud::kStanding));
    standing.SetTextById("GuildGroup/Text",
                         isAttack ? "GuildBattleGuildInfoUI_AttackBase" : "GuildBattleGuildInfoUI_DefenceBase");
    (isAttack ? GuildFace::Enemy() : GuildFace::Mine()).Show(ObjectPart(standing.Get("GuildGroup/Guild")));

    // Without an opponent no flag is won or lost.
    const bool isFought = battle.GuildBattleStateTime() != hud::State::CALCULATE &&
                          !QFGuild::IsNotMatched(battle.GuildBattleDetailState(map_.GuildWarMap));
    const auto& bases = isAttack ? battle.guild_enemy_info.attackStageList : battle.guild_my_info.defenceStageList;
    const bool areBasesKnown = hud::Battle().GuildOn(map_.GuildWarMap).IsKnown() && !bases.baseList.empty();
    const int32_t flags = isFought && areBasesKnown ? bases.GetLoseFlagCount() : 0;
    const int32_t wanted = GuildUtil::GetGuildBattleWinFlag();
    const auto count = [](bool isKnown, int32_t left, int32_t all) {
        return isKnown ? Format("{0}/{1}", left, all) : "?";
    };
    standing.SetText("02FlagGroup/Text_Num", count(areBasesKnown, flags, wanted));
    standing.SetText("01AttackChance/Text",
                     count(battle.guild_my_info.IsKnown(), battle.guild_my_info.guild_battle_member.offence_count,
                           Game::RSC().guild_battle_info->guild_battle_initial_attack_point));
    standing.SetActive("01AttackChance", isAttack);
    standing.SetActive("03Vitory", isAttack && flags >= wanted);

    map_.SetTextById(std::string(hud::kOtherMap) + "/Text",
                     isAttack ? "GuildBattleDefenceMapUI_GoToDefenceBase" : "GuildBattleDefenceMapUI_GoToAttackBase");
    SetGuildMarkUI();
}

// Of the guild on the other map.
void GuildBattleCommonMapUI::SetGuildMarkUI() const {
    const bool isAttack = map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK;
    const GuildFace guild = isAttack ? GuildFace::Mine() : GuildFace::Enemy();
    GuildEmblem::CreateGuildEmblem(map_.Find(std::string(hud::kOtherMap) + "/GuildMark"), guild.mark, guild.league);
}

// --- The change of maps

void GuildBattleCommonMapUI::AniPlay(bool isSwitchingAni) const {
    if (!isSwitchingAni) return;
    const bool isAttack = map_.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK;
    map_.SetActive(hud::kBanner, true);
    map_.SetTextById(std::string(hud::kBanner) + "/TEXT_Title",
                     isAttack ? "GuildBattleGuildInfoUI_AttackBase" : "GuildBattleGuildInfoUI_DefenceBase");
    map_.Get<Animation>(hud::kBanner).Play("GBMainAni00");  // At its end it switches the banner off.
}

bool GuildBattleCommonMapUI::IsSwitchingAni() const {
    return map_.Get(hud::kBanner).ActiveSelf();
}

}  // namespace gh
