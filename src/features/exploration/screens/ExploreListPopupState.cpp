#include "features/exploration/screens/ExploreListPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/ExploreDB.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "features/exploration/screens/ExploreListItemContainer.h"
#include "features/exploration/screens/ExploreResultPopupState.h"
#include "features/exploration/screens/ExploreRewards.h"
#include "features/exploration/screens/GenericRewardPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/shop/GameUIShop.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {

const PopupClass<ExploreListPopupState> registered("Popup_ExploreList", kFullScreen);

namespace list {

using enum Explore::State;
using Sort = UnitScrollList::UNIT_SORT_TYPE;

constexpr std::string_view kAreas = "ExploreList/03Right_Explore/01ExploreList", kHeroes = "ExploreList/04Left/Heroes",
                           kSpread = "ExploreList/03Right_Explore/SpreadFrame",
                           kBadge = "ExploreList/03Right_Explore/02Title_Explore/Reward_Number",
                           kAll = "ExploreList/03Right_Explore/02Title_Explore/Btn";

ExploreSet& Decks() {
    return ExploreDB::Instance().exploreSet;
}

bool IsDeckReady(const Explore& area) {
    const ExploreDeck* deck = Decks().Find(area.explore_id);
    return deck && deck->IsValidAll();
}

bool MayGo(const QFUnitInstance& hero) {
    return hero.canExloreList() && hero.canExplore(/*iconBlind=*/false, /*disableUI=*/false);
}

// Nobody is sent there although the player could.
bool IsWaitingForHeroes(const Explore* area) {
    return area->state == Ready && !IsDeckReady(*area) && UserStat::MyStat().Level() >= area->open_level;
}

// Whoever is complete sets out again, also from an area whose chest is opened first.
int32_t EnergyForAll() {
    int32_t energy = 0;
    for (const Explore* area : Expeditions::All())
        energy += (area->state == Ready || area->state == Reward) && IsDeckReady(*area) ? area->action_point : 0;
    return energy;
}

// Why the button for all areas has nothing to do; empty when it has.
std::string_view WhyNobodyMoves() {
    const Expeditions::Areas ready = Expeditions::In(Ready);
    if (!Expeditions::In(Reward).empty() || std::ranges::any_of(ready, [](auto* area) { return IsDeckReady(*area); }))
        return {};
    return std::ranges::any_of(ready, IsWaitingForHeroes) ? "ExploreListPopupState_ExistCantExploreItem"
                                                          : "ExploreListPopupState_AllUnderWay";
}

void OfferEnergy() {
    GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button);
}

void ForgetShownRewards() {
    for (Explore* area : Expeditions::All()) area->getRewardItem.reset();
}

}  // namespace list
}  // namespace

void ExploreListPopupState::OpenPopup(std::span<const Hero> listedFirst) {
    std::ranges::copy(listedFirst, std::back_inserter(Game::Popup<ExploreListPopupState>().target_units));
    Game::PushSubGameState(kId);
}

UnitScrollList& ExploreListPopupState::Heroes() const {
    return Get<UnitScrollList>(list::kHeroes);
}

void ExploreListPopupState::Start() {
    bars = {.frame = true, .titleKey = "ExploreListPopupState_Explore"};
    isBusy_ = false;
    list::ForgetShownRewards();
    Expeditions::NoteReturns();
    BindTap("ExploreList/01Top/Close_Button", [this] { Close(); }, kChoose);
    BindClick(list::kAll, &ExploreListPopupState::OnRewardAndStartButton);
    Get<SortDropDown>("ExploreList/04Left/02Sort").SetUp(m_sortType, [this](int type) { OnSortButton(type); });
    Heroes().EnabledAddSlot = false;
    Heroes().SetIconInfoTapDelegate({this, &ExploreListPopupState::ExploreDefaultTapDelegate});
    Heroes().SetIconInfoFilterDelegate({this, &ExploreListPopupState::ExploreDefaultFilterUnitList});

    auto& areas = Records<ExploreListItemContainer>(list::kAreas);
    areas.OnTap("", [this](Explore* area) { OnClick_ListItem(*area); }, "");
    areas.OnTap("SelectHero/Start_Btn",
                [this](Explore* area) { area->state == list::Ready ? OnClick_Start(*area) : OnClick_Stop(*area); });
    areas.OnTap("Reward_Get/Start_Btn", [this](Explore* area) { OnClick_Start(*area); });
    for (int32_t position = 0; position < ExploreDeck::memberMax; ++position) {
        areas.OnTap(Format("SelectHero/Slot_{0}", position + 1),
                    [this, position](Explore* area) { OnClick_UnitBtn(*area, position); });
    }
    areas.Decorate([this](ExploreListItemContainer& row, Explore* area) { row.SetSelected(area == CurrentItem()); });

    if (PartyDB::Instance().IsbNeedUpdate(PartyDB::SubDB::Base) && !QFNetwork::IsExistPacketQueue<QFReqPartyList>())
        QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
    if (!ExploreDB::Instance().IsbExist(ExploreDB::SubDB::Base)) QFNetwork::RequestPacket<QFReqExploreState>();
    UpdateList();
    WarnOfIncompleteDecks();
    Observe(ExploreDB::Instance());
    Observe(PartyDB::Instance());
}

