#include "ui/icons/ElementIcon.h"

#include <algorithm>

#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Layers.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {

// --- Size and look

void ElementIcon::SetSize(float x, float y) {
    iconSize = {x, y};
    for (const auto& [kind, object] : tMarkDic) {
        const Vector2 scale = MarkScale(*kind);
        IconParts::Scale(object, scale.x, scale.y);
    }
}

Vector2 ElementIcon::MarkScale(const MarkKind&) const {
    return Scale();
}

void ElementIcon::SizeHologram(const GameObject* mark) const {
    constexpr float kHologramSize = 250;
    if (auto* effect = mark ? mark->GetComponentInChildren<ParticleSystem>(Inactive::Included) : nullptr)
        effect->startSizeMultiplier = Scale().x * SlotSize * kHologramSize;
}

void ElementIcon::SetLayer(int layer) {
    Util::SetLayer_ChildrenObjects(Object(), layer);
}

void ElementIcon::SetLayer(std::string_view layerName) {
    SetLayer(NameToLayer(layerName));
}

void ElementIcon::SetHidden(bool bHide) {
    IconParts::Hide(Object(), bHide);
}

void ElementIcon::Redraw(int layer) {
    RefreshSprite();
    RefreshSpec();
    SetLayer(layer);
    SetSize(iconSize.x, iconSize.y);
}

void ElementIcon::Clear() {
    InitMarkDic();
    m_element = nullptr;
    iconSize = kBaseSize;
    SlotSize = 1;
}

std::string ElementIcon::InWords() const {
    std::vector<std::string> words = ThingInWords();
    if (words.empty()) return {};
    for (const auto& [kind, object] : tMarkDic) {
        if (!kind->words.empty()) words.emplace_back(kind->words);
        if (const auto* text = object->FindOptional<SpriteText>("TEXT")) words.push_back(text->PlainText());
    }
    return Strings::Join(words, ", ");
}

std::string ElementIcon::StarsInWords(int32_t stars) {
    return stars == 1 ? "1 star" : Format("{0} stars", stars);
}

// --- Marks

GameObject* ElementIcon::FindMark(const MarkKind& kind) const {
    const auto shown = std::ranges::find(tMarkDic, &kind, &ShownMark::kind);
    return shown == tMarkDic.end() ? nullptr : shown->object.get();
}

void ElementIcon::ShowMark(const MarkKind& kind, bool show) {
    GameObject* mark = FindMark(kind);
    if (show == (mark != nullptr)) return;
    std::erase_if(tMarkDic, [&](const ShownMark& shown) { return shown.kind == &kind; });
    if (show)
        AddMark(kind);
    else
        IconParts::GiveBack(kind.path, mark, bUseObjectPool);
}

void ElementIcon::AddMark(const MarkKind& kind) {
    GameObject& mark = IconParts::Take(kind.path, MarkObj(), bUseObjectPool);
    tMarkDic.push_back({&kind, &mark});
    hasShownMarks_ = true;
    mark.localPosition.z = kind.depth;
    IconParts::Scale(&mark, Scale().x, Scale().y);
    Util::SetLayer_ChildrenObjects(mark, Object().layer);
    if (!kind.textKey.empty()) Util::SetUITextById(&mark, "TEXT", kind.textKey);
}

void ElementIcon::InitMarkDic() {
    for (const auto& [kind, object] : tMarkDic) IconParts::GiveBack(kind->path, object, bUseObjectPool);
    tMarkDic.clear();
}

SpriteText* ElementIcon::Write(const GameObject* mark, std::string_view label, std::string_view text) {
    auto* words = Util::GetFindObject<SpriteText>(mark, label);
    if (!words) return nullptr;
    if (words->Text() != text) words->SetText(text);
    words->hidden = false;
    return words;
}

void ElementIcon::WritePowerUp(const GameObject* mark, int32_t level) {
    SpriteText* label = Write(mark, "PowerUpLv", level > 0 ? "+" + std::to_string(level) : "");
    if (label) label->color = Color::FromBytes(255, 235, 4);
}

// --- The pool

void ElementIcon::SetUseObjectPool(bool on) {
    ReleaseObject();
    bUseObjectPool = on;
}

void ElementIcon::ReleaseObject() {
    if (!HoldsPooledParts()) return;
    InitMarkDic();
    hasShownMarks_ = false;
}

}  // namespace gh
