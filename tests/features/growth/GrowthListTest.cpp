#include <gmock/gmock.h>

#include "features/growth/GrowthScrollMemory.h"
#include "features/growth/GrowthSubTab.h"
#include "support/GrowthTest.h"

namespace gh {
namespace {

using namespace GrowthSubTab;

using Ids = std::vector<int64_t>;

class GrowthListTest : public GrowthTest {};

TEST_F(GrowthListTest, OffersTargetsAndThenTheirMaterials) {
    const Ids heroes{104, 110, 112};  // One who can grow, a material, and one who is fully grown.
    EXPECT_EQ(Candidates(heroes, kPowerUp), Ids{104});
    EXPECT_THAT(Candidates(heroes, kPowerUp, 104), testing::Contains(110));
}

TEST_F(GrowthListTest, OffersForSealingOnlyThoseWhoLeaveAStrongTwin) {
    const Ids heroes{111, 114, 157};  // The first two are twins.
    for (const int64_t id : heroes) Hero(id)->quality_now = 6;
    Hero(157)->lv = 30;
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
    for (const bool keepsTarget : {true, false}) {
        GrowthScrollMemory memory;
        for (const Turn& turn : turns)
            EXPECT_EQ(memory.Follow(keepsTarget, turn.hasTarget, turn.hasMaterial, turn.from), turn.to);
    }

    GrowthScrollMemory afterPowerUp{.bPowerUpStart = true};
    EXPECT_EQ(afterPowerUp.Follow(true, true, false, 120), 120);
    EXPECT_EQ(afterPowerUp.Follow(true, false, false, 120), 120);
    EXPECT_EQ(afterPowerUp.Follow(false, true, false, 120), 0);
}

}  // namespace
}  // namespace gh
