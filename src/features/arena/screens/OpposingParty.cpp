#include "features/arena/screens/OpposingParty.h"

#include "features/arena/RankerInfo.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/parties/Party.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetInfoPopupstate.h"

namespace gh {
namespace {

void OnUnitInfo(const UnitIcon::Hero& hero) {
    if (hero) UnitInfoPopupState::OpenPopupAwakenOpen(hero, PopupState::PopupPosition::CENTER, true);
}

void OnPetButton(const RankerInfo& opponent) {
    if (const auto& pet = opponent.petInfo) PetInfoPopupstate::OnOpen(pet->rsc_id, pet->LV(), opponent.unitList, false);
}

}  // namespace

void OpposingParty::Show(const ScreenPart& card, const RankerInfo& opponent) const {
    for (int32_t index = 0; index < Party::active_member_max_count; ++index) {
        const std::string path = Format("{0}/Hero0{1}", heroes, index + 1);
        const UnitIcon::Hero hero = index < std::ssize(opponent.unitList) ? opponent.unitList[index] : nullptr;
        auto& icon = card.Get<UnitIcon>(path);
        icon.SetUnit(hero);
        icon.SetSize(heroSize, heroSize);
        icon.MarkUnitLv(false);
        icon.MarkCard(false);
        card.BindTap(path, [hero] { OnUnitInfo(hero); });
    }
    card.BindTap("Pet_Button", [opponent] { OnPetButton(opponent); }, "UI_Button_Final");
    card.SetActive("Pet_Button/PetUnit", opponent.petInfo != nullptr);
    if (!opponent.petInfo) return;
    auto& icon = card.Get<PetIcon>("Pet_Button/PetUnit");
    icon.SetPet(opponent.petInfo);
    icon.SetSize(petSize, petSize);
    icon.MarkPetLv(false);
    icon.SetRelation(opponent.petInfo->IsRelationUnit(opponent.unitList));
}

}  // namespace gh
