#include "features/guides/screens/BeginnerQuestPanel.h"

#include "features/guides/BeginnerGuideInstance.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

void BeginnerQuestPanel::Show(const BeginnerGuideInstance* quest) {
    constexpr float kPicture = 240;
    SetActive("QuestInfo", quest != nullptr);
    if (!quest) return;
    const BeginnerQuest& row = *quest->RSC();
    SetText("QuestInfo/Number/Text_Num", std::to_string(quest->number));
    SetText("QuestInfo/Title_Text", row.quest_name);
    SetText("QuestInfo/Detail_Text", row.quest_detail);
    ZORIconCreater::SetForcedZORIcon(ZORIconCreater::BEGINNER_QUEST, &Get("QuestInfo/Icon"), row.img_id, kPicture,
                                     kPicture);
}

}  // namespace gh
