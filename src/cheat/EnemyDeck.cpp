/*
 * Draws a borrowed wave onto nine icons and edits it in place. Taps, drags and the include and
 * exclude calls change the slots of the wave itself, and UpdateParty redraws the places from them,
 * so the deck keeps no second list of enemies. SetWave has to come first: without a wave the
 * lookups give null, and drawing and dropping do nothing. A wave is full at six enemies, though it
 * has nine places.
 */
#include "cheat/EnemyDeck.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Button.h"
#include "features/heroes/UnitIcon.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<EnemyDeck> registered("EnemyDeck");

constexpr float kEnemyIconSize = 150, kCarriedEnemyDepth = -30;

}  // namespace

std::string EnemyDeck::PlaceOf(int32_t index) {
    return Format("02PartySlot/{0}/HeroIcon", index + 1);
}

void EnemyDeck::Awake() {
    for (int32_t index = 0; index < kSlots; ++index) {
        BindTap(PlaceOf(index), [this, index] { OnPartySlot(index); });
        auto& button = Get<Button>(PlaceOf(index));
        // OnDragAndDrop reads this number back from both buttons to learn which places to swap.
        button.data = index;
        button.onDragDrop.Set(this, &EnemyDeck::OnDragAndDrop);
    }
}

void EnemyDeck::OnDestroy() {
    for (int32_t index = 0; index < kSlots; ++index) Get<UnitIcon>(PlaceOf(index)).ReleaseObject();
}

// --- Drawing

void EnemyDeck::UpdateParty() {
    if (!m_editWave) return;
    for (int32_t index = 0; index < kSlots; ++index) DrawSlot(index);
    // A second pass, because DrawSlot may clear places and so change whether the wave is full.
    for (int32_t index = 0; index < kSlots; ++index) {
        SetActive(Format("02PartySlot/{0}/Full", index + 1), IsFull());
        SetActive(Format("02PartySlot/{0}/NO_Entry", index + 1), !IsFull());
    }
}

// The hero whom an enemy copies may be gone by now.
void EnemyDeck::DrawSlot(int32_t index) {
    EnemySlot& slot = m_editWave->slots[index];
    const auto enemy = slot.rsc_id > 0 ? slot.GetEnemyUnit() : nullptr;
    // Emptied in the wave too, so that the place no longer counts as a member.
    if (!enemy) slot.rsc_id = 0;
    auto& icon = Get<UnitIcon>(PlaceOf(index));
    icon.SetUnit(enemy);
    if (enemy) {
        icon.SetSize(kEnemyIconSize, kEnemyIconSize);
        icon.SetInverse(true);
        icon.MarkInverseUnitLv(true);
        icon.MarkUnitLv(false);
        icon.RefreshSpec();
    }
    auto& button = Get<Button>(PlaceOf(index));
    button.CancelDrag();
    button.draggable = enemy != nullptr;
}

// --- Members

void EnemyDeck::IncludeMember(int32_t rscId, int32_t level, int32_t index) {
    // A wished place that is taken or out of range gives way to the first free one: with 4 taken
    // and 0 free, asking for 4 fills 0.
    EnemySlot* wished = index >= 1 ? GetAvailableSlotByIndex(index) : nullptr;
    Place(wished ? wished : GetAvailableSlot(), [&](EnemySlot& slot) {
        slot.level = level;
        slot.rsc_id = rscId;
    });
}

void EnemyDeck::IncludeMember(const QFUnitInstance& hero) {
    Place(GetAvailableSlot(), [&](EnemySlot& slot) { slot.SetUnit(hero); });
}

void EnemyDeck::Place(EnemySlot* slot, const std::function<void(EnemySlot&)>& fill) {
    if (!slot) return GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_AlreadyFullParty");
    fill(*slot);
    if (CheckVaildParty()) UpdateParty();
}

void EnemyDeck::ExcludeMember(EnemySlot* slot) {
    if (!slot || slot->rsc_id == 0) return;
    slot->rsc_id = 0;
    UpdateParty();
}

EnemyDeck::EnemySlot* EnemyDeck::GetPartySlotByIndex(int32_t index) const {
    return m_editWave && index >= 0 && index < kSlots ? &m_editWave->slots[index] : nullptr;
}

EnemyDeck::EnemySlot* EnemyDeck::GetAvailableSlot() const {
    for (int32_t index = 0; index < kSlots; ++index) {
        if (EnemySlot* slot = GetAvailableSlotByIndex(index)) return slot;
    }
    return nullptr;
}

EnemyDeck::EnemySlot* EnemyDeck::GetAvailableSlotByIndex(int32_t index) const {
    EnemySlot* slot = GetPartySlotByIndex(index);
    // Six members close the three empty places as well, so nothing is available in a full wave.
    return slot && slot->rsc_id == 0 && !IsFull() ? slot : nullptr;
}

bool EnemyDeck::CheckVaildParty() const {
    if (EditPartyMemberCount() > 0) return true;
    GameUI::ToastPopupMessegeWithTextID("Common_AlertMemberCountZero");
    return false;
}

// --- Touches

void EnemyDeck::OnPartySlot(int32_t index) {
    EnemySlot* slot = GetPartySlotByIndex(index);
    if (!slot || slot->rsc_id == 0) return;
    ExcludeMember(slot);
    // Called through a copy, so the callback may set another delegate while it runs.
    if (const auto emptied = m_tapDelegate) emptied();
}

// The icon goes back to its own place, which shows the other enemy then.
void EnemyDeck::OnDragAndDrop(DragInfo& drag) {
    if (drag.event == DragEvent::Begin) drag.dragged->Object().localPosition.z = kCarriedEnemyDepth;
    GameObject* target = drag.dropTarget;
    if (!m_editWave || drag.event != DragEvent::Dropped || !target || target->tag != "tag_PartySlot") return;
    // A place with the right tag still has to belong to this deck, since the indices below are
    // used on its wave.
    const auto* other = target->IsChildOf(Object()) ? target->GetComponent<Button>() : nullptr;
    if (!other) return;
    QFSound::PlaySE("UI_Character_Fall&Set");
    // Whole slots change, with level and ids, so a drop on an empty place moves the enemy there
    // and leaves the old place empty. The member count stays the same.
    std::swap(m_editWave->slots[drag.dragged->Data<int32_t>()], m_editWave->slots[other->Data<int32_t>()]);
    UpdateParty();
}

}  // namespace gh
