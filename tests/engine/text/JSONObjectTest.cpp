#include "engine/text/JSONObject.h"

#include <gmock/gmock.h>

#include "engine/text/JSONRecord.h"

namespace gh {
namespace {

TEST(JSONObjectTest, BuildsInOrderAndAnAddedKeyMovesLast) {
    auto json = JSONObject::Object({{"a", 0}, {"ids", std::vector<int64_t>{INT64_MAX, -1}}, {"name", "12"}});
    JSONObject& list = json.AddField("list", JSONObject::Array());
    json.AddField("a", true);
    json.SetField("name", 2.0);
    json.AddField("ids", json["absent"]);
    list.Add(json["name"]);
    list.Add(JSONObject::Owned());
    list.Add(JSONObject());
    EXPECT_EQ(json.Print(), R"({"name":2.0,"list":[2.0,null],"a":true})");

    json = std::move(list);
    EXPECT_EQ(json.Print(), "[2.0,null]");
}

TEST(JSONObjectTest, AnAbsentMemberReadsAsNothing) {
    const auto json = JSONObject::Parse(R"({"unit":{"id":4294967301,"rate":-2.9},"none":null,"list":[1,2]})");
    EXPECT_EQ(json["unit"]["id"].Int64(), 4294967301);
    EXPECT_EQ(json["unit"]["id"].Int32(), 5);
    EXPECT_EQ(json["unit"]["rate"].Int32(), -2);
    EXPECT_TRUE(json["none"]);
    EXPECT_FALSE(json["list"][2] || json["list"][-1] || json["list"]["id"]);
    for (const JSONRef nothing : {json["level"], json["gear"]["ids"][0], json["none"]}) {
        EXPECT_TRUE(nothing.IsNull());
        EXPECT_EQ(std::tuple(nothing.Int32(), nothing.Double(), nothing.Str(), nothing.Count()),
                  std::tuple(0, 0, "", 0));
        EXPECT_EQ(nothing.Int32Or(7), 7);
    }

    std::string seen;
    for (const auto element : json["list"]) seen += element.Print();
    for (const auto [key, value] : json["unit"].Members()) seen += key + value.Print();
    EXPECT_EQ(seen, "12id4294967301rate-2.9");
}

TEST(JSONObjectTest, ReadsStandardJsonAndPrintsItCompactly) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"\xEF\xBB\xBF { \"a\" : [ 1 , { } , [ ] ] ,\r\n\t\"b\" : false } ", R"({"a":[1,{},[]],"b":false})"},
        {R"({"a":1,"b":2,"a":3,"c":4})", R"({"b":2,"a":3,"c":4})"},
        {"[-9223372036854775808,9223372036854775808,1E3,0.1]",
         "[-9223372036854775808,9223372036854775808.0,1000.0,0.1]"},
        {R"("\"\\\/\b\n\t\u00e9\ud83d\ude00\ud83d")", "\"\\\"\\\\/\\u0008\\n\\té😀\uFFFD\""},
        {R"("{[]}")", R"("\u007b\u005b\u005d\u007d")"},
        {"\"\xFF\"", "\"\uFFFD\""},
    };
    for (const auto& [text, printed] : cases) EXPECT_EQ(JSONObject::Parse(text).Print(), printed);
}

TEST(JSONObjectTest, InfinitiesAndTheirNamesComeBackAsWhatTheyWere) {
    const auto printed = JSONObject::Array({HUGE_VAL, -HUGE_VAL, "INFINITY", NAN}).Print();
    EXPECT_EQ(printed, R"(["INFINITY","NEGINFINITY","\u0049NFINITY",null])");
    const auto json = JSONObject::Parse(printed);
    EXPECT_EQ(json[1].Double(), -HUGE_VAL);
    EXPECT_EQ(json[0].Int64(), INT64_MAX);
    EXPECT_EQ(json[2].Type(), JSONType::String);
}

