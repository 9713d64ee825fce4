#pragma once

#include <string_view>

namespace gh {

// Something that can be laid over an icon.
struct MarkKind {
    std::string_view path;       // Its template.
    float depth;                 // The lower, the further in front.
    std::string_view textKey{};  // Of its caption "TEXT", if it has one.
    std::string_view words{};    // What it says to those who read the screen.
};

// A row of an icon's table of marks.
template <class Info>
struct MarkRow {
    MarkKind kind;
    bool Info::* flag =
        nullptr;  // What shows it in a list. None when a list needs more than a flag, or never shows it.
};

}  // namespace gh
