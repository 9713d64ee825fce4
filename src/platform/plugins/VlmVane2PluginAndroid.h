#pragma once

#include <cstdint>
#include <string_view>

#include "engine/io/Android.h"
#include "engine/scene/GameObject.h"
#include "platform/plugins/VlmVane.h"

namespace gh {
inline namespace VlmVane2Plugin {

// The calls of the account platform. Each tells at once whether it was taken; its answer comes later, as a JSON text,
// to the `method` of the scene object `to`. Without a controller every call is refused with NOTSUP.
class IVlmVane2Plugin {
public:
    using Text = std::string_view;

    virtual ~IVlmVane2Plugin() = default;

    ErrorCode Initialize();
    ErrorCode InitializeEx();
    ErrorCode Uninitialize() const { return Call("Uninitialize"); }

    ErrorCode Auth(const GameObject& to, Text method) const { return Call("Auth", to.name, method); }
    ErrorCode Logout(const GameObject& to, Text method) const { return Call("Logout", to.name, method); }
    ErrorCode GuestAcquireUid(const GameObject& to, Text method) const {
        return Call("GuestAcquireUid", to.name, method);
    }
    ErrorCode GuestBind(Text guestUid, Text candidateUid, const GameObject& to, Text method) const {
        return Call("GuestBind", guestUid, candidateUid, to.name, method);
    }
    ErrorCode ShowDialog(Text path, const GameObject& to, Text method) const {
        return Call("ShowDialog", path, to.name, method);
    }
    ErrorCode AsyncRequest(Text request, Text json, const GameObject& to, Text method) const {
        return Call("AsyncRequest", request, json, to.name, method);
    }
    ErrorCode SocialRequest(Text service, Text request, Text json, const GameObject& to, Text method) const {
        return Call("SocialRequest", service, request, json, to.name, method);
    }
    ErrorCode PgsLoginProc(const GameObject& to, Text method) const { return Call("PgsLoginProc", to.name, method); }
    ErrorCode GetIsPGS() const { return Call("GetIsPGS"); }
    ErrorCode SetOption(Text key, Text value) const { return Call("SetOption", key, value); }
    ErrorCode ShowDialogForChatbot(Text parameter, const GameObject& to, Text method) const {
        return Call("ShowDialogForChatbot", parameter, to.name, method);
    }

private:
    virtual AndroidObject FetchController() const = 0;

    template <class... Arguments>
    ErrorCode Call(Text method, const Arguments&... arguments) const {
        return vane ? ErrorCode{vane.Call<int32_t>(method, arguments...)} : ErrorCode::NOTSUP;
    }

    AndroidObject vane;  // Fetched by each initialisation.
};

// For builds without the Java module.
class VlmVane2PluginDummy : public IVlmVane2Plugin {
    AndroidObject FetchController() const override { return {}; }
};

}  // namespace VlmVane2Plugin

// The controller is a static field of the main activity.
class VlmVane2PluginAndroid : public IVlmVane2Plugin {
    AndroidObject FetchController() const override;
};

}  // namespace gh
