#include "TestMain.h"
#include "platform/Json.h"

using namespace ConvertJson;

namespace {

// Parses the text, so that numbers arrive as the servers send them.
struct Parsed {
    JsonPtr document;
    Parsed(const char *text) : document(ParseJson(text)) {}
    operator Node() const { return Node(document); }
};

TEST(ConvertJson, ReadsWhatServersSendAndElseZero) {
    const std::pair<const char *, int> cases[] = {
        {"42", 42},  {"42.5", 42}, {"43.5", 44}, {"-5", 0},   {"\" 7\"", 0},    {"\"1e3\"", 0},  {"\"1,000\"", 0},
        {"\"\"", 0}, {"{}", 0},    {"null", 0},  {"true", 0}, {"\"12.5\"", 12}, {"\"1.2.3\"", 0}};
    for (const auto &[text, value] : cases) EXPECT_EQ(ToInt32(Parsed(text)), value) << text;
    EXPECT_EQ(ToInt32(Node()), 0);
    EXPECT_EQ(ToInt64(Parsed("9007199254740993")), 9007199254740992);
    EXPECT_EQ(ToByte(Parsed("255")), 255);
    EXPECT_EQ(ToByte(Parsed("256")), 0);
    EXPECT_EQ(ToByte(Parsed("\"12.0\"")), 0);
    EXPECT_TRUE(ToBoolean(Parsed("\"True\"")));
    EXPECT_FALSE(ToBoolean(Parsed("1")));
    EXPECT_EQ(ToString(Parsed("12.5")), "12.5");
    EXPECT_EQ(ToString(Parsed("[1]")), "");
    EXPECT_EQ(ToString(Parsed("\"\u2069 אבא\"")), " אבא")
        << "a name mustn't end the marks that the game puts around it";
}

TEST(ConvertJson, RefusesWhatWouldBeAWrongNumber) {
    try {
        ToInt32(Parsed("3000000000"));
        FAIL();
    } catch (const std::invalid_argument &error) {
        EXPECT_STREQ(error.what(), "Cannot convert argument to int32. Value is 3000000000");
    }
    EXPECT_THROW(ToUInt32(Parsed("4294967296")), std::overflow_error);
    EXPECT_EQ(ToUInt64(Parsed("18446744073709551615")), 18446744073709551615u);
    EXPECT_EQ(ToUInt64(Parsed("\"12.0\"")), 12u);
    EXPECT_THROW(ToUInt64(Parsed("12.5")), std::invalid_argument);
    EXPECT_THROW(ToUInt64(Parsed("-1")), std::invalid_argument);
    EXPECT_EQ(To_UInt64(Parsed("\"1e3\"")), 1000u);
    EXPECT_THROW(To_UInt64(Parsed("\"-1\"")), std::overflow_error);
    EXPECT_THROW(ToInt32(QString("abc")), std::invalid_argument);
}

TEST(ConvertJson, DatesNeedThreeFractionDigitsAndTheZone) {
    using namespace std::chrono;
    EXPECT_EQ(Utils::GetDateValue(Parsed("\"2024-03-05T14:07:09.250Z\"")),
              DateTime(sys_days(2024y / 3 / 5)) + 14h + 7min + 9s + 250ms);
    for (const char *text :
         {"\"2024-03-05T14:07:09Z\"", "\"2024-02-30T14:07:09.250Z\"", "\"2024-03-05T24:07:09.250Z\"", "5"})
        EXPECT_FALSE(Utils::GetDateValue(Parsed(text))) << text;
}

} // namespace
