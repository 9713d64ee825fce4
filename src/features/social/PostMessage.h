/*
 * Describes a letter as plain data that PostDB keeps and MailGoods tells about once its goods are
 * taken. The id identifies and orders letters, the goods type and quantity say what is inside, and
 * the message type selects the wording.
 */
#pragma once

#include <cstdint>
#include <string>

#include "data/QFElementSO.h"
#include "data/schema/QFGoodsType.h"

namespace gh {

// One letter of the mailbox: goods of one kind that wait for the player.
struct PostMessage : QFElementSO {
    // Chooses the letter's text: the number is the text's key in "Texts/post_str".
    enum MessageType : int32_t {
        // These values are text keys and so are fixed: renumbering one would show another text.
        // New kinds need a number of their own and an entry in the texts.
        From_GM = 100,
        SecretDungeon = 110,
        BattleWithFriendUnit = 120,
        Friend_Gift = 121,
        Friend_Graduation = 123,
        Daily = 130,
        Weekly = 131,
        InviteFriend = 140,
        RecommendUser = 141,
        RecommendUserCount = 142,
        From_InApp = 150,
        Package = 151,
        Retention = 152,
        PointMarket = 153,
        GuildShopItem = 154,
        InAppFirstBonus = 155,
        From_Cinnabar = 160,
        AmbrelPRZReward = 170,
        ThreeDaysBonus = 180,
        ThreeDaysRetention = 181,
        SevenDaysBonus = 182,
        SevenDaysRetention = 183,
        BeLegendEvent = 185,
        RewardReturnUser = 186,
        GuideQuest = 187,
        GuideQuestAchieve = 188,
        DungeonClear = 190,
        BeginnerPack = 191,
        GuildMissionLine = 195,
        GuildMissionStreak = 196,
        GuildMissionBingo = 197,
        SummonMissionReward = 198,
        GuildBattleDefenceWin = 200,
        GuildBattleDailyOffenceWin = 201,
        GuildBattleDailyOffenceLose = 202,
        GuildBattleDailyDefenceWin = 203,
        GuildBattleDailyDefenceLose = 204,
        GuildBattleScouting = 205,
        GuildBattleOffence = 206,
        GuildBattleWithGuildMember = 207,
        Retention2Years = 212,
        SecretDungeonSuccess = 213,
        SecretDungeonFail = 214,
        CustomMessage = 1000,
        CustomMessage_NeedNickName = 1001,
    };

    // Compares the id alone, so two copies of one letter match even if their other fields differ.
    bool IsSameAs(const PostMessage& other) const { return msgid == other.msgid; }

    int64_t msgid = 0;  // A larger one is newer.
    std::string sender_name;
    int64_t sender_userid = 0;
    QFGoodsType::Type type = QFGoodsType::Type::NONE;
    // The toast for summon tickets shows this number instead of the quantity of the goods
    // received.
    int32_t qty = 0;
    // On the clock of Util::QuickServerTime. PostDB::RemoveExpired drops the letter as soon as
    // that time reaches this value, so the default of 0 counts as expired.
    int64_t expire_time = 0;
    MessageType msg_type = From_GM;
    // What the texts of some kinds tell:
    int32_t text_id = 0, recommend_count = 0, retention_count = 0, remain_count = 0;
    std::string custom_text;
    int32_t bonus_index = 0, rewarded_index = 0, package_id = 0;
};

}  // namespace gh
