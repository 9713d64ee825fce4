#pragma once

#include <array>

#include "features/chat/screens/ThingChatPopup.h"
#include "features/runes/screens/RuneStatBtn.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFPetInstance;
class QFRuneInstance;

// What somebody has gained, as the line about it shows it.

class EquipmentInfoChatPopup : public ThingChatPopup<QFEquipmentInstance> {
    void InitPopup() override;
};

class JewelInfoChatPopup : public ThingChatPopup<QFJewelInstance> {
    void InitPopup() override;
    void ShowLegendEffect() const;
};

class CardChatPopup : public ThingChatPopup<QFCardInstance> {
    void InitPopup() override;
};

class RuneInfoChatPopup : public ThingChatPopup<QFRuneInstance> {
    void InitPopup() override;
    void Select(RuneStatBtn::STAT_STATE state);

    std::array<RuneStatBtn, 3> m_runeStatBtns;
};

// A touch on one of the heroes of whom the pet is fond opens that one in front of it.
class PetInfoChatPopup : public ThingChatPopup<QFPetInstance> {
    void InitPopup() override;
};

}  // namespace gh
