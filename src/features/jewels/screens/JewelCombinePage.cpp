#include "features/jewels/screens/JewelCombinePage.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilColor.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/OptionText.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/QFReqJewelCombination.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

constexpr Color kGained = Color::FromBytes(0, 241, 0);

// As good as the best jewel whose own option is of that kind. Where there is none, any value is.
bool IsBest(const EquipmentOption& option) {
    if (option.type == EquipmentOption::OPTION_FUNCTION_TYPE::NONE || option.value <= 0) return false;
    for (const auto& [_, row] : Game::RSC().jewel->dic) {
        if (row.option_type != static_cast<int32_t>(option.type) || row.optionValueList.empty()) continue;
        return option.value >= std::ranges::max(row.optionValueList);
    }
    return true;
}

}  // namespace

JewelCombinePage::JewelCombinePage(JewelManagePopupState& popup)
    : JewelMixPage(popup, []() -> const Kind& {
          static constexpr Kind kind{
              {"Common_JewelCombine", "Common_Jewel_Combine", "JewelManagementPopupState_CombineJewelTip",
               "JewelManagementPopupState_TipSelectedCombineTargetJewel", "Common_EmptyTargetForCombine",
               "Common_EmptyMaterialForCombine"},
              QFGoodsType::Type::CRYSTAL,
              &GeneralProtocol::jewel_mix_cost,
              "Common_JewelOptionNone",
              "JewelManagementPopupState_CombineAlreadyJewelOption",
              "combine",
              HelpPopupState::MenuIndex::Jewel_Combine};
          return kind;
      }()) {}

std::string JewelCombinePage::Gained() const {
    return Target()->IsExistExtraOption() ? OptionText(Target()->extra_option) : "";
}

std::string JewelCombinePage::GainedColor() const {
    return Util::GetColorTag(kGained);
}

bool JewelCombinePage::CanPay(int32_t price) const {
    if (UserStat::MyStat().Crystal() >= price) return true;
    GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    return false;
}

QFNetResultPtr JewelCombinePage::Send(int64_t target, const std::vector<int64_t>& materials) const {
    return QFNetwork::RequestPacket<QFReqJewelCombination>(target, materials);
}

void JewelCombinePage::OnResult() {
    QFChatUI* chat = IsBest(Target()->extra_option) ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendNotify(popup_.TargetJewel(), QFChatUI::GotType::JewelCombine);
}

}  // namespace gh
