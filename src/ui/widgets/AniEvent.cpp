#include "ui/widgets/AniEvent.h"

#include "core/UtilUI.h"
#include "engine/scene/MethodList.h"

namespace gh {
namespace {

const TemplateComponent<AniEvent> registered("AniEvent");

}  // namespace

void AniEvent::Hide_AllChildrenSpritesAndTextSprites_AnimationEvent() {
    Util::HideAllChildren_Of_SpriteAndText(Object(), true);
}

void AniEvent::Methods(MethodList& method) {
    method("Hide_AllChildrenSpritesAndTextSprites_AnimationEvent",
           &AniEvent::Hide_AllChildrenSpritesAndTextSprites_AnimationEvent);
}

}  // namespace gh
