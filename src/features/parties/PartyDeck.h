#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "features/parties/PartySet.h"
#include "ui/widgets/LongPress.h"

namespace gh {

class Button;
class PetIcon;
class QFUnitInstance;
class UnitIcon;
struct DragInfo;
struct Stage;
struct UnitIconInfo;

// Shows a party as nine slots and a pet, and edits it in place. After a change the screen calls UpdateParty.
//
//     PartyDeck   use=Prefabs/Common/PartyDeck
class PartyDeck : public Component {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;
    using Type = PartySet::ServerParty::Type;
    using ClientParty = PartySet::ClientParty;
    using Action = std::function<void()>;

    static PartyDeck* Instance() { return GameObject::FindComponentInScenes<PartyDeck>(); }

    // --- Choosing the party. One that is given stays its caller's.

    void SetServerParty(Type type, Party* party = nullptr);
    void SetServerParty(Party& temporary) { SetServerParty(Type::None, &temporary); }
    void SetClientBossParty(ClientParty::WorldBossType deck, Party* party = nullptr);
    void SetClientArenaParty(ClientParty::ArenaType deck, Party* party = nullptr);
    void SetClientEventParty(ClientParty::EventType deck, Party* party = nullptr);

    // --- Drawing

    void UpdateParty(int32_t memberLimit);
    void Clear();
    void ControlIsEnabled(bool on);
    void SetDisablePartySlot(int32_t firstPosition, int32_t lastPosition);
    void ReleasePoolObject();
    void InversePartyIcon();
    void RepositionFriendMark();
    void UpdateIconsFullMember(int32_t memberLimit);
    void SetIconsFullMember(bool full);
    void SetPetIconUI();
    static bool CheckTeamBuff(const QFUnitInstance& hero);

    // --- Members and the pet

    void IncludeMember(const QFUnitInstance& hero, int32_t memberLimit, int64_t dispatchUserId = 0);
    PartySlot* GetAvailableSlot(int32_t memberLimit) const;
    PartySlot* GetAvailableFriendSlot(int32_t memberLimit) const;
    void ExcludeMember(PartySlot* slot);
    void ExcludeMember(const QFUnitInstance& hero);
    void ExcludeAllMember(bool withPet);

    int64_t GetPetId() const { return m_editParty ? m_editParty->pet_id : 0; }
    void SetPetId(int64_t petId) { SetFocedPetId(petId == GetPetId() ? 0 : petId); }  // The same pet again leaves.
    void SetFocedPetId(int64_t petId);
    bool IsPetRelation() const;

    // --- Questions

    Party* CurrentEditParty() const { return m_editParty; }
    PartySlot* GetPartySlotByIndex(int32_t index) const;
    GameObject* GetSlotTransformByIndex(int32_t index) const;
    int32_t EditPartyMemberCount() const { return m_editParty ? m_editParty->MemberCount() : 0; }
    bool IsFullParty(int32_t memberLimit) const { return m_editParty && EditPartyMemberCount() >= memberLimit; }
    std::vector<Hero> GetUnitList() const;
    bool IsContainUnitID(const QFUnitInstance* hero) const;
    bool IsUnitByPosition(int32_t position) const;
    int64_t GetDispatchUser() const { return m_editParty ? m_editParty->dispatch_user_id : 0; }
    Type GetEditPartyType() const { return m_editParty ? Type{m_editParty->rsc_id - 1} : Type::None; }
    int32_t CheckCurrentPartyQulity() const { return Edited().GetCurrentPartyQuality_Hero(); }
    bool IsMythUnit() const { return Edited().IsMythHero(); }

    // --- The rules, and filling by them (PartyDeckRules.cpp)

    bool CheckVaildParty(bool showMessage) const;
    bool CheckGodUnit() const;
    bool IsContainGodUnit() const;                                              // No further mythology hero fits.
    bool IsContainUnitRSC(const QFUnitInstance* hero, bool showMessage) const;  // Among the player's own.
    bool IsContainUnitRSCGuildBattle(const QFUnitInstance* hero, bool showMessage) const;
    bool CheckRestriction() const;
    static bool CheckRestriction(const Stage& stage, const Party& party);
    static bool CheckRestriction(const Stage* stage, const Party& party, const QFUnitInstance& hero);
    void AutoSelectionForRuneDungeon();
    void AutoSelectionForSecretDungeon();

    // --- For the list of the player's heroes beside it (PartyDeckRules.cpp, DeckHeroes.h)

    void MarkListedHero(UnitIconInfo& entry) const;            // Where the hero serves.
    bool HasPlaceFor(const QFUnitInstance& hero) const;        // False for one whom no free slot would help.
    bool AcceptsListedHero(const QFUnitInstance& hero) const;  // Tells the player why a hero cannot join.
    // The same, and takes one who can out of the explorations that wait to set off.
    bool ClaimListedHero(const QFUnitInstance& hero, Action leftExplorations) const;

    // --- Saving (PartyDeckSaving.cpp)

    void SendPartySetting(Action callback = {});  // A refusal brings the backup back.
    Routine SendPartySettingCoroutine();          // A refusal stops all routines of Game.
    // For a screen that ends: without a save, the party and its decks become again what they were when it opened.
    void DropUnsaved() const;

    // --- Touches (PartyDeckInput.cpp)

    void SetDelSelectPosition(std::function<void(PartySlot&, int64_t)> removed) { m_tapDelegate = std::move(removed); }
    void SetIconTab(Action emptySlotTapped) { m_iconTab = std::move(emptySlotTapped); }
    void SetDelMovePosition(Action moved) { m_moveDelegate = std::move(moved); }
    void SetPetPetBtnCallBack(Action tapped) { m_petBtnClick = std::move(tapped); }
    void SetPetCloseCallBack(std::function<void(int64_t)> closed) { m_petCloseCallBack = std::move(closed); }
    void OnPetButton();

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    static constexpr int32_t kSlots = Party::party_slot_max;

    Party& Edited() const;  // Raises without one.
    void EditDeck(ClientParty::MainType kind, int32_t index, bool isSaved);
    Button& ButtonAt(int32_t index) const;
    UnitIcon& IconAt(int32_t index) const;
    bool IsHelperAt(int32_t index) const;
    void DrawSlot(int32_t index);
    void Seat(PartySlot& slot, int64_t unitId);
    void DismissHelperIn(const PartySlot& slot);

    bool MayBeFilledIn(const QFUnitInstance& hero) const;
    std::vector<const Party*> PrepareSaving();

    void OnPartySlot(const POINTER_INFO& pointer);
    bool TapSlot(PartySlot& slot);
    void OpenDetails(const Hero& hero) const;
    void OnDragAndDrop(DragInfo& drag);
    void ApplyEditPartyDeck();

    Party* m_editParty = nullptr;
    std::array<Ref<GameObject>, kSlots> m_slotFrames;  // The button in each carries the index of its slot.
    Ref<Button> petBtn;
    Ref<PetIcon> petIcon;
    LongPress press_;
    Hero m_pressUnit;
    std::function<void(PartySlot&, int64_t)> m_tapDelegate;
    std::function<void(int64_t)> m_petCloseCallBack;
    Action m_iconTab, m_moveDelegate, m_petBtnClick;
};

}  // namespace gh
