#include "features/secret/screens/SecretPartySelectPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/IdsOf.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/controls/Button.h"
#include "engine/words/Says.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageRun.h"
#include "features/secret/screens/SecretDungeonInitCooltimePopupState.h"
#include "features/secret/screens/SecretDungeonNoticePopupState.h"
#include "features/shop/GameUIShop.h"
#include "lobby/CostEnergy.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {

namespace {

const PopupClass<SecretPartySelectPopupState> registered("SecretDungeon/Popup_SecretDungeon_PartySelectUI",
                                                         kFullScreen);

constexpr std::string_view kStart = "PartySelectUI/04Start_Button", kClose = "PartySelectUI/Close_Button",
                           kRestButton = "PartySelectUI/09Button_Initialization",
                           kSlotCount = "PartySelectUI/03Left/01Top/01Slot_Number";

}  // namespace

void SecretPartySelectPopupState::Open(std::shared_ptr<SecretDungeonInfo> dungeon) {
    Game::Push<SecretPartySelectPopupState>({std::move(dungeon)});
}

const EventSecretDungeonInfo* SecretPartySelectPopupState::Event() const {
    return dynamic_cast<const EventSecretDungeonInfo*>(given.dungeonInfo.get());
}

PartyDeck& SecretPartySelectPopupState::Deck() const {
    return Get<PartyDeck>("PartySelectUI/02Right_Party/PartyDeck");
}

UnitScrollList& SecretPartySelectPopupState::Heroes() const {
    return Get<UnitScrollList>("PartySelectUI/03Left/02UnitList");
}

Unit::AttributeType SecretPartySelectPopupState::BossAttribute() const {
    return SecretBoss::Hero(given.dungeonInfo->boss_rsc_id)->Row().Attribute();
}

std::span<const int32_t> SecretPartySelectPopupState::MissionHeroes() const {
    return given.dungeonInfo->mission_unit_rsc_id_list;
}

// --- What the tables say of the attack

int32_t SecretPartySelectPopupState::TurnBonus() const {
    const SecretDungeonInfo& dungeon = *given.dungeonInfo;
    const int32_t attempt = dungeon.myInfo->AttackCount() + 1;
    int32_t bonus = SecretBoss::LevelBonus();
    if (IsZededDungeon()) {
        if (const auto* turn = SecretBoss::EventTurn(dungeon.boss_rsc_id, attempt))
            bonus += turn->secret_dungeon_weight;
    } else if (const auto* turn = SecretBoss::Turn(dungeon.boss_rsc_id, attempt)) {
        bonus += turn->secret_dungeon_weight;
    }
    return bonus;
}

int32_t SecretPartySelectPopupState::Cost() const {
    const int32_t boss = given.dungeonInfo->boss_rsc_id;
    if (IsZededDungeon()) {
        const auto* turn = SecretBoss::EventTurn(boss, 1);
        return turn ? turn->goods_amount : 0;
    }
    const auto* turn = SecretBoss::Turn(boss, 1);
    return turn ? turn->goods_amount : 0;
}

// --- Opening

void SecretPartySelectPopupState::SetUIText() {
    const SecretDungeonInfo& dungeon = *given.dungeonInfo;
    SetTextById("PartySelectUI/02Right_Party/PartyDeck/01Title/01Text", "PartySelectUIPopupState_FormParty");
    SetText(Format("{0}/Text/Qty", kRestButton), Format("x{0}", Game::RSC().general->secret_dungeon_goods_reset));
    SetText("PartySelectUI/02Right_Party/Bonus/Text_per", Format("{0}%", TurnBonus()));
    SetText("PartySelectUI/02Right_Party/Attacks/Text_Count",
            Format("({0}/{1})", dungeon.AttacksLeft(), dungeon.MostAttacks()));
    SetTextById("PartySelectUI/03Left/03InfoBox/Info_TEXT", IsZededDungeon()
                                                                ? "SecretDungeonEventUIPopupState_Tip_PartySelect"
                                                                : "SecretDungeonUIPopupState_Tip_PartySelect");
}

