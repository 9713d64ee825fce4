#pragma once

#include <memory>
#include <string>

#include "engine/display/Painter.h"

struct SDL_Window;

namespace gh {

// The phone's screen as a window on the desktop. The mouse is the finger, the wheel scrolls, Escape is the back key and
// the keyboard writes into the focused text field. The screen fills the window, or the middle of one that is higher
// than a tablet. A minimised window is a paused application, and closing it quits.
class Window {
public:
    // None where there is no display.
    static std::unique_ptr<Window> Open(const std::string& title);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Hands what the player has done to the engine. Call it before each frame, also while the application is paused.
    void TakeEvents();
    // Shows the present screen. Where nothing has changed, that costs next to nothing.
    void Show();

private:
    explicit Window(SDL_Window* window) : window_(window) {}

    SDL_Window* window_;
    Painter painter_;
    bool isWhole_ = false;  // Whether it still shows all of the last picture.
};

}  // namespace gh
