#pragma once

#include <cstdint>
#include <type_traits>

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh {

// The row of a static id in a table of the static data. The server may name goods that this client's data does not
// know yet, so a missing row or table is none and no error.
template <class Protocol>
const auto* FindGoodsRow(Table<Protocol> GhRSC::* table, int32_t rscId) {
    const Protocol* rows = Game::ghRSC ? ((*Game::ghRSC).*table).Get() : nullptr;
    if constexpr (requires { rows->tDic; })
        return rows ? rows->tDic.Find(rscId) : nullptr;
    else
        return rows ? rows->dic.Find(rscId) : nullptr;
}

// The row of a thing with a static id. An empty one for a thing that this client's data does not know, so that the
// screens can show whatever the player gains.
const auto& RowOf(const auto& thing) {
    static const std::remove_cvref_t<decltype(*thing.RSC())> kNone;
    const auto* row = thing.RSC();
    return row ? *row : kNone;
}

}  // namespace gh
