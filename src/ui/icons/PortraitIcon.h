#pragma once

#include <cstdint>
#include <optional>

#include "ui/icons/ElementIcon.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

class Sprite;

// What the icons of heroes and pets share: one picture on the child "Sprite", which can be mirrored.
class PortraitIcon : public ElementIcon {
public:
    void SetSize(float x, float y) override;
    void SetInverse(bool bInverse);
    void Clear() override;

    void Awake() override { Portrait(); }

protected:
    Sprite& Portrait();
    void ShowPortrait(ZORIconCreater::Types atlases, std::optional<int32_t> imgId);  // None hides it.
    void TakeForList(std::shared_ptr<QFElementSO> element);                          // Without drawing it.
    void TakePreloaded();                                                            // An empty icon stays empty.
    bool IsPreloadedAnother() const;

    bool m_bInversed = false;

private:
    Ref<Sprite> portrait_;
};

}  // namespace gh
