#include "SquadDesigner.h"

#include "app/Game.h"
#include "battle/loop/BattleKind.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "data/schema/RuneRows.h"
#include "features/pets/QFPetDB.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"

namespace gh {
namespace {

using Purpose = Unit::PurposeType;

// The sample's boss of a kind of battle, and the waves in which it stands.
struct Lair {
    DUNGEON_CATEGORY category;
    int32_t boss;
    int waves, firstWaveOfBoss;
};

constexpr Lair kLairs[] = {
    {DUNGEON_CATEGORY::WORLD_BOSS, 20102, 3, 0}, {DUNGEON_CATEGORY::RUNE, 20103, 1, 0},
    {DUNGEON_CATEGORY::PET, 20104, 2, 0},        {DUNGEON_CATEGORY::GOD_EQUIPMENT, 20105, 2, 1},
    {DUNGEON_CATEGORY::ADVANCE, 20106, 2, 1},    {DUNGEON_CATEGORY::WORLD_RAID, 20107, 2, 0},
    {DUNGEON_CATEGORY::SKY_CASTLE, 20101, 1, 0},
};

}  // namespace

Fighters SquadDesigner::Heroes() {
    Fighters heroes = Squad(Purpose::HERO_NORMAL, true);
    for (Fighter& hero : heroes) hero.hp += hero.hp / 2;  // They have several waves to last.
    return heroes;
}

std::vector<Fighters> SquadDesigner::Waves(DUNGEON_CATEGORY category) {
    const BattleKind& kind = BattleKind::Of(category);
    const Lair* lair = std::ranges::find(kLairs, category, &Lair::category);
    const bool hasBoss = lair != std::end(kLairs);

    std::vector<Fighters> waves(hasBoss ? lair->waves : kind.IsArena() ? 1 : kind.IsGuild() ? 3 : dice_.Between(1, 3));
    for (int wave = 0; wave < std::ssize(waves); ++wave) {
        const Purpose purpose = kind.IsAgainstPlayer() ? Purpose::HERO_NORMAL : Purpose::ENEMY_NORMAL;
        if (!hasBoss || wave < lair->firstWaveOfBoss) {
            waves[wave] = Squad(purpose, wave == 0);
            if (category == DUNGEON_CATEGORY::NORMAL && dice_.OneIn(4)) waves[wave][0].bonusTurns = dice_.Between(1, 5);
            continue;
        }
        // Whoever stands by a boss that ends its wave goes with it.
        const bool areMinions = kind.IsScored() || category == DUNGEON_CATEGORY::PET;
        waves[wave] = Squad(areMinions ? Purpose::SUMMON : purpose, wave == 0, BattleSquad::kCenterIndex);
        waves[wave].push_back(Boss(lair->boss));
    }
    return waves;
}

Fighters SquadDesigner::Squad(Purpose purpose, bool featured, int takenPlace) {
    std::vector<int> places{0, 1, 2, 3, 4, 5, 6, 7, 8};
    std::erase(places, takenPlace);
    const int most = purpose == Purpose::ENEMY_NORMAL && dice_.OneIn(8) ? static_cast<int>(places.size()) : 5;

    Fighters squad;
    for (int count = dice_.Between(featured ? 2 : 1, most); count > 0; --count) {
        const int place = dice_.Pick(places);
        std::erase(places, place);
        squad.push_back(FighterOf(skills_.Body(purpose), place));
    }
    if (featured) Feature(squad);
    if (dice_.OneIn(20)) {  // More buffs than a unit can hold.
        for (int count = 0; count < 24; ++count)
            squad[count % squad.size()].row.awakened_skill_id_list.push_back(skills_.BuffingEverybody());
    }
    return squad;
}

void SquadDesigner::Feature(Fighters& squad) {
    Unit &first = squad[0].row, &second = squad[1].row;
    const Lore::Lasting lasting = InTurn(Lore::LastingPatterns(), seed_);
    first.active_skill_id_list = {skills_.SkillWithPattern(InTurn(Lore::ActivePatterns(), seed_)), skills_.AnySkill()};
    second.active_skill_id_list = {skills_.SkillWithTarget(InTurn(Lore::Targets(), seed_)),
                                   lasting.mayBeBuff ? skills_.SkillWithBuff(lasting) : skills_.AnySkill()};

    first.awakened_skill_id_list = {skills_.Triggered(InTurn(Lore::TriggeredTimings(), seed_), {}),
                                    skills_.Reacting(InTurn(Lore::Reactions(), seed_))};
    second.awakened_skill_id_list = {skills_.Triggered(Lore::Timing::DEFENCE_AFTER, InTurn(Lore::Conditions(), seed_)),
                                     lasting.mayBeAwakened ? skills_.Passive(lasting) : skills_.AnyAwakened()};
}

Fighter SquadDesigner::FighterOf(Unit row, int place) {
    for (int count = dice_.Pick({0, 1, 2, 2, 2, 3}); count > 0; --count)
        row.active_skill_id_list.push_back(skills_.AnySkill());
    for (int count = dice_.Between(0, 3); count > 0; --count)
        row.awakened_skill_id_list.push_back(skills_.AnyAwakened());
    return {.hp = row.hp_lv1, .atk = row.atk_lv1, .def = row.def_lv1, .speed = row.speed, .place = place, .row = row};
}

Fighter SquadDesigner::Boss(int32_t sampleId) {
    const Unit& sample = Game::RSC().unit->dic.At(sampleId);
    Unit row = skills_.Body(sample.Purpose());
    row.img_id = sample.img_id;
    row.hp_lv1 *= 2;
    row.active_skill_id_list = {skills_.AnySkill()};
    row.hidden_awakened_skill_id_list = sample.hidden_awakened_skill_id_list;
    Fighter boss = FighterOf(row, BattleSquad::kCenterIndex);
    boss.size = UnitSize::BOSS;
    return boss;
}

void SquadDesigner::Equip(QFUnitInstance& hero) {
    const Unit& row = hero.Row();
    for (int32_t order = 0; order < std::min(row.GetActiveSkillCount(), 2); ++order) {
        if (!dice_.OneIn(4)) continue;
        skills_.Enhance(row.active_skill_id_list[order], order);
        hero.enhancedActiveSkill.SetValue(order, dice_.Between(30, 100));
    }
    if (!row.awakened_skill_id_list.empty() && dice_.OneIn(4)) {
        const int32_t own = dice_.Pick(row.awakened_skill_id_list);
        if (!Game::RSC().summon->tDic.ContainsKey(own))
            hero.legendAwakenSkillList.push_back(AwakenedSkillSys::GetRSC(skills_.UpgradeOf(own)));
    }
    if (dice_.OneIn(3)) hero.equipedRuneList.push_back(AnyRune());
}

std::shared_ptr<QFRuneInstance> SquadDesigner::AnyRune() {
    const int32_t skill = skills_.AnyAwakened();
    Game::RSC().rune_option->dic.Set(skill, {.option_id = skill, .skill_id_list_by_lv = {skill}});
    const auto rune = std::make_shared<QFRuneInstance>();
    rune->blessing_id = skill;
    rune->blessing_lv = 1;
    return rune;
}

int64_t SquadDesigner::AddPet(QFPetDB& pets, const QFUnitInstance& friendOfPet) {
    const Lore::Timing timing = dice_.Pick({Lore::Timing::BATTLE_START, Lore::Timing::WAVE_START});
    AwakenedSkill& skill =
        Game::RSC().awakened_skill->dic.At(dice_.OneIn(2) ? skills_.Triggered(timing, {}) : skills_.AnyAwakened());
    if (dice_.OneIn(4)) skill.range = static_cast<int32_t>(AwakenedSkill::RANGE_TYPE::WHOLE_OPPONENT);

    Pet row = Game::RSC().pet_info->dic.At(dice_.Between(30001, 30004));
    row.pet_rsc_id = skill.awakened_skill_rsc_id;
    row.relation_skill_lv.assign(row.relation_skill_lv.size(), skill.awakened_skill_rsc_id);
    row.relation_unit_rsc_id = {friendOfPet.rsc_id};

    const auto pet = std::make_shared<QFPetInstance>();
    pet->id = pet->rsc_id = Game::RSC().pet_info->dic.Set(row.pet_rsc_id, row).pet_rsc_id;
    pets.SetQFPetInstanceToQFPetInstance(pet);
    pets.SetOwnPetAbility();
    return pet->id;
}

}  // namespace gh
