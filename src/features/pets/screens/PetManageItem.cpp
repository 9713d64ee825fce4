#include "features/pets/screens/PetManageItem.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePanel.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/pets/screens/PetRelationView.h"
#include "player/UserStat.h"

namespace gh {
namespace {

constexpr PetRelationView::Icons kCardHeroIcons{"01Front/04RelationUnit/{0}/UnitIcon", 0, 70};
constexpr std::string_view kModelHolder = "01Front/00BG/01PetModel", kPicture = "01Front/00BG/00PetIcon";
constexpr Color m_darkColor{0.25f, 0.25f, 0.25f, 1}, m_textDarkColor = Color::FromBytes(106, 106, 106);

bool ShowsIcons() {
    const GeneralProtocol& general = *Game::RSC().general;
    const bool isSmallPhone = Application::SystemMemoryMegabytes() <= general.pet_icon_on_memory;
    return Game::petManager().MyPetFileData.GetPetIconState() || (general.pet_icon_on >= 1 && isSmallPhone);
}

}  // namespace

bool PetManageItemData::IsOwn() const {
    return petInfo && petInfo->IsOwn();
}

void PetManageItem::Show(const Data& data) {
    m_itemData = data;
    const QFPetInstance& pet = *data->petInfo;
    SetText("00Common/01Pet_Name", pet.ColorName());
    CreateModel();
    for (const char* line : {"01Front/01Text_Lv", "01Front/02GaugeBar/EXP_TextNum"})
        Get<SpriteText>(line).color = pet.IsOwn() ? Color::White() : m_textDarkColor;
    SetText("01Front/01Text_Lv", pet.LvText());
    SetText("01Front/02GaugeBar/EXP_TextNum", pet.ExpText());
    Says::On(Get("01Front/02GaugeBar/EXP_TextNum"), pet.IsOwn() ? "{0} copies" : "not yours yet");
    Get<ProgressBar>("01Front/02GaugeBar").value = pet.ExpProgressValue();
    SetText("01Front/04Frame_Black/01InfoText", pet.PetSkillDetail());
    PetRelationView::ShowHeroes(
        *this, kCardHeroIcons, &pet,
        [](int32_t kind) { return UnitManager::IsExistByRSC(kind, UserStat::MyStat().Userid); },
        PetRelationView::OpenHero);
    ShowBack();
    SetUI();
}

void PetManageItem::ShowBack() const {
    const QFPetInstance& pet = *m_itemData->petInfo;
    SetText("02Back/Text_01_2", pet.AllSkillBuffTitleText());
    SetText("02Back/Text_01_3", pet.AllSkillBuffText());
    SetText("02Back/Text_02_1", pet.GetPartySkillBuffTitle(true));
    SetText("02Back/Text_02_2", pet.PartySkillBuffText());
    SetText("02Back/Text_03_2", pet.RelationSkillAllText());
}

void PetManageItem::SetUI() const {
    const bool isFront = m_itemData->itemState == PET_ITEM_STATE::FRONT;
    SetActive("01Front", isFront);
    SetActive("02Back", !isFront);
    SetActive("00Common/02Leader", m_itemData->petInfo->IsRepresent());
    SetActive("00Common/Flag_NEW", m_itemData->petInfo->IsNewPet());
}

// Whoever reads the back has seen that it is new.
void PetManageItem::Turn(PET_ITEM_STATE side) {
    if (!m_itemData) return;
    if (side == PET_ITEM_STATE::BACK) Game::petManager().MyPetFileData.RemovePet(m_itemData->petInfo->rsc_id);
    m_itemData->itemState = side;
    SetUI();
}

void PetManageItem::Clear() {
    DespawnModel();
    m_itemData = nullptr;
}

// --- The picture

void PetManageItem::CreateModel() {
    DespawnModel();
    const auto& pet = m_itemData->petInfo;
    const bool isIcon = ShowsIcons();
    SetActive(kModelHolder, !isIcon);
    SetActive(kPicture, isIcon);
    if (isIcon) {
        auto& icon = Get<PetIcon>(kPicture);
        icon.SetPet(pet);
        icon.MarkPetLv(false);
        icon.SetBlind(!pet->IsOwn());
        return;
    }
    const auto& screen = Game::Popup<PetManagePopupState>();
    GameObject* left = screen.PetActorPool()->FindOptional(std::to_string(pet->ImgId()));
    if (left) return SetModel(*left->GetComponent<QFPetActor>());
    if (PetManagePopupState::IsPetOptimize()) return screen.PetManage().CreatePetModel(pet->rsc_id, pet->ImgId());
    UpdateModel(pet->rsc_id, pet->ImgId());
}

void PetManageItem::UpdateModel(int32_t rscId, int32_t imgId) {
    if (!m_itemData || m_itemData->petInfo->rsc_id != rscId || m_itemData->petInfo->ImgId() != imgId || ShowsIcons())
        return;
    DespawnModel();
    SetModel(
        *m_itemData->petInfo->CreatePetActor(QFPetActor::FLIP_TYPE::F_LEFT_T_RIGHT, QFPetActor::PET_SETTING_TYPE::UI));
}

void PetManageItem::SetModel(QFPetActor& actor) {
    const bool isOwn = m_itemData->IsOwn();
    m_petModel = &actor;
    actor.Object().SetParentKeepLocal(&Get(kModelHolder));
    actor.Object().localPosition = {};
    actor.Object().SetActive(true);
    actor.Resume();
    actor.SetPetColor(isOwn ? Color::White() : m_darkColor);
    actor.PlayEff(isOwn);
}

void PetManageItem::DespawnModel() {
    const Ref<QFPetActor> actor = std::exchange(m_petModel, nullptr);
    const auto& screen = Game::Popup<PetManagePopupState>();
    if (!actor || !screen.RootObj()) return;
    actor->Suspend();
    actor->Object().SetActive(false);
    actor->Object().SetParentKeepLocal(screen.PetActorPool());
    screen.ClearPool();
}

}  // namespace gh
