/*
 * Finds a reward group by two numbers; of several matching rows the last one wins, hence no early
 * exit.
 */
#include "data/schema/RewardRows.h"

namespace gh {

const RewardDataGroup* RewardDataProtocol::GetGroup(int32_t group, int32_t index) const {
    const RewardDataGroup* last = nullptr;
    for (const RewardDataGroup& row : tList) {
        if (row.group == group && row.index == index) last = &row;
    }
    return last;
}

}  // namespace gh
