/*
 * Numbers the kinds of chat message; CommonChat::GetBytesWithType writes the number as the first
 * four bytes of a payload, ahead of the body.
 */
#pragma once

#include <cstdint>

namespace gh {

// The kind of a chat message, as its payload begins with it.
enum class ChatType : int32_t {
    // Being zero, this is also what a CommonChat holds until its chat_type is set.
    NormalChat = 0,
    SystemNotify = 99,
    NormalChat_V2 = 1000,
    GotUnitNotify_V2 = 1001,
    GotEquipmentNotify_V2 = 1002,
    EquipmentPowerupMaxNotify_V2 = 1003,
    GotJewelNotify_V2 = 1004,
    FriendRequest_V2 = 1005,
    FriendAccepted_V2 = 1006,
    SecretDungeonOpened_V2 = 1007,
    NormalNotify_V2 = 1008,
    GuildChat_V2 = 1009,
    GuildSystemNotify_V2 = 1010,
    GuildNotice_V2 = 1011,
    GuildUserSend_V2 = 1012,
    GuildMissionInfo_V2 = 1013,
    TowerHardClear_V2 = 1014,
    TowerNormalClear_V2 = 1015,
    GuildMemberNoti_V2 = 1016,
    GuildBattleNoti_V2 = 1017,
    RepresentUnitChange_V2 = 1018,
    CinnabarEventNotify_V2 = 1019,
    // 1020 is skipped. The values are written out one by one, so the gap shifts nothing; clients
    // that disagree on a number would take one kind for another.
    EquipmentBlessedPowerupNotify_V2 = 1021,
    EggToPetNotify_V2 = 1022,
    ShopToPetNotify_V2 = 1023,
    MailToPetNotify_V2 = 1024,
    CombineToPetNotify_V2 = 1025,
    TowerHardPerfectClear_V2 = 1026,
    EnhancedSkillNotify_V2 = 1027,
    MaxEnhancedSkillNotify_V2 = 1028,
    GotRuneNotify_V2 = 1029,
    FriendGraduation_V2 = 1030,
    LegendSecretDungeon_V2 = 1031,
    TowerHellClear_V2 = 1032,
    TowerHellPerfectClear_V2 = 1033,
    EventSecretDungeon_V2 = 1034,
    GotCardMakeNotify_V2 = 1035,
    EquipmentTranscendNotify_V2 = 1036,
};

}  // namespace gh
