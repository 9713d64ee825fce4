#pragma once

#include <string>

// The command line. Its options become the settings of the run (engine/io/Settings.h).
namespace gh::Options {

// Raises an ArgumentError for an option that does not exist or lacks its value.
void Read(int argc, const char* const* argv);

std::string Help();

}  // namespace gh::Options
