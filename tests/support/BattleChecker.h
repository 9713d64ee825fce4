#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <vector>

namespace gh {

class Battle;
class BattleLog;
class BattleSquadSlot;
class BuffInstance;
class QFUnitInstance;
struct Seen;

// What is true in every battle, whoever fights with whatever skills. Let it look after each frame.
class BattleChecker {
public:
    static constexpr double kLongestAction = 60, kLongestFadingIn = 1;  // In game seconds.

    void Look();
    void CheckUseOf(BattleSquadSlot& slot, int skillIndex);  // Examines the skill as a tap would, which may roll.

    // Each broken rule once:  "E3: has 1200 of 1000 hit points"
    std::vector<std::string> TakeBreaches();
    int ActionsSeen() const { return actionsSeen_; }
    static std::string NameOf(const BattleSquadSlot& slot);

private:
    // The turns that a unit's buffs and skills had left when an action began.
    struct Clocks {
        std::map<std::shared_ptr<BuffInstance>, int32_t> buffs;
        int32_t coolTimes = 0;
    };

    void CheckAlways(const BattleSquadSlot& slot);
    void BeginAction(const Battle& battle, const BattleLog& action);
    void EndAction(const Battle& battle);
    void CheckAtRest(const BattleSquadSlot& slot);
    void CheckBuffs(const BattleSquadSlot& slot);
    void CheckClocks(const BattleSquadSlot& slot, const Clocks& before);
    void CheckEnd(const Battle& battle);
    void Expect(bool holds, const BattleSquadSlot* slot, std::string_view breach);

    std::set<std::string> breaches_;
    int actionsSeen_ = 0;
    const BattleLog* action_ = nullptr;
    bool wasQuiet_ = false;
    size_t living_ = 0;  // In the frame before.
    double actionStart_ = 0;
    std::map<const BattleSquadSlot*, double> lastDown_;  // When each was seen fallen. Who rises fades in.
    std::map<const BattleSquadSlot*, Clocks> bystanders_;
    std::set<std::shared_ptr<QFUnitInstance>> units_;
};

}  // namespace gh
