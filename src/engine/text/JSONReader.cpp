/*
 * Parses JSON text into a tree of JSONObject nodes without recursion. rest_ is the text not yet
 * read, and each step cuts what it accepts from the front. ReadDocument reads the root value and
 * then, while open_ holds containers, has ReadChildOrClose read one child of the innermost or
 * close it; a container met on the way is pushed and filled by later rounds. The first false ends
 * the reading, and TryParse then drops the partial tree.
 */
#include <algorithm>
#include <unordered_set>

#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"
#include "engine/text/Utf.h"

namespace gh {

// Reads standard JSON in one pass. Every Read function answers false when the text is broken.
class JSONReader {
public:
    explicit JSONReader(std::string_view text) : rest_(text) {}

    bool ReadDocument(JSONObject& root) {
        Take("\xEF\xBB\xBF");  // Editors put a byte-order mark in front of hand-written files.
        if (!ReadValueOrOpen(root)) return false;
        while (!open_.empty()) {
            if (!ReadChildOrClose(*open_.back())) return false;
        }
        SkipSpace();
        return rest_.empty();
    }

private:
    bool Take(std::string_view word) {
        if (!rest_.starts_with(word)) return false;
        rest_.remove_prefix(word.size());
        return true;
    }

    template <class Predicate>
    std::string_view TakeWhile(Predicate belongs) {
        const std::string_view taken(rest_.begin(), std::ranges::find_if_not(rest_, belongs));
        rest_.remove_prefix(taken.size());
        return taken;
    }

    void SkipSpace() {
        TakeWhile([](char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; });
    }

    bool TakeDigits() {
        return !TakeWhile([](char c) { return c >= '0' && c <= '9'; }).empty();
    }

    bool TakeMark(std::string_view mark) {
        SkipSpace();
        return Take(mark);
    }

    bool ReadChildOrClose(JSONObject& parent) {
        // The end is looked for only before a comma, so "[1,]" fails: after the comma a value must
        // follow.
        if (TakeMark(parent.IsObject() ? "}" : "]")) {
            // All children are closed by now, so open_ points at none that this frees.
            DropRepeatedKeys(parent);
            open_.pop_back();
            return true;
        }
        if (!parent.list_.empty() && !Take(",")) return false;
        if (parent.IsObject() && !(TakeMark("\"") && ReadRestOfText(parent.keys_.emplace_back()) && TakeMark(":"))) {
            return false;
        }
        return ReadValueOrOpen(*parent.list_.emplace_back(std::make_unique<JSONObject>()));
    }

    // A word is taken as a prefix, so "truex" passes here and fails at the next step, where the x
    // is neither a comma, a closing bracket nor the end.
    bool ReadValueOrOpen(JSONObject& node) {
        SkipSpace();
        if (Take("{"))
            Open(node, JSONType::Object);
        else if (Take("["))
            Open(node, JSONType::Array);
        else if (Take("true"))
            node.SetBool(true);
        else if (Take("false"))
            node.SetBool(false);
        else if (Take("null"))
            node.Clear();
        else if (Take("\""))
            return ReadRestOfString(node);
        else
            return ReadNumber(node);
        return true;
    }

    void Open(JSONObject& node, JSONType type) {
        node.type_ = type;
        open_.push_back(&node);
    }

    // The printer writes the infinities as these two words. Somebody else may have meant a text, so both readings work.
    bool ReadRestOfString(JSONObject& node) {
        if (rest_.starts_with("INFINITY\""))
            node.SetReal(HUGE_VAL);
        else if (rest_.starts_with("NEGINFINITY\""))
            node.SetReal(-HUGE_VAL);
        else
            node.type_ = JSONType::String;
        // SetReal clears str_, so the text is read after it; the node is then a real whose Str
        // still gives the word.
        return ReadRestOfText(node.str_);
    }

