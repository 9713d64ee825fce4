/*
 * Checks how a chat message becomes a payload and is read back. A payload holds the type in four
 * bytes, low byte first, then a flag and the body. A plain body has a length of variable size
 * before it; a packed one has flag 1, four bytes of length and gzip data. Broken payloads must
 * give no message, or an exception if they end too early.
 */
#include <gmock/gmock.h>

#include "engine/codes/ByteOrder.h"
#include "engine/codes/Gzip.h"
#include "features/chat/ChatKinds.h"
#include "features/chat/kinds/PlayerChats.h"
#include "support/GameTest.h"

namespace gh {
namespace {

constexpr size_t kFlag = 4, kLength = 5;  // Where they stand in a payload.

// A notice whose body has so many letters.
GuildNoticeChat NoticeOfLength(size_t length) {
    GuildNoticeChat notice;
    notice.chat_type = ChatType::GuildNotice_V2;
    // The type is set before, as its digits count in the JSON. Each x adds one byte, so length
    // must not be below the size of the JSON with an empty msg.
    notice.msg.assign(length - notice.GetJson().size(), 'x');
    return notice;
}

class ChatMessageTest : public GameTest {};

TEST_F(ChatMessageTest, APayloadTellsItsTypeAndPacksOnlyLongBodies) {
    EXPECT_EQ(GuildNoticeChat().GetJson(), R"({"chat_type":0,"language_code":"","user_name":"","msg":""})");
    // The prefix holds 7 bits a byte, low ones first: 900 is 7 * 128 + 4, hence 0x84 0x07. At 901
    // the body is packed, and the empty prefix matches anything.
    for (const auto& [length, flag, prefix] :
         {std::tuple(127, 0, "\x7F"), {128, 0, "\x80\x01"}, {900, 0, "\x84\x07"}, {901, 1, ""}}) {
        const auto sent = NoticeOfLength(length);
        const Bytes payload = sent.GetBytesWithType();
        EXPECT_EQ(payload[kFlag], flag) << length;
        EXPECT_EQ(AsText(payload).substr(0, 4), std::string_view("\xF3\x03\0\0", 4));
        EXPECT_THAT(std::string(AsText(payload).substr(kLength)), testing::StartsWith(prefix));
        const auto read = ReadChat(payload, ChatChannel::Guild);
        ASSERT_TRUE(read);
        EXPECT_EQ(read->GetJson(), sent.GetJson());
        EXPECT_FALSE(ReadChat(payload, ChatChannel::World)) << "it has come on the wrong channel";
    }
}

TEST_F(ChatMessageTest, WhatIsBrokenIsNoMessage) {
    using Payload = ByteWriter<std::endian::little>;
    const auto start = [](ChatType type, uint8_t flag) { return Payload().Add(static_cast<int32_t>(type), flag); };
    const Bytes bomb = Gzip::Compress(Bytes(1 << 20, ' '));
    // In the row of nine 0xFF each byte says that another follows, so the length finds no end. The
    // last two rows have a well-formed body, so there the type decides.
    const Payload broken[] = {
        start(ChatType::NormalChat_V2, 0).Add(uint8_t{0}),                       // No body.
        start(ChatType::NormalChat_V2, 0).Add(uint8_t{2}).Add(AsBytes("[]")),    // No record.
        start(ChatType::NormalChat_V2, 0).Add(uint8_t{3}).Add(AsBytes("{\"a")),  // No JSON.
        start(ChatType::NormalChat_V2, 0).Add(Bytes(9, 0xFF)),                   // An endless length.
        start(ChatType::NormalChat_V2, 1).Add(int32_t{3}).Add(AsBytes("abc")),   // No gzip data.
        start(ChatType::NormalChat_V2, 1).Add(static_cast<int32_t>(bomb.size())).Add(bomb),
        start(ChatType{1020}, 0).Add(uint8_t{2}).Add(AsBytes("{}")),
        start(ChatType::TowerNormalClear_V2, 0).Add(uint8_t{2}).Add(AsBytes("{}")),
    };
    for (const Payload& payload : broken) EXPECT_FALSE(ReadChat(payload.bytes, ChatChannel::World));
    // Promises 99 bytes and brings 2. This throws instead of giving an empty result, so a caller
    // has to deal with both.
    const Payload cut = start(ChatType::NormalChat_V2, 0).Add(uint8_t{99}).Add(AsBytes("{}"));
    EXPECT_THROW(ReadChat(cut.bytes, ChatChannel::World), EndOfDataError);
}

}  // namespace
}  // namespace gh
