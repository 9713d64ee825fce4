#include "features/runes/screens/RuneMiniPopup.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/items/TakingOff.h"
#include "features/runes/RuneManager.h"
#include "features/runes/requests/RuneMountRequests.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "features/runes/screens/RuneSheet.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<RuneMiniPopup> registered("RuneMiniPopup");

}  // namespace

void RuneMiniPopup::Awake() {
    BindClick("Button01", &RuneMiniPopup::OnEquipButton);
    BindClick("Button02", [this] { OnPowerUpButton(); });
    BindClick("Button03", [this] { OnSellButton(); });
    BindClick("ButtonClose", &RuneMiniPopup::CloseAction);
}

// --- Showing and hiding

void RuneMiniPopup::ShowPopup(RuneTabPanel& owner, const Rune& rune, std::function<void()> onClosed) {
    if (!rune) return;
    parentTab = owner;
    m_rune = rune;
    m_closeCallback = std::move(onClosed);
    Object().SetActive(true);
    RuneSheet::Show(*this, m_rune);
    UpdateButtons();
}

void RuneMiniPopup::HidePopup() {
    m_rune = nullptr;
    Get<ItemIcon>("EquipFrame").Clear();
    Object().SetActive(false);
}

void RuneMiniPopup::CloseAction() {
    const auto onClosed = std::exchange(m_closeCallback, nullptr);
    HidePopup();
    if (onClosed) onClosed();
}

const std::shared_ptr<QFUnitInstance>& RuneMiniPopup::Hero() const {
    return parentTab->SelectedUnit();
}

// --- The buttons. What is not possible now tells why.

void RuneMiniPopup::UpdateButtons() const {
    const bool isForSale = parentTab->state == RuneTabPanel::RuneTabState::Sell;
    SetActive("Button01", !isForSale && Hero() && Hero()->canEquipRune());
    SetActive("Button02", !isForSale);
    SetActive("Button03", !isForSale);
    SetTextById("Button01/Text", m_rune->IsMounted() ? "Common_UnEquipping" : "Common_Equip");
    CloseFor("Button02", m_rune->IsMaxLv() ? LocalizedText::Get("RuneMiniPopup_RuneIsMaxLevelByPowerUp") : "");
    const std::string_view unsold = WhyNotSold();
    CloseFor("Button03", unsold.empty() ? "" : LocalizedText::Get(unsold));
}

std::string_view RuneMiniPopup::WhyNotSold() const {
    if (m_rune->isLock) return "RuneMiniPopup_Cant_Sell_LockRune";
    return m_rune->IsMounted() ? "RuneMiniPopup_Cant_Sell_MountedRune" : "";
}

void RuneMiniPopup::OnPowerUpButton() const {
    if (!PlayerInfo::isTutorial()) RunePowerUpPopupState::OnOpen(m_rune->id);
}

void RuneMiniPopup::OnSellButton() const {
    if (!PlayerInfo::isTutorial())
        EquipmentTreatPopupState::OpenPopup(EquipmentTreatPopupState::TREAT_TYPE::SELL, m_rune, Hero());
}

// --- Putting on and taking off

void RuneMiniPopup::OnEquipButton() {
    if (m_rune && Hero()) m_rune->IsMounted() ? TakeOff() : PutOn();
}

void RuneMiniPopup::TakeOff() {
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Warning"), LocalizedText::Get("Common_AlertUnmountRune", m_rune->unMountPrice()),
        LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"), [popup = Ref(this), rune = m_rune] {
            if (!popup || !popup->Hero() || !TakingOff::IsPossible(*rune)) return;
            const auto& hero = *popup->Hero();
            if (const int32_t position = hero.GetEquipedRunePosition(rune.get()); position > 0)
                QFNetwork::RequestPacket<QFReqRuneUnmount>(hero.id, position);
            popup->CloseAction();
        });
}

// The server chooses the space in the same way, and destroys the rune that is there.
void RuneMiniPopup::PutOn() {
    const QFRuneSpace* space = SpaceToFill();
    if (!space) return GameUI::ToastPopupMessegeWithTextID("RuneTabPanel_CantUseRuneSpace");
    const auto putOn = [popup = Ref(this), hero = Hero()->id, rune = m_rune->id] {
        QFNetwork::RequestPacket<QFReqRuneMount>(hero, rune);
        if (popup) popup->CloseAction();
    };
    const Rune worn = RuneManager::GetRune(space->RuneId, kAnyOwner);
    if (!worn) return putOn();
    if (worn->isLock) return GameUI::ToastPopupMessegeWithTextID("RuneMiniPopup_CantDestroy_Lock_Rune");
    EquipmentDestroyPopupState::OpenPopup(worn, EquipmentDestroyPopupState::DestroyType::Rune_Change, putOn);
}

// The second space only while the first is full, and the second open and empty.
const QFRuneSpace* RuneMiniPopup::SpaceToFill() const {
    using enum QFRuneSpace::RUNE_SPACE_INFO;
    const UnitRuneSpace& spaces = Hero()->RuneSpaces();
    const QFRuneSpace *first = spaces.GetRuneSpaceByInfo(DEFAULT), *second = spaces.GetRuneSpaceByInfo(UNIT_OPEN);
    const bool takesSecond = first && first->RuneId != 0 && second && second->RuneId == 0 &&
                             second->RuneSpaceOpenState() == QFRuneSpace::RUNE_SPACE_OPEN_STATE::OPEN;
    return takesSecond ? second : first;
}

}  // namespace gh
