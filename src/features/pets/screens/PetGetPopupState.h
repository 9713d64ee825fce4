#pragma once

#include <cstdint>
#include <memory>

#include "features/pets/QFPetEnum.h"
#include "ui/PopupState.h"

namespace gh {

class QFPetInstance;
enum class PET_GET_STATE : int32_t { EGG, SHOP, MAIL, COMBINE };  // Where a pet has come from.

struct PetGetOpening {
    PET_GET_STATE m_currentState = PET_GET_STATE::EGG;
    std::shared_ptr<QFPetInstance> m_petInfo;     // As it was received,
    std::shared_ptr<QFPetInstance> m_beforeInfo;  // and as the player had it. A new one begins at the first level.
    bool m_isNew = false;
    int32_t m_eggRscId = 0;
    QFPetEnum::PET_RARITY m_materialRarity = QFPetEnum::PET_RARITY::HIGH;
};

// Presents a pet that the player has just received, and how it has grown if it is one of those that the player had.
class PetGetPopupState : public PopupWith<PetGetOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_GET_POPUP_STATE;

    using PET_GET_STATE = gh::PET_GET_STATE;
    enum class ANI_STATE {
        EGG_APPEAR,
        EGG_HATCHING,
        PET_APPEAR,
        PET_APPEAR_LOOP,
        PET_ANI_END,
        COMBINE_APPEAR,
        COMBINE_HATCHING,
    };

    // The pet is the player's at once. The rarity is that of a combination's material.
    static void OnOpen(PET_GET_STATE state, const std::shared_ptr<QFPetInstance>& pet,
                       QFPetEnum::PET_RARITY rarity = QFPetEnum::PET_RARITY::HIGH);
    static void OnOpen(PET_GET_STATE state, JSONRef json);  // The reply that brings a hatched one.
    static void ReportLevel(const QFPetInstance& pet);      // To the achievements.

    bool IsSummoning() const { return m_currentAni != ANI_STATE::PET_APPEAR_LOOP; }

    PetGetPopupState();

    void Start() override;
    void End() override;
    void LoadTexture() override;
    void UnLoadTexture() override;
    void OnPressBackKey() override { OnCommonSkip(); }

private:
    static void Present(PetGetOpening opening);

    void ShowRelation() const;
    void PlayOpening();
    void ShowPet();
    void ShowFigure() const;
    void SetLevelInfo(const QFPetInstance& pet) const;
    void SetLeveupPlay() const;
    Routine LevelUpAni();
    bool IsLevelUp() const;
    bool CanCombine() const;

    void OnCommonSkip();
    void OnClose();
    void OnPetManage();

    void ReportExperience() const;
    void AnnounceInChat() const;

    ANI_STATE m_currentAni = ANI_STATE::EGG_APPEAR;
};

}  // namespace gh
