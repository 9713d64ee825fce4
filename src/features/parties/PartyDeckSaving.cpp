#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/dungeons/screens/SkyCastlePartySelectPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/PartySaving.h"
#include "features/parties/UserDeckData.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

struct DeckShelf {
    PartySet::ClientParty::MainType kind;
    PartyDeck::Type party;
    int32_t chosen;
    const PartySet::Parties& backups;
};

std::array<DeckShelf, 3> DeckShelves(const PartySet& parties) {
    using enum PartySet::ClientParty::MainType;
    using Type = PartyDeck::Type;
    return {{
        {WorldBoss, Type::WorldBoss, static_cast<int32_t>(parties.currentBossType), parties.PreviousBossPartyList()},
        {Arena, Type::Arena_Attack, static_cast<int32_t>(parties.currentArenaType), parties.PreviousArenaPartyList()},
        {Event, Type::Event, static_cast<int32_t>(parties.currentEventType), parties.PreviousEventPartyList()},
    }};
}

// A deck may have been edited although the server's party of its kind is as it was.
void KeepAsSaved() {
    PartySet& parties = PartyDB::Instance().partySet;
    bool isChanged = false;
    for (const DeckShelf& shelf : DeckShelves(parties)) {
        for (int32_t index = 0; index < std::ssize(shelf.backups); ++index) {
            const Party& deck = parties.Decks(shelf.kind)[index];
            if (deck.IsEqualParty(shelf.backups[index])) continue;
            UserDataManager::CurrentUserDeckData().getDeck(shelf.kind, index).SetClientDeck(deck);
            isChanged = true;
        }
    }
    parties.BackupToPreviousPartyList();
    if (isChanged) UserDataManager::SaveUserDataSetting();
}

constexpr std::string_view kTowerWasReset = "TowerBattleStartState_FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT";

void LeaveTowerParty(QFNetResult&) {
    GameUI::ToastPopupMessegeWithTextID(kTowerWasReset);
    Game::PopSubGameState(TowerDungeonPartySelectPopupState::kId, true);
}

void LeaveResetTower(QFNetResult&) {
    if (Game::IsStackedSubGameState(Game::TOWER_OF_TREASURE_UI_POPUP_STATE))
        DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
    for (const auto popup :
         {Game::BATTLE_PAUSE_POPUP, TowerDungeonPartySelectPopupState::kId, Game::TOWER_OF_TREASURE_UI_POPUP_STATE}) {
        if (Game::IsStackedSubGameState(popup)) Game::PopSubGameState(popup, true);
    }
    if (Game::GameState != Game::BATTLE_STATE) return GameUI::ToastPopupMessegeWithTextID(kTowerWasReset);
    GameUI::ToastPopupMessegeWithTextID(
        "TowerBattleStartStatetowerReplay_FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT");
    Battle::Instance()->BattleEnd();
}

void ReturnToPartyScreen(int32_t code) {
    if (auto& screen = Game::Popup<PartySelectUIPopupState>(); screen.IsOpen()) return screen.SetUIEnable(true);
    for (const auto mode :
         {RunePartySelectPopupState::kId, SkyCastlePartySelectPopupState::kId, WorldRaidPartySelectUIPopupState::kId}) {
        auto* screen = dynamic_cast<DungeonPartySelectPopupState*>(Game::GetSubGSO(mode));
        if (screen && screen->IsOpen()) return screen->SetUIEnable(true);
    }
    auto& tower = Game::Popup<TowerDungeonPartySelectPopupState>();
    if (!tower.IsOpen()) return;
    constexpr int32_t kTowerIsReset[] = {6280, 6281, 6292, 3452}, kTriesAreReset = 6291;
    if (code != kTriesAreReset && std::ranges::count(kTowerIsReset, code) == 0) return tower.SetUIEnable(true);
    QFNetwork::RequestPacket<QFReqTowerState>()->delSuccessCallback =
        code == kTriesAreReset ? LeaveTowerParty : LeaveResetTower;
}

