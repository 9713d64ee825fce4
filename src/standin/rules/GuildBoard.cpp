// What the members of a guild write to each other.

#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

// Keeps the guild's message board: posts are listed, written, changed and deleted in the guild's
// own list, which every request reaches through this check for membership. A writer of 0 stands
// for the player, and the right to change or delete rests on that. Each change is answered with
// the whole board.
Belongings<GuildPost>& RequireBoard(StandInExchange& exchange) {
    Require(exchange.player.Of<OwnGuild>().id != 0, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    return RequireGuild(exchange).posts;
}

void AnswerBoard(StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const GuildPost& post : RequireBoard(exchange)) {
        // The name and level are looked up anew for each answer, so old posts show the writer as
        // he is now.
        const Player& writer = post.writer == 0 ? exchange.player : exchange.people.At(post.writer).player;
        list.Add(JSONObject::Object({{"text_id", post.id},
                                     {"user_id", writer.user_id},
                                     {"user_level", writer.Level()},
                                     {"user_nickname", writer.nickname},
                                     {"date_update", DateText(post.written)},
                                     {"comment", Util::Base64Encode(post.text)}}));
    }
    exchange.Answer("list", list);
}

std::string TextOf(const StandInExchange& exchange) {
    std::string text = Util::Base64Decode(exchange.Text("comment"));
    // Measured after decoding, in characters as this function counts them, not in the length of
    // the encoded text. An empty text is refused.
    const int32_t length = Util::GetUnicodeStringLength(text);
    Require(length > 0 && length <= exchange.tables.general->guild_board_limit_byte,
            Code::FAILURE_BOARD_GUILD_INVALID_COMMENT_LENGTH);
    return text;
}

const StandInReply listPosts("QFReqBoardGuildList", AnswerBoard);

const StandInReply writePost("QFReqBoardGuildWrite", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    // The writer is left at its default, which marks the post as the player's.
    RequireBoard(exchange).push_back({.id = player.NewId(), .written = player.now, .text = TextOf(exchange)});
    AnswerBoard(exchange);
});

const StandInReply changePost("QFReqBoardGuildEdit", [](StandInExchange& exchange) {
    GuildPost& post = RequireBoard(exchange).At(exchange.Id("text_id"));
    // Rank does not help here: nobody changes the words of another.
    Require(post.writer == 0, Code::FAILURE_BOARD_GUILD_WRITER_UNMATCHED);
    post.text = TextOf(exchange);
    post.written = exchange.player.now;
    AnswerBoard(exchange);
});

const StandInReply deletePost("QFReqBoardGuildDelete", [](StandInExchange& exchange) {
    auto& posts = RequireBoard(exchange);
    const GuildPost& post = posts.At(exchange.Id("text_id"));
    Require(post.writer == 0 || exchange.player.Of<OwnGuild>().rank >= GuildRank::SENIOR,
            Code::FAILURE_BOARD_GUILD_NOT_EXIST_AUTHORITY_FOR_DELETE);
    // The id is copied because the post lies in the very list from which it is removed.
    posts.remove_if([id = post.id](const GuildPost& other) { return other.id == id; });
    AnswerBoard(exchange);
});

}  // namespace
}  // namespace gh::StandIn