void SecretPartySelectPopupState::Start() {
    bars = {.frame = true};
    isUILocked_ = hasAttacked_ = false;
    TakeFormerParty();
    Deck().SetServerParty(party_);
    Deck().SetDelSelectPosition([this](PartySlot&, int64_t) { UpdateParty(); });
    UpdateUncryptedBattleValue();
    ShowMissionHeroes();
    BuildHeroList();

    BindTap(kStart, &SecretPartySelectPopupState::OnStartButton, "UI_Button_Final");
    BindTap(kClose, [this] { Close(/*immediately=*/false); }, kChoose);
    BindTap("PartySelectUI/10Button_Auto", [this] { OnAutoSelectButton(); }, kChoose);
    SetActive(kRestButton, !IsZededDungeon());
    BindClick(kRestButton, &SecretPartySelectPopupState::OnInitCooltimeButton);
    BindClick(Format("{0}/Frame", kSlotCount), OnAddSlotButton);
    HelpPopupState::SetHelpBtn(RootObj(), "PartySelectUI/02Right_Party/HelpButton",
                               HelpPopupState::MenuIndex::Secret_Battle);
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
    SetUIEnable(true);
}

// Without those who are gone since, or have fought elsewhere and must rest.
void SecretPartySelectPopupState::TakeFormerParty() {
    party_ = {};
    party_.InitSlots();
    if (const auto& former = given.dungeonInfo->myInfo->DungeonParty()) party_.CopyParty(*former);
    const auto canFight = [this](const auto& fighter) {
        return fighter &&
               (IsZededDungeon() || fighter->secretDungeonCooltime <= QFNetwork::EstimatedCurrentServerTime());
    };
    for (PartySlot& slot : party_.partySlotList) {
        if (!canFight(UnitManager::GetUnit(slot.unit_id, UserStat::MyStat().Userid))) slot = {};
    }
    if (!canFight(Game::petManager().MyPetDB.GetQFPetInstanceById(party_.pet_id))) party_.pet_id = 0;
}

void SecretPartySelectPopupState::ShowMissionHeroes() const {
    for (int32_t number = 1; number <= 2; ++number) {
        const ObjectPart place(Get(Format("PartySelectUI/02Right_Party/Mission/{0}", number)));
        const bool isUsed = number <= std::ssize(MissionHeroes());
        place.RootObj()->SetActive(isUsed);
        if (!isUsed) continue;
        const int32_t hero = MissionHeroes()[number - 1];
        const std::string factor = Format("x{0:N1}", SecretDB::GetMissionUnitMultyply(hero));
        auto& icon = place.Get<UnitIcon>("HeroIcon");
        icon.SetUnit(SecretBoss::Hero(hero));
        place.SetText("Text_Number", factor);
        Says::On(*place.RootObj(), icon.InWords() + " " + factor);
    }
}

// The list's order and the automatic choice go by these. They stay as they are while the party changes.
void SecretPartySelectPopupState::UpdateUncryptedBattleValue() const {
    const Unit::AttributeType boss = BossAttribute();
    for (const auto& hero : DeckHeroes::Mine()) {
        if (!hero->canPartyUnitList()) continue;
        hero->IsSecretDungeonMissionHero = std::ranges::count(MissionHeroes(), hero->rsc_id) > 0;
        hero->UncryptedBattlePowerValue = hero->BattlePowerValue(boss, MissionHeroes());
    }
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray())
        pet->UncryptedBattlePowerValue = party_.PetPowerValue(pet->id);
}

// --- The heroes

void SecretPartySelectPopupState::BuildHeroList() {
    DeckHeroes& heroes = DeckHeroes::Of(Deck());
    heroes.mayChoose = [this] { return !isUILocked_; };
    heroes.mark = [this](UnitIconInfo& entry) {
        entry.secretUsed = IsZededDungeon() ? 0 : entry.m_unit->secretDungeonCooltime;
    };
    heroes.admits = [this, &heroes](const QFUnitInstance& hero) {
        if (!Deck().AcceptsListedHero(hero)) return false;
        if (!IsZededDungeon() && hero.secretDungeonCooltime > QFNetwork::EstimatedCurrentServerTime()) {
            GameUI::ToastPopupMessegeWithTextID("SecretPartySelectPopupState_CannotSelectBySecretCooltime");
            return false;
        }
        return heroes.Claim(hero);
    };
    heroes.changed = [this] {
        if (IsOpen()) UpdateParty();
    };
    Get<SortDropDown>("PartySelectUI/03Left/01Top/02Sort")
        .SetUp(
            UserDataManager::CurrentUserData()->unitSortType_Secret(), [this](int type) { OnSortButton(type); },
            [] {
                BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
                return true;
            });
}

