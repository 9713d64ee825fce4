/*
 * Decides whether a notice of the operators concerns this client, by version, language and market,
 * and picks out the messages of a system notice that have any text.
 */
#include "features/chat/ServerNotices.h"

#include <algorithm>

#include "core/UtilNumber.h"
#include "platform/NativeBridgeInterface.h"
#include "ui/LocalizedText.h"

namespace gh {

bool NoticeAudience::IsForThisClient() const {
    constexpr std::string_view kOwnMarket = "GO";
    const auto number = [](std::string_view text) { return Util::GetAppVersionToInteger(text); };
    // An empty version sets no lower limit, and then the application's version isn't asked for at
    // all. An equal version is new enough.
    const bool isNewEnough =
        version.empty() || number(NativeBridgeInterface::getInstance().getAppVersion()) >= number(version);
    return isNewEnough && language == LocalizedText::GetLanguageCode() && (market.empty() || market == kOwnMarket);
}

std::vector<std::string> SystemMessageStruct::Messages() const {
    std::vector<std::string> messages;
    // The order of the messages is kept; if all are empty, so is the result.
    std::ranges::copy_if(msgList, std::back_inserter(messages), [](const auto& message) { return !message.empty(); });
    return messages;
}

}  // namespace gh
