#pragma once

#include <cstdint>
#include <string_view>

#include "features/events/AttendanceInfo.h"

namespace gh {

// The stamp of each day.
class EventDailyInfo : public AttendanceInfo {
public:
    void SetJsonToData(JSONRef state) override;
    void SetRewardJsonToData(JSONRef reply) override;
};

// For a player who has come back: a reward on each day of a period, which UserEventStat knows.
class EventComeBackInfo : public AttendanceInfo {
public:
    ATTENDANCE_STATE State() const override;
    void SetJsonToData(JSONRef state) override;
    void SetRewardJsonToData(JSONRef reply) override;

private:
    void ReadPeriod(JSONRef info);
};

// What the boards of the anniversaries share.
class AnniversaryInfo : public AttendanceInfo {
public:
    void SetJsonToData(JSONRef state) override;
    void SetRewardJsonToData(JSONRef reply) override;

protected:
    explicit AnniversaryInfo(std::string_view key) : key_(key) {}

private:
    void ReadBoard(JSONRef board);
    virtual int32_t MarkDays() = 0;  // Notes on the static rows what is claimed, and answers how many there are.

    std::string_view key_;
};

// The special board with its thirty days.
class SupportAnniversaryInfo : public AnniversaryInfo {
public:
    SupportAnniversaryInfo() : AnniversaryInfo("support_anniversary_state") {}

private:
    int32_t MarkDays() override;
};

// The board of the third anniversary.
class SupportAnniversaryInfo3rd : public AnniversaryInfo {
public:
    SupportAnniversaryInfo3rd() : AnniversaryInfo("support_anniversary_3rd_state") {}

private:
    int32_t MarkDays() override;
};

}  // namespace gh
