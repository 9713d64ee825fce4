#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "standin/people/Person.h"

namespace gh::StandIn {

// Everybody else who plays. Each is made when first asked for; by the sample's own tables, only once in a process.
class People {
public:
    explicit People(const GhRSC& tables);

    const Person& At(int64_t userId);           // Refuses the request when nobody has that id.
    const Person* Find(std::string_view name);  // Or none.
    std::vector<const Person*> All();
    std::vector<const Person*> MembersOf(const Guild* guild);
    std::vector<const Person*> WithoutGuild() { return MembersOf(nullptr); }  // Some meet only the founder of a guild.
    static std::span<const Guild> Guilds();
    static const Guild* FindGuild(int32_t id);  // Or none.

private:
    struct Met;
    static std::shared_ptr<Met> MetBy(const GhRSC& tables);

    const GhRSC& tables_;
    std::shared_ptr<Met> met_;
};

}  // namespace gh::StandIn
