#include "battle/loop/BattleControl.h"

#include "engine/scene/FieldList.h"
#include "engine/scene/SceneSingleton.h"

namespace gh {

namespace {

const TemplateComponent<BattleControl> registered("BattleControl");

}  // namespace

BattleControl* BattleControl::Instance() {
    return SceneSingleton<BattleControl>();
}

void BattleControl::Fields(FieldList& field) {
    Component::Fields(field);
    field("screen_clear", screen_clear);
    field("openAwakenedSkill", openAwakenedSkill);
    field("openAdvanceSkill", openAdvanceSkill);
    field("playerSetting", playerSetting);
    field("cheatPartyGodUnit", cheatPartyGodUnit);
    field("unlock_fullAuto", unlock_fullAuto);
    field("speedx5", speedx5);
    field("speedx20", speedx20);
    field("bossraid_day", bossraid_day);
    field("petBuffSkillRscId", petBuffSkillRscId);
    field("awakenedConditionRandom100Percent", awakenedConditionRandom100Percent);
    field("repeat100", repeat100);
    field("addtionRepeat100", addtionRepeat100);
    field("damage_1", damage_1);
    field("atk_100double", atk_100double);
    field("critical", critical);
    field("cure_critical", cure_critical);
    field("not_die_hero", not_die_hero);
    field("not_die_enemy", not_die_enemy);
    field("debuff_hero", debuff_hero);
    field("debuff_enemy", debuff_enemy);
    field("debuff_duration", debuff_duration);
    field("debuff_resistance", debuff_resistance);
    field("aiResurrectValue1", aiResurrectValue1);
    field("aiRresurrectValue2", aiRresurrectValue2);
    field("use_effect_check", use_effect_check);
    field("teamBuff_view", teamBuff_view);
    field("jump_use_check", jump_use_check);
    field("move_gap_use_check", move_gap_use_check);
    field("global_delay_time", global_delay_time);
    field("jump_move_time_delay", jump_move_time_delay);
    field("damage_time_delay", damage_time_delay);
    field("move_gap", move_gap);
    field("b_dev_sound", b_dev_sound);
    field("b_dev_network_fail", b_dev_network_fail);
    field("b_StartBattleLogOn", b_StartBattleLogOn);
    field("n_network_delay", n_network_delay);
}

}  // namespace gh
