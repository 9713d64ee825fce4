#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "standin/player/Mailbox.h"
#include "standin/player/PlayerRecord.h"

namespace gh {
struct GhRSC;
}

namespace gh::StandIn {

// A player during one request: a copy of the record, which is kept only if the request is not refused.
class Player : public PlayerRecord {
public:
    // What has grown since the record was last used is added.
    Player(PlayerRecord record, const GhRSC& tables, int64_t now);

    const GhRSC& tables;  // The server's own copy of the static data.
    const int64_t now;    // UTC

    // --- Goods (PlayerGoods.cpp)

    int64_t Amount(GoodsType type, int32_t rscId = 0) const;
    // Refuses with the code for that shortage. Of tickets, the oldest go.
    void Spend(const Goods& price);
    // Any goods. Things are made from their rows, whatever the slots; the answer is the id of the last, or 0.
    int64_t Grant(const Goods& reward);
    void NoteGain(const Goods& gain) { gains_.push_back(gain); }  // One that a reply lists although it comes by mail.
    // What was granted since the last call, each thing as an entry of its own.
    std::vector<Goods> TakeGains();
    int32_t BoosterTenths(GoodsType type) const;  // The factor of the one that runs; 10 without one.
    // Any goods, for the player to take from the mailbox within so many days:
    //     player.Mail({.goods = {GOLD, 500}, .kind = PostMessage::Daily});
    void Mail(Letter letter, int32_t days = 30);

    // --- Growth

    int32_t Level() const;
    int32_t EnergyLimit() const;
    int32_t MaxLevel(const OwnedHero& hero) const;
    void AddExp(OwnedHero& hero, int64_t gain) const;  // Up to the hero's highest level.
    void SetLevel(OwnedHero& hero, int32_t level) const;
    void CompleteExp(OwnedRune& rune) const;  // At least what its level begins with.

    // --- Things, by their ids

    const OwnedHero* WearerOf(int64_t id) const;  // Of equipment, a rune, a card or a costume; or none.
    const OwnedEquipment* HolderOf(int64_t jewelId) const;
    void TakeOff(int64_t id);  // From whichever hero or socket has it.
    // The player loses it: it is taken off, and leaves the parties and the village. What it wore or held stays.
    void Discard(int64_t id);
    int64_t NewId() { return next_id++; }

    // --- Chance. It is part of the record, so the same acts give the same draws.

    int32_t Roll(int32_t below);  // From 0.

    // --- A feature's own record, which is saved with the rest:
    //
    //     struct Tower {
    //         static constexpr std::string_view kName = "tower";
    //         int32_t floor = 1;
    //         void Fields(auto&& f) { f("floor", floor); }
    //     };
    //     ++player.Of<Tower>().floor;
    template <class T>
    T& Of();

    void StartOver(PlayerRecord record);
    PlayerRecord Finish() &&;  // The record to keep.

private:
    struct OpenFeature {
        std::shared_ptr<void> record;
        JSONObject (*write)(const void* record);
    };

    void Regenerate();
    int64_t& Count(GoodsType type, int32_t rscId);
    void SpendTickets(const Goods& price);
    void GrantCounted(const Goods& reward);
    void GrantBooster(const Goods& reward);

    std::vector<Goods> gains_;
    std::map<std::string_view, OpenFeature> openFeatures_;
};

template <class T>
T& Player::Of() {
    OpenFeature& open = openFeatures_[T::kName];
    if (!open.record) {
        open.record = std::make_shared<T>(FromJSON<T>(features[std::string(T::kName)].Get()));
        open.write = [](const void* record) { return ToJSON(*static_cast<const T*>(record)); };
    }
    return *static_cast<T*>(open.record.get());
}

}  // namespace gh::StandIn
