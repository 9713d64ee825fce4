#include "features/guildbattle/screens/GuildBattlePartySelectPopupState.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattlePrepareState.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleFightRequests.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/screens/GuildBattleDecks.h"
#include "features/guildbattle/screens/GuildBattleGuard.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "features/stages/DungeonDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace attack {

const PopupClass<GuildBattlePartySelectPopupState> registered("Guild/Popup_GBPartySelectUI1", kFullScreen);

GuildBattleDataManager& Battle() {
    return GuildDataManager::guildBattleInfo();
}

const GuildBattleBaseData* OwnBase(int32_t battleIndex) {
    return Battle().guild_my_info.defenceStageList.GetBaseData(battleIndex);
}

// A mate who defends a base lends heroes to whoever attacks the enemy's base of the same number.
const GuildBattleBaseData* BaseOfLender(int32_t battleIndex) {
    const GuildBattleBaseData* base = OwnBase(battleIndex);
    return base && base->defence_userId > 0 && base->defence_userId != UserStat::MyStat().Userid ? base : nullptr;
}

}  // namespace attack
}  // namespace

// --- Opening

void GuildBattlePartySelectPopupState::Open(int32_t battleIndex) {
    Game::Popup<GuildBattlePartySelectPopupState>().enemy_battle_index = battleIndex;
    GuildBattleParties::Mend(GuildBattleParties::OfAttack(), nullptr,
                             [battleIndex] { CheckDispatchUnit(battleIndex); });
}

void GuildBattlePartySelectPopupState::CheckDispatchUnit(int32_t battleIndex) {
    const GuildBattleBaseData* base = attack::BaseOfLender(battleIndex);
    if (!base || !base->IsDispatchUpdate()) return Game::PushSubGameState(kId);
    QFNetwork::RequestPacket<QFReqGuildBattleDispatchInfo>(base->defence_userId)->delSuccessCallback =
        [](QFNetResult& result) {
            if (result.isSucces) Game::PushSubGameState(kId);
        };
}

void GuildBattlePartySelectPopupState::Start() {
    GuildBattleVersusPopupState::Start();
    Borrow();
    SetText("PartySelectUI/Start_Button/Text_Chance",
            Format("({0}/{1})", attack::Battle().guild_my_info.guild_battle_member.offence_count,
                   Game::RSC().guild_battle_info->guild_battle_initial_attack_point));
    PartyDB& parties = PartyDB::Instance();
    Observe(parties);
    isPartyLoad = parties.IsbNeedUpdate(PartyDB::SubDB::Base);
    if (isPartyLoad) QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
}

void GuildBattlePartySelectPopupState::UpdatePartyDB() {
    isPartyLoad = false;
    SetUI();
}

const GuildBattleBaseData* GuildBattlePartySelectPopupState::AttackedBase() const {
    return attack::Battle().guild_enemy_info.attackStageList.GetBaseData(enemy_battle_index);
}

void GuildBattlePartySelectPopupState::ShowDefender() {
    const GuildBattleEnemyInfoData& enemy = attack::Battle().guild_enemy_info;
    const GuildBattleBaseData* base = AttackedBase();
    if (!base) return Introduce("Profile_Right", {});
    Introduce("Profile_Right", {base->user_info.nickName, base->user_info.level, enemy.enemyGuildInfo.guild_mark,
                                enemy.enemyGuildBattleGuild.league});
    Defender().SetData(&enemy.enemyDeckInfo.GetDeckInfoToBattleIndex(enemy_battle_index),
                       enemy.enemyDeckInfo.IsKnown() ? base->occupy_state : 0, /*marksOpened=*/true);
}

void GuildBattlePartySelectPopupState::Borrow() const {
    if (const GuildBattleBaseData* base = attack::BaseOfLender(enemy_battle_index))
        Decks().Borrow(base->defence_userId, base->GetBaseDispatchUnitList());
}

// --- The start

bool GuildBattlePartySelectPopupState::MayGoOn() {
    return GuildBattleGuard::MayGoOn(*this, GuildBattleGuard::InSettlement::ClosesAlone);
}

