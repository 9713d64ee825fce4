#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/scene/TemplateWord.h"

namespace gh {

// One line of a template, with the lines that continue it and those that are indented below it.
struct TemplateLine {
    int number = 0;
    std::string path;
    std::vector<TemplateWord> words;
    std::vector<TemplateLine> children;
    bool hasStyle = false;   // Some of its words came from a style.
    bool isOfStyle = false;  // The whole line did.
};

// A mistake in a template, told with its file and line.
class TemplateError : public FormatError {
public:
    TemplateError(std::string_view fileName, int line, std::string_view message);
};

// Cuts a template's text into lines and words; answers the lines that are not indented.
std::vector<TemplateLine> SplitTemplate(std::string_view text, std::string_view fileName);

// The paths that a line stands for: "Slot_{01..03}" is three, "{Left,Right}/Icon" two.
std::vector<std::string> ExpandBraces(std::string_view path);

}  // namespace gh
