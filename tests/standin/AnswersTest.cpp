#include <algorithm>
#include <cctype>
#include <concepts>
#include <map>
#include <set>
#include <utility>

#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "net/OnlyAsks.h"
#include "net/RequestKind.h"
#include "net/RequestRules.h"
#include "net/ServerReturnCodes.h"
#include "standin/SampleData.h"
#include "standin/StandInAccounts.h"
#include "support/AsWritten.h"
#include "support/Ledger.h"
#include "support/PlayerTest.h"
#include "support/Walk.h"

namespace gh {
namespace {

using StandIn::PlayerRecord;

// Asks the server past the client, in each of several cases from the same record and moment.
class AnswersTest : public PlayerTest {
protected:
    AnswersTest() : PlayerTest("busy", DailyRewards::Open), record_(Record()) {}

    PlayerRecord Record() {
        PlayerRecord record;
        server.WithAccounts([&](const StandInAccounts& accounts) { record = *accounts.Current(); });
        return record;
    }
    void Begin(const PlayerRecord& record) {
        server.WithAccounts([&](StandInAccounts& accounts) { accounts.Store(record); });
    }
    void SetDate(int64_t date) {
        Time::SetWallClock(date);
        server.WithPlayer([](StandIn::Player&) {});  // It looks at the clock.
    }

    PlayerRecord record_;
    const int64_t date_ = Time::WallClock() / 60 * 60;  // However long the login took.
};

// Also to a player who has bought, sent, reviewed and fought whatever the walks hold. What that has cost stands in the
// files of the deeds, and the goods, which many answers tell, in that of QFReqGoodsState.
TEST_F(AnswersTest, EachQuestionIsAnsweredAsWritten) {
    SetDate(date_);
    for (const Walk& walk : Walk::Whole()) {
        for (const Deed& deed : walk.Deeds()) Ask(deed.request, deed.Data());  // Some exclude one another.
    }
    PlayerRecord active = Record();
    active.purse = record_.purse;
    const std::string tables = Format("ver:{0}", SampleData::Get().Version());
    for (const auto& [name, deed] : Walk::Questions()) {
        SetDate(date_);
        Begin(record_);
        const auto linesOf = [&](JSONObject reply) {
            JSONObject& answer = *reply.GetField("retdata");
            const JSONObject goods = name == "QFReqGoodsState" ? JSONObject() : Ask("QFReqGoodsState", {});
            for (const auto [key, owned] : goods["retdata"].Members()) {
                if (answer.HasField(key) && *answer[key] == *owned) answer.SetField(key, "what the player has");
            }
            return Strings::Replace(Ledger::Lines(answer), tables, "ver:that of the tables");  // A hash of them.
        };
        const JSONObject reply = Ask(name, deed.Data());
        EXPECT_EQ(reply["retcode"].Int32(), ServerReturnCodes::SUCCESS)
            << name << " needs data that the player of content/accounts/busy.json can send, in Walk.cpp";
        if (RequestRules::StaysOpen(RequestKind::Named(name)))
            EXPECT_EQ(Record().purse, record_.purse) << name << " costs something, but by its name it only asks";
        std::string answer = linesOf(reply);
        Begin(active);
        const std::string later = linesOf(Ask(name, deed.Data()));
        if (const std::string news = LinesMissingIn(answer, later); !news.empty()) answer += "After all deeds\n" + news;
        ExpectAsWritten(answer, Format("written/AnswersTest/{0}.txt", name));
    }
}

constexpr int64_t kWeek = 7 * 86400;

bool IsTime(int64_t number) {
    constexpr int64_t kFirstMoment = 1'000'000'000;
    return number > kFirstMoment;
}

// A flag the other way round; a week later; or more than any count may be.
void Bend(std::integral auto& value) {
    constexpr int64_t kMany = 99;
    if constexpr (std::same_as<std::remove_cvref_t<decltype(value)>, bool>)
        value = !value;
    else
        value = IsTime(value) ? value + kWeek : kMany;
}

void ForEachThing(PlayerRecord& record, const auto& visit) {
    record.Fields([&](std::string_view, auto&& things) {
        if constexpr (requires { things.front().id; }) std::ranges::for_each(things, visit);
    });
}

void ForEachNumberOfThings(PlayerRecord& record, const auto& visit) {
    ForEachThing(record, [&](auto& thing) {
        thing.Fields([&](std::string_view name, auto& field) {
            if constexpr (std::integral<std::remove_cvref_t<decltype(field)>>) visit(name, field);
        });
    });
}

// The numbers in a tree, with the names of the members that hold them. Those of a list have the list's.
void ForEachNumber(JSONObject& tree, const std::string& name, const auto& visit) {
    if (tree.Type() == JSONType::Number) visit(name, tree);
    for (int i = 0; i < tree.Count(); ++i) {
        const bool isNamed = tree.IsObject() && !std::isdigit(tree.Keys()[i][0]);
        ForEachNumber(*tree.GetElement(i), isNamed ? tree.Keys()[i] : name, visit);
    }
}

// What else the number could name: the player's other things of that kind, or the others who play.
std::set<int64_t> Peers(PlayerRecord& record, std::string_view name, int64_t number) {
    constexpr int64_t kFirstPerson = 901, kLastPerson = 940;
    std::set<int64_t> peers;
    if (name.find("user") != name.npos) {
        for (int64_t id = kFirstPerson; id <= kLastPerson; ++id) peers.insert(id);
        return peers;
    }
    record.Fields([&](std::string_view, auto&& things) {
        if constexpr (requires { things.Find(number); }) {
            if (!things.Find(number)) return;
            for (const auto& thing : things) peers.insert(thing.id);
        }
    });
    peers.erase(number);
    return peers;
}

// Does a deed in many ways of which the client may know none: too often, too late, by a player who lacks something or
// whose things are locked, and with each number that its data could hold. It tells how each ends.
class RefusalsTest : public AnswersTest, public testing::WithParamInterface<Walk> {
protected:
    // Answers whether it is done. What it changes is told only with a ledger.
    bool Try(const std::string& name, const std::string& value = "", const Ledger* ledger = nullptr) {
        const int32_t code = Ask(request_, data_)["retcode"].Int32();
        const bool isDone = code == ServerReturnCodes::SUCCESS;
        if (!isDone) endings_[Format("    refused with {0}\n", code)][name] += value;
        if (isDone && ledger) endings_[ledger->Changes()][name] += value;
        return isDone;
    }

