#include "features/stages/screens/UIStageList.h"

#include <vector>

#include "core/UtilScene.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/scene/ComponentKind.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/UINormalStage.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const TemplateComponent<UIStageList> registered("UIStageList");

constexpr std::string_view kGuideArrow = "GuideArrow";
constexpr int kGuidedStages = 6;

void PointAt(GameObject& row, bool isGuidedTo) {
    GameObject* arrow = row.FindOptional(kGuideArrow);
    if (isGuidedTo == (arrow != nullptr)) return;
    if (arrow) return arrow->DestroyImmediate();
    arrow = &Util::CreateObjectFromPrefab("Prefabs/GuideArrow");
    arrow->SetParentKeepLocal(&row);
    arrow->name = kGuideArrow;
    arrow->localPosition = {0, -20, -5};
}

}  // namespace

RecordView& UIStageList::ScrollList() const {
    return Get<RecordView>("");
}

bool UIStageList::IsStill() const {
    const auto* panel = Object().Parent()->GetComponent<Animation>();
    return !panel || !panel->IsPlaying();
}

void UIStageList::Init(gh::Dungeon& dungeon) {
    dungeon_ = &dungeon;
    guidedTo_ = nullptr;
    Stage* lastOpen = nullptr;
    std::vector<Stage*> stages;
    for (Stage& stage : dungeon.list) {
        stages.push_back(&stage);
        if (stage.Opened) lastOpen = &stage;
    }
    auto& list = Records<UINormalStage>("");
    list.Decorate([this](const UINormalStage& row, const Stage* stage) { PointAt(row.Object(), stage == guidedTo_); });
    list.Show(std::move(stages));
    list.ScrollTo(lastOpen);
    if (!TutorialManager::IsTutorialPlaying()) GuideToNextStage();
}

GameObject* UIStageList::ShowStageAt(int index) const {
    ScrollList().ScrollTo(index);
    return ScrollList().RowAt(index);
}

void UIStageList::SelectStageAt(int index) const {
    if (const GameObject* row = ShowStageAt(index)) row->Get<UINormalStage>("").Select();
}

// --- The guide arrow

void UIStageList::GuideToNextStage() {
    for (int index = 0; index < kGuidedStages; ++index) {
        const Stage* stage = DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, index);
        if (stage && !stage->ClearStage) return ShowFirstDungeonNextStageIndicator(index);
    }
}

void UIStageList::ShowFirstDungeonNextStageIndicator(int index) {
    const auto& stages = Records<UINormalStage>("").All();
    guidedTo_ = index >= 0 && index < std::ssize(stages) ? stages[index] : nullptr;
    Records<UINormalStage>("").Refresh();
}

void UIStageList::RemoveTutorialGuideArrow() {
    if (UIStageList* stages = UIDungeon::StageList()) stages->ShowFirstDungeonNextStageIndicator(-1);
}

}  // namespace gh
