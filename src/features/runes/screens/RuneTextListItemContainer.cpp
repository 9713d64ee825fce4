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

constexpr Color kColors[] = {Color::FromBytes(208, 235, 165), Color::FromBytes(247, 205, 165),
                             Color::FromBytes(211, 186, 238)};

}  // namespace runetext
}  // namespace

void RuneTextListItemContainer::Init(ATTRIBUTE_TYPE type, std::string_view name, std::string_view effect, float width) {
    const auto index = static_cast<int>(type);
    for (int icon = 0; icon < 3; ++icon)
        Get(Format("RuneAttributeIcon/RuneAttribute_{0}", icon + 1)).SetActive(icon == index);
    auto& title = Get<SpriteText>("Text_Attribute");
    title.maxWidth = width - title.Object().localPosition.x;
    title.color = runetext::kColors[index];
    title.SetText(name);
    auto& text = Get<SpriteText>("Text");
    text.maxWidth = width;
    text.SetText(effect);
}

void RuneTextListItemContainer::ShowOptions(ScrollList& list, const QFRuneInstance& rune) {
    using enum ATTRIBUTE_TYPE;
    const auto model = ContentsManager::Load<Template>("Prefabs/ListItems/TextListItemContainer_RuneInfo");
    list.Clear(RemovedRow::Destroy);
    if (!model) return;
    const auto add = [&](ATTRIBUTE_TYPE type, std::string_view name, std::string_view effect) {
        auto& row = model->Instantiate().Get<RuneTextListItemContainer>("");
        row.Init(type, name, effect, list.ViewableArea().x);
        list.Append(row);
        PopupPlacement::JoinPopupLayers(row.Object());
    };
    const auto effectOf = [](const AwakenedSkill* skill) { return skill ? skill->field_comment : std::string(); };

    if (rune.PotentialLv() < 1) {
        add(POTENTIAL, LocalizedText::Get("RuneMiniPopup_Potential_NameNotLevel"),
            LocalizedText::Get("RuneMiniPopup_Potential_NotHave"));
    } else {
        add(POTENTIAL, LocalizedText::Get("RuneMiniPopup_Potential_Name", rune.PotentialLv()),
            effectOf(rune.Potential()));
    }
    if (rune.blessing_id != 0)
        add(BLESSING, LocalizedText::Get("RuneMiniPopup_Blessing_Name", rune.blessing_lv), effectOf(rune.Blessing()));
    if (rune.curse_id != 0)
        add(CURSE, LocalizedText::Get("RuneMiniPopup_Curse_Name", rune.curse_lv), effectOf(rune.Curse()));
    list.UpdateCamera();
}

}  // namespace gh
