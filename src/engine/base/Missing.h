#pragma once

#include <string>
#include <string_view>
#include <vector>

// What the code asked of the content and did not find: child paths, components, clips, methods, resources. The game
// goes on without them; tests read the list to find the gaps in templates.
namespace gh::Missing {

void Note(std::string_view where, std::string_view what);

// Each gap once, as "where: what", sorted. Empties the list.
std::vector<std::string> Take();

}  // namespace gh::Missing
