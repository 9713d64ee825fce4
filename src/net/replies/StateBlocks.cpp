/*
 * Walks a table of blocks over one reply; for each block the reader runs first, then the follow-up
 * that relies on it, then the report to the start-up helper.
 */
#include "net/replies/StateBlocks.h"

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"

namespace gh {

void ReadStateBlocks(std::span<const StateBlock> blocks, JSONRef json, QFNetResult& netResult) {
    for (const StateBlock& block : blocks) {
        const JSONRef value = json[block.key];
        // Skipping here leaves out all three steps, so an unanswered request is not reported as
        // spared.
        if (value.IsNull() && !block.isReadWhenAbsent) continue;
        block.read(value, netResult);
        if (block.then) block.then();
        if (block.answers) Game::netInitHelper().AddComputeField(block.answers());
    }
}

}  // namespace gh
