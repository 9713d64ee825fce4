#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "features/pets/QFPetEnum.h"

namespace gh {

// The level at which the player has last seen a kind of pet.
struct QFPetSimpleInfo {
    int32_t petRscId = 0;
    int32_t petLv = 0;
};

// The view settings of the pet screens and the marks of new pets, in a file of the player's on the device. A change is
// written a frame later, with all others of that frame.
class QFPetFileInfo {
public:
    enum class PET_PARTY_SORT : int32_t { RARITY, LV, MAX };
    using PET_RARITY = QFPetEnum::PET_RARITY;

    void Init();   // When the player's pets are known: those are not new.
    void Clear();  // Also forgets a change that waits to be written.
    void DeleteFile() const;
    void SavePetFileInfo();
    void LoadPetFileInfo();

    // --- Settings

    PET_RARITY GetPetManageRarity();  // The list shows the rarest ones until the player has chosen.
    void SetPetManageRarity(PET_RARITY rarity) { Change(stored_.m_petManageRarity, rarity); }
    PET_PARTY_SORT GetPetPartySort() const { return stored_.m_petPartySort; }
    void SetPetPartySort(PET_PARTY_SORT sort) { Change(stored_.m_petPartySort, sort); }
    bool GetPetManageOwnView() const { return stored_.m_petManageOwnView; }
    void SetPetManageOwnView(bool isOwn) { Change(stored_.m_petManageOwnView, isOwn); }
    bool GetPetIconState() const { return stored_.m_petIconState; }  // Icons in place of models.
    void SetPetIconState(bool isIcon) { Change(stored_.m_petIconState, isIcon); }
    bool GetPetMaterialAuto() const { return stored_.m_petMaterialAuto; }
    void SetPetMaterialAuto(bool isAuto) { Change(stored_.m_petMaterialAuto, isAuto); }

    // --- What is new

    bool GetIsNewPetTicket() const { return stored_.m_newPetTicket; }
    void SetPetNewTicket(bool isNew) { Change(stored_.m_newPetTicket, isNew); }

    void CheckNewPet();  // Marks every kind that has come, or has grown, since it was last looked at.
    bool IsNewPet(int32_t rscId) const;
    bool IsNewPetByRarity(PET_RARITY rarity) const;
    bool IsNewPetMenu() const { return !stored_.m_newPetRscIds.empty(); }
    void RemovePet(int32_t rscId);  // The player has seen it.
    void DeleteSimplePet(int32_t rscId);

private:
    struct Stored {
        PET_RARITY m_petManageRarity = PET_RARITY::ALL;
        PET_PARTY_SORT m_petPartySort = PET_PARTY_SORT::RARITY;
        bool m_petManageOwnView = false, m_newPetTicket = false, m_petIconState = false, m_petMaterialAuto = false;
        std::vector<int32_t> m_newPetRscIds;

        void Fields(auto&& f) {
            f("Rarity", m_petManageRarity), f("PartySort", m_petPartySort), f("IsOwn", m_petManageOwnView);
            f("NewPetTicket", m_newPetTicket), f("PetIconState", m_petIconState);
            f("PetMaterialAuto", m_petMaterialAuto), f("NewPet", m_newPetRscIds);
        }
    };

    template <class T>
    void Change(T& setting, T value) {
        if (setting == value) return;
        setting = value;
        SavePetFileInfo();
    }
    Routine Write();

    Stored stored_;
    std::vector<QFPetSimpleInfo> m_petSimpleInfo;
    RoutineHandle saveRoutine;
    std::string fileSecurtyPath;  // Empty before Init; then nothing is written.
};

}  // namespace gh
