#include "engine/controls/UIManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/Mask.h"
#include "engine/controls/PointerRouter.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/TextField.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/view/Camera.h"
#include "engine/view/Font.h"
#include "engine/view/Physics.h"

namespace gh {
namespace {

// Depths that differ by less are the same but for rounding.
constexpr float kDepthTolerance = 0.005f;

bool IsLaterInTree(const GameObject& object, const GameObject& other) {
    if (object.IsChildOf(other) || other.IsChildOf(object)) return !other.IsChildOf(object);
    const GameObject* branch = &object;
    while (branch->Parent() && !other.IsChildOf(*branch->Parent())) branch = branch->Parent();

    const auto decides = [&](const GameObject* sibling) { return sibling == branch || other.IsChildOf(*sibling); };
    if (const GameObject* parent = branch->Parent()) {
        int first = 0;
        while (!decides(&parent->Child(first))) ++first;
        return &parent->Child(first) != branch;
    }
    const std::vector<GameObject*> roots = GameObject::Roots();
    return *std::ranges::find_if(roots, decides) != branch;
}

bool IsWindowAround(const TouchHit& window, const TouchHit& content) {
    return dynamic_cast<Scroller*>(window.control) && content.object->IsChildOf(*window.object);
}

bool IsInFront(const TouchHit& hit, const TouchHit& other) {
    if (hit.camera != other.camera) return hit.camera->depth > other.camera->depth;
    if (IsWindowAround(other, hit)) return true;
    if (IsWindowAround(hit, other)) return false;
    const float gap = other.ray.distance - hit.ray.distance;
    return std::abs(gap) > kDepthTolerance ? gap > 0 : IsLaterInTree(*hit.object, *other.object);
}

bool IsTouchable(const TouchHit& hit) {
    if (hit.control && hit.control->LetsTouchesThrough()) return false;
    const std::optional<Rect> area = hit.control ? hit.control->TouchableArea() : Mask::Above(*hit.object);
    return !area || area->Contains(hit.ray.point.XY());
}

}  // namespace

UIManager& UIManager::Instance() {
    return PerRun<UIManager>();
}

UIManager::UIManager() : sharedFont(Font::Default()), router_(std::make_unique<PointerRouter>(*this)) {
    InputQueue::Open();  // Its hook must run before ours.
    AddFrameHook(FramePhase::Begin, [this] { BeginFrame(); });
    AddFrameHook(FramePhase::Controls, [this] { Deliver(); });
}

UIManager::~UIManager() = default;

void UIManager::SetCamera(Camera& camera, LayerMask mask) {
    std::erase_if(cameras, [](const InputCamera& input) { return !input.camera; });
    const auto known = std::ranges::find_if(cameras, [&](const InputCamera& input) { return input.camera == &camera; });
    (known != cameras.end() ? *known : cameras.emplace_back()) = {camera, mask};
}

TouchHit UIManager::Pick(Vector2 point, const GameObject* ignoredTree) const {
    TouchHit front;
    for (const auto& [camera, mask] : cameras) {
        if (!camera || !camera->IsActiveAndEnabled() || !camera->PixelRect().Contains(point)) continue;
        Physics::ForEachHit(camera->ScreenPointToRay(point), mask, [&](const RaycastHit& ray) {
            GameObject& object = ray.collider->Object();
            if (ignoredTree && object.IsChildOf(*ignoredTree)) return;
            const TouchHit hit{&object, Control::On(object), camera, ray};
            if ((!front.object || IsInFront(hit, front)) && IsTouchable(hit)) front = hit;
        });
    }
    return front;
}

void UIManager::NoteChange() {
    changeTime_ = Time::ExactRealtime();
}

bool UIManager::IsHurriedTap() const {
    constexpr double kTimeToSee = 1;
    return Input::IsRepeatedTouch() && Time::ExactRealtime() - changeTime_ < kTimeToSee;
}

Control* UIManager::Pressed() const {
    return router_->Pressed();
}

void UIManager::CancelDrag(const Control& control) {
    router_->CancelCarrying(control);
}

TextField* UIManager::Focus() const {
    return focus_ && focus_->AcceptsFocus() ? focus_.get() : nullptr;
}

void UIManager::SetFocus(TextField* field) {
    if (field && (field == Focus() || !field->AcceptsFocus())) return;
    focus_ = field;
    placeholder_.clear();
    if (!field) return;
    if (placeholderForKeyboard) Guarded("the keyboard's placeholder", [&] { placeholder_ = placeholderForKeyboard(); });
    field->onFocus.Call(*field, *field);
}

// The application root runs before the controls get their events, and must already know what the pointer has hit.
void UIManager::BeginFrame() {
    focus_ = Focus();
    if (Input::PrimaryWentDown() || Input::PrimaryWentUp()) {
        const TouchHit hit = Pick(Input::PointerPosition());
        const bool goesOn = Input::PrimaryWentUp() || Input::IsRepeatedTouch();
        if (goesOn && hit.object != touched_.get()) NoteChange();
        touched_ = hit.object;
        didHit_ = hit.control != nullptr;
        if (Input::PrimaryWentDown() && hit.control != focus_.get()) SetFocus(nullptr);
    }
    if (focus_ && Input::BackKeyWentDown()) {
        Input::SwallowBackKey();
        SetFocus(nullptr);
    }
}

void UIManager::Deliver() {
    router_->Step();
    if (TextField* field = Focus(); field && !blockInput && Input::Stroke().key != KeyStroke::Key::None) {
        field->OnKey(Input::Stroke());
    }
}

}  // namespace gh
