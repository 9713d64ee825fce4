#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace gh {

class GameObject;
class Sprite;
enum class HorizontalEdge;
enum class VerticalEdge;
enum class WrapMode;

// What the battle does with the objects of its HUD. Each skips an object that the HUD lacks, so a gap in the content
// never stops a battle.
namespace Hud {

inline constexpr Vector3 hideVector{10000, 0, 0}, kAboveScreen{0, 10000, 0};
inline constexpr Color color_hide{1, 1, 1, 0}, color_alpha{1, 1, 1, 0.7f}, color_show{1, 1, 1, 1};

GameObject* Find(const GameObject* root, std::string_view path);
void SetActive(GameObject* object, bool active);
void SetActive(const GameObject* root, std::string_view path, bool active);
void Move(GameObject* object, Vector3 localPosition);
void Attach(GameObject* object, GameObject* parent, Vector3 localPosition = {});
void SetHeight(Sprite* sprite, float height);
void Center(const GameObject* row);  // Its objects that are shown.
std::string LevelText(std::string_view prefix, int32_t level);

// Parks a group out of sight, or brings it back to its edge of the screen.
void HideGroup(GameObject* group, bool hide, HorizontalEdge horizontal, VerticalEdge vertical, float z = 0);

// --- Clips
bool Play(const GameObject* object, std::string_view clip = {});  // Without a name, the default one.
bool Play(const GameObject* object, std::string_view clip, WrapMode mode);
void Stop(const GameObject* object);
bool IsPlaying(const GameObject* object, std::string_view clip = {});  // Without a name, any.
void WhenCompleted(const GameObject* object, std::function<void()> action);
std::string Regional(std::string_view name);  // One region has lettering of its own.

// --- The particles on and below an object
void RestartParticles(const GameObject* object);
void StopParticles(const GameObject* object);

}  // namespace Hud

}  // namespace gh
