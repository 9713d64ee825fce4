#pragma once

#include "data/schema/QFGoodsType.h"
#include "features/summons/GainSequence.h"

namespace gh {

class QFUnitInstance;

// What used tickets of one kind have brought. The reply to their use fills it anew and starts it.
class TicketSummonManager final : public GainSequence {
public:
    void SetInfo(int32_t ticketRscId, int32_t unitMazePoint);  // The player's summon points before the use.
    void AddItem(const Gain& gain);                            // It is in the player's stores by now.
    void StartAction() { NextAction(); }

    void CheckGuildMission() override;
    void ReportHero(QFUnitInstance& hero) const;  // To the guild missions.
    void Clear() override;

private:
    void Show(const Gain& gain) override;
    void ShowHero(const std::shared_ptr<QFUnitInstance>& hero);
    // The display of a thing also tells how many of the tickets there were when it opened.
    template <class Display>
    void ShowThing(const Gain& gain, QFGoodsType::Type ticket);

    int32_t m_ticket_rscId = 0;
    int32_t m_unitMazePoint = 0;  // With those of the heroes shown so far.
};

}  // namespace gh
