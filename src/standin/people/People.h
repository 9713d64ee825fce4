#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string_view>
#include <vector>

#include "standin/people/Person.h"

namespace gh::StandIn {

// Everybody else who plays. Each is made when first asked for.
class People {
public:
    explicit People(const GhRSC& tables) : tables_(tables) {}

    const Person& At(int64_t userId);           // Refuses the request when nobody has that id.
    const Person* Find(std::string_view name);  // Or none.
    std::vector<const Person*> All();
    static std::span<const Guild> Guilds();
    static const Guild* FindGuild(int32_t id);  // Or none.

private:
    const GhRSC& tables_;
    std::map<int64_t, Person> met_;  // by user id
};

}  // namespace gh::StandIn
