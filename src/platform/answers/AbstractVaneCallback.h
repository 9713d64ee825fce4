#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "core/QuillfenJSON.h"
#include "platform/plugins/VlmVane.h"

namespace gh {

// Base of the answers of the account platform. One object handles one answer.
class AbstractVaneCallback {
public:
    virtual ~AbstractVaneCallback() = default;

    // Takes an answer that has a "type" and an "error_code". Tells whether it was complete; if not, nothing has
    // changed.
    bool process(const Quillfen::JSONObject& answer);

protected:
    // Whether a success brings the fields without which it must not be acted on.
    virtual bool IsComplete() const { return true; }
    virtual void OnSuccess() {}
    virtual void OnError() {}
    virtual void destroy() { type.clear(); }  // Last, after either. Overrides call their base class.

    const Quillfen::JSONObject& Field(std::string_view name) const { return rootObject[name]; }
    static int64_t IdIn(const Quillfen::JSONObject& field);       // 0 when it is missing or no number.
    static bool IsTruthValue(const Quillfen::JSONObject& field);  // The forgiving reader takes any word for true.
    void TakeDeviceId() const;

    // Leads to the title and says why, with a title text.
    void GiveUp(std::string_view reasonKey) const;
    static constexpr std::string_view kLoginFailed = "txt_login_failed";
    static void TellUnreachable(std::function<void()> confirm);
    static void TellDenied(std::string_view message, std::function<void()> confirm);
    static bool IsSearchingFriends();

    Quillfen::JSONObject rootObject;
    std::string type;
    ErrorCode errorCode = ErrorCode::SUCCESS;

private:
    void TellCommonError() const;
};

}  // namespace gh
