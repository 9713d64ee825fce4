#pragma once

#include <span>
#include <string>

#include "engine/base/Math.h"

namespace gh {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
};

// What the player does on the keyboard.
struct KeyStroke {
    enum class Key { None, Text, Erase, Left, Right, Done, Cancel };

    Key key = Key::None;
    std::string text;  // Of Key::Text.
};

// What the player does in this frame; the same for every reader. Points are pixels from the bottom left of the screen.
namespace Input {

// With a mouse there are no touches, and controls notice a pointer that is not pressed. A run begins without one.
bool MousePresent();
void SetMousePresent(bool present);

// The mouse's first button, or finger 0.
bool PrimaryWentDown();
bool PrimaryHeld();
bool PrimaryWentUp();
bool PrimaryWasCanceled();  // In place of the lift: the system has taken the touch away.
double SecondsIdle();       // Since the last touch has ended, the back key was pressed, or the player has come back.
void SwallowLift();  // For the screen that the touch was meant for: nobody else hears of it, no control is tapped.
Vector2 PointerPosition();
bool IsRepeatedTouch();  // The pointer last went down where it had gone down just before, as in a double tap.

std::span<const Touch> Touches();  // In the order in which they began; an ended one is there for its last frame.
int TouchCount();

float Wheel();  // Notches away from the player.
const KeyStroke& Stroke();
bool BackKeyWentDown();
void SwallowBackKey();  // For the keyboard, which the key closes before the game sees it.

}  // namespace Input

// What the window, a test or a tool makes the player do. A frame takes over all moves up to the next other act, and
// that act; so each press, lift and key has a frame of its own, however fast they come.
namespace InputQueue {

void Open();  // Frames take input over from now on. Any other use of the input does this too.

void Press(Vector2 point, int finger = 0);
void Move(Vector2 point, int finger = 0);
void Lift(int finger = 0);
void CancelTouch(int finger = 0);
void TurnWheel(float notches);
void Strike(KeyStroke stroke);
void PressBackKey();

bool IsEmpty();

}  // namespace InputQueue
}  // namespace gh
