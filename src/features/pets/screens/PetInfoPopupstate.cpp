#include "features/pets/screens/PetInfoPopupstate.h"

#include "app/Game.h"
#include "engine/controls/ScrollList.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetRelationView.h"

namespace gh {

namespace {

const PopupClass<PetInfoPopupstate> registered;

constexpr PetRelationView::Icons kInfoHeroIcons{"Popup/04RelationUnit/{0}/UnitIcon", 0, 110};

}  // namespace

void PetInfoPopupstate::OnOpen(int32_t petRscId) {
    Open({PET_INFO_STATE::SIMPLE, petRscId});
}

void PetInfoPopupstate::OnOpen(int32_t petRscId, int32_t petLv, Heroes party, bool isAbilityOpen) {
    Open({PET_INFO_STATE::CUSTOM, petRscId, petLv, std::move(party), isAbilityOpen});
}

void PetInfoPopupstate::Open(Opening opening) {
    if (opening.m_petRscId < 1) return;
    Game::Popup<PetInfoPopupstate>().shown_ = std::move(opening);
    Game::PushSubGameState(kId);
}

void PetInfoPopupstate::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    const auto pet = QFPetInstance::OfKind(shown_.m_petRscId, shown_.m_petLv);
    ShowPet(pet);
    ShowRelation(*pet);
    BindClick("Popup/Close_Button", &PetInfoPopupstate::OnClose);
}

void PetInfoPopupstate::ShowPet(const std::shared_ptr<QFPetInstance>& pet) const {
    auto& icon = Get<PetIcon>("Popup/01Icon/PetIcon");
    icon.SetPet(pet);
    icon.MarkPetLv(shown_.m_isAbilityOpen);
    SetText("Popup/00Title/Text", pet->ColorName());
    SetText("Popup/02Text/Text_01_2", pet->AllSkillBuffTitleText());
    SetText("Popup/02Text/Text_01_3", pet->AllSkillBuffText());
    SetText("Popup/02Text/Text_02_1", pet->GetPartySkillBuffTitle(shown_.m_isAbilityOpen));
    SetText("Popup/02Text/Text_02_2", pet->GetPartySkillBuffText(shown_.m_isAbilityOpen));
}

// One related hero in the party lights them all.
void PetInfoPopupstate::ShowRelation(const QFPetInstance& pet) const {
    const bool isLit = shown_.m_currentState == PET_INFO_STATE::SIMPLE || pet.IsRelationUnit(shown_.m_unitList);
    PetRelationView::ShowHeroes(
        *this, kInfoHeroIcons, &pet, [isLit](int32_t) { return isLit; }, PetRelationView::OpenAccountOfKind);
    PetRelationView::ShowText(Get<ScrollList>("Popup/03Frame_Black/00ScrollList"),
                              "Prefabs/ListItems/Pet/PetRelationBuffTextListItemContainer_Long", RelationText(pet));
}

std::string PetInfoPopupstate::RelationText(const QFPetInstance& pet) const {
    if (shown_.m_currentState == PET_INFO_STATE::SIMPLE) return pet.RelationSkillAllText();
    const int32_t level = pet.GetRelationSkillLvByUnitList(shown_.m_unitList);
    return level > 0 ? pet.RelationSkillBuffTextBySkillLevel(level) : LocalizedText::Get("Common_NotPetRelationUnit");
}

void PetInfoPopupstate::End() {
    shown_ = {};
    Get<PetIcon>("Popup/01Icon/PetIcon").ReleaseObject();
    PetRelationView::ReleaseHeroes(*this, kInfoHeroIcons);
    PopupState::End();
}

}  // namespace gh
