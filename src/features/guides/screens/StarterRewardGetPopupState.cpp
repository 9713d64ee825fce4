/*
 * Presents the goods of a received pack: Start writes the pack's name and a message and lists the
 * goods, and End brings the village mark up to date when the popup goes.
 */
#include "features/guides/screens/StarterRewardGetPopupState.h"

#include "data/schema/EventRows.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<StarterRewardGetPopupState> registered("Popup_StarterPackageGet");

bool IsBooster(const BeginnerPack& pack) {
    // Judges by the first reward alone.
    const auto type = static_cast<QFGoodsType::Type>(pack.reward1_type);
    return type == QFGoodsType::Type::BOOSTER_EXPERIENCE || type == QFGoodsType::Type::BOOSTER_GOLD;
}

}  // namespace

void StarterRewardGetPopupState::Start() {
    const BeginnerPack* pack = given.targetPack;
    if (pack) SetText("InfoText/Text_Asset", SupportBeginnerPanel::NameOf(*pack));
    // Without a pack the general message is used, and the name keeps the template's text.
    SetTextById("InfoText/Text_Really", pack && IsBooster(*pack) ? "StarterRewardGetPopupState_BoosterGeted"
                                                                 : "BeginnerGuide_LevelUp_CompleteReceiveReward");
    Records<GainedGoods>("Icon").Show(given.goodsList);
}

void StarterRewardGetPopupState::End() {
    SupportBeginnerPanel::UpdateStarterRewardMark();
}

}  // namespace gh
