#pragma once

#include <cstdint>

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

}  // namespace gh