void SecretPartySelectPopupState::UpdateList() const {
    const int64_t player = UserStat::MyStat().Userid;
    SetTextById(Format("{0}/Text", kSlotCount), "Common_HoldingHeroCount2", UnitManager::UnitCount(player),
                UserStat::MyStat().PaidSlotCount);
    const auto list = UnitList::Of(DeckHeroes::Mine());
    std::erase_if(list->things, [](const auto& hero) { return !hero->canPartyUnitList(); });
    UnitScrollList::SortUnitList_Secret(*list);
    Heroes().RenewUnitList(list);

    const auto rests = [now = QFNetwork::EstimatedCurrentServerTime()](const auto& fighter) {
        return fighter->secretDungeonCooltime > now;
    };
    const bool isRestEnded = std::ranges::none_of(DeckHeroes::Mine(), rests) &&
                             std::ranges::none_of(Game::petManager().MyPetDB.GetOwnPetInstanceArray(), rests);
    CloseFor(kRestButton, isRestEnded ? LocalizedText::Get("SecretPartySelectPopupState_NobodyRests") : "");
}

void SecretPartySelectPopupState::UpdateParty() const {
    Deck().UpdateParty(Party::active_member_max_count);
    DeckHeroes::Of(Deck()).Refresh(Heroes());
    for (int32_t number = 1; number <= std::min<int32_t>(2, std::ssize(MissionHeroes())); ++number)
        Get<UnitIcon>(Format("PartySelectUI/02Right_Party/Mission/{0}/HeroIcon", number))
            .SetBlind(!party_.IsExistRSCID(MissionHeroes()[number - 1]));
    SetText(Format("{0}/Text/Text_Chance", kStart), BattlePrice::kEnergy.TextOf(Cost()));
    SetText("PartySelectUI/02Right_Party/Power/Text_Number",
            std::to_string(party_.BattlePowerValue(BossAttribute(), MissionHeroes(), /*withPet=*/true)));
}

void SecretPartySelectPopupState::OnSortButton(int32_t sortType) const {
    UserDataManager::CurrentUserData()->unitSortType_Secret.Set(sortType);
    Heroes().SortUnit_Secret();
}

void SecretPartySelectPopupState::OnAutoSelectButton() const {
    if (isUILocked_) return;
    Deck().ExcludeAllMember(/*withPet=*/true);
    Deck().AutoSelectionForSecretDungeon();
    UpdateList();
    UpdateParty();
}

void SecretPartySelectPopupState::OnInitCooltimeButton() {
    if (isUILocked_) return;
    SecretDungeonInitCooltimePopupState::Open(
        {.cost = Game::RSC().general->secret_dungeon_goods_reset, .confirmCallback = [this] {
             if (!IsOpen()) return;
             UpdateList();
             UpdateParty();
         }});
}

void SecretPartySelectPopupState::OnAddSlotButton() {
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot);
}

void SecretPartySelectPopupState::OnTop() {
    UpdateList();
    UpdateParty();
}

// --- The attack

void SecretPartySelectPopupState::SetUIEnable(bool isEnable) {
    isUILocked_ = !isEnable;
    GameUI::TopShopButtonLock = isUILocked_;
    if (!IsOpen()) return;
    for (const std::string_view button : {kStart, kClose}) Get<Button>(button).SetControlIsEnabled(isEnable);
    Heroes().scrollList().SetIsScrollable(isEnable);
    Deck().ControlIsEnabled(isEnable);
}

void SecretPartySelectPopupState::OnStartButton() {
    if (isUILocked_) return;
    SetUIEnable(false);
    StartAction();
}

