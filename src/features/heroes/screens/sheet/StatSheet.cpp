/*
 * Writes a hero's stats into the texts of a sheet, driven by three tables that join a text path to
 * the functions that read the value. The constructor writes the labels, and each Show method then
 * walks the tables and writes numbers beside them. Values come from three stages of the hero's
 * ability: its own, the total outside battle and the one in battle; a bonus is the difference of
 * two stages. TotalsOf and ShowChange share the order of the tables, through which a place in
 * Values finds its row. Every path goes through PathOf, so a template with odd names needs no
 * other code.
 */
#include "features/heroes/screens/sheet/StatSheet.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/SpriteText.h"
#include "ui/TextColors.h"

namespace gh {
namespace {

using Own = UnitAbility::Base;
using Total = UnitAbility::MiddleEnvironment;
using InBattle = UnitAbility::FinalEnvironment;

// One row of the sheet, with a reader for each of the three stages. The three return the same type
// so that they can be subtracted; only the reader with artifacts may differ, as for points, where
// it gives a finished string.
template <class Value, class WithArtifacts>
struct MainStat {
    std::string_view row, key;
    Value (Own::*own)() const;
    Value (Total::*total)() const;
    Value (InBattle::*inBattle)() const;
    WithArtifacts (Total::*withArtifacts)(const ArtifactInfo*) const = nullptr;  // None where they add nothing.
};

// A row that is read from the total alone, so it has no bonus text. Its format must begin with a
// plus, because PlainFormat cuts off the first character.
struct SpecialStat {
    std::string_view row, key;
    float (Total::*total)() const;
    std::string_view format = "+{0:F0}%";

