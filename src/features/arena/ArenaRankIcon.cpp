/*
 * Puts a badge for an arena grade on an object and keeps it up to date. The static entry reuses
 * the badge already under the parent or builds one from the template, and then both ways pass
 * through SetUI. SetUI also stores the grade and the raid mark, from which the spoken text is made
 * later.
 */
#include "features/arena/ArenaRankIcon.h"

#include <string>

#include "app/ContentsManager.h"
#include "core/UtilScene.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"
#include "features/arena/screens/ArenaUIPopupState.h"

namespace gh {

void ArenaRankIcon::CreateArenaRankIcon(GameObject* parent, RankerInfo::ArenaGrade grade, float scale,
                                        int32_t raidWinner) {
    if (!parent) return;
    // Found by the name given below when it was built, so repeated calls for one parent do not
    // pile up badges.
    auto* badge = parent->FindOptional<ArenaRankIcon>(arenaRankName);
    if (!badge) {
        const auto model = ContentsManager::Load<Template>(arenaRankPath);
        if (!model) return;
        GameObject& object = model->Instantiate(parent);
        object.name = arenaRankName;
        object.localPosition = {};
        object.localScale = Vector3::One();
        badge = &object.AddComponent<ArenaRankIcon>();
    }
    badge->SetUI(grade, scale, raidWinner);
    // Runs on every call, so a reused badge follows a parent whose layer has changed.
    Util::SetLayer_ChildrenObjects(badge->Object(), parent->layer);
}

void ArenaRankIcon::SetUI(RankerInfo::ArenaGrade grade, float scale, int32_t raidWinner) {
    grade_ = grade;
    hasWonRaid_ = raidWinner > 0;
    const std::string picture = std::to_string(ArenaUIPopupState::GetGradeIconImgID(grade));
    GameObject& pictures = Get("ArenaGrade");
    pictures.localScale = {scale, scale, 1};
    // The pictures are named after their image ids. If none bears this id, all of them end up
    // hidden.
    for (int i = 0; i < pictures.ChildCount(); ++i) pictures.Child(i).SetActive(pictures.Child(i).name == picture);
    if (GameObject* mark = Object().FindOptional("WorldRaidReward")) {
        mark->SetActive(hasWonRaid_);
        mark->localScale = {scale, scale, 1};
    }
}

std::string ArenaRankIcon::InWords() const {
    const std::string grade = ArenaUIPopupState::GetStringForGrade(grade_);
    if (!hasWonRaid_) return grade;
    // Without a grade text the comma goes too, and the raid's words stand alone.
    return (grade.empty() ? "" : grade + ", ") + "winner of the world raid";
}

void ArenaRankIcon::HideStep() {
    GameObject& pictures = Get("ArenaGrade");
    for (int i = 0; i < pictures.ChildCount(); ++i) {
        if (GameObject* step = pictures.Child(i).FindOptional("Step")) step->SetActive(false);
    }
}

}  // namespace gh
