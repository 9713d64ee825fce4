#pragma once

#include <string>
#include <string_view>

// Rules for the texts of chat lines.
namespace gh::ChatText {

// Cut to the length that the game lets players write, with "..." at its end; never inside a character.
std::string Shortened(std::string_view text);

// For those who do not see it: "Guild, Maple: Hello" for "[Guild][Maple] : Hello".
std::string InWords(std::string_view line);

}  // namespace gh::ChatText
