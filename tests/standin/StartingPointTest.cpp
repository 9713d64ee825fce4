#include "standin/player/StartingPoint.h"

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "features/heroes/UnitManager.h"
#include "standin/player/Player.h"
#include "support/PlayerTest.h"

namespace gh::StandIn {
namespace {

class StartingPointTest : public GameTest {
protected:
    static constexpr int64_t kNow = 1'700'000'000;

    static void Write(const std::string& name, std::string_view text) {
        Files::WriteText(Folders::Get().data / (name + ".json"), text);
    }
    static PlayerRecord Read(const std::string& name) {
        return ReadStartingPoint(Folders::Get().data / (name + ".json"), 7, Game::RSC(), kNow);
    }
};

TEST_F(StartingPointTest, AFileThatStandsOnAnotherTellsOnlyWhatDiffers) {
    Write("first", R"({"nickname": "Wren", "purse": {"gold": 5, "diamond": 6}, "village_heroes": [1, 2],
        "heroes": [{"id": 1, "rsc_id": 10001, "level": 3}, {"id": 2, "rsc_id": 10002}],
        "stocks": [{"type": 37, "rsc_id": 1, "amount": 5}, {"type": 38, "rsc_id": 1, "amount": 5}],
        "pets": [{"id": 5, "rsc_id": 30001}]})");
    Write("second", R"({"from": "first", "purse": {"gold": 0}, "pets": []})");
    Write("third", R"({"from": "second", "village_heroes": [3],
        "heroes": [{"id": 2, "level": 9, "secret_cooltime": "now+2h"},
                   {"id": 3, "rsc_id": 10003, "secret_cooltime": "hour-1d"}],
        "stocks": [{"type": 38, "rsc_id": 1, "amount": 1}],
        "features": {"mailbox": {"letters": [{"id": 8, "expires": "now-1d", "goods": {"type": 2, "amount": 9}}]}}})");
    Player player(Read("third"), Game::RSC(), kNow);
    EXPECT_EQ(player.nickname, "Wren7");
    EXPECT_EQ(player.Amount(GOLD), 0);
    EXPECT_EQ(player.Amount(DIAMOND), 6);
    EXPECT_EQ(player.Amount(UNIT_FRAGMENT, 1), 5);
    EXPECT_EQ(player.Amount(UNIT_TICKET_FRAGMENT, 1), 1);
    EXPECT_EQ(player.village_heroes, std::vector<int64_t>{3});
    EXPECT_TRUE(player.pets.empty());
    EXPECT_EQ(player.heroes.size(), 3u);
    EXPECT_EQ(player.heroes.At(1).level, 3);
    EXPECT_EQ(player.heroes.At(2).level, 9);
    EXPECT_EQ(player.heroes.At(2).rsc_id, 10002);
    EXPECT_EQ(player.heroes.At(2).secret_cooltime, kNow + 7200);
    EXPECT_EQ(player.heroes.At(3).secret_cooltime, kNow - kNow % 3600 - 86400);
    EXPECT_EQ(player.Of<Mailbox>().letters.At(8).expires, kNow - 86400);

    Write("circle", R"({"from": "circle"})");
    EXPECT_THROW(Read("circle"), FormatError);
    Write("orphan", R"({"from": "nobody"})");
    EXPECT_THROW(Read("orphan"), FormatError);
}

// A misspelt name is passed over, and the player would only lack what it stands for.
void ExpectKnown(JSONRef told, JSONRef known, const std::string& place) {
    for (const auto [key, value] : told.Members()) {
        EXPECT_TRUE(known.HasField(key)) << place << ": nothing reads \"" << key << "\"";
        ExpectKnown(value, known[key], place + ", " + key);
    }
    if (!told->IsArray()) return;
    for (int i = 0; i < told.Count(); ++i) ExpectKnown(told[i], known[i], Format("{0} {1}", place, i + 1));
}

TEST_F(StartingPointTest, EveryFileTellsOnlyWhatIsRead) {
    for (const auto& file : std::filesystem::directory_iterator(Folders::Get().content / "accounts")) {
        if (file.path().extension() != ".json") continue;
        const JSONObject text = JSONObject::Parse(Files::ReadText(file).value_or(""));
        EXPECT_TRUE(text.IsObject()) << file.path() << " is no JSON object";
        JSONObject known = ToJSON(FromJSON<PlayerRecord>(text));
        for (const char* ownWord : {"from", "all_tutorials_cleared", "tutorials_ahead"}) known.AddField(ownWord, 0);
        ExpectKnown(text, known, file.path().filename());
    }
}

class FullSlotsTest : public PlayerTest {
protected:
    FullSlotsTest() : PlayerTest("full-slots") {}
};

TEST_F(FullSlotsTest, TheSeasonedPlayerHasNoRoomForAnotherHero) {
    EXPECT_TRUE(UnitManager::IsSlotFull());
    EXPECT_TRUE(UnitManager::GetUnit(112, kUserId));
}

TEST_F(SeasonedTest, TheSeasonedPlayerHasRoomForThirtyHeroes) {
    server.WithPlayer([](Player& player) { player.Grant({UNIT_APPOINT, 29, 10001}); });
    Restart();
    EXPECT_FALSE(UnitManager::IsSlotFull());
}

}  // namespace
}  // namespace gh::StandIn
