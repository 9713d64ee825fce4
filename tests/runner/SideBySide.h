#pragma once

namespace gh {

// Runs the chosen tests in so many processes at a time, each of which takes the next free ones. It tells what they
// print, the tests that fail, crash or don't end, and at last the counts. Where a person watches, it also tells how far
// it is.
int RunTestsSideBySide(int processes, int (*run)());

}  // namespace gh
