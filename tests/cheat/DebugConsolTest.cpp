/*
 * Checks that a battle writes its trace into the DebugConsol list once Game::DebugBattleLogOn is
 * set. The fixture installs the developer tools, the test arranges a fight with buffs on the
 * enemy, and Trace reads the list's rows back as text.
 */
#include "cheat/DebugConsol.h"

#include "cheat/DeveloperTools.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Painter.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

using testing::IsEmpty;
using testing::IsSupersetOf;

class DebugConsolTest : public BattleTest {
protected:
    static constexpr int32_t kAttackUp = 101, kDefenceUp = 102, kStun = 203;

    DebugConsolTest() { DeveloperTools::Install(); }

    // With the colours of its lines.
    static std::vector<std::string> Trace() {
        std::vector<std::string> lines;
        const GameObject& consol = TheBattle().Root()->Get("DebugConsol");
        for (const ListItem* item : consol.Get<ScrollList>("BattleLog").Items())
            lines.push_back(item->Object().Get<SpriteText>("Message").Text());
        return lines;
    }
};

TEST_F(DebugConsolTest, TracesWhatIsDoneAndHowThoseWhoAreInItFare) {
    Fight({{.atk = 300, .skills = {SkillOf(kFrontEnemy, kPlainHit, 200)}}}, {{.hp = 7000}, {}});
    GiveBuff(Enemy(0), kAttackUp);
    GiveBuff(Enemy(0), kStun);
    GiveBuff(Enemy(0), kDefenceUp);
    EXPECT_THAT(Trace(), IsEmpty());

    // The buffs are given before the flag is set, and the list is still empty at that point.
    Game::DebugBattleLogOn = true;
    Cast(Hero(0));
    Step();

    const std::vector<std::string> trace = Trace();
    // The hit takes 300 * 200 / 100 = 600, hence 6400 of 7000. The numbers in brackets count
    // effects in the order they were given, across buffs and debuffs: 101 is first, 203 second,
    // 102 third.
    EXPECT_THAT(trace, IsSupersetOf({"[#FFFFFFFF]---------- action start [1]----------", "[#00CCFFFF][ PATTERN1] ",
                                     "[#00CCFFFF]TYPE: ATTACK", "[#00CCFFFF]ATK: 300+0", "[#00CCFFFF]Buff:NO",
                                     "[#FF33FFFF]HP: 6400/7000", "[#FF33FFFF]ATK: 100+30",
                                     "[#FF33FFFF]Buff:  [1] 101  [3] 102", "[#FF33FFFF]Debuff:  [2]203"}));
    EXPECT_EQ(trace.back(), "[#FFFFFFFF]---------- action End [1]----------");
}

}  // namespace
}  // namespace gh
