// The attacks on the bases of another guild.

#include "standin/StandInReply.h"
#include "standin/rules/Battles.h"

namespace gh::StandIn {
namespace {

const StandInReply openWave("QFReqBattleGuildWaveOpen",
                            [](StandInExchange& exchange) { exchange.Answer("add_guild_point", 0); });

const StandInReply finishAttack("QFReqBattleFinishGuild", [](StandInExchange& exchange) {
    CloseBattle(exchange);
    exchange.Answer("add_guild_point", 0).Answer("add_flag_count", 0).Answer("add_occupy_count", 0);
});

}  // namespace
}  // namespace gh::StandIn