    void TryWithout() {
        PlayerRecord poorer = record_;
        poorer.Fields([&]<class Field>(std::string_view name, Field&& field) {
            if constexpr (!std::same_as<std::remove_cvref_t<Field>, StandIn::AsTrees>) {
                if (name == "user_id" || name == "next_id" || name == "chance") return;
                auto had = std::exchange(field, {});
                if (had != field) {
                    Begin(poorer);
                    Try("without", Format(" {0}", name));
                }
                field = std::move(had);
            }
        });
        poorer.features.clear();
        Begin(poorer);
        if (Try("without", " a past")) return;
        for (const auto& [name, tree] : record_.features) {
            poorer = record_;
            poorer.features.erase(name);
            Begin(poorer);
            Try("without", Format(" {0}", name));
        }
    }

    // All things locked, fully grown, at work.
    void TryWithOtherThings() {
        bool namesThings = false;
        ForEachNumber(data_, "", [&](const std::string&, const JSONObject& node) {
            ForEachThing(record_, [&](const auto& thing) { namesThings = namesThings || thing.id == node.Int64(); });
        });
        if (!namesThings) return;
        std::set<std::string, std::less<>> names;
        ForEachNumberOfThings(record_, [&](std::string_view name, auto&) { names.emplace(name); });
        for (const std::string& other : names) {
            if (other == "id" || other == "rsc_id" || other == "exp") continue;
            PlayerRecord changed = record_;
            ForEachNumberOfThings(changed, [&](std::string_view name, auto& number) {
                if (name == other) Bend(number);
            });
            Begin(changed);
            Try("with other", " " + other);
        }
    }

