#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class QFPetInstance;
class ScrollList;

// What a pet's popups tell of its relation: the heroes whom it is fond of, and a scrolling text on their skill.
namespace PetRelationView {

struct Icons {
    std::string_view path;  // With {0} for the number.
    int32_t firstNumber;
    float size;
};

// Without a pet all icons are hidden. The functions get a hero's kind.
void ShowHeroes(const ScreenPart& popup, const Icons& icons, const QFPetInstance* pet,
                const std::function<bool(int32_t)>& isLit, void (*onTap)(int32_t));
void ShowText(ScrollList& list, std::string_view rowTemplate, std::string_view text);

void OpenAccountOfKind(int32_t rscId);  // Of a hero at the first level.
void OpenHero(int32_t rscId);           // The player's best of that kind; without one, the same account.

}  // namespace PetRelationView
}  // namespace gh
