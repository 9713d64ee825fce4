/*
 * Reads JSON text into a tree of nodes, lets callers query and change the tree, and prints it
 * again. Parser descends recursively and is lenient about form, but text that breaks off inside an
 * object or array raises ArgumentError. Scalars stay as text: quoted strings and keys keep their
 * escapes, the typed readers convert m_val on each call, and Print writes it unchanged. Code that
 * fills a STRING node must therefore escape the text first.
 */
#include "core/QuillfenJSON.h"

#include <cmath>

#include "engine/base/Error.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh::Quillfen {
namespace {

// Reading, printing and freeing recurse; the modules' answers nest a handful of levels.
constexpr int kMaxDepth = 200;

const JSONObject& Empty() {
    static const JSONObject empty;
    return empty;
}

bool IsWhiteSpace(char c) {
    // The cast matters where char is signed: the UTF-8 byte 0xE4 would be -28 there and pass as
    // white space.
    return static_cast<uint8_t>(c) <= ' ';
}

}  // namespace

class JSONObject::Parser {
public:
    Parser(std::string_view text, size_t& position) : text_(text), position_(position) {}

    JSONObject Parsing(int depth) {
        // The outermost value has depth 0, so 200 levels below it are read and the next one
        // throws.
        if (depth > kMaxDepth) throw ArgumentError("the JSON text is nested too deeply");
        SkipWhiteSpace();
        if (Take('}') || Take(']')) return {};
        if (Take('{')) return ReadMembers(depth);
        if (Take('[')) return ReadElements(depth);
        JSONObject node = Take('"') ? JSONObject(Type::STRING, ReadQuoted()) : JSONObject(Type::VALUE, ReadBare());
        SkipWhiteSpace();
        return node;
    }

private:
    char Current() const {
        if (position_ >= text_.size()) throw ArgumentError("the JSON text is cut off");
        return text_[position_];
    }

    bool Take(char wanted) {
        if (Current() != wanted) return false;
        ++position_;
        return true;
    }

    void SkipWhiteSpace() {
        while (position_ < text_.size() && IsWhiteSpace(text_[position_])) ++position_;
    }

    // Steps over the closing bracket, if it is there, and the white space behind it.
    bool Close(char bracket) {
        SkipWhiteSpace();
        if (!Take(bracket)) return false;
        SkipWhiteSpace();
        return true;
    }

    JSONObject ReadMembers(int depth) {
        JSONObject object = obj();
        do {
            if (Close('}')) return object;
            while (!Take('"')) ++position_;
            const std::string key = ReadQuoted();
            SkipWhiteSpace();
            if (!Take(':')) {
                ++position_;
                return object;
            }
            // A repeated key keeps its first place and takes the last value.
            object.m_dic.Add(key, Parsing(depth + 1));
            SkipWhiteSpace();
        } while (Take(','));
        Close('}');
        return object;
    }

    JSONObject ReadElements(int depth) {
        JSONObject array = arr();
        do {
            if (Close(']')) return array;
            array.m_arr.push_back(Parsing(depth + 1));
        } while (Take(','));
        Take(']');
        SkipWhiteSpace();
        return array;
    }

    // Both are empty when the text ends before they do.
    std::string ReadQuoted() {
        for (const size_t start = position_; position_ < text_.size(); ++position_) {
            // Take has already passed the quote, hence the 1: for a\"b and its closing quote,
            // position_ is 5 beyond start and 4 characters are kept, backslash included.
            if (Take('"')) return std::string(text_.substr(start, position_ - 1 - start));
            // Together with the loop's own step this passes the escaped character, so an escaped
            // quote does not end the string.
            if (Current() == '\\') ++position_;
        }
        // A backslash at the very end leaves the position one past the text.
        position_ = text_.size();
        return {};
    }

    // The terminator is left for the caller. Text that is only 42 gives an empty value, while 42
    // followed by a space gives 42.
    std::string ReadBare() {
        for (const size_t start = position_; position_ < text_.size(); ++position_) {
            if (IsWhiteSpace(Current()) || std::string_view(",[]{}").find(Current()) != std::string_view::npos) {
                return std::string(text_.substr(start, position_ - start));
            }
        }
        return {};
    }

    std::string_view text_;
    size_t& position_;
};

JSONObject::JSONObject(std::string_view text) {
    size_t position = 0;
    // Empty text leaves an empty node, but text of only white space throws. Whatever follows the
    // first value is ignored.
    if (!text.empty()) *this = JSONObject(text, position);
}

JSONObject::JSONObject(std::string_view text, size_t& position) : JSONObject(Parser(text, position).Parsing(0)) {}

void JSONObject::UseObject() {
    if (m_type != Type::OBJECT) *this = obj();
}

void JSONObject::UseArray() {
    if (m_type != Type::ARRAY) *this = arr();
}

const JSONObject& JSONObject::operator[](int32_t index) const {
    if (index < 0) throw ArgumentError("a JSON index is negative");
    return index < std::ssize(m_arr) ? m_arr[index] : Empty();
}

const JSONObject& JSONObject::GetItem(std::string_view key) const {
    return m_dic[key];
}

// Null only says that this node is no object; a missing key still gives a pointer, to the default
// node.
const JSONObject* JSONObject::GetField(std::string_view key) const {
    return m_type == Type::OBJECT ? &GetItem(key) : nullptr;
}

