#pragma once

#include <cstdint>

#include "engine/base/PerRun.h"
#include "engine/base/Ref.h"
#include "ui/PopupState.h"

namespace gh {

class EggHatchPanel;
class PetCombinePanel;
class PetManagePanel;
class PetTabPanel;

// The screen on which the player keeps pets, hatches eggs and combines spare copies.
class PetManagePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_MANAGE_POPUP_STATE;

    enum class PET_MANAGE_POPUP_STATE : int32_t { PET_MANAGE, EGG_HATCH, PET_COMBINE };

    static inline int createPetCount = 0;  // Pet models made since unused assets were last unloaded.

    PetManagePopupState();

    static void OnOpen(PET_MANAGE_POPUP_STATE tab, int64_t pet_id);  // It shows that pet; 0 for none.

    PET_MANAGE_POPUP_STATE CurrentPopupState() const { return m_currentManagePopup; }
    void OnTab(PET_MANAGE_POPUP_STATE tab);

    // --- Refreshing. While it is closed, these do nothing.

    void UpdateUI(PET_MANAGE_POPUP_STATE tab);  // Nothing while another tab is shown.
    void SetMenuNewIcon();                      // The marks on the tabs.
    void UpdateCombineTab() const;              // It is there once a pet is fully grown.

    // --- Its tabs; none while it is closed

    PetManagePanel& PetManage() const;
    EggHatchPanel& EggHatch() const;
    PetCombinePanel& PetCombine() const;

    // --- For the list of pets

    int64_t SelectPetId() const { return m_petId; }  // The one that it is to show first.
    void InitSelectedPet() { m_petId = 0; }
    GameObject* PetActorPool() const;  // Where the rows leave their models for each other.
    void ClearPool() const;            // Once it holds too many.
    static bool IsPetOptimize();       // Models come one after another, to spare a slow phone.

    void Start() override;
    void End() override;
    void OnTop() override;
    void OnNoTop() override;
    void GameLoop() override;
    void OnPressBackKey() override { OnClose(); }

private:
    PetTabPanel& PanelOf(PET_MANAGE_POPUP_STATE tab) const;
    void SetUI();
    void OnClose();

    PET_MANAGE_POPUP_STATE m_currentManagePopup = PET_MANAGE_POPUP_STATE::PET_MANAGE;
    int64_t m_petId = 0;
};

inline const ResetAtRunEnd kPetManagePopupStateReset(PetManagePopupState::createPetCount);

}  // namespace gh
