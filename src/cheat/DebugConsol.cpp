/*
 * Polls the battle once a frame and writes its actions as coloured lines into a scroll list. When
 * a current log appears, LateUpdate prints a header, the skill and the attacker's state; while it
 * lasts, the targets are remembered; once it is gone, their state after the action and a footer
 * follow. Lines run through LogColor, which drops them unless IsOpen, and then AddString, which
 * appends a row and removes the oldest beyond the limit.
 */
#include "cheat/DebugConsol.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilColor.h"
#include "core/UtilScene.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

const TemplateComponent<DebugConsol> registered("DebugConsol");

constexpr std::string_view kList = "BattleLog";
constexpr int kMostLines = 1000;  // The oldest make way, so that a long battle does not slow down.

constexpr Color kWhite{1, 1, 1, 1}, kHeroSide{0, 0.8f, 1, 1}, kEnemySide{1, 0.2f, 1, 1};

// Indexed by the unit's attribute; PrintUnitState checks the range.
constexpr std::string_view kAttributes[] = {"", "FIRE", "WATER", "WOOD", "LIGHT", "DARK"};

// Searched rather than indexed, as the numbers jump from 20 to 94.
constexpr std::pair<int32_t, std::string_view> kPatternTypes[] = {
    {1, "ATTACK"},   {2, "HEAL"},      {3, "DISPEL"},  {4, "CONSUME"},   {5, "ASSIGN"},    {6, "REVIVAL"},
    {7, "BOOST"},    {8, "WEAKEN"},    {9, "IMMUNE"},  {10, "REGEN"},    {11, "PROTECT"},  {12, "STUN"},
    {13, "CONFUSE"}, {14, "SILENCE"},  {15, "SLEEP"},  {16, "BLEED"},    {17, "POISON"},   {18, "BURN"},
    {19, "FREEZE"},  {20, "DESTRUCT"}, {94, "GROGGY"}, {95, "CONT_DMG"}, {96, "CONT_ALL"}, {97, "SUMMON"},
    {98, "BUFF"},    {99, "DEBUFF"}};

std::string_view TypeOf(const Pattern* pattern) {
    for (const auto& [type, name] : kPatternTypes) {
        // A null pattern matches nothing and ends in an empty text, like a type that the table
        // lacks.
        if (pattern && pattern->pattern_type == type) return name;
    }
    return {};
}

Color ColorOf(const BattleSquadSlot& slot) {
    return slot.IsHeroSide() ? kHeroSide : kEnemySide;
}

// A stat outside battle, and what the battle makes of it.
template <class Value>
std::string StatText(std::string_view name, const UnitAbility& ability, Value (MiddleAbility::*outside)() const,
                     Value (FinalAbility::*inBattle)() const) {
    const Value before = (ability.midEnvAbility.*outside)();
    const Value now = (ability.fEnvAbility.*inBattle)();
    // 100 outside and 130 now give 100+30. A weakened stat has a negative second part: 80 now
    // gives 100+-20.
    return Format("{0}: {1}+{2}", name, before, now - before);
}

// The ids of the slot's buffs or debuffs, with their places among all of them.
std::string BuffText(std::string_view title, const BattleSquadSlot& slot, Buff::BUFF_TYPE type, std::string_view form) {
    std::string text;
    for (size_t i = 0; i < slot.buffDish.buffs.size(); ++i) {
        const Buff* row = slot.buffDish.buffs[i]->RSC();
        // The place counts buffs and debuffs together: with a debuff in second place, the buffs
        // around it are numbered 1 and 3.
        if (row && row->BuffType() == type) text += Format(form, i + 1, row->buff_rsc_id);
    }
    return std::string(title) + (text.empty() ? "NO" : text);
}

}  // namespace

bool DebugConsol::IsOpen() {
    return Game::DebugBattleLogOn && !Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE);
}

void DebugConsol::Init() {
    actionCount = 0;
}

// --- Watching the battle

void DebugConsol::LateUpdate() {
    // The list follows the switch alone, so it stays in view during a skill preview, when nothing
    // is written.
    SetActive(kList, Game::DebugBattleLogOn);
    const Battle* battle = Battle::Instance();
    if (!battle || !IsOpen()) return;
    const BattleLog* action = battle->logManager.GetCurLog();
    // Keeps the printing apart from the battle's random numbers. What is added to the trace
    // belongs in here too.
    Random::Aside([&] {
        // exchange sets the flag and answers the old one, so the block runs only in the first
        // frame of an action. Because of the &&, the flag is not touched while there is no action.
        if (action && !std::exchange(isInAction_, true)) {
            LogStart();
            if (action->attack_slot && action->skill) PrintSkillAction(*action->attack_slot, *action->skill);
            if (action->attack_slot) PrintUnitState(*action->attack_slot);
        }
        // Taken anew in each frame of the action, because at its end there is no log left to ask.
        if (action) targets_ = action->targetSet.TargetSlots();
        if (!action && std::exchange(isInAction_, false)) {
            for (const BattleSquadSlot* target : targets_) PrintUnitState(*target);
            LogEnd();
        }
    });
}

// --- Lines

