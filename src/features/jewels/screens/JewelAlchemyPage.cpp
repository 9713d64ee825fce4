#include "features/jewels/screens/JewelAlchemyPage.h"

#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/animation/Animation.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/QFReqJewelAlchemy.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr std::string_view kBonus = "JewelUI/BonusText", kRate = "JewelUI/BonusText/Text_Num";

}  // namespace

JewelAlchemyPage::JewelAlchemyPage(JewelManagePopupState& popup)
    : JewelMixPage(popup, []() -> const Kind& {
          static constexpr Kind kind{
              {"Common_JewelAlchemy", "Common_Jewel_Alchemy", "JewelManagementPopupState_AlchemyJewelTip",
               "JewelManagementPopupState_TipSelectedAlchemyTargetJewel", "Common_EmptyTargetForAlchemy",
               "Common_EmptyMaterialForAlchemy"},
              QFGoodsType::Type::DIAMOND,
              &GeneralProtocol::jewel_alchemy_cost,
              "Common_JewelLegendSkillNone",
              "JewelManagementPopupState_AlchemyAlreadyJewelOption",
              "alchemy",
              HelpPopupState::MenuIndex::Jewel_Alchemy};
          return kind;
      }()) {}

void JewelAlchemyPage::Show() {
    JewelMixPage::Show();
    popup_.SetActive(kBonus, true);
}

void JewelAlchemyPage::Update() {
    JewelMixPage::Update();
    popup_.SetText(kRate, Format("+{0}%", UserStat::MyStat().JewelAlchemyBonusRate()));
}

std::string JewelAlchemyPage::Gained() const {
    const LegendEffect* effect = Target()->IsLegend() ? Target()->GetLegendEffect() : nullptr;
    const AwakenedSkill* skill = effect && !effect->awakenSkillList.empty()
                                     ? AwakenedSkillSys::GetRSC(effect->awakenSkillList.front())
                                     : nullptr;
    return skill ? skill->field_name : "";
}

std::string JewelAlchemyPage::GainedColor() const {
    return QFEquipmentInstance::GetRarityColorTag(static_cast<int32_t>(Equipment::EQUIPMENT_RARITY::LEGEND));
}

bool JewelAlchemyPage::CanPay(int32_t price) const {
    if (UserStat::MyStat().Diamond() >= price) return true;
    GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    return false;
}

QFNetResultPtr JewelAlchemyPage::Send(int64_t target, const std::vector<int64_t>& materials) const {
    return QFNetwork::RequestPacket<QFReqJewelAlchemy>(target, materials);
}

void JewelAlchemyPage::OnResult() {
    popup_.Get<Animation>(kRate).Play("Artifact_Upgrade");
    const bool isLegend = m_currentState == ALCHEMY_STATE::SUCCESS && Target()->IsLegend();
    QFChatUI* chat = isLegend ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendNotify(popup_.TargetJewel(), QFChatUI::GotType::JewelAlchemy);
}

}  // namespace gh
