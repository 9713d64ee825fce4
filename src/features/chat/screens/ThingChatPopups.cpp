/*
 * Fills the chat popups that show an equipment, jewel, card, rune or pet from a chat line. The
 * base class stores the thing, opens the popup, calls the InitPopup written here and then puts all
 * the parts on the popup's layer. InitPopup can therefore rely on thing_ and may create parts
 * without setting their layer. The popups are reused for one thing after another, so whatever the
 * last one left must be overwritten or hidden.
 */
#include "features/chat/screens/ThingChatPopups.h"

#include "app/ContentsManager.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/JewelRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Template.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardStats.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/screens/UnitInfoChatPopup.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentLines.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetRelationView.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneTextListItemContainer.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {

const TemplateComponent<EquipmentInfoChatPopup> registeredEquipment("EquipmentInfoChatPopup");
const TemplateComponent<JewelInfoChatPopup> registeredJewel("JewelInfoChatPopup");
const TemplateComponent<CardChatPopup> registeredCard("CardChatPopup");
const TemplateComponent<RuneInfoChatPopup> registeredRune("RuneInfoChatPopup");
const TemplateComponent<PetInfoChatPopup> registeredPet("PetInfoChatPopup");

constexpr Color kLegendJewel = Color::FromBytes(255, 147, 67), kPlainJewel = Color::FromBytes(255, 255, 0);
constexpr Color kExtraOption = Color::FromBytes(142, 225, 34);
constexpr PetRelationView::Icons kFondOf{"Popup/04RelationUnit/{0}/UnitIcon", 0, 110};

// Makes a hero of the given kind and opens the hero popup with it. A kind without an RSC() row
// opens nothing.
void OpenHeroOfKind(int32_t rscId) {
    const auto hero = HeroOfKind(rscId);
    if (hero->RSC()) QFChatUI::Instance()->SubPopup<UnitInfoChatPopup>()->OpenPopup(hero);
}

}  // namespace

void EquipmentInfoChatPopup::InitPopup() {
    EquipmentSheet::On(Get("Popup")).Show(thing_, {.iconSize = 132});
}

// --- Jewels

void JewelInfoChatPopup::InitPopup() {
    Get<SpriteText>("Popup/00Title_Name").color = thing_->IsLegend() ? kLegendJewel : kPlainJewel;
    SetText("Popup/00Title_Name", thing_->RSC()->field_name);
    auto& icon = Get<ItemIcon>("Popup/01Icon/EquipFrame");
    icon.SetItem(thing_);
    icon.SetSize(135, 135);

    // Both outcomes are set outright, since the popup may have shown another jewel before: after
    // one with an extra option, a jewel without it must hide the second line and its number again.
    const bool hasExtra = thing_->IsExistExtraOption();
    EquipmentLines::ShowOption(*this, "Popup/02Text/01Option", thing_->option());
    EquipmentLines::ShowOption(*this, "Popup/02Text/02Option",
                               hasExtra ? std::optional(thing_->extra_option) : std::nullopt, kExtraOption);
    SetActive("Popup/02Text/02Option", hasExtra);
    SetActive("Popup/02Text/02Option_Num", hasExtra);
    ShowLegendEffect();
}

void JewelInfoChatPopup::ShowLegendEffect() const {
    constexpr float kCharacterSize = 24;
    auto& list = Get<ScrollList>("Popup/jewelry_Info/OptionList");
    // The former row goes first, or the effect of the last jewel would stay in the list above the
    // new one.
    list.Clear(RemovedRow::Destroy);
    const std::string effect = thing_->LegendEffectText();
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer");
    // If the row's prefab cannot be loaded, the list stays empty and the rest of the popup is
    // still shown.
    if (!model) return;
    auto& row = model->Instantiate().Get<TextListItemContainer>("");
    // A jewel without a legend effect gets a line that says so instead of a blank row. The row is
    // laid out to the visible width of the list before it is appended, so the list receives it
    // with its text in place.
    row.Init(effect.empty() ? LocalizedText::Get("JewelInfoChatPopup_LegendEffectEmpty") : effect,
             list.ViewableArea().x, kCharacterSize);
    list.Append(row);
    list.UpdateCamera();
}

// --- Cards

void CardChatPopup::InitPopup() {
    ShowCardSheet(ObjectPart(Get("Popup")), thing_);
    // The size is set after the sheet has been filled, so it holds whatever the sheet did to the
    // icon.
    Get<ItemIcon>("Popup/CardIcon").SetSize(180, 180);
}

// --- Runes

void RuneInfoChatPopup::InitPopup() {
    Get<ItemIcon>("Popup/EquipFrame").SetItem(thing_);
    Get<SpriteText>("Popup/01Name").color = thing_->GetNameColor();
    SetText("Popup/01Name", thing_->GetName());
    for (size_t index = 0; index < m_runeStatBtns.size(); ++index) {
        // Object names count from 1 and the states from 0, so index 0 is the button RuneEffect1
        // with the state of value 0. Reordering STAT_STATE would change which button stands for
        // which state.
        m_runeStatBtns[index].Init(Get(Format("Popup/RuneEffectGroup/RuneEffect{0}", index + 1)),
                                   static_cast<RuneStatBtn::STAT_STATE>(index),
                                   [this](RuneStatBtn::STAT_STATE chosen) { Select(chosen); });
    }
    // The first view depends on the rune: a potential_id of 0 starts on BLESS, one of 1 or more on
    // POTENTIAL. Select also fills the list, so nothing else has to be called for it.
    Select(thing_->potential_id() < 1 ? RuneStatBtn::STAT_STATE::BLESS : RuneStatBtn::STAT_STATE::POTENTIAL);
}

void RuneInfoChatPopup::Select(RuneStatBtn::STAT_STATE state) {
    // All the buttons are drawn again with the new state, so that the one chosen before loses its
    // mark.
    for (const RuneStatBtn& button : m_runeStatBtns) button.SetUI(state, *thing_);
    RuneTextListItemContainer::ShowOption(Get<ScrollList>("Popup/RuneStone_Info/ScrollList"), state, *thing_);
    // On a tap this runs long after the JoinLayer of OpenPopup, so the new rows of the list need
    // the popup's layer from here.
    JoinLayer();
}

// --- Pets

void PetInfoChatPopup::InitPopup() {
    Get<PetIcon>("Popup/01Icon/PetIcon").SetPet(thing_);
    SetText("Popup/00Title/Text", thing_->ColorName());
    SetText("Popup/02Text/Text_01_2", thing_->AllSkillBuffTitleText());
    SetText("Popup/02Text/Text_01_3", thing_->AllSkillBuffText());
    SetText("Popup/02Text/Text_02_2", thing_->PartySkillBuffText());
    // The filter accepts any hero, so none is left out here. A tap hands the hero's kind to
    // OpenHeroOfKind, and this popup stays open meanwhile.
    PetRelationView::ShowHeroes(*this, kFondOf, thing_.get(), [](int32_t) { return true; }, OpenHeroOfKind);
    PetRelationView::ShowText(Get<ScrollList>("Popup/03Frame_Black/00ScrollList"),
                              "Prefabs/ListItems/Pet/PetRelationBuffTextListItemContainer_Long",
                              thing_->RelationSkillAllText());
}

}  // namespace gh
