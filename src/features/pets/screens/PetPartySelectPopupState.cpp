/*
 * Lets the player give a pet to a party or take it away, for a single deck or a guild's set of
 * decks. currentBattleType says which deck is shown and m_currentPetId which pet is highlighted; a
 * highlight alone changes no deck, only OnSelect and OnCancel do. Start builds the controls and
 * ShowParty chooses the first highlight. Taps on pets, tabs and buttons end in SetUI, which
 * redraws everything from this state, and End reports the outcome.
 */
#include "features/pets/screens/PetPartySelectPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetPartyController.h"
#include "features/pets/screens/PetPartyItem.h"
#include "features/pets/screens/PetRelationView.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {

namespace {

const PopupClass<PetPartySelectPopupState> registered("Popup_PetSelect");

constexpr PetRelationView::Icons kChoiceHeroIcons{"03Explanation/02Connection/0{0}Frame/HeroIcon", 1, 100};
constexpr std::string_view m_petBuffTextPath = "Prefabs/ListItems/Pet/PetPartyRelationBuffTextListItemContainer";
constexpr std::string_view kPetList = "02PetList/03Canvas/Background/Mask/ScrollList";

// In the order of BATTLE_TYPE.
struct KindTab {
    std::string_view path, nameKey;
};
// The same index picks the deck in given.partyDecks, so row, kind and deck must stay in step.
constexpr KindTab kKindTabs[] = {
    {"00TapMenu/Tab_3VS3", "Common_DEFENCE_3VS3"},
    {"00TapMenu/Tab_4VS4", "Common_DEFENCE_4VS4"},
    {"00TapMenu/Tab_5VS5", "Common_DEFENCE_5VS5"},
};

void OnHelp() {
    HelpPopupState::OnOpen(HelpMenu::Pet_Effect);
}

// An empty reference holds nothing. A petId of 0 matches a deck without a pet, so a match alone
// does not prove that a pet serves there; OnCancel therefore also requires the pet to be found.
bool Holds(const Ref<PartyDeck>& deck, int64_t petId) {
    return deck && deck->GetPetId() == petId;
}

}  // namespace

// --- Opening and closing

void PetPartySelectPopupState::OnOpen(PartyDeck& deck, CloseCallback onClose) {
    // A single deck lies at index 0, so the first kind is set to make ShownDeck find it, whatever
    // was shown the last time.
    Game::Popup<PetPartySelectPopupState>().currentBattleType = BATTLE_TYPE::PET_3VS3;
    Game::Push<PetPartySelectPopupState>({{Ref(&deck)}, /*isForGuild=*/false, std::move(onClose)});
}

void PetPartySelectPopupState::OnOpen(std::vector<Ref<PartyDeck>> decks, BATTLE_TYPE shown) {
    Game::Popup<PetPartySelectPopupState>().currentBattleType =
        shown > BATTLE_TYPE::MAX ? BATTLE_TYPE::PET_5VS5 : shown;  // MAX is the dispatch party.
    Game::Push<PetPartySelectPopupState>({std::move(decks), /*isForGuild=*/true});
}

void PetPartySelectPopupState::Start() {
    SetActive("01Title", !given.isForGuild);
    BuildTabs();
    BuildSortMenu();
    BindClick("Close_Button", &PetPartySelectPopupState::OnClose);
    BindClick("helpBtn", OnHelp);
    BindClick("07Button/Btn_Select", &PetPartySelectPopupState::OnSelect);
    BindClick("07Button/Btn_Cancle", &PetPartySelectPopupState::OnCancel);
    ShowParty();
}

void PetPartySelectPopupState::BuildTabs() {
    SetActive("00TapMenu", given.isForGuild);
    for (int32_t index = 0; const KindTab& tab : kKindTabs) {
        const BATTLE_TYPE kind{index++};
        SetTextById(std::string(tab.path) + "/Text", tab.nameKey);
        Get<RadioButton>(tab.path).SetValue(kind == currentBattleType);
        BindClick(tab.path, [this, kind] { OnTab(kind); });
    }
}

