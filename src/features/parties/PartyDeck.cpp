/*
 * Binds nine slot widgets to one chosen party and changes that party in place. The setters of the
 * first section pick the party and note the choice in the shared party set; members and the pet
 * are then put in or taken out, and UpdateParty draws the result. m_editParty is a bare pointer,
 * either into the shared set or to a caller's party, so that party must outlive its use here. The
 * widgets are found in Awake, which has to run before anything is drawn.
 */
#include "features/parties/PartyDeck.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "engine/controls/Button.h"
#include "engine/scene/ComponentKind.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/UserDeckData.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const TemplateComponent<PartyDeck> registered("PartyDeck");

constexpr float DeckSlotSize = 150, kDeckPetSize = 90;

// Empties the slots of heroes who are exploring and, for the arena, of those who are banned or
// beyond the quality limit. An id that no store knows is passed over here; DrawSlot clears it
// later.
void DropThoseWhoCannotCome(Party& party, bool isArena) {
    for (PartySlot& slot : party.partySlotList) {
        const auto hero = UnitManager::GetUnit(slot.unit_id, kAnyOwner);
        if (!hero) continue;
        const bool isBarred = isArena && (hero->IsBanUnit(false) || hero->IsQualityLimitUnit(false));
        if (isBarred || hero->IsExploring() || hero->IsExplore()) slot.unit_id = 0;
    }
    // One call removes only the newest mythology hero, so it repeats until the rule is met.
    // Outside the arena the loop does not start.
    constexpr auto kMythLimit = ArenaInfo::RuleEventType::GodUnitLimit;
    while (isArena && party.IsContainLimitRuleUnit(kMythLimit)) party.RemoveLimitRuleUnit(kMythLimit);
}

// Whoever saves decks of one kind writes down all kinds, also those without a hero yet.
bool HasDecks(PartySet::ClientParty::MainType kind, bool isWritten) {
    const auto isManned = [](const Party& deck) { return deck.MemberCount() > 0; };
    // One manned deck makes the whole kind count as saved, so an empty deck beside it opens empty
    // instead of as a copy of the server's party.
    return isWritten && std::ranges::any_of(PartyDB::Instance().partySet.Decks(kind), isManned);
}

}  // namespace

void PartyDeck::Awake() {
    for (int32_t index = 0; index < kSlots; ++index) {
        // The frames are named from 1, the array counts from 0: index 0 is "02PartySlot/1", index
        // 8 is "02PartySlot/9".
        m_slotFrames[index] = &Get("02PartySlot/" + std::to_string(index + 1));
        ButtonAt(index).onInput.Set(this, &PartyDeck::OnPartySlot);
        ButtonAt(index).onDragDrop.Set(this, &PartyDeck::OnDragAndDrop);
    }
    // Pet widgets are optional, so later uses of petBtn and petIcon test them first.
    petBtn = Object().FindOptional<Button>("Pet_Button");
    petIcon = Object().FindOptional<PetIcon>("Pet_Button/PetUnit");
    if (petBtn) petBtn->OnTap(this, &PartyDeck::OnPetButton);
}

void PartyDeck::OnDestroy() {
    if (petIcon) petIcon->ReleaseObject();
}

// --- Choosing the party

void PartyDeck::SetServerParty(Type type, Party* party) {
    PartySet& parties = PartyDB::Instance().partySet;
    // The three client kinds are reset here, so SetClientBossParty and its siblings call this
    // first and set their own kind afterwards. The other order would wipe their choice.
    parties.currentType = type;
    parties.currentBossType = ClientParty::WorldBossType::None;
    parties.currentArenaType = ClientParty::ArenaType::None;
    parties.currentEventType = ClientParty::EventType::None;
    m_editParty = party ? party : &parties.CurParty();
}

void PartyDeck::SetClientBossParty(ClientParty::WorldBossType deck, Party* party) {
    SetServerParty(Type::WorldBoss, party);
    PartyDB::Instance().partySet.currentBossType = deck;
    // A party given by the caller is edited as it stands: no deck takes its place and nobody is
    // dropped from it.
    if (party) return;
    EditDeck(ClientParty::MainType::WorldBoss, static_cast<int32_t>(deck),
             HasDecks(ClientParty::MainType::WorldBoss, UserDataManager::CurrentUserDeckData().isExistBossDeck));
}

