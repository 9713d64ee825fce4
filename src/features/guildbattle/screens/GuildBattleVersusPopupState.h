#pragma once

#include <cstdint>
#include <string>

#include "features/guildbattle/GuildBattleParties.h"
#include "ui/PopupState.h"

namespace gh {

class GuildBattleDecks;
class GuildBattleSimplePartyUI;
class UnitScrollList;
struct Stage;

// A player of the guild battle, on the style `.fighter-line`.
struct GuildBattlePartyUserinfoUI {
    std::string userName;
    int32_t userLevel = 0, guildMark = 0, league = 0;

    void Show(const ScreenPart& place) const;
};

// Base of the screens on which a player's three parties are set against those of a defender. Both share a template.
class GuildBattleVersusPopupState : public PopupState {
public:
    void Start() override;
    void End() override;
    void OnTop() override { SetUI(); }
    void OnPressBackKey() override;
    void SetUI();

protected:
    virtual GuildBattleParties::Parties MyParties() const = 0;
    virtual void ShowDefender() = 0;  // With the defender's parties.
    virtual bool MayGoOn() = 0;       // Otherwise it has closed the screen.
    virtual bool TryToStart() = 0;    // Tells the player why not.
    virtual void Leave() = 0;         // The player closes the screen.
    virtual bool IsLoading() const { return false; }

    GuildBattleDecks& Decks() const;
    GuildBattleSimplePartyUI& Defender() const;
    UnitScrollList& Heroes() const;
    void Introduce(std::string_view path, const GuildBattlePartyUserinfoUI& player) const;

    // Whether nobody stands there twice. If somebody did, the screen closes.
    bool AreDecksSound();

private:
    void OnStart();
    void OnClose();

    bool isAlreadyBattle = false;  // From the tap on start until that is refused.
};

}  // namespace gh
