#include "core/utils/PrefsX.h"
#include "TestMain.h"
#include "platform/Preferences.h"

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

class PrefsXTest : public GameTest {
  protected:
    Preferences &preferences = Preferences::Plain();
};

TEST_F(PrefsXTest, StoredForm) {
    PrefsX::SetIntArray("list", {1, -1});
    EXPECT_EQ(preferences.GetText("list"), "AQEAAAD/////");
    EXPECT_THAT(PrefsX::GetIntArray("list"), ElementsAre(1, -1));
}

TEST_F(PrefsXTest, KeepsListsOfEveryType) {
    using Texts = std::vector<QString>;
    const PrefsX::Array lists[] = {std::vector{0.5f},
                                   std::vector{-7},
                                   std::vector{true, false},
                                   Texts{"", "año"},
                                   std::vector{QVector2D(1, 2)},
                                   std::vector{QVector3D(1, 2, 3)},
                                   std::vector{QQuaternion(1, 2, 3, 4)},
                                   std::vector{QColor(1, 2, 3, 4)}};
    for (const PrefsX::Array &list : lists) {
        PrefsX::SetArray("list", list);
        EXPECT_EQ(PrefsX::GetArray("list", list), list) << list.index();
    }
    preferences.Set("list", "Aw=="); // an empty list of texts
    EXPECT_EQ(PrefsX::GetArray("list", Texts{"none"}), PrefsX::Array(Texts()));
    preferences.Set("list", "A////38="); // a text that is longer than the data
    EXPECT_EQ(PrefsX::GetArray("list", Texts{"none"}), PrefsX::Array(Texts{"none"}));
    EXPECT_THAT(ReportedErrors(), SizeIs(1));
}

TEST_F(PrefsXTest, KeepsLongNumbers) {
    EXPECT_EQ(PrefsX::GetLong("long", 5), 5);
    for (const qint64 number : {qint64{-1}, qint64{0x80000000}, qint64{-0x123456789abc}}) {
        PrefsX::SetLong("long", number);
        EXPECT_EQ(PrefsX::GetLong("long"), number);
    }
}

TEST_F(PrefsXTest, WrongValuesReadAsNothing) {
    EXPECT_THAT(PrefsX::GetIntArray("list"), SizeIs(0));
    EXPECT_THAT(ReportedErrors(), SizeIs(0));
    preferences.Set("list", "AQEAAAD/");
    EXPECT_THAT(PrefsX::GetIntArray("list"), SizeIs(0));
    preferences.Set("list", "AAEAAAA=");
    EXPECT_THAT(PrefsX::GetIntArray("list"), SizeIs(0));
    EXPECT_THAT(ReportedErrors(), ElementsAre("Corrupt preference file for list", "list is not a Int32 array"));
}

TEST_F(PrefsXTest, MarksFillTheirThirtyPlaces) {
    EXPECT_FALSE(Utils::PrefsIntArrayHasValue("seen", 7));
    EXPECT_FALSE(preferences.Has("seen"));
    for (int id = 1; id <= 30; ++id) Utils::AddToPrefsIntArray("seen", id);
    EXPECT_TRUE(Utils::PrefsIntArrayHasValue("seen", 30));
    const QString full = preferences.GetText("seen");
    Utils::AddToPrefsIntArray("seen", 7);
    Utils::AddToPrefsIntArray("seen", 31);
    EXPECT_EQ(preferences.GetText("seen"), full);
}

TEST_F(PrefsXTest, MarksRecoverFromADamagedValue) {
    for (const char *damaged : {"not Base64!", "AQEAAAD/", "AQEAAAD/////", ""}) {
        preferences.Set("seen", damaged);
        EXPECT_THAT(PrefsX::GetIntArray("seen", -1, 30), testing::AllOf(SizeIs(30), Each(-1)));
        Utils::AddToPrefsIntArray("seen", 7);
        EXPECT_TRUE(Utils::PrefsIntArrayHasValue("seen", 7)) << damaged;
    }
}

} // namespace
