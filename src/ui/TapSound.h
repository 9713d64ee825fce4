#pragma once

namespace gh {

// From now on every tap that does something is heard: it clicks, unless it plays an effect of its own. "Silence" is
// one.
void LetTapsBeHeard();

}  // namespace gh
