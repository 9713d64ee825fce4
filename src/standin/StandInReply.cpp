#include "standin/StandInReply.h"

namespace gh {
namespace {

// Filled before main, and only read from then on.
std::multimap<std::string, StandInReply::Rule, std::less<>>& Rules() {
    static std::multimap<std::string, StandInReply::Rule, std::less<>> rules;
    return rules;
}

}  // namespace

StandInReply::StandInReply(std::string_view api, Rule rule) {
    Rules().emplace(api, rule);
}

void StandInReply::Apply(std::string_view api, StandInExchange& exchange) {
    for (auto [rule, end] = Rules().equal_range(api); rule != end; ++rule) rule->second(exchange);
}

}  // namespace gh
