/*
 * Receives the promotion module's answers as text and hands them to the callbacks. Requests give
 * the module this scene object's name, and Methods registers the names under which it answers; a
 * text without a readable code reaches no callback.
 */
#include "platform/plugins/VlmCinnabarPlugin.h"

#include <utility>

#include "engine/scene/MethodList.h"
#include "platform/ModuleSupport.h"

namespace gh {
namespace {

constexpr std::string_view kReceiver = "the promotions";

}  // namespace

void VlmCinnabarPlugin::setCallback(std::unique_ptr<ICinnabarCallback> cb) {
    // Stored before the module learns where to answer, so that an answer that comes at once finds
    // it.
    cinnabarCB = std::move(cb);
    cinnabarPlugin.Call("setTesselCallBack", Object().name);
}

void VlmCinnabarPlugin::cinnabarGetCustomViewInfo(Text uid, int32_t viewID, ICinnabarCallbackWithData& cb) {
    cinnabarCBWithData = &cb;
    cinnabarPlugin.Call("cinnabarGetCustomViewInfoTessel", uid, viewID, Object().name);
}

void VlmCinnabarPlugin::Methods(MethodList& method) {
    method("setCinnabarCallback", &VlmCinnabarPlugin::setCinnabarCallback);
    method("setCinnabarCallbackWithData", &VlmCinnabarPlugin::setCinnabarCallbackWithData);
}

void VlmCinnabarPlugin::setCinnabarCallback(Text answer) {
    const auto result = ModuleSupport::CodeOf(kReceiver, answer);
    if (result && cinnabarCB) cinnabarCB->onCinnabarResult(*result);
}

// Only the first tab parts the two fields: the JSON may be indented with more.
void VlmCinnabarPlugin::setCinnabarCallbackWithData(Text answer) {
    const size_t tab = answer.find('\t');
    if (tab == Text::npos) return ModuleSupport::DropAnswer(kReceiver, "a field is missing");
    const auto result = ModuleSupport::CodeOf(kReceiver, answer.substr(0, tab));
    // From "2", a tab and "{}" the callback gets 2 and "{}"; an empty second field is passed on as
    // empty text.
    if (result && cinnabarCBWithData) cinnabarCBWithData->onCinnabarResultWithData(*result, answer.substr(tab + 1));
}

}  // namespace gh
