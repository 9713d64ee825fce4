#pragma once

#include <array>
#include <string_view>

// The clips that move a model as a whole. All models share them.
namespace gh::Strings::UnitActorAnis {

enum ANI { SUMMON, SUMMON_1, CASTING, CASTING_BOSS, CASTING_RETURN, CASTING_RETURN_BOSS, DAMAGE, CLEAR, MAX };

inline constexpr std::array<std::string_view, MAX> kClipNames = {
    "HeroSummon", "HeroSummon_x1",   "HeroCasting", "HeroCasting_Boss",
    "HeroReturn", "HeroReturn_Boss", "HeroDebuff",  "HeroClear",
};

constexpr std::string_view GetClipName(ANI index) {
    return kClipNames[index];
}

}  // namespace gh::Strings::UnitActorAnis
