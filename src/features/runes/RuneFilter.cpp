#include "features/runes/RuneFilter.h"

#include <algorithm>
#include <string_view>

#include "features/runes/QFRuneInstance.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

constexpr std::string_view kNameKeys[] = {"",
                                          "Common_AttackPoint",
                                          "Common_IgnoreDefence",
                                          "Common_CriticalRate",
                                          "Common_AddCiriticalRate",
                                          "Common_CounterattackChance",
                                          "Common_BonusDamage",
                                          "Common_BonusAttack",
                                          "Common_SkillPower",
                                          "Common_DefencePoint",
                                          "Common_HelathPoint",
                                          "Common_HitRate",
                                          "Common_EvasionRate",
                                          "Common_DebuffResistance",
                                          "Common_DamageProtect",
                                          "Common_CoolTime",
                                          "Common_RemoveEffect",
                                          "Common_CopyEffect",
                                          "Common_DamageDecrease",
                                          "Common_EffectTime",
                                          "Common_HeathPointRecovery"};

}  // namespace

std::string RuneFilter::NameOf(RuneFilterEnum kind) {
    const auto index = static_cast<size_t>(kind);
    return index > 0 && index < std::size(kNameKeys) ? LocalizedText::Get(kNameKeys[index]) : "";
}

int32_t RuneFilter::CountMatches(std::span<const RuneFilterInfo> filters, FilterType type, const QFRuneInstance& rune) {
    return static_cast<int32_t>(std::ranges::count_if(filters, [&](const RuneFilterInfo& filter) {
        return rune.GetHaveOptionDetail(static_cast<int32_t>(type), static_cast<int32_t>(filter.category),
                                        static_cast<int32_t>(filter.id));
    }));
}

}  // namespace gh