    bool ReadNumber(JSONObject& node) {
        const char* start = rest_.data();
        Take("-");
        // A leading zero stands alone: of "012" only the 0 is taken, and the 12 fails at the next
        // step.
        if (!Take("0") && !TakeDigits()) return false;
        if (Take(".") && !TakeDigits()) return false;
        if (Take("e") || Take("E")) {
            if (!Take("+")) Take("-");
            if (!TakeDigits()) return false;
        }
        const std::string_view digits(start, rest_.data());
        // The integer is tried first because it keeps every digit: 9007199254740993 would be
        // rounded as a double.
        if (const auto number = TryParseNumber<int64_t>(digits))
            node.SetNumber(*number);
        else if (const auto real = TryParseNumber<double>(digits))
            node.SetReal(*real);
        else
            return false;
        return true;
    }

    bool ReadRestOfText(std::string& text) {
        while (true) {
            text += TakeWhile([](char c) { return c != '"' && c != '\\' && uint8_t(c) >= ' '; });
            if (Take("\"")) break;
            // A raw control character or the end of the text lands in ReadLetterEscape, which
            // finds no backslash and answers false.
            if (!(rest_.starts_with("\\u") ? ReadCodeEscapes(text) : ReadLetterEscape(text))) return false;
        }
        if (!Utf::IsValid(text)) text = Utf::Repair(text);
        return true;
    }

    bool ReadLetterEscape(std::string& text) {
        constexpr std::string_view kLetters = "\"\\/bfnrt", kMeanings = "\"\\/\b\f\n\r\t";
        if (!Take("\\") || rest_.empty()) return false;
        const size_t index = kLetters.find(rest_.front());
        if (index == std::string_view::npos) return false;
        text += kMeanings[index];
        rest_.remove_prefix(1);
        return true;
    }

    // A whole run of them, because two may be the halves of one character.
    bool ReadCodeEscapes(std::string& text) {
        std::u16string units;
        while (Take("\\u")) {
            const auto unit = rest_.size() >= 4 ? TryParseHex(rest_.substr(0, 4)) : std::nullopt;
            if (!unit) return false;
            units += char16_t(*unit);
            rest_.remove_prefix(4);
        }
        text += Utf::FromUtf16(units);
        return true;
    }

    // The last member with a key counts, as when they are added one by one.
    void DropRepeatedKeys(JSONObject& object) {
        auto& keys = object.keys_;
        // Sorted views find a repeat without copying a key, and an object without repeats goes no
        // further. As a member, sortedKeys_ can reuse its memory for the next object.
        sortedKeys_.assign(keys.begin(), keys.end());
        std::ranges::sort(sortedKeys_);
        if (std::ranges::adjacent_find(sortedKeys_) == sortedKeys_.end()) return;

        std::unordered_set<std::string> seen;
        size_t firstKept = keys.size();
        // From the back, the first sight of a key is its last member, and kept members slide
        // towards the end. Of a:1, b:2, b:3 it keeps b:3 at index 2, skips b:2 and moves a:1 to
        // index 1; the erase below then drops index 0.
        for (size_t i = keys.size(); i-- > 0;) {
            if (!seen.insert(keys[i]).second || --firstKept == i) continue;
            keys[firstKept] = std::move(keys[i]);
            object.list_[firstKept] = std::move(object.list_[i]);
        }
        keys.erase(keys.begin(), keys.begin() + firstKept);
        object.list_.erase(object.list_.begin(), object.list_.begin() + firstKept);
    }

    std::string_view rest_;
    std::vector<JSONObject*> open_;
    std::vector<std::string_view> sortedKeys_;
};

std::optional<JSONObject> JSONObject::TryParse(std::string_view text) {
    std::optional<JSONObject> root(std::in_place);
    if (!JSONReader(text).ReadDocument(*root)) root.reset();
    return root;
}

JSONObject JSONObject::Parse(std::string_view text) {
    // A text that says null and a broken one look the same here; TryParse tells them apart.
    return TryParse(text).value_or(JSONObject());
}

}  // namespace gh