void ExploreListPopupState::End() {
    list::Decks().SendDecksSetting({});
    list::ForgetShownRewards();
    target_units.clear();
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::Explore,
        Game::RSC().explore->GetRewardCount(static_cast<int32_t>(QFNetwork::EstimatedCurrentServerTime())));
}

void ExploreListPopupState::GameLoop() {
    if (const Explore* chosen = CurrentItem();
        chosen && chosen->state == list::Exploring && chosen->time > 0 && Expeditions::SecondsLeft(*chosen) == 0)
        SetSelected(nullptr);
    Expeditions::NoteReturns();
    Records<ExploreListItemContainer>(list::kAreas).ForEachRow([](auto& row, const Explore*) { row.UpdateTime(); });
}

// --- Drawing it

void ExploreListPopupState::UpdateList() {
    Records<ExploreListItemContainer>(list::kAreas).Show(Expeditions::All());
    ShowSpread();
    UpdateRewardCount();
    UpdateUnitList();
}

void ExploreListPopupState::UpdateUnitList() {
    SetTextById("ExploreList/04Left/01Slot_Number/Text", "ExploreListPopupState_Explorecount",
                list::Decks().GetCountUnit());
    const auto heroes = UnitList::Of();
    for (const auto& entry : *UnitManager::GetUnitDic(UserStat::MyStat().Userid)) heroes->things.push_back(entry.Value);
    UnitScrollList::SortUnitListFirstTarget(*heroes, target_units, list::Sort{m_sortType});
    const ExploreDeck* deck = DeckToFill();
    std::ranges::stable_partition(
        heroes->things, [&](const Hero& hero) { return list::MayGo(*hero) && (!deck || deck->Wants(*hero)); });
    Heroes().RenewUnitList(heroes);
    Heroes().ResetIconInfoFilterDelegate({this, &ExploreListPopupState::ExploreDefaultFilterUnitList});
}

// What the chosen area may bring, and how lucky its heroes are.
void ExploreListPopupState::ShowSpread() {
    const Explore* area = CurrentItem();
    const ObjectPart spread(Get(list::kSpread));
    spread.SetActive("Info", area != nullptr);
    spread.SetActive("Tip", area == nullptr);
    if (!area) return;
    std::vector<const ExploreRewardItem*> rewards;
    for (const ExploreRewardItem& reward : area->rewardItems) rewards.push_back(&reward);
    spread.Records<PromisedReward>("Info/Rewards").Show(std::move(rewards));
    const ExploreDeck* deck = list::Decks().Find(area->explore_id);
    spread.SetTextById("Info/03Bonus_Luck", "ExploreListItemContainer_ExploreLuck", deck ? deck->Luck() : 1);
}

void ExploreListPopupState::UpdateRewardCount() const {
    const size_t chests = Expeditions::In(list::Reward).size();
    SetActive(list::kBadge, chests > 0);
    SetText(std::string(list::kBadge) + "/Number", std::to_string(chests));
    const std::string_view reason = list::WhyNobodyMoves();
    CloseFor(list::kAll, reason.empty() ? "" : LocalizedText::Get(reason));
    const std::string cost = std::string(list::kAll) + "/Cost";
    const int32_t energy = list::EnergyForAll();
    SetActive(cost, energy > 0);
    Get<CurrencyText>(cost).SetCost(QFGoodsType::Type::ACTION_POINT, energy);
}

