#pragma once

#include <memory>

#include "features/pets/PetIconInfo.h"
#include "ui/icons/PortraitIcon.h"

namespace gh {

class SpriteBatch;

// Shows a pet with its marks.
//
//     Companion   .pet                  Get<PetIcon>("Companion").SetPet(pet);
class PetIcon : public PortraitIcon {
public:
    using SharedPet = std::shared_ptr<QFPetInstance>;

    enum class MarkType {
        Mark_Select,
        Mark_Lv,
        Mark_Represent,
        Mark_Blind,
        Mark_InverseLv,
        Mark_Relation,
        Mark_Amount,
        Mark_CountMax,
    };

    static PetIcon& Create(const SharedPet& pet);  // On a new object.

    // --- The pet

    void SetPet(const SharedPet& pet);         // With its level.
    void SetPetInverse(const SharedPet& pet);  // The same, mirrored.
    void SetPetByList(const SharedPet& pet);
    void UpdateUI(PetIconInfo& info);
    SharedPet GetPet() const;  // The preloaded one, if there is one.
    GameObject& PetSprite();

    SharedPet PreLoadPet() const;
    void SetPreLoadPet(const SharedPet& pet);
    bool NeedUpdatePet() const { return IsPreloadedAnother(); }
    void UpdatePet() { TakePreloaded(); }

    void RefreshSprite() override;
    void RefreshSpec() override;
    void Clear() override;
    void SetManagerIcon(SpriteBatch* manager);  // The batch draws the picture; with none, it draws itself again.

    // --- Its marks. RefreshSpec fills in the numbers.

    void SetMark(MarkType type) { Mark(type, true); }
    void UnSetMark(MarkType type) { Mark(type, false); }
    bool IsSetMark(MarkType type) const { return MarkOf(type) != nullptr; }

    void MarkSelect(bool val) override { Mark(MarkType::Mark_Select, val); }
    void MarkPetLv(bool val) { Mark(MarkType::Mark_Lv, val); }
    void MarkRepresent(bool val) { Mark(MarkType::Mark_Represent, val); }
    void MarkInversePetLv(bool val) { Mark(MarkType::Mark_InverseLv, val); }
    void SetRelation(bool val) { Mark(MarkType::Mark_Relation, val); }
    void SetAmount(bool val) { Mark(MarkType::Mark_Amount, val); }
    void SetBlind(bool blind) override;

    // Pets have none of these.
    void MarkNew(bool) override {}
    void MarkTarget(bool) override {}
    void MarkMaterial(bool) override {}
    void MarkUsing(bool) override {}
    bool IsTarget() const override { return false; }
    bool IsMaterial() const override { return false; }
    bool IsUsing() const override { return false; }

private:
    static const MarkKind& KindOf(MarkType type);
    void Mark(MarkType type, bool show) { ShowMark(KindOf(type), show); }
    GameObject* MarkOf(MarkType type) const { return FindMark(KindOf(type)); }
    const QFPetInstance* Shown() const;
    std::vector<std::string> ThingInWords() const override;

    PetIconInfo icon_info;
};

}  // namespace gh
