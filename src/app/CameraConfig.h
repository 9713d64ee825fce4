#pragma once

#include "engine/scene/Component.h"
#include "ui/GameUI.h"

namespace gh {

class Camera;
struct Dungeon;
struct Stage;

// The camera rig of the common scene: the GUI camera draws the interface, the field camera the village or the
// battlefield, and the direction camera the close-ups of skills.
class CameraConfig : public Component {
public:
    enum class CAMERA_GROUP_CONFIG { UI_CONFIG, VILLAGE_CONFIG, BATTLE_CONFIG };
    using enum CAMERA_GROUP_CONFIG;
    using DISPLAY_ASPECT_RATIO_TYPE = GameUI::DISPLAY_ASPECT_RATIO_TYPE;

    static Ref<CameraConfig> Instance();

    Camera& GUICam() const;
    Camera& FieldCam() const;
    Camera& DirectionCam() const;
    float PreviewCamFOV() const { return m_PreviewCamFOV; }

    // A game state calls this when it takes over the screen.
    void ConfigureCam(CAMERA_GROUP_CONFIG type);
    void FieldCamSetActive(bool active);
    // While it is active the direction camera hangs on the target.
    void DirectionCamSetActive(bool active, GameObject* target = nullptr);

    void Awake() override;
    void Update() override;
    bool UpdatesFirst() const override { return true; }  // Before anybody places things by the cameras.

private:
    void Init();
    void FitToScreen();
    void SetDisplayType();
    void SetBattleFOV(const Dungeon& dungeon, const Stage* stage);

    CAMERA_GROUP_CONFIG config = UI_CONFIG;
    DISPLAY_ASPECT_RATIO_TYPE aspect = DISPLAY_ASPECT_RATIO_TYPE::_ETC;
    float m_PreviewCamFOV = 0;
    Vector2 fittedScreen_;
    Ref<Camera> guiCam, fieldCam, directionCam;
    Ref<GameObject> directionCamRootObj;
};

}  // namespace gh
