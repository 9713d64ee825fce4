#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

const Lesson ArtifactProcess({.type = Artifact, .kind = Non_Forced, .total = 4, .start = FromResult},
                             {{1, Announce(TutorialOpenType::Artifact)},
                              {2, Open(ARTIFACT_POPUP_STATE), RunOn},
                              {3, AwaitTop(ARTIFACT_POPUP_STATE), Explain(TUTO_ARTIFACT_MENU)},
                              {4, AwaitClear(Artifact), RunOn}});

}  // namespace
}  // namespace gh::lessons