bool GuildBattlePartySelectPopupState::TryToStart() {
    const auto refuse = [](std::string_view key) {
        GameUI::ToastPopupMessegeWithTextID(key);
        return false;
    };
    const GuildBattleMyData& mine = attack::Battle().guild_my_info;
    if (mine.isNeedUpdate) {  // A new day has begun, of which the map tells.
        Leave();
        Game::Popup<GuildBattleMapUIPopupState>().IsValidGuildBattle();
        return false;
    }
    if (isPartyLoad) return refuse("Common_RefreshNotUseLoading");
    if (mine.guild_battle_member.battle_join_check != QFGuild::GUILD_BATTLE_REGIST::JOIN)
        return refuse("Common_NotDefenceSettingIsNotGuildBattle");
    if (!AreDecksSound()) {
        QFNetwork::RequestPacket<QFReqPartyList>();
        return false;
    }
    if (mine.guild_battle_member.offence_count < 1)
        return refuse("GuildBattlePartySelectPopupState_NotEnoughtOffenceCount");

    const GuildBattleBaseData* base = AttackedBase();
    if (!base) return refuse("Common_GuildBattleBaseNotUserInfo");
    Stage* stage = DungeonDB::Instance().dungeonSet.SearchStage(DUNGEON_CATEGORY::GUILD, base->stageInfo->stage_id);
    if (!stage) return refuse("Common_OnlyUseBattle");
    const GuildBattleInfoData& match = mine.guild_battle_guild;
    BattleInfo::Instance().SetStageInfoGuild(stage, match.guild_id_offence, base->defence_userId, enemy_battle_index,
                                             static_cast<int32_t>(match.server_id_offence),
                                             base->stageInfo->guild_battle_stage_index);
    Game::Instance()->StartRoutine(StartGuildBattle());
    return true;
}

// The server stores the parties without the heroes who are lent, and gets those beside them.
Routine GuildBattlePartySelectPopupState::StartGuildBattle() {
    PartySet& parties = PartyDB::Instance().partySet;
    int64_t lender = Decks().GetDispatchUserId();
    auto lent = JSONObject::Array();
    for (Party* party : MyParties()) party->ExcludeGuildDispatchUnitAddJson(party->rsc_id, lent);
    const auto giveUp = [this] {
        GameUI::ToastPopupMessegeWithTextID("Common_GuildPartySettingError");
        Close();
    };

    if (const auto changed = parties.GetChangedPartyListCompareToPreviousList(); !changed.empty()) {
        const QFNetResultPtr request = QFNetwork::RequestPacket<QFReqPartyListSetting>(changed);
        co_await request->Finished();
        if (!IsOpen()) co_return;
        if (!request->isSucces) {
            QFNetwork::RequestPacket<QFReqPartyList>();
            co_return giveUp();
        }
        parties.BackupToPreviousPartyList();
    }

    const GuildBattleBaseData* base = attack::OwnBase(enemy_battle_index);
    if (base && base->defence_userId != lender && base->defence_userId != UserStat::MyStat().Userid) {
        lender = 0;
        lent = JSONObject::Array();
    }
    if (Decks().DeckUnitCount() + lent.Count() < GuildBattleDecks::MaxDeckUnitCount()) co_return giveUp();

    parties.currentType = PartySet::ServerParty::Type::GuildBattle_Attack1;
    BattlePrepareState::Of(Game::GUILD_BATTLE_START_STATE)
        .Begin(StartRequest::Of<QFReqBattleStartGuild>(BattleInfo::CurrentStage->stage_id, lender, lent));
}

// --- Closing

void GuildBattlePartySelectPopupState::Leave() {
    for (Party* party : MyParties()) party->ExcludeGuildDispatchUnit();
    const bool isBattle = attack::Battle().GuildBattleStateTime() == QFGuild::GUILD_BATTLE_STATE::BATTLE;
    if (isBattle && !PartyDB::Instance().partySet.GetChangedPartyListCompareToPreviousList().empty()) {
        SaveChangedParties([](bool isSaved) {
            if (isSaved) GameUI::ToastPopupMessegeWithTextID("GuildBattleAttackSettingPopupState_ChangedUnit");
        });
    }
    Close(/*immediately=*/false);
}

}  // namespace gh
