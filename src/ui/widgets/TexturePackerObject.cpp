/*
 * Reads the JSON description of a packed image into frames and meta data, and finds a frame by its
 * file name. Init replaces all that was read before, so it can run again on another description.
 */
#include "ui/widgets/TexturePackerObject.h"

#include <algorithm>

#include "engine/scene/TemplateWord.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

TexturePackerObject::FrameSize ReadSize(JSONRef json) {
    // A description without this part gives zeros and does not fail.
    if (!json) return {};
    return {json["w"].Float(), json["h"].Float()};
}

TexturePackerObject::FrameRect ReadRect(JSONRef json) {
    if (!json) return {};
    return {json["x"].Float(), json["y"].Float(), json["w"].Float(), json["h"].Float()};
}

Color ReadPlate(JSONRef json) {
    // Stays clear when the frame names no plate.
    Color plate = Color::Clear();
    if (json) ReadValue(json.Str(), plate);
    return plate;
}

TexturePackerObject::Frame ReadFrame(const std::string& name, JSONRef json) {
    return {.m_FileName = name,
            .m_Frame = ReadRect(json["frame"]),
            .m_Rotated = json["rotated"].Bool(),
            .m_Trimmed = json["trimmed"].Bool(),
            .m_SpriteSourceSize = ReadRect(json["spriteSourceSize"]),
            .m_SourceSize = ReadSize(json["sourceSize"]),
            .sign = json["sign"].Str(),
            .plate = ReadPlate(json["plate"])};
}

TexturePackerObject::Meta ReadMeta(JSONRef json) {
    if (!json) return {};
    return {.mApp = json["app"].Str(),
            .mVersion = json["version"].Str(),
            .mImage = json["image"].Str(),
            .mFormat = json["format"].Str(),
            .mSize = ReadSize(json["size"]),
            .mScale = json["scale"].Float(),
            .mSmartupdate = json["smartupdate"].Str()};
}

}  // namespace

void TexturePackerObject::Init(JSONRef description) {
    m_Frames.clear();
    // Frames are read from an object whose keys are the file names; with an array the list stays
    // empty.
    if (const JSONRef frames = description["frames"]; frames->IsObject()) {
        for (const auto [name, frame] : frames.Members()) m_Frames.push_back(ReadFrame(name, frame));
    }
    m_MetaData = ReadMeta(description["meta"]);
}

const TexturePackerObject::Frame* TexturePackerObject::FindFrame(std::string_view fileName) const {
    // Compares whole names one by one, so the cost grows with the number of frames. The pointer
    // leads into m_Frames and holds until the next Init.
    const auto found = std::ranges::find(m_Frames, fileName, &Frame::m_FileName);
    return found == m_Frames.end() ? nullptr : &*found;
}

}  // namespace gh
