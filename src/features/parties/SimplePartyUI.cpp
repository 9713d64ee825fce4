/*
 * Draws a party of nine places and a pet from a list of slots, and lets a tap on the pet open its
 * account. Each drawing looks up, for every place, the slots whose position falls on it, mirrored
 * for an inverse party. An empty slot list means a secret party, which hides the pet as well.
 * Locks and callbacks go to the places that exist at that moment, so they have no effect on
 * heroes' places before Init has made them.
 */
#include "features/parties/SimplePartyUI.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/controls/Button.h"
#include "engine/scene/ComponentKind.h"
#include "features/heroes/UnitIcon.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetInfoPopupstate.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const TemplateComponent<SimplePartyUI> registered("SimplePartyUI");

constexpr float kShownPetSize = 90;

}  // namespace

void SimplePartyUI::Init(bool hideReady, bool inverse) {
    // Existing places mean that Init has run, and the first flags hold. Destory empties the list,
    // so the next Init counts again.
    if (!simplePosTransList.empty()) return;
    isHideReady = hideReady;
    isInverse = inverse;
    // Frames are numbered from 1, so position 1 is at index 0. The places are built inside the
    // deque, which does not move them as it grows; their buttons hold their addresses.
    for (int32_t position = 1; position <= posMaxCount; ++position)
        simplePosTransList.emplace_back(Get(Format("02PartySlot/{0}", position)));
    BindTap("Pet_Button", [this] { OnPetButton(); });
}

void SimplePartyUI::Destory() {
    // The buttons have to let go of the places before clear destroys them.
    for (SimplePosInfo& place : simplePosTransList) place.Release();
    simplePosTransList.clear();
    simplePartySlotList.clear();
    Get<PetIcon>("Pet_Button/PetUnit").ReleaseObject();
    Get<PetIcon>("Pet_Button/PetUnit").Clear();
    Get<Button>("Pet_Button").onInput.Clear();
}

void SimplePartyUI::SetSimplePartyList(std::optional<std::vector<SimplePartySlot>> slots, SimplePetSlot pet) {
    simplePartySlotList.clear();
    // The heroes are already gone here, so a call without a list makes the party secret at the
    // next SetUI.
    if (!slots) return;
    simplePartySlotList = std::move(*slots);
    petSlot = std::move(pet);
}

// Drawing an empty place unlocks it again, so a lock that should cover empty places has to be set
// after SetUI. The pet's lock outlasts a drawing.
void SimplePartyUI::SetUILock(bool locked) {
    for (SimplePosInfo& place : simplePosTransList) place.SetUILock(locked);
    petIsLock = locked;
}

void SimplePartyUI::SetCallBack(const std::function<void()>& tapped) {
    for (SimplePosInfo& place : simplePosTransList) place.SetCallBack(tapped);
}

std::vector<std::shared_ptr<QFUnitInstance>> SimplePartyUI::GetUnitList() const {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    for (const SimplePartySlot& slot : simplePartySlotList) {
        if (slot.unit) heroes.push_back(slot.unit);
    }
    return heroes;
}

// Reads the icons and not the slots, so the party must have been drawn. The pointer is good until
// Destory.
const SimplePosInfo* SimplePartyUI::GetBossUnitPosInfo() const {
    const auto boss = std::ranges::find_if(simplePosTransList, [](const SimplePosInfo& place) {
        return place.unitIcon->GetUnit() && place.unitIcon->IsBoss();
    });
    return boss == simplePosTransList.end() ? nullptr : &*boss;
}

// --- Drawing

void SimplePartyUI::SetUI() {
    // Only a fallback for a view without places; after an earlier Init it changes nothing.
    Init(false, false);
    for (int32_t position = 1; position <= posMaxCount; ++position) DrawPosition(position);
    SetPetUI();
}

// In a mirror the front and the back line change places.
int32_t SimplePartyUI::PositionOf(const SimplePartySlot& slot) const {
    // Position 1 goes to 7, 8 to 2, and 4 to 6 stay. A position outside 1 to 9 is returned as it
    // is and matches no place.
    constexpr int32_t kMirrored[] = {7, 8, 9, 4, 5, 6, 1, 2, 3};
    const int32_t position = slot.unit_position;
    return isInverse && position >= 1 && position <= posMaxCount ? kMirrored[position - 1] : position;
}

void SimplePartyUI::DrawPosition(int32_t position) {
    SimplePosInfo& place = simplePosTransList[position - 1];
    bool isTaken = false;
    // The loop does not stop at a match: if two slots claim one position, the later one is shown.
    for (const SimplePartySlot& slot : simplePartySlotList) {
        if (!slot.unit || PositionOf(slot) != position) continue;
        isTaken = true;
        place.SetUnitIcon(slot.unit, isInverse);
        place.unitIcon->SetSize(heroIconSize.x, heroIconSize.y);
        if (Game::IsStackedSubGameState(Game::RUNE_PARTY_SELECT_POPUP_STATE))
            place.unitIcon->MarkBoss(slot.unit_isBoss);
    }
    if (isTaken) return;
    // Secrecy is a matter of the whole party. One slot in the list, even without a built hero,
    // makes the empty places show the other mark, unless isHideReady suppresses it.
    const bool isSecret = simplePartySlotList.empty();
    place.ShowMarks(isSecret, !isSecret && !isHideReady);
    place.ClearUnitIcon();
}

// The pet can outlast the heroes, since a call without a list keeps it; hence the look at the slot
// list first.
bool SimplePartyUI::ShowsPet() const {
    return !simplePartySlotList.empty() && petSlot.pet && petSlot.pet->id > 0;
}

void SimplePartyUI::SetPetUI() const {
    SetActive("Pet_Button/Icon", !simplePartySlotList.empty());
    SetActive("Pet_Button/Icon2", simplePartySlotList.empty());
    SetActive("Pet_Button/PetUnit", ShowsPet());
    Get<Button>("Pet_Button").SetControlIsEnabled(ShowsPet());
    if (!ShowsPet()) return;
    auto& icon = Get<PetIcon>("Pet_Button/PetUnit");
    isInverse ? icon.SetPetInverse(petSlot.pet) : icon.SetPet(petSlot.pet);
    icon.SetSize(kShownPetSize, kShownPetSize);
    icon.SetRelation(petSlot.pet->IsRelationUnit(GetUnitList()));
}

void SimplePartyUI::OnPetButton() const {
    // A lock leaves the button enabled, so it has to be checked at the tap.
    if (petIsLock || !ShowsPet()) return;
    QFSound::PlaySE("UI_Button_Final");
    PetInfoPopupstate::OnOpen(petSlot.pet->rsc_id, petSlot.pet->LV(), GetUnitList(), true);
}

}  // namespace gh
