/*
 * Pins down how the pool reads JSON text, with its own lenient rules for malformed input, and how
 * it recycles the nodes of a tree. Reading tests compare the printed or decoded result with the
 * expected one. Recycling tests watch Count, the number of nodes lying in the pool: Store raises
 * it by a whole tree, and New takes nodes out again.
 */
#include "core/JSONObjectPool.h"

#include <gmock/gmock.h>

#include "core/QFDictionary.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

using Cases = std::initializer_list<std::pair<std::string_view, std::string_view>>;

void ExpectReadAs(Cases cases) {
    for (const auto& [text, printed] : cases) {
        auto tree = JSONObjectPool::New(text);
        EXPECT_EQ(tree->Print(), printed) << text;
        JSONObjectPool::Store(std::move(tree));
    }
}

TEST(JSONObjectPool, ReadsPlainValues) {
    // Unknown words and empty text become null instead of failing. The last character of a quoted
    // text is taken for its closing quote, so the unclosed "abc loses its c.
    ExpectReadAs({{"", "null"},
                  {"TRUE", "true"},
                  {"False", "false"},
                  {"Null", "null"},
                  {" +12 ", "12"},
                  {"-9223372036854775808", "-9223372036854775808"},
                  {"12.5", "12.5"},
                  {"1e3", "1000.0"},
                  {"word", "null"},
                  {R"("abc)", R"("ab")"}});
    EXPECT_EQ(JSONObjectPool::New("12")->Double(), 12.0);
    // A quoted NEGINFINITY can be read as a number, while a quoted INFINITY remains ordinary text.
    EXPECT_EQ(JSONObjectPool::New(R"("NEGINFINITY")")->Double(), -HUGE_VAL);
    EXPECT_EQ(JSONObjectPool::New(R"("INFINITY")")->Str(), "INFINITY");
}

TEST(JSONObjectPool, DecodesEscapes) {
    // Octal escapes end before they would pass 255: \477 would be 319, so it is \47, an
    // apostrophe, and then a 7. Halves of a surrogate pair that don't meet become U+FFFD each. A
    // raw line break is dropped, and incomplete escapes stay as written.
    for (const auto& [text, decoded] : Cases{{R"("\a\b\f\n\r\t\v\?\"\'\/\\")", "\a\b\f\n\r\t\v?\"'/\\"},
                                             {R"("\101\477\78\351")", "A'7\a8é"},
                                             {R"("\u00e9\ud83d\ude00\U0001F600")", "é😀😀"},
                                             {R"("\ud83dx\ude00")", "\uFFFDx\uFFFD"},
                                             {"\"a\nb\\x\\u12\\\"", "ab\\x\\u12\\"}}) {
        EXPECT_EQ(JSONObjectPool::New(text)->Str(), decoded) << text;
    }
}

TEST(JSONObjectPool, CutsContainersAtTheirOwnMarks) {
    // Spaces matter in places: one before a quoted value makes it null, and one after the opening
    // brace or before the colon leaves a quote in the key. An unclosed array loses its last
    // element, and an empty element is null.
    ExpectReadAs({
        {R"({"a":[1,{"b":"x,:\"y"},[]],"c":{},"d":null})", R"({"a":[1,{"b":"x,:\"y"},[]],"c":{},"d":null})"},
        {R"({"a": 1,  "b": "x", "c":[2], })", R"({"a":1,"b":null,"c":[2]})"},
        {R"({ "a":1,"b" :2})", R"({"\"a":1,"b\"":2})"},
        {R"({"a":"[x]","b":2})", R"({"a":"\u005bx\u005d","b":2})"},
        {R"({"a":1,"b":"[","c":3,})", R"({"a":1})"},
        {R"({"a":})", "{}"},
        {"[1,,2", "[1,null]"},
        {"[1\n,2]", "[null]"},
        {"[1][2]", "[1,null]"},
        {"[", "[]"},
    });
}

