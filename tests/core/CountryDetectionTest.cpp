#include "Network.h"
#include "core/device/CountryDetectionHelper.h"
#include "platform/Preferences.h"

using namespace CountryDetectionHelper;

class CountryDetectionTest : public NetworkTest {
  protected:
    CountryDetectionTest() : zone_(qgetenv("TZ")) { qputenv("TZ", "UTC"); }
    ~CountryDetectionTest() override {
        zone_.isEmpty() ? qunsetenv("TZ") : qputenv("TZ", zone_);
        ServiceAddress().clear();
    }

  private:
    QByteArray zone_;
};

TEST_F(CountryDetectionTest, KeepsTheFirstAnswerForGood) {
    qputenv("TZ", "Europe/Bucharest");
    EXPECT_EQ(DetectedCountry(), "RO");
    qputenv("TZ", "Asia/Tokyo");
    EXPECT_EQ(DetectedCountry(), "RO");
    EXPECT_EQ(Preferences::Plain().GetText("countryDetected"), "RO");
}

TEST_F(CountryDetectionTest, AsksTheServiceWhenTheDeviceDoesNotTell) {
    WebServer server;
    ServiceAddress() = server.Address().toString();
    server.replies = {{"200 OK", "de\n"}};
    EXPECT_EQ(DetectedCountry(), "XX");
    EXPECT_TRUE(InProgress());
    EXPECT_FALSE(Preferences::Plain().Has("countryDetected"));
    WaitFor([] { return !InProgress(); });
    EXPECT_EQ(DetectedCountry(), "DE");
}

TEST_F(CountryDetectionTest, StoresXXWhenNothingTells) {
    WebServer server;
    ServiceAddress() = server.Address().toString();
    server.replies = {{"200 OK", "<html>Sign in to this network</html>"}};
    DetectedCountry();
    WaitFor([] { return !InProgress(); });
    EXPECT_EQ(Preferences::Plain().GetText("countryDetected"), "XX");
}

TEST_F(CountryDetectionTest, ListsEveryCountry) {
    using Row = std::tuple<const char *, const char *, const char *>;
    for (const auto &[language, name, second] :
         {Row("en", "Brazil", "Åland Islands"), {"de", "Brasilien", "Ägypten"}, {"xx", "Brazil", "Åland Islands"}}) {
        const auto all = Countries(language);
        EXPECT_GT(all.size(), 240u);
        const auto brazil = std::ranges::find(all, "BR", &CountryInfo::countryCode);
        ASSERT_NE(brazil, all.end());
        EXPECT_EQ(brazil->countryName, name);
        EXPECT_EQ(all[1].countryName, second) << "in the language's alphabetical order";
    }
}
