#include "TestMain.h"
#include "platform/DocumentFile.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "practice/World.h"
#include <QGuiApplication>
#include <csignal>
#include <sys/resource.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::string Text(const JsonPtr &json) { return json ? ToText(*json) : "damaged"; }

std::vector<std::string> Names(const UnreadJson &json) {
    std::vector<std::string> names;
    for (const auto &[name, value] : json.Members()) names.emplace_back(name);
    return names;
}

void ExpectSame(const UnreadJson &unread, Node json) {
    ASSERT_EQ(Text(unread.Parse()), ToText(*json));
    const auto members = unread.Members();
    if (members.empty()) return;
    ASSERT_EQ(members.size(), json.Size());
    for (std::size_t i = 0; const auto &member : json.Members()) {
        EXPECT_EQ("\"" + std::string(members[i].name) + "\"", ToText(json::value(member.key())));
        ExpectSame(members[i++].value, member.value());
    }
}

using UnreadJsonTest = GameTest;

TEST_F(UnreadJsonTest, EachPartIsWhatTheWholeDocumentHasThere) {
    const JsonPtr awkward = ParseJson(R"({"a":{"1":{"text":"}\n\t}\",{","list":[{"b":{}}],"none":{}},"2":7},
        "é \"b\"":"{","c":{},"d":[1,{"e":{"f":{"g":1}}}],"h":{"i":{"j":{"k":{"l":null}}}}})");
    ASSERT_TRUE(awkward);
    ExpectSame(awkward, awkward);
    EXPECT_THAT(Names(UnreadJson(awkward).Members()[0].value), ElementsAre("1", "2"));
    const practice::World world;
    ExpectSame(MakeJson(world.configuration), Node(json::value(world.configuration)));
    for (const char *small : {"{}", "[]", "7", "null"}) ExpectSame(ParseJson(small), *ParseJson(small));
}

TEST_F(UnreadJsonTest, ARecordIsReadWhenItIsUsed) {
    OrderedMap<int, OnDemand<OrderedMap<int, int>>> records;
    {
        const UnreadJson document = ParseJson(R"({"table":{"5":{"1":2},"7":{"1":3,"x":4}}})");
        document.Members()[0].value.ReadInto(records);
    }
    const auto copy = records;
    EXPECT_EQ(copy.Find(5)->operator*().Get(1), 2);
    EXPECT_TRUE(ReportedErrors().isEmpty()) << "nobody has asked for the other one";
    EXPECT_EQ(records[7]->Get(1), 3);
    EXPECT_EQ(records[7]->Get(1), 3);
    ASSERT_EQ(ReportedErrors().size(), 1);
    EXPECT_THAT(ReportedErrors()[0].toStdString(), HasSubstr("table 7"));
}

TEST_F(UnreadJsonTest, ACommonErrorIsNotReportedForEachRecord) {
    json::object table;
    for (int i = 0; i < 50; ++i) table[std::to_string(i)] = {{"x", 1}};
    OrderedMap<int, OnDemand<OrderedMap<int, int>>> records;
    UnreadJson(MakeJson(table)).ReadInto(records);
    for (int i = 0; i < 50; ++i) EXPECT_EQ(records[i]->size(), 0);
    EXPECT_EQ(ReportedErrors().size(), 10);
}

// While an instance exists, nothing can be written, as on a full disk.
class FullDisk {
  public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit none{0, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

  private:
    rlimit before_{};
};

struct DocumentFileTest : GameTest {
    const DocumentFile file{"document.json"};
    const QString path = Files::InDataFolder("document.json");
};

TEST_F(DocumentFileTest, ADamagedDocumentIsNone) {
    EXPECT_FALSE(file.Read());
    const UnreadJson document = ParseJson(R"({"table":{"5":{"1":2}},"other":7})");
    ASSERT_TRUE(file.Write(document));
    EXPECT_EQ(file.Read().View(), document.View());

    const QByteArray text = *Files::Read(path);
    QByteArray changed = text; // still valid JSON
    changed.replace('7', '8');
    for (const QByteArray &damaged : {changed, text.chopped(1), text.first(20), QByteArray()}) {
        Files::Write(path, damaged);
        EXPECT_FALSE(file.Read()) << damaged.toStdString();
    }
    Files::Write(path, text);
    EXPECT_TRUE(file.Read());
}

TEST_F(DocumentFileTest, WithoutRoomTheOneBeforeStays) {
    const UnreadJson first = ParseJson(R"({"table":1})");
    ASSERT_TRUE(file.Write(first));
    {
        const FullDisk disk;
        EXPECT_FALSE(file.Write(ParseJson(R"({"other":2})")));
    }
    EXPECT_EQ(file.Read().View(), first.View());
}

TEST_F(DocumentFileTest, WhatIsReadOutlivesItsFile) {
    const UnreadJson first = ParseJson(R"({"table":1})");
    file.Write(first);
    const UnreadJson read = file.Read();
    file.Write(ParseJson(R"({"other":2})"));
    EXPECT_EQ(read.View(), first.View());
    file.Remove();
    EXPECT_EQ(read.View(), first.View());
}

// Settings that found no room are written after ten seconds, and at once when the game may end before.
TEST_F(GameTest, SettingsAreWrittenAfterAFullDisk) {
    const std::pair<const char *, std::function<void()>> moments[] = {
        {"retry", [this] { time.Advance(10); }},
        {"background", [] { emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended); }},
        {"quit", [] { QMetaObject::invokeMethod(qGuiApp, "aboutToQuit"); }}};
    for (Preferences *settings : {&Preferences::Plain(), &Preferences::Secret()})
        for (const auto &[name, moment] : moments) {
            {
                const FullDisk disk;
                settings->Set("moment", name);
                time.Advance(1);
            }
            moment();
            settings->Reload();
            EXPECT_EQ(settings->GetText("moment"), name);
        }
}

} // namespace
