/*
 * Pins down the wire form of the static data byte by byte, in both directions, and the errors that
 * damaged bytes raise. Messages are given as hex next to a struct or to the text files it is
 * parsed from; ExpectWireForm writes and reads them, and ErrorOf turns a failed read into the name
 * of its error. The root and its tables are framed: their own fields lie under an include tag and
 * the version beside it. The last tests choose the type at run time by a numeric key.
 */
#include "data/wire/GhRSCProtocol.h"

#include <gmock/gmock.h>

#include <random>

#include "data/interop/ProtoSchema.h"
#include "data/wire/HexBytes.h"
#include "data/wire/KnownTypes.h"
#include "data/wire/MessageLayout.h"
#include "data/wire/TextForm.h"
#include "data/wire/WireReader.h"
#include "data/wire/WireWriter.h"

namespace gh {
namespace {

using testing::ElementsAre;

template <class T>
std::unique_ptr<T> Read(const std::string& hex) {
    return GhRSCProtocol::FromBytes<T>(HexBytes(hex));
}

// The message is written as these bytes, and they are read as this message.
template <class T>
void ExpectWireForm(const T& message, const std::string& hex) {
    EXPECT_EQ(Hex::Encode(GhRSCProtocol::ToBytes(message)), Hex::Encode(HexBytes(hex)));
    EXPECT_TRUE(GhRSCProtocol::Equal(*Read<T>(hex), message)) << hex;
}

template <class T>
void ReadAs(const Bytes& bytes) {
    GhRSCProtocol::FromBytes<T>(bytes);
}

std::string ErrorOf(const std::function<void()>& act) {
    try {
        act();
    } catch (const Error& error) {
        // typeid on the reference gives the class that was thrown, not the base Error. Exceptions
        // of other kinds pass through and fail the test.
        return ClassName(typeid(error));
    }
    return "no error";
}

TEST(GhRSCProtocol, FramesTheRootAndItsTables) {
    // In the case with version 5, C23E is tag 1000 with 9 bytes of tables, 0A 07 the table at tag
    // 1, CA3E 04 its own fields under tag 1001, and 0A 02 0801 the one row. 0805, the version of
    // the root, lies behind the frame. Two tables stand in the order of their own tags, even where
    // their include tags fall, as FA47 and F247 do.
    const std::pair<TextForm::Files, const char*> cases[] = {
        {{}, "C23E 00"},
        {{{"GhRSC.txt", "version = 7"}}, "C23E 00 0807"},
        {{{"user_level.txt", ""}}, "C23E 05 0A 03 CA3E 00"},
        {{{"GhRSC.txt", "version = 5"}, {"user_level.txt", "list = [{user_lv = 1}]"}},
         "C23E 09 0A 07 CA3E 04 0A 02 0801 0805"},
        {{{"general.txt", "version = 2"}}, "C23E 08 BA01 05 FA3F 00 0802"},
        {{{"card_ticket_info.txt", ""}, {"card_awakend_skill_info.txt", ""}},
         "C23E 0C F208 03 FA47 00 FA08 03 F247 00"},
        {{{"monthly_event_reward.txt", ""}}, "C23E 06 B20A 03 B249 00"},
        {{{"unit_breakout_cost.txt", "list = [3, 0]"}}, "C23E 0A B202 07 F240 04 0803 0800"},
        {{{"pattern.txt", "dic = [5: {}, 0: none]"}}, "C23E 0F 1A 0D DA3E 0A 0A04 0805 1200 0A02 0800"},
        {{{"guild_mission_level_info.txt", "dic = [3: 0]"}}, "C23E 0C A204 09 9A43 06 0A04 0803 1000"},
        {{{"guild_battle_info.txt", "guild_battle_initial_attack_point = 5"}}, "C23E 08 8A05 05 8244 02 3805"},
        {{{"reward_world_raid_group.txt", "fixed_group = [{}] rival_group = [{}]"}},
         "C23E 0A E209 07 E248 04 1200 1A00"},
    };
    for (const auto& [files, hex] : cases) ExpectWireForm(*TextForm::Parse(files), hex);
}

TEST(GhRSCProtocol, WritesEachKindOfValue) {
    // A number of 0 is left out as a plain field but written in a list, which would lose an
    // element otherwise, and as the key or the number of a map entry.
    ExpectWireForm(CurrencyCode{.id = 150, .code = "abc"}, "08 9601 12 03 616263");
    // Empty text is written, so it can be told from text that is absent.
    ExpectWireForm(CurrencyCode{.format_str = ""}, "1A 00");
    ExpectWireForm(TimeEventInfo{.value = 4}, "0A00 1200 1A00");
    // A negative 32-bit number is extended to 64 bits, which takes ten bytes.
    ExpectWireForm(Target{.skilldesc_ui_id = -1}, "18 FFFFFFFFFFFFFFFFFF01");
    ExpectWireForm(InAppInfo{.price = 1}, "2D 0000803F");
    ExpectWireForm(InAppInfo{.price = -0.0f}, "");
    ExpectWireForm(Package{.combine_package = true}, "68 01");
    ExpectWireForm(Rune{.potential_option_count = 255}, "18 FF01");
    ExpectWireForm(FixedPetInfo{.fixed_pet_id = int64_t{1} << 32}, "08 8080808010");
    // ClearStar is not written, and neither is the id in the next line; Equal does not mind the
    // difference.
    ExpectWireForm(Stage{.restriction = 2, .waveList = {1, 0}, .ClearStar = 3}, "68 02 9001 01 9001 00");
    ExpectWireForm(ActiveSkillSet{.active_skill1_rsc_id = 1}, "");
    ExpectWireForm(MapEntry<Artifact::ArtifactType, Artifact>{Artifact::ArtifactType{12}}, "08 0C");
    ExpectWireForm(MapEntry<std::string, int32_t>{""}, "0A00 1000");
    ExpectWireForm(MapEntry<int32_t, std::vector<int32_t>>{}, "0800");
}

TEST(GhRSCProtocol, TakesFieldsInAnyOrderAndForm) {
    const std::pair<const char*, const char*> sameAs[] = {
        {"18 03 10 09 10 02", "10 02 18 03"},                               // out of order, and the last one stands
        {"0A 03 64 C801 08 05 0A 00", "08 64 08 C801 08 05"},               // packed, unpacked, packed and empty
        {"08 01 10 02 08 03", "08 01 08 03 10 02"},                         // a list in two runs
        {"10 FFFFFFFF0F", "10 FFFFFFFFFFFFFFFFFF01"},                       // -1 without its sign extended
        {"20 01 29 0102030405060708 32 01 FF 3D 01020304 10 02", "10 02"},  // unknown fields of each wire type
        {"23 10 09 2B 2C 24 18 03", "18 03"},                               // an unknown group with another inside
    };
    for (const auto& [given, written] : sameAs) {
        // Writing again brings each form to the one that the writer makes, and the unknown fields
        // drop out on the way.
        EXPECT_EQ(GhRSCProtocol::ToBytes(*Read<UnitPowerupRate>(given)), HexBytes(written)) << given;
    }
    EXPECT_EQ(Read<Dungeon>("1B 10 07 1C 08 01")->list.at(0).stage_id, 7) << "a group in place of a message";
}

TEST(GhRSCProtocol, MergesAMessageThatIsSplitInTwo) {
    // The value comes in two parts, first 1 and 2, then 3 for the second field and 4 for the
    // third. A number given later wins and the rest stays, which makes {1, 3, 4}.
    const auto entry = Read<MapEntry<int32_t, Target>>("12 04 0801 1002 08 05 12 04 1003 1804");
    EXPECT_EQ(entry->key, 5);
    EXPECT_TRUE(GhRSCProtocol::Equal(*entry->value, Target{1, 3, 4}));

    // The version first, the root twice, then the table again with nothing but its version.
    const auto rsc = Read<GhRSC>("0805 C23E 09 0A07CA3E040A020801 C23E 0D 0A07CA3E040A020802 0A02 0809");
    EXPECT_EQ(rsc->version, 5);
    EXPECT_EQ(rsc->user_level->version, 9);
    ASSERT_EQ(rsc->user_level->list.size(), 2u);
    EXPECT_EQ(rsc->user_level->list[1].user_lv, 2);
}

TEST(GhRSCProtocol, RefusesDamagedData) {
    struct Case {
        const char* what;
        void (*read)(const Bytes&);
        std::string hex;
        std::string error;
    };
    // Each 23 opens one more group and none is closed, so a reader that went down without a limit
    // would use up its stack.
    std::string groups;
    for (int level = 0; level < 100'000; ++level) groups += "23";
    // The class of the error counts too. Data that ends early is an EndOfDataError, but a length
    // that leaves its message while more bytes follow is a FormatError. 256 in a byte is an
    // OverflowError, whereas 2^32 in a 32-bit number is a FormatError. In 1200 1200 127F the
    // doubled key is met before the part that is cut off, so it is the one reported.
    const Case cases[] = {
        {"cut off in a table", ReadAs<GhRSC>, "C23E 09 0A 07 CA3E", "EndOfDataError"},
        {"cut off in a number", ReadAs<GhRSC>, "C23E 00 08 80", "EndOfDataError"},
        {"cut off in a group", ReadAs<Target>, "23 08 01", "EndOfDataError"},
        {"hostile length", ReadAs<CurrencyCode>, "12 FFFFFFFFFFFFFFFFFF01", "EndOfDataError"},
        {"length beyond its message", ReadAs<GhRSC>, "C23E 02 0A 03 0805 0805", "FormatError"},
        {"endless number", ReadAs<Target>, "08 FFFFFFFFFFFFFFFFFFFF01", "FormatError"},
        {"more than 32 bits", ReadAs<Target>, "08 8080808010", "FormatError"},
        {"wire type 7", ReadAs<GhRSC>, "17", "FormatError"},
        {"tag 0", ReadAs<Target>, "00 01", "FormatError"},
        {"wrong wire type", ReadAs<Target>, "0A 00", "FormatError"},
        {"a number for a message", ReadAs<Dungeon>, "18 01", "FormatError"},
        {"end of no group", ReadAs<Target>, "24", "FormatError"},
        {"end of another group", ReadAs<Target>, "23 2C", "FormatError"},
        {"endless nesting", ReadAs<Target>, groups, "FormatError"},
        {"boolean of 2", ReadAs<Package>, "68 02", "FormatError"},
        {"forged value record", ReadAs<Equipment>, "3A 02 0805", "FormatError"},
        {"byte of 256", ReadAs<Rune>, "18 8002", "OverflowError"},
        {"key twice", ReadAs<CinnabarEventPid>, "12 02 0801 12 02 0801", "ArgumentError"},
        {"key twice, first without a row", ReadAs<Artifact>, "12 00 12 02 1200", "ArgumentError"},
        {"key twice, ahead of other damage", ReadAs<CinnabarEventPid>, "1200 1200 127F", "ArgumentError"},
        {"no text key", ReadAs<PushMsgInfo>, "0A 02 1200", "ArgumentError"},
        {"no root", ReadAs<GhRSC>, "08 05", "InvalidCastError"},
        {"a table for the root", ReadAs<GhRSC>, "CA3E 00", "InvalidCastError"},
        {"no include tag", ReadAs<GhRSC>, "C23E 02 0A00", "InvalidCastError"},
        {"an include tag that names nothing", ReadAs<GhRSC>, "C23E 05 0A 03 CA41 00", "InvalidCastError"},
        {"another table's include tag", ReadAs<GhRSC>, "C23E 06 F208 03 F247 00", "InvalidCastError"},
        {"two include tags", ReadAs<MetaInfo>, "CA3E 00 D23E 00", "InvalidCastError"},
    };
    for (const Case& c : cases) EXPECT_EQ(ErrorOf([&] { c.read(HexBytes(c.hex)); }), "gh::" + c.error) << c.what;
}

TEST(GhRSCProtocol, BoundsRootsNestedInRoots) {
    WireWriter out;
    // Each level wraps two messages, the frame of a root and a table field in it, so kMaxDepth
    // levels go twice as deep as that number.
    const std::function<void(int)> nest = [&](int levels) {
        if (levels > 0) out.WriteNested(GhRSC::kIncludeTag, [&] { out.WriteNested(1, [&] { nest(levels - 1); }); });
    };
    nest(WireReader::kMaxDepth);
    EXPECT_THROW(ReadAs<GhRSC>(out.TakeBytes()), FormatError);
}

// The sanitizers are the judges here.
TEST(GhRSCProtocol, SurvivesRandomDamage) {
    ProtoSchema schema;
    const Bytes whole = ToBytes(schema.FullFile(1)->SerializeAsString());
    // Without a seed the generator gives the same numbers in each run, so a failure can be
    // repeated.
    std::mt19937 random;
    for (int round = 0; round < 200; ++round) {
        Bytes damaged = whole;
        damaged[random() % damaged.size()] = static_cast<uint8_t>(random());
        // Either outcome will do: the changed byte may leave data that still reads, or raise an
        // Error.
        ErrorOf([&] { ReadAs<GhRSC>(damaged); });
    }
}

TEST(GhRSCProtocol, ListsTheFieldsOfEveryMessageInTheOrderOfTheirTags) {
    const std::function<void(const MessageLayout&)> check = [&](const MessageLayout& message) {
        for (int last = 0; const FieldLayout& field : message.fields) {
            // The exchange gives the tag before and stores this one. Strictly rising tags also
            // rule out one that is used twice.
            EXPECT_GT(field.tag, std::exchange(last, field.tag)) << message.name << ' ' << field.name;
            if (field.message) check(*field.message);
        }
    };
    check(MessageLayout::Root());
}

TEST(GhRSCProtocol, NamesTypesByKey) {
    // The root, a table and MetaInfo share the key 167, and a type that has no key gives -1.
    const std::pair<const std::type_info&, int> cases[] = {
        {typeid(GhRSC), 167},
        {typeid(UnitProtocol), 167},
        {typeid(MetaInfo), 167},
        {typeid(SecProtoInt), 168},
        {typeid(Unit), 192},
        {typeid(MapEntry<int32_t, Unit>), 354},
        {typeid(MapEntry<int64_t, FixedPetInfo>), 405},
        {typeid(MapEntry<int32_t, RewardReturnUserInfo>), 462},
        {typeid(std::vector<Unit>), -1},
    };
    for (const auto& [type, key] : cases) EXPECT_EQ(GhRSCProtocol::GetKeyImpl(type), key) << ClassName(type);
}

TEST(GhRSCProtocol, WritesByKey) {
    const auto written = [](int key, MessageRef value) {
        WireWriter out;
        GhRSCProtocol::Serialize(key, value, out);
        return out.TakeBytes();
    };
    UserLevelProtocol table;
    table.version = 3;
    table.list.emplace_back();
    // Under key 167 the table is written with its include tag and the version behind it. Under its
    // own key 1 both are left out.
    EXPECT_EQ(written(167, table), HexBytes("CA3E 02 0A00 0803"));
    EXPECT_EQ(written(1, table), HexBytes("0A00"));
    EXPECT_EQ(written(167, MetaInfo()), Bytes());
    // Keys that name no type write nothing and raise nothing, while a known key with a value of
    // another type is an error.
    EXPECT_EQ(written(-1, table), Bytes());
    EXPECT_EQ(written(463, table), Bytes());
    EXPECT_THROW(written(0, table), InvalidCastError);
    EXPECT_THROW(written(167, Unit()), InvalidCastError);
    EXPECT_THROW(written(354, MapEntry<int32_t, Jewel>()), InvalidCastError);
    EXPECT_THROW(written(192, {}), NullReferenceError);

    // A kind of table that the protocol does not know is refused, not written as its base.
    struct Derived : UserLevelProtocol {};
    EXPECT_THAT([&] { written(167, Derived()); },
                testing::ThrowsMessage<InvalidOperationError>(testing::StartsWith("Unexpected sub-type: gh::")));
}

TEST(GhRSCProtocol, ReadsByKeyIntoTheValueGiven) {
    const auto read = [](int key, AnyMessage value, const std::string& hex) {
        const Bytes bytes = HexBytes(hex);
        WireReader in(bytes);
        return GhRSCProtocol::Deserialize(key, std::move(value), in);
    };
    // The value is handed in and comes back as the same object, with the 6 added behind its 5.
    auto level = std::make_unique<UnitLevel>(UnitLevel{{5}});
    const UnitLevel* address = level.get();
    level = read(198, std::move(level), "08 06").Take<UnitLevel>();
    EXPECT_EQ(level.get(), address);
    EXPECT_THAT(level->total_experience, ElementsAre(5, 6));

    EXPECT_TRUE(read(0, {}, "0A 03 CA3E 00").Take<GhRSC>()->user_level);
    // With no value given and no include tag to choose a type, a plain MetaInfo is made; a given
    // GhRSC keeps its type, as the next line shows.
    EXPECT_EQ(read(167, {}, "").Ref().Type(), typeid(MetaInfo));
    EXPECT_EQ(read(167, AnyMessage::New<GhRSC>(), "08 04").Take<GhRSC>()->version, 4);
    EXPECT_FALSE(read(463, {}, "08 04"));
    EXPECT_THROW(read(18, AnyMessage::New<GhRSC>(), ""), InvalidCastError);
}

}  // namespace
}  // namespace gh