// Also one that has failed, and waits for the player to send it again.
bool IsBeingSaved() {
    const QFNetResultPtr& failed = QFNetwork::FailedPacket;
    return QFNetwork::IsExistPacketQueue<QFReqPartyListSetting>() ||
           (failed && failed->RequestJSONData()["api"].Str() == RequestName<QFReqPartyListSetting>());
}

QFNetResultPtr SendParties(const std::vector<const Party*>& changed, std::function<void(bool isSaved)> then) {
    const auto request = QFNetwork::RequestPacket<QFReqPartyListSetting>(changed);
    request->delSuccessCallback = [then = std::move(then)](QFNetResult& result) {
        result.isSucces ? KeepAsSaved() : PartyDB::Instance().partySet.RollBackToPreviousPartyList();
        if (then) then(result.isSucces);
    };
    return request;
}

}  // namespace

QFNetResultPtr SaveChangedParties(std::function<void(bool isSaved)> then) {
    PartySet& parties = PartyDB::Instance().partySet;
    // The server would take a lent hero for one of the player's.
    parties.ExcludeHelperToAllParty();
    for (Party& party : parties.partyList) party.ExcludeGuildDispatchUnit();
    return SendParties(parties.GetChangedPartyListCompareToPreviousList(), std::move(then));
}

// Answers the parties that the server must be told of. It knows a helper only by its position.
std::vector<const Party*> PartyDeck::PrepareSaving() {
    PartySet& parties = PartyDB::Instance().partySet;
    if (m_editParty) m_editParty->ExcludeHelperUI();
    for (const DeckShelf& shelf : DeckShelves(parties)) {
        if (!m_editParty || shelf.chosen < 0 || parties.currentType != shelf.party) continue;
        for (Party* copy : {&parties.Decks(shelf.kind).at(shelf.chosen), &parties.CurParty()}) {
            if (copy != m_editParty) copy->CopyParty(*m_editParty);
        }
    }
    return parties.GetChangedPartyListCompareToPreviousList();
}

void PartyDeck::SendPartySetting(Action callback) {
    const std::vector<const Party*> changed = PrepareSaving();
    if (changed.empty()) {
        KeepAsSaved();
        if (callback) callback();
        return;
    }
    if (PlayerInfo::isTutorial() && PartyDB::Instance().partySet.PartyMemberCountByPartyType(Type::NormalDungeon) == 0)
        return;
    SendParties(changed, [callback](bool) {
        if (callback) callback();
    });
}

Routine PartyDeck::SendPartySettingCoroutine() {
    if (const std::vector<const Party*> changed = PrepareSaving(); !changed.empty()) {
        const QFNetResultPtr request = QFNetwork::RequestPacket<QFReqPartyListSetting>(changed);
        co_await request->Finished();
        if (!request->isSucces) {
            Game::Instance()->StopAllRoutines();
            ReturnToPartyScreen(request->retCode);
            QFNetwork::RequestPacket<QFReqGoodsState>();  // The screen has taken the price already.
            if (Battle::Category() == DUNGEON_CATEGORY::WORLD_BOSS) QFNetwork::RequestPacket<QFReqBossUserState>();
            co_return;
        }
    }
    KeepAsSaved();
}

// The answer to a save settles the party.
void PartyDeck::DropUnsaved() const {
    PartySet& parties = PartyDB::Instance().partySet;
    const Type type = GetEditPartyType();
    const auto index = static_cast<size_t>(type);
    if (index >= parties.partyList.size() || IsBeingSaved()) return;
    parties.partyList[index].CopyParty(parties.PreviousPartyList()[index]);
    for (const DeckShelf& shelf : DeckShelves(parties)) {
        if (shelf.party != type) continue;
        for (size_t deck = 0; const Party& backup : shelf.backups) parties.Decks(shelf.kind)[deck++].CopyParty(backup);
    }
}

}  // namespace gh
