#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace gh {

class GameObject;

// The small pictures that chat messages name by codes in parentheses. Each language has its own codes, and every client
// knows them all.
class Emoticon {
public:
    enum class EmoticonType {
        None,
        Laugh,
        Love,
        Sad,
        Cry,
        Smile,
        Wink,
        Embarrassed,
        Shout,
        Chaff,
        Sleep,
        Confuse,
        Angry,
        Amazing,
        Curious,
        Pain,
        Disappoint,
        Happy,
        Depress,
        Amuse,
        Sulk,
        Grin,
        Deride,
        Sorry,
        Unconcern,
        Hi,
        Scowl,
        Sleepy,
        Quiet,
        Frustrated,
        Like,
        Congrats,
        Mourning,
        MaxCount,
    };

    static constexpr int emoticonSize = 45;  // The width that one takes in a line of text.
    static std::string emoticonPattern;      // A regular expression for all codes; empty until Init.

    // --- Codes. Until Init there are none.
    static void Init();  // Reads "emoticon_str" of the bundle "Texts/".
    // By default in the language of the screens. Empty when it has no code there.
    static std::string GetEmoticonText(EmoticonType type, std::string_view LanCode = {});
    static EmoticonType GetTypeByText(std::string_view text);
    static size_t CodeLength(std::string_view text);  // Of the code that the text begins with, or 0.

    // --- Pictures: new objects, or none for what is no emoticon
    static GameObject* GetEmoticon(EmoticonType type);
    // Under the message and named after the index, with its left edge at the place.
    static GameObject* ReplaceTextToEmoticonByDynamic(int index, GameObject& msgTrans, std::string_view emoticonName,
                                                      Vector3 pos);
};

}  // namespace gh
