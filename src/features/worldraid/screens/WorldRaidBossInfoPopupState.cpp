#include "features/worldraid/screens/WorldRaidBossInfoPopupState.h"

#include <algorithm>
#include <memory>
#include <variant>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "data/schema/SkillRows.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/SimplePartySlot.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<WorldRaidBossInfoPopupState> registered("WorldRaid/Popup_WorldRaidBossInfo");

using BossGroup = std::vector<std::shared_ptr<QFUnitInstance>>;
using BossSkill = std::variant<const ActiveSkill*, const AwakenedSkill*>;

BossGroup EnemiesOf(int32_t group) {
    BossGroup enemies;
    for (const int32_t id : *Game::RSC().world_raid_unit_group->dic.Find(group)) {
        SimplePartySlot slot{.unit_rsc_id = id};
        slot.CreateUnit();
        if (slot.unit && slot.unit->RSC()) enemies.push_back(std::move(slot.unit));
    }
    return enemies;
}

// Each once: first what they do, then what awakens in them.
std::vector<BossSkill> SkillsOf(const BossGroup& enemies) {
    std::vector<BossSkill> skills;
    const auto add = [&](const auto* skill) {
        if (skill && std::ranges::count(skills, BossSkill(skill)) == 0) skills.emplace_back(skill);
    };
    for (const auto& enemy : enemies) {
        add(enemy->GetRealNormalSkill());
        for (int32_t index = 0; index < enemy->RealActiveSkillCount(); ++index)
            add(enemy->GetRealActiveSkill(index, /*bSetCoolTime=*/true));
    }
    for (const auto& enemy : enemies) {
        for (int32_t index = 0; index < enemy->AwakenedSkillCount(); ++index) add(enemy->GetRealAwakendSkill(index));
    }
    return skills;
}

struct BossTab : ScreenComponent<> {
    void Show(int32_t group) {
        const BossGroup enemies = EnemiesOf(group);
        SetText("UnitName", enemies.empty() ? "" : enemies.front()->Row().field_name);
    }
};

struct WorldRaidBossInfoListItem : ScreenComponent<> {
    void Show(const BossSkill& skill) {
        constexpr float kIconSize = 84;
        auto& icon = Get("01SkillIcon").GetOrAddComponent<SkillIcon>();
        std::visit(
            [&](const auto* row) {
                icon.SetSkill(row, nullptr);
                SetText("02SkillInfo/Text_SkillName", row->field_name);
                SetText("02SkillInfo/Text_SkillInfo", row->field_comment);
            },
            skill);
        icon.SetSize(kIconSize, kIconSize);
    }
};

}  // namespace

void WorldRaidBossInfoPopupState::Start() {
    std::vector<int32_t> groups;
    for (const auto& [group, enemies] : Game::RSC().world_raid_unit_group->dic) groups.push_back(group);
    auto& tabs = Records<BossTab>("03TabButtonGroup");
    tabs.OnTap("", [this](int32_t group) { SetUI(group); });
    tabs.Show(groups);
    if (!groups.empty()) SetUI(groups.front());
}

void WorldRaidBossInfoPopupState::SetUI(int32_t group) const {
    auto& tabs = Records<BossTab>("03TabButtonGroup");
    if (tabs.Selected() == group) return;
    tabs.Select(group);
    const BossGroup enemies = EnemiesOf(group);
    auto& icon = Get<UnitIcon>("02Info/02BossInfo/BossIcon");
    icon.SetUnit(enemies.empty() ? nullptr : enemies.front());
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
    SetTextById("02Info/02BossInfo/Text", Format("WorldRaidBossInfoPopupState_BossInfo_Group_{0}", group));
    auto& skills = Records<WorldRaidBossInfoListItem>("02Info/03SkillScrollList");
    skills.Show(SkillsOf(enemies));
    skills.View().SetScrollPosition2(0);
}

}  // namespace gh
