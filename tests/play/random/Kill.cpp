#include "Kill.h"

#include "engine/text/Format.h"
#include "standin/player/Player.h"

namespace gh {

Kill::Kill(StandInServers& servers) : owner_(Look(servers)) {}

std::string Kill::Changes(StandInServers& servers) const {
    const Owner now = Look(servers);
    if (now.id != owner_.id) return Format("player {0} has become player {1}", owner_.id, now.id);
    std::string changes;
    for (const auto& [name, amount] : now.belongings) {
        const auto before = owner_.belongings.find(name);
        const int64_t had = before == owner_.belongings.end() ? 0 : before->second;
        if (amount != had) changes += Format("{0} {1} -> {2}; ", name, had, amount);
    }
    return changes;
}

Kill::Owner Kill::Look(StandInServers& servers) {
    Owner owner;
    std::map<std::string, int64_t>& belongings = owner.belongings;
    servers.game.WithPlayer([&](const StandIn::Player& player) {
        owner.id = player.user_id;
        for (const auto& [currency, amount] : player.purse) {
            if (!player.growing_since.contains(currency)) belongings[currency] = amount;
        }
        for (const StandIn::Goods& stock : player.stocks)
            belongings[Format("{0} of {1}", static_cast<int32_t>(stock.type), stock.rsc_id)] += stock.amount;
        belongings["heroes"] = std::ssize(player.heroes);
        belongings["equipment"] = std::ssize(player.equipment);
        belongings["jewels"] = std::ssize(player.jewels);
        belongings["runes"] = std::ssize(player.runes);
        belongings["cards"] = std::ssize(player.cards);
        belongings["pets"] = std::ssize(player.pets);
        belongings["tickets"] = std::ssize(player.tickets);
    });
    return owner;
}

}  // namespace gh
