#include "data/schema/GhRSC.h"

#include <gtest/gtest.h>

#include "data/schema/SecProto.h"
#include "data/schema/ShopRows.h"
#include "data/schema/SkillRows.h"
#include "data/wire/GhRSCProtocol.h"

namespace gh {
namespace {

TEST(GhRSC, AnAbsentTableIsToldOrRaised) {
    GhRSC rsc;
    EXPECT_EQ(rsc.shop.Get(), nullptr);
    EXPECT_THROW(rsc.shop->list.clear(), NullReferenceError);
    rsc.shop.Ensure().list.emplace_back();
    EXPECT_EQ(rsc.shop.Ensure().list.size(), 1u);
}

TEST(GhRSC, RowsMadeAtRunTimeDeriveTheirFields) {
    EXPECT_FLOAT_EQ(Shop(1, 0, 1, 70, 1099, 0, 0, 0, "", 0).currency_amount, 10.99f);
    EXPECT_EQ(Shop(1, 0, 1, 1, 1099, 0, 0, 0, "", 0).currency_amount, 1099);
    EXPECT_EQ(ActiveSkillPatternInfo(1, 2, 150, 100).value_cypher, 150);
}

TEST(GhRSC, ProtectedNumbersSurviveTheFile) {
    // The stored word of 0 is the number whose own word comes closest to 0, which the writer would leave out.
    const int32_t critical = SecProtoInt().data;
    for (const int32_t number : {0, 1, -1, INT32_MIN, INT32_MAX, critical, critical - 1}) {
        const auto bytes = GhRSCProtocol::ToBytes(ActiveSkill{.cooltime_cypher = number});
        EXPECT_EQ(GhRSCProtocol::FromBytes<ActiveSkill>(bytes)->cooltime_cypher, number);
    }
}

// Files that are already on the players' phones were made with this form.
TEST(GhRSC, TheStoredFormOfProtectedNumbersStays) {
    EXPECT_EQ(SecProtoInt(100).data, 727486915);
    EXPECT_EQ(SecProtoInt(100).checksum, 12838);
}

}  // namespace
}  // namespace gh