void PartyDeck::SetClientArenaParty(ClientParty::ArenaType deck, Party* party) {
    SetServerParty(Type::Arena_Attack, party);
    PartyDB::Instance().partySet.currentArenaType = deck;
    if (party) return;
    // A reference, because opening Arena1 also sets the flag. With the flag false, exchange passes
    // false on, the deck starts as a copy of the server's party, and the flag becomes true. At the
    // next opening the deck itself is edited, provided some arena deck has a hero. Other arena
    // decks count as saved, and the short circuit then leaves the flag alone.
    bool& isSaved = UserDataManager::CurrentUserDeckData().isExistArenaDeck;
    EditDeck(
        ClientParty::MainType::Arena, static_cast<int32_t>(deck),
        deck != ClientParty::ArenaType::Arena1 || HasDecks(ClientParty::MainType::Arena, std::exchange(isSaved, true)));
}

void PartyDeck::SetClientEventParty(ClientParty::EventType deck, Party* party) {
    SetServerParty(Type::Event, party);
    PartyDB::Instance().partySet.currentEventType = deck;
    if (party) return;
    EditDeck(ClientParty::MainType::Event, static_cast<int32_t>(deck),
             HasDecks(ClientParty::MainType::Event, UserDataManager::CurrentUserDeckData().isExistEventDeck));
}

// A deck that was never saved begins as the server's party, which stays the edited one.
void PartyDeck::EditDeck(ClientParty::MainType kind, int32_t index, bool isSaved) {
    Party& deck = PartyDB::Instance().partySet.Decks(kind).at(index);
    if (isSaved)
        m_editParty = &deck;
    else
        deck.CopyParty(Edited());
    // Edited() is by now the saved deck, or still the server's party, so this must follow the
    // choice above.
    DropThoseWhoCannotCome(Edited(), kind == ClientParty::MainType::Arena);
}

Party& PartyDeck::Edited() const {
    // Methods that can do without a party test m_editParty themselves; the rest come through here
    // and raise instead of following a null pointer.
    if (!m_editParty) throw NullReferenceError("the deck has no party to edit");
    return *m_editParty;
}

// --- Drawing

Button& PartyDeck::ButtonAt(int32_t index) const {
    // Looked up afresh each time, because a drag swaps the buttons between the frames. An index
    // therefore means a frame on screen and not a particular button.
    return m_slotFrames.at(index)->Get<Button>("HeroIcon");
}

UnitIcon& PartyDeck::IconAt(int32_t index) const {
    return m_slotFrames.at(index)->Get<UnitIcon>("HeroIcon");
}

bool PartyDeck::IsHelperAt(int32_t index) const {
    // friend_slot counts from 1, so a helper in slot 3 stands at index 2.
    return Edited().IsExistFriendUnit() && Edited().friend_slot == index + 1;
}

void PartyDeck::UpdateParty(int32_t memberLimit) {
    // DrawSlot leaves an empty slot's widgets untouched, so the previous hero would stay visible
    // without this.
    Clear();
    for (int32_t index = 0; index < kSlots; ++index) DrawSlot(index);
    // The type is derived from the party's rsc_id less one: rsc_id 5 gives the type with the value
    // 4. It replaces what SetServerParty noted.
    PartyDB::Instance().partySet.currentType = GetEditPartyType();
    UpdateIconsFullMember(memberLimit);
    SetPetIconUI();
}

void PartyDeck::DrawSlot(int32_t index) {
    PartySlot& slot = Edited().partySlotList.at(index);
    // Set before the early return, since an empty slot must also know its index: it can be tapped,
    // and ApplyEditPartyDeck reads the index of all nine buttons.
    ButtonAt(index).data = index;
    if (!slot.IsExistUnit()) return;
    const Hero hero = slot.GetUnit();
    // Drawing can change the party: an id without a hero behind it is taken out here.
    if (!hero) {
        slot.unit_id = 0;
        return;
    }
    // A helper and a dispatched hero are both lent. They carry the friend mark and show no team
    // buff.
    const bool isLent = IsHelperAt(index) || Edited().IsDispatchUnitByUnitId(hero->id);
    UnitIcon& icon = IconAt(index);
    icon.SetUnit(hero);
    icon.SetSize(DeckSlotSize, DeckSlotSize);
    icon.MarkFriend(isLent);
    icon.MarkTeamBuff(!isLent && CheckTeamBuff(*hero));
    icon.SetBlind(!CheckRestriction(BattleInfo::CurrentStage, Edited(), *hero));
    ButtonAt(index).draggable = true;
}

