// The mailbox. Other features put goods into it with Player::Mail.

#include <algorithm>
#include <utility>
#include <vector>

#include "data/schema/GeneralRows.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"
#include "standin/rules/Shop.h"

namespace gh::StandIn {
namespace {

// By the client's number for each way to take mail: all letters that bring these goods.
constexpr std::pair<int32_t, GoodsType> kTakenAtOnce[] = {{2, ACTION_POINT}, {3, FRIEND_POINT}, {4, GUILD_POINT}};
// The last way must match the last number in the table above, as it bounds what a request may ask
// for.
constexpr int32_t kOneLetter = 1, kLastWay = 4;

// Without those whose time is over.
Belongings<Letter>& LettersOf(Player& player) {
    auto& letters = player.Of<Mailbox>().letters;
    // Letters are dropped for good whenever the mailbox is opened, so listing and taking agree on
    // what is there. One that expires at this very second is gone already.
    letters.remove_if([&](const Letter& letter) { return letter.expires <= player.now; });
    return letters;
}

// --- The list

JSONObject CommentBlock(const Letter& letter, int32_t textId) {
    auto block = JSONObject::Object({{"msg_id", letter.kind},
                                     {"number", letter.recommend_count},
                                     {"provide_count", letter.retention_count},
                                     {"remain_count", letter.remain_count},
                                     {"bonus_index", letter.bonus_index},
                                     {"rewarded_index", letter.rewarded_index},
                                     {"package_id", letter.package_id}});
    // Left out for letters without a text of their own, whose number is 0.
    if (textId > 0) block.AddField("text_id", textId);
    return block;
}

JSONObject LetterBlock(const Letter& letter, int32_t textId) {
    return JSONObject::Object({{"msgid", letter.id},
                               {"sender_name", letter.sender_name},
                               {"sender_userid", letter.sender_userid},
                               {"type", letter.goods.type},
                               {"qty", letter.goods.amount},
                               {"rsc_id", letter.goods.rsc_id},
                               {"expire_time", DateText(letter.expires)},
                               {"comment", CommentBlock(letter, textId)}});
}

// The operators write in every language; here all say the same.
JSONObject TextBlock(const std::string& text, int32_t textId) {
    auto block = JSONObject::Object({{"text_id", textId}});
    for (const char* language : {"KOR", "ENG", "JPN", "ZHO", "CHI", "FRA", "DEU", "THA"})
        block.AddField(language, text);
    return block;
}

const StandInReply listMail("QFReqMessageList", [](StandInExchange& exchange) {
    FollowGuild(exchange);  // Its missions and battles pay by mail.
    // Both calls may add letters, so they have to come before the list is read.
    MailDueGoods(exchange.player);
    auto letters = JSONObject::Array(), texts = JSONObject::Array();
    for (const Letter& letter : LettersOf(exchange.player)) {
        // Texts are numbered from 1, and just for this answer. If the first and the third of three
        // letters have a text, the letters get 1, 0 and 2.
        const int32_t textId = letter.text.empty() ? 0 : texts.Count() + 1;
        if (textId > 0) texts.Add(TextBlock(letter.text, textId));
        letters.Add(LetterBlock(letter, textId));
    }
    exchange.Answer("inbox_list", letters).Answer("message_text_list", texts);
});

// --- Taking

// Nobody can hold more friend points than the limit, and a letter is not opened for a part of them.
bool Fits(const Player& player, const Goods& goods) {
    return goods.type != FRIEND_POINT ||
           player.Amount(FRIEND_POINT) + goods.amount <= player.tables.general->max_friendship_point;
}

void TakeOne(Player& player, int64_t id) {
    auto& letters = LettersOf(player);
    // A copy, as the letter itself is removed below.
    const Letter letter = letters.At(id);
    player.Grant(letter.goods);
    letters.remove_if([id](const Letter& other) { return other.id == id; });
}

void TakeAll(Player& player, GoodsType type) {
    LettersOf(player).remove_if([&](const Letter& letter) {
        // Goods are granted while the letters are gone through, so each check counts what earlier
        // letters brought. With a limit of 100 friend points and 80 in hand, letters of 15, 10 and
        // 5 lead to 95, then the 10 stays in the mailbox, and the 5 fills up to 100.
        if (letter.goods.type != type || !Fits(player, letter.goods)) return false;
        player.Grant(letter.goods);
        return true;
    });
}

const StandInReply takeMail("QFReqMessageReceive", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int64_t id = exchange.Id("message_id");
    const int32_t way = exchange.Number("recv_type", kOneLetter, kLastWay);
    if (way == kOneLetter) TakeOne(player, id);
    // A single letter has way 1, which is not in the table, so nothing more is taken for it.
    for (const auto& [number, type] : kTakenAtOnce) {
        if (number == way) TakeAll(player, type);
    }
    // Zero stands for many letters; which goods came is told by the gains.
    exchange.Answer("message_id", way == kOneLetter ? id : 0).AnswerGains("goods_info").AnswerGoods();
    // A letter may have held a booster, as the markets send theirs by mail.
    exchange.Answer("booster_state", BoostersBlock(player));
});

}  // namespace
}  // namespace gh::StandIn
