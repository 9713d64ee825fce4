#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattlePrepareState.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Button.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqBattleStartPVP.h"
#include "features/dungeons/screens/MythologyFarmingPointLimitPopupState.h"
#include "features/equipment/EquipmentManager.h"
#include "features/events/EventInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/QFReqBattleStartVirtualPVP.h"
#include "features/stages/EventEntries.h"
#include "features/worldboss/BossRaidItem.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "lobby/GameUIResourceBar.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordView.h"

namespace gh {

namespace {

bool RefuseWithToast(std::string_view key) {
    GameUI::ToastPopupMessegeWithTextID(key);
    return false;
}

bool RefuseForToday() {
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "PartySelectUIPopupState_BossCannotPlay");
    return false;
}

bool IsWorldBossOpen() {
    const auto& boss = BattleInfo::CurrentBossRaidItem;
    return boss ? boss->TellIfClosed() : RefuseWithToast("Common_BlockGame");
}

bool WouldWasteFriendshipPoints(const Party& party) {
    return party.IsExistFriendUnit() &&
           UserStat::MyStat().FriendshipPoint() + Game::RSC().general->reward_use_friend_unit > UserStat::FPLimit();
}

StartRequest StartRequestOf(PartyDeck::Type type, const Party& party) {
    if (type != PartyDeck::Type::WorldBoss && type != PartyDeck::Type::Arena_Attack)
        return StartRequest::OfCurrentStage();
    const int32_t stageId = Battle::CurrentStage().stage_id;
    const JSONObject abilities = party.GetPartyAbilityInfo();
    const bool repeats = BattleInfo::Instance().AutoRepeatPlay() == BattleInfo::AutoRepeatPlayState::Active;
    if (type == PartyDeck::Type::WorldBoss) return StartRequest::Of<QFReqBattleStartBoss>(stageId, repeats, abilities);
    return QFSocial::isHome ? StartRequest::Of<QFReqBattleStartPVP>(stageId, abilities)
                            : StartRequest::Of<QFReqBattleStartVirtualPVP>(stageId, abilities);
}

void ComeHomeFromVisit() {
    QFSocial::isHome = true;
    if (auto* heroes = UnitManager::GetUnitDic(QFSocial::visit_user_id)) heroes->Clear();
    if (auto* equipment = EquipmentManager::GetEquipmentDic(QFSocial::visit_user_id)) equipment->Clear();
    if (auto* jewels = JewelManager::GetJewelDic(QFSocial::visit_user_id)) jewels->Clear();
    Game::ClearPopupStackForFriendlyMatch();
    QFSocial::Instance().Init();
}

}  // namespace

int32_t PartySelectUIPopupState::StageCost() {
    const int32_t cost = Battle::CurrentStage().cost;
    if (!Is(DUNGEON_CATEGORY::NORMAL)) return cost;
    return EventInstance::ApplyEvent(EventInstance::EventType::ACTION_POINT_NORMAL, cost);
}

bool PartySelectUIPopupState::HasNoTriesLeft() {
    const GeneralData& general = GeneralData::GetGeneralData();
    return (Is(DUNGEON_CATEGORY::WORLD_BOSS) && general.worldbossInfo.RemainBossTryCount < 1) ||
           (Is(DUNGEON_CATEGORY::PET) && general.petDungeonInfo.RemainTryCount < 1);
}

// The equipment dungeon pays in these points, so the player may want to spend some first.
bool PartySelectUIPopupState::IsAtMythologyPointLimit() {
    return Is(DUNGEON_CATEGORY::EQUIPMENT) &&
           UserStat::MyStat().MythorogyEfarmingP() >= UserStat::MythologyEfarmingPLimit() &&
           UserDataManager::CommonData().GetGameSetting(
               UserCommonData::GAME_SETTING::MYTHOLOGY_FARMING_POINT_LIMIT_NOTI);
}

void PartySelectUIPopupState::SetUIEnable(bool enable) {
    GameUI::TopShopButtonLock = !enable;
    if (!IsOpen()) return;
    SetEditable(enable);
    Get<Button>("PartySelectUI/Close_Button").SetControlIsEnabled(enable);
    Helpers().SetControlIsEnabled(enable);
}