    // While what the deed is about still goes on, or has yet to begin: an egg hatches, heroes explore, the guild's
    // week.
    void TryTooEarly(const PlayerRecord& after) {
        for (const auto& [feature, tree] : record_.features) {
            if (&after.features.at(feature).Get() == &tree.Get()) continue;  // The deed does not look at it.
            std::set<std::string> times;
            JSONObject past = tree.Get();
            ForEachNumber(past, "", [&](const std::string& name, const JSONObject& number) {
                if (IsTime(number.Int64())) times.insert(name);
            });
            for (const std::string& time : times) {
                PlayerRecord changed = record_;
                ForEachNumber(changed.features.at(feature).Change(), "",
                              [&](const std::string& name, JSONObject& number) {
                                  if (name == time && IsTime(number.Int64())) number = number.Int64() + kWeek;
                              });
                Begin(changed);
                Try("with later", Format(" {0}/{1}", feature, time));
            }
        }
    }

    // With goods without end, as long as it may be done.
    void TryManyTimes() {
        constexpr int32_t kMost = 30;
        bool isDone = true;
        for (int32_t time = 3; time <= kMost && isDone; ++time) {
            PlayerRecord rich = Record();
            for (auto& [key, amount] : rich.purse) amount += 100'000;
            Begin(rich);
            isDone = Try("again", Format(" the {0}th time", time));
        }
    }

    void TryOtherData(const Ledger& before) {
        const JSONObject right = data_;
        Begin(record_);
        ForEachNumber(data_, "", [&](const std::string& name, JSONObject& node) {
            constexpr int64_t kUnknown = 999'999;
            const int64_t number = node.Int64();
            std::set<int64_t> others = Peers(record_, name, number);
            others.insert({0, number + 1, kUnknown});
            for (const int64_t peer : others) {
                node = peer;
                const bool isDone = Try(name, Format(" {0}", peer), peer == number + 1 ? &before : nullptr);
                if (isDone) Begin(record_);  // A refusal has changed nothing.
            }
            node = number;
        });
        for (const std::string& name : right.Keys()) {
            if (right[name]->IsArray() && right[name].Count() > 0) {
                JSONObject& list = *data_.GetField(name);
                list.Add(right[name][0]);
                Begin(record_);
                Try(name, " twice", &before);
                list = *right[name];
                for (const int64_t peer : Peers(record_, name, list[0].Int64())) list.Add(peer);
                Begin(record_);
                Try(name, " of all");
            }
            data_.SetField(name, right[name]->IsArray() ? JSONObject::Array() : JSONObject());
            Begin(record_);
            Try(name, " missing", &before);
            data_ = right;
        }
    }

    std::string TellAll(const Deed& deed) {
        request_ = deed.request;
        data_ = deed.Data();
        endings_.clear();
        Begin(record_);
        const Ledger before(server);
        EXPECT_TRUE(Try("as it is", "", &before)) << request_ << " is refused, so that nobody sees what it does";
        const PlayerRecord after = Record();
        const Ledger afterwards(server);
        if (Try("again", "", &afterwards)) TryManyTimes();
        TryWithout();
        TryWithOtherThings();
        TryTooEarly(after);
        TryOtherData(before);
        SetDate(date_ + 6 * 86400);
        Begin(record_);
        Try("on Sunday");
        SetDate(date_);
        record_ = after;

        std::string told = request_ + deed.reqdata + "\n";
        for (const auto& [outcome, cases] : endings_) {
            std::string line;
            for (const auto& [name, values] : cases) line += ", " + name + values;
            told += "  " + line.substr(2) + "\n" + outcome;
        }
        return told;
    }

private:
    std::string request_;
    JSONObject data_;
    std::map<std::string, std::map<std::string, std::string>> endings_;  // By outcome, what leads there.
};

TEST_P(RefusalsTest, WhateverCanBeAskedEndsAsWritten) {
    std::string text;
    for (const Deed& deed : GetParam().Deeds()) {
        if (!OnlyAsks(deed.request) || deed.reqdata.find('{') != std::string::npos) text += TellAll(deed);
    }
    ExpectAsWritten(text);
}

INSTANTIATE_TEST_SUITE_P(, RefusalsTest, testing::ValuesIn(Walk::Whole()),
                         [](const auto& walk) { return walk.param.name; });

}  // namespace
}  // namespace gh
