#include "features/guild/screens/GuildPeoplePanel.h"

#include "features/arena/RankData.h"
#include "ui/rows/RecordView.h"

namespace gh {

void GuildPeoplePanel::init(PopupState& owner) {
    GuildRefreshTimePanel::init(owner);
    BindTap(
        "Button_Arrange",
        [this] {
            order_ = (order_ + 1) % Orders().size();
            SetPanelUI();
            Get<RecordView>(kPeople).ScrollTo(0);
        },
        kChoose);
}

void GuildPeoplePanel::open() {
    GuildRefreshTimePanel::open();
    Get<RecordView>(kPeople).ScrollTo(0);
    Observe(RankData::Instance());
}

// The arena's badges come after the players.
void GuildPeoplePanel::UpdateRankDB_UserInfo(int32_t, const std::vector<int64_t>&) {
    if (Record()->IsDataCompleted()) SetPanelUI();
}

void GuildPeoplePanel::SetUI() {
    GuildRefreshTimePanel::SetUI();
    SetTextById("Button_Arrange/Text", Orders()[order_].key);
    ShowList(true);
    ShowPeople(Orders()[order_].type);
}

void GuildPeoplePanel::SetUIWait() {
    ShowList(false);
}

void GuildPeoplePanel::ShowList(bool isLoaded) const {
    SetActive(kPeople, isLoaded);
    SetActive("Loading", !isLoaded);
}

}  // namespace gh
