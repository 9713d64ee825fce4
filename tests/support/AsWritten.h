#pragma once

#include <string>

namespace gh {

// What a test has seen, told in lines, is what its file in tests/written says. So a change of any number or effect
// shows, and whoever changes it reads in the file's diff whether all of it is meant. These write the files of some
// tests anew:
//     WRITE=1 scripts/test standin '*NothingLost*'
void ExpectAsWritten(const std::string& seen);

}  // namespace gh
