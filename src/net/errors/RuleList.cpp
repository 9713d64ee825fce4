/*
 * Holds the rules and runs them. A RuleTable finds the list for the refused request's name, and
 * the RuleList runs its rules from the top, each rule's step being a Sequence made by Do, until
 * one that ends the list matches. Lists are filled first through For and the chained calls, and
 * are only read when an error is applied.
 */
#include "net/errors/RuleList.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "engine/base/Error.h"

namespace gh::ServerErrors {

// The steps are owned by the returned one, so it can be kept and copied. With no steps it does
// nothing.
Step Sequence(std::vector<Step> steps) {
    return [steps = std::move(steps)](const ServerError& error) {
        for (const Step& step : steps) step(error);
    };
}

RuleList& RuleList::Add(Rule rule) {
    rules_.push_back(std::move(rule));
    return *this;
}

bool RuleList::Apply(const ServerError& error) const {
    for (const auto& [codes, step, ends] : rules_) {
        // No codes means that the rule fits any error, as for Always and Otherwise.
        if (!codes.values.empty() && std::ranges::count(codes.values, error.code) == 0) continue;
        step(error);
        // With Always(a), On(5, b), Otherwise(c), code 5 runs a and b, and code 6 runs a and c.
        if (ends) return true;
    }
    return false;
}

// Rules for any code add nothing, and a code named by two rules appears twice.
std::vector<int32_t> RuleList::NamedCodes() const {
    std::vector<int32_t> named;
    for (const Rule& rule : rules_) std::ranges::copy(rule.codes.values, std::back_inserter(named));
    return named;
}

RuleList& RuleTable::For(std::initializer_list<std::string_view> apis) {
    // A std::list does not move its elements as it grows, so the pointers in byApi_ and the
    // reference returned stay valid.
    RuleList& list = lists_.emplace_back();
    for (const std::string_view api : apis) {
        // A name given twice, even within one call, throws instead of silently keeping the first
        // list.
        if (!byApi_.emplace(api, &list).second) throw ArgumentError(std::string(api) + " has rules already");
    }
    return list;
}

// True means only that the request has a list, even if none of its rules fitted the code.
bool RuleTable::Apply(const ServerError& error) const {
    const auto found = byApi_.find(error.api);
    if (found == byApi_.end()) return false;
    found->second->Apply(error);
    return true;
}

}  // namespace gh::ServerErrors
