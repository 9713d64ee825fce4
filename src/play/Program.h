#pragma once

namespace gh {

enum class ExitStatus {
    Success = 0,
    Blocked = 1,  // A walk could not go on, or the client could not start.
    WrongUsage = 2,
};

// The client as a program: reads the command line, starts the stand-ins and the game, and lets a person play it in a
// window or on the terminal, or takes a walk through it with nobody at the keyboard.
ExitStatus RunProgram(int argc, const char* const* argv);

}  // namespace gh