// Not over the page that explains them.
void ExploreListPopupState::WarnOfIncompleteDecks() const {
    if (!TutorialManager::IsTutorialPlaying() && std::ranges::any_of(Expeditions::All(), list::IsWaitingForHeroes))
        GameUI::ToastPopupMessegeWithTextID("ExploreListPopupState_NonValidExploreItem");
}

void ExploreListPopupState::OnSortButton(int sortType) {
    m_sortType = sortType;
    UpdateUnitList();
}

// --- Choosing an area

Explore* ExploreListPopupState::CurrentItem() const {
    return Records<ExploreListItemContainer>(list::kAreas).Selected().value_or(nullptr);
}

Explore* ExploreListPopupState::FirstItem() const {
    return Records<ExploreListItemContainer>(list::kAreas).All().at(0);
}

GameObject* ExploreListPopupState::GetFirstItemCon() const {
    return Records<ExploreListItemContainer>(list::kAreas).View().RowAt(0);
}

// Whatever the player has changed in the former one is sent.
void ExploreListPopupState::SetSelected(Explore* area) {
    if (area == CurrentItem()) return;
    auto& areas = Records<ExploreListItemContainer>(list::kAreas);
    area ? areas.Select(area) : areas.Select({});
    list::Decks().SendDecksSetting({});
    UpdateList();
    Heroes().scrollList().SetScrollPosition2(0);  // Others come first.
}

void ExploreListPopupState::OnClick_ListItem(Explore& area) {
    if (isBusy_ || area.state == list::Reward_Wait) return;
    const bool opens = area.state != list::Reward && !area.getRewardItem && CurrentItem() != &area;
    SetSelected(opens ? &area : nullptr);
    if (area.state == list::Reward) return GoReward(area);
    if (area.getRewardItem) return Expeditions::ClearReward(area);
    QFSound::PlaySE(kClick);
}

// --- Who goes there

// None without an area, or while it is locked.
const ExploreDeck* ExploreListPopupState::DeckToFill() const {
    const Explore* area = CurrentItem();
    return area && area->state != list::Locked ? list::Decks().Find(area->explore_id) : nullptr;
}

void ExploreListPopupState::ExploreDefaultFilterUnitList(UnitIconInfo& entry) const {
    const QFUnitInstance& hero = *entry.m_unit;
    const bool defends =
        hero.IsInArenaDefenceParty() || hero.IsInGuildBattleDefenceParty() || hero.IsInGuildBattleSetParty();
    const ExploreDeck* deck = DeckToFill();
    const int32_t place = deck ? deck->PlaceOf(hero.id) : -1, free = deck ? deck->FreePlaceFor(hero) : -1;
    const bool fits = !CurrentItem() || free >= 0;
    entry.bSelect = place >= 0 && (free < 0 || place < free);  // Another tap takes one to a better place.
    entry.MarkUsing(hero.IsPartyMember(), hero.IsExplore(), defends);
    entry.bBlind = !fits || !list::MayGo(hero);
    entry.bLock = !entry.bBlind && hero.isLock;
    entry.bRepresent = UnitManager::IsRepresentUnit(hero.id);
}

void ExploreListPopupState::ExploreDefaultTapDelegate(UnitIconInfo& entry) {
    const Explore* area = CurrentItem();
    if (!entry.m_unit || isBusy_) return;
    if (!area || area->state == list::Locked)
        return GameUI::ToastPopupMessegeWithTextID("ExploreListPopupState_ChooseArea");
    if (entry.bSelect || !entry.m_unit->canExplore(/*iconBlind=*/false, /*disableUI=*/true)) return;
    if (entry.bBlind) return GameUI::ToastPopupMessegeWithTextID("ExploreListPopupState_NoPlace");
    StartRoutine(AddExploreMemberRoutine(entry.m_unit));
}

