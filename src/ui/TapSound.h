#pragma once

namespace gh {

// From now on every tap that does something is heard. It clicks, unless it plays an effect, such as "Silence".
void LetTapsBeHeard();

}  // namespace gh
