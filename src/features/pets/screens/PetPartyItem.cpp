/*
 * Draws one pet of the selection list, with a frame if it already serves in a party and a lock
 * while it must rest. Both depend on other popups: the pet selection names the party, and the
 * secret dungeon's party selection decides whether rest counts. The list and the popup use
 * SecretRestSeconds too, so lock and refusal follow one rule.
 */
#include "features/pets/screens/PetPartyItem.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/scene/ComponentKind.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/QFNetwork.h"

namespace gh {

namespace {

const TemplateComponent<PetPartyItem> registered("PetPartyItem");

constexpr float kListedPetSize = 100;

}  // namespace

int64_t PetPartyItem::SecretRestSeconds(const QFPetInstance& pet) {
    const auto& secret = Game::Popup<SecretPartySelectPopupState>();
    if (!secret.IsOpen() || secret.IsZededDungeon()) return 0;
    // The cooltime is the server time at which the rest ends: 1000 at time 940 gives 60, and at
    // time 1005 it gives 0, not -5.
    return std::max<int64_t>(pet.secretDungeonCooltime - QFNetwork::EstimatedCurrentServerTime(), 0);
}

void PetPartyItem::Show(const std::shared_ptr<QFPetInstance>& pet) {
    auto& icon = Get<PetIcon>("PetIcon");
    icon.SetPet(pet);
    icon.SetSize(kListedPetSize, kListedPetSize);
    SetText("Text_Level", pet->LvText());
    SetText("Text_Name", pet->ColorName());
    SetText("Text_Explanation", pet->PartySkillBuffText());

    const auto& popup = Game::Popup<PetPartySelectPopupState>();
    // No value means that no party has the pet. An empty name still means that one has it, and the
    // text is then just "()".
    const std::optional<std::string> servesIn = popup.NameOfPartyWith(pet->id);
    SetActive("FrameBox", !servesIn);
    SetActive("FrameBox_Select", servesIn.has_value());
    SetActive("Text_vs", servesIn.has_value());
    SetText("Text_vs", Format("({0})", servesIn.value_or("")));
    const int64_t rest = SecretRestSeconds(*pet);
    SetActive("SecretDungeonLock", rest > 0);
    if (rest > 0) SetText("SecretDungeonLock/Text", Util::TimeStampToTimeString(rest, true));
}

}  // namespace gh
