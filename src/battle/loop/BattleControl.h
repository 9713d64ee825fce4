#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace gh {

// Switches and tuning values for developers, set on an object of the common scene. Only `screen_clear` has an effect:
// the battle takes its values from the static data.
class BattleControl : public Component {
public:
    static BattleControl* Instance();  // None while no scene has one.

    bool screen_clear = false;  // Hides the developer displays.

    bool openAwakenedSkill = false, openAdvanceSkill = false, playerSetting = false, cheatPartyGodUnit = false;
    bool unlock_fullAuto = false, speedx5 = false, speedx20 = false;
    int32_t bossraid_day = 7, petBuffSkillRscId = 0;

    bool awakenedConditionRandom100Percent = false, repeat100 = false, addtionRepeat100 = false;
    bool damage_1 = false, atk_100double = false, critical = false, cure_critical = false;
    bool not_die_hero = false, not_die_enemy = false, debuff_hero = false, debuff_enemy = false;
    int32_t debuff_duration = 99;
    float debuff_resistance = 0, aiResurrectValue1 = 0.49f, aiRresurrectValue2 = 4;

    bool use_effect_check = false, teamBuff_view = false, jump_use_check = false, move_gap_use_check = false;
    float global_delay_time = 12, jump_move_time_delay = 1.5f, damage_time_delay = 0.1f;
    int32_t move_gap = 110;

    bool b_dev_sound = false, b_dev_network_fail = false, b_StartBattleLogOn = false;
    int32_t n_network_delay = 0;

    void Fields(FieldList& field) override;
};

}  // namespace gh
