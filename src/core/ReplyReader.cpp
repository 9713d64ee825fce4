#include "core/ReplyReader.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <limits>
#include <optional>
#include <string>
#include <utility>

#include "core/JSONObjectPool.h"
#include "core/UtilData.h"
#include "engine/base/Error.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

constexpr uint32_t kNoMark = std::numeric_limits<uint32_t>::max();

enum class Role : uint8_t { None, Quote, Separator, Open, Close, HidesNext };

constexpr auto kRoles = [] {
    std::array<Role, 256> roles{};
    roles['"'] = Role::Quote;
    roles[':'] = roles[','] = Role::Separator;
    roles['['] = roles['{'] = Role::Open;
    roles[']'] = roles['}'] = Role::Close;
    roles['\\'] = roles['\t'] = roles['\n'] = roles['\r'] = Role::HidesNext;
    return roles;
}();

Role RoleOf(char c) {
    return kRoles[static_cast<uint8_t>(c)];
}

// Takes a backslash, the letter and so many hexadecimal digits off the text, if it starts with them.
std::optional<char32_t> TakeHexEscape(std::string_view& text, char letter, size_t digits) {
    if (text.size() < 2 + digits || text[0] != '\\' || text[1] != letter) return std::nullopt;
    const auto code = TryParseHex(text.substr(2, digits));
    if (code) text.remove_prefix(2 + digits);
    return code;
}

// Two digits at most, or three when the code still fits a byte.
std::optional<char32_t> TakeOctalEscape(std::string_view& text) {
    const std::string_view digits = text.substr(1, text[1] <= '3' ? 3 : 2);
    uint32_t code = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 8);
    if (error != std::errc()) return std::nullopt;
    text.remove_prefix(end - text.data());
    return code;
}

// A whole run of them, because two may be the halves of one character.
std::u16string TakeUnitEscapes(std::string_view& text) {
    std::u16string units;
    while (const auto unit = TakeHexEscape(text, 'u', 4)) units += static_cast<char16_t>(*unit);
    return units;
}

bool IsCodePoint(char32_t code) {
    return code < 0xD800 || (code > 0xDFFF && code <= 0x10FFFF);
}

// The text starts with a backslash. None, and nothing taken, when no escape follows.
std::optional<char32_t> TakeEscape(std::string_view& text) {
    constexpr std::string_view kLetters = "abfnrtv?\"'/\\", kMeanings = "\a\b\f\n\r\t\v?\"'/\\";
    if (text.size() < 2) return std::nullopt;
    if (const auto code = TakeHexEscape(text, 'U', 8)) {
        if (!IsCodePoint(*code)) throw FormatError("a JSON escape names no code point");
        return code;
    }
    if (const size_t letter = kLetters.find(text[1]); letter != std::string_view::npos) {
        text.remove_prefix(2);
        return kMeanings[letter];
    }
    return TakeOctalEscape(text);
}

// Raw line feeds are dropped, and a backslash that starts no escape stays.
void UnEscape(std::string_view text, std::string& result) {
    while (true) {
        const size_t plain = std::ranges::find_if(text, [](char c) { return c == '\\' || c == '\n'; }) - text.begin();
        result.append(text.data(), plain);
        text.remove_prefix(plain);
        if (text.empty()) return;
        if (text.front() == '\n') {
            text.remove_prefix(1);
        } else if (const std::u16string units = TakeUnitEscapes(text); !units.empty()) {
            result += Utf::FromUtf16(units);
        } else if (const auto code = TakeEscape(text)) {
            Utf::Append(result, *code);
        } else {
            result += text.front();
            text.remove_prefix(1);
        }
    }
}

bool IsIntegerInForm(std::string_view text) {
    text = Strings::Trim(text);
    if (text.starts_with('-') || text.starts_with('+')) text.remove_prefix(1);
    return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}

// A text that is no number leaves the node null.
void ReadNumber(std::string_view text, JSONObject& node) {
    if (const auto number = TryParseNumber<int64_t>(text)) return node.SetNumber(*number);
    if (IsIntegerInForm(text) && Util::UpdateFunctionValue("json_parser_change") != 0) {
        throw OverflowError("a JSON integer does not fit 64 bits");
    }
    if (const auto real = TryParseNumber<double>(text)) node.SetReal(*real);
}

JSONType ContainerType(char bracket) {
    return bracket == '[' ? JSONType::Array : JSONType::Object;
}

}  // namespace

void ReplyReader::Read(std::string_view text, ManagedJSONObject& root) {
    constexpr size_t kLeastRereadAllowance = 1 << 16;
    if (text.empty() || RoleOf(text.front()) != Role::Open) return ReadPlainValue(text, root);
    if (!std::in_range<int32_t>(text.size())) throw OverflowError("a JSON text is too long");

    text_ = text;
    rereadAllowance_ = std::max(text.size(), kLeastRereadAllowance);
    // Brackets count even inside quotes, which holds a JSON text together that was quoted without escapes. But a lone
    // one, as in a player's ":]", would swallow the rest of a sound reply.
    if (!FindMarks(QuotedBrackets::Counted) && JSONObject::TryParse(text)) FindMarks(QuotedBrackets::Ignored);
    root.type_ = ContainerType(text.front());
    open_.assign({{.node = &root, .end = static_cast<uint32_t>(text.size())}});
    while (!open_.empty()) ReadContainer(open_.back());
}

