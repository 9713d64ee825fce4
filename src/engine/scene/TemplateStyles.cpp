#include "engine/scene/TemplateStyles.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <map>
#include <string>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/PerRun.h"
#include "engine/base/Readings.h"

namespace gh::TemplateStyles {
namespace {

constexpr std::string_view kResource = "Prefabs/Styles", kFile = "ui/Styles.txt";

bool BeginsWithName(std::string_view text, char sign) {
    return text.size() > 1 && text[0] == sign && std::isalpha(static_cast<unsigned char>(text[1]));
}

bool IsStyle(const TemplateWord& word) {
    return word.key.empty() && !word.quoted && BeginsWithName(word.value, '.');
}

bool HasConstant(const TemplateWord& word) {
    return !word.quoted && word.value.find('$') != std::string::npos;
}

bool UsesAny(const TemplateLine& line) {
    return std::ranges::any_of(line.words, IsStyle) || std::ranges::any_of(line.words, HasConstant) ||
           std::ranges::any_of(line.children, UsesAny);
}

// A mistake in what a style brings is told with the line that names the style.
TemplateLine BroughtTo(int number, TemplateLine line) {
    line.number = number;
    line.isOfStyle = true;
    for (TemplateWord& word : line.words) word.line = number;
    for (TemplateLine& child : line.children) child = BroughtTo(number, std::move(child));
    return line;
}

class StyleSheet {
public:
    // A definition may use those above it, so none can lead back to itself.
    explicit StyleSheet(std::string_view text) {
        for (TemplateLine& line : SplitTemplate(text, kFile)) {
            WriteOut(line, kFile);
            const bool isWellFormed = BeginsWithName(line.path, '.') || (line.path[0] == '$' && line.words.size() == 1);
            const int number = line.number;
            const std::string name = line.path;
            if (!isWellFormed || !definitions_.emplace(name, std::move(line)).second)
                throw TemplateError(kFile, number, "expected a new .style with its words, or a $name with a value");
        }
    }

    void WriteOut(TemplateLine& line, std::string_view fileName) const {
        for (TemplateLine& child : line.children) WriteOut(child, fileName);
        std::vector<TemplateLine> children;
        for (TemplateWord& word : std::exchange(line.words, {})) {
            if (IsStyle(word)) {
                TemplateLine style = BroughtTo(word.line, Named(word.value, word, fileName));
                std::ranges::move(style.words, std::back_inserter(line.words));
                std::ranges::move(style.children, std::back_inserter(children));
                line.hasStyle = true;
            } else {
                if (HasConstant(word)) word.value = ValueOf(word, fileName);
                line.words.push_back(std::move(word));
            }
        }
        std::ranges::move(line.children, std::back_inserter(children));
        line.children = std::move(children);
    }

    std::string Constant(std::string_view name) const {
        const auto found = definitions_.find(name);
        return found == definitions_.end() ? "" : found->second.words[0].value;
    }

private:
    const TemplateLine& Named(std::string_view name, const TemplateWord& word, std::string_view fileName) const {
        const auto found = definitions_.find(name);
        if (found != definitions_.end()) return found->second;
        throw TemplateError(fileName, word.line, "the styles have no \"" + std::string(name) + "\"");
    }

    std::string ValueOf(const TemplateWord& word, std::string_view fileName) const {
        std::string value;
        for (const std::string_view entry : ListEntries(word.value)) {
            value += BeginsWithName(entry, '$') ? Named(entry, word, fileName).words[0].value : entry;
            value += ',';
        }
        value.pop_back();
        return value;
    }

    std::map<std::string, TemplateLine, std::less<>> definitions_;
};

struct Styles {
    std::shared_ptr<const StyleSheet> sheet;

    Styles() {
        const auto file = Resources::Load<TextAsset>(kResource);
        const std::string text = file ? file->Text() : "";
        sheet = Readings::Of<StyleSheet>(text, [&] { return StyleSheet(text); });
    }
};

}  // namespace

void Expand(TemplateLine& line, std::string_view fileName) {
    if (UsesAny(line)) PerRun<Styles>().sheet->WriteOut(line, fileName);
}

std::string Constant(std::string_view name) {
    return PerRun<Styles>().sheet->Constant(name);
}

}  // namespace gh::TemplateStyles
