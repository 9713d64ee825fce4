#pragma once

#include <string_view>
#include <vector>

#include "data/ViewObserverMono.h"
#include "engine/base/Math.h"
#include "ui/ScreenPart.h"

namespace gh {

class AbstractDB;
class PopupState;

// Base of the panels inside popups: the tabs of a screen, and the tabs of a tab. The owner calls init when it opens,
// and open and hide as the tab is chosen and left. When the popup closes, its panels are hidden and destroyed by
// themselves, before its End. A panel must be able to open without an owner.
class AbstractTabPanel : public ScreenComponent<ViewObserverMono> {
public:
    PopupState* parentPopup = nullptr;
    Ref<AbstractTabPanel> parentTabPanel;

    virtual void init(PopupState& owner);
    virtual void init(AbstractTabPanel& owner);
    virtual void open();
    virtual void update() = 0;  // Its data have changed.
    virtual void resume() {}
    virtual void hide();
    virtual void destroy();
    virtual void SetUIText() {}
    virtual void GameLoop() {}

    // The panel of that class on the object, which gets one if it has none. For tables of tabs.
    template <class Panel>
    static AbstractTabPanel& On(GameObject& object) {
        return object.GetOrAddComponent<Panel>();
    }

    // The child that holds one of its own tabs, named as its template. It is still there when the screen's root has
    // waited in the pool.
    GameObject& PlaceTab(std::string_view templatePath, Vector3 place);

    static void EndAllOf(const GameObject& popup);

    void Observe(AbstractDB& cache);  // Until it is hidden.

    PopupState* GetParentPopup() const;  // Through the owning panels; none without an owner.

private:
    bool isShown_ = false;
    std::vector<AbstractDB*> observed_;
};

}  // namespace gh
