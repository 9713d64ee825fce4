/*
 * Fills one entry of the boss list with the name, day, scores, picture and fight button. The
 * weekday decides which button shows, and the remaining tries whether it is closed.
 */
#include "features/worldboss/screens/BossRaidBossListItemContainer.h"

#include "data/GeneralData.h"
#include "data/schema/HeroRows.h"
#include "features/worldboss/BossRaidItem.h"

namespace gh {

void BossRaidBossListItemContainer::Show(const std::shared_ptr<BossRaidItem>& boss) const {
    const Unit* hero = boss->RSC();
    // A boss without a unit row gets an empty title.
    SetText("01Title/Text_title", hero ? hero->field_name : "");
    SetTextById("01Title/Text_Day", Format("BossRaidBossListItemContainer_Day_{0}", boss->Index));
    SetTextById("03TextInfo/Score", "Common_ScoreFormat", boss->HighScore);
    SetTextById("03TextInfo/Time", "Common_ScoreFormat", boss->BestHighScore);
    const std::string own = std::to_string(boss->Index);
    // The pictures are named by boss index, so for Index 3 only the child called "3" stays on.
    for (GameObject* picture : Get("02BossImage/Images").Children()) picture->SetActive(picture->name == own);
    const bool isOpen = boss->GetPlayableState() == BossRaidItem::PlayableState::Playable;
    SetActive("04Button/Button_On", isOpen);
    SetActive("04Button/Button_Off", !isOpen);
    const bool hasTry = GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount > 0;
    // An open boss keeps its button even without tries; the button is then given the reason.
    CloseFor("04Button/Button_On", hasTry ? "" : LocalizedText::Get("PartySelectUIPopupState_BossCannotPlay"));
}

}  // namespace gh
