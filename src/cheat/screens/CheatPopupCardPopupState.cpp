/*
 * Lets a developer pick a skill, a hero and three stats from lists. The choices live in the
 * selection of the lists, as the class has no fields of its own. The skill changes only through
 * SelectSkill, which fills the hero list anew with those whom HeroesFor allows, so that no barred
 * hero stays selected. The make button is closed with a message, so the choices are not sent.
 */
#include "cheat/screens/CheatPopupCardPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "cheat/CheatStepper.h"
#include "data/schema/CardRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "features/equipment/EquipmentOption.h"
#include "features/heroes/UnitIcon.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

const PopupClass<CheatPopupCardPopupState> registered("Cheat/Popup_CheatCard");

using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;

constexpr std::string_view kSkills = "Popup/SKILL/Canvas/Background/Mask/ScrollList",
                           kHeroes = "Popup/UNIT/Canvas/Background/Mask/ScrollList",
                           kChooseButton = "Reward/ItemObj/Make";

// Shared by the skill and hero rows, whose objects have the same names. The icon takes the size
// that the sprite already has.
void ShowCardPart(const ScreenPart& row, int32_t id, std::string_view name, ZORIconCreater::Types atlases,
                  int32_t imgId) {
    auto& picture = row.Get<Sprite>("Reward/ItemObj");
    ZORIconCreater::SetForcedZORArrayIcon(atlases, &picture.Object(), imgId, picture.width, picture.height);
    row.SetText("Reward/ItemObj/Name", name);
    row.SetText("Reward/ItemObj/RSC", std::to_string(id));
}

struct CheatCardSkillItem : ScreenComponent<> {
    void Show(int32_t id) {
        // An id without a row in the table leaves the item untouched.
        if (const AwakenedSkill* skill = AwakenedSkillSys::GetRSC(id))
            ShowCardPart(*this, id, skill->field_name, SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, skill->icon_id);
    }
};

struct CheatCardUnitItem : ScreenComponent<> {
    void Show(int32_t id) {
        if (const Unit* hero = UnitSys::GetRSC(id))
            ShowCardPart(*this, id, hero->field_name, UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, hero->img_id);
    }
};

struct CheatCardStat : ScreenComponent<> {
    void Show(OptionType type) {
        const std::string name =
            type == OptionType::NONE ? "NONE" : LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(type));
        // The sign tells the two sorts of a stat apart: a percentage ends in %, and anything else
        // in +.
        SetText("Reward/ItemObj/Make/Name", name + (EquipmentOption::IsOptionTypePercent(type) ? "%" : "+"));
    }
};

std::vector<OptionType> AllStats() {
    std::vector<OptionType> all;
    // Goes by number from 0 to DEBUFF_RESISTANCE, which needs enum values without gaps up to
    // there. Values beyond it, like the two skill rates, have to be added by hand.
    for (int32_t type = 0; type <= static_cast<int32_t>(OptionType::DEBUFF_RESISTANCE); ++type)
        all.push_back(OptionType{type});
    all.insert(all.end(), {OptionType::EXTRA_SKILL_1_RATE, OptionType::EXTRA_SKILL_2_RATE});
    return all;
}

// Whom card tickets can yield, each once.
std::vector<int32_t> HeroesFor(int32_t skillId) {
    // The skill has to be a key of this table, as those that Start lists are.
    const auto& barred = Game::RSC().card_awakend_skill_info->tDic.At(skillId).block_unit_rsc_ids;
    std::vector<int32_t> heroes;
    for (const auto& [ticket, row] : Game::RSC().card_ticket_info->tDic) {
        for (const int32_t hero : row.unit_rsc_ids) {
            // With tickets for heroes 1, 2 and 2, 3 and a skill that bars 3, the result is 1, 2,
            // in the order of the tickets.
            if (std::ranges::count(heroes, hero) == 0 && std::ranges::count(barred, hero) == 0) heroes.push_back(hero);
        }
    }
    return heroes;
}

}  // namespace

void CheatPopupCardPopupState::Start() {
    std::vector<int32_t> skills;
    for (const auto& [id, row] : Game::RSC().card_awakend_skill_info->tDic) skills.push_back(id);
    Records<CheatCardSkillItem>(kSkills).OnTap(kChooseButton, [this](int32_t skill) { SelectSkill(skill); });
    Records<CheatCardSkillItem>(kSkills).Show(skills);
    auto& heroes = Records<CheatCardUnitItem>(kHeroes);
    // The handler holds the list by reference and is bound once; SelectSkill later changes only
    // the rows.
    heroes.OnTap(kChooseButton, [&heroes](int32_t hero) { heroes.Select(hero); });
    // This also fills the hero list, which gets no rows here if there is no skill.
    if (!skills.empty()) SelectSkill(skills.front());

    // The three panels are set up alike and don't know of each other, so the same stat can be
    // chosen in more than one.
    for (int number = 1; number <= 3; ++number) {
        const std::string panel = Format("Popup/STAT{0}", number);
        auto& stats = Records<CheatCardStat>(panel + "/Canvas/Background/Mask/ScrollList");
        stats.OnTap(kChooseButton, [&stats](OptionType type) { stats.Select(type); });
        stats.Show(AllStats());
        stats.Select(OptionType::NONE);
        Get(panel + "/StatUp").GetOrAddComponent<CheatStepper>().Init(1);
    }
    CloseFor("Popup/Make", "The server takes no request for such a card.");
}

// Another skill bars other heroes, so the choice of the hero begins anew.
void CheatPopupCardPopupState::SelectSkill(int32_t skillId) {
    auto& skills = Records<CheatCardSkillItem>(kSkills);
    // A tap on the skill already chosen ends here and so keeps the chosen hero.
    if (skills.Selected() == skillId) return;
    skills.Select(skillId);
    const std::vector<int32_t> allowed = HeroesFor(skillId);
    auto& heroes = Records<CheatCardUnitItem>(kHeroes);
    heroes.Show(allowed);
    // If the skill leaves no hero, the selection is emptied, so that it can't stay on one from the
    // skill before.
    heroes.Select(allowed.empty() ? std::nullopt : std::optional(allowed.front()));
    if (!allowed.empty()) heroes.ScrollTo(allowed.front());
}

}  // namespace gh