// Those that the player must confirm.
bool SecretPartySelectPopupState::TellsRefusal() {
    const auto tell = [this](std::string_view why) {
        SecretDungeonNoticePopupState::Open(why, [this] { SetUIEnable(true); });
        return true;
    };
    const SecretDungeonInfo& dungeon = *given.dungeonInfo;
    if (dungeon.myInfo->AttackCount() >= Game::RSC().general->secret_dungeon_limit_max)
        return tell("SecretDungeonNoticePopupState_CannotEnterByChallengeCompleted");
    if (dungeon.IsCleared()) return tell("SecretDungeonNoticePopupState_CannotEnterByCleared");
    return dungeon.IsExpired() && tell("SecretDungeonNoticePopupState_CannotEnterByExpired");
}

void SecretPartySelectPopupState::StartAction() {
    if (IsZededDungeon() && !Event()->IsValidTurnTime()) {
        return SecretDungeonNoticePopupState::Open("SecretDungeonNoticePopupState_TurnTimeIsExpired", [this] {
            SetUIEnable(true);
            Close(/*immediately=*/false);
        });
    }
    if (!Deck().CheckVaildParty(/*showMessage=*/true)) return SetUIEnable(true);
    if (TellsRefusal()) return;
    if (IsZededDungeon() && UnitManager::IsSlotFull()) {
        SetUIEnable(true);
        return FollowUps::OfferHeroHall(SlotExpandType::UnitSlot, "Common_NoSlot");
    }
    if (UserStat::MyStat().Energy() < Cost()) {
        GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button);
        return SetUIEnable(true);
    }
    GameUI::ShowCostEnergyEffect(Get<Button>(kStart), CostEnergy::ENERGY_TYPE::ENERGY, -Cost(), [this] {
        if (IsOpen()) Game::Instance()->StartRoutine(StartLoadingBattle());
    });
}

SecretAttack SecretPartySelectPopupState::ChosenAttack() const {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes = party_.GetPartyUnitList();
    std::erase(heroes, nullptr);
    const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(party_.pet_id);
    return {.heroes = IdsOf(heroes),
            .pet = pet ? pet->id : 0,
            .isPetRelated = pet && pet->IsRelationUnit(heroes),
            .power = party_.BattlePowerValue(BossAttribute(), MissionHeroes(), /*withPet=*/false),
            .powerWithPet = party_.BattlePowerValue(BossAttribute(), MissionHeroes(), /*withPet=*/true),
            .abilities = party_.GetPartyAbilityInfo()};
}

// A success has opened the show of the battle by then, over this screen.
Routine SecretPartySelectPopupState::StartLoadingBattle() {
    const QFNetResultPtr request =
        IsZededDungeon() ? QFNetwork::RequestPacket<QFReqSecretStageEventRun>(Event()->event_id, ChosenAttack())
                         : QFNetwork::RequestPacket<QFReqSecretStageRun>(given.dungeonInfo->owner_id,
                                                                         given.dungeonInfo->stage_id, ChosenAttack());
    co_await request->Finished();
    hasAttacked_ = request->isSucces;
    SetUIEnable(true);
    Close(/*immediately=*/false);
}

// --- Closing

// The lists may have brought a new record of the dungeon meanwhile.
void SecretPartySelectPopupState::KeepParty() const {
    const SecretDB& secrets = SecretDB::Instance();
    const int64_t id = given.dungeonInfo->stage_id;
    const SecretDB::Dungeon dungeon = IsZededDungeon() ? secrets.GetByEventID(id) : secrets.GetByID(id);
    if (dungeon && dungeon->myInfo->DungeonParty()) dungeon->myInfo->DungeonParty()->CopyParty(party_);
}

void SecretPartySelectPopupState::OnPressBackKey() {
    if (!isUILocked_) Close(/*immediately=*/false);
}

void SecretPartySelectPopupState::End() {
    SetUIEnable(true);
    if (!hasAttacked_) KeepParty();
    if (RootObj()) {
        DeckHeroes::Of(Deck()).chosen = 0;
        Deck().Clear();
    }
}

}  // namespace gh
