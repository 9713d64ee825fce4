#include "engine/io/Android.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

struct Device {
    std::shared_ptr<Phone> phone;
    AndroidCall spareCall;  // Its room is used again, so that asking for the time every second allocates nothing.
};

struct Message {
    std::string objectName, method, text;
};

void Deliver(const Message& message) {
    if (GameObject* receiver = GameObject::FindInScenes(message.objectName)) {
        receiver->SendMessage(message.method, message.text);
    } else {
        Log::Warning(Format("There is no object \"{0}\" for the phone's {1}.", message.objectName, message.method));
    }
}

struct Mailbox {
    Mailbox() {
        AddFrameHook(FramePhase::Begin, [] { PerRun<Mailbox>().DeliverAll(); });
    }

    // What a receiver's own calls bring about waits for the next frame.
    void DeliverAll() {
        for (const auto& message : std::exchange(messages, {})) Guarded(message.method, [&] { Deliver(message); });
    }

    std::vector<Message> messages;
};

}  // namespace

AndroidValue AndroidObject::Invoke(std::string_view method, std::initializer_list<AndroidValue> arguments) const {
    if (!*this) throw NullReferenceError(Format("{0} is called on no Android object", method));
    const auto phone = PerRun<Device>().phone;
    if (!phone) return {};
    AndroidCall call = std::move(PerRun<Device>().spareCall);
    call.target = name_;
    call.method = method;
    call.arguments = arguments;
    AndroidValue answer = phone->Call(call);
    call.arguments.clear();
    PerRun<Device>().spareCall = std::move(call);
    return answer;
}

void AndroidObject::ThrowWrongKind(std::string_view method) const {
    throw InvalidCastError(Format("{0} of {1} answers a value of another kind", method, name_));
}

void Android::SetPhone(std::shared_ptr<Phone> phone) {
    PerRun<Device>().phone = std::move(phone);
}

AndroidObject Android::Activity() {
    return AndroidObject(std::string(AndroidCall::kActivity));
}

void Android::SendMessage(std::string objectName, std::string method, std::string text) {
    PerRun<Mailbox>().messages.push_back({std::move(objectName), std::move(method), std::move(text)});
}

}  // namespace gh
