#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "features/dungeons/screens/FloorRow.h"
#include "features/parties/PartySet.h"
#include "ui/PopupState.h"

namespace gh {

enum class DUNGEON_CATEGORY;
enum class SlotExpandType;

// A farming dungeon: its floors, the enemies of the chosen one, and the way to the party screen. It opens empty, and
// lists the floors once the server has told the player's progress.
class FloorsPopupState : public PopupState {
public:
    // A full inventory would waste what is won.
    struct Inventory {
        bool (*isFull)();
        SlotExpandType slots;
        std::string_view question;  // Whether to go to the hero hall.
    };
    struct Kind {
        std::string_view root;  // The template's object with all others.
        DUNGEON_CATEGORY category;
        PartySet::ServerParty::Type party;
        std::string_view titleKey = {};  // Otherwise the dungeon's name is the title.
        std::optional<Inventory> inventory = {};
    };

    void Start() override;
    void OnTop() override;
    void OnInitPopupNetworkCallback() { RefreshList(); }
    void RefreshList();  // Nothing while it is closed.
    void OnStartButton();

protected:
    explicit FloorsPopupState(const Kind& kind) : kind_(kind) {}

    DUNGEON_CATEGORY Category() const { return kind_.category; }
    std::string In(std::string_view path) const;  // Below the template's main object.
    void Choose(const DungeonFloor& floor);
    const std::optional<DungeonFloor>& Chosen() const;

    virtual size_t DungeonIndex() const { return 0; }  // In its category.
    virtual std::vector<DungeonFloor> Floors() const;
    virtual const DungeonFloor* DefaultFloor(const std::vector<DungeonFloor>& floors) const;  // May be none.
    virtual void ShowFloor(const DungeonFloor& floor) = 0;
    virtual std::string RestrictionOf(const Stage& stage) const;
    virtual void OpenPartyScreen(const DungeonFloor& floor);

private:
    const Kind& kind_;
};

}  // namespace gh