    // "+{0:F0}%" becomes "{0:F0}%", so 12 is written as "12%" and not "+12%".
    std::string_view PlainFormat() const { return format.substr(1); }
};

// The order of the rows here and in the next two tables is the order of Values: points at 0 to 3,
// rates at 4 to 8, special stats at 9 to 15. A new row needs a larger Values, or TotalsOf writes
// past its end.
constexpr MainStat<int32_t, std::string> kPointStats[] = {
    {"00DefaultInfo/00ATK", "Common_AttackPoint", &Own::ATK_UI, &Total::ATK_UI, &InBattle::ATK,
     &Total::ATK_USER_ARTIFACT_UI},
    {"00DefaultInfo/01DEF", "Common_DefencePoint", &Own::DEF_UI, &Total::DEF_UI, &InBattle::DEF,
     &Total::DEF_USER_ARTIFACT_UI},
    {"00DefaultInfo/02HP", "Common_HelathPoint", &Own::FULL_HP_UI, &Total::FULL_HP_UI, &InBattle::FULL_HP,
     &Total::FULL_HP_USER_ARTIFACT_UI},
    {"00DefaultInfo/03Speed", "Common_AttackSpeed", &Own::ATB_SPEED, &Total::ATB_SPEED, &InBattle::ATB_SPEED,
     &Total::ATB_SPEED_USER_ARTIFACT_UI},
};

constexpr MainStat<float, float> kRateStats[] = {
    {"01SpecialInfo/00Critical", "Common_CriticalRate", &Own::CRITICAL_RATE, &Total::CRITICAL_RATE,
     &InBattle::CRITICAL_RATE},
    {"01SpecialInfo/01CRTDamage", "Common_AddCiriticalRate", &Own::CRITICAL_BONUS_RATE, &Total::CRITICAL_BONUS_RATE,
     &InBattle::CRITICAL_BONUS_RATE},
    {"01SpecialInfo/02Penetration", "Common_IgnoreDefence", &Own::PENETRATE_RATE, &Total::PENETRATE_RATE,
     &InBattle::PENETRATE_RATE, &Total::PENETRATE_RATE_USER_ARTIFACT_UI},
    {"01SpecialInfo/03Accuracy", "Common_HitRate", &Own::ACCURACY_RATE, &Total::ACCURACY_RATE, &InBattle::ACCURACY_RATE,
     &Total::ACCURACY_RATE_USER_ARTIFACT_UI},
    {"01SpecialInfo/04Evasion", "Common_EvasionRate", &Own::DODGE_RATE, &Total::DODGE_RATE, &InBattle::DODGE_RATE,
     &Total::DODGE_RATE_USER_ARTIFACT_UI},
};

constexpr SpecialStat kSpecialStats[] = {
    {"02SpecialInfo/00CriHitResistance", "Common_AvoidCritical", &Total::CRITICAL_EVASION_RATE},
    {"02SpecialInfo/01CDmgReductionRate", "Common_DecreaseCritical", &Total::CRITICAL_BONUS_REDUCTION_RATE},
    {"02SpecialInfo/02AttributeIntension", "Common_AttributeIntension", &Total::REINFORCE_ATTRIBUTE},
    {"02SpecialInfo/03HealingOverTurn", "Common_HealingOverTurn", &Total::TURN_HEAL, "+{0:F0}"},
    {"02SpecialInfo/04PenetrationResistance", "Common_PenetrationResistance", &Total::REDUCE_PENETRATE_RATE},
    {"02SpecialInfo/05CounterattackChance", "Common_CounterattackChance", &Total::COUNTER_RATE},
    {"02SpecialInfo/06DebuffResistance", "Common_DebuffResistance", &Total::DEBUFF_RESISTANCE},
};

// The point format names no number form, because it must take whole numbers as well as the strings
// that the artifact readers return.
constexpr std::string_view kPointFormat = "{0}", kRateFormat = "{0:F0}%";

constexpr Color enableNameColor{179 / 255.f, 150 / 255.f, 110 / 255.f, 1};
constexpr Color enableNumColor{10 / 255.f, 250 / 255.f, 50 / 255.f, 1};
constexpr Color kAbsentColor = Color::Gray();

constexpr Color upColor{0, 198 / 255.f, 1, 1}, downColor{1, 75 / 255.f, 72 / 255.f, 1},
    defaultColor{193 / 255.f, 188 / 255.f, 182 / 255.f, 1};

// A bonus of 30 gives "+30" and one of 0 gives an empty text, which also wipes what stood there.
// Below 0 the text starts with kTooLittle, and the minus comes from the number itself.
std::string BonusText(std::string_view format, auto bonus) {
    if (bonus == 0) return {};
    return std::string(bonus > 0 ? "+" : kTooLittle) + Format(format, bonus);
}

}  // namespace

// Only a view of oddPaths is kept. It is set before the body runs, so the labels already go to the
// odd paths.
StatSheet::StatSheet(GameObject& root, std::span<const OddPath> oddPaths) : root_(root), oddPaths_(oddPaths) {
    const auto label = [this](const auto& stats) {
        for (const auto& stat : stats) root_.SetTextById(PathOf(stat.row), stat.key);
    };
    label(kPointStats);
    label(kRateStats);
    label(kSpecialStats);
}

void StatSheet::ShowOwnAndBonus(const QFUnitInstance& hero) const {
    const Total& total = hero.ability.midEnvAbility;
    const auto show = [&](const auto& stat, std::string_view format, std::string_view bonusSuffix) {
        const auto own = (hero.ability.baseAbility.*stat.own)();
        root_.SetText(PathOf(stat.row, "_Num"), Format(format, own));
        // With 100 of its own and a total of 130, the hero shows "100" and beside it "+30".
        root_.SetText(PathOf(stat.row, bonusSuffix), BonusText(format, (total.*stat.total)() - own));
    };
    // The suffix of the bonus text differs by group: "_Num+" for points, "_Plus" for rates.
    for (const auto& stat : kPointStats) show(stat, kPointFormat, "_Num+");
    for (const auto& stat : kRateStats) show(stat, kRateFormat, "_Plus");
    for (const SpecialStat& stat : kSpecialStats) {
        const float value = (total.*stat.total)();
        ShowSpecial(stat.row, Format(stat.format, value), value != 0);
    }
}

void StatSheet::ShowBattleChange(const QFUnitInstance& hero) const {
    const UnitAbility& ability = hero.ability;
    const auto show = [&](const auto& stat, std::string_view format) {
        const auto before = (ability.midEnvAbility.*stat.total)();
        // The change is counted from the total outside battle, not from the hero's own value, so
        // what it carries is not counted again.
        root_.SetText(PathOf(stat.row, "_Buff"), BonusText(format, (ability.fEnvAbility.*stat.inBattle)() - before));
    };
    for (const auto& stat : kPointStats) show(stat, kPointFormat);
    for (const auto& stat : kRateStats) show(stat, kRateFormat);
}

void StatSheet::ShowTotals(const QFUnitInstance& hero, const ArtifactInfo* artifacts, SpecialForm form) const {
    const Total& total = hero.ability.midEnvAbility;
    const auto show = [&](const auto& stat, std::string_view format) {
        // The artifact reader is used only if artifacts were given and the row has such a reader.
        // Critical rate and critical damage have none and show the plain total either way.
        root_.SetText(PathOf(stat.row, "_Num"), artifacts && stat.withArtifacts
                                                    ? Format(format, (total.*stat.withArtifacts)(artifacts))
                                                    : Format(format, (total.*stat.total)()));
    };
    for (const auto& stat : kPointStats) show(stat, kPointFormat);
    for (const auto& stat : kRateStats) show(stat, kRateFormat);
    for (const SpecialStat& stat : kSpecialStats) {
        const float value = (total.*stat.total)();
        // Here a value must be above 0 to be lit, while ShowOwnAndBonus lights any value but 0.
        ShowSpecial(stat.row, Format(form == SpecialForm::Plain ? stat.PlainFormat() : stat.format, value), value > 0);
    }
}

// Takes a snapshot that holds no tie to the hero, so a caller can take one, change the hero, take
// another and hand both to ShowChange.
StatSheet::Values StatSheet::TotalsOf(const QFUnitInstance& hero) {
    const Total& total = hero.ability.midEnvAbility;
    Values values;
    auto next = values.begin();
    for (const auto& stat : kPointStats) *next++ = static_cast<float>((total.*stat.total)());
    for (const auto& stat : kRateStats) *next++ = (total.*stat.total)();
    for (const SpecialStat& stat : kSpecialStats) *next++ = (total.*stat.total)();
    return values;
}

void StatSheet::ShowChange(const Values& before, const Values& after) const {
    size_t index = 0;
    // Each call uses up one place of the arrays, so the loops below must run through the tables
    // just as TotalsOf does.
    const auto show = [&](std::string_view row, std::string_view format) {
        const float value = after[index], change = value - before[index];
        ++index;
        // An unchanged value gets its colour too, or it would keep the one from an earlier change.
        const Color color = change > 0 ? upColor : change < 0 ? downColor : defaultColor;
        const auto write = [&](const std::string& path, std::string_view text) {
            if (auto* label = root_.Find<SpriteText>(path)) label->color = color;
            root_.SetText(path, text);
        };
        write(PathOf(row, "_Num"), Format(format, value));
        // From 100 to 120 the value reads "120" and the margin "(+20)"; without a change the
        // margin is emptied, brackets and all.
        write(PathOf(row, "_Margin"), change == 0 ? "" : "(" + BonusText(format, change) + ")");
    };
    // Points arrive as floats in Values, so they need a format without decimals in place of
    // kPointFormat.
    for (const auto& stat : kPointStats) show(stat.row, "{0:F0}");
    for (const auto& stat : kRateStats) show(stat.row, kRateFormat);
    for (const SpecialStat& stat : kSpecialStats) show(stat.row, stat.PlainFormat());
}

// Label and number are dimmed together when the hero lacks the stat, and the number is written all
// the same.
void StatSheet::ShowSpecial(std::string_view row, std::string_view value, bool isPresent) const {
    const auto paint = [&](const std::string& path, Color color) {
        if (auto* text = root_.Find<SpriteText>(path)) text->color = isPresent ? color : kAbsentColor;
    };
    paint(PathOf(row), enableNameColor);
    paint(PathOf(row, "_Num"), enableNumColor);
    root_.SetText(PathOf(row, "_Num"), value);
}

// The whole path is compared, suffix included. A template that renames both "00DefaultInfo/00ATK"
// and "00DefaultInfo/00ATK_Num" therefore needs an entry for each.
std::string StatSheet::PathOf(std::string_view row, std::string_view suffix) const {
    const std::string usual = std::string(row).append(suffix);
    const auto odd = std::ranges::find(oddPaths_, usual, &OddPath::usual);
    return odd == oddPaths_.end() ? usual : std::string(odd->actual);
}

}  // namespace gh
