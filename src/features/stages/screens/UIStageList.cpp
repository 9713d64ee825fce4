#include "features/stages/screens/UIStageList.h"

#include <ranges>

#include "app/ContentsManager.h"
#include "core/QFObjectPoolManager.h"
#include "core/UtilUI.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/Template.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/buttons/UIDungeon.h"
#include "features/stages/screens/UINormalStage.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/PopupPlacement.h"

namespace gh {
namespace {

const TemplateComponent<UIStageList> registered("UIStageList");
const TemplateComponent<NormalStageListItemContainer> stageRow("NormalStageListItemContainer");

constexpr std::string_view kStageRow = "Prefabs/Dungeon List Items/01Dungeon Normal List";
constexpr std::string_view kGuideArrow = "GuideArrow";
constexpr int kGuidedStages = 6;

}  // namespace

ScrollList& UIStageList::ScrollList() const {
    return Get<gh::ScrollList>("");
}

void UIStageList::Init(gh::Dungeon& dungeon) {
    Clear();
    dungeon_ = &dungeon;
    const int count = static_cast<int>(dungeon.list.size());
    int lastOpen = 0;
    for (int index = 0; index < count; ++index) {
        AddRow(dungeon.list[index], index);
        if (dungeon.list[index].Opened) lastOpen = index;
    }
    const float position = lastOpen + 1 >= count ? 1 : static_cast<float>(lastOpen) / static_cast<float>(count);
    ScrollList().LayOut();
    ScrollList().ScrollTo(position, 0.1f, Easing::Linear);
    RemoveTutorialGuideArrow();
    if (!TutorialManager::IsTutorialPlaying()) GuideToNextStage();
}

void UIStageList::AddRow(Stage& stage, int index) const {
    GameObject* row = QFObjectPoolManager::Instance().GetGameObject(kStageRow);
    if (!row) return;
    row->name = std::to_string(index);
    row->SetActive(true);
    row->AddComponent<UINormalStage>().Init(stage);
    ScrollList().Append(*row);
    PopupPlacement::JoinPopupLayers(*row);
}

void UIStageList::Clear() {
    for (ListItem* item : ScrollList().Items() | std::views::reverse) {
        GameObject& row = item->Object();
        if (auto* button = row.GetComponent<UIStage>()) {
            button->Clear();
            button->DestroyComponentImmediate();
        }
        if (!row.GetComponent<NormalStageListItemContainer>()) continue;
        ScrollList().Remove(*item, RemovedRow::Keep);
        Util::UnClipChildAll_Sprite_Text(row);
        QFObjectPoolManager::Instance().Release(kStageRow, &row, false);
    }
    ScrollList().Clear(RemovedRow::Destroy);
}

void UIStageList::SelectStageAt(int index) const {
    const ListItem* row = ScrollList().Item(index);
    if (auto* button = row ? row->Object().GetComponent<UIStage>() : nullptr) button->Select();
}

// --- The guide arrow

void UIStageList::GuideToNextStage() const {
    for (int index = 0; index < kGuidedStages; ++index) {
        const Stage* stage = DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, index);
        if (stage && !stage->ClearStage) return ShowFirstDungeonNextStageIndicator(index);
    }
}

void UIStageList::ShowFirstDungeonNextStageIndicator(int index) const {
    ListItem* row = ScrollList().Item(index);
    if (!row || row->Object().FindOptional(kGuideArrow)) return;
    const auto prefab = ContentsManager::Load<Template>("Prefabs/GuideArrow");
    if (!prefab) return;
    GameObject& arrow = prefab->Instantiate(&row->Object());
    arrow.name = kGuideArrow;
    arrow.localPosition = {0, -20, -5};
    PopupPlacement::JoinPopupLayers(arrow);
    row->Rescan();
}

void UIStageList::RemoveTutorialGuideArrow() {
    const UIStageList* stages = UIDungeon::StageList();
    if (!stages) return;
    for (ListItem* row : stages->ScrollList().Items()) {
        GameObject* arrow = row->Object().FindOptional(kGuideArrow);
        if (!arrow) continue;
        arrow->DestroyImmediate();
        row->Rescan();
    }
}

}  // namespace gh
