#include "features/runes/screens/RuneTextListItemContainer.h"

#include "app/ContentsManager.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/LocalizedText.h"
#include "ui/PopupPlacement.h"

namespace gh {
namespace {
namespace runetext {

const TemplateComponent<RuneTextListItemContainer> registered("RuneTextListItemContainer");

void Add(ScrollList& list, std::string_view templateName, auto fill) {
    const auto model = ContentsManager::Load<Template>(templateName);
    if (!model) return;
    GameObject& row = model->Instantiate();
    fill(row);
    list.Append(row);
    PopupPlacement::JoinPopupLayers(row);
}

void AddOption(ScrollList& list, RuneStatBtn::STAT_STATE type, std::string_view name, std::string_view effect) {
    Add(list, "Prefabs/ListItems/TextListItemContainer_RuneInfo", [&](GameObject& row) {
        row.Get<RuneTextListItemContainer>("").Init(type, name, effect, list.ViewableArea().x);
    });
}

void AddLine(ScrollList& list) {
    Add(list, "Prefabs/ListItems/TextListItemContainer_Rune_Line", [](const GameObject&) {});
}

}  // namespace runetext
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
    runetext::AddOption(list, type, name, effect);
    list.UpdateCamera();
}

void RuneTextListItemContainer::ShowOptions(ScrollList& list, const QFRuneInstance& rune) {
    using enum STAT_STATE;
    const auto effectOf = [](const AwakenedSkill* skill) { return skill ? skill->field_comment : std::string(); };
    list.Clear(RemovedRow::Destroy);
    if (rune.PotentialLv() < 1) {
        runetext::AddOption(list, POTENTIAL, LocalizedText::Get("RuneMiniPopup_Potential_NameNotLevel"),
                            LocalizedText::Get("RuneMiniPopup_Potential_NotHave"));
    } else {
        runetext::AddOption(list, POTENTIAL, LocalizedText::Get("RuneMiniPopup_Potential_Name", rune.PotentialLv()),
                            effectOf(rune.Potential()));
    }
    runetext::AddLine(list);
    if (rune.blessing_id != 0) {
        runetext::AddOption(list, BLESS, LocalizedText::Get("RuneMiniPopup_Blessing_Name", rune.blessing_lv),
                            effectOf(rune.Blessing()));
        runetext::AddLine(list);
    }
    if (rune.curse_id != 0) {
        runetext::AddOption(list, CURSE, LocalizedText::Get("RuneMiniPopup_Curse_Name", rune.curse_lv),
                            effectOf(rune.Curse()));
    }
    list.UpdateCamera();
}

}  // namespace gh
