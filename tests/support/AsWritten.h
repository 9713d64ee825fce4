#pragma once

#include <string>
#include <string_view>

namespace gh {

// What a test has seen, told in lines, is what its file in tests/written says. So a change of any number or effect
// shows, and whoever changes it reads in the file's diff whether all of it is meant. These write the files of some
// tests anew:
//     WRITE=1 scripts/test standin '*NothingLost*'
// and to another folder:  WRITE=/tmp/seen ...
void ExpectAsWritten(const std::string& seen);
void ExpectAsWritten(const std::string& seen, std::string_view file);  // Another file of tests/.

// The lines of a text that the other lacks, each after the mark.
std::string LinesMissingIn(std::string_view other, std::string_view text, std::string_view mark = "");

}  // namespace gh
