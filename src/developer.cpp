/*
 * Runs the program under its developer name, with DeveloperTools::Install passed along.
 */
#include "cheat/DeveloperTools.h"
#include "play/Program.h"

int main(int argc, char** argv) {
    return static_cast<int>(gh::RunProgram(argc, argv, {"glimmerhold-developer", gh::DeveloperTools::Install}));
}
