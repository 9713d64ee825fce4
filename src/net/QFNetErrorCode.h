#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

#include "engine/text/Format.h"
#include "net/ServerReturnCodes.h"

namespace gh {

class TextTable;

// The server's return codes (QFNetErrorCode::SESSION_EXPIRE) and their words for the player.
class QFNetErrorCode : public ServerReturnCodes {
public:
    // Takes "Texts/error_str". Until then only the codes that can come before the login have a message.
    static void Init(TextTable textTable);

    // Empty for a code without words.
    template <class... Arguments>
    static std::string Get(int32_t key, const Arguments&... args) {
        return Message(key, std::array<FormatArg, sizeof...(Arguments)>{FormatArg(args)...});
    }
    static std::string PopupTitle(int32_t errCode);

private:
    static std::string Message(int32_t key, std::span<const FormatArg> args);
};

}  // namespace gh