// The menu counts its choices from 1.
void PetPartySelectPopupState::BuildSortMenu() {
    const auto click = [] {
        QFSound::PlaySE(kClick);
        return true;
    };
    // The stored order counts from 0, so 1 is added here and taken off in the callback: a stored 1
    // is shown as choice 2 and comes back as 1.
    const int chosen = static_cast<int>(Game::petManager().MyPetFileData.GetPetPartySort()) + 1;
    Get<SortDropDown>("02PetList/02Sort")
        .SetUp(chosen, [this](int choice) { OnSort(PET_PARTY_SORT{choice - 1}); }, click);
}

void PetPartySelectPopupState::End() {
    // The local copies keep deck and callback alive even if the callback leads to given being
    // replaced. The callback gets the pet that the deck holds, not the highlighted one, so closing
    // without a choice reports the pet as it was.
    const Ref<PartyDeck> deck = ShownDeck();
    const CloseCallback closed = given.m_closeCallback;
    if (deck && deck->IsPetRelation()) GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::PET_RELATION);
    if (deck && closed) closed(deck->GetPetId());
}

// --- Questions

PartyDeck* PetPartySelectPopupState::ShownDeck() const {
    const auto index = static_cast<size_t>(currentBattleType);
    // A kind without a deck gives null: with one deck, index 1 is already out of range. A negative
    // kind becomes a huge size_t and is refused as well.
    return index < given.partyDecks.size() ? given.partyDecks[index].get() : nullptr;
}

int64_t PetPartySelectPopupState::ShownPetId() const {
    return ShownDeck() ? ShownDeck()->GetPetId() : 0;
}

std::shared_ptr<QFPetInstance> PetPartySelectPopupState::HighlightedPet() const {
    return Game::petManager().MyPetDB.GetQFPetInstanceById(m_currentPetId);
}

PetPartyController& PetPartySelectPopupState::Controller() const {
    return Get<PetPartyController>(kPetList);
}

// The dispatch party has no name.
std::optional<std::string> PetPartySelectPopupState::NameOfPartyWith(int64_t petId) const {
    std::optional<std::string> name;
    // Outside a guild the first deck with the pet settles the answer. For a guild the search goes
    // on, so a later holder would give the name. Decks beyond the tabs give an empty name, which
    // still counts as being in a party.
    for (size_t index = 0; index < given.partyDecks.size(); ++index) {
        if (!Holds(given.partyDecks[index], petId)) continue;
        if (!given.isForGuild) return LocalizedText::Get("Common_PetPartySelect");
        name = index < std::size(kKindTabs) ? LocalizedText::Get(kKindTabs[index].nameKey) : "";
    }
    return name;
}

// --- Drawing

// For a party without a pet the first of the list is proposed.
void PetPartySelectPopupState::ShowParty() {
    // This is needed even when the id is 0, because its SetUI fills the list from which First
    // reads.
    SetCurrentPetId(ShownPetId());
    const auto first = Controller().First();
    // If the first pet has to rest, nothing is proposed; the pets after it are not tried.
    if (m_currentPetId <= 0 && first && PetPartyItem::SecretRestSeconds(*first) == 0) SetCurrentPetId(first->id);
    Controller().SetPosition(HighlightedPet());
}

void PetPartySelectPopupState::SetCurrentPetId(int64_t petId) {
    m_currentPetId = petId;
    SetUI();
}

void PetPartySelectPopupState::SetUI() {
    SetRelationUnitIcon(HighlightedPet().get());
    Controller().SetPetList(Game::petManager().MyPetFileData.GetPetPartySort(), ShownDeck(), HighlightedPet());
    // First reads the list that SetPetList has just filled, so this cannot come earlier.
    SetActive("Empty_Text", !Controller().First());
    UpdateTabBtn();
    UpdateSetBtn();
}