void PartyDeck::Clear() {
    // Before Awake there are no frames to reach into.
    if (!IsAwake()) return;
    for (int32_t index = 0; index < kSlots; ++index) {
        IconAt(index).SetUnit(nullptr);
        IconAt(index).SetBlind(false);
        Button& button = ButtonAt(index);
        // Without an index OnPartySlot ignores the button, until DrawSlot gives it one again.
        button.data.reset();
        button.draggable = false;
        button.CancelDrag();
    }
}

void PartyDeck::ControlIsEnabled(bool on) {
    for (int32_t index = 0; index < kSlots; ++index) ButtonAt(index).SetControlIsEnabled(on);
    if (petBtn) petBtn->SetControlIsEnabled(on);
}

void PartyDeck::SetDisablePartySlot(int32_t firstPosition, int32_t lastPosition) {
    // Both positions count from 1 and are included: 6 to 9 switches off the indices 5 to 8.
    for (int32_t index = firstPosition - 1; index < lastPosition; ++index) {
        ButtonAt(index).SetControlIsEnabled(false);
        ButtonAt(index).Object().SetActive(false);
    }
}

void PartyDeck::ReleasePoolObject() {
    if (!IsAwake()) return;
    for (int32_t index = 0; index < kSlots; ++index) IconAt(index).ReleaseObject();
}

void PartyDeck::InversePartyIcon() {
    for (int32_t index = 0; index < kSlots; ++index) {
        UnitIcon& icon = IconAt(index);
        if (!icon.GetUnit()) continue;
        icon.SetInverse(true);
        icon.MarkInverseUnitLv(true);
        icon.MarkUnitLv(false);
        icon.MarkCard(false);
        icon.RefreshSpec();
    }
}

void PartyDeck::RepositionFriendMark() {
    for (int32_t index = 0; index < kSlots; ++index) IconAt(index).MarkFriend(IsHelperAt(index));
}

void PartyDeck::UpdateIconsFullMember(int32_t memberLimit) {
    if (m_editParty) SetIconsFullMember(IsFullParty(memberLimit));
}

void PartyDeck::SetIconsFullMember(bool full) {
    for (const Ref<GameObject>& frame : m_slotFrames) {
        frame->Get("Full").SetActive(full);
        frame->Get("NO_Entry").SetActive(!full);
    }
}

void PartyDeck::SetPetIconUI() {
    if (!petIcon || !m_editParty) return;
    const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(GetPetId());
    petIcon->Object().SetActive(pet != nullptr);
    // A pet that the player's store does not hold is hidden and also taken out of the party.
    if (!pet) return SetFocedPetId(0);
    petIcon->SetPet(pet);
    petIcon->SetSize(kDeckPetSize, kDeckPetSize);
    petIcon->SetRelation(IsPetRelation());
}

bool PartyDeck::CheckTeamBuff(const QFUnitInstance& hero) {
    return hero.CheckHaveTeamBuff() || hero.CheckHaveTeamBuffAttribute();
}

// --- Members and the pet

void PartyDeck::IncludeMember(const QFUnitInstance& hero, int32_t memberLimit, int64_t dispatchUserId) {
    const bool isDispatch = dispatchUserId > 0, isOwn = UnitManager::IsExist(hero, UserStat::MyStat().Userid);
    // Whoever is neither dispatched nor the player's own counts as a friend's hero, and may take
    // over the present helper's slot even in a full party.
    PartySlot* slot = isDispatch || isOwn ? GetAvailableSlot(memberLimit) : GetAvailableFriendSlot(memberLimit);
    if (!slot) return GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_AlreadyFullParty");

    const int64_t previous = slot->unit_id;
    // A dispatched hero is no helper, so his id is written directly and the helper's fields stay
    // as they are.
    const auto put = [&](int64_t unitId) { isDispatch ? void(slot->unit_id = unitId) : Seat(*slot, unitId); };
    put(hero.id);
    // The rules judge the party with the hero already in it. On a refusal the former id, 0 for a
    // free slot, goes back the same way, so that Seat registers a displaced friend's hero as the
    // helper again.
    if (!CheckVaildParty(true)) return put(previous);
    // Noted only after the check, so that a refused hero leaves no dispatch entry. Positions count
    // from 1.
    if (isDispatch) Edited().IncludeDispatchUnit(dispatchUserId, hero.id, Edited().GetIndexOfSlot(slot) + 1);
}

