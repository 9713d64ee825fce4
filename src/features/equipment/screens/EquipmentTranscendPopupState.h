/*
 * Declares the popup's flow from choosing a material to showing the outcome. OpenPopup hands over
 * the target, which stays the same while the material changes. The private methods fall into three
 * groups: those that redraw from the state, those that answer taps, and the routines that send the
 * joining and play it.
 */
#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Routine.h"
#include "features/equipment/screens/EquipmentInfoSimplePopup.h"
#include "ui/PopupState.h"

namespace gh {

class ItemScrollList;
class QFEquipmentInstance;
struct EquipmentTranscendCost;
struct ItemIconInfo;

struct TranscendOpening {
    std::shared_ptr<QFEquipmentInstance> target;
};

// Joins two fully grown pieces of equipment into a better one.
class EquipmentTranscendPopupState : public PopupWith<TranscendOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_TRANSCEND_POPUP_STATE;
    using Piece = std::shared_ptr<QFEquipmentInstance>;

    // INIT holds before Start and after End. The others follow in this order, and after a result
    // it goes back to CHOICE_MATERIAL.
    enum class TRANSCEND_UI_STATE { INIT = -1, CHOICE_MATERIAL, TRANSCEND_READY, TRANSCENDING, TRANSCEND_RESULT };

    static void OpenPopup(const Piece& target);

    EquipmentTranscendPopupState();

    void Start() override;
    void End() override;
    void OnTop() override;
    void OnPressBackKey() override;

    // Plays what the joining has brought.
    void StartPowerUpAniAndEffect(bool success, const Piece& before, const Piece& after);

    TRANSCEND_UI_STATE State() const { return state; }

private:
    using States = TRANSCEND_UI_STATE;

    static constexpr std::string_view kStone = "EquipTranscendUI/03Right_Equip/02Button",
                                      kBlessedStone = "EquipTranscendUI/03Right_Equip/03Button";

    // The target is used without a null check, so OpenPopup must be given a real piece.
    const QFEquipmentInstance& Target() const { return *given.target; }
    const EquipmentTranscendCost* GetCost() const;  // Of the next step, or none.
    int32_t GetCurrentTranscendRate() const;        // In percent.
    bool Uses(std::string_view stone) const;
    void SetStones(bool plain, bool blessed);

    void CommonUpdate();
    void SetCost();
    void SetInfoText();
    void ShowBonusRates();
    void SetButton();
    std::string_view WhyNotYet() const;  // The key of the reason; empty when all is ready.
    void UpdateUI();
    void SetScrollList();
    ItemScrollList& MaterialList() const;
    void ItemListBaseFilter(ItemIconInfo& entry);

    void OnItemSlot(ItemIconInfo& entry);
    void OnMaterialChosen();
    void Deselect();
    void OnStone(std::string_view stone, std::string_view other);
    void OnTranscendButton();
    void CommonClose();
    void ExplainOnce();

    Routine StartTranscend();
    // The pieces are taken by value, since references could dangle once the routine has been
    // suspended.
    Routine CoroutineAni(bool success, Piece before, Piece after);
    void SetAni(bool runs);
    void ShowResult(const Piece& before, const Piece& after);

    // The first is the confirmed material, the second the piece last tapped, which may still be
    // turned down.
    Piece material_equipment, selected_equipment;
    States state = States::INIT;
    Ref<EquipmentInfoSimplePopup> target_equip_info_popup, selected_equip_info_popup;
    // Kept so that a new animation can stop the one before it.
    RoutineHandle m_aniCoroutine;
};

}  // namespace gh