void PetPartySelectPopupState::SetRelationUnitIcon(const QFPetInstance* pet) const {
    const auto party = ShownDeck() ? ShownDeck()->GetUnitList() : std::vector<PartyDeck::Hero>{};
    int32_t related = 0;
    // Besides answering whether the party has a hero of this kind, this adds the number of them to
    // related. Two kinds with one hero each make 2. Places in the party can be null and are passed
    // over.
    const auto countMembers = [&](int32_t kind) {
        const auto count = std::ranges::count_if(party, [&](const auto& hero) { return hero && hero->rsc_id == kind; });
        related += static_cast<int32_t>(count);
        return count > 0;
    };
    // The counting must be finished when ShowHeroes returns, since the text below uses the total
    // and the lambda refers to locals of this method. The tap handler captures nothing, so it can
    // outlive the call.
    PetRelationView::ShowHeroes(*this, kChoiceHeroIcons, pet, countMembers, [](int32_t kind) {
        QFSound::PlaySE("Silence");
        PetRelationView::OpenHero(kind);
    });
    auto& text = Get<ScrollList>("03Explanation/ScrollList");
    text.Object().SetActive(pet != nullptr);
    if (pet) PetRelationView::ShowText(text, m_petBuffTextPath, pet->RelationSkillAllTextHighlight(related));
}

void PetPartySelectPopupState::UpdateTabBtn() const {
    // Both bounds are needed: a single deck fills one of the three tabs, while a fourth deck has
    // no tab.
    for (size_t index = 0; index < std::min(given.partyDecks.size(), std::size(kKindTabs)); ++index) {
        const bool hasPet = given.partyDecks[index] && given.partyDecks[index]->GetPetId() > 0;
        const ObjectPart tab(Get(kKindTabs[index].path));
        tab.SetActive("PartyFull_on", hasPet);
        tab.SetActive("PartyFull_off", !hasPet);
    }
}

void PetPartySelectPopupState::UpdateSetBtn() const {
    // At most one of the two buttons is shown: select for a pet that the deck does not have,
    // cancel for the one it has. The test for an id above 0 hides both when nothing is
    // highlighted, as 0 would otherwise equal the id of a deck without a pet.
    SetActive("07Button/Btn_Select", m_currentPetId > 0 && m_currentPetId != ShownPetId());
    SetActive("07Button/Btn_Cancle", m_currentPetId > 0 && m_currentPetId == ShownPetId());
}

// --- Taps

void PetPartySelectPopupState::OnTab(BATTLE_TYPE kind) {
    if (std::exchange(currentBattleType, kind) != kind) ShowParty();
}

void PetPartySelectPopupState::OnSort(PET_PARTY_SORT sort) {
    QFPetFileInfo& file = Game::petManager().MyPetFileData;
    // Choosing the current order again leaves the list and its position alone.
    if (sort == file.GetPetPartySort()) return;
    file.SetPetPartySort(sort);
    SetUI();
    Controller().SetPosition(nullptr);
}

void PetPartySelectPopupState::OnSelect() {
    if (const auto pet = HighlightedPet(); pet && ShownDeck()) {
        // A pet serves in one of these decks at most, so it leaves any other before it joins the
        // shown one. The order matters: clearing afterwards would take it out of the shown deck
        // too.
        for (const Ref<PartyDeck>& deck : given.partyDecks) {
            if (Holds(deck, pet->id)) deck->SetPetId(0);
        }
        ShownDeck()->SetPetId(pet->id);
        Announce("PetPartySelectPopupState_AddPartyPet", static_cast<size_t>(currentBattleType), *pet);
    }
    SetUI();
}

void PetPartySelectPopupState::OnCancel() {
    // The deck is searched for rather than taken from the shown kind, and its position gives the
    // index for the message. The comparison with end() below must hold before the iterator is
    // used.
    const auto holder =
        std::ranges::find_if(given.partyDecks, [&](const auto& deck) { return Holds(deck, m_currentPetId); });
    if (const auto pet = HighlightedPet(); pet && holder != given.partyDecks.end()) {
        (*holder)->SetPetId(0);
        Announce("PetPartySelectPopupState_RemovePartyPet", static_cast<size_t>(holder - given.partyDecks.begin()),
                 *pet);
    }
    SetUI();
}

void PetPartySelectPopupState::Announce(std::string key, size_t deckIndex, const QFPetInstance& pet) const {
    // A guild has a text for each deck, chosen by index: adding a pet to the second deck uses
    // PetPartySelectPopupState_AddPartyPet_1. A single party uses the key as it is.
    if (given.isForGuild) key += "_" + std::to_string(deckIndex);
    GameUI::ToastPopupMessege(LocalizedText::Get(key, pet.ColorName()));
}

}  // namespace gh
