#include "standin/phone/PhoneMemory.h"

#include <filesystem>

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/text/JSONRecord.h"

namespace gh {
namespace {

bool HasDataFolder() {
    return !Folders::Get().data.empty();
}

std::filesystem::path File() {
    return Folders::Get().data / "phone.json";
}

}  // namespace

PhoneMemory PhoneMemory::Load() {
    if (!HasDataFolder()) return {};
    const auto stored = JSONObject::Parse(Files::ReadText(File()).value_or(""));
    return FromJSON<PhoneMemory>(stored);
}

// With a full disk the run goes on, and only the next one has forgotten.
void PhoneMemory::Save() const {
    if (HasDataFolder()) Guarded("the phone's memory", [this] { Files::WriteText(File(), ToJSON(*this).Print()); });
}

}  // namespace gh
