#pragma once

#include <functional>
#include <string_view>

#include "features/summons/GainSequence.h"
#include "features/summons/SummonLimit.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

class Animation;

// What a screen reveals, and where that comes from.
struct Reveal {
    GainSequence::Gain gain;
    GainSequence* sequence = nullptr;
    QFGoodsTypeInstance ticket;  // The kind that was used, with the player's tickets of it. The used one still counts.
};

// Base of the screens that reveal a gain. An opening plays until its clip ends or the player taps; then the gain shows,
// with its buttons. Each gain of a series is an opening of its own, with the way to the next one, and at the end or on
// a skip comes the list of all. A finished one is EquipGachaDisplayPopupState.
//
// The opening clip raises OnCompleted at its end, and no other clip does.
class RevealPopupState : public PopupWith<Reveal> {
public:
    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override;

protected:
    // What it plays, and where its parts are. The paths begin at the stage; an empty one means that it has no such
    // part.
    struct Design {
        std::string_view stage;  // Has the clips and an AniEvent.
        std::string_view openingClip;
        std::string_view nextClip = {}, lastClip = {};  // With a gain of a series, and with its last.
        std::string_view openingSound = "request08", resultSound = "Summons02";
        // A button is hidden with the object above it.
        std::string_view okButton = "08Button_OK/ClassUp_Button", oneMoreButton = "09Button_OneMore/ClassUp_Button",
                         nextButton = "12Button_Next/Next_Button", skipButton = "Skip/SkipButton",
                         progress = "13Text_Chance";
        std::string_view tickets = "11TicketInfo";  // A `.goods` line.
        std::string_view price = {};                // Of one more for crystals: a `.cost` "Text_Money".
    };

    explicit RevealPopupState(const Design& design) : design_(design) {}

    // --- What each of them adds

    virtual void ShowGain() = 0;                            // When the opening is over.
    virtual std::string_view ResultClip() const = 0;        // With a gain that came alone.
    virtual std::function<void()> OneMore() { return {}; }  // What brings one more. None hides the button.
    virtual int32_t OneMoreCost() const { return 1; }       // In tickets of that kind.
    virtual void OpenList(GainSequence& sequence);          // Of all that the series has brought.

    // --- For them

    ObjectPart Stage() const { return ObjectPart(Find(design_.stage)); }
    bool IsOpening() const { return isOpening_; }
    bool IsByTicket() const { return given.ticket.GoodsType != QFGoodsType::Type::NONE; }
    bool IsSeries() const { return given.sequence && given.sequence->IsSeries(); }
    bool IsLast() const { return !given.sequence || given.sequence->IsCompleted(); }
    virtual void OnConfirmButton() { CloseAndList(); }
    void ShowLimit(SummonLimit::Action action) const;  // Of one more ticket, so not within a series.
    void OnAnimationCompleted();                       // Shows the gain, once.
    void CloseAndList();                               // Without a series there is nothing to list.

private:
    void ShowTicketsLeft() const;
    void ShowPrice() const;
    void TellPrice(QFGoodsType::Type goods, int32_t cost, int32_t rscId = 0) const;  // On the button for one more.
    void OnOneMoreButton();
    void OnNextButton();
    void OnSkipButton();

    Animation& Clips() const;
    void ShowButton(std::string_view button, bool isShown) const;
    void ShowLine(std::string_view line, bool isShown) const;

    const Design design_;
    bool isOpening_ = false;
};

}  // namespace gh
