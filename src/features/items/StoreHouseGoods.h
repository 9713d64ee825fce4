#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "data/schema/QFGoodsType.h"
#include "features/summons/SummonLimit.h"

namespace gh {

class QFElementSO;
class StoreHouseItem;
enum class SlotExpandType;

// How the storehouse handles goods of one type: tickets, their fragments, boxes and heroes' fragments.
struct StoreHouseGoods {
    // The inventory into which they bring something.
    struct Inventory {
        SlotExpandType kind;
        bool (*isFullBy)(int32_t count);  // So many more do not fit.
        std::string_view questionKey;     // Whether to make room.

        void AskForRoom() const;          // By a way into the hero hall.
        void AskForRoomAndLeave() const;  // The same, which closes the storehouse.

        // Whether heroes or gear that come as they are fit. Otherwise it offers to make room. All else fits.
        static bool HasRoomFor(QFGoodsType::Type goods, int32_t count, void (*openHall)(SlotExpandType));
    };
    static const Inventory kHeroes, kEquipment, kJewels, kRunes;

    QFGoodsType::Type type;
    SummonLimit::Action limit{};           // None for a hero's fragments, which have no limits.
    const Inventory* inventory = nullptr;  // None for souls.
    std::shared_ptr<QFElementSO> (*make)(int32_t rscId) = nullptr;  // To be pictured.

    static const StoreHouseGoods* Find(QFGoodsType::Type type);
    static int32_t Owned(const StoreHouseItem& item);
    static int32_t LimitedId(const StoreHouseItem& item);    // A limit counts the scroll that fragments make.
    static int32_t RepeatCount(const StoreHouseItem& item);  // What one tap on the repeat button summons.
    static std::string DetailOf(const StoreHouseItem& item);
};

}  // namespace gh
