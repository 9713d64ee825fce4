#pragma once

#include <string_view>

#include "engine/base/Math.h"
#include "ui/ScreenPart.h"

namespace gh {

enum class HorizontalEdge;
enum class VerticalEdge;

// The result's objects in the HUD of the mode, and what the scenes of all modes do with them.
class ResultPanel final : public ScreenPart {
public:
    Ref<GameObject> resultUIObject;  // None before the result, and in a mode that has no panel.

    GameObject* RootObj() const override { return resultUIObject; }

    // For what only some modes have.
    template <class T = GameObject>
    T* FindOptional(std::string_view path) const {
        return resultUIObject ? resultUIObject->FindOptional<T>(path) : nullptr;
    }

    // --- Buttons
    void Bind(std::string_view path, std::string_view gameUIOperation) const;
    void Enable(std::string_view path, bool enabled) const;
    void Release();  // Unbinds all and forgets the objects.

    // --- Groups
    void Anchor(std::string_view path, HorizontalEdge horizontal, VerticalEdge vertical, Vector2 offset = {}) const;
    void ShowPlayerLevel() const;
    void ShowEnergy() const;
    void ShowEnergyMail() const;  // The letters behind the mail button, where there is one.
    void ShowTitle() const;

    // --- The panel's own clips
    void Play(std::string_view clip) const;
    void Loop(std::string_view clip) const;
    bool IsPlaying(std::string_view clip) const;
};

}  // namespace gh
