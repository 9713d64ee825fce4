#pragma once

#include <string_view>

#include "features/guild/GuildRefreshTimeInfo.h"
#include "features/guild/screens/GuildBasicPanel.h"

namespace gh {

// A guild tab with a refresh button, which counts down until the next refresh is possible.
class GuildRefreshTimePanel : public GuildBasicPanel {
public:
    void init(PopupState& owner) override;
    void update() override { SetRefrshTimeUI(); }
    void resume() override { SetRefrshTimeUI(); }

    void OnForcedRefresh();  // Whether or not it is time.

protected:
    GuildRefreshTimeInfo* Record() const override = 0;
    virtual std::string_view RefreshButton() const { return "Refresh_Btn"; }  // With its child "Text".
    virtual bool IsRefreshTextLong() const { return true; }
    virtual void OnRefreshInput();  // Fetches the record anew.
    void SetUI() override { SetRefrshTimeUI(); }

private:
    void OnRefresh();
    void SetRefrshTimeUI() const;
};

}  // namespace gh
