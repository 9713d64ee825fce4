#include "engine/display/Window.h"

#include <SDL.h>

#include <algorithm>
#include <string_view>

#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"

namespace gh {
namespace {

using Key = KeyStroke::Key;

constexpr int kLeastWidth = 320, kLeastHeight = 180;

// Without a display SDL falls back on drivers that show nothing. Those count only when they were asked for by name.
bool StartVideo() {
    if (!SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY") && !SDL_getenv("SDL_VIDEODRIVER")) return false;
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

// The game needs the shape of a tablet at least. In a higher window, such as half a display, it lies in the middle.
void FillWindow(int width, int height) {
    Screen::SetSize(width, std::min(height, width * 3 / 4));
}

int RoomAbove(SDL_Window* window) {
    int height = 0;
    SDL_GetWindowSize(window, nullptr, &height);
    return std::max(height - Screen::Height(), 0) / 2;
}

// What does not fit on the display could be neither seen nor touched.
void FitScreenToDisplay() {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0)
        FillWindow(std::min(Screen::Width(), room.w), std::min(Screen::Height(), room.h));
}

// Where a mouse event lies on the screen.
Vector2 ScreenPoint(const auto& event) {
    const int top = RoomAbove(SDL_GetWindowFromID(event.windowID));
    return {static_cast<float>(event.x), static_cast<float>(top + Screen::Height() - event.y)};
}

void OnKey(const SDL_KeyboardEvent& event) {
    switch (event.keysym.sym) {
        case SDLK_BACKSPACE: return InputQueue::Strike({Key::Erase});
        case SDLK_LEFT: return InputQueue::Strike({Key::Left});
        case SDLK_RIGHT: return InputQueue::Strike({Key::Right});
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return InputQueue::Strike({Key::Done});
        case SDLK_ESCAPE:
            if (!event.repeat) InputQueue::PressBackKey();
    }
}

// Of the first click after one that the minimised window has cut short, SDL tells only the lift.
void OnMouseButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return;
    const Vector2 point = ScreenPoint(event);
    if (event.state == SDL_PRESSED || !Input::PrimaryHeld()) InputQueue::Press(point);
    if (event.state == SDL_PRESSED) return;
    InputQueue::Move(point);
    InputQueue::Lift();
}

void OnWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: return FillWindow(event.data1, event.data2);
        case SDL_WINDOWEVENT_MINIMIZED: return Application::SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED: return Application::SetPaused(false);
    }
}

void OnEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION: return InputQueue::Move(ScreenPoint(event.motion));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return OnMouseButton(event.button);
        case SDL_MOUSEWHEEL: return InputQueue::TurnWheel(static_cast<float>(event.wheel.y));
        case SDL_TEXTINPUT: return InputQueue::Strike({Key::Text, event.text.text});
        case SDL_KEYDOWN: return OnKey(event.key);
        case SDL_WINDOWEVENT: return OnWindow(event.window);
        case SDL_QUIT: return Application::Quit();
    }
}

// Nearly every display takes blue, green, red and a byte that counts for nothing; SDL is slower at that.
void Copy(const Image& picture, const SDL_Surface& surface, SDL_Rect part) {
    const size_t first = (static_cast<size_t>(part.y) * picture.width + part.x) * 4;
    auto* target = static_cast<uint8_t*>(surface.pixels) + part.y * surface.pitch;
    if (surface.format->format != SDL_PIXELFORMAT_RGB888) {
        SDL_ConvertPixels(part.w, part.h, SDL_PIXELFORMAT_RGBA32, &picture.pixels[first], picture.width * 4,
                          surface.format->format, target + part.x * surface.format->BytesPerPixel, surface.pitch);
        return;
    }
    for (int y = 0; y < part.h; ++y) {
        const auto* from = reinterpret_cast<const uint32_t*>(&picture.pixels[first]) + y * picture.width;
        auto* to = reinterpret_cast<uint32_t*>(target + y * surface.pitch) + part.x;
        for (int x = 0; x < part.w; ++x) to[x] = (from[x] & 0xFF00) | (from[x] & 0xFF) << 16 | (from[x] >> 16 & 0xFF);
    }
}

}  // namespace

std::unique_ptr<Window> Window::Open(const std::string& title) {
    // Without acceleration small changes cost least, but Wayland and displays of 30 bits show nothing.
    for (const char* acceleration : {"0", "1"}) {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, acceleration);
        if (StartVideo()) {
            FitScreenToDisplay();
            SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                                  Screen::Width(), Screen::Height(), SDL_WINDOW_RESIZABLE);
            if (SDL_GetWindowSurface(window)) {
                SDL_SetWindowMinimumSize(window, kLeastWidth, kLeastHeight);
                Input::SetMousePresent(true);
                return std::unique_ptr<Window>(new Window(window));
            }
        }
        SDL_Quit();
    }
    return nullptr;
}

Window::~Window() {
    SDL_DestroyWindow(window_);
    SDL_Quit();
}

void Window::TakeEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        OnEvent(event);
        isWhole_ &= event.type != SDL_WINDOWEVENT;  // It may have been uncovered or resized.
    }
}

void Window::Show() {
    SDL_Surface* surface = SDL_GetWindowSurface(window_);
    if (!surface) return;
    const Image& picture = painter_.Paint();
    const std::vector<PixelBox> all{{0, 0, picture.width, picture.height}};
    std::vector<SDL_Rect> parts;
    const int top = RoomAbove(window_);
    SDL_Surface screen = *surface;  // Its part of the window.
    screen.pixels = static_cast<uint8_t*>(surface->pixels) + top * surface->pitch;
    screen.h -= top;
    const bool wasWhole = std::exchange(isWhole_, true);
    if (!wasWhole) SDL_FillRect(surface, nullptr, 0);
    for (const PixelBox& box : wasWhole ? painter_.Changed() : all) {
        const PixelBox part = box.Intersection({0, 0, screen.w, screen.h});
        if (part.IsEmpty()) continue;
        parts.push_back({part.left, part.top, part.right - part.left, part.bottom - part.top});
        Copy(picture, screen, parts.back());
        parts.back().y += top;
    }
    if (!wasWhole) parts = {{0, 0, surface->w, surface->h}};
    if (!parts.empty()) SDL_UpdateWindowSurfaceRects(window_, parts.data(), static_cast<int>(parts.size()));
}

}  // namespace gh
