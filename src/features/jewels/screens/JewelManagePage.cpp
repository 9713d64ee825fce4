#include "features/jewels/screens/JewelManagePage.h"

#include "engine/animation/Animation.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "player/UserStat.h"
#include "ui/AlignCenterObjects.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

constexpr std::string_view kWork = "JewelUI/02Right_Jewel/03PowerUp_Button", kSheet = "JewelUI/ExpectInfo/",
                           kParts[] = {"00Text_selectJewel", "Change", "Result"};

}  // namespace

std::vector<std::shared_ptr<QFElementSO>> JewelManagePage::GetItemList() const {
    std::vector<std::shared_ptr<QFElementSO>> listed;
    const auto* owned = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    if (!owned) return listed;
    for (const auto& jewel : owned->Values()) {
        if (jewel->IsMounted() || jewel == popup_.TargetJewel() || !jewel->RSC()) continue;
        if (Target() ? IsMaterial(*jewel) : IsTarget(*jewel)) listed.push_back(jewel);
    }
    return listed;
}

const QFJewelInstance* JewelManagePage::Target() const {
    return popup_.TargetJewel().get();
}

void JewelManagePage::ShowWork(QFGoodsType::Type goods, int32_t price, std::string_view reason) {
    popup_.Get<CurrencyText>(std::string(kWork) + "/CurrencyText").SetCost(goods, price);
    popup_.CloseFor(kWork, reason);
    popup_.BindClick(kWork, [this] {
        if (!popup_.IsAni()) OnWork();
    });
}

// --- The sheet

void JewelManagePage::ShowOnSheet(std::string_view part) const {
    for (const std::string_view other : kParts) popup_.SetActive(std::string(kSheet).append(other), other == part);
}

void JewelManagePage::AskForTarget() const {
    ShowOnSheet("00Text_selectJewel");
}

void JewelManagePage::ShowChange(std::string_view now, std::string_view after) const {
    ShowOnSheet("Change");
    popup_.SetText("JewelUI/ExpectInfo/Change/Text_Now", now);
    popup_.SetText("JewelUI/ExpectInfo/Change/Text_After", after);
    popup_.Get<AlignCenterObjects>("JewelUI/ExpectInfo/Change").UpdatePosition(AlignCenterObjects::HideType::None);
}

void JewelManagePage::ShowResult(std::string_view result, std::string_view detail) const {
    ShowOnSheet("Result");
    popup_.SetText("JewelUI/ExpectInfo/Result/Text", result);
    popup_.SetActive("JewelUI/ExpectInfo/Result/Detail", !detail.empty());
    popup_.SetText("JewelUI/ExpectInfo/Result/Detail", detail);
}

void JewelManagePage::PlayOnSheet() const {
    popup_.Get<Animation>("JewelUI/ExpectInfo").Play("Artifact_Upgrade");
}

}  // namespace gh
