#pragma once

// The developers' tools in a running game. Only the developers' program installs them: linked alone, their layer does
// nothing.
namespace gh::DeveloperTools {

// For one run. From the moment when the common scene is there, a button opens the menu of what is on the screen.
void Install();

}  // namespace gh::DeveloperTools
