#include "features/guildbattle/screens/GuildVirtualBattlePartySelectPopupState.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattlePrepareState.h"
#include "data/schema/DungeonRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleFightRequests.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"
#include "features/social/UserDB.h"
#include "features/stages/DungeonDB.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<GuildVirtualBattlePartySelectPopupState> registered("Guild/Popup_GBPartySelectUI1", kFullScreen);
const AtLogout reset(GuildVirtualBattlePartySelectPopupState::virutalBattleStageId);

GuildVirtualBattleData& Data() {
    return GuildDataManager::guildBattleInfo().guild_virtual_battle;
}

}  // namespace

// The reply opens the screen.
void GuildVirtualBattlePartySelectPopupState::Open(int64_t userId) {
    if (!Data().OnBattle(userId)) {
        Data().virtualBattleType = GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE::NONE;
        return GameUI::ToastPopupMessegeWithTextID("GuildVirtualBattlePartySelectPopupState_NotUseVirtualGuildBattle");
    }
    if (const Stage* stage = PracticeStage()) virutalBattleStageId = stage->stage_id;
    QFNetwork::RequestPacket<QFReqBattleVirtualGuildState>(userId);
}

Stage* GuildVirtualBattlePartySelectPopupState::PracticeStage() {
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::VIRTUAL_GUILD);
    return dungeons.empty() || dungeons.front()->list.empty() ? nullptr : &dungeons.front()->list.front();
}

void GuildVirtualBattlePartySelectPopupState::Start() {
    if (GuildBattleParties::DropTwins(MyParties())) Data().SaveVirtualBattleDeck();
    GuildBattleVersusPopupState::Start();
    SetTextById("PartySelectUI/Start_Button/Text_YES", "Common_VirtualGuildBattle");
    SetActive("PartySelectUI/Start_Button/Text_Chance", false);
}

GuildBattleParties::Parties GuildVirtualBattlePartySelectPopupState::MyParties() const {
    using enum QFGuild::ATTACK_TYPE;
    GuildBattleParties::Parties parties;
    for (const auto type : {ATTACK_3VS3, ATTACK_4VS4, ATTACK_5VS5})
        parties.push_back(&Data().GetVirtualBattleDeck(type));
    return parties;
}

void GuildVirtualBattlePartySelectPopupState::ShowDefender() {
    const GuildVirtualBattleData& practice = Data();
    GuildMember* mate = practice.enemyMemberInfo.get();
    if (!mate) return Introduce("Profile_Right", {});
    Introduce("Profile_Right",
              {mate->username, mate->UserLevel(), GuildDataManager::myGuildInfo().guildInfo.GuildMark(),
               GuildDataManager::guildBattleMyInfo().guild_battle_guild.league});
    Defender().SetData(practice.enemyDeckInfo ? &*practice.enemyDeckInfo : nullptr,
                       GuildBattleSimplePartyUI::kAllOpened,
                       /*marksOpened=*/true);
}

// --- The start

bool GuildVirtualBattlePartySelectPopupState::MayGoOn() {
    return GuildBattleGuard::MayGoOn(*this, GuildBattleGuard::InSettlement::GoesOn);
}

bool GuildVirtualBattlePartySelectPopupState::TryToStart() {
    Stage* stage = PracticeStage();
    const GuildMember* mate = Data().enemyMemberInfo.get();
    if (!stage || !mate || !AreDecksSound()) return false;
    BattleInfo::Instance().SetStageInfoGuild(stage, GuildDataManager::myGuildInfo().guildInfo.guild_id, mate->userid,
                                             /*position=*/0, UserDB::MyServerId(), /*stageIndex=*/0);
    Data().SaveVirtualBattleDeck();
    BattlePrepareState::Of(Game::GUILD_VIRTUAL_BATTLE_START_STATE)
        .Begin(StartRequest::Of<QFReqBattleStartVirtualGuild>(mate->userid));
    return true;
}

void GuildVirtualBattlePartySelectPopupState::Leave() {
    Data().SaveVirtualBattleDeck();
    Data().virtualBattleType = GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE::NONE;
    Close(/*immediately=*/false);
}

}  // namespace gh
