/*
 * Maps the emoticon codes of all supported languages to their types, and types to pictures. Init
 * reads the text table once per language into one shared list and builds the search pattern from
 * it. The lookups by type, by text and by prefix all search that list, so they find nothing before
 * Init. Pictures are made from a type alone, without the list.
 */
#include "features/chat/Emoticon.h"

#include <algorithm>
#include <vector>

#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"
#include "ui/TextTable.h"

namespace gh {

std::string Emoticon::emoticonPattern;

namespace {

using EmoticonType = Emoticon::EmoticonType;

// Must stand below emoticonPattern: objects in one file are built in order, and this one refers to
// the string.
const ResetAtRunEnd resetEmoticon(Emoticon::emoticonPattern);

// The language is just a view, so the supported language codes must outlive the list.
struct Code {
    EmoticonType type;
    std::string_view language;
    std::string text;
};

std::vector<Code>& emoticonInfo() {
    return PerRun<std::vector<Code>>();
}

// Points into the list, so the result is good until the list next changes. The first match wins.
const Code* FindCode(const auto& matches) {
    const auto found = std::ranges::find_if(emoticonInfo(), matches);
    return found == emoticonInfo().end() ? nullptr : &*found;
}

void ReadCodes(std::string_view tableText, std::string_view language) {
    TextTable table;
    if (!table.LoadFromText(tableText, language)) return;
    // Starts at 1 because None has no code: Emoticon_1 is Laugh.
    for (int number = 1; number < static_cast<int>(EmoticonType::MaxCount); ++number) {
        std::string text = table.Get(Format("Emoticon_{0}", number));
        // The size test drops an empty pair of parentheses: "(a)" is a code, "()" is not.
        // CodeLength relies on the opening parenthesis.
        const bool isCode = text.size() > 2 && text.starts_with('(') && text.ends_with(')');
        if (isCode) emoticonInfo().push_back({static_cast<EmoticonType>(number), language, std::move(text)});
    }
}

// Puts a backslash before characters with a meaning in regular expressions, so "(hi)" becomes
// "\(hi\)" and matches its parentheses literally instead of forming a group.
std::string AsPattern(std::string_view literal) {
    std::string pattern;
    for (const char c : literal) {
        if (Strings::Contains(R"(\^$.|?*+()[]{})", {&c, 1})) pattern += '\\';
        pattern += c;
    }
    return pattern;
}

}  // namespace

void Emoticon::Init() {
    // Without this, a second Init would list each code twice.
    emoticonInfo().clear();
    const auto table = ContentsManager::LoadExcepted<TextAsset>(
        "Texts/", AssetBundleManager::GetBundleObjectName("emoticon_str", AssetBundleManager::CSV));
    const std::string text = table ? table->Text() : "";
    for (const std::string_view language : LanguageCode::SupportedLanguage::GetSupportLanCodes()) {
        ReadCodes(text, language);
    }
    // Stable, so codes of one type keep the order of the languages. If two types share a text, the
    // lower type is found first.
    std::ranges::stable_sort(emoticonInfo(), {}, &Code::type);

    std::vector<std::string> alternatives;
    for (const Code& code : emoticonInfo()) alternatives.push_back(AsPattern(code.text));
    emoticonPattern = Strings::Join(alternatives, "|");
}

std::string Emoticon::GetEmoticonText(EmoticonType type, std::string_view LanCode) {
    const std::string_view language = LanCode.empty() ? LocalizedText::GetLanguageCode() : LanCode;
    const Code* code = FindCode([&](const Code& each) { return each.type == type && each.language == language; });
    return code ? code->text : "";
}

EmoticonType Emoticon::GetTypeByText(std::string_view text) {
    const Code* code = FindCode([&](const Code& each) { return each.text == text; });
    return code ? code->type : EmoticonType::None;
}

// The length is in bytes, ready for cutting a UTF-8 string, not in characters.
size_t Emoticon::CodeLength(std::string_view text) {
    if (!text.starts_with('(')) return 0;
    const Code* code = FindCode([&](const Code& each) { return text.starts_with(each.text); });
    return code ? code->text.size() : 0;
}

GameObject* Emoticon::GetEmoticon(EmoticonType type) {
    if (type <= EmoticonType::None || type >= EmoticonType::MaxCount) return nullptr;
    const auto picture = ContentsManager::Load<Template>(Format("Prefabs/Emoticon/{0}", type));
    return picture ? &picture->Instantiate() : nullptr;
}

GameObject* Emoticon::ReplaceTextToEmoticonByDynamic(int index, GameObject& msgTrans, std::string_view emoticonName,
                                                     Vector3 pos) {
    // An unknown name gives None, for which GetEmoticon returns null, so no object is made.
    GameObject* picture = GetEmoticon(GetTypeByText(emoticonName));
    if (!picture) return nullptr;
    picture->name = std::to_string(index);
    picture->SetParentKeepLocal(&msgTrans);
    // Moves the picture right by half its width: a place at x 100 puts it at 122.5.
    picture->localPosition = pos + Vector3{emoticonSize / 2.f, 0, -1};
    picture->localScale = Vector3::One();
    return picture;
}

}  // namespace gh
