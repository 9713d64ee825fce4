#include "data/CSVReader.h"

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

class CSVReaderTest : public EngineTest {
protected:
    static std::string_view Table(std::string_view text) {
        constexpr std::string_view kPath = "GameData/table";
        Resources::Provide(kPath, std::make_shared<TextAsset>(Bytes(text.begin(), text.end())));
        return kPath;
    }
};

TEST_F(CSVReaderTest, SplitsALine) {
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"", {}},
        {"a,,b", {"a", "", "b"}},
        {",a", {"", "a"}},
        {"a,", {"a"}},
        {" a ,b\r", {" a ", "b", ""}},
        {R"("a,b",c)", {"a,b", "c"}},
        {R"("""a"" b",c)", {R"(""a"" b)", "c"}},
        {R"("a"b)", {"a", "b"}},
        {R"("a,b)", {R"("a)", "b"}},
        {R"("",a"b)", {R"("")", R"(a"b)"}},
    };
    for (const auto& [line, fields] : cases) EXPECT_EQ(CSVReader::SplitCsvLine(line), fields) << line;
}

TEST_F(CSVReaderTest, TheGridHasAColumnAndARowToSpare) {
    constexpr std::nullopt_t none = std::nullopt;
    const CSVReader::Grid grid = {{"a", "c", none}, {"say \"b\"", none, none}, {none, none, none}};
    EXPECT_EQ(CSVReader::LoadToArray(Table("a,\"say \"\"b\"\"\"\nc")), grid);
}

TEST_F(CSVReaderTest, RowsTakeTheirNamesFromTheHeader) {
    const std::pair<const char*, const char*> cases[] = {
        {"id|name\r\n7|\r|\n\n8|a\\nb|", R"([{"id":"7"},{"id":"8","name":"a\nb"}])"},
        {"", "[]"},
        {"id|id\n1", "none"},
    };
    for (const auto& [text, json] : cases) {
        const auto table = CSVReader::LoadToJSON(Table(text), '|');
        EXPECT_EQ(table ? table->Print() : "none", json) << text;
    }
    EXPECT_EQ(CSVReader::LoadToObject(Table("id,id\n,2"))->at(0)["id"], "2");
    EXPECT_THROW(CSVReader::LoadToObject(Table("id,id\n1,2")), FormatError);
    EXPECT_THROW(CSVReader::LoadToObject(Table("id\n1,2")), FormatError);
    EXPECT_FALSE(CSVReader::LoadToObject("GameData/missing"));
}

}  // namespace
}  // namespace gh
