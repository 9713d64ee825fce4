#pragma once

#include "data/schema/ExploreRows.h"
#include "ui/ScreenPart.h"

namespace gh {

class ExploreDeck;

// One area in the list of explorations. What it shows follows from its state; the chosen one shows its heroes.
class ExploreListItemContainer : public ScreenComponent<> {
public:
    void Show(Explore* const& area);
    void SetSelected(bool selected);  // Draws it.
    void UpdateTime() const;

private:
    void ShowPlaces(const ExploreDeck& deck) const;
    void ShowThumbnails(const ExploreDeck& deck) const;

    Explore* targetExplore = nullptr;
};

}  // namespace gh
