#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "features/guides/screens/HelpPopupState.h"
#include "features/jewels/screens/JewelManagePage.h"
#include "net/QFNetResult.h"

namespace gh {

struct GeneralProtocol;

// What combination and alchemy share: both give a jewel of the highest level something new by chance, and use up three
// plain ones of that level.
class JewelMixPage : public JewelManagePage {
public:
    enum class ALCHEMY_STATE { READY = 0, SUCCESS = 1, FAIL = 2 };

    void Show() override;
    void Update() override;

protected:
    struct Kind {
        Words words;
        QFGoodsType::Type goods;
        int32_t GeneralProtocol::* price;
        std::string_view noneKey;  // In place of what a plain jewel lacks.
        std::string_view askKey;   // Before what it has is lost.
        std::string_view effect;   // Its clips are EFFECT_1, EFFECT_complete and EFFECT_failure.
        HelpPopupState::MenuIndex help;
    };

    JewelMixPage(JewelManagePopupState& popup, const Kind& kind) : JewelManagePage(popup, kind.words), kind_(kind) {}

    virtual std::string Gained() const = 0;  // What the target has got by this work before; empty for nothing.
    virtual std::string GainedColor() const = 0;
    virtual std::string_view FailureKey() const { return {}; }
    virtual bool CanPay(int32_t price) const = 0;  // Otherwise the player has been told.
    virtual QFNetResultPtr Send(int64_t target, const std::vector<int64_t>& materials) const = 0;
    virtual void OnResult() {}  // After the clip.

    void PlayMixed(ALCHEMY_STATE result);

    ALCHEMY_STATE m_currentState = ALCHEMY_STATE::READY;  // The last outcome, while it is shown.

private:
    bool IsTarget(const QFJewelInstance& jewel) const override;
    bool IsMaterial(const QFJewelInstance& jewel) const override;
    void OnWork() override;
    std::string WhyNot() const;
    std::string ResultText() const;
    int32_t Price() const;
    void StartMix() const;

    const Kind& kind_;
};

}  // namespace gh
