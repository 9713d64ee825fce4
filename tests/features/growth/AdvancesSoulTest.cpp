#include "engine/text/JSONObject.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "support/NetTest.h"

namespace gh {
namespace {

class AdvancesSoulTest : public NetTest {};

TEST_F(AdvancesSoulTest, CountsOnlyKnownKindsAndNeverBelowZero) {
    AdvancesSoulInfo souls;
    souls.AddAdvancesSoulAmount(2, 9);
    souls.SetJsonToData(JSONObject::Parse(R"([{"rsc_id": 1, "count": -5}, {"rsc_id": 77, "count": 3}, {"count": 4}])"));
    for (const int32_t id : {0, 1, 2, 77}) EXPECT_EQ(souls.GetAdvancesSoulAmount(id), 0) << id;

    souls.AddAdvancesSoulAmount(1, 3);
    EXPECT_EQ(souls.GetAdvancesSoulAmount(1), 3);
    souls.AddAdvancesSoulAmount(1, AdvancesSoulInfo::advancesSoulLimit);
    EXPECT_EQ(souls.GetAdvancesSoulAmount(1), AdvancesSoulInfo::advancesSoulLimit);

    EXPECT_EQ(std::ranges::count(souls.GetAdvancesSoulRscIds(), 77), 0);
    EXPECT_EQ(souls.GetAdvancesSoulExchangeCost(1), 10);
    EXPECT_EQ(souls.GetAdvancesSoulExchangeCost(77), 0);
}

}  // namespace
}  // namespace gh
