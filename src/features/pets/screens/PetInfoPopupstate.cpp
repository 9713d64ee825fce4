#include "features/pets/screens/PetInfoPopupstate.h"

#include "app/Game.h"
#include "engine/controls/ScrollList.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetRelationView.h"

namespace gh {

namespace {

const PopupClass<PetInfoPopupstate> registered("Popup_PetInfoUI");

constexpr PetRelationView::Icons kInfoHeroIcons{"Popup/04RelationUnit/{0}/UnitIcon", 0, 110};

}  // namespace

void PetInfoPopupstate::OnOpen(int32_t petRscId) {
    Open({PET_INFO_STATE::SIMPLE, petRscId});
}

void PetInfoPopupstate::OnOpen(int32_t petRscId, int32_t petLv, Heroes party, bool isAbilityOpen) {
    Open({PET_INFO_STATE::CUSTOM, petRscId, petLv, std::move(party), isAbilityOpen});
}

void PetInfoPopupstate::Open(Opening opening) {
    if (opening.m_petRscId >= 1) Game::Push<PetInfoPopupstate>(std::move(opening));
}

void PetInfoPopupstate::Start() {
    const auto pet = QFPetInstance::OfKind(given.m_petRscId, given.m_petLv);
    ShowPet(pet);
    ShowRelation(*pet);
    BindClick("Popup/Close_Button", &PetInfoPopupstate::OnClose);
}

void PetInfoPopupstate::ShowPet(const std::shared_ptr<QFPetInstance>& pet) const {
    auto& icon = Get<PetIcon>("Popup/01Icon/PetIcon");
    icon.SetPet(pet);
    icon.MarkPetLv(given.m_isAbilityOpen);
    SetText("Popup/00Title/Text", pet->ColorName());
    SetText("Popup/02Text/Text_01_2", pet->AllSkillBuffTitleText());
    SetText("Popup/02Text/Text_01_3", pet->AllSkillBuffText());
    SetText("Popup/02Text/Text_02_1", pet->GetPartySkillBuffTitle(given.m_isAbilityOpen));
    SetText("Popup/02Text/Text_02_2", pet->GetPartySkillBuffText(given.m_isAbilityOpen));
    SetActive("Popup/02Text/Text_02_3", !given.m_isAbilityOpen);
}

// One related hero in the party lights them all.
void PetInfoPopupstate::ShowRelation(const QFPetInstance& pet) const {
    const bool isLit = given.m_currentState == PET_INFO_STATE::SIMPLE || pet.IsRelationUnit(given.m_unitList);
    PetRelationView::ShowHeroes(
        *this, kInfoHeroIcons, &pet, [isLit](int32_t) { return isLit; }, PetRelationView::OpenAccountOfKind);
    PetRelationView::ShowText(Get<ScrollList>("Popup/03Frame_Black/00ScrollList"),
                              "Prefabs/ListItems/Pet/PetRelationBuffTextListItemContainer_Long", RelationText(pet));
}

std::string PetInfoPopupstate::RelationText(const QFPetInstance& pet) const {
    if (given.m_currentState == PET_INFO_STATE::SIMPLE) return pet.RelationSkillAllText();
    const int32_t level = pet.GetRelationSkillLvByUnitList(given.m_unitList);
    return level > 0 ? pet.RelationSkillBuffTextBySkillLevel(level) : LocalizedText::Get("Common_NotPetRelationUnit");
}

}  // namespace gh
