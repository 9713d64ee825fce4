#include "features/heroes/screens/sheet/HeroDisplay.h"

#include "battle/hero/ElementName.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

template <class Value>
struct PresentedStat {
    std::string_view row, gain, arrow;
    Value (BaseAbility::*value)() const;
};

constexpr PresentedStat<int32_t> kPresentedPoints[] = {
    {"06AbilityInfoText/01ATT", "atk", "01Arrow/03Att", &BaseAbility::ATK},
    {"06AbilityInfoText/02DEF", "def", "01Arrow/04DEF", &BaseAbility::DEF},
    {"06AbilityInfoText/03HP", "hp", "01Arrow/05Hp", &BaseAbility::FULL_HP},
    {"07SpecialAbilityInfoText/01Speed", "speed", "03Arrow/01Speed", &BaseAbility::ATB_SPEED},
};

constexpr PresentedStat<float> kPresentedRates[] = {
    {"07SpecialAbilityInfoText/02Critical", "critical", "03Arrow/02Critical", &BaseAbility::CRITICAL_RATE},
    {"07SpecialAbilityInfoText/03CriDamage", "cridmg", "03Arrow/03CriDamage", &BaseAbility::CRITICAL_BONUS_RATE},
    {"07SpecialAbilityInfoText/04Pierce", "pierce", "03Arrow/04Pierce", &BaseAbility::PENETRATE_RATE},
    {"07SpecialAbilityInfoText/05Hit", "hit", "03Arrow/05Hit", &BaseAbility::ACCURACY_RATE},
    {"07SpecialAbilityInfoText/06Dodge", "dodge", "03Arrow/06Dodge", &BaseAbility::DODGE_RATE},
};

}  // namespace

void HeroDisplay::Bind(GameObject& holder) {
    constexpr SkillReader::Layout kSkills{.rows = {"08NormalSkillIcon/SkillIcons", "09AwakenSkillIcon/SkillIcons", 118},
                                          .box = "11SkillInfoBox",
                                          .preview = "11SkillInfoBox/Button_SkillPreview",
                                          .page = {.jewels = {180, -120, -5}}};
    info_ = ObjectPart(holder.Get("HeroInfoUI"));
    arrows_ = ObjectPart(holder.Get("01EvolutionAni"));
    skills_.Bind(*info_.RootObj(), kSkills);
}

void HeroDisplay::Show(const std::shared_ptr<QFUnitInstance>& hero, const StatGains& gains) {
    info_.SetText("03Text_Star", UnitIcon::QualityStr(*hero, /*isBlessEffectOff=*/false));
    ShowClassIcon(info_.Get("02JobIcon"), hero->Row());
    Says::On(info_.Get("02JobIcon"), ElementName(hero->Row().attribute));
    info_.SetText("04Job_Name", UnitSys::CLASS_NAME(hero->Row()));
    info_.SetText("05BasicInfoText/01Level_Num", Format("{0}/{1}", hero->lv, hero->max_lv));
    info_.SetText("05BasicInfoText/02Transcend_Num",
                  Format("{0}/{1}", hero->TotalBreakOutAcitveCount(), hero->TotalBreakOutCount()));
    arrows_.SetActive("01Arrow/01Level", gains.contains("lv"));
    ShowStats(*hero, gains);
    skills_.Show(hero);
}

void HeroDisplay::ShowStats(const QFUnitInstance& hero, const StatGains& gains) const {
    const auto show = [&](const auto& stat, std::string_view format) {
        const std::string number = std::string(stat.row) + "_Num";
        const auto gain = gains.find(stat.gain);
        const bool hasGrown = gain != gains.end();
        info_.SetText(number, Format(format, (hero.ability.baseAbility.*stat.value)()));
        info_.SetText(number + "_Plus", hasGrown ? Format(std::string("+").append(format), gain->second) : "");
        arrows_.SetActive(stat.arrow, hasGrown);
    };
    for (const auto& stat : kPresentedPoints) show(stat, "{0}");
    for (const auto& stat : kPresentedRates) show(stat, "{0:F0}%");
}

void HeroDisplay::ShowClassIcon(const GameObject& icon, const Unit& row) {
    const std::string back = Format("TypeBack00{0}", row.attribute), sign = Format("TypeIcon00{0}", row.class_index);
    for (GameObject* picture : icon.Children()) picture->SetActive(picture->name == back || picture->name == sign);
}

}  // namespace gh