// A friend's hero becomes the helper.
void PartyDeck::Seat(PartySlot& slot, int64_t unitId) {
    // Must come before the new id is written, because it looks at the hero who still stands in the
    // slot.
    DismissHelperIn(slot);
    slot.unit_id = unitId;
    if (!QFSocial::IsFriendUnit(unitId)) return;
    Edited().SetHelper(Edited().GetIndexOfSlot(&slot) + 1, QFSocial::Instance().getByUnitID(unitId)->userid, unitId);
}

void PartyDeck::DismissHelperIn(const PartySlot& slot) {
    if (!slot.IsExistUnit()) return;
    // Either sign is enough: he is the recorded helper, or his id belongs to a friend's hero.
    if (slot.unit_id != Edited().friend_unitid && !QFSocial::IsFriendUnit(slot.unit_id)) return;
    Edited().SetHelper(0, 0, 0);
}

PartySlot* PartyDeck::GetAvailableSlot(int32_t memberLimit) const {
    std::vector<PartySlot>& slots = Edited().partySlotList;
    // Both tests are needed: with a limit of 5, a full party still has four free slots among its
    // nine.
    const auto free = std::ranges::find(slots, 0, &PartySlot::unit_id);
    return IsFullParty(memberLimit) || free == slots.end() ? nullptr : &*free;
}

PartySlot* PartyDeck::GetAvailableFriendSlot(int32_t memberLimit) const {
    // Replacing the present helper adds no member, so the limit is not asked then.
    return Edited().IsExistFriendUnit() ? Edited().GetFriendSlot() : GetAvailableSlot(memberLimit);
}

void PartyDeck::ExcludeMember(PartySlot* slot) {
    if (!slot || !slot->IsExistUnit()) return;
    // The dispatch entry and the helper's fields are found by the slot's id, so that id is cleared
    // last.
    if (Edited().IsDispatchUnitByUnitId(slot->unit_id)) Edited().ExcludeDispatchUnitId(slot->unit_id);
    DismissHelperIn(*slot);
    slot->unit_id = 0;
}

void PartyDeck::ExcludeMember(const QFUnitInstance& hero) {
    for (PartySlot& slot : Edited().partySlotList) {
        if (slot.unit_id == hero.id) ExcludeMember(&slot);
    }
}

void PartyDeck::ExcludeAllMember(bool withPet) {
    for (PartySlot& slot : Edited().partySlotList) ExcludeMember(&slot);
    if (withPet) SetFocedPetId(0);
}

void PartyDeck::SetFocedPetId(int64_t petId) {
    if (m_editParty) m_editParty->pet_id = petId;
}

bool PartyDeck::IsPetRelation() const {
    const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(GetPetId());
    return pet && pet->IsRelationUnit(GetUnitList());
}

// --- Questions

PartySlot* PartyDeck::GetPartySlotByIndex(int32_t index) const {
    // Null without a party or outside 0 to 8, so callers may pass an unchecked index.
    return m_editParty && index >= 0 && index < kSlots ? &m_editParty->partySlotList.at(index) : nullptr;
}

GameObject* PartyDeck::GetSlotTransformByIndex(int32_t index) const {
    if (!GetPartySlotByIndex(index)) return nullptr;
    return m_slotFrames[index];
}

std::vector<PartyDeck::Hero> PartyDeck::GetUnitList() const {
    return m_editParty ? m_editParty->GetPartyUnitList() : std::vector<Hero>{};
}

bool PartyDeck::IsContainUnitID(const QFUnitInstance* hero) const {
    return hero && m_editParty && m_editParty->IsExist(hero->id);
}

bool PartyDeck::IsUnitByPosition(int32_t position) const {
    // Position 0 becomes index -1, which yields null and so the answer false.
    const PartySlot* slot = GetPartySlotByIndex(position - 1);
    return slot && slot->IsExistUnit();
}

}  // namespace gh
