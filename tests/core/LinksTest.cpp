#include "account/Links.h"
#include "TestMain.h"
#include "account/AccountManager.h"
#include "core/GameSwitcher.h"
#include "core/utils/EndPoint.h"
#include "platform/Device.h"
#include "state/Game.h"
#include "state/User.h"
#include <QClipboard>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QUrlQuery>

using namespace Utils;

namespace {

// Stands in for the browser and the mail program.
class Links : public QObject, public GameTest {
    Q_OBJECT

  protected:
    Links() {
        for (const char *scheme : schemes) QDesktopServices::setUrlHandler(scheme, this, "Open");
        game.Website = "https://www.kingdom.example";
        game.SupportEmail = "help@kingdom.example";
    }
    ~Links() override {
        for (const char *scheme : schemes) QDesktopServices::unsetUrlHandler(scheme);
        game = saved;
    }

    void LogIn(const QString &name) {
        Game::m_User = std::make_unique<User>(Node());
        Game::m_User->Name = name;
        Game::m_User->Id = 4711;
    }
    QString Opened(const QString &url) {
        opened.clear();
        OpenURL(url);
        return opened.toString(QUrl::FullyEncoded);
    }

    QUrl opened;

  private slots:
    void Open(const QUrl &url) { opened = url; }

  private:
    static constexpr const char *schemes[] = {"https", "http", "mailto", "market", "file", "javascript"};
    Qorn::GameSwitcher::GameSwitcherData &game = GameSwitcherSettings::Instance().ZephData, saved = game;
};

TEST_F(Links, OwnSiteSignsThePlayerIn) {
    const QString page = "https://www.kingdom.example/news";
    EXPECT_EQ(Opened(page), page) << "before the login";
    LogIn("Ann?>");
    EXPECT_EQ(Opened(page), page + "?auto=dT1Bbm4_Pg");
    EXPECT_EQ(Opened(page + "?id=7#top"), page + "?id=7&auto=dT1Bbm4_Pg#top");
    for (const char *other : {"https://www.kingdom.example/redirect?to=x", "https://kingdom.example.evil.example/",
                              "https://evil.example/www.kingdom.example", "market://details?id=com.example.game"})
        EXPECT_EQ(Opened(other), other);
}

TEST_F(Links, NoSiteIsNobodysSite) {
    LogIn("Ann");
    GameSwitcherSettings::Instance().ZephData.Website = "";
    EXPECT_EQ(Opened("https://other.example/?id=7"), "https://other.example/?id=7");
}

TEST_F(Links, OnlyPagesMailsAndTheStoreAreOpened) {
    for (const char *refused : {"file:///etc/passwd", "javascript:alert(1)", "/etc/passwd", ""})
        EXPECT_EQ(Opened(refused), "") << refused;
}

TEST_F(Links, SupportMailTellsWhoAndWhere) {
    LogIn("Ann & Bo");
    SendSupportMail("Gold + gems");
    EXPECT_EQ(opened.path(), "help@kingdom.example");
    const QUrlQuery query(opened);
    EXPECT_EQ(query.queryItemValue("subject", QUrl::FullyDecoded), "Gold + gems");
    const auto body = query.queryItemValue("body", QUrl::FullyDecoded).toStdString();
    EXPECT_THAT(body, testing::HasSubstr("Ann & Bo"));
    EXPECT_THAT(body, testing::ContainsRegex(
                          " ### [1-9][0-9][0-9]4711[1-9][0-9][0-9]\n---\n\n\n\n\n________\n\n"
                          "Please Do Not Modify This\n\nModel: .+\n\nOS: .+\n\nBuild: 1.0.0\\+1\n\n________$"));
}

TEST_F(Links, WithoutAMailAppTheWholeMailIsCopied) {
    QDesktopServices::unsetUrlHandler("mailto");
    QString told;
    const Subscription dialogs =
        NativeDialog::Requested.Subscribe([&](const NativeDialog::Message &message) { told = message.text; });
    const auto copied = [] { return QGuiApplication::clipboard()->text().toStdString(); };
    SendSupportMail("Gold + gems");
    EXPECT_TRUE(told.endsWith("\n\nhelp@kingdom.example")) << "nobody has played here yet";
    AccountManager::OnLogin("815");
    SendSupportMail("Gold + gems");
    EXPECT_TRUE(told.endsWith("\n\nhelp@kingdom.example\nYour player ID: 815")) << "the last player";
    EXPECT_THAT(copied(), testing::ContainsRegex(" ### [1-9][0-9][0-9]815[1-9][0-9][0-9]\n"));
    LogIn("Ann & Bo");
    SendSupportMail("Gold + gems");
    EXPECT_TRUE(told.endsWith("\n\nhelp@kingdom.example\nYour player ID: 4711"));
    EXPECT_THAT(copied(), testing::StartsWith("help@kingdom.example\nGold + gems\n\nHello! I am Ann & Bo"));
    EXPECT_THAT(copied(), testing::HasSubstr("Build: 1.0.0+1"));
}

TEST_F(Links, QueryParametersAreAsWritten) {
    using testing::ElementsAre;
    using testing::Pair;
    EXPECT_THAT(GetQueryParameters("page?a=1%20&b&a=2=3?c=4"),
                ElementsAre(Pair("a", "1%20"), Pair("b", ""), Pair("a", "2")));
    EXPECT_TRUE(GetQueryParameters("page?").empty());
    EXPECT_EQ(EscapeURL("a b+c/é"), "a%20b%2Bc%2F%C3%A9");
}

TEST(EndPoint, AddressesAndPorts) {
    const std::tuple<const char *, int, const char *, int> cases[] = {{"10.0.0.1:8080", -1, "10.0.0.1", 8080},
                                                                      {"10.0.0.1", 80, "10.0.0.1", 80},
                                                                      {"[::1]:443", -1, "::1", 443},
                                                                      {"::1", 80, "::1", 80},
                                                                      {"[fe80::1]", 80, "fe80::1", 80}};
    for (const auto &[text, defaultPort, address, port] : cases) {
        const IPEndPoint endPoint = ParseIPEndPoint(text, defaultPort);
        EXPECT_EQ(endPoint.address.toString(), address);
        EXPECT_EQ(endPoint.port, port);
    }
}

TEST(EndPoint, SaysWhatIsWrong) {
    const std::tuple<const char *, int, const char *> cases[] = {
        {" ", 80, "Endpoint descriptor may not be empty."},
        {"10.0.0.1", 65536, "Invalid default port '65536'"},
        {"10.0.0.1", -1, "No port specified: '10.0.0.1'"},
        {"10.0.0.1:70000", -1, "Invalid end point port '70000'"},
        {"1:2:3", 80, "An invalid IP address was specified."}};
    for (const auto &[text, defaultPort, message] : cases) {
        try {
            ParseIPEndPoint(text, defaultPort);
            ADD_FAILURE() << text;
        } catch (const std::invalid_argument &error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

} // namespace

#include "LinksTest.moc"
