#include "features/pets/PetIcon.h"

#include <iterator>
#include <string>

#include "app/Game.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/text/Format.h"
#include "features/pets/QFPetInstance.h"

namespace gh {
namespace {

const TemplateComponent<PetIcon> registered("PetIcon");

// In the order of MarkType.
constexpr MarkRow<PetIconInfo> kPetMarks[] = {
    {{"Prefabs/Mark/Mark_Select", -2.4f}, &PetIconInfo::bSelect},
    {{"Prefabs/Mark/Mark_Lv", -2.1f}, &PetIconInfo::bLv},
    {{"Prefabs/Mark/Mark_Represent", -2.5f}, &PetIconInfo::bRepresent},
    {{"Prefabs/Mark/Mark_Blind", -2.3f}, &PetIconInfo::bBlind},
    {{"Prefabs/Mark/Mark_InverseLv", -2.1f}},
    {{"Prefabs/Mark/Mark_RelationBuff", -2.2f, {}, "bond buff"}},
    {{"Prefabs/Mark/Mark_Amount", -2.1f}},
};
static_assert(std::size(kPetMarks) == static_cast<size_t>(PetIcon::MarkType::Mark_CountMax));

}  // namespace

PetIcon& PetIcon::Create(const SharedPet& pet) {
    auto& icon = GameObject::Create("PetIcon").AddComponent<PetIcon>();
    icon.SetPet(pet);
    return icon;
}

std::vector<std::string> PetIcon::ThingInWords() const {
    const QFPetInstance* pet = Shown();
    if (!pet || !pet->RSC()) return {};
    std::vector<std::string> words{pet->Name()};
    if (IsSetMark(MarkType::Mark_Lv) || IsSetMark(MarkType::Mark_InverseLv)) words.push_back(pet->LvText());
    if (IsSetMark(MarkType::Mark_Amount)) words.front() += Format(" x{0}", pet->ExceedCount());
    return words;
}

// --- The pet

void PetIcon::SetPet(const SharedPet& pet) {
    Clear();
    m_element = pet;
    if (!pet) return;
    MarkPetLv(true);
    Redraw(Game::modelessUILayer);
}

void PetIcon::SetPetInverse(const SharedPet& pet) {
    SetPet(pet);
    if (!pet) return;
    MarkInversePetLv(true);
    MarkPetLv(false);
    RefreshSpec();
    SetInverse(true);
}

void PetIcon::SetPetByList(const SharedPet& pet) {
    TakeForList(pet);
}

void PetIcon::UpdateUI(PetIconInfo& info) {
    info.Icon = this;
    if (icon_info.CompareTo(info)) return;
    if (!info.m_pet) Clear();
    m_element = info.m_pet;
    icon_info.CopyFrom(info);
    iconSize = info.iconSize;
    ShowFlaggedMarks(kPetMarks, info);
    Redraw(Object().layer);
}

const QFPetInstance* PetIcon::Shown() const {
    return static_cast<const QFPetInstance*>(m_element.get());
}

PetIcon::SharedPet PetIcon::GetPet() const {
    return std::static_pointer_cast<QFPetInstance>(PreloadedOrShown());
}

PetIcon::SharedPet PetIcon::PreLoadPet() const {
    return std::static_pointer_cast<QFPetInstance>(m_preload);
}

void PetIcon::SetPreLoadPet(const SharedPet& pet) {
    m_preload = pet;
}

GameObject& PetIcon::PetSprite() {
    return Portrait().Object();
}

void PetIcon::Clear() {
    PortraitIcon::Clear();
    icon_info.Init();
}

// --- Drawing

void PetIcon::RefreshSprite() {
    constexpr ZORIconCreater::ZOR_TYPE kAtlas[] = {ZORIconCreater::PET};
    ShowPortrait(kAtlas, Shown() ? std::optional(Shown()->ImgId()) : std::nullopt);
}

void PetIcon::RefreshSpec() {
    const QFPetInstance* pet = Shown();
    if (!pet) return;
    const std::string level = pet->LV_Uncypher() < 1 ? "" : std::to_string(pet->LV_Uncypher());
    Write(MarkOf(MarkType::Mark_Lv), "LevelMark", level);
    Write(MarkOf(MarkType::Mark_InverseLv), "LevelMark", level);
    Write(MarkOf(MarkType::Mark_Amount), "Amount", Format("x{0}", pet->ExceedCount()));
}

void PetIcon::SetManagerIcon(SpriteBatch* manager) {
    Sprite& portrait = Portrait();
    if (portrait.Batch() == manager) return;
    SpriteBatch::Release(portrait);
    portrait.SetSharedMaterial(ZORIconCreater::GetZORMaterial(ZORIconCreater::PET));
    if (manager) manager->Add(portrait);
}

// --- Marks

const MarkKind& PetIcon::KindOf(MarkType type) {
    return kPetMarks[static_cast<size_t>(type)].kind;
}

void PetIcon::SetBlind(bool blind) {
    m_blinded = blind;
    Mark(MarkType::Mark_Blind, blind);
}

}  // namespace gh
