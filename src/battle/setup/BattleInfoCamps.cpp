// The layout file. After its header, a line is SHAPE|SIDE|PART|AXIS and then one number for each kind of battle.

#include <charconv>

#include "app/ContentsManager.h"
#include "battle/setup/BattleInfo.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Strings.h"

namespace gh {

namespace {

constexpr size_t kSelectorCells = 4;

// An empty cell chooses the first, and an unknown text the last.
auto& LayoutsOfShape(BattleInfo::CampInfo& info, std::string_view shape) {
    if (shape.empty() || shape == "3:2") return info._3x2;
    if (shape == "4:3") return info._4x3;
    return shape == "16:9" ? info._16x9 : info._2x1;
}

// Both selectors are matched exactly, so a side written as "Hero" lands on the enemy's half and a
// part written as "Unit" on the pet.
Vector3& PlaceOfPart(BattleInfo::CampPos& layout, std::string_view side, std::string_view part) {
    const bool isHero = side.empty() || side == "hero";
    if (part.empty() || part == "camp") return isHero ? layout.hero_camp : layout.enemy_camp;
    if (part == "unit") return isHero ? layout.hero_unit : layout.enemy_unit;
    return isHero ? layout.hero_pet : layout.enemy_pet;
}

// Unlike the other selectors, an unknown axis falls back to the first one, x, and so does an empty
// cell.
float& AlongAxis(Vector3& place, std::string_view axis) {
    if (axis == "y" || axis == "2") return place.y;
    return axis == "z" || axis == "3" ? place.z : place.x;
}

// The whole cell must be a number that fits: "12" and "+12" give 12, while "1.5", "+-3", an empty
// cell and a number beyond 32 bits give 0. The plus is taken off first because from_chars refuses
// it.
int32_t WholeNumberOrZero(std::string_view cell) {
    cell = Strings::Trim(cell);
    if (cell.starts_with('+') && !cell.starts_with("+-")) cell.remove_prefix(1);
    int32_t number = 0;
    const char* end = cell.data() + cell.size();
    return std::from_chars(cell.data(), end, number).ptr == end ? number : 0;
}

void ReadLayoutRow(BattleInfo::CampInfo& info, const std::vector<std::string>& cells) {
    if (cells.size() <= kSelectorCells) return;
    auto& layouts = LayoutsOfShape(info, cells[0]);
    // A row of 6 cells sets kinds 0 and 1 and leaves the other nine as they are; numbers after the
    // eleventh are ignored. The return above keeps the subtraction from wrapping.
    for (size_t kind = 0; kind < std::min(layouts.size(), cells.size() - kSelectorCells); ++kind) {
        const std::string& value = cells[kSelectorCells + kind];
        // An empty cell keeps the earlier value, whereas text that is no number overwrites it with
        // 0.
        if (value.empty()) continue;
        AlongAxis(PlaceOfPart(layouts[kind], cells[1], cells[2]), cells[3]) =
            static_cast<float>(WholeNumberOrZero(value));
    }
}

}  // namespace

void BattleInfo::CampInfo::Read(std::string_view text) {
    const std::vector<std::string> lines = Strings::Lines(text);
    for (size_t row = 1; row < lines.size(); ++row) ReadLayoutRow(*this, Strings::Split(lines[row], '|'));
}

void BattleInfo::ParserCampData() {
    const auto file = ContentsManager::Load<TextAsset>("GameData/battle_camp");
    if (!file) throw NullReferenceError("the battle's layout file is missing");
    campInfo.Read(file->Text());
    ContentsManager::UnloadAsset(file);
}

}  // namespace gh
