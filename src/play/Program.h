#pragma once

#include <string_view>

namespace gh {

enum class ExitStatus {
    Success = 0,
    Blocked = 1,  // A walk could not go on, or the client could not start.
    WrongUsage = 2,
};

// In what another program than the players' differs.
struct Edition {
    std::string_view dataFolder = "glimmerhold";  // Among the folders of the user's programs.
    void (*addTools)() = [] {};                   // Runs before the client starts.
};

// The client as a program: reads the command line, starts the stand-ins and the game, and lets a person play it in a
// window or on the terminal, or takes a walk through it with nobody at the keyboard.
ExitStatus RunProgram(int argc, const char* const* argv, const Edition& edition = {});

}  // namespace gh
