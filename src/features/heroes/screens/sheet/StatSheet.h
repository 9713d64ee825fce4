#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class ArtifactInfo;
class QFUnitInstance;

// The sixteen stats of a hero outside battle: four in points, five rates, and seven special ones that are dimmed while
// the hero lacks them. Each is a label "00DefaultInfo/00ATK" with its value "00DefaultInfo/00ATK_Num" beside it.
class StatSheet {
public:
    // A text that a template names otherwise than the others do.
    struct OddPath {
        std::string_view usual, actual;
    };

    StatSheet() = default;
    StatSheet(GameObject& root, std::span<const OddPath> oddPaths);  // Writes the labels. The paths must outlive it.

    // The hero's own values, and in a third text what all that it carries adds.
    void ShowOwnAndBonus(const QFUnitInstance& hero) const;
    // In a fourth text, "_Buff", what the battle adds to the points and rates.
    void ShowBattleChange(const QFUnitInstance& hero) const;
    // Both in one. Given artifacts count in place of the player's.
    enum class SpecialForm { WithPlus, Plain };
    void ShowTotals(const QFUnitInstance& hero, const ArtifactInfo* artifacts,
                    SpecialForm form = SpecialForm::WithPlus) const;

    // What a change would do: the values after it, and in a third text, "_Margin", what that adds or takes.
    using Values = std::array<float, 16>;
    static Values TotalsOf(const QFUnitInstance& hero);
    void ShowChange(const Values& before, const Values& after) const;

private:
    std::string PathOf(std::string_view row, std::string_view suffix = {}) const;
    void ShowSpecial(std::string_view row, std::string_view value, bool isPresent) const;

    ObjectPart root_;
    std::span<const OddPath> oddPaths_;
};

}  // namespace gh
