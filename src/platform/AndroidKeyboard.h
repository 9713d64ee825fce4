#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/io/Android.h"
#include "platform/plugins/JavaNames.h"

namespace gh {

// The phone's soft keyboard.
class AndroidKeyboard {
public:
    static void Open(std::string_view text, std::string_view hint, int32_t keyboardType, std::string_view language) {
        Java().Call(_methodOpen, text, hint, keyboardType, language);
    }
    static void Close() { Java().Call(_methodClose); }
    static bool IsDone() { return Java().Call<bool>(_methodIsDone); }
    static bool IsCanceled() { return Java().Call<bool>(_methodIsCanceled); }
    static bool IsVisible() { return Java().Call<bool>(_methodIsVisible); }
    static std::string Text() { return Java().Call<std::string>(_methodGetText); }

private:
    static constexpr const char* _className = JavaNames::kKeyboard;
    static constexpr std::string_view _methodOpen = "open", _methodClose = "close", _methodIsDone = "isDone",
                                      _methodIsCanceled = "isCanceled", _methodIsVisible = "isVisible",
                                      _methodGetText = "getText";

    static AndroidObject Java() { return Android::Class(_className); }
};

}  // namespace gh
