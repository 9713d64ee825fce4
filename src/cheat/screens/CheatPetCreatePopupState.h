#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFPetInstance;

// Makes pets, and changes and deletes those that the player has.
class CheatPetCreatePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_PET_CREATE_POPUP_STATE;

    static void OnOpen(std::shared_ptr<QFPetInstance> pet);  // Which it changes; the server hears of it later.

    void Start() override;
    void OnTop() override;

    // --- Within the limits of the pet's rarity
    void OnLvPlus();
    void OnLvMinus();
    void OnExpPlus();
    void OnExpMinus();
    void OnExceedPlus();
    void OnExceedMinus();

protected:
    void ForgetOpening() override { petInfo.reset(); }

private:
    void Choose(const QFPetInstance& pet);
    void ShowPet();
    void UpdateUI();
    void OnDelete();

    std::shared_ptr<QFPetInstance> petInfo;  // There while it is open.
};

}  // namespace gh
