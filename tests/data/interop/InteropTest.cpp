#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>

#include "data/interop/ProtoSchema.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "data/wire/GhRSCProtocol.h"
#include "data/wire/TextForm.h"
#include "engine/codes/Bytes.h"

namespace gh {
namespace {

namespace pb = google::protobuf;

std::unique_ptr<GhRSC> Load(const pb::Message& file) {
    const std::string bytes = file.SerializeAsString();
    return GhRSCProtocol::FromBytes<GhRSC>(AsBytes(bytes));
}

TEST(Interop, EveryFieldOfAnotherWriterComesBackToIt) {
    for (const auto lists : {ProtoSchema::Lists::Unpacked, ProtoSchema::Lists::Packed}) {
        ProtoSchema schema(lists);
        const auto theirs = schema.FullFile(3);
        const Bytes ours = GhRSCProtocol::ToBytes(*Load(*theirs));

        const auto back = schema.NewFile();
        ASSERT_TRUE(back->ParseFromArray(ours.data(), static_cast<int>(ours.size())));
        std::string differences;
        pb::util::MessageDifferencer differencer;
        differencer.ReportDifferencesToString(&differences);
        EXPECT_TRUE(differencer.Compare(*theirs, *back)) << differences;
    }
}

TEST(Interop, ValuesOfAnotherWriterLandInTheirMembers) {
    ProtoSchema schema;
    const auto file = schema.NewFile();
    ASSERT_TRUE(pb::TextFormat::ParseFromString(R"(
        version: 12
        body {
            general { version: 2 body { max_lv: -60 Attribute_bonus: 12.5 } }
            dungeon { body { dic { key: 4 value { list { stage_id: 41 restriction: 9 waveList: [7, 0, 8] } } } } }
            fixed_pet_info { body { tDic { key: 4294967297 value { lv: 3 } } tDic { key: 1 value { lv: 5 } } } }
        })",
                                                file.get()));

    const auto rsc = Load(*file);
    EXPECT_EQ(rsc->version, 12);
    EXPECT_EQ(rsc->general->version, 2);
    EXPECT_EQ(rsc->general->max_lv, -60);
    EXPECT_EQ(rsc->general->Attribute_bonus, 12.5f);
    const Stage& stage = rsc->dungeon->dic.At(4).list.at(0);
    EXPECT_EQ(stage.stage_id, 41);
    EXPECT_EQ(stage.restriction, 9);
    EXPECT_THAT(stage.waveList, testing::ElementsAre(7, 0, 8));
    EXPECT_EQ(rsc->fixed_pet_info->tDic.At(4294967297).lv, 3);
    EXPECT_EQ(rsc->fixed_pet_info->tDic.At(1).lv, 5);
    EXPECT_FALSE(rsc->unit);
}

TEST(Interop, EveryFieldSurvivesTheTextForm) {
    ProtoSchema schema;
    const auto rsc = Load(*schema.FullFile(2));
    EXPECT_TRUE(GhRSCProtocol::Equal(*TextForm::Parse(TextForm::Print(*rsc)), *rsc));
}

}  // namespace
}  // namespace gh
