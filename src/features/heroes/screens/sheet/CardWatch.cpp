#include "features/heroes/screens/sheet/CardWatch.h"

#include "battle/hero/QFUnitInstance.h"

namespace gh {
namespace {

bool WearsCard(const QFUnitInstance* hero) {
    return hero && hero->equiped_card;
}

}  // namespace

void CardWatch::Note(const QFUnitInstance* hero) {
    beforeState = WearsCard(hero) ? hero->equiped_card->CardState() : QFCardInstance::CARD_STATE::NONE;
}

bool CardWatch::HasChanged(const QFUnitInstance* hero) const {
    return WearsCard(hero) && hero->equiped_card->CardState() != beforeState;
}

void CardWatch::CatchUp(QFUnitInstance* hero) {
    Note(hero);
    if (WearsCard(hero)) hero->UpdateAwakendSkill();
}

}  // namespace gh
