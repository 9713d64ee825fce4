#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

class Button;
class ProgressBar;
class SpriteText;

// What the title scene shows below the game's name: what the client is doing, or the two ways to log in. It hosts the
// routines of the title, which therefore end when the title is left.
class TitleScreen : public Component {
public:
    static Ref<TitleScreen> Instance();  // None outside the title scene.

    // Each takes the place of the others, and does nothing outside the title scene.
    static void ShowStatus(std::string_view titleTextKey);
    static void ShowProgress(std::string_view text, float share);
    static void ShowLoginButtons();

    void Start() override;
    void Fields(FieldList& field) override;

private:
    enum class Look { Status, Progress, LoginButtons };

    static void Show(Look look, std::string_view text = {}, float share = 0);

    Ref<SpriteText> status_, version_;
    Ref<ProgressBar> bar_;
    Ref<Button> touch_, platformLogin_;
};

}  // namespace gh
