/*
 * Translates the edited texts into wire bytes in one pass and lets GhRSCProtocol build the objects
 * from them. Parse opens the root's body and gives each table's file to WriteTable, which finds
 * its layout by name. FileParser then takes token after token, lets the MessageLayout decide what
 * may stand there, and writes each value at once to the shared WireWriter. A version is known only
 * when its file has been read, so it is written after the body it belongs to.
 */
#include <cctype>
#include <charconv>
#include <cmath>
#include <set>

#include "data/schema/GhRSC.h"
#include "data/schema/SecProto.h"
#include "data/wire/GhRSCProtocol.h"
#include "data/wire/MessageLayout.h"
#include "data/wire/MessageWriter.h"
#include "data/wire/TextForm.h"

namespace gh {
namespace {

using Kind = FieldLayout::Kind;

// Cuts a text into words, quoted texts and marks. Commas count as blanks, and # starts a comment.
class Tokens {
public:
    explicit Tokens(std::string_view text) : rest_(text) {
        // Left in place, the mark would become part of the first word.
        if (rest_.starts_with(kByteOrderMark)) rest_.remove_prefix(kByteOrderMark.size());
    }

    // Both give the empty text at the end.
    std::string_view Peek() const { return Tokens(*this).Take(); }
    std::string_view Take() {
        SkipBlanks();
        const std::string_view token = rest_.substr(0, TokenLength());
        rest_.remove_prefix(token.size());
        return token;
    }

    // Take runs only after a match, so a token that differs stays for the next caller. At the end
    // of the text the answer is false even for an empty token.
    bool TakeIf(std::string_view token) { return Peek() == token && !Take().empty(); }

    // Of the token that was taken last.
    int Line() const { return line_; }

private:
    static constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    static constexpr std::string_view kBlanks = " \t\r\n,";
    static constexpr std::string_view kMarks = "{}[]=:";
    static constexpr std::string_view kWordEnds = " \t\r\n,{}[]=:#\"";

    void SkipBlanks() {
        for (bool inComment = false; !rest_.empty(); rest_.remove_prefix(1)) {
            const char letter = rest_.front();
            // A line break ends the comment and is then skipped as a blank itself, so that it is
            // still counted below.
            inComment = letter == '#' || (inComment && letter != '\n');
            if (!inComment && kBlanks.find(letter) == kBlanks.npos) return;
            if (letter == '\n' && rest_.size() > 1) ++line_;
        }
    }

    size_t TokenLength() const {
        // At the end, and for a word that runs up to it, the length may exceed what is left;
        // substr in Take cuts it down.
        if (rest_.empty() || kMarks.find(rest_.front()) != kMarks.npos) return 1;
        if (rest_.front() != '"') return rest_.find_first_of(kWordEnds);
        for (size_t at = 1; at < rest_.size(); ++at) {
            if (rest_[at] == '"') return at + 1;
            // A quoted text cannot run on into the next line. The token ends without its quote,
            // and Text reports that on the line where it began.
            if (rest_[at] == '\n') return at;
            // Steps over the escaped letter, so that \" does not close the text.
            if (rest_[at] == '\\') ++at;
        }
        return rest_.size();
    }

    std::string_view rest_;
    int line_ = 1;
};

template <class T>
bool ParseWhole(std::string_view text, T& number, auto... base) {
    // The number must fill the whole text and fit its type: 12a fails because a letter is left
    // over, and 300 fails for a uint8_t.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    return error == std::errc() && end == text.data() + text.size();
}

// Turns one file into the wire form. All that the reader would refuse is found here, where the line is known.
class FileParser {
public:
    FileParser(std::string_view file, std::string_view text, WireWriter& out) : file_(file), tokens_(text), out_(out) {}

    // Writes the fields, and answers the version that stands among them.
    int32_t Parse(const MessageLayout& table) {
        int32_t version = 0;
        for (Seen seen; !tokens_.Peek().empty();) {
            if (tokens_.Peek() == "version") {
                // The version has no FieldLayout, so it is taken before the lookup in Member, but
                // it goes through Name to be refused when given twice.
                Name(seen);
                version = Number<int32_t>("a whole number");
                field_ = {};
            } else {
                Member(table, seen);
            }
        }
        return version;
    }

private:
    using Seen = std::set<std::string, std::less<>>;

