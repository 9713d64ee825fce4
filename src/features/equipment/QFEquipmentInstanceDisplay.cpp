/*
 * Provides the names, colours, option lines and icon with which a piece of gear appears on the
 * screen. Names and colours come from its table row, with an empty name and white where there is
 * none. An option line is put together from NameOfOption and OptionAmount, and
 * IsUseableMythologyOption decides whether it is greyed out.
 */
#include <string_view>

#include "battle/hero/ElementName.h"
#include "core/UtilColor.h"
#include "data/schema/EquipmentRows.h"
#include "engine/text/Format.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/RarityColors.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

Color ColorOfEquipmentRarity(Equipment::EQUIPMENT_RARITY rarity) {
    switch (rarity) {
        case Equipment::EQUIPMENT_RARITY::NORMAL: return RarityColor::kNormal;
        case Equipment::EQUIPMENT_RARITY::HIGH: return RarityColor::kHigh;
        case Equipment::EQUIPMENT_RARITY::RARITY: return RarityColor::kRare;
        case Equipment::EQUIPMENT_RARITY::LEGEND: return RarityColor::kLegend;
        case Equipment::EQUIPMENT_RARITY::GOD: return RarityColor::kGod;
    }
    // Reached only by a value outside the cases above, which a cast from a plain number can
    // produce.
    return Color::White();
}

// "Fire Attack", or "Attack".
std::string NameOfOption(const EquipmentOption& option) {
    const std::string element = ElementName(static_cast<int32_t>(option.attribute));
    const std::string type = LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(option.type));
    return element.empty() ? type : element + " " + type;
}

}  // namespace

std::string QFEquipmentInstance::GetName() const {
    const Equipment* row = RSC();
    return row ? row->field_name : "";
}

Color QFEquipmentInstance::GetNameColor() const {
    const Equipment* row = RSC();
    return row ? ColorOfEquipmentRarity(row->Rarity()) : Color::White();
}

std::string QFEquipmentInstance::GetRarityColorTag(int32_t rarity) {
    using enum Equipment::EQUIPMENT_RARITY;
    const auto grade = static_cast<Equipment::EQUIPMENT_RARITY>(rarity);
    // The number is cast unchecked, so the range test comes first: whatever lies outside HIGH to
    // LEGEND gets the white tag.
    return Util::GetColorTag(grade >= HIGH && grade <= LEGEND ? ColorOfEquipmentRarity(grade) : Color::White());
}

std::string QFEquipmentInstance::NameOfAddedOptions() const {
    const Equipment* row = RSC();
    // An unknown row and a row without an element both lead to the general heading.
    const std::string element = row ? ElementName(row->attribute) : "";
    return element.empty() ? LocalizedText::Get("Common_Equipment_Extra")
                           : LocalizedText::Get("EquipmentSheet_ForElement", element);
}

std::string QFEquipmentInstance::GetExtraOptionCommentsByIndex(int32_t index, const QFUnitInstance* unit,
                                                               bool isRecommend, bool useColorTag) const {
    const EquipmentOption* added = AddedOption(index);
    if (!added) return "";
    const std::string name = NameOfOption(*added);
    const std::string value = OptionAmount(*added);

    // Plain text is returned before the hero is looked at, so the unit plays no part without
    // colour tags.
    if (!useColorTag) return name + " " + value;
    // This test precedes the recommendation, so a recommended option that does not work for the
    // hero is still grey. A null unit makes every option grey.
    if (!IsUseableMythologyOption(unit, *added)) return "[#878787FF]" + name + " " + value;
    if (isRecommend) return "[#00C6FFFF]" + name + " " + value;
    // Only here does the amount get a colour of its own; the lines above use one colour
    // throughout.
    return "[#E6E6E6FF]" + name + " [#19FF00FF]" + value;
}

GameObject* QFEquipmentInstance::CreateIcon(int32_t rsc_id, float w, float h, int layer, bool bHide) {
    const Equipment* row = FindGoodsRow(&GhRSC::equipment, rsc_id);
    // No icon is made for an unknown id, so callers have to expect null.
    if (!row) return nullptr;
    return ZORIconCreater::ZORIconCreate(ZORIconCreater::EQUIPMENT, nullptr, w, h, layer, row->img_id, bHide);
}

}  // namespace gh
