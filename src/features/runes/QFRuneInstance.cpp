#include "features/runes/QFRuneInstance.h"

#include "data/schema/RuneRows.h"
#include "player/GoodsRows.h"

namespace gh {

const Rune* QFRuneInstance::RSC() const {
    return FindGoodsRow(&GhRSC::rune, rsc_id);
}

}  // namespace gh
