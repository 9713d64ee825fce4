#pragma once

#include "engine/scene/Component.h"
#include "ui/GameUI.h"

namespace gh {

class Animation;
class Camera;
enum class DUNGEON_CATEGORY;
struct Stage;

// The camera rig of the common scene: the GUI camera draws the interface, the field camera the village or the
// battlefield, and the direction camera the close-ups of skills.
class CameraConfig : public Component {
public:
    enum class CAMERA_GROUP_CONFIG { UI_CONFIG, VILLAGE_CONFIG, BATTLE_CONFIG };
    using enum CAMERA_GROUP_CONFIG;
    enum CAMERA_ANI {
        ENEMY_MELEE_READY,
        ENEMY_MELEE_CASTING,
        ENEMY_RANGE_READY,
        ENEMY_RANGE_CASTING,
        ENEMY_BUFF_READY,
        ENEMY_BUFF_CASTING,
        HERO_MELEE_READY,
        HERO_MELEE_CASTING,
        HERO_RANGE_READY,
        HERO_RANGE_CASTING,
        HERO_BUFF_READY,
        HERO_BUFF_CASTING,
        CAMERA_ANI_MAX,
    };
    using DISPLAY_ASPECT_RATIO_TYPE = GameUI::DISPLAY_ASPECT_RATIO_TYPE;

    static Ref<CameraConfig> Instance();

    Camera& GUICam() const;
    Camera& FieldCam() const;
    Camera& MapCam() const { return FieldCam(); }
    Camera& DirectionCam() const;
    DISPLAY_ASPECT_RATIO_TYPE Aspect() const { return aspect; }
    float PreviewCamFOV() const { return m_PreviewCamFOV; }

    // A game state calls this when it takes over the screen.
    void ConfigureCam(CAMERA_GROUP_CONFIG type);
    void SetBattleFOV(DUNGEON_CATEGORY category, const Stage* stage);
    void FieldCamSetActive(bool active);
    void GUICamSetActive(bool active) { FieldCamSetActive(active); }  // In spite of its name.
    // While it is active the direction camera hangs on the target.
    void DirectionCamSetActive(bool active, GameObject* target = nullptr);

    // --- The close-ups. An index is a CAMERA_ANI.

    static std::string ClipForScreen(std::string_view name);  // A squarer screen has clips of its own.
    static std::string GetAnimationClip(int index);
    void DirectionCamAnimationPlay(int index);
    void DirectionCamAnimationPlay(std::string_view name);
    void DirectionCamAnimationPlay(int ready, int casting);  // One after the other.
    void DirectionCamAnimationStop();

    void Awake() override;
    void Update() override;
    bool UpdatesFirst() const override { return true; }  // Before anybody places things by the cameras.

private:
    void Init();
    void FitToScreen();
    void SetDisplayType();
    Animation& DirectionClips() const;
    Routine DirectionCamAnimationProc(int ready, int casting);

    CAMERA_GROUP_CONFIG config = UI_CONFIG;
    DISPLAY_ASPECT_RATIO_TYPE aspect = DISPLAY_ASPECT_RATIO_TYPE::_ETC;
    float m_PreviewCamFOV = 0;
    Vector2 fittedScreen_;
    Ref<Camera> guiCam, fieldCam, directionCam;
    Ref<GameObject> directionCamRootObj;
};

}  // namespace gh
