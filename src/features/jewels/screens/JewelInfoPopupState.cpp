#include "features/jewels/screens/JewelInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/SkillRows.h"
#include "features/equipment/screens/EquipmentLines.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const PopupClass<JewelInfoPopupState> registered("Popup_JewelInfoUI");

constexpr float JewelIconSize = 135;

}  // namespace

void JewelInfoPopupState::OpenPopup(SharedJewel jewel, PopupPosition position, CloseAction onClose) {
    Open(std::move(jewel), {Btn_Type::OK, position, std::move(onClose), {}});
}

void JewelInfoPopupState::OpenPopupBuy(SharedJewel jewel, PopupPosition position, CloseAction onClose,
                                       CloseAction onBuy) {
    Open(std::move(jewel), {Btn_Type::YesNo, position, std::move(onClose), std::move(onBuy)});
}

void JewelInfoPopupState::Open(SharedJewel jewel, Opening opening) {
    Game::EndSubGameState(kId);
    Game::Popup<JewelInfoPopupState>().m_jewel = std::move(jewel);
    Game::Push<JewelInfoPopupState>(std::move(opening));
}

void JewelInfoPopupState::ForgetOpening() {
    GoodsInfoPopupState::ForgetOpening();
    m_jewel = nullptr;
}

void JewelInfoPopupState::Start() {
    GoodsInfoPopupState::Start();
    auto& icon = Get<ItemIcon>(kFrame);
    icon.SetItem(m_jewel);
    icon.SetSize(JewelIconSize, JewelIconSize);
    SetText(kTitle, RowOf(*m_jewel).field_name);

    const EquipmentOption option = m_jewel->option();
    const bool hasOption = option.type != EquipmentOption::OPTION_FUNCTION_TYPE::NONE;
    SetActive("Popup/01Option", hasOption);
    SetActive("Popup/01Option_Num", hasOption);
    EquipmentLines::ShowOption(*this, "Popup/01Option", option, Color::White());
    SetActive("Popup/01Text_RainbowJewel", !hasOption && m_jewel->Shape() == Jewel::JEWEL_SHAPE::RAINBOW);

    const AwakenedSkill* skill = m_jewel->IsLegend() ? m_jewel->GetLegendSKill() : nullptr;
    SetActive("Popup/02Option", skill != nullptr);
    SetText("Popup/02Option", skill ? skill->field_name : "");
}

}  // namespace gh
