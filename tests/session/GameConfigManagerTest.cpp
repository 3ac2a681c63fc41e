#include "session/GameConfigManager.h"
#include "TestMain.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "session/AWS4Signer.h"
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTcpServer>
#include <QTcpSocket>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// A storage service with one file. It notes each request's first line.
class Storage : public QTcpServer {
  public:
    QByteArray tag = "\"one\"", body = R"({"landmarkRadius":12})";
    int status = 200;
    std::string wantedDate; // requests with another date are refused
    int missing = 0;        // bytes of the body that aren't sent
    std::vector<std::string> requests;
    std::string lastRequest;

    Storage() {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] { Answer(*socket); });
        });
    }

  private:
    void Answer(QTcpSocket &socket) {
        lastRequest = socket.readAll().toStdString();
        requests.push_back(lastRequest.substr(0, lastRequest.find(" HTTP")));
        const bool isLate = lastRequest.find(wantedDate) == std::string::npos;
        socket.write("HTTP/1.1 " + QByteArray::number(isLate ? 403 : status)
                     + " X\r\nConnection: close\r\nDate: " + QByteArray::fromStdString(wantedDate) + "\r\nETag: " + tag
                     + "\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n\r\n");
        if (requests.back().starts_with("GET")) socket.write(body.chopped(missing));
        socket.disconnectFromHost();
    }
};

struct GameConfigManagerTest : GameTest {
    Storage storage;
    std::string result;

    GameConfigManagerTest() {
        GameSwitcherSettings::Instance().ConfigStorage = {QString("http://127.0.0.1:%1/").arg(storage.serverPort()),
                                                          "us-east-1", "id", "the secret"};
    }
    ~GameConfigManagerTest() override {
        GameSwitcherSettings::Instance().ConfigStorage = {};
        Game::m_TimeOffset = {};
    }

    Routine<> Check(QString fileName) {
        try {
            const UnreadJson document = co_await GameConfigManager::CheckGameConfigVersion(fileName);
            result = ToText(*document.Parse());
        } catch (const GameConfigManager::ConnectionLost &error) {
            result = std::string("Try again: ") + error.what();
        } catch (const std::exception &error) {
            result = error.what();
        }
    }
    // The document, or the error.
    std::string CheckAndWait(const QString &fileName = "cfg_12") {
        result.clear();
        storage.requests.clear();
        StartRoutine(Check(fileName));
        QElapsedTimer clock;
        for (clock.start(); result.empty() && clock.elapsed() < 10000;) {
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
            time.Advance(0);
        }
        return result;
    }
    QString StoredTag() const { return Preferences::Plain().GetText("configS3ETag"); }
};

TEST_F(GameConfigManagerTest, DownloadsOnceForEachEntityTag) {
    Game::m_TimeOffset = std::chrono::days(1); // the device's clock is wrong
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, ElementsAre("HEAD /zephyrant/staging/cfg_12.gz.json", StartsWith("GET")));
    EXPECT_THAT(storage.lastRequest, HasSubstr(": AWS4-HMAC-SHA256 Credential=id/20240306/us-east-1/s3/"));
    EXPECT_THAT(storage.lastRequest, HasSubstr(": Wed, 06 Mar 2024 00:00:00 GMT"));
    EXPECT_EQ(StoredTag(), "\"one\"");

    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, ElementsAre(StartsWith("HEAD")));

    storage.tag = "\"two\"";
    storage.body = R"({"landmarkRadius":20})";
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":20})");
}

TEST_F(GameConfigManagerTest, WhoseClockIsWrongLearnsTheTimeFromTheStorage) {
    storage.wantedDate = "Tue, 05 Mar 2024 01:00:00 GMT";
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_EQ(Game::m_TimeOffset, std::chrono::hours(1));
}

TEST_F(GameConfigManagerTest, ADamagedCopyIsFetchedAgain) {
    CheckAndWait();
    Files::Write(Files::InDataFolder("configS3.json"), R"({"landmarkRad)");
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
    EXPECT_THAT(storage.requests, testing::SizeIs(2));
    Files::Remove(Files::InDataFolder("configS3.json"));
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
}

TEST_F(GameConfigManagerTest, ADamagedDownloadDoesNotReplaceTheGoodCopy) {
    CheckAndWait();
    storage.tag = "\"two\"";
    storage.body = R"({"landmarkRadius":20)";
    EXPECT_THAT(CheckAndWait(), HasSubstr("damaged"));
    storage.body = R"({"landmarkRadius":20})";
    storage.missing = 5;
    EXPECT_THAT(CheckAndWait(), StartsWith("Try again"));
    EXPECT_EQ(StoredTag(), "\"one\"");
    storage.tag = "\"one\"";
    EXPECT_EQ(CheckAndWait(), R"({"landmarkRadius":12})");
}

TEST_F(GameConfigManagerTest, WhoeverWaitsLearnsOfEveryFailure) {
    storage.status = 403;
    EXPECT_THAT(CheckAndWait(), HasSubstr("could not be found"));
    EXPECT_THAT(storage.requests, testing::SizeIs(1));
    storage.close();
    EXPECT_THAT(CheckAndWait(), HasSubstr("could not be found"));
    for (const char *name : {"", "../../secrets", "a/b", "a?b", "a..b", "a\n"})
        EXPECT_THAT(CheckAndWait(name), HasSubstr("no configuration file")) << name;
    GameSwitcherSettings::Instance().ConfigStorage.Key = QString();
    EXPECT_THAT(CheckAndWait(), HasSubstr("No storage is set up"));
}

TEST(AWS4SignerTest, SignsAsTheServiceExpects) {
    // The first case of the signature's published test suite, "get-vanilla".
    const AWS4SignerForAuthorizationHeader signer{"https://example.amazonaws.com/", "GET", "service", "us-east-1"};
    const DateTime now = DateTime(std::chrono::sys_days(std::chrono::year(2015) / 8 / 30)) + std::chrono::hours(12)
                         + std::chrono::minutes(36);
    Http::Headers headers;
    EXPECT_EQ(signer.ComputeSignature(headers, "AKIDEXAMPLE", "wJalrXUtnFEMI/K7MDENG+bPxRfiCYEXAMPLEKEY", now),
              "AWS4-HMAC-SHA256 Credential=AKIDEXAMPLE/20150830/us-east-1/service/aws4_request, "
              "SignedHeaders=host;x-amz-date, "
              "Signature=5fa00fa31553b73ebf1942676e86291e8372ff2a2260956d9b8aae1d763fbf31");
}

} // namespace
