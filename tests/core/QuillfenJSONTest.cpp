/*
 * Pins down a forgiving JSON tree: what the parser accepts, what it refuses, and how the getters
 * convert or fall back. Parsed text becomes nodes that are read by index or by key, edited through
 * pointers and printed again. Malformed members are dropped where possible, whereas text that ends
 * too early throws.
 */
#include "core/QuillfenJSON.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh::Quillfen {
namespace {

using Cases = std::initializer_list<std::pair<std::string_view, std::string_view>>;

TEST(QuillfenJSON, ReadsWhatItCan) {
    // Each pair is an input and what it prints after parsing. A bare value prints nothing, a
    // repeated key keeps its first place but takes the last value, and a missing comma costs the
    // member after it.
    for (const auto& [text, printed] : Cases{{"", ""},
                                             {"}", ""},
                                             {"42", ""},
                                             {"[42]", "[42]"},
                                             {" {\n\"a\" : [ 1 , x ] , \"b\" : { } }", R"({"a":[1,x],"b":{}})"},
                                             {R"({"a":1,"b":"x\"]","a":2,})", R"({"a":2,"b":"x\"]"})"},
                                             {R"({junk"a":1 "b":2})", R"({"a":1})"},
                                             {"[1,,2]", "[1,,2]"}}) {
        EXPECT_EQ(JSONObject(text).ToString(), printed) << text;
    }
    size_t position = 0;
    EXPECT_EQ(JSONObject(R"({"a" 1 })", position).ToString(), "{}");
    // Offset 6 is the blank behind the 1: parsing stops there, and the key without a colon is
    // dropped.
    EXPECT_EQ(position, 6u);
}

TEST(QuillfenJSON, RefusesTextThatIsCutOffOrNestedAbsurdly) {
    // The brackets balance, so it is the depth alone that gets this text refused.
    const std::string deep = std::string(1'000'000, '[') + std::string(1'000'000, ']');
    for (const auto& text : std::vector<std::string>{R"({"a":"x)", R"({"a":"x")", "{a", "[1,", " ", deep}) {
        EXPECT_THROW(JSONObject{text}, ArgumentError) << text.substr(0, 10);
    }
}

TEST(QuillfenJSON, GettersFallBack) {
    // The getters differ on the same value: -3.9 is cut to -3 by i() but gives 0 from l(), and
    // 5000000000 is too large for i() yet kept by l(). In the last row \r is dropped, \b becomes a
    // plain b, and the surrogate pair joins into one character.
    const struct {
        std::string value;
        bool b;
        int32_t i;
        int64_t l;
        std::string str;
    } cases[] = {{"null", true, 0, 0, ""},
                 {"0", false, 0, 0, "0"},
                 {"FALSE", false, 0, 0, "FALSE"},
                 {"-3.9", true, -3, 0, "-3.9"},
                 {R"(" 7")", true, 7, 7, " 7"},
                 {R"("")", false, 0, 0, ""},
                 {"5000000000", true, 0, 5000000000, "5000000000"},
                 {"[1]", false, 0, 0, ""},
                 {R"("x\"\r\b\ud83d\ude00")", true, 0, 0, "x\"b😀"}};
    for (const auto& [value, b, i, l, str] : cases) {
        // The value is wrapped in an array because a bare one would parse to nothing.
        const JSONObject node = JSONObject("[" + value + "]")[0];
        EXPECT_EQ(std::tuple(node.b(), node.i(), node.l(), node.str()), std::tuple(b, i, l, str)) << value;
    }
    EXPECT_THROW(JSONObject(R"("\uXYZW")").str(), FormatError);
}

TEST(QuillfenJSON, WhatIsMissingIsEmpty) {
    const JSONObject answer(R"({"friends":[{"vid":7,"since":"2020-03-04"}]})");
    EXPECT_EQ(answer["nobody"][3]["vid"].type(), JSONObject::Type::EMPTY);
    // On an object a missing key still yields something that can be asked, here for the fallback
    // date; on an array GetField yields null.
    EXPECT_EQ(answer.GetField("nobody")->safeDate8(), "20120101");
    EXPECT_EQ(answer["friends"].GetField("vid"), nullptr);
    EXPECT_EQ(answer.GetList("friends").at(0)["since"].safeDate8(), "20200304");
    EXPECT_EQ(answer.LogAllKeys(), "[friends,]");
}

TEST(QuillfenJSON, PrintsWhatWasSet) {
    JSONObject object;
    object.SetField("text", "a\n\r\té\"");
    object.SetField("on", true);
    object.SetField("rate", 0.25);
    object.SetField("day", DateTime(2020, 3, 4, 5, 6, 7));
    // The carriage return is dropped, the tab stays raw, and é is escaped to ASCII.
    EXPECT_EQ(object.ToString(),
              "{\"text\":\"a\\n\t\\u00e9\\\"\","
              R"("on":true,"rate":0.25,"day":"2020/03/04 05:06:07"})");
    EXPECT_EQ(JSONObject(R"({"a":1,"b":[1,2]})").ToStringFormat(),
              "{\n  \"a\": 1,\n  \"b\": [\n      1,\n      2\n    ]\n  }");
}

TEST(QuillfenJSON, ChildrenAreChangedInPlace) {
    Quillfen::JSONObject tree(R"({"a":1,"b":[2,3]})");
    tree.EditField("a")->SetStr("x");
    tree.EditField("b")->EditList()->pop_back();
    EXPECT_EQ(tree.ToString(), R"({"a":"x","b":[2]})");
    // A key that is absent, or a list asked of an object, gives null, so callers must test the
    // pointer before using it.
    EXPECT_FALSE(tree.EditField("c") || tree.EditList());
}

}  // namespace
}  // namespace gh::Quillfen
