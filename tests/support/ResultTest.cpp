/*
 * Brings a battle to its won end and lets a test fill in the result by hand. Win fights and sets
 * the winner, the Give methods add rewards to that same result, Show leads the battle into its
 * result state, and RunToPhase waits for a step of the animation there.
 */
#include "support/ResultTest.h"

#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "data/RowTexts.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/UserStat.h"

namespace gh {

ResultTest::ResultTest() {
    FillRowTexts(Game::RSC(), "ENG");
    ProvideForAnything();
}

void ResultTest::ProvideForAnything() {
    UserStat& stat = UserStat::MyStat();
    // Stopped first, so that the timer cannot move the amounts set below.
    stat.StopTimer();
    stat.SetLevel(2);
    stat.SetExp(75);
    stat.SetEnergy(17);
    stat.SetFarmingP(6);
    stat.SetMythorogyEfarmingP(3);
    stat.SetUnitAdvanceFarmingP(4);
    stat.SetAutoPlayP(2);
    stat.PaidSlotCount = stat.PaidEquipmentSlotCount = stat.PaidJewelSlotCount = stat.PaidRuneSlotCount = 50;
}

void ResultTest::Win(DUNGEON_CATEGORY kind, const Fighters& heroes) {
    // Set before Fight, so that the battle is already of this kind when it is built.
    category = kind;
    Fight(heroes, {{}});
    // Provided once more, in case the fight has changed the amounts.
    ProvideForAnything();
    Result().winner = 1;
}

void ResultTest::Show() {
    Battle& battle = TheBattle();
    battle.display.HideBSUIs(true);
    battle.display.HideSkillBtn(true);
    battle.display.HideUpperHUD_ByBattleType(true);
    // Scored kinds go to the result without the judgement.
    if (!Battle::Kind().IsScored()) battle.SetState(BATTLE_STATE::JUDGE);
    battle.GoToResultState();
}

void ResultTest::RunToPhase(Phase phase) {
    if (!RunUntil([phase] { return Result().ani_state == phase; }, 10))
        throw Error(Format("the result stays in step {0} instead of {1}", Result().ani_state, phase));
}

void ResultTest::Give(Drop type, int32_t count, int32_t rscId, bool byBooster) {
    Result().reward.AddReward_RSC_ID(0, rscId, type, byBooster, count);
}

int64_t ResultTest::GivePiece(int32_t rscId, bool byBooster) {
    const auto piece = Build::Piece(Equipment::EQUIPMENT_TYPE::WEAPON);
    piece->rsc_id = rscId;
    // The reward refers to the piece by its id, so the piece has to be among the player's
    // equipment as well. Give, in contrast, passes 0 for goods that have no instance.
    EquipmentManager::AddEquipment(piece, kUserId);
    Result().reward.AddReward_RSC_ID(piece->id, rscId, Drop::EQUIPMENT, byBooster, 1);
    return piece->id;
}

void ResultTest::GiveJewel(int32_t level, bool byBooster) {
    // Only the level varies; the kind is fixed.
    const auto jewel = Build::Gem({}, level);
    jewel->rsc_id = 101;
    JewelManager::AddJewel(jewel, kUserId);
    Result().reward.AddReward_RSC_ID(jewel->id, jewel->rsc_id, Drop::JEWEL, byBooster, 1);
}

}  // namespace gh
