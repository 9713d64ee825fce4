#pragma once

#include <map>
#include <memory>
#include <string>

#include "features/heroes/screens/sheet/SkillReader.h"

namespace gh {

struct Unit;

// What a step of growth has added to a hero: "lv", "atk", "def", "hp", "speed", "critical", "cridmg", "pierce", "hit"
// and "dodge". One that is not there has not grown.
using StatGains = std::map<std::string, float, std::less<>>;

// A hero on the screen that presents it, when it is new or has grown: its grade, class and level, its own nine stats
// with what they have gained, and its skills. The styles `.grown-stats` and `.grown-skills` bring its parts, but for
// the grade and the class:
//
//     Info                      row           display_.Bind(Get("Info"));
//       ()                      .grown-stats
//       HeroInfoUI/03Text_Star  text stars    display_.Show(hero, {{"atk", 12}});
//       ()                      .grown-skills
class HeroDisplay {
public:
    void Bind(GameObject& holder);  // Of "HeroInfoUI" and "01EvolutionAni".
    void Show(const std::shared_ptr<QFUnitInstance>& hero, const StatGains& gains = {});
    void Release() { skills_.Release(); }  // When the screen closes.

    // The sign of the hero's class on the colour of its element, on a `.class-icon`.
    static void ShowClassIcon(const GameObject& icon, const Unit& row);

private:
    void ShowStats(const QFUnitInstance& hero, const StatGains& gains) const;

    ObjectPart info_, arrows_;
    SkillReader skills_;
};

}  // namespace gh
