#pragma once

#include <span>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace gh {

enum class CameraClear { SolidColor, DepthOnly, Nothing };

// Looks along its object's +z axis; the object's scale plays no part. A screen point is x and y in pixels from the
// bottom left of the screen, and z the distance in front of the camera.
//
//     "GUI Camera"   at=0,0,-1000 camera size=480 far=2000 depth=1 clear=depth sees=COMMON_GUI,MODELESS
//     Field          camera orthographic=false fov=17
class Camera : public Component {
public:
    bool orthographic = true;
    float orthographicSize = 480;  // Half the height of the view in world units.
    float fieldOfView = 60;        // Vertical, in degrees.
    float nearClipPlane = 0.3f;
    float farClipPlane = 1000;
    CameraClear clearFlags = CameraClear::SolidColor;
    Color backgroundColor = Color::Clear();
    Rect viewport{0, 0, 1, 1};  // In shares of the screen.
    float depth = 0;            // A greater depth draws later, so on top.
    LayerMask cullingMask = kAllLayers;

    // The enabled cameras on active objects, lowest depth first. Good until a camera is switched on or off.
    static std::span<Camera* const> All();
    static Camera* TopmostSeeing(int layer);  // Or none.

    Rect PixelRect() const;
    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const;
    bool Sees(int layer) const { return (cullingMask & MaskOf(layer)) != 0; }

    Vector3 WorldToScreenPoint(Vector3 world) const;
    Vector3 ScreenToWorldPoint(Vector3 screen) const;
    Ray ScreenPointToRay(Vector2 screen) const;  // Starts on the near plane.
    float WorldUnitsPerPixel(float distance = 0) const;

    void OnEnable() override;
    void OnDisable() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
