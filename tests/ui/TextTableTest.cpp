#include "ui/TextTable.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "app/Game.h"
#include "data/RowTexts.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "data/schema/ShopRows.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Folders.h"
#include "engine/base/Missing.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Application.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "support/GameTest.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using TextTableTest = EngineTest;
using LanguageTest = GameTest;

constexpr std::string_view kTable =
    "KEY|ENG|KOR\r\n"
    "Yes|Yes|예\n"
    "Yes|Again|또\n"
    "|No key|x\n"
    "Short|English only\n"
    "Lines|a|가\\n나\n"
    "1200|c|{0:N0}/{1}\n";

TEST_F(TextTableTest, ReadsOneLanguageAndFillsInArguments) {
    TextTable table;
    ASSERT_TRUE(table.LoadFromText(kTable, "kor"));
    EXPECT_THAT(table.GetKey(), ElementsAre("Yes", "Lines", "1200"));
    EXPECT_EQ(table.Get("Yes"), "예");
    EXPECT_EQ(table.Get("Yes", 1), "예");
    EXPECT_EQ(table.Get("Lines"), "가\n나");
    EXPECT_EQ(table.Get("Short"), "Short");
    EXPECT_EQ(table.Get(""), "");
    EXPECT_EQ(table.Get(1200, 1234, "x"), "1,234/x");
    EXPECT_EQ(table.Get(1200, 1234), "");
    EXPECT_EQ(table.Get(1200), "{0:N0}/{1}");
}

TEST_F(TextTableTest, KeepsItsTextsWhenALoadFails) {
    TextTable table;
    ASSERT_TRUE(table.LoadFromText(kTable, "ENG"));
    for (const char* code : {"THA", "KEY", ""}) EXPECT_FALSE(table.LoadFromText(kTable, code)) << code;
    EXPECT_FALSE(table.LoadFromText("", "ENG"));
    for (const bool inBundle : {false, true}) EXPECT_FALSE(table.LoadFromCSV("Texts/absent", "ENG", inBundle));
    EXPECT_EQ(table.Get("Yes"), "Yes");
    Missing::Take();
}

TEST_F(TextTableTest, TheMainTableIsEmptyUntilItIsLoadedAndFallsBackOnEnglish) {
    EXPECT_EQ(LocalizedText::Get("Common_Yes"), "");
    LocalizedText::Init("xyz");
    EXPECT_EQ(LocalizedText::GetLanguageCode(), "ENG");
    LocalizedText::Init("kor");
    EXPECT_EQ(LocalizedText::GetLanguageCode(), "KOR");
    EXPECT_EQ(LocalizedText::Get("Common_Yes"), "Yes");
    EXPECT_EQ(LocalizedText::Get("Common_Absent"), "Common_Absent");
    EXPECT_THAT(Missing::Take(), ElementsAre("words: Common_Absent"));
}

// Also those of labels that are seldom seen.
TEST_F(TextTableTest, EveryKeyOfATemplateHasWords) {
    const auto content = Folders::Get().content;
    std::set<std::string> known;
    for (const char* table : {"UI_str", "title_str"}) {
        for (const auto& file : std::filesystem::directory_iterator(content / "texts" / table)) {
            std::ifstream lines(file.path());
            for (std::string line; std::getline(lines, line);) known.insert(line.substr(0, line.find('|')));
        }
    }
    size_t found = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(content / "ui")) {
        if (!file.is_regular_file() || file.path().extension() == ".md") continue;
        const std::string text = Files::ReadText(file.path()).value();
        for (size_t at = text.find(" key="); at != text.npos; at = text.find(" key=", at + 1), ++found) {
            const std::string key = text.substr(at + 5, text.find_first_of(" \n", at + 5) - at - 5);
            EXPECT_TRUE(known.contains(key)) << key << " in " << file.path().filename();
        }
    }
    EXPECT_GT(found, 0);
}

// The later one would never be shown. A table is a file, or a folder of them.
TEST_F(TextTableTest, NoKeyOfTheContentHasWordsTwice) {
    const auto texts = Folders::Get().content / "texts";
    std::map<std::pair<std::string, std::string>, std::string> fileOfKey;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(texts)) {
        const auto file = entry.path().lexically_relative(texts);
        const std::string table = file.begin()->stem();
        if (!entry.is_regular_file() || !table.ends_with("_str")) continue;
        std::ifstream lines(entry.path());
        for (std::string line; std::getline(lines, line);) {
            const std::string key = line.substr(0, line.find('|'));
            if (key.empty() || key == "KEY" || key.starts_with("# ")) continue;
            const auto [first, isNew] = fileOfKey.try_emplace({table, key}, file);
            EXPECT_TRUE(isNew) << key << " stands in " << first->second << " and in " << file;
        }
    }
}

