#include "data/ProtoLoader.h"

#include <gtest/gtest.h>

#include "core/Security.h"
#include "data/GameCachePath.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "data/wire/HexBytes.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/text/JSONObject.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

constexpr std::string_view kKey = "000102030405060708090a0b0c0d0e0f1011121314151617";
constexpr std::string_view kIv = "00000000000000000000000000000000";
const char* const kVersion5 = "C23E 09 0A 07 CA3E 04 0A 02 0801 0805";

class ProtoLoaderTest : public EngineTest {
protected:
    static std::string Path() { return GameCachePath::GameCachePath_RSCData(); }
    static Bytes Enciphered(const char* hex) { return Security::EncryptBytes(HexBytes(hex), kKey, kIv); }

    static std::string Outcome(const std::function<std::unique_ptr<GhRSC>()>& load) {
        try {
            const auto rsc = load();
            return rsc ? "version " + std::to_string(rsc->version) : "absent";
        } catch (const Error& error) {
            return ClassName(typeid(error));
        }
    }
};

TEST_F(ProtoLoaderTest, OutcomesOfTheEncipheredFile) {
    struct Case {
        const char* what;
        std::optional<Bytes> file;
        const char* outcome;
        std::string_view key = kKey;
        std::string_view iv = kIv;
    };
    const Case cases[] = {
        {"missing", std::nullopt, "gh::FileError"},
        {"sound", Enciphered(kVersion5), "version 5"},
        {"another IV", Enciphered(kVersion5), "version 5", kKey, "ffffffffffffffffffffffffffffffff"},
        {"empty, before the key is looked at", Bytes(), "absent", ""},
        {"no whole blocks", Bytes(33), "absent"},
        {"another key", Enciphered(kVersion5), "absent", kIv},
        {"no message", Enciphered("0F 00"), "absent"},
        {"cut off", Enciphered("C23E 09 0A 07 CA3E 04"), "gh::EndOfDataError"},
        {"no root", Enciphered("0805"), "gh::InvalidCastError"},
        {"key twice", Enciphered("C23E 09 1A 07 DA3E 04 0A00 0A00"), "gh::ArgumentError"},
        {"no key", Enciphered(kVersion5), "gh::ArgumentError", ""},
        {"odd key", Enciphered(kVersion5), "gh::ArgumentError", "abc"},
        {"short IV", Enciphered(kVersion5), "gh::ArgumentError", kKey, "00"},
    };
    for (const Case& c : cases) {
        if (c.file) Files::Write(Path(), *c.file);
        EXPECT_EQ(Outcome([&] { return ProtoLoader::loadEncryptObjectFromPath<GhRSC>(Path(), c.key, c.iv); }),
                  c.outcome)
            << c.what;
    }
}

TEST_F(ProtoLoaderTest, PlainFilesAndResourcesMayBeMissingButNotDamaged) {
    const std::pair<const char*, const char*> cases[] = {
        {nullptr, "absent"}, {kVersion5, "version 5"}, {"0F 00", "gh::FormatError"}, {"", "gh::InvalidCastError"}};
    for (const auto& [hex, outcome] : cases) {
        const std::string resource = std::string("GameData/") + outcome;
        if (hex) {
            Files::Write(Path(), HexBytes(hex));
            Resources::Provide(resource, std::make_shared<TextAsset>(HexBytes(hex)));
        }
        EXPECT_EQ(Outcome([&] { return ProtoLoader::loadObjectFromPath<GhRSC>(Path()); }), outcome);
        EXPECT_EQ(Outcome([&] { return ProtoLoader::loadObjectFromResources<GhRSC>(resource); }), outcome);
    }
}

TEST_F(ProtoLoaderTest, SavesEncipheredUnlessThereIsNothingToSave) {
    const auto rsc = ProtoLoader::deserializeProtoObject<GhRSC>(HexBytes(kVersion5));
    ProtoLoader::saveEncryptObjectToPath(Path(), *rsc, kKey, kIv);
    ProtoLoader::saveEncryptObjectToPath(Path(), UserLevel(), kKey, kIv);
    EXPECT_EQ(Files::Read(Path()), Enciphered(kVersion5));
}

TEST_F(ProtoLoaderTest, SavesPlainOverALongerFile) {
    const std::filesystem::path folder = Path() + ".rows";
    ProtoLoader::saveObjectToPath(folder, "/level", UserLevel{1, 2, 3, 4});
    ProtoLoader::saveObjectToPath(folder, "/level", UserLevel{9});
    EXPECT_EQ(Files::Read(folder / "level"), HexBytes("0809"));
    EXPECT_EQ(ProtoLoader::loadObjectFromPath<UserLevel>(folder / "level")->user_lv, 9);
}

TEST_F(ProtoLoaderTest, LoadsWhatTheBuildPacked) {
    const JSONObject keys = JSONObject::Parse(Files::ReadText(Settings::KeyFile()).value());
    const auto rsc = ProtoLoader::loadEncryptObjectFromPath<GhRSC>(Folders::Get().built / "GhRSC.dat",
                                                                   keys["asset_key"].Str(), keys["asset_iv"].Str());
    ASSERT_TRUE(rsc);
    EXPECT_GT(rsc->init_account->init_unit_slot, 0);
}

}  // namespace
}  // namespace gh