// --- The checks

void PartySelectUIPopupState::OnStartButton() {
    QFSound::PlaySE("UI_Button_Final");
    EndRepeat();
    if (!IsAtMythologyPointLimit()) return StartIfOpen();
    MythologyFarmingPointLimitPopupState::OnOpen([this] { StartIfOpen(); }, {});
}

void PartySelectUIPopupState::StartIfOpen() {
    if (!IsOpen()) return;
    SetUIEnable(false);
    StartAction();
}

void PartySelectUIPopupState::StartAction() {
    if (!Deck().CheckVaildParty(true)) return SetUIEnable(true);
    if (PlayerInfo::isTutorial() || IsFriendlyMatch()) return StartLoadingBattle();
    const int32_t cost = StageCost();
    if (!IsBattleOpen() || !TryToPay(cost)) return SetUIEnable(true);

    const int32_t members = Deck().EditPartyMemberCount();
    if (Is(DUNGEON_CATEGORY::PVP) && members < Party::active_member_max_count)
        return AskBeforeStart(
            LocalizedText::Get("PartySelectUIPopupState_ConfiremBattleStartWithoutFullParty", members), cost);
    if (WouldWasteFriendshipPoints(*Deck().CurrentEditParty()))
        return AskBeforeStart(LocalizedText::Get("PartySelectUIPopupState_ConfirmForFPLimitOver"), cost);

    UserStat& stat = UserStat::MyStat();
    if (const BattlePrice* price = PartySelectMode::Current().price; price && price->setHeld)
        (stat.*price->setHeld)((stat.*price->held)() - cost);
    ShowRepeatedStart();
    ShowCostAndStart(cost);
}

bool PartySelectUIPopupState::IsBattleOpen() const {
    switch (partyType) {
        case Type::Arena_Attack: return RankData::IsPlayable() || RefuseWithToast("Common_BlockGame");
        case Type::WorldBoss: return IsWorldBossOpen();
        case Type::Event: return EventEntries::AreLeft() || RefuseForToday();
        default: return true;
    }
}

bool PartySelectUIPopupState::TryToPay(int32_t cost) {
    if (const BattlePrice* price = PartySelectMode::Current().price; price && !price->IsAffordable(cost)) {
        if (price->shortageEndsRepeat) EndRepeat();
        price->tellShortage();
        return false;
    }
    if (HasNoTriesLeft()) return RefuseForToday();
    if (Is(DUNGEON_CATEGORY::WORLD_BOSS)) {
        --GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount;
        ShowBossTries();
    }
    return true;
}

void PartySelectUIPopupState::AskBeforeStart(const std::string& question, int32_t cost) {
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"), question, LocalizedText::Get("Common_No"),
        LocalizedText::Get("Common_Yes"), [this, cost] { ShowCostAndStart(cost); }, [this] { SetUIEnable(true); });
}

// --- Into the battle

void PartySelectUIPopupState::ShowCostAndStart(int32_t cost) {
    const BattlePrice* price = PartySelectMode::Current().price;
    if (!price) return StartLoadingBattle();
    GameUI::ShowCostEnergyEffect(Get<Button>(StartButtonPath()), price->type, -cost, [this] { StartLoadingBattle(); });
}

void PartySelectUIPopupState::StartLoadingBattle() {
    if (IsOpen()) Game::Instance()->StartRoutine(LoadBattle());
}

Routine PartySelectUIPopupState::LoadBattle() {
    const Party& party = *Deck().CurrentEditParty();
    if (IsFriendlyMatch())
        QFSocial::SaveFriendlyMatchParty();
    else
        co_await Deck().SendPartySettingCoroutine();

    const GAME_STATE state = PartySelectMode::Current().startState;
    co_await BattlePrepareState::Of(state).PayByItsRoad(StartRequestOf(partyType, party));
    Game::ClearSubGameState(false);
    GameUI::SetVisibleInfoUI(false, true, false);
    if (!QFSocial::isHome) ComeHomeFromVisit();
    SceneLoadState::StartLoadScene(state, true, BattlePrepareState::kSceneProgressCeiling);
}

}  // namespace gh