    std::string_view Name(Seen& seen) {
        const std::string_view name = tokens_.Take();
        if (name.empty()) Fail("the file ends before \"}\"");
        if (!std::isalpha(static_cast<uint8_t>(name.front()))) FailExpecting("the name of a field", name);
        // Set before the checks that follow, so that their messages name this field; an error
        // above still names the one around it.
        field_ = name;
        if (!seen.emplace(name).second) Fail("given twice");
        Expect("=");
        return name;
    }

    void Member(const MessageLayout& message, Seen& seen) {
        const std::string_view outer = field_;
        const FieldLayout* field = message.FindByName(Name(seen));
        // Drops the namespace, so gh::Unit is shown as Unit. Without a colon rfind gives npos,
        // npos + 1 is 0, and the name stays whole.
        if (!field) Fail(message.name.substr(message.name.rfind(':') + 1) + " has no such field");
        Field(*field);
        field_ = outer;
    }

    void Field(const FieldLayout& field) {
        // Belongs to this one map, so a map nested in a value may use the same keys again.
        Seen keys;
        if (!field.repeated) return Value(field, keys);
        Expect("[");
        while (!tokens_.TakeIf("]")) Value(field, keys);
    }

    void Value(const FieldLayout& field, Seen& keys) {
        const int tag = field.tag;
        switch (field.kind) {
            case Kind::Int32: return out_.WriteInteger(tag, Number<int32_t>("a whole number"));
            case Kind::Int64: return out_.WriteInteger(tag, Number<int64_t>("a whole number"));
            case Kind::Byte: return out_.WriteInteger(tag, Number<uint8_t>("a number from 0 to 255"));
            case Kind::Bool: return out_.WriteInteger(tag, Flag());
            case Kind::Float: return out_.WriteFloat(tag, Number<float>("a number"));
            case Kind::Text: return out_.WriteText(tag, Text());
            case Kind::ProtectedInt: return Record(tag, SecProtoInt(Number<int32_t>("a whole number")));
            case Kind::ProtectedFloat: return Record(tag, SecProtoFloat(Number<float>("a number")));
            case Kind::Entry: return out_.WriteNested(tag, [&] { Entry(*field.message, keys); });
            case Kind::Row:
            case Kind::Table: return out_.WriteNested(tag, [&] { Row(*field.message); });
        }
    }

    void Record(int tag, const auto& record) {
        out_.WriteNested(tag, [&] { MessageWriter(out_).Write(record); });
    }

    void Row(const MessageLayout& row) {
        Expect("{");
        for (Seen seen; !tokens_.TakeIf("}");) Member(row, seen);
    }

    void Entry(const MessageLayout& entry, Seen& keys) {
        // MapEntry lists its key first and its value last.
        const std::string key = Key(entry.fields.front());
        if (!keys.insert(key).second) Fail("the key " + key + " is given twice");
        Expect(":");
        // After none the entry holds just its key, which the reader adds as a bare key. Field, not
        // Value, is called because the value may be a list with brackets of its own.
        if (!tokens_.TakeIf("none")) Field(entry.fields.back());
    }

    // Writes the key, and answers it in one spelling.
    std::string Key(const FieldLayout& key) {
        if (key.kind == Kind::Text) {
            const std::string text = Text();
            out_.WriteText(key.tag, text);
            return '"' + text + '"';
        }
        // Both 7 and 007 come back as 7, so Entry sees them as the same key.
        const int64_t number = key.kind == Kind::Int64 ? Number<int64_t>("a key") : Number<int32_t>("a key");
        out_.WriteInteger(key.tag, number);
        return std::to_string(number);
    }

    template <class T>
    T Number(std::string_view expected) {
        const std::string_view token = tokens_.Take();
        T number{};
        if (ParseWhole(token, number)) return number;
        // Only picks a clearer message: 3000000000 fails as an int32_t but reads as a double above
        // INT32_MAX, while 2.5 or a word falls through to the general one.
        if (double wide = 0; std::is_same_v<T, int32_t> && ParseWhole(token, wide) && std::abs(wide) > INT32_MAX) {
            Fail(std::string(token) + " does not fit 32 bits");
        }
        FailExpecting(expected, token);
    }