std::vector<JSONObject> JSONObject::list() const {
    return m_type == Type::OBJECT ? m_dic.Values() : m_arr;
}

std::vector<Json::Value> JSONObject::GetList(std::string_view key) const {
    std::vector<Json::Value> values;
    // The list holds copies, so moving the nodes out of it leaves the tree intact.
    for (JSONObject& node : GetItem(key).list()) values.emplace_back(std::move(node));
    return values;
}

bool JSONObject::b() const {
    if (Strings::EqualsIgnoreCase(m_val, "false")) return false;
    const auto number = TryParseNumber<int32_t>(m_val);
    // So 0 is false, 3 is true, and other text is true unless it is empty.
    return number ? *number != 0 : !m_val.empty();
}

int32_t JSONObject::i() const {
    // Whole numbers are tried first because a float would round 16777217 to 16777216.
    if (const auto number = TryParseNumber<int32_t>(m_val)) return *number;
    const float real = f();
    // Converting a float outside the int32_t range is undefined. 3000000000 exceeds 2^31 and gives
    // 0, and so does NaN.
    return std::abs(real) < 0x1p31f ? static_cast<int32_t>(real) : 0;
}

int64_t JSONObject::l() const {
    return TryParseNumber<int64_t>(m_val).value_or(0);
}

float JSONObject::f() const {
    return TryParseNumber<float>(m_val).value_or(0);
}

double JSONObject::n() const {
    return TryParseNumber<double>(m_val).value_or(0);
}

std::string JSONObject::str() const {
    if (m_type == Type::STRING) return DecodeJsonEscape(m_val);
    // Only a bare null reads as empty; a quoted one keeps its text.
    return m_val == "null" ? "" : m_val;
}

void JSONObject::SetF(float value) {
    *this = {Type::VALUE, FormatValue(value)};
}

void JSONObject::SetN(double value) {
    *this = {Type::VALUE, FormatValue(value)};
}

void JSONObject::SetField(std::string_view key, JSONObject node) {
    UseObject();
    m_dic.Add(key, std::move(node));
}

void JSONObject::SetField(std::string_view key, DateTime v) {
    SetField(key, v.ToString("yyyy/MM/dd HH:mm:ss"));
}

void JSONObject::Add(JSONObject node) {
    UseArray();
    m_arr.push_back(std::move(node));
}

std::string JSONObject::ToString() const {
    std::string out;
    Print(out, 0, false);
    return out;
}

std::string JSONObject::ToStringFormat() const {
    std::string out;
    Print(out, 0, true);
    return out;
}

void JSONObject::Print(std::string& out, int depth, bool readable) const {
    const auto newLine = [&](int indent) {
        if (readable) out.append("\n").append(2 * indent, ' ');
    };
    std::string_view comma;
    switch (m_type) {
        case Type::STRING: out.append("\"").append(m_val).append("\""); break;
        case Type::VALUE:
        case Type::EMPTY: out += m_val; break;
        case Type::OBJECT:
            out += '{';
            for (const auto& [key, member] : m_dic) {
                out += std::exchange(comma, ",");
                newLine(depth + 1);
                out.append("\"").append(key).append(readable ? "\": " : "\":");
                member.Print(out, depth + 1, readable);
            }
            newLine(depth + 1);
            out += '}';
            break;
        case Type::ARRAY:
            out += '[';
            for (const JSONObject& element : m_arr) {
                out += std::exchange(comma, ",");
                // Elements sit one step deeper than the closing bracket: 4 and 2 spaces at depth
                // 0.
                newLine(depth + 2);
                element.Print(out, depth + 1, readable);
            }
            newLine(depth + 1);
            out += ']';
            break;
    }
}

std::string JSONObject::LogAllKeys() const {
    if (m_type != Type::OBJECT) return "nokeys";
    std::string keys = "[";
    // Each key brings its own comma, as in [a,b,].
    for (const auto& member : m_dic) keys.append(member.Key).append(",");
    return keys + "]";
}

std::string JSONObject::EncodeJsonEscape(std::string_view text) {
    std::string encoded;
    for (const char16_t unit : Utf::ToUtf16(text)) {
        if (unit > 127)
            encoded += "\\u" + Strings::ToLower(FormatValue(int32_t{unit}, "X4"));
        else if (unit == '\n')
            encoded += "\\n";
        else if (unit == '"' || unit == '\\')
            encoded += {'\\', static_cast<char>(unit)};
        else if (unit != '\r')
            encoded += static_cast<char>(unit);
    }
    return encoded;
}

std::string JSONObject::DecodeJsonEscape(std::string_view text) {
    constexpr size_t kDigits = 4;
    const std::u16string units = Utf::ToUtf16(text);
    std::u16string decoded;
    for (size_t at = 0; at < units.size(); ++at) {
        if (units[at] != '\\') {
            decoded += units[at];
        } else if (++at == units.size()) {
            break;
        } else if (units[at] == 'u' && at + kDigits < units.size()) {
            decoded += static_cast<char16_t>(ParseHex(Utf::FromUtf16(units.substr(at + 1, kDigits))));
            at += kDigits;
        } else if (units[at] != 'r') {
            decoded += units[at] == 't' ? u'\t' : units[at] == 'n' ? u'\n' : units[at];
        }
    }
    // Surrogate halves were gathered side by side and join here into one character.
    return Utf::FromUtf16(decoded);
}

}  // namespace gh::Quillfen
