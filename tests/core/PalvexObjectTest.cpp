/*
 * Checks a JSON object whose values are read by exact type, and how adding differs from setting.
 */
#include "core/PalvexObject.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh {
namespace {

TEST(PalvexObject, ReadsFlatObjectsWithExactTypes) {
    const PalvexObject object(R"({"small":1,"large":5000000000,"name":"Wren","none":null})");
    // The null member is not kept, which leaves three of four.
    EXPECT_EQ(object.Count(), 3);
    EXPECT_EQ(object.Item("small")->i(), 1);
    EXPECT_EQ(object.Item("large")->l(), 5000000000);
    EXPECT_EQ(object.Item("name")->s(), "Wren");
    // Numbers are not widened: what fits 32 bits is an i and can't be read as an l.
    EXPECT_THROW(object.Item("small")->l(), InvalidCastError);
    EXPECT_THROW(PalvexObject(R"({"list":[]})"), InvalidCastError);
}

TEST(PalvexObject, AddingKeepsAndSettingReplaces) {
    const auto list = std::make_shared<PalvexObject>(PalvexObject::Type::ARRAY);
    list->Add(true);
    list->Add("text");
    list->SetItem(0, nullptr);
    // An array has no named fields, so this does nothing.
    list->AddField("ignored", 1);
    PalvexObject object(R"({"a":1,"b":2})");
    object.AddField("a", 9);
    object.SetItem("b", list);
    EXPECT_EQ(object.ToString(), R"({"a":1,"b":[null,"text"]})");
}

}  // namespace
}  // namespace gh
