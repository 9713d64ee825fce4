#include <string>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "ui/rows/TextListItemContainer.h"

namespace gh {
namespace {
namespace hall {

using Tab = HeroPubUIPopupState::TAB_PANEL_TYPE;

struct Tip {
    Tab tab;
    int32_t subTab;
    std::string_view key;
    int32_t GeneralProtocol::* number = nullptr;  // In its words.
};

constexpr int32_t kAnySubTab = -1;

constexpr Tip kTipOfTabs[] = {
    {Tab::TEAM_PANEL, 0, "HeroPubUIPopupState_Tip_PartyFormation"},
    {Tab::HERO_PANEL, 1, "HeroPubUIPopupState_Tip_HeroInfo"},
    {Tab::HERO_PANEL, 2, "HeroPubUIPopupState_Tip_HeoSkill"},
    {Tab::HERO_PANEL, 3, "HeroPubUIPopupState_Tip_HeroEquip"},
    {Tab::HERO_PANEL, 4, "HeroPubUIPopupState_Tip_Jewel"},
    {Tab::HERO_PANEL, 5, "HeroPubUIPopupState_Tip_Rune"},
    {Tab::HERO_PANEL, 6, "HeroPubUIPopupState_Tip_CARD_PANEL"},
    {Tab::HERO_PANEL, 7, "HeroPubUIPopupState_Tip_EquipmentSell", &GeneralProtocol::equipment_sell_limit},
    {Tab::HERO_PANEL, 8, "HeroPubUIPopupState_Tip_EquipmentExtraction", &GeneralProtocol::equipment_extract_limit},
    {Tab::HERO_PANEL, 9, "HeroPubUIPopupState_Tip_RuneSell"},
    {Tab::HERO_PANEL, 10, "HeroPubUIPopupState_Tip_CARD_EXTRACTION_PANEL"},
    {Tab::COSTUME_PANEL, kAnySubTab, "HeroPubUIPopupState_Tip_Costume"},
};

std::string TipText(Tab tab, int32_t subTab) {
    for (const Tip& tip : kTipOfTabs) {
        if (tip.tab == tab && (tip.subTab == subTab || tip.subTab == kAnySubTab))
            return LocalizedText::Get(tip.key, tip.number ? (*Game::RSC().general).*tip.number : 0);
    }
    return "tip";
}

}  // namespace hall
}  // namespace

void HeroPubUIPopupState::UpdateTipText(TAB_PANEL_TYPE tab, int32_t subTab) {
    UpdateTipText(hall::TipText(tab, subTab));
}

void HeroPubUIPopupState::UpdateTipText(std::string tip) {
    constexpr float kCharacterSize = 26;
    tip_ = std::move(tip);
    auto* tipList = Left().Find<ScrollList>("03InfoBox/Info_TEXT");
    if (!tipList) return;
    tipList->Clear(RemovedRow::Destroy);
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer");
    if (!model) return;
    auto& row = model->Instantiate().Get<TextListItemContainer>("");
    row.Init(tip_, tipList->ViewableArea().x, kCharacterSize);
    tipList->Append(row);
    tipList->UpdateCamera();
}

}  // namespace gh
