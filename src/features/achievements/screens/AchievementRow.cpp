#include "features/achievements/screens/AchievementRow.h"

#include "core/UtilNumber.h"
#include "engine/controls/Control.h"
#include "engine/controls/ProgressBar.h"
#include "features/achievements/AchievementInstance.h"
#include "ui/widgets/GoodsLine.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

std::string_view CaptionOf(const AchievementInstance& record) {
    if (record.rewarded == 1) return "AchievementPopupState_RewardComplete";
    return record.Rewardable() ? "Common_GetReward" : "Common_OnGoing";
}

}  // namespace

bool AchievementRow::HidesProgress(Achievement::PURPOSE_TYPE purpose) {
    using enum Achievement::PURPOSE_TYPE;
    return (purpose >= EQUIPMENT_DUNGEON_FIRST_CLEAR && purpose <= WORLDBOSS_FRI_WAVE_FIRST_CLEAR) ||
           (purpose >= ACHIEVE_PET_LEVEL_GOD && purpose <= ACHIEVE_PET_LEVEL_HIGH) ||
           purpose == WORLDRAID_WAVE_FIRST_CLEAR;
}

void AchievementRow::Show(const std::shared_ptr<AchievementInstance>& record) {
    constexpr float kIconWidth = 118.56f, kIconHeight = 106.4f;
    const Achievement& row = *record->RSC();
    SetText("Text_Title", row.achievement_name);
    SetText("Text_Info", row.achievement_detail);
    ZORIconCreater::SetZORIconByPath(ZORIconCreater::ACHIEVEMENT, RootObj(), "IconAchievement/Icon", row.imgid,
                                     kIconWidth, kIconHeight);

    const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
    SetText("Text_RewardQuantity1", std::to_string(row.point));
    Get<GoodsLine>("Reward").Show(type, row.reward_amount, row.reward_rsc_id);
    SetActive("Reward/Amount", type != QFGoodsType::Type::UNIT_APPOINT_FIXED);

    const ObjectPart progress(Get("Progress"));
    progress.SetActive("", !HidesProgress(row.PurposeType()));
    progress.Get<ProgressBar>("").value = row.count > 0 ? static_cast<float>(record->do_cnt) / row.count : 1;
    progress.SetText("Text_ProgressNumber", Format("{0}/{1}", Util::HugeNumberToContractedString(record->do_cnt),
                                                   Util::HugeNumberToContractedString(row.count)));
    SetTextById("Button/Text", CaptionOf(*record));
    SetActive("Complete", record->rewarded == 1);
    Get<Control>("Button").SetControlIsEnabled(record->IsClaimable() && record->IsOpen());
}

}  // namespace gh
