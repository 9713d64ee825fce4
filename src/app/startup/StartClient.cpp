/*
 * Loads the intro scene and throws if that fails, so the caller never steps frames without a
 * scene.
 */
#include "app/startup/StartClient.h"

#include "engine/assets/Scenes.h"
#include "engine/base/Error.h"

namespace gh {

void StartClient() {
    if (!Scenes::Load("SceneIntro")) throw Error("the client cannot start without its first scene");
}

}  // namespace gh