void DebugConsol::LogStart() {
    if (!IsOpen()) return;
    // Comes after the test, so an action that is not written takes no number.
    ++actionCount;
    Log(Format("---------- action start [{0}]----------", actionCount));
}

void DebugConsol::LogEnd() {
    Log(Format("---------- action End [{0}]----------", actionCount));
}

void DebugConsol::Log(std::string_view text) {
    LogColor(text, kWhite);
}

void DebugConsol::LogColor(std::string_view text, Color color) {
    // This test is the gate for Log as well; AddString writes without asking.
    if (IsOpen()) AddString(Util::GetColorTag(color).append(text));
}

void DebugConsol::AddString(std::string_view text) {
    auto& history = Get<ScrollList>(kList);
    const auto row = ContentsManager::Load<Template>("Prefabs/DebugConsolLog");
    ListItem* item = history.AppendNew(row.get());
    if (!item) return;
    Util::SetLayer_ChildrenObjects(item->Object(), Object().layer);
    ObjectPart(item->Object()).SetText("Message", text);
    item->Rescan();
    while (history.Count() > kMostLines) history.RemoveAt(0, RemovedRow::Destroy);
    // By now the text is set and the rows beyond the limit are gone, so scrolling to 1, the end,
    // brings the new line into view.
    history.LayOut();
    history.SetScrollPosition(1);
}

void DebugConsol::PrintUnitState(const BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    const Unit* row = slot.UnitRSC();
    if (!IsOpen() || !unit || !row) return;
    const auto print = [this, color = ColorOf(slot)](std::string_view text) { LogColor(text, color); };
    // A negative attribute becomes a huge size_t, so the one comparison below catches it as well
    // as a value past the table.
    const auto attribute = static_cast<size_t>(row->attribute);
    const UnitAbility& ability = unit->ability;
    using Outside = MiddleAbility;
    using InBattle = FinalAbility;

    print(Format("Name: {0}/{1}", row->field_name, row->unit_rsc_id));
    print(Format("Attribute: {0}", attribute < std::size(kAttributes) ? kAttributes[attribute] : ""));
    print(Format("HP: {0}/{1}", slot.HP(), slot.MAX_HP()));
    print(Format("SHIELD: {0}", slot.SHIELD()));
    // The type given is what both getters answer: int32_t for whole stats, float for the rates
    // below.
    print(StatText<int32_t>("ATK", ability, &Outside::ATK, &InBattle::ATK));
    print(StatText<int32_t>("DEF", ability, &Outside::DEF, &InBattle::DEF));
    print(StatText<int32_t>("SPEED", ability, &Outside::ATB_SPEED, &InBattle::ATB_SPEED));
    print(StatText<float>("CRITICAL_RATE", ability, &Outside::CRITICAL_RATE, &InBattle::CRITICAL_RATE));
    print(
        StatText<float>("CRITICAL_BONUS_RATE", ability, &Outside::CRITICAL_BONUS_RATE, &InBattle::CRITICAL_BONUS_RATE));
    print(StatText<float>("PENETRATE_RATE", ability, &Outside::PENETRATE_RATE, &InBattle::PENETRATE_RATE));
    print(StatText<float>("ACCURACY_RATE", ability, &Outside::ACCURACY_RATE, &InBattle::ACCURACY_RATE));
    print(StatText<float>("DODGE_RATE", ability, &Outside::DODGE_RATE, &InBattle::DODGE_RATE));
    print(BuffText("Buff:", slot, Buff::BUFF_TYPE::BUFF, "  [{0}] {1}"));
    print(BuffText("Debuff:", slot, Buff::BUFF_TYPE::DEBUFF, "  [{0}]{1}"));
}

void DebugConsol::PrintSkillAction(const BattleSquadSlot& slot, const ActiveSkill& skill) {
    const auto print = [this, color = ColorOf(slot)](std::string_view text) { LogColor(text, color); };
    for (int number = 1; const ActiveSkillPatternInfo& info : skill.activeSkillPatternInfo) {
        Log("  ");
        print(Format("[ PATTERN{0}] ", number++));
        // A null answer from GetRSC only leaves the type empty; the other values are still
        // printed.
        print(Format("TYPE: {0}", TypeOf(PatternSys::GetRSC(info.pattern))));
        print(Format("ID: {0}", info.pattern));
        print(Format("TARGET: {0}", info.target));
        print(Format("VALUE: {0}", info.value));
    }
    const auto printBuff = [&](int number, int32_t id, int32_t probability) {
        // An id of 0 means that the skill has no such buff. That, like an id without a row, prints
        // nothing.
        const Buff* buff = id ? BuffSys::GetRSC(id) : nullptr;
        if (!buff) return;
        Log("  ");
        print(Format("[ BUFF {0}]", number));
        print(Format("ID/PROB: {0}/{1}", id, probability));
        print(Format("TPYE: {0}", buff->buff_type));
        print(Format("PATTERN ID: {0}", buff->pattern_rsc_id));
        print(Format("VALUE: {0}", buff->value));
        print(Format("DURATION: {0}", buff->duration));
    };
    printBuff(1, skill.buff1_rsc_id, skill.buff1_prob);
    printBuff(2, skill.buff2_rsc_id, skill.buff2_prob);
    Log("  ");
}

}  // namespace gh
