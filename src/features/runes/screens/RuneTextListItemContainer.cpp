#include "features/runes/screens/RuneTextListItemContainer.h"

#include "app/ContentsManager.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const TemplateComponent<RuneTextListItemContainer> registered("RuneTextListItemContainer");

void Add(ScrollList& list, std::string_view templateName, auto fill) {
    const auto model = ContentsManager::Load<Template>(templateName);
    if (!model) return;
    GameObject& row = model->Instantiate();
    fill(row);
    list.Append(row);
}

void AddOption(ScrollList& list, RuneStatBtn::STAT_STATE type, std::string_view name, std::string_view effect) {
    Add(list, "Prefabs/ListItems/TextListItemContainer_RuneInfo", [&](GameObject& row) {
        row.Get<RuneTextListItemContainer>("").Init(type, name, effect, list.ViewableArea().x);
    });
}

void AddOption(ScrollList& list, RuneStatBtn::STAT_STATE type, const QFRuneInstance& rune) {
    using enum RuneStatBtn::STAT_STATE;
    const bool isAsleep = type == POTENTIAL && rune.PotentialLv() < 1;
    const std::string_view name = isAsleep            ? "RuneMiniPopup_Potential_NameNotLevel"
                                  : type == POTENTIAL ? "RuneMiniPopup_Potential_Name"
                                  : type == BLESS     ? "RuneMiniPopup_Blessing_Name"
                                                      : "RuneMiniPopup_Curse_Name";
    const AwakenedSkill* skill = type == POTENTIAL ? rune.Potential() : type == BLESS ? rune.Blessing() : rune.Curse();
    AddOption(list, type, LocalizedText::Get(name, RuneStatBtn::LevelOf(rune, type)),
              isAsleep ? LocalizedText::Get("RuneMiniPopup_Potential_NotHave")
              : skill  ? skill->field_comment
                       : std::string());
}

void AddLine(ScrollList& list) {
    Add(list, "Prefabs/ListItems/TextListItemContainer_Rune_Line", [](const GameObject&) {});
}

}  // namespace

void RuneTextListItemContainer::Init(STAT_STATE type, std::string_view name, std::string_view effect, float width) {
    const auto index = static_cast<int>(type);
    for (int icon = 0; icon < 3; ++icon)
        Get(Format("RuneAttributeIcon/RuneAttribute_{0}", icon + 1)).SetActive(icon == index);
    auto& title = Get<SpriteText>("Text_Attribute");
    title.maxWidth = width - title.Object().localPosition.x;
    title.color = kColors[index];
    title.SetText(name);
    auto& text = Get<SpriteText>("Text");
    text.maxWidth = width;
    text.SetText(effect);
}

void RuneTextListItemContainer::ShowOption(ScrollList& list, STAT_STATE type, std::string_view name,
                                           std::string_view effect) {
    list.Clear(RemovedRow::Destroy);
    AddOption(list, type, name, effect);
    list.UpdateCamera();
}

void RuneTextListItemContainer::ShowOption(ScrollList& list, STAT_STATE type, const QFRuneInstance& rune) {
    list.Clear(RemovedRow::Destroy);
    AddOption(list, type, rune);
    list.UpdateCamera();
}

void RuneTextListItemContainer::ShowOptions(ScrollList& list, const QFRuneInstance& rune) {
    using enum STAT_STATE;
    list.Clear(RemovedRow::Destroy);
    AddOption(list, POTENTIAL, rune);
    AddLine(list);
    if (rune.blessing_id != 0) {
        AddOption(list, BLESS, rune);
        AddLine(list);
    }
    if (rune.curse_id != 0) AddOption(list, CURSE, rune);
    list.UpdateCamera();
}

}  // namespace gh
