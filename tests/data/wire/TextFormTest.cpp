/*
 * Checks how TextForm turns named text files into a resource object and back. The first test reads
 * loosely written text and looks at single values, the second compares printed files with the
 * parsed ones, and the third expects a FormatError with an exact message. Input goes in as pairs
 * of file name and text, and the name chooses the table to fill.
 */
#include "data/wire/TextForm.h"

#include <gmock/gmock.h>

#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"

namespace gh {
namespace {

TEST(TextForm, ReadsWhatPeopleWrite) {
    // Mixes what the reader has to tolerate: a byte order mark, Windows line ends, a comment right
    // behind a value, fields parted by a comma, a space or a line break, and a comma before a
    // closing bracket.
    const auto rsc = TextForm::Parse({{"unit.txt",
                                       "\xEF\xBB\xBF# Heroes\r\n"
                                       "dic=[7:{speed=90,critical=0.25# a quarter\r\n"
                                       "  unit_rsc_id = 7 advances = true active_skill_id_list = [1 2,]}]\r\n"
                                       "version = 3"}});
    const Unit& unit = rsc->unit->dic.At(7);
    EXPECT_EQ(unit.unit_rsc_id, 7);
    EXPECT_EQ(unit.speed, 90);
    EXPECT_EQ(unit.critical, 0.25f);
    EXPECT_TRUE(unit.advances);
    EXPECT_THAT(unit.active_skill_id_list, testing::ElementsAre(1, 2));
    EXPECT_EQ(rsc->unit->version, 3);
}

TEST(TextForm, PrintsWhatItParsed) {
    // The texts are already in the printed layout, so a round trip must give them back unchanged.
    // Comparing text instead of parsed objects lets nan take part, which is unequal to itself. Key
    // 9 stays ahead of -3, so entries keep their order and are not sorted.
    const TextForm::Files files = {
        {"GhRSC.txt", "version = 4\n"},
        {"buff.txt", ""},
        {"costume_skill_effect.txt", "dic = [\n    1: [\n        0: 0\n    ]\n    2: none\n]\n"},
        {"currency_code.txt",
         "version = 2\nlist = [\n    {code = \"\", format_str = \"₩\\\"\\\\\\n\\x09\"}\n    {}\n]\n"},
        {"jewel.txt", "dic = [\n    9: {optionValueList = [0, -0, 0.1, 1e+20, inf, nan]}\n    -3: none\n]\n"},
        {"unit.txt", "dic = [\n    1: {speed = -5}\n]\n"},
    };
    EXPECT_EQ(TextForm::Print(*TextForm::Parse(files)), files);
}

TEST(TextForm, NamesFileLineAndFieldOfAMistake) {
    const std::array<const char*, 3> cases[] = {
        {"unit.txt", "dic = [\n1: {\nspeed = fast}]", R"(unit.txt:3: speed: expected a whole number, found "fast")"},
        {"unit.txt", "dic = [1: {speed = 1.5}]", R"(unit.txt:1: speed: expected a whole number, found "1.5")"},
        {"unit.txt", "dic = [1: {img_id = 3000000000}]", "unit.txt:1: img_id: 3000000000 does not fit 32 bits"},
        {"unit.txt", "dic = [1: {advances = 1}]", R"(unit.txt:1: advances: expected true or false, found "1")"},
        {"unit.txt", "# a\n# b\ndic = [1: {sped = 1}]", "unit.txt:3: sped: Unit has no such field"},
        {"unit.txt", "dic = [1: {hit = 1\nhit = 2}]", "unit.txt:2: hit: given twice"},
        {"unit.txt", "dic = [1: {hit = 1}\n01: {}]", "unit.txt:2: dic: the key 1 is given twice"},
        {"unit.txt", "dic = [{}]", R"(unit.txt:1: dic: expected a key, found "{")"},
        {"unit.txt", "dic = [1: {hit 1}]", R"(unit.txt:1: hit: expected "=", found "1")"},
        {"unit.txt", "dic = [1: {\n", R"(unit.txt:1: dic: the file ends before "}")"},
        {"unit.txt", "dic = [1: {}", "unit.txt:1: dic: expected a key, found the end of the file"},
        {"unit.txt", "version = 1 dic = []]", R"(unit.txt:1: expected the name of a field, found "]")"},
        {"rune.txt", "dic = [1: {potential_option_count = 256}]",
         R"(rune.txt:1: potential_option_count: expected a number from 0 to 255, found "256")"},
        {"inapp.txt", "list = [{product_id = \"a\n}]", "inapp.txt:1: product_id: the text lacks its closing quote"},
        {"inapp.txt", R"(list = [{product_id = "\q"}])", R"(inapp.txt:1: product_id: unknown escape \q)"},
        {"units.txt", "", "units.txt: there is no table of this name"},
        {"GhRSC.txt", "unit = {}", "GhRSC.txt:1: unit: this file has no such field"},
    };
    for (const auto& [file, text, message] : cases) {
        EXPECT_THAT([&] { TextForm::Parse({{file, text}}); },
                    testing::ThrowsMessage<FormatError>(testing::StrEq(message)));
    }
}

}  // namespace
}  // namespace gh
