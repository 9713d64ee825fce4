#pragma once

#include <string_view>

namespace gh {

// What a screen can do with the icon of a hero, an item or a pet without knowing which it is.
class IElementIcon {
public:
    virtual void SetSize(float x, float y) = 0;
    virtual void RefreshSprite() = 0;  // The picture.
    virtual void RefreshSpec() = 0;    // What the shown marks say.
    virtual void Clear() = 0;
    virtual void MarkNew(bool val) = 0;
    virtual void MarkTarget(bool val) = 0;
    virtual void MarkMaterial(bool val) = 0;
    virtual void MarkUsing(bool val) = 0;
    virtual void MarkSelect(bool val) = 0;
    virtual void SetBlind(bool blind) = 0;
    virtual void SetLayer(std::string_view layerName) = 0;
    virtual void SetHidden(bool bHide) = 0;
    virtual bool IsTarget() const = 0;
    virtual bool IsMaterial() const = 0;
    virtual bool IsUsing() const = 0;
    virtual bool IsBlinded() const = 0;

protected:
    ~IElementIcon() = default;
};

}  // namespace gh
