#pragma once

#include <functional>
#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class UnitIcon;
class User;

// A friend in the party screen's list, with the hero whom that friend lends.
class HelperListItemContainer : public ScreenComponent<> {
public:
    static int64_t RestSeconds(const User& lender);  // 0 or less when the hero can be borrowed.

    void SetButtonCallback(std::function<void(const User&)> tapped) { m_buttonClick = std::move(tapped); }
    void Show(const std::shared_ptr<User>& lender);
    void Clear() { lender_ = nullptr; }
    const User& Lender() const { return *lender_; }

    void Update() override;

private:
    void SetIcon();
    void OnButtonClicked(const POINTER_INFO& pointer);
    void OpenDetails();

    std::shared_ptr<User> lender_;  // None while it is out of use.
    Ref<UnitIcon> unitIcon;
    std::function<void(const User&)> m_buttonClick;
    bool isHeld_ = false;
    float m_pressTimer = 0;
};

}  // namespace gh
