/*
 * Turns a root message into named texts, one for the root and one per table found in its bytes.
 * Print serializes the object first, then walks the bytes with a single WireReader that goes down
 * through PrintTable, PrintFields and PrintField to PrintValue; nested messages lead from there
 * back to PrintFields. MessageLayout supplies the names and kinds for the tags. The reader is the
 * state they share, and the texts are put together on the way back up.
 */
#include <charconv>
#include <vector>

#include "data/schema/GhRSC.h"
#include "data/schema/SecProto.h"
#include "data/wire/GhRSCProtocol.h"
#include "data/wire/MessageLayout.h"
#include "data/wire/MessageReader.h"
#include "data/wire/TextForm.h"

// Prints from the bytes that the writer makes, in which defaults are left out and the elements of a list stand
// together. Every function that prints a field leaves the reader at the field behind it.

namespace gh {
namespace {

using Kind = FieldLayout::Kind;
using Items = std::vector<std::string>;

constexpr size_t kShortLine = 100;

std::string Join(const Items& items, std::string_view separator) {
    std::string text;
    for (const std::string& item : items) {
        if (!text.empty()) text += separator;
        text += item;
    }
    return text;
}

// What is short stands on one line; of the rest, each item has a line of its own.
std::string Enclose(char open, const Items& items, char close, bool mayShareLine = true) {
    // The limit is measured without the two brackets. A line break in an item comes from an inner
    // Enclose, since Quote escapes those in texts, so whatever holds a broken-up item is broken up
    // as well.
    const std::string line = Join(items, ", ");
    if (mayShareLine && line.size() <= kShortLine && line.find('\n') == std::string::npos) return open + line + close;
    std::string text(1, open);
    // The indent goes behind every line break, also those inside an item, so an inner list that
    // already stands at four spaces moves to eight here.
    for (const char letter : '\n' + Join(items, "\n")) {
        text += letter;
        if (letter == '\n') text += "    ";
    }
    return text + '\n' + close;
}

std::string Quote(std::string_view text) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    std::string quoted = "\"";
    for (const char letter : text) {
        if (letter == '"' || letter == '\\') {
            quoted += {'\\', letter};
        } else if (letter == '\n') {
            quoted += "\\n";
        } else if (static_cast<uint8_t>(letter) < ' ') {
            // The test above lets in 0 to 31 alone, so both indexes are in range: a tab gives
            // \x09. Bytes from 0x80 up, such as those of UTF-8, pass unchanged.
            quoted += {'\\', 'x', kDigits[letter >> 4], kDigits[letter & 15]};
        } else {
            quoted += letter;
        }
    }
    return quoted + '"';
}

// The fewest digits that read back as the same number.
std::string FloatText(float number) {
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

template <class Record>
auto ReadProtected(WireReader& in) {
    Record record;
    in.ReadNested([&] { MessageReader(in).Read(record); });
    return record.Data();
}

Items PrintFields(const MessageLayout& message, WireReader& in);
std::string PrintField(const FieldLayout& field, WireReader& in);

std::string PrintEntry(const MessageLayout& entry, WireReader& in) {
    in.NextField();
    // The key has a statement of its own because it must be read first: after that, Tag tells
    // whether a value follows.
    const std::string key = PrintField(entry.fields.front(), in);
    return key + ": " + (in.Tag() != 0 ? PrintField(entry.fields.back(), in) : "none");
}

std::string PrintValue(const FieldLayout& field, WireReader& in) {
    std::string text;
    switch (field.kind) {
        case Kind::Int32:
        case Kind::Int64:
        case Kind::Byte: text = std::to_string(in.ReadInt64()); break;
        case Kind::Bool: text = in.ReadBool() ? "true" : "false"; break;
        case Kind::Float: text = FloatText(in.ReadFloat()); break;
        case Kind::Text: text = Quote(in.ReadText()); break;
        case Kind::ProtectedInt: text = std::to_string(ReadProtected<SecProtoInt>(in)); break;
        case Kind::ProtectedFloat: text = FloatText(ReadProtected<SecProtoFloat>(in)); break;
        case Kind::Entry: in.ReadNested([&] { text = PrintEntry(*field.message, in); }); break;
        case Kind::Row:
        case Kind::Table: in.ReadNested([&] { text = Enclose('{', PrintFields(*field.message, in), '}'); }); break;
    }
    // Comes after ReadNested has restored the outer bounds, so it finds the next field of the
    // enclosing message. The loop in PrintField and the test in PrintEntry go by the tag it sets.
    in.NextField();
    return text;
}

std::string PrintField(const FieldLayout& field, WireReader& in) {
    if (!field.repeated) return PrintValue(field, in);
    Items elements;
    while (in.Tag() == field.tag) elements.push_back(PrintValue(field, in));
    return Enclose('[', elements, ']', !field.message);
}

Items PrintFields(const MessageLayout& message, WireReader& in) {
    Items items;
    in.NextField();
    while (const FieldLayout* field = message.FindByTag(in.Tag())) {
        // Only a value record can hold 0 here: the file has those in any case.
        const std::string value = PrintField(*field, in);
        // Numbers alone print as a bare 0; a text with that digit carries quotes, and false and
        // [0] stay.
        if (value != "0") items.push_back(std::string(field->name) + " = " + value);
    }
    return items;
}

std::string VersionLine(int32_t version) {
    return "version = " + std::to_string(version) + '\n';
}

std::string PrintTable(const MessageLayout& table, WireReader& in) {
    std::string text;
    in.NextField();
    in.ReadNested([&] {
        for (const std::string& item : PrintFields(table, in)) text += item + '\n';
    });
    // The version stands behind the body in the bytes but in front of it in the text. Without that
    // field there is no version line.
    return in.NextField() == MetaInfo::kVersionTag ? VersionLine(in.ReadInt32()) + text : text;
}

}  // namespace

TextForm::Files TextForm::Print(const GhRSC& root) {
    Files files{{std::string(kRootFile), VersionLine(root.version)}};
    const Bytes bytes = GhRSCProtocol::ToBytes(root);
    // The reader keeps pointers into bytes, which therefore must outlive it.
    WireReader in(bytes);
    in.NextField();
    in.ReadNested([&] {
        while (const FieldLayout* table = MessageLayout::Root().FindByTag(in.NextField())) {
            in.ReadNested(
                [&] { files[std::string(table->name).append(kExtension)] = PrintTable(*table->message, in); });
        }
    });
    return files;
}

}  // namespace gh
