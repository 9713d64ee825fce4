#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/words/Told.h"
#include "ui/icons/IElementIcon.h"
#include "ui/icons/IPoolingObject.h"
#include "ui/icons/IconParts.h"
#include "ui/icons/MarkKind.h"

namespace gh {

class QFElementSO;
class SpriteText;

// Base of the icons of heroes, items and pets: a thing, a size, and the marks that lie over its picture.
class ElementIcon : public Component, public IElementIcon, public IPoolingObject, public Told {
public:
    static constexpr Vector2 kBaseSize{IconParts::kBaseSize, IconParts::kBaseSize};

    // Showing a thing returns both to their base, so set them afterwards.
    Vector2 iconSize = kBaseSize;
    void SetSize(float x, float y) override;
    void SetSlotSize(float size) { SlotSize = size; }  // The scale of its list slot, which effects must follow.

    void SetLayer(int layer);
    void SetLayer(std::string_view layerName) override;
    void SetHidden(bool bHide) override;
    bool IsBlinded() const override { return m_blinded; }
    void Clear() override;

    std::string InWords() const final;  // The thing, and what its marks say.

    const std::shared_ptr<QFElementSO>& PreloadedOrShown() const { return m_preload ? m_preload : m_element; }

    // Marks come from the pool unless this is switched off; then the icon can simply be destroyed.
    void SetUseObjectPool(bool on);
    void ReleaseObject() override;
    GameObject& MarkObj() const { return Object(); }

protected:
    // Its name first; nothing for what has none.
    virtual std::vector<std::string> ThingInWords() const { return {}; }
    static std::string StarsInWords(int32_t stars);

    // Showing one that is there, or removing one that is not, does nothing. The kind must outlive the icon.
    void ShowMark(const MarkKind& kind, bool show);
    GameObject* FindMark(const MarkKind& kind) const;
    void ShowFlaggedMarks(const auto& rows, const auto& info) {
        for (const auto& row : rows) {
            if (row.flag) ShowMark(row.kind, info.*row.flag);
        }
    }
    // Shows the words on a mark's label. Answers the label; none when there is no mark.
    static SpriteText* Write(const GameObject* mark, std::string_view label, std::string_view text);
    static void WritePowerUp(const GameObject* mark, int32_t level);
    void SizeHologram(const GameObject* mark) const;

    virtual Vector2 MarkScale(const MarkKind& kind) const;
    Vector2 Scale() const { return iconSize / IconParts::kBaseSize; }
    void Redraw(int layer);  // The picture and the marks, on that layer and at the icon's size.

    bool HoldsPooledParts() const { return bUseObjectPool && hasShownMarks_; }

    std::shared_ptr<QFElementSO> m_element, m_preload;
    bool m_blinded = false;
    bool bUseObjectPool = true;

private:
    struct ShownMark {
        const MarkKind* kind;
        Ref<GameObject> object;
    };

    void AddMark(const MarkKind& kind);
    void InitMarkDic();  // Removes all marks.

    std::vector<ShownMark> tMarkDic;
    float SlotSize = 1;
    bool hasShownMarks_ = false;  // Since the last release.
};

}  // namespace gh
