/*
 * Splits the text of a template into a tree of lines by their indentation, and expands the braces
 * of a path into the paths it stands for. SplitTemplate numbers the lines and feeds them to a
 * LineTree, which cuts them into words; a FormatError raised there gets the file name and line
 * number put in front. Paths are stored with their braces, and ExpandBraces is a separate step
 * whose errors carry no line number.
 */
#include "engine/scene/TemplateLines.h"

#include <algorithm>
#include <optional>

namespace gh {
namespace {

constexpr size_t kDeepestIndentation = 64;
constexpr size_t kMostPathsOfALine = 1000;
constexpr size_t kLongestPath = 500;

// Takes a text in double quotes from the front of the line. \" \\ and \n are its escapes.
std::string TakeQuoted(std::string_view& line) {
    std::string text;
    // The caller has seen the opening quote at index 0.
    for (size_t i = 1; i < line.size(); ++i) {
        if (line[i] == '"') {
            line.remove_prefix(i + 1);
            if (!line.empty() && line.front() != ' ') throw FormatError("a blank must follow the closing quote");
            return text;
        }
        // The increment steps onto the character after the backslash, which stands for itself
        // unless it is n. A backslash at the very end of the line leads to the error for a missing
        // quote.
        const bool escaped = line[i] == '\\' && ++i < line.size();
        if (i < line.size()) text += escaped && line[i] == 'n' ? '\n' : line[i];
    }
    throw FormatError("the closing quote is missing");
}

// Takes the next word from the front of the line; none at its end or at a comment.
std::optional<TemplateWord> TakeWord(std::string_view& line, int number) {
    // On a line of blanks the search gives npos, which min turns into the length of the line.
    line.remove_prefix(std::min(line.find_first_not_of(' '), line.size()));
    // A # opens a comment only when a blank or the end follows, so #ff0000 is an ordinary word.
    if (line.empty() || line == "#" || line.starts_with("# ")) return std::nullopt;

    TemplateWord word{.line = number};
    // A key needs its = before any blank or quote: size=10 has the key size, while "a=b" in quotes
    // and =b have none.
    if (const size_t end = line.find_first_of(" \"="); end > 0 && end < line.size() && line[end] == '=') {
        word.key = line.substr(0, end);
        line.remove_prefix(end + 1);
    }
    word.quoted = line.starts_with('"');
    if (word.quoted) {
        word.value = TakeQuoted(line);
    } else {
        word.value = line.substr(0, line.find(' '));
        line.remove_prefix(word.value.size());
    }
    return word;
}

// Hangs each line below the last one that is indented less.
class LineTree {
public:
    void Add(std::string_view text, int number) {
        if (text.ends_with('\r')) text.remove_suffix(1);
        if (text.find('\t') != std::string_view::npos) throw FormatError("use blanks, not tabs");
        // This has to be measured before TakeWord removes the leading blanks.
        const size_t indentation = text.find_first_not_of(' ');
        const auto first = TakeWord(text, number);
        if (!first) return;

        // A + line adds to the line opened last, whatever its own indentation.
        TemplateLine& line = first->Is("+") ? LastLine() : Open(*first, indentation);
        while (auto word = TakeWord(text, number)) line.words.push_back(std::move(*word));
    }

    std::vector<TemplateLine> roots;

private:
    struct OpenLine {
        size_t indentation;
        TemplateLine* line;
    };

    TemplateLine& LastLine() {
        if (open_.empty()) throw FormatError("there is no line to continue");
        return *open_.back().line;
    }

    TemplateLine& Open(const TemplateWord& path, size_t indentation) {
        if (!path.key.empty())
            throw FormatError("a line begins with the object's name, or with + to continue the last");
        if (path.value.size() > kLongestPath) throw FormatError("the path is too long");
        std::optional<size_t> siblingIndentation;
        // Closes the lines that cannot be parents of this one. The last one closed is its sibling
        // and must be indented alike: after 0, 4 and 8 blanks, 4 is accepted, but 2 is an error.
        while (!open_.empty() && open_.back().indentation >= indentation) {
            siblingIndentation = open_.back().indentation;
            open_.pop_back();
        }
        if (siblingIndentation && *siblingIndentation != indentation) {
            throw FormatError("the indentation matches no line above");
        }
        if (open_.size() == kDeepestIndentation) throw FormatError("the tree is too deep");

        auto& siblings = open_.empty() ? roots : open_.back().line->children;
        siblings.push_back({path.line, path.value});
        // The pointer stays good while the line is open: a vector of siblings grows only after the
        // loop above has closed its previous line and all below that.
        open_.push_back({indentation, &siblings.back()});
        return siblings.back();
    }

    std::vector<OpenLine> open_;
};

std::vector<std::string> Alternatives(std::string_view inBraces) {
    const size_t dots = inBraces.find("..");
    if (dots == std::string_view::npos) {
        std::vector<std::string> names;
        ReadValue(inBraces, names);
        return names;
    }
    int first = 0, last = 0;
    ReadValue(inBraces.substr(0, dots), first);
    ReadValue(inBraces.substr(dots + 2), last);
    // With first known not to be negative, last - first cannot overflow. 1..1000 is the longest
    // range from 1.
    if (first < 0 || last < first || static_cast<size_t>(last - first) >= kMostPathsOfALine) {
        throw FormatError("{" + std::string(inBraces) + "} is no usable range");
    }
    std::vector<std::string> numbers;
    // Counting the offset instead of the number keeps the loop from overflowing when last is the
    // greatest int.
    for (int i = 0; i <= last - first; ++i) {
        const std::string digits = std::to_string(first + i);
        // The lower bound as written sets the width: 08..10 gives 08, 09, 10, but 8..10 gives 8,
        // 9, 10. The min keeps the unsigned difference from wrapping once a number is longer.
        numbers.push_back(std::string(dots - std::min(dots, digits.size()), '0') + digits);
    }
    return numbers;
}

}  // namespace

TemplateError::TemplateError(std::string_view fileName, int line, std::string_view message)
    : FormatError(std::string(fileName) + ":" + std::to_string(line) + ": " + std::string(message)) {}

std::vector<TemplateLine> SplitTemplate(std::string_view text, std::string_view fileName) {
    LineTree tree;
    for (int number = 1; !text.empty(); ++number) {
        const std::string_view line = text.substr(0, text.find('\n'));
        // Skips the line break too; the last line may have none, hence the min.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        try {
            tree.Add(line, number);
        } catch (const FormatError& error) {
            throw TemplateError(fileName, number, error.what());
        }
    }
    return std::move(tree.roots);
}

std::vector<std::string> ExpandBraces(std::string_view path) {
    const size_t open = path.find('{');
    if (open == std::string_view::npos) return {std::string(path)};
    const size_t close = path.find('}', open);
    if (close == std::string_view::npos) throw FormatError("the closing brace is missing");

    const auto middles = Alternatives(path.substr(open + 1, close - open - 1));
    // The rest of the path is expanded first and joined to each alternative, so the last braces
    // vary fastest: a{1..2}/b{3..4} gives a1/b3, a1/b4, a2/b3, a2/b4.
    const auto ends = ExpandBraces(path.substr(close + 1));
    if (middles.size() * ends.size() > kMostPathsOfALine) throw FormatError("the line stands for too many objects");
    std::vector<std::string> paths;
    for (const auto& middle : middles) {
        for (const auto& end : ends) paths.push_back(std::string(path.substr(0, open)) + middle + end);
    }
    return paths;
}

}  // namespace gh
