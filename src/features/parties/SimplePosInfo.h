#pragma once

#include <functional>
#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class QFUnitInstance;
class UnitIcon;

// One of the nine positions of a SimplePartyUI. A tap opens the account of its hero that suits the open screen.
class SimplePosInfo {
public:
    Ref<UnitIcon> unitIcon;

    explicit SimplePosInfo(GameObject& frame);
    SimplePosInfo(const SimplePosInfo&) = delete;  // Its button knows it by its address.

    void SetCallBack(std::function<void()> tapped) { callback = std::move(tapped); }  // Also when it is empty.
    void SetUILock(bool locked) { isUILock = locked; }

    void SetUnitIcon(const std::shared_ptr<QFUnitInstance>& hero, bool inverse);
    void ClearUnitIcon();  // Also unlocks it.
    void ShowMarks(bool question, bool ready) const;
    void Release();

private:
    void OnUnitInfo() const;

    ObjectPart frame_;
    std::function<void()> callback;
    bool isUILock = false;
};

}  // namespace gh
