#include "features/arena/screens/ArenaDefencePartyPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/RadioButton.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {

constexpr std::string_view kDeck = "02Right/02Right_Party/PartyDeck1",
                           kHeroes = "01Left/04UnitList/Background/ScrollList";

PartySet& Parties() {
    return PartyDB::Instance().partySet;
}

std::string TabOf(int32_t deck) {
    return Format("03SubTab/0{0}", deck + 1);
}

// Each party keeps the places of those who stay; who is new takes the first free one.
void MatchMembers(const Party& edited, Party& other) {
    for (PartySlot& slot : other.partySlotList) {
        if (!edited.IsExist(slot.unit_id)) slot = {};
    }
    for (const PartySlot& member : edited.partySlotList) {
        if (member.unit_id == 0 || other.IsExist(member.unit_id)) continue;
        const auto free = std::ranges::find(other.partySlotList, 0, &PartySlot::unit_id);
        if (free != other.partySlotList.end()) free->unit_id = member.unit_id;
    }
    other.pet_id = edited.pet_id;
}

// Heroes who are gone leave gaps, and somebody must defend.
bool DropLostHeroes() {
    bool isChanged = false;
    for (const auto type : ArenaDefence::kTypes) {
        for (PartySlot& slot : ArenaDefence::Get(type).partySlotList) {
            if (slot.unit_id == 0 || UnitManager::IsExist(slot.unit_id, UserStat::MyStat().Userid)) continue;
            slot = {};
            isChanged = true;
        }
    }
    if (ArenaDefence::IsDeserted()) return false;
    const ArenaDefence::Parties before = ArenaDefence::Copy();
    ArenaDefence::LetRepresentativeStandIn();
    isChanged |= !std::ranges::equal(before, ArenaDefence::Copy(), &Party::IsEqualParty);
    return isChanged && !ArenaDefence::IsEmpty();
}

void OnSaved() {
    GameUI::ToastPopupMessegeWithTextID("ArenaDefencePartyPanel_SaveArenaDefenceDeck");
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::SET_PARTY_FOR_ARENA_DEFENCE, 1);
}

std::optional<ArenaInfo::RuleEventType> BrokenRule() {
    using enum ArenaInfo::RuleEventType;
    for (const auto rule : {GodUnitLimit, BanUnit, QualityLimit}) {
        if (ArenaDefence::Breaks(rule)) return rule;
    }
    return std::nullopt;
}

// As the server knows them.
ArenaDefence::Parties SavedParties() {
    ArenaDefence::Parties saved;
    for (const auto type : ArenaDefence::kTypes)
        saved.push_back(Parties().PreviousPartyList().at(static_cast<size_t>(type)));
    return saved;
}

// Edits that were never sent would pass for the server's own when the tab opens again.
void DropUnsaved() {
    const ArenaDefence::Parties saved = SavedParties();
    for (size_t index = 0; const auto type : ArenaDefence::kTypes) ArenaDefence::Get(type).CopyParty(saved[index++]);
}

bool IsDefence(const Party* party) {
    return party->rsc_id >= PartySet::IdOf(ArenaDefence::Type::Arena_Defence1) &&
           party->rsc_id <= PartySet::IdOf(ArenaDefence::Type::Arena_Defence3);
}

}  // namespace

PartyDeck& ArenaDefencePartyPanel::Deck() const {
    return Get<PartyDeck>(kDeck);
}

UnitScrollList& ArenaDefencePartyPanel::Heroes() const {
    return Get<UnitScrollList>(kHeroes);
}

void ArenaDefencePartyPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    for (int32_t deck = 0; deck < static_cast<int32_t>(DefenceDeckType::DefenceDeckCount); ++deck) {
        SetTextById(TabOf(deck) + "/Text", Format("ArenaDefencePartyPanel_Tab_{0}", deck + 1));
        BindClick(TabOf(deck), [this, deck] { SelectPartyDeck(DefenceDeckType{deck}); });
    }
    BindClick("01Left/01Slot_Number/Frame", [this] { OnAddSlotButton(); });
    Get<SortDropDown>("01Left/02Sort").SetUp(UserDataManager::CurrentUserData()->unitSortType(), [this](int type) {
        UserDataManager::CurrentUserData()->unitSortType.Set(type);
        UpdateList();
    });
    BuildHeroes();
}

