#include "standin/rules/GuildBoard.h"

#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

const OwnGuild& RequireBoard(Player& player) {
    const auto& guild = player.Of<OwnGuild>();
    Require(guild.id != 0, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    return guild;
}

void AnswerBoard(StandInExchange& exchange) {
    const Player& player = exchange.player;
    RequireBoard(exchange.player);
    auto list = JSONObject::Array();
    for (const GuildPost& post : exchange.player.Of<GuildBoard>().posts) {
        const Player& writer = post.writer == 0 ? player : exchange.people.At(post.writer).player;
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
    const int32_t length = Util::GetUnicodeStringLength(text);
    Require(length > 0 && length <= exchange.tables.general->guild_board_limit_byte,
            Code::FAILURE_BOARD_GUILD_INVALID_COMMENT_LENGTH);
    return text;
}

const StandInReply listPosts("QFReqBoardGuildList", AnswerBoard);

const StandInReply writePost("QFReqBoardGuildWrite", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    player.Of<GuildBoard>().posts.push_back({.id = player.NewId(), .written = player.now, .text = TextOf(exchange)});
    AnswerBoard(exchange);
});

const StandInReply changePost("QFReqBoardGuildEdit", [](StandInExchange& exchange) {
    RequireBoard(exchange.player);
    GuildPost& post = exchange.player.Of<GuildBoard>().posts.At(exchange.Id("text_id"));
    Require(post.writer == 0, Code::FAILURE_BOARD_GUILD_WRITER_UNMATCHED);
    post.text = TextOf(exchange);
    post.written = exchange.player.now;
    AnswerBoard(exchange);
});

const StandInReply deletePost("QFReqBoardGuildDelete", [](StandInExchange& exchange) {
    const OwnGuild& guild = RequireBoard(exchange.player);
    auto& posts = exchange.player.Of<GuildBoard>().posts;
    const GuildPost& post = posts.At(exchange.Id("text_id"));
    Require(post.writer == 0 || guild.rank >= OwnGuild::Rank::SENIOR,
            Code::FAILURE_BOARD_GUILD_NOT_EXIST_AUTHORITY_FOR_DELETE);
    posts.remove_if([id = post.id](const GuildPost& other) { return other.id == id; });
    AnswerBoard(exchange);
});

}  // namespace
}  // namespace gh::StandIn
