/*
 * Turns a JSON tree into compact text. Print keeps a stack of the containers whose closing bracket
 * is still due; Begin writes a plain value at once, or opens a container and pushes it, and the
 * loop goes on with the innermost one. Strings and reals are spelled so that JSONReader finds the
 * same type again, save for NaN, which becomes null.
 */
#include <algorithm>
#include <charconv>
#include <cmath>
#include <ostream>

#include "engine/text/JSONObject.h"

namespace gh {
namespace {

void AppendCodeEscape(std::string& out, uint8_t code) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    out.append("\\u00").append({kDigits[code >> 4], kDigits[code & 15]});
}

// Brackets are written as codes, so that a reader which counts them even inside quotes cannot miscount.
void AppendEscaped(std::string& out, std::string_view text) {
    for (const char c : text) {
        switch (c) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\n': out += "\\n"; break;
            case '\r': out += "\\r"; break;
            case '\t': out += "\\t"; break;
            default:
                // Without the cast, the bytes of UTF-8 text above 0x7f would be negative where
                // char is signed, and be escaped as controls.
                if (uint8_t(c) < ' ' || c == '[' || c == ']' || c == '{' || c == '}')
                    AppendCodeEscape(out, c);
                else
                    out += c;
        }
    }
}

void AppendString(std::string& out, std::string_view text) {
    out += '"';
    if (text == "INFINITY" || text == "NEGINFINITY") {  // Written plainly, they would come back as numbers.
        AppendCodeEscape(out, text.front());
        text.remove_prefix(1);
    }
    AppendEscaped(out, text);
    out += '"';
}

void AppendReal(std::string& out, double value) {
    if (!std::isfinite(value)) {
        out += std::isnan(value) ? "null" : value > 0 ? "\"INFINITY\"" : "\"NEGINFINITY\"";
        return;
    }
    char buffer[32];
    // The shortest digits that read back as the same double, at most 24 characters: 0.1 gives
    // "0.1", and 3.0 gives "3", which gets its point below.
    const std::string_view digits(buffer, std::to_chars(buffer, std::end(buffer), value).ptr);
    out += digits;
    // Without a point it would come back as an integer, or overflow as one.
    if (digits.find_first_of(".e") == std::string_view::npos) out += ".0";
}

struct OpenContainer {
    const JSONObject* node;
    size_t count;
    size_t next = 0;
};

// Prints a plain value whole; of a container only the opening bracket.
void Begin(std::string& out, const JSONObject& node, std::vector<OpenContainer>& open) {
    switch (node.Type()) {
        case JSONType::Null: out += "null"; break;
        case JSONType::Bool: out += node.Bool() ? "true" : "false"; break;
        case JSONType::Number: out += std::to_string(node.Int64()); break;
        case JSONType::Real: AppendReal(out, node.Double()); break;
        case JSONType::String: AppendString(out, node.Str()); break;
        case JSONType::Array:
            out += '[';
            open.push_back({&node, size_t(node.Count())});
            break;
        case JSONType::Object:
            out += '{';
            open.push_back({&node, std::min<size_t>(node.Count(), node.Keys().size())});
            break;
    }
}

}  // namespace

std::string JSONObject::Print() const {
    std::string out;
    std::vector<OpenContainer> open;
    Begin(out, *this, open);
    while (!open.empty()) {
        const JSONObject& parent = *open.back().node;
        // Taken out before Begin, whose push may move the entries of `open`.
        const size_t index = open.back().next++;
        if (index == open.back().count) {
            out += parent.IsObject() ? '}' : ']';
            open.pop_back();
            continue;
        }
        if (index > 0) out += ',';
        if (parent.IsObject()) {
            out += '"';
            // A key needs no guard for the infinity words, since the reader looks for them in
            // values only.
            AppendEscaped(out, parent.keys_[index]);
            out += "\":";
        }
        Begin(out, *parent.list_[index], open);
    }
    return out;
}

std::ostream& operator<<(std::ostream& stream, const JSONObject& node) {
    return stream << node.Print();
}

}  // namespace gh
