#include "features/chat/ChatKinds.h"

#include <algorithm>
#include <optional>

#include "engine/codes/ByteOrder.h"
#include "engine/codes/Gzip.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/kinds/GainNotices.h"
#include "features/chat/kinds/GuildNotices.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/kinds/PlayerNotices.h"

namespace gh {
namespace {

using enum ChatChannel;

constexpr size_t kLongestBody = 64 << 10;
constexpr int kLongestLength = 5;  // Bytes of a length that has 32 bits.

template <class Kind>
std::unique_ptr<CommonChat> Read(ChatType type, JSONRef body) {
    auto message = std::make_unique<Kind>();
    ReadJSON(body, *message);
    message->chat_type = type;
    return message;
}

constexpr bool kRelayed = true;

constexpr ChatKind kKinds[] = {
    {ChatType::NormalChat_V2, World, Read<NormalChat>},
    {ChatType::GuildChat_V2, Guild, Read<GuildChat>},
    {ChatType::GuildNotice_V2, Guild, Read<GuildNoticeChat>},
    {ChatType::GotUnitNotify_V2, World, Read<UnitNotifyChat>, kRelayed},
    {ChatType::EnhancedSkillNotify_V2, World, Read<UnitNotifyChat>, kRelayed},
    {ChatType::MaxEnhancedSkillNotify_V2, World, Read<UnitNotifyChat>, kRelayed},
    {ChatType::GotEquipmentNotify_V2, World, Read<EquipmentNotifyChat>, kRelayed},
    {ChatType::EquipmentPowerupMaxNotify_V2, World, Read<EquipmentNotifyChat>, kRelayed},
    {ChatType::EquipmentBlessedPowerupNotify_V2, World, Read<EquipmentNotifyChat>, kRelayed},
    {ChatType::EquipmentTranscendNotify_V2, World, Read<EquipmentNotifyChat>, kRelayed},
    {ChatType::GotJewelNotify_V2, World, Read<JewelNotifyChat>, kRelayed},
    {ChatType::GotRuneNotify_V2, World, Read<RuneNotifyChat>, kRelayed},
    {ChatType::GotCardMakeNotify_V2, World, Read<CardNotifyChat>, kRelayed},
    {ChatType::EggToPetNotify_V2, World, Read<PetNotifyChat>, kRelayed},
    {ChatType::ShopToPetNotify_V2, World, Read<PetNotifyChat>, kRelayed},
    {ChatType::MailToPetNotify_V2, World, Read<PetNotifyChat>, kRelayed},
    {ChatType::CombineToPetNotify_V2, World, Read<PetNotifyChat>, kRelayed},
    {ChatType::NormalNotify_V2, World, Read<NormalNotifyChat>, kRelayed},
    {ChatType::TowerHardClear_V2, World, Read<NormalNotifyChat>, kRelayed},
    {ChatType::TowerHardPerfectClear_V2, World, Read<NormalNotifyChat>, kRelayed},
    {ChatType::TowerHellClear_V2, World, Read<NormalNotifyChat>, kRelayed},
    {ChatType::TowerHellPerfectClear_V2, World, Read<NormalNotifyChat>, kRelayed},
    {ChatType::SecretDungeonOpened_V2, World, Read<SecretNotifyChat>, kRelayed},
    {ChatType::LegendSecretDungeon_V2, World, Read<SecretNotifyChat>, kRelayed},
    {ChatType::CinnabarEventNotify_V2, World, Read<CinnabarEventNotifyChat>},
    {ChatType::FriendRequest_V2, World, Read<SocialNotifyChat>},
    {ChatType::FriendAccepted_V2, World, Read<SocialNotifyChat>},
    {ChatType::RepresentUnitChange_V2, World, Read<SocialNotifyChat>},
    {ChatType::FriendGraduation_V2, World, Read<SocialNotifyChat>},
    {ChatType::GuildUserSend_V2, World, Read<SocialNotifyChat>},
    {ChatType::GuildMemberNoti_V2, Guild, Read<GuildMemberNotifyChat>},
    {ChatType::GuildSystemNotify_V2, Guild, Read<GuildSystemNotifyChat>},
    {ChatType::GuildMissionInfo_V2, Guild, Read<GuildMissionInfoChat>},
    {ChatType::GuildBattleNoti_V2, Guild, Read<GuildBattleNotifyChat>},
};

std::optional<size_t> TakeLength(ByteReader<std::endian::little>& payload) {
    size_t length = 0;
    for (int place = 0; place < kLongestLength; ++place) {
        const auto piece = payload.Take<uint8_t>();
        length |= static_cast<size_t>(piece & 0x7F) << (7 * place);
        if (piece < 0x80) return length;
    }
    return std::nullopt;
}

std::string TakeBody(ByteReader<std::endian::little>& payload) {
    const bool isPacked = payload.Take<uint8_t>() != 0;
    const auto length = isPacked ? payload.Take<uint32_t>() : TakeLength(payload);
    if (!length) return "";
    const ByteView bytes = payload.Take(*length);
    if (!isPacked) return ToText(bytes);
    const auto plain = Gzip::Decompress(bytes, kLongestBody);
    return plain ? ToText(*plain) : "";
}

}  // namespace

const ChatKind* ChatKind::Find(ChatType type) {
    const auto* found = std::ranges::find(kKinds, type, &ChatKind::type);
    return found == std::end(kKinds) ? nullptr : found;
}

std::unique_ptr<CommonChat> ReadChat(ByteView payload, ChatChannel channel) {
    ByteReader<std::endian::little> reader(payload);
    const ChatType type{reader.Take<int32_t>()};
    const ChatKind* kind = ChatKind::Find(type);
    if (!kind || kind->channel != channel) return nullptr;
    const auto body = JSONObject::TryParse(TakeBody(reader));
    return body && body->IsObject() ? kind->read(type, *body) : nullptr;
}

}  // namespace gh
