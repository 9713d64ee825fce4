#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/startup/ContentList.h"
#include "engine/io/HttpStandIn.h"
#include "standin/PackedContent.h"

namespace gh {

// A content server for a machine that has none. For the run in which it is made, it delivers the static data that the
// build has packed, a bundle for every folder of content/bundles/ that holds a file, their list, and a made-up photo
// under any name. Files are told by their plain names.
class StandInContentServer {
public:
    enum class Mishap {
        Truncate,  // The connection breaks in the middle of the file.
        Corrupt,   // All of it arrives, with some bytes changed.
        Stall,     // No answer ever comes.
        Fail,      // Status 503.
    };

    static constexpr std::string_view kStaticData = "GhRSC.dat";

    StandInContentServer();

    static std::string Address() { return "https://content.invalid"; }
    static std::string StaticDataAddress() { return Address() + "/rsc"; }
    static std::string PictureAddress(std::string_view name);
    int32_t StaticDataVersion() const { return version_; }
    // Another one for other bundles, so that whoever has played before asks for their list anew. Waits until all are
    // packed.
    std::string ContentAddress();

    HttpAnswer Serve(const HttpCall& call);  // One exchange.

    // --- Telling it what to do

    void PublishStaticData(int32_t version);
    void PublishBundle(std::string_view name, Bytes bundle);  // Enters it in the list, whatever its name.
    void BreakNext(std::string_view name, Mishap mishap, int times = 1);

    // The files that were asked for since the last call, oldest first. Only the newest few thousand are kept.
    std::vector<std::string> TakeAsked();

private:
    ContentList& List();
    std::optional<Bytes> Find(std::string_view path, const std::string& name);

    int32_t version_ = 0;
    Bytes staticData_;
    const PackedContent::Future packed_ = PackedContent::OfThisProcess();
    std::optional<ContentList> list_;                      // Made when somebody asks for it.
    std::map<std::string, Bytes, std::less<>> published_;  // In place of the packed ones, or beside them.

    std::multimap<std::string, Mishap, std::less<>> mishaps_;
    std::deque<std::string> asked_;

    const HttpStandIn line_{Address() + "/", [this](const HttpCall& call) { return Serve(call); }};
};

}  // namespace gh