// By the table of names in the content's README.
TEST_F(TextTableTest, OneThingHasOneName) {
    const auto content = Folders::Get().content;
    const std::string readme = Files::ReadText(content / "README.md").value();
    const size_t names = readme.find("| Name |");
    const std::string table = readme.substr(names, readme.find("\n\n", names) - names);
    std::vector<std::string> strangers;
    for (const std::string_view row : Strings::SplitInPlace(table, '\n')) {
        const auto cells = Strings::SplitInPlace(row, '|');
        if (row.starts_with("| Name") || row.starts_with("|--")) continue;
        for (const std::string_view word : Strings::SplitInPlace(cells.at(3), ','))
            strangers.push_back(" " + std::string(Strings::Trim(word)));
    }
    ASSERT_GT(strangers.size(), 9);
    for (const auto* folder : {"texts", "bundles/Texts"}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(content / folder)) {
            if (!file.is_regular_file() || !Strings::Contains(file.path().string(), "_str")) continue;
            std::ifstream lines(file.path());
            for (std::string line; std::getline(lines, line);) {
                if (line.starts_with("# ")) continue;
                std::string words = " " + Strings::ToLower(line.substr(std::min(line.find('|'), line.size())));
                std::ranges::replace_if(words, [](char c) { return c != '\'' && std::ispunct(c); }, ' ');
                for (const std::string& stranger : strangers)
                    EXPECT_FALSE(Strings::Contains(words, stranger))
                        << stranger << " in " << file.path().filename() << ": " << line;
            }
        }
    }
}

TEST_F(LanguageTest, AnOfferOfOneKindOfGoodsNamesThem) {
    constexpr int32_t kScrollExchange = 313;  // It draws one of many scrolls.
    FillRowTexts(Game::RSC(), "ENG");
    size_t found = 0;
    const auto expectNamed = [&](QFGoodsType::Type type, int64_t rscId, const std::string& told) {
        std::string goods = Strings::ToLower(QFGoodsTypeInstance::GetGoodsName(type, rscId));
        goods.resize(std::min(goods.find(" ("), goods.size()));  // For how long: the offer says it in its own way.
        found += !goods.empty();
        EXPECT_TRUE(Strings::Contains(Strings::ToLower(told), goods)) << told << ": " << goods;
    };
    const TextTable words = TextTable::InLanguage("Texts/shop_str", "ENG");
    for (const Shop& offer : Game::RSC().shop->list) {
        const std::string id = std::to_string(offer.id);
        if (offer.itemList.size() == 1 && offer.id != kScrollExchange)
            expectNamed(offer.Type(), offer.itemList.front().product_rsc_id,
                        words.Get(id) + " " + words.Get(id + "_detail"));
    }
    for (const auto& [id, offer] : Game::RSC().guild_point_shop->dic)
        expectNamed(QFGoodsType::Type{offer.goods_type}, offer.goods_rsc_id,
                    offer.field_name + " " + offer.field_detail);
    EXPECT_GT(found, 30);
}

TEST_F(LanguageTest, AChangeOfLanguageRenewsTheLabelsAndAPreviewDoesNot) {
    const auto provide = [] {
        constexpr std::string_view text = "KEY|ENG|DEU|THA\nCommon_Yes|Yes|Ja\nCommon_No|No||ไม่";
        Resources::Provide("Texts/UI_str", std::make_shared<TextAsset>(Bytes(text.begin(), text.end())));
    };
    const SpriteText& label = *Make("Label text key=Common_Yes").GetComponent<SpriteText>();
    provide();
    LocalizedText::InitLanguageChange("DEU");
    EXPECT_EQ(LocalizedText::Get("Common_Yes"), "Ja");
    EXPECT_EQ(LocalizedText::GetLanguageCode(), "ENG");
    EXPECT_EQ(label.Text(), "Yes");

    provide();
    LocalizedText::Init("DEU");
    EXPECT_EQ(label.Text(), "Ja");
    EXPECT_EQ(LocalizedText::Get("Common_No"), "No");
}

TEST_F(LanguageTest, TurnsTheDevicesLanguageIntoCodes) {
    const struct {
        const char *tag, *game, *twoLetters;
    } cases[] = {{"de-AT", "DEU", "de"},      {"fr", "FRA", "fr"}, {"zh-CN", "CHI", "zh"},
                 {"zh-Hant-TW", "ZHO", "zh"}, {"ru", "RUS", "ru"}, {"", "", ""}};
    for (const auto& each : cases) {
        Application::SetSystemLanguage(each.tag);
        EXPECT_EQ(LanguageCode::GetGameLanguageCode(), each.game);
        EXPECT_EQ(LanguageCode::GetSystemLanguageCode(LanguageCode::Kind::ISO639_1), each.twoLetters);
        EXPECT_EQ(LanguageCode::ISO639_2_To_ISO639_1(each.game), each.twoLetters);
    }
}

TEST_F(LanguageTest, MovesAnEnglishPlayerToANewLanguageOnce) {
    UserCommonData& preferences = UserDataManager::CommonData();
    Application::SetSystemLanguage("th");
    preferences.new_language_list.Set(R"(["THA"])");
    EXPECT_EQ(LanguageCode::GetNewLanguageCode("KOR"), "KOR");

    preferences.new_language_list.Set(R"(["THA"])");
    EXPECT_EQ(LanguageCode::GetNewLanguageCode("ENG"), "THA");
    EXPECT_EQ(preferences.currentLanguage(), "THA");
    EXPECT_EQ(LanguageCode::GetNewLanguageCode("ENG"), "ENG");
}

}  // namespace
}  // namespace gh
