#pragma once

#include <memory>

#include "features/heroes/screens/sheet/SkillBox.h"
#include "features/heroes/screens/sheet/SkillRows.h"

namespace gh {

// A short account of a hero on the style `.unit-info`: the portrait, the name, the class, and the skills with the box
// that explains a held one. The screen itself adds the three stats.
class HeroAccount {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    static void ShowHero(const ScreenPart& screen, const Hero& hero);
    // An awakened skill whose jewels the hero lacks is blacked out, unless all are to be open.
    void ShowSkills(const ScreenPart& screen, const Hero& hero, bool isAllOpen);

private:
    SkillRows skills_;
    SkillBox skillBox_;
};

}  // namespace gh
