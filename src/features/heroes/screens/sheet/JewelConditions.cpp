#include "features/heroes/screens/sheet/JewelConditions.h"

#include <algorithm>
#include <memory>
#include <ranges>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

constexpr int kJewelPairs = 4;

// The jewel that a condition asks for, and the hero's that meets it.
struct JewelPair {
    ItemIcon &required, &owned;
};

JewelPair JewelPairOf(const ScreenPart& row, int index) {
    return {row.Get<ItemIcon>(Format("empty_jewel{0}", index + 1)), row.Get<ItemIcon>(Format("jewel{0}", index + 1))};
}

// Takes it out of the list, from the last socket backwards. A rainbow jewel does not stand in for another shape here.
ItemIcon::Item GetJewelByShapeFromConditionJewelList(JewelConditions::Jewels& jewels, Jewel::JEWEL_SHAPE shape) {
    for (const QFJewelInstance*& jewel : jewels | std::views::reverse) {
        if (jewel && jewel->Shape() == shape)
            return std::const_pointer_cast<QFElementSO>(std::exchange(jewel, nullptr)->shared_from_this());
    }
    return nullptr;
}

void ShowJewel(ItemIcon& icon, const ItemIcon::Item& jewel, float size, bool withLevel) {
    if (!jewel) return;
    icon.SetItem(jewel);
    icon.MarkJewelLv(withLevel);
    icon.SetSize(size, size);
}

}  // namespace

int JewelConditions::Show(const ScreenPart& row, const QFUnitInstance& hero, const AwakenedSkill& skill) {
    const auto piece = static_cast<QFUnitInstance::EQUIPMENT_TYPE>(skill.condition_equip);
    return Show(row, hero.GetJewelList_by_EquipType_and_ConditionLV(piece, skill.condition_lv), skill);
}

int JewelConditions::Show(const ScreenPart& row, Jewels owned, const AwakenedSkill& skill) {
    const int count = std::min(static_cast<int>(skill.awakeningJewelCondition.size()), kJewelPairs);
    for (int index = 0; index < count; ++index) {
        const Jewel::JEWEL_SHAPE shape = skill.awakeningJewelCondition[index].shape;
        const JewelPair pair = JewelPairOf(row, index);
        ShowJewel(pair.required, QFJewelInstance::OfShape(shape, skill.condition_lv), 55, /*withLevel=*/true);
        ShowJewel(pair.owned, GetJewelByShapeFromConditionJewelList(owned, shape), 40, /*withLevel=*/false);
    }
    return count;
}

void JewelConditions::Clear(const ScreenPart& row) {
    for (int index = 0; index < kJewelPairs; ++index) {
        const JewelPair pair = JewelPairOf(row, index);
        pair.required.Clear();
        pair.owned.Clear();
    }
}

void JewelConditions::Release(const ScreenPart& row) {
    for (int index = 0; index < kJewelPairs; ++index) {
        const JewelPair pair = JewelPairOf(row, index);
        pair.required.ReleaseObject();
        pair.owned.ReleaseObject();
    }
}

}  // namespace gh
