#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <list>
#include <map>
#include <string_view>
#include <utility>
#include <vector>

#include "net/errors/ServerError.h"

namespace gh::ServerErrors {

// One thing that is done about an error: any function that takes the error, or nothing.
class Step {
public:
    template <std::invocable<const ServerError&> Function>
    Step(Function function) : run_(std::move(function)) {}
    template <std::invocable<> Function>
    Step(Function function) : run_([function](const ServerError&) { function(); }) {}

    void operator()(const ServerError& error) const { run_(error); }

private:
    std::function<void(const ServerError&)> run_;
};

Step Sequence(std::vector<Step> steps);

// These steps, one after another.
template <std::convertible_to<Step>... Steps>
Step Do(Steps... steps) {
    return Sequence({Step(std::move(steps))...});
}

// Rules by return code, read from the top until one ends the list.
class RuleList {
public:
    struct Codes {
        Codes(int32_t code) : values{code} {}
        Codes(std::initializer_list<int32_t> codes) : values(codes) {}

        std::vector<int32_t> values;  // None stands for all.
    };

    // These end the list.
    RuleList& On(Codes codes, auto... steps) { return Add({std::move(codes), Do(steps...), true}); }
    void Otherwise(auto... steps) { On({}, steps...); }
    // After these the list goes on.
    RuleList& AlsoOn(Codes codes, auto... steps) { return Add({std::move(codes), Do(steps...), false}); }
    RuleList& Always(auto... steps) { return AlsoOn({}, steps...); }

    // Answers whether a rule has ended the list.
    bool Apply(const ServerError& error) const;
    std::vector<int32_t> NamedCodes() const;

private:
    struct Rule {
        Codes codes;
        Step step;
        bool ends;
    };

    RuleList& Add(Rule rule);

    std::vector<Rule> rules_;
};

// Lists of rules by the name of the refused request.
class RuleTable {
public:
    RuleTable() = default;
    RuleTable(RuleTable&&) = default;

    // Begins the list that these requests share. A request can have only one.
    RuleList& For(std::initializer_list<std::string_view> apis);
    RuleList& For(std::string_view api) { return For({api}); }

    // Answers whether the request has a list.
    bool Apply(const ServerError& error) const;
    const std::map<std::string_view, const RuleList*>& ByApi() const { return byApi_; }

private:
    std::list<RuleList> lists_;
    std::map<std::string_view, const RuleList*> byApi_;
};

}  // namespace gh::ServerErrors
