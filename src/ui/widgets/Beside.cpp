/*
 * Keeps the shown menus in a list, the latest last, so that the topmost can be closed by itself.
 * OnEnable puts a menu at the end, and Close ends a menu through its own callback or by switching
 * off the parent.
 */
#include "ui/widgets/Beside.h"

#include <vector>

#include "engine/base/PerRun.h"
#include "engine/controls/Button.h"
#include "engine/scene/FieldList.h"
#include "engine/words/Headed.h"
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
    // OnDisable does not touch the list, so menus that were closed or destroyed are dropped here,
    // before the last one is taken.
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
    if (GameObject* menu = Object().Parent()) menu->GetOrAddComponent<Headed>().SetEnabled(true);
    auto& menus = PerRun<ShownMenus>().all;
    // A menu shown again moves to the end instead of standing there twice.
    std::erase(menus, Ref<Beside>(this));
    menus.emplace_back(this);
}

void Beside::OnDisable() {
    GameObject* menu = Object().Parent();
    if (auto* headed = menu && !isAroundPopup ? menu->GetComponent<Headed>() : nullptr) headed->SetEnabled(false);
}

void Beside::Fields(FieldList& field) {
    field("popup", isAroundPopup);
}

}  // namespace gh