// An opening bracket is chained at the depth inside it, and so is a closing one.
// Answers whether every quoted text ended at the depth at which it began.
bool ReplyReader::FindMarks(QuotedBrackets quotedBrackets) {
    marks_.assign({Mark{0, kNoMark}});
    lastMarkOfDepth_.assign({0});
    const std::string_view text = text_;
    int32_t depth = 0, depthAtQuote = 0;
    bool inQuote = false, quotesBalanced = true;
    const auto mark = [&](uint32_t position) {
        if (inQuote || depth < 0) return;
        const auto index = static_cast<uint32_t>(marks_.size());
        marks_.push_back({position, kNoMark});
        const uint32_t previous = std::exchange(lastMarkOfDepth_[depth], index);
        if (previous != kNoMark) marks_[previous].next = index;
    };
    for (uint32_t i = 1; i < text.size(); ++i) {
        const Role role = RoleOf(text[i]);
        if (role == Role::None) continue;
        if (role == Role::Quote) {
            if (inQuote && depth != depthAtQuote) quotesBalanced = false;
            inQuote = !inQuote;
            depthAtQuote = depth;
        } else if (role == Role::HidesNext) {
            ++i;
        } else if (inQuote && quotedBrackets == QuotedBrackets::Ignored) {
            continue;
        } else if (role == Role::Separator) {
            mark(i);
        } else if (role == Role::Open) {
            if (++depth == std::ssize(lastMarkOfDepth_)) lastMarkOfDepth_.push_back(kNoMark);
            mark(i);
        } else {
            mark(i);
            --depth;
        }
    }
    return quotesBalanced;
}

// Goes on with the innermost container until it ends or a child opens another.
void ReplyReader::ReadContainer(Container& container) {
    while ((container.mark = marks_[container.mark].next) != kNoMark) {
        const uint32_t position = marks_[container.mark].position;
        if (position >= container.end) break;
        const char c = text_[position];
        if (c == ':') {
            if (!container.keyTaken) ReadKey(container, position);
        } else if (c == ',') {
            const bool mayRead = MayReadToken(container, position);
            const Container before = container;
            container.tokenStart = getLastAppearBlankIndex(position, container.end);
            container.tokenMark = container.mark;
            container.keyTaken = container.tokenRead = false;
            if (mayRead && ReadChild(before, position)) return;
        } else if (RoleOf(c) == Role::Close && position > container.tokenStart + 1) {
            if (MayReadToken(container, position) && ReadChild(container, position)) return;
        }
    }
    open_.pop_back();
}

// The key is what lies between the characters that ought to be its quotes.
void ReplyReader::ReadKey(Container& container, uint32_t colon) {
    if (colon >= container.tokenStart + 3) {
        container.node->keys_.emplace_back(text_.data() + container.tokenStart + 2, colon - container.tokenStart - 3);
    }
    container.tokenStart = colon;
    container.tokenMark = container.mark;
    container.keyTaken = true;
    container.tokenRead = false;
}

// Answers whether the child is a container, which is then the innermost.
bool ReplyReader::ReadChild(Container container, uint32_t end) {
    const uint32_t start = container.tokenStart + 1;
    auto& child = static_cast<ManagedJSONObject&>(*container.node->list_.emplace_back(JSONObjectPool::New()));
    if (RoleOf(text_[start]) != Role::Open) {
        ReadPlainValue({text_.data() + start, end - start}, child);
        return false;
    }
    child.type_ = ContainerType(text_[start]);
    const uint32_t bracket = container.tokenMark + 1;
    open_.push_back({.node = &child, .end = end, .mark = bracket, .tokenStart = start, .tokenMark = bracket});
    return true;
}

// A closing bracket starts no new token, so after stray brackets the same piece is read again. Nested, that would
// double the work at every level; so there is only an allowance for it.
bool ReplyReader::MayReadToken(Container& container, uint32_t end) {
    if (!std::exchange(container.tokenRead, true)) return true;
    const size_t length = end - container.tokenStart;
    if (length > rereadAllowance_) return false;
    rereadAllowance_ -= length;
    return true;
}

uint32_t ReplyReader::getLastAppearBlankIndex(uint32_t comma, uint32_t end) const {
    uint32_t last = comma;
    while (last + 1 < end && text_[last + 1] == ' ') ++last;
    if (last > comma && last + 1 == end) throw FormatError("a JSON text ends behind a comma");
    return last;
}

void ReplyReader::ReadPlainValue(std::string_view text, ManagedJSONObject& node) {
    constexpr double kInfinity = std::numeric_limits<double>::infinity();
    // Most values are bare integers.
    int64_t number = 0;
    const char* end = text.data() + text.size();
    if (const auto read = std::from_chars(text.data(), end, number); read.ptr == end && read.ec == std::errc()) {
        node.type_ = JSONType::Number;
        node.number_ = number;
        node.real_ = static_cast<double>(number);
    } else if (text == "\"INFINITY\"" || text == "\"NEGINFINITY\"") {
        node.SetReal(text == "\"INFINITY\"" ? kInfinity : -kInfinity);
        node.str_ = text.substr(1, text.size() - 2);  // It may as well be a player's name.
    } else if (text.starts_with('"')) {
        if (text.size() < 2) throw FormatError("a JSON value is a lone quote");
        node.type_ = JSONType::String;
        UnEscape(text.substr(1, text.size() - 2), node.str_);
    } else if (Strings::EqualsIgnoreCase(text, "true")) {
        node.SetBool(true);
    } else if (Strings::EqualsIgnoreCase(text, "false")) {
        node.SetBool(false);
    } else if (text != "null") {
        ReadNumber(text, node);
    }
}

}  // namespace gh
