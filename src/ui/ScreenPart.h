#pragma once

#include <concepts>
#include <string_view>

#include "engine/controls/Handlers.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/scene/Component.h"
#include "ui/LocalizedText.h"

namespace gh {

template <class Row>
class RecordListOf;

// What popups, panels, list rows and parts of a HUD do with their objects, by the path under their root. What is not
// there is skipped and noted as a gap in the template.
class ScreenPart {
public:
    using Action = Handler<const POINTER_INFO&>;  // It may take the pointer or nothing.

    static constexpr std::string_view kClick = "UI_Button_Click", kChoose = "UI_Button_Choose";

    virtual GameObject* RootObj() const = 0;  // Without one, nothing is found and nothing noted.

    template <class T = GameObject>
    T* Find(std::string_view path) const {
        return RootObj() ? RootObj()->Find<T>(path) : nullptr;
    }
    template <class T = GameObject>
    T& Get(std::string_view path) const {  // Raises instead.
        return Root().Get<T>(path);
    }

    // The list at the path, whose rows are of that class (ui/rows/RecordList.h).
    template <class Row>
    auto& Records(std::string_view path) const {
        return RecordListOf<Row>::On(Get(path));
    }

    void SetActive(std::string_view path, bool active) const;
    void SetText(std::string_view path, std::string_view text) const;  // Of a `text` or a UIDynamicLabel.
    template <class... Arguments>
    void SetTextById(std::string_view path, std::string_view key, const Arguments&... arguments) const {
        ShowText(path, key, LocalizedText::Get(key, arguments...));
    }

    // These replace the control's input handlers, so a root that is used again needs no unbinding. A tap clicks, unless
    // it is given another sound or plays one.
    //     BindClick("Popup/Confirm_Button", &ShopPopupState::OnConfirm);
    //     BindTap("Popup/Help", [this] { OpenHelp(); }, kChoose);
    //     BindTap("Popup/Next", &ShopPopupState::ShowNext, "Silence");
    void BindTap(std::string_view path, Action action, std::string_view sound = {}) const;
    void BindClick(std::string_view path, Action action) const;
    void BindInput(std::string_view path, Action action) const;  // For every pointer event, not only taps.

    template <std::derived_from<ScreenPart> Owner, class Method>
    void BindTap(std::string_view path, Method Owner::* method, std::string_view sound = {}) {
        BindTap(path, Action(static_cast<Owner*>(this), method), sound);
    }
    template <std::derived_from<ScreenPart> Owner, class Method>
    void BindClick(std::string_view path, Method Owner::* method) {
        BindTap(path, method, kClick);
    }
    template <std::derived_from<ScreenPart> Owner, class Method>
    void BindInput(std::string_view path, Method Owner::* method) {
        BindInput(path, Action(static_cast<Owner*>(this), method));
    }

    // What is not possible now looks closed, and a tap tells why in a toast; without a reason it is open again.
    //     CloseFor("Start_Button", hero ? "" : LocalizedText::Get("PartyDeck_NoHero"));
    void CloseFor(std::string_view path, std::string_view reason) const;
    // The same for all that lies under an unseen cover, which the template keeps switched off.
    void CoverFor(std::string_view path, std::string_view reason) const;

protected:
    ~ScreenPart() = default;

private:
    GameObject& Root() const;
    void ShowText(std::string_view path, std::string_view key, std::string_view text) const;
};

// A component that is a screen part, with its own object as the root:
//     class RankRow : public ScreenComponent<ListItemContainer>
template <std::derived_from<Component> Base = Component>
class ScreenComponent : public Base, public ScreenPart {
public:
    using ScreenPart::Find;
    using ScreenPart::Get;

    GameObject* RootObj() const final { return &this->Component::Object(); }
};

// Any object as a screen part, to keep or for a moment:  ObjectPart(slot).SetText("Name", name);
class ObjectPart final : public ScreenPart {
public:
    ObjectPart() = default;
    explicit ObjectPart(GameObject* root) : root_(root) {}
    explicit ObjectPart(GameObject& root) : root_(&root) {}

    GameObject* RootObj() const override { return root_; }

private:
    Ref<GameObject> root_;
};

}  // namespace gh
