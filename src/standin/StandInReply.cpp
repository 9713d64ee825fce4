#include "standin/StandInReply.h"

#include <limits>
#include <map>
#include <utility>

#include "engine/base/Error.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

// Filled before main, and only read from then on.
std::multimap<std::string, StandInReply::Rule, std::less<>>& Rules() {
    static std::multimap<std::string, StandInReply::Rule, std::less<>> rules;
    return rules;
}

// Whoever writes the request reads the name in the log.
void RequireArgument(bool isRight, std::string_view key) {
    if (!isRight) throw ArgumentError(Format("its \"{0}\" is missing or wrong", key));
}

int64_t WholeNumber(JSONRef argument, std::string_view key, int64_t least,
                    int64_t most = std::numeric_limits<int64_t>::max()) {
    RequireArgument(argument.Type() == JSONType::Number && least <= argument.Int64() && argument.Int64() <= most, key);
    return argument.Int64();
}

}  // namespace

int64_t StandInExchange::Id(std::string_view key) const {
    return WholeNumber(reqdata[key], key, 0);
}

std::vector<int64_t> StandInExchange::Ids(std::string_view key) const {
    RequireArgument(reqdata[key]->IsArray(), key);
    std::vector<int64_t> ids;
    for (const JSONRef id : reqdata[key]) ids.push_back(WholeNumber(id, key, 0));
    return ids;
}

int32_t StandInExchange::Number(std::string_view key, int32_t least, int32_t most) const {
    return static_cast<int32_t>(WholeNumber(reqdata[key], key, least, most));
}

bool StandInExchange::Flag(std::string_view key) const {
    return reqdata[key].Type() == JSONType::Bool ? reqdata[key].Bool() : Number(key, 0, 1) == 1;
}

const std::string& StandInExchange::Text(std::string_view key) const {
    RequireArgument(reqdata[key].Type() == JSONType::String, key);
    return reqdata[key].Str();
}

GS_SEVER_TYPE StandInExchange::ServerOf(const StandIn::Guild& guild) const {
    if (!guild.IsAbroad()) return server;
    if (guild.server != server) return guild.server;
    return server == GS_SEVER_TYPE::_KOREA ? GS_SEVER_TYPE::_GLOBAL : GS_SEVER_TYPE::_KOREA;
}

GS_SEVER_TYPE StandInExchange::ServerOf(const StandIn::Person& person) const {
    return person.guild ? ServerOf(*person.guild) : server;
}

StandInExchange& StandInExchange::Answer(std::string_view key, JSONObject value) {
    retdata.SetField(key, std::move(value));
    return *this;
}

StandInExchange& StandInExchange::AnswerAll(const JSONObject& block) {
    for (const auto [key, value] : block.Members()) Answer(key, *value);
    return *this;
}

StandInExchange& StandInExchange::AnswerGains(std::string_view key) {
    return Answer(key, StandIn::GoodsListsBlock(player, player.TakeGains()));
}

void StandInExchange::TellOfMail(std::string_view key) {
    const auto letter = player.Of<StandIn::Mailbox>().letters.back().id;
    retdata.GetField(key)->AddField("message_list", JSONObject::Array({letter}));
}

StandInExchange& StandInExchange::AnswerGoods() {
    JSONObject goods = StandIn::GoodsStateBlock(player);
    for (const StandIn::Goods& gain : addedByClient)
        goods.SetField(StandIn::Currency::Of(gain.type)->key, player.Amount(gain.type) - gain.amount);
    Answer("user_goods_state", std::move(goods));
    return Answer("user_goods_resource_state", StandIn::ResourceStateBlock(player));
}

StandInReply::StandInReply(std::string_view api, Rule rule) {
    Rules().emplace(api, rule);
}

bool StandInReply::Exists(std::string_view api) {
    return Rules().contains(api);
}

void StandInReply::Apply(std::string_view api, StandInExchange& exchange) {
    for (auto [rule, end] = Rules().equal_range(api); rule != end; ++rule) rule->second(exchange);
    if (exchange.whenWhole) exchange.whenWhole(exchange);
}

}  // namespace gh