// A hero who cannot leave a party stays where it is, also in another area.
Routine ExploreListPopupState::AddExploreMemberRoutine(Hero hero) {
    if (hero->IsPartyMemberExcludeParty() || hero->IsPartyMemberExcludeWorldBossParty()) {
        PartySet& parties = PartyDB::Instance().partySet;
        parties.BackupToPreviousPartyList();
        parties.ExcludeUnitToExcludeParty(hero->id);
        const QFNetResultPtr request = SaveChangedParties();
        co_await request->Finished();
        if (!request->isSucces) co_return;
        GameUI::ToastPopupMessege(LocalizedText::Get("ExploreListPopupState_LeavesParties", hero->GetName()));
    }
    const Explore* area = CurrentItem();
    ExploreDeck* deck = area && area->state == list::Ready ? list::Decks().Find(area->explore_id) : nullptr;
    if (!deck || hero->IsPartyMember()) co_return;
    for (ExploreDeck& other : list::Decks().exploreDeckList) {
        if (&other != deck && other.IsMember(hero->id)) other.TellThatLeaves(hero->id);
        other.RemoveMemberUnitID(hero->id);
    }
    if (const int32_t position = deck->FreePlaceFor(*hero); position >= 0) deck->AddMemeber(position, hero->id);
    UpdateList();
}

void ExploreListPopupState::OnClick_UnitBtn(Explore& area, int32_t position) {
    ExploreDeck* deck = list::Decks().Find(area.explore_id);
    if (!deck || area.state != list::Ready) return;
    deck->RemoveMember(position);
    UpdateList();
}

// --- One area

void ExploreListPopupState::OnClick_Start(Explore& area) {
    if (area.state != list::Ready || isBusy_) return;
    if (!list::IsDeckReady(area)) {
        GameUI::OpenMessagePopupWithTextID("Common_Notice", "ExploreListItemContainer_NotValidMember");
    } else if (UserStat::MyStat().Energy() < area.action_point) {
        list::OfferEnergy();
    } else {
        Records<ExploreListItemContainer>(list::kAreas).Select({});
        Expeditions::Start({&area});
    }
}

void ExploreListPopupState::OnClick_Stop(Explore& area) {
    if (area.state != list::Exploring) return;
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "ExploreListItemContainer_ExploreCancel", "Common_No",
                                                "Common_Yes", [&area] {
                                                    Expeditions::NoteReturns();  // Nothing did while it asked.
                                                    if (area.state == list::Exploring) Expeditions::Stop(area);
                                                });
}

void ExploreListPopupState::GoReward(Explore& area) {
    Expeditions::Claim({&area}, list::Reward, [this, &area](bool isClaimed) {
        if (!isClaimed) return;
        if (!IsOpen()) return area.getRewardItem.reset();
        QFSound::PlaySE("request07");
        if (!Expeditions::IsbHighReward(area)) return;
        GenericRewardPopupState::Open(*area.getRewardItem);
        area.getRewardItem.reset();
    });
}

// --- All areas: the chests are opened, and whoever is complete sets out again

void ExploreListPopupState::OnRewardAndStartButton() {
    if (isBusy_) return;
    list::Decks().SendDecksSetting([this] {
        if (!IsOpen()) return;
        const Expeditions::Areas chests = Expeditions::In(list::Reward);
        if (chests.empty()) return StartAction();
        isBusy_ = true;
        Expeditions::Claim(chests, list::Exploring, [this, chests](bool isClaimed) {
            isBusy_ = false;
            if (!isClaimed) return;
            std::vector<ExploreRewardItem> rewards;
            for (Explore* area : chests) {
                if (area->getRewardItem) rewards.push_back(*area->getRewardItem);
            }
            list::ForgetShownRewards();
            if (!IsOpen()) return;
            StartAction();
            ExploreResultPopupState::Open(std::move(rewards));
            QFSound::PlaySE("request07");
        });
    });
}

// Each area alone must be affordable. The server sends out as many as the energy pays for.
void ExploreListPopupState::StartAction() {
    Expeditions::Areas areas = Expeditions::In(list::Ready);
    const bool isBlocked = std::ranges::any_of(areas, list::IsWaitingForHeroes);
    std::erase_if(areas, [](const Explore* area) { return !list::IsDeckReady(*area); });
    const bool lacksEnergy = !areas.empty();
    std::erase_if(areas, [](const Explore* area) { return UserStat::MyStat().Energy() < area->action_point; });
    if (!areas.empty())
        Expeditions::Start(areas);
    else if (lacksEnergy)
        list::OfferEnergy();
    else if (isBlocked)
        GameUI::ToastPopupMessegeWithTextID("ExploreListPopupState_ExistCantExploreItem");
}

}  // namespace gh
