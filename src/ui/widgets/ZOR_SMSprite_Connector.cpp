/*
 * Turns an atlas description into a frame table and puts a named frame on a sprite. SetSprite
 * stores the table, name, material and scale and has Refresh apply them; RefreshOnEditor, run by
 * Awake, builds the table from the template's description instead. Refresh drops the table once it
 * has looked up the name, so another Refresh changes nothing until a table is set again.
 */
#include "ui/widgets/ZOR_SMSprite_Connector.h"

#include <optional>

#include <utility>

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Readings.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

const TemplateComponent<ZOR_SMSprite_Connector> registered("ZOR_SMSprite_Connector");

std::optional<TexturePackerObject> ReadFrames(std::string text) {
    // Strips the whole text, inside quotes too: "my key.png" is stored as "mykey.png", and an
    // escaped "a\/b.png" as "a/b.png".
    std::erase_if(text, [](char c) { return c == '\t' || c == '\n' || c == '\\' || c == ' '; });
    const JSONObject json = JSONObject::Parse(text);
    if (!json.IsObject()) return std::nullopt;
    std::optional<TexturePackerObject> frames(std::in_place);
    frames->Init(json);
    return frames;
}

}  // namespace

std::shared_ptr<const TexturePackerObject> ZOR_SMSprite_Connector::MakeZOR(const TextAsset& description) {
    std::string text = description.Text();
    const auto frames = Readings::Of<std::optional<TexturePackerObject>>(text, [&text] { return ReadFrames(text); });
    // The result points at the table inside the optional but shares ownership of the whole
    // reading, which therefore lives as long as someone holds the table.
    return *frames ? std::shared_ptr<const TexturePackerObject>(frames, &**frames) : nullptr;
}

void ZOR_SMSprite_Connector::ShowFrame(Sprite& sprite, const TexturePackerObject::Frame& frame,
                                       std::shared_ptr<Material> atlas) {
    if (!sprite.IsManaged()) sprite.SetSharedMaterial(std::move(atlas));  // A batch paints with its own.
    sprite.picture = frame.m_FileName;
    sprite.frameSign = frame.sign;
    sprite.framePlate = frame.plate;
    sprite.SetPixelFrame({frame.m_Frame.x, frame.m_Frame.y, frame.m_Frame.w, frame.m_Frame.h});
}

void ZOR_SMSprite_Connector::SetSprite(std::shared_ptr<const TexturePackerObject> frames, std::string name,
                                       std::shared_ptr<Material> atlas, float unitsPerPixel) {
    zor = std::move(frames);
    imageName = std::move(name);
    material = std::move(atlas);
    pixelToUnit = unitsPerPixel;
    Refresh();
}

void ZOR_SMSprite_Connector::Refresh() {
    auto* sprite = GetComponent<Sprite>();
    // With a part missing the sprite stays as it is, and a table already set is kept for a later
    // try.
    if (!zor || imageName.empty() || !material || !sprite) return;
    if (const auto* frame = zor->FindFrame(imageName)) {
        ShowFrame(*sprite, *frame, material);
        sprite->anchor = Anchor::MiddleCenter;
        // A 64x32 frame with pixelToUnit 0.5 gives a sprite of 32x16.
        sprite->SetSize(frame->m_Frame.w * pixelToUnit, frame->m_Frame.h * pixelToUnit);
        isConnected = true;
    }
    zor = nullptr;
}

void ZOR_SMSprite_Connector::RefreshOnEditor() {
    // A picture that code has applied before Awake is not replaced by the template's.
    if (isConnected || !frameAsset) return;
    zor = MakeZOR(*frameAsset);
    Refresh();
}

void ZOR_SMSprite_Connector::Fields(FieldList& field) {
    field("imageName", imageName);
    field("pixelToUnit", pixelToUnit);
    field.Copied(material);
    field.Copied(frameAsset);
    field.Copied(isConnected);
}

void ZOR_SMSprite_Connector::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.key == "material") {
            material = Resources::Load<Material>(word.value);
        } else if (word.key == "frameAsset") {
            frameAsset = Resources::Load<TextAsset>(word.value);
        } else {
            word.Refuse();
        }
    }
}

}  // namespace gh
