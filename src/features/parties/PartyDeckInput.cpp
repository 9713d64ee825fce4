/*
 * Turns taps, long presses and drags on the slots into changes of the edited party. OnPartySlot
 * hands presses and releases to press_ and sends a completed tap to TapSlot, while Update waits
 * for the same press to grow long enough to open the hero's details. A drag first swaps two
 * buttons between their frames; ApplyEditPartyDeck then reads the new order from the indices that
 * the buttons carry. Screens hear of the outcome through the delegates they have set.
 */
#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "engine/controls/Button.h"
#include "engine/view/Camera.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "features/social/requests/QFReqFriendUnitInfo.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

constexpr float kCarriedDepth = -30;
constexpr Vector3 kPlaceInFrame{0, 0, -5};

void EndRepeatOfPartyScreen() {
    constexpr SUB_GAME_STATE kScreens[] = {Game::PARTY_SELECT_UI_POPUP_STATE, Game::RUNE_PARTY_SELECT_POPUP_STATE,
                                           Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE};
    constexpr auto kOff = BattleInfo::AutoRepeatPlayState::None;
    BattleInfo& info = BattleInfo::Instance();
    // A repeat started elsewhere goes on: it ends only if one of the three party screens is
    // stacked.
    if (info.AutoRepeatPlay() != kOff && std::ranges::any_of(kScreens, Game::IsStackedSubGameState))
        info.SetAutoRepeatPlay(kOff);
}

void HoldUnderFinger(GameObject& icon, Vector2 finger) {
    icon.SetPosition(Game::guiCam->ScreenToWorldPoint({finger.x, finger.y, 0}));
    // The depth comes last, since setting the world position overwrites z as well.
    icon.localPosition.z = kCarriedDepth;
}

}  // namespace

void PartyDeck::OnPartySlot(const POINTER_INFO& pointer) {
    const int32_t* index = pointer.target->FindData<int32_t>();
    PartySlot* slot = index ? GetPartySlotByIndex(*index) : nullptr;
    if (!slot || pointer.event == PointerEvent::MOVE || pointer.event == PointerEvent::NO_CHANGE) return;
    if (pointer.event == PointerEvent::PRESS) m_pressUnit = slot->GetUnit();
    // Only a refused tap keeps the automatic repeat running. Whatever else gets this far ends it,
    // even a mere press.
    if (press_.Follow(pointer) && !TapSlot(*slot)) return;
    EndRepeatOfPartyScreen();
}

// Answers false when it is refused: a party that defends in the arena is never empty.
bool PartyDeck::TapSlot(PartySlot& slot) {
    if (!slot.IsExistUnit()) {
        if (m_iconTab) m_iconTab();
        return true;
    }
    // The range check needs the three defence types to stay consecutive in the enum. With two
    // members a tap still works and leaves one.
    const Type type = PartyDB::Instance().partySet.currentType;
    if (type >= Type::Arena_Defence1 && type <= Type::Arena_Defence3 && EditPartyMemberCount() == 1) {
        GameUI::ToastPopupMessegeWithTextID("Common_AlertMemberCountZero");
        return false;
    }
    // Read now, because ExcludeMember sets the slot's id to 0.
    const int64_t unitId = slot.unit_id;
    ExcludeMember(&slot);
    // A copy is called, so the delegate may replace itself meanwhile.
    if (const auto removed = m_tapDelegate) removed(slot, unitId);
    return true;
}

void PartyDeck::Update() {
    // The exchange forgets the hero, so one press opens the details once.
    if (m_pressUnit && press_.Advance() && !TutorialManager::IsTutorialPlaying())
        OpenDetails(std::exchange(m_pressUnit, nullptr));
}

// A helper's gear must be fetched first.
void PartyDeck::OpenDetails(const Hero& hero) const {
    // Copied because the answer arrives later, when the party may have another helper. The hero is
    // then looked up again to get the fetched data.
    const int64_t userId = Edited().friend_userid, unitId = Edited().friend_unitid;
    if (!Edited().IsExistFriendUnit() || hero->id != unitId) return UnitInfoDetailPopupState::OnOpen(hero, {});
    QFNetwork::RequestPacket<QFReqFriendUnitInfo>(userId, unitId)->SetCallback(*this, [=](QFNetResult& result) {
        const Hero lent = UnitManager::GetUnit(unitId, userId);
        if (result.isSucces && lent) UnitInfoDetailPopupState::OnOpen(lent, {});
    });
}

void PartyDeck::OnDragAndDrop(DragInfo& drag) {
    GameObject& carried = drag.dragged->Object();
    if (drag.event == DragEvent::Begin || drag.event == DragEvent::Update) return HoldUnderFinger(carried, drag.point);
    GameObject* target = drag.dropTarget;
    if (drag.event != DragEvent::Dropped || !target || target->tag != "tag_PartySlot") return;
    // Slots of another deck carry the same tag, so the target must also lie under this one.
    if (!target->IsChildOf(Object()) || !target->GetComponent<Button>()) return;

    QFSound::PlaySE("UI_Character_Fall&Set");
    // Kept before the carried button moves, as its old frame is where the other button goes.
    GameObject* home = carried.Parent();
    carried.SetParentKeepLocal(target->Parent());
    target->SetParentKeepLocal(home);
    carried.localPosition = target->localPosition = kPlaceInFrame;
    drag.handled = true;
    ApplyEditPartyDeck();
}

// Each hero goes to where its button now stands.
void PartyDeck::ApplyEditPartyDeck() {
    if (!m_editParty) return;
    Party& party = *m_editParty;
    // A copy, since the loop overwrites slots it has yet to read. Suppose index 0 is dropped on
    // index 4: the button in frame 0 now carries 4, so slot 0 takes before[4] and slot 4 takes
    // before[0]. A helper with friend_slot 1 gets 5.
    const std::vector<PartySlot> before = party.partySlotList;
    // Fixed before the loop changes friend_slot. Without a helper it is -1 and matches no button.
    const int32_t helperIndex = party.friend_slot - 1;
    for (int32_t index = 0; index < kSlots; ++index) {
        const int32_t from = ButtonAt(index).Data<int32_t>();
        ButtonAt(index).data = index;
        party.partySlotList[index].unit_id = before[from].unit_id;
        if (from == helperIndex) party.friend_slot = index + 1;
        for (PartyDispatch& sent : party.dispatch_party_info) {
            if (sent.unitId == before[from].unit_id) sent.position = index + 1;
        }
    }
    if (m_moveDelegate) m_moveDelegate();
}

void PartyDeck::OnPetButton() {
    QFSound::PlaySE("UI_Button_Final");
    // A screen's own handler replaces the usual pet popup.
    m_petBtnClick ? m_petBtnClick() : PetPartySelectPopupState::OnOpen(*this, m_petCloseCallBack);
    if (petBtn) petBtn->Object().localScale = Vector3::One();
}

}  // namespace gh
