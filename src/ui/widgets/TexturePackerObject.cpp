#include "ui/widgets/TexturePackerObject.h"

#include <algorithm>

#include "engine/scene/TemplateWord.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

TexturePackerObject::FrameSize ReadSize(JSONRef json) {
    if (!json) return {};
    return {json["w"].FloatOr(0), json["h"].FloatOr(0)};
}

TexturePackerObject::FrameRect ReadRect(JSONRef json) {
    if (!json) return {};
    return {json["x"].FloatOr(0), json["y"].FloatOr(0), json["w"].FloatOr(0), json["h"].FloatOr(0)};
}

Color ReadPlate(JSONRef json) {
    Color plate = Color::Clear();
    if (json) ReadValue(json.StrOr(""), plate);
    return plate;
}

TexturePackerObject::Frame ReadFrame(const std::string& name, JSONRef json) {
    return {.m_FileName = name,
            .m_Frame = ReadRect(json["frame"]),
            .m_Rotated = json["rotated"].BoolOr(false),
            .m_Trimmed = json["trimmed"].BoolOr(false),
            .m_SpriteSourceSize = ReadRect(json["spriteSourceSize"]),
            .m_SourceSize = ReadSize(json["sourceSize"]),
            .sign = json["sign"].StrOr(""),
            .plate = ReadPlate(json["plate"])};
}

TexturePackerObject::Meta ReadMeta(JSONRef json) {
    if (!json) return {};
    return {.mApp = json["app"].StrOr(""),
            .mVersion = json["version"].StrOr(""),
            .mImage = json["image"].StrOr(""),
            .mFormat = json["format"].StrOr(""),
            .mSize = ReadSize(json["size"]),
            .mScale = json["scale"].FloatOr(0),
            .mSmartupdate = json["smartupdate"].StrOr("")};
}

}  // namespace

void TexturePackerObject::Init(JSONRef description) {
    m_Frames.clear();
    if (const JSONRef frames = description["frames"]; frames && frames->IsObject()) {
        for (const auto [name, frame] : frames.Members()) m_Frames.push_back(ReadFrame(name, frame));
    }
    m_MetaData = ReadMeta(description["meta"]);
}

const TexturePackerObject::Frame* TexturePackerObject::FindFrame(std::string_view fileName) const {
    const auto found = std::ranges::find(m_Frames, fileName, &Frame::m_FileName);
    return found == m_Frames.end() ? nullptr : &*found;
}

}  // namespace gh