    bool Flag() {
        const std::string_view token = tokens_.Take();
        if (token != "true" && token != "false") FailExpecting("true or false", token);
        return token == "true";
    }

    std::string Text() {
        std::string_view rest = tokens_.Take();
        if (!rest.starts_with('"')) FailExpecting("a text in quotes", rest);
        std::string text;
        // Stops when just the closing quote is left. Letter takes an escaped quote together with
        // its backslash, so a text that ends in \" runs empty instead and is reported as unclosed.
        for (rest.remove_prefix(1); rest != "\"";) {
            if (rest.empty()) Fail("the text lacks its closing quote");
            text += Letter(rest);
        }
        return text;
    }

    // Takes one letter, or one escape, from the front of rest.
    char Letter(std::string_view& rest) const {
        const auto take = [&](size_t length, char letter) {
            rest.remove_prefix(length);
            return letter;
        };
        if (!rest.starts_with('\\')) return take(1, rest.front());
        if (rest.starts_with("\\\\") || rest.starts_with("\\\"")) return take(2, rest[1]);
        if (rest.starts_with("\\n")) return take(2, '\n');
        // Needs exactly two hex digits: \x41 gives the letter A, \x4g is refused.
        if (uint8_t code = 0; rest.starts_with("\\x") && rest.size() >= 4 && ParseWhole(rest.substr(2, 2), code, 16)) {
            return take(4, static_cast<char>(code));
        }
        Fail("unknown escape " + std::string(rest.substr(0, 2)));
    }

    void Expect(std::string_view mark) {
        const std::string_view token = tokens_.Take();
        if (token != mark) FailExpecting('"' + std::string(mark) + '"', token);
    }

    [[noreturn]] void FailExpecting(std::string_view expected, std::string_view found) const {
        // A quoted text brings its own quotes along.
        const std::string quote = found.starts_with('"') ? "" : "\"";
        const std::string shown = found.empty() ? "the end of the file" : quote + std::string(found) + quote;
        Fail("expected " + std::string(expected) + ", found " + shown);
    }

    [[noreturn]] void Fail(const std::string& problem) const {
        const std::string place = std::string(file_) + ':' + std::to_string(tokens_.Line()) + ": ";
        throw FormatError(place + (field_.empty() ? "" : std::string(field_) + ": ") + problem);
    }

    std::string_view file_;
    std::string_view field_;  // the innermost one that is being read
    Tokens tokens_;
    WireWriter& out_;
};

void WriteTable(const std::string& file, std::string_view text, WireWriter& out) {
    const std::string_view name = std::string_view(file).substr(0, file.rfind(TextForm::kExtension));
    const FieldLayout* table = MessageLayout::Root().FindByName(name);
    if (!table) throw FormatError(file + ": there is no table of this name");
    out.WriteNested(table->tag, [&] {
        int32_t version = 0;
        // Parse writes the fields into the nested body while it reads them, and the version leaves
        // the lambda to be written beside that body, where ReadMetaInfo looks for it.
        out.WriteNested(table->message->includeTag,
                        [&] { version = FileParser(file, text, out).Parse(*table->message); });
        out.WriteInteger(MetaInfo::kVersionTag, version);
    });
}

}  // namespace

std::unique_ptr<GhRSC> TextForm::Parse(const Files& files) {
    WireWriter out;
    int32_t version = 0;
    out.WriteNested(GhRSC::kIncludeTag, [&] {
        for (const auto& [file, text] : files) {
            if (file == kRootFile) {
                // A layout without fields, so anything but a version is refused, with "this file
                // has no such field".
                version = FileParser(file, text, out).Parse(MessageLayout{"this file"});
            } else {
                WriteTable(file, text, out);
            }
        }
    });
    out.WriteInteger(MetaInfo::kVersionTag, version);
    return GhRSCProtocol::FromBytes<GhRSC>(out.TakeBytes());
}

}  // namespace gh
