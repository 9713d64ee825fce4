#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "features/equipment/screens/FitUnitsPopup.h"
#include "features/heroes/screens/AnalysisUnitPopup.h"
#include "ui/ScreenPart.h"

namespace gh {

class HeroManageTabPanel;
class QFElementSO;
class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;

// One piece of equipment or one jewel, and what can be done with it, beside the lists of the hero hall. The hall has
// two: one for what its hero wears, one for what is chosen in the list. Both may be open, and each looks at the other.
//
//     05Popup   off .item-popup
class ItemMiniPopup : public ScreenComponent<> {
public:
    enum class ItemPopupType { Equiped, Normal };
    enum class ItemPopupState {
        Close,
        Equipment_Base,
        Equipment_SettingOn_Base,
        Equipment_SettingOn_Analisys,   // Beside the stats that the piece would give.
        Equipment_SettingOn_Effective,  // Beside the heroes whom the piece suits.
        Equipment_SpecialOn_Base,       // The added options stand in place of the sockets.
        Jewel_Base,
        Jewel_Analisys,
    };
    using enum ItemPopupState;
    using Item = std::shared_ptr<QFElementSO>;
    using Piece = std::shared_ptr<QFEquipmentInstance>;

    ItemPopupType popupType = ItemPopupType::Normal;
    ItemPopupState popupState = ItemPopupState::Close;
    Ref<FitUnitsPopup> m_fitUnitPopup;
    Ref<AnalysisUnitPopup> m_analysisUnitPopup;

    // The target is the piece whose jewel it is, or that is to take it. Another piece is shown as the last one was.
    void ShowPopup(HeroManageTabPanel& owner, const Item& item, const Piece& target, std::function<void()> onClosed);
    void HidePopup();
    void OnCloseButton();  // Hides it, and tells whoever has shown it.
    void UpdateUI();
    void ReleasePoolObject() const;

    bool IsShown() const { return Object().ActiveInHierarchy(); }
    const Item& GetItem() const { return m_item; }
    bool HaveItem(const QFElementSO* item) const;  // Also a jewel in the shown piece.
    void PlaySocketSelectedEffect(int32_t socket, bool plays) const;

    // --- What it opens beside itself

    void CloseAnalysis();
    void OffAnalysis() const;  // The state stays.
    void CloseEffective();

    // --- Putting on and taking off (ItemMiniPopupWear.cpp)

    void OnEquipButton();  // After all that must hold.
    void MountItem(bool mounts);

    void Awake() override;

private:
    // --- What is shown, and where

    const QFEquipmentInstance* ShownPiece() const;
    const QFJewelInstance* ShownJewel() const;
    Piece SharedPiece() const;
    std::shared_ptr<QFJewelInstance> SharedJewel() const;
    const std::shared_ptr<QFUnitInstance>& Hero() const;  // Whom the hall shows; may be none.
    ItemMiniPopup& WornPopup() const;
    bool IsChoosingToGiveUp() const;  // In the sale and the extraction it only informs.
    bool IsFilterInEquipMounted() const;
    bool IsRecommending() const;
    int32_t GetSocketIndexOfSelectedEquipment() const;

    void CheckPopupState();
    void ChangeState(ItemPopupState state);
    void SwitchState(ItemPopupState on, ItemPopupState off) { ChangeState(popupState == on ? off : on); }
    void ComputePopupState() const;
    void UpdateSetting() const;
    void UpdateSides();
    void ShowAnalysis();

    // --- The information (ItemMiniPopupInfo.cpp)

    void SetMainInfo() const;
    void SetEquipmentInfo(const QFEquipmentInstance& piece) const;
    void SetJewelMainInfo(const QFJewelInstance& jewel) const;
    void SetLegendInfo(const QFJewelInstance& jewel) const;
    void SetJewelInfo() const;  // The sockets.

    // --- The buttons (ItemMiniPopupButtons.cpp)

    struct ActionButton {
        std::string_view key;  // Without one the button is hidden.
        void (ItemMiniPopup::*action)() = nullptr;
        std::string_view refusal = {};  // Why it is closed.
    };
    struct ActionButtons {
        ActionButton main, second, third;
    };
    void ShowActions();
    ActionButtons ActionsOfPiece(const QFEquipmentInstance& piece) const;
    ActionButtons ActionsOfJewel(const QFJewelInstance& jewel) const;
    ActionButton GrowthAction(const QFEquipmentInstance& piece) const;
    std::string_view WhyNotSold(const QFEquipmentInstance& piece) const;
    std::string_view WhyNotWorn() const;

    void OnPowerupButton();
    void OnTranscendButton();
    void OnSellButton();
    void OnRecommendButton();
    void OnCombineButton();
    void OnAlchemyButton();
    void OnLockButton();
    void ListAnewLater() const;

    // --- ItemMiniPopupWear.cpp

    void OnUnequipOtherUnit();
    void OnEquipOtherUnit();
    void OnSocketJewelButton(int32_t socket);
    void ChooseJewelFor(int32_t socket);
    void ShowJewelOf(int32_t socket);
    void SetupPrevAwakenSkillState() const;

    void MountPiece();
    void UnmountPiece();
    void MountJewel();
    void UnmountJewel();
    void FillMagicSocket(int32_t socket);

    Ref<HeroManageTabPanel> parentTab;
    Item m_item;
    Piece m_target;
    std::function<void()> m_closeCallback;
};

}  // namespace gh
