#include "ui/widgets/Beside.h"

#include <vector>

#include "engine/base/PerRun.h"
#include "engine/controls/Button.h"
#include "engine/scene/FieldList.h"
#include "ui/BackKey.h"

namespace gh {
namespace {

const TemplateComponent<Beside> registered("Beside");

struct ShownMenus {
    std::vector<Ref<Beside>> all;  // The latest last.
};

}  // namespace

void Beside::Close() {
    if (isAroundPopup) return BackKey::Press();
    if (onClose) return onClose();
    if (GameObject* menu = Object().Parent()) menu->SetActive(false);
}

bool Beside::CloseTopmost() {
    auto& menus = PerRun<ShownMenus>().all;
    std::erase_if(menus, [](const Ref<Beside>& menu) { return !menu || !menu->IsActiveAndEnabled(); });
    if (menus.empty()) return false;
    menus.back()->Close();
    return true;
}

void Beside::Start() {
    Get<Button>("").OnTap(this, &Beside::Close);
}

void Beside::OnEnable() {
    if (isAroundPopup) return;
    auto& menus = PerRun<ShownMenus>().all;
    std::erase(menus, Ref<Beside>(this));
    menus.emplace_back(this);
}

void Beside::Fields(FieldList& field) {
    field("popup", isAroundPopup);
}

}  // namespace gh
