#pragma once

#include <string>
#include <string_view>

#include "engine/scene/TemplateLines.h"

// The named looks of templates, from content/ui/Styles.txt. A style `.name` stands for words and for the lines below
// them, a constant `$name` for a value.
namespace gh::TemplateStyles {

// Writes out the styles and constants of a line and of those below it. The file is named when a mistake is told.
void Expand(TemplateLine& line, std::string_view fileName);

// The value of a "$name", or none.
std::string Constant(std::string_view name);

}  // namespace gh::TemplateStyles