TEST(JSONObjectTest, ABrokenTextGivesANullNode) {
    for (const auto text : {"[1,]", "[,1]", "[1 2]", "[1}", "{\"a\"}", "{\"a\":1,}", "{a:1}", "01", "1.", "+1", "1e999",
                            "tru", "1 1", "\"\n\"", R"("\x")", R"("\u12g4")"}) {
        EXPECT_FALSE(JSONObject::TryParse(text)) << text;
    }
    const std::string whole = R"({"a":[1.5e-1,true,"x\u00e9\n"],"b":{}})";
    for (size_t size = 0; size < whole.size(); ++size) EXPECT_TRUE(JSONObject::Parse(whole.substr(0, size)).IsNull());
}

TEST(JSONObjectTest, NoDepthExhaustsTheStack) {
    constexpr size_t kDepth = 100'000;  // Recursion would overflow long before; more only takes longer.
    const auto text = std::string(kDepth, '[') + std::string(kDepth, ']');
    const auto json = JSONObject::Parse(text);
    auto copy = json;
    copy.Merge(json);
    EXPECT_TRUE(copy.Print() == text);
}

TEST(JSONObjectTest, MergesByKeyAndByPlace) {
    const std::tuple<std::string_view, std::string_view, std::string_view> cases[] = {
        {"null", "[1]", "[1]"},
        {R"({"a":1,"b":2})", R"({"a":"x","c":[3]})", R"({"b":2,"a":"x","c":[3]})"},
        {R"({"o":{"a":1},"n":1,"z":null})", R"({"o":{"b":2},"n":[],"z":{}})", R"({"o":{"a":1,"b":2},"n":1,"z":{}})"},
        {"[1,2,[3],4]", R"([5,"x",[6]])", "[5,2,[6],4]"},
        {"[1]", "[2,3]", "[1]"},
        {R"({"a":1})", "[2]", R"({"a":1})"},
    };
    for (const auto& [target, read, merged] : cases) {
        auto json = JSONObject::Parse(target);
        json.Merge(JSONObject::Parse(read));
        EXPECT_EQ(json.Print(), merged);
    }
}

struct Gear {
    enum class Slot { Head, Hand } slot = Slot::Head;
    float bonus = 0;

    template <class F>
    void Fields(F&& f) {
        f("slot", slot);
        f("bonus", bonus);
    }
};

struct Notice {
    int64_t id = 7;
    std::string name;
    std::vector<Gear> gear;
    std::optional<std::vector<bool>> marks;

    template <class F>
    void Fields(F&& f) {
        f("id", id);
        f("name", name);
        f("gear", gear);
        f("marks", marks);
    }
};

TEST(JSONRecordTest, OneListOfFieldsServesBothDirections) {
    const auto json = ToJSON(Notice{.id = INT64_MIN, .gear = {{Gear::Slot::Hand, 0.5f}}, .marks = {{true, false}}});
    EXPECT_EQ(json.Print(),
              R"({"id":-9223372036854775808,"name":"","gear":[{"slot":1,"bonus":0.5}],"marks":[true,false]})");
    EXPECT_EQ(ToJSON(FromJSON<Notice>(json)), json);

    const auto sparse = FromJSON<Notice>(JSONObject::Parse(R"({"name":"Wren","unknown":1})"));
    EXPECT_EQ(ToJSON(sparse).Print(), R"({"id":7,"name":"Wren","gear":[],"marks":null})");
}

// As a server writes it.
struct Seat {
    int32_t row = 1;
    bool isTaken = true;
    int64_t since = 1, guest = 1;

    void Fields(auto&& f) {
        f("row", row), f("taken", AsFlag(isTaken)), f("since", AsDate(since)), f("guest", AsDigits(guest));
    }
    bool operator==(const Seat&) const = default;
};

TEST(JSONRecordTest, WhatIsMissingKeepsItsValue) {
    const auto json = JSONObject::Parse(R"([{"row":2,"taken":2,"since":"2024-01-10 12:00:00","guest":"4294967301"},
                                            null, {"row":null}, {"row":3,"taken":0,"since":"","guest":"x"}])");
    const auto seats = FromJSON<std::vector<Seat>>(json);
    EXPECT_EQ(seats, (std::vector<Seat>{{2, false, 1704888000, 4294967301}, {}, {3, false, -1, 0}}));
    EXPECT_EQ(FromJSON<std::vector<Seat>>(ToJSON(seats)), seats);
}

}  // namespace
}  // namespace gh