TEST(JSONObjectPool, ALoneBracketInATextLosesNothingOfASoundReply) {
    // In well-formed text a bracket inside a string must not shift the cuts, so the tree equals
    // that of JSONObject::Parse. With a trailing comma, as in the test above, the rest after such
    // a bracket is lost.
    for (const std::string_view text : {R"({"users":[{"name":":]","lv":3},{"name":"Wren","lv":4}],"gold":5})",
                                        R"({"a":"{","b":1,"c":"}"})", R"({"[":["\"]","\\"], "b":2})"}) {
        EXPECT_EQ(*JSONObjectPool::New(text), JSONObject::Parse(text)) << text;
    }
    // The quotes inside inner are not escaped, yet its braces hold it together: the comma in x,y
    // doesn't split it, and b is still found.
    const auto unescaped = JSONObjectPool::New(R"({"inner":"{"a":"x,y"}","b":2})");
    EXPECT_EQ((*unescaped)["inner"].Str(), R"({"a":"x,y"})");
    EXPECT_EQ((*unescaped)["b"].Int32(), 2);
}

TEST(JSONObjectPool, RaisesOnlyForWhatCannotBeCut) {
    // The last text names a code point past U+10FFFF, the end of Unicode.
    for (const std::string_view text : {"\"", "[[1],  ", R"(["\U00110000"])"}) {
        EXPECT_THROW(JSONObjectPool::New(text), FormatError) << text;
    }
    ExpectReadAs({{"[[1],2]", "[[1],2]"}});
}

TEST(JSONObjectPool, SurvivesHostileNesting) {
    // A reader or a Store that called itself once per level would exhaust the stack here. Each
    // level is one node, so all kDepth of them come back.
    constexpr int kDepth = 1'000'000;
    auto deep = JSONObjectPool::New(std::string(kDepth, '[') + std::string(kDepth, ']'));
    JSONObjectPool::Store(std::move(deep));
    EXPECT_EQ(JSONObjectPool::Count(), kDepth);

    std::string doubling = "1";
    // Each round adds four characters and one level, so the text has only 401 characters at the
    // end. Work that doubled with each level would never finish.
    for (int level = 0; level < 100; ++level) doubling = "[" + doubling + "][]";
    EXPECT_TRUE(JSONObjectPool::New(doubling)->IsArray());
}

TEST(JSONObjectPool, TakesTreesBackAndHandsOutCleanNodes) {
    auto tree = JSONObjectPool::New(QFDictionary<std::string, std::string>{{"b", "1"}, {"a", "[2]"}});
    tree->AddFieldObjByString("list", "[true,2.5]");
    auto plain = std::make_unique<JSONObject>();
    plain->Add(JSONObjectPool::New(7));
    tree->AddField("plain", std::move(plain));
    const auto copy = tree->Copy();
    EXPECT_EQ(*copy, *tree);

    JSONObjectPool::Store(std::move(tree));
    EXPECT_EQ(JSONObjectPool::Count(), 7);
    // These nodes are not stored back, so each round lowers Count and the loop ends. None may
    // carry anything over from its earlier use.
    while (JSONObjectPool::Count() > 0) {
        const auto node = JSONObjectPool::New();
        EXPECT_TRUE(node->IsNull() && node->Keys().empty() && node->Str().empty() && node->Int64() == 0);
    }
}

TEST(JSONObjectPool, ReservedTreeStaysWithItsOwner) {
    auto tree = JSONObjectPool::obj();
    tree->Set("[[1],2]").SetReserve(true);
    // std::move only offers the tree. Because it is reserved, Store leaves the pointer filled, and
    // the test may go on using it.
    JSONObjectPool::Store(std::move(tree));
    ASSERT_TRUE(tree);
    EXPECT_EQ(tree->Print(), "[[1],2]");

    tree->SetReserve(false);
    tree->Release();
    // Release returns what lies below the root: the inner array, its 1 and the 2. The root stays
    // with tree.
    EXPECT_EQ(JSONObjectPool::Count(), 3);
}

}  // namespace
}  // namespace gh
