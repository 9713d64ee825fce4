#include "net/PacketSecurity.h"

#include <gmock/gmock.h>

#include "core/Security.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "net/QFSecManager.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

// The cipher texts were made with "openssl enc -aes-128-cbc".
TEST(PacketSecurity, PadsShortKeysAndCutsLongOnes) {
    const struct {
        std::string plain, key, cipher;
    } cases[] = {{R"({"api":"héllo"})", "short", "+gyz0Uvt5YuvgP51/oaIQBlFRPxWmqcGfjtxyRFDNDI="},
                 {"", "0123456789abcdef and more", "N3Ii4GGpJMWRzZwn6hY+1A=="}};
    for (const auto& [plain, key, cipher] : cases) {
        EXPECT_EQ(PacketSecurity::Encrypt(plain, key), cipher);
        EXPECT_EQ(PacketSecurity::Decrypt(cipher, key), plain);
    }
}

TEST(PacketSecurity, WhatDoesNotDecipherIsNone) {
    for (const std::string& text :
         std::vector<std::string>{"", "<html>", "AAAA", PacketSecurity::Encrypt("a", "other")}) {
        EXPECT_EQ(PacketSecurity::Decrypt(text, "key"), std::nullopt) << text;
    }
}

TEST(QFSecManager, DevelopmentKeysFitTheCiphers) {
    QFSecManager::LoadKey();
    EXPECT_EQ(QFSecManager::aes_key.size(), 16u);
    EXPECT_NO_THROW(Security::EncryptBytes(AsBytes("a"), QFSecManager::FILES_KEY, QFSecManager::FILES_IV));
}

TEST(QFSecManager, TakesAllKeysOfTheNamedFileOrNone) {
    const TempFolder folder;
    const auto file = folder.Path() / "keys";
    Settings::Set("keys", file.string());
    EXPECT_THROW(QFSecManager::LoadKey(), Error);
    Files::WriteText(file, R"({"aes":"a","asset_key":"b"})");
    EXPECT_THROW(QFSecManager::LoadKey(), FormatError);
    EXPECT_EQ(QFSecManager::aes_key, "");

    Files::WriteText(file, R"({"aes":"a","asset_key":"b","asset_iv":"c"})");
    QFSecManager::LoadKey();
    EXPECT_EQ(QFSecManager::aes_key + QFSecManager::FILES_KEY + QFSecManager::FILES_IV, "abc");
}

}  // namespace
}  // namespace gh
