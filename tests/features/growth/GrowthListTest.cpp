#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "features/growth/GrowthCandidates.h"
#include "features/growth/GrowthScrollMemory.h"
#include "features/growth/GrowthSubTab.h"
#include "features/heroes/UnitManager.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using namespace GrowthSubTab;

class GrowthListTest : public SeasonedTest {
protected:
    using Ids = std::vector<int64_t>;

    static UnitManager::Hero Hero(int64_t id) { return UnitManager::GetUnit(id, kAnyOwner); }
    static Ids Candidates(const Ids& among, int32_t subTab, int64_t target = 0) {
        std::vector<UnitManager::Hero> heroes;
        std::ranges::transform(among, std::back_inserter(heroes), Hero);
        return IdsOf(GrowthCandidates(heroes, subTab, Hero(target).get(), false));
    }
};

TEST_F(GrowthListTest, OffersTargetsAndThenTheirMaterials) {
    const Ids heroes{104, 110, 112};  // One who can grow, a material, and one who is fully grown.
    EXPECT_EQ(Candidates(heroes, kPowerUp), Ids{104});
    EXPECT_THAT(Candidates(heroes, kPowerUp, 104), testing::Contains(110));
}

TEST_F(GrowthListTest, OffersForSealingOnlyThoseWhoLeaveAStrongTwin) {
    const Ids heroes{106, 111, 114};  // The last two are twins.
    for (const int64_t id : heroes) Hero(id)->quality_now = 6;
    Hero(106)->lv = 30;
    EXPECT_EQ(Candidates(heroes, kSeal), Ids{114});
    Hero(114)->lv = 30;
    EXPECT_EQ(Candidates(heroes, kSeal), Ids({111, 114}));
    EXPECT_EQ(Candidates(heroes, kSeal, 111), Ids{});
    Hero(114)->isLock = true;
    EXPECT_EQ(Candidates(heroes, kSeal), Ids{111});
}

TEST(GrowthScrollMemoryTest, LeadsBackToWhereEachChoiceWasMade) {
    struct Turn {
        bool hasTarget, hasMaterial;
        float from, to;
    };
    const Turn turns[] = {{true, false, 400, 0}, {true, true, 250, 250},   {true, false, 90, 250},
                          {false, true, 70, 70}, {false, false, 250, 400}, {false, false, 400, 0}};
    for (const int32_t subTab : {kPowerUp, kMix}) {
        GrowthScrollMemory memory;
        for (const Turn& turn : turns)
            EXPECT_EQ(memory.Follow(subTab, turn.hasTarget, turn.hasMaterial, turn.from), turn.to) << subTab;
    }

    GrowthScrollMemory afterPowerUp{.bPowerUpStart = true};
    EXPECT_EQ(afterPowerUp.Follow(kPowerUp, true, false, 120), 120);
    EXPECT_EQ(afterPowerUp.Follow(kPowerUp, false, false, 120), 120);
    EXPECT_EQ(afterPowerUp.Follow(kMix, true, false, 120), 0);
}

}  // namespace
}  // namespace gh
