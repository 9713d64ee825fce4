#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFPetInstance;
class QFUnitInstance;

enum class PET_INFO_STATE { SIMPLE, CUSTOM };  // Without a party, and with one.

struct PetInfoOpening {
    PET_INFO_STATE m_currentState = PET_INFO_STATE::CUSTOM;
    int32_t m_petRscId = 0, m_petLv = 1;
    std::vector<std::shared_ptr<QFUnitInstance>> m_unitList;
    bool m_isAbilityOpen = true;
};

// What a kind of pet gives: by itself, or to a certain party.
class PetInfoPopupstate : public PopupWith<PetInfoOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_INFO_POPUP_STATE;
    using Heroes = std::vector<std::shared_ptr<QFUnitInstance>>;

    static void OnOpen(int32_t petRscId);
    // Unless its ability is open, the level and what depends on it are kept secret.
    static void OnOpen(int32_t petRscId, int32_t petLv, Heroes party, bool isAbilityOpen);

    void Start() override;

private:
    static void Open(Opening opening);
    void ShowPet(const std::shared_ptr<QFPetInstance>& pet) const;
    void ShowRelation(const QFPetInstance& pet) const;
    std::string RelationText(const QFPetInstance& pet) const;
    void OnClose() { Close(false); }
};

}  // namespace gh