void ArenaDefencePartyPanel::BuildHeroes() {
    DeckHeroes& heroes = DeckHeroes::Of(Deck());
    heroes.mark = [](UnitIconInfo& entry) {
        entry.bArenaLock = entry.m_unit->IsBanUnit(false) || entry.m_unit->IsQualityLimitUnit(false);
        if (entry.bArenaLock) entry.bBlind = false;
    };
    heroes.mayLeave = [](const QFUnitInstance&) {
        if (EditPartyMemberCount() > 1) return true;
        GameUI::ToastPopupMessegeWithTextID("Common_AlertMemberCountZero");
        return false;
    };
    // Whom the rule bars keeps the place in an exploration, which Claim would take.
    heroes.admits = [&heroes](const QFUnitInstance& hero) {
        return !hero.IsBanUnit(true) && !hero.IsQualityLimitUnit(true) && heroes.Claim(hero);
    };
    heroes.changed = [this] { OnChanged(); };
    Deck().SetDelSelectPosition([this](PartySlot&, int64_t) { OnChanged(); });
    Deck().SetPetCloseCallBack([this](int64_t petId) {
        Deck().SetFocedPetId(petId);
        OnChanged();
    });
}

// --- Opening

void ArenaDefencePartyPanel::open() {
    AbstractTabPanel::open();
    Parties().BackupToPreviousPartyList();
    PartyDB& parties = PartyDB::Instance();
    Observe(parties);
    if (DropLostHeroes()) ArenaDefence::Save(SavedParties());
    if (parties.IsbNeedUpdate(PartyDB::SubDB::Base) && !QFNetwork::IsExistPacketQueue<QFReqPartyList>()) {
        SetControlIsEnabled(false);
        QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
    }
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::ARENA_DEFENCE_MENU_OPEN);
    SelectPartyDeck(currentType);
}

void ArenaDefencePartyPanel::hide() {
    AbstractTabPanel::hide();
    DropUnsaved();
}

void ArenaDefencePartyPanel::UpdatePartyDB() {
    SetControlIsEnabled(true);
    SelectPartyDeck(currentType);
}

void ArenaDefencePartyPanel::SetControlIsEnabled(bool enabled) const {
    Deck().ControlIsEnabled(enabled);
    Heroes().scrollList().SetIsScrollable(enabled);
}

// --- While it is open

void ArenaDefencePartyPanel::SelectPartyDeck(DefenceDeckType deck) {
    currentType = deck;
    const auto chosen = static_cast<int32_t>(deck);
    for (int32_t tab = 0; tab < static_cast<int32_t>(DefenceDeckType::DefenceDeckCount); ++tab)
        Get<RadioButton>(TabOf(tab)).SetValue(tab == chosen);
    Deck().SetServerParty(ArenaDefence::kTypes[chosen]);
    update();
}

void ArenaDefencePartyPanel::OnChanged() {
    for (const auto type : ArenaDefence::kTypes) {
        if (Party& other = ArenaDefence::Get(type); &other != Deck().CurrentEditParty())
            MatchMembers(*Deck().CurrentEditParty(), other);
    }
    update();
}

void ArenaDefencePartyPanel::update() {
    Deck().UpdateParty(Party::active_member_max_count);
    UpdateList();
    DeckHeroes::Of(Deck()).Refresh(Heroes());
}

void ArenaDefencePartyPanel::UpdateList() const {
    const UserStat& stat = UserStat::MyStat();
    SetTextById("01Left/01Slot_Number/Text", "Common_HoldingHeroCount2", UnitManager::UnitCount(stat.Userid),
                stat.PaidSlotCount);
    const auto list = UnitList::Of(DeckHeroes::Mine(), stat.PaidSlotCount);
    DeckHeroes::Sort(*list);
    Heroes().RenewUnitList(list);
}

void ArenaDefencePartyPanel::OnAddSlotButton() const {
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot);
}

// --- Saving

void ArenaDefencePartyPanel::SendPartySetting(std::function<void()> callback) {
    const auto finish = [callback = std::move(callback)] {
        if (callback && Game::IsStackedSubGameState(ArenaUIPopupState::kId)) callback();
    };
    const auto tell = [finish](bool isSaved) {
        if (isSaved) OnSaved();
        finish();
    };
    if (const auto rule = BrokenRule()) {
        if (!ArenaDefence::Repair(*rule)) return finish();
        return ArenaDefence::Save(SavedParties(), tell);
    }

    std::vector<const Party*> changed = Parties().GetChangedPartyListCompareToPreviousList();
    if (changed.empty()) return finish();
    if (std::ranges::any_of(changed, IsDefence)) return ArenaDefence::Save(SavedParties(), tell);
    // Another screen's party: the server keeps the one that it has.
    QFNetwork::RequestPacket<QFReqPartyListSetting>(std::vector<const Party*>())->delSuccessCallback =
        [tell](QFNetResult& result) { tell(result.isSucces); };
}

}  // namespace gh
