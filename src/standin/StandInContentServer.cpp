#include "standin/StandInContentServer.h"

#include <utility>

#include "core/Security.h"
#include "data/ProtoLoader.h"
#include "data/schema/GhRSC.h"
#include "engine/codes/Crc32.h"
#include "engine/codes/Png.h"
#include "engine/text/Format.h"
#include "net/QFSecManager.h"
#include "standin/SampleData.h"

namespace gh {
namespace {

constexpr size_t kAskedLimit = 4096;

// A square in a colour that follows from the name.
Bytes MadeUpPhoto(std::string_view name) {
    constexpr int kSide = 32;
    const uint32_t color = Crc32(AsBytes(name));
    Image photo{kSide, kSide};
    for (int pixel = 0; pixel < kSide * kSide; ++pixel) {
        for (const uint32_t channel : {color >> 16, color >> 8, color, 0xFFu}) photo.pixels.push_back(channel & 0xFF);
    }
    return Png::Encode(photo);
}

void Spoil(HttpAnswer& answer, StandInContentServer::Mishap mishap) {
    using enum StandInContentServer::Mishap;
    switch (mishap) {
        case Truncate: answer.fault = HttpAnswer::Fault::CutShort; break;
        case Stall: answer.fault = HttpAnswer::Fault::Silence; break;
        case Fail: answer.status = 503; break;
        case Corrupt:
            for (size_t i = answer.body.size() / 2; i < answer.body.size(); i += 16) answer.body[i] ^= 1;
            break;
    }
}

}  // namespace

StandInContentServer::StandInContentServer() {
    const SampleData& sample = SampleData::Get();
    version_ = sample.Version();
    staticData_ = sample.File();
}

std::string StandInContentServer::PictureAddress(std::string_view name) {
    return Format("{0}/pictures/{1}", Address(), UrlEncode(name));
}

std::string StandInContentServer::ContentAddress() {
    return Format("{0}/contents/{1:X8}", Address(), Crc32(List().Encipher(QFSecManager::aes_key)));
}

void StandInContentServer::PublishStaticData(int32_t version) {
    const auto data = SampleData::Get().CopyOfTables();
    data->version = version;
    version_ = version;
    staticData_ = Security::EncryptBytes(ProtoLoader::serializeProtoObject(*data), QFSecManager::FILES_KEY,
                                         QFSecManager::FILES_IV);
}

void StandInContentServer::PublishBundle(std::string_view name, Bytes bundle) {
    List().files.Add(name, FileStamp::Of(bundle));
    published_[std::string(name)] = std::move(bundle);
}

void StandInContentServer::BreakNext(std::string_view name, Mishap mishap, int times) {
    for (int i = 0; i < times; ++i) mishaps_.emplace(name, mishap);
}

std::vector<std::string> StandInContentServer::TakeAsked() {
    const auto asked = std::exchange(asked_, {});
    return {asked.begin(), asked.end()};
}

ContentList& StandInContentServer::List() {
    if (!list_) list_ = packed_.get()->list;
    return *list_;
}

HttpAnswer StandInContentServer::Serve(const HttpCall& call) {
    const std::string path = call.Path();
    const std::string name = path.substr(path.rfind('/') + 1);
    if (asked_.size() == kAskedLimit) asked_.pop_front();
    asked_.push_back(name);

    auto file = Find(path, name);
    if (!file || call.method != "GET") return {.status = 404};
    HttpAnswer answer{.body = std::move(*file)};
    if (const auto [first, end] = mishaps_.equal_range(name); first != end) {
        Spoil(answer, mishaps_.extract(first).mapped());
    }
    return answer;
}

// Every version of the client and every revision gets the same content.
std::optional<Bytes> StandInContentServer::Find(std::string_view path, const std::string& name) {
    if (path == Format("/rsc/{0}/{1}", version_, kStaticData)) return staticData_;
    if (path.starts_with("/pictures/")) return MadeUpPhoto(name);
    if (!path.starts_with("/contents/")) return std::nullopt;
    if (name == ContentList::kNameOnServer) return List().Encipher(QFSecManager::aes_key);
    if (const auto bundle = published_.find(name); bundle != published_.end()) return bundle->second;
    const auto& packed = packed_.get()->bundles;
    const auto bundle = packed.find(name);
    return bundle == packed.end() ? std::nullopt : std::optional(bundle->second);
}

}  // namespace gh
