#pragma once

#include <optional>
#include <string_view>

#include "core/QuillfenJSON.h"
#include "platform/plugins/VlmVane.h"

// Hands each answer of the account platform to the class for its type. What cannot be trusted is logged and dropped.
namespace gh::VaneAnswers {

// A request of this type was made, with this result. One that the platform refused is answered with that error at once.
void Await(std::string_view type, ErrorCode result);

// None unless the text is whole JSON with a "type" and a number as "error_code".
std::optional<Quillfen::JSONObject> Read(std::string_view text);

void Dispatch(const Quillfen::JSONObject& answer);
void DispatchDialog(const Quillfen::JSONObject& answer);

}  // namespace gh::VaneAnswers
