#include "LocalizationTest.h"
#include "core/GameSwitcher.h"
#include "localization/LocalizationHelper.h"
#include "localization/ScriptLocalization.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include <QCoreApplication>
#include <QTcpServer>
#include <QTcpSocket>

using testing::ElementsAre;

namespace {

// A web server with one file.
class TextServer : public QTcpServer {
  public:
    QByteArray tag = "\"1\"", file = "Key,English [en]\nCancel,Never mind\n";
    int status = 200;
    int missing = 0; // bytes that the connection loses
    QStringList requests;

    TextServer() {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] { Answer(socket); });
        });
    }

  private:
    void Answer(QTcpSocket *socket) {
        if (!socket->peek(8192).contains("\r\n\r\n")) return;
        const QString verb = QString(socket->readAll()).section(' ', 0, 1);
        requests.append(verb);
        socket->write("HTTP/1.1 " + QByteArray::number(status) + " Status\r\nConnection: close\r\nETag: " + tag
                      + (file.startsWith("\x1f\x8b") ? "\r\nContent-Encoding: gzip" : "")
                      + "\r\nContent-Length: " + QByteArray::number(file.size()) + "\r\n\r\n");
        if (verb.startsWith("GET")) socket->write(file.chopped(missing));
        socket->disconnectFromHost();
    }
};

class UpdateTest : public LocalizationTest {
  protected:
    UpdateTest() {
        auto &game = GameSwitcherSettings::Instance().ZephData;
        game.LocalizationFileURL = QString("http://127.0.0.1:%1/texts-").arg(server.serverPort());
        game.Version = "7";
    }
    void Update() { Finish(helper->UpdateFromServers()); }
    void Finish(const Routine<> &update) {
        while (!update.IsDone()) {
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
            time.Advance(0);
        }
        time.Advance(0);
    }
    QStringList Requests() { return std::exchange(server.requests, {}); }

    TextServer server;
    QQuickItem scene;
    LocalizationHelper *helper = Component::Create<LocalizationHelper>(&scene);
    const QString stored = Files::InDataFolder("i18n.csv");
};

} // namespace

TEST_F(UpdateTest, FetchesTheFileOnlyWhenItHasChanged) {
    int refreshed = 0;
    const auto subscription = Localization::TextsChanged.Subscribe([&] { ++refreshed; });
    Update();
    EXPECT_THAT(Requests(), ElementsAre("HEAD /texts-7.gz.csv", "GET /texts-7.gz.csv"));
    EXPECT_EQ(ScriptLocalization::Cancel(), "Never mind");
    EXPECT_EQ(refreshed, 1);

    Localization::Import(shipped_);
    Update();
    EXPECT_THAT(Requests(), ElementsAre("HEAD /texts-7.gz.csv"));
    EXPECT_EQ(ScriptLocalization::Cancel(), "Cancel") << "what is known already is not read again at every login";

    delete helper; // as at the next start
    helper = Component::Create<LocalizationHelper>(&scene);
    Update();
    EXPECT_THAT(Requests(), ElementsAre("HEAD /texts-7.gz.csv"));
    EXPECT_EQ(ScriptLocalization::Cancel(), "Never mind") << "read from the stored copy";
    EXPECT_EQ(refreshed, 1);

    server.tag = "\"2\"";
    server.file = "Key,English [en]\nCancel,Stop it\n";
    Update();
    EXPECT_EQ(Requests().size(), 2);
    EXPECT_EQ(ScriptLocalization::Cancel(), "Stop it");

    Files::Remove(stored);
    Update();
    EXPECT_EQ(Requests().size(), 2) << "the stored copy was gone";

    delete helper;
    helper = Component::Create<LocalizationHelper>(&scene);
    Files::Write(stored, server.file.chopped(8) + '"');
    Update();
    EXPECT_EQ(Requests().size(), 2) << "the stored copy was damaged";
}

TEST_F(UpdateTest, ABrokenDownloadReplacesNothing) {
    Update();
    const auto good = Files::Read(stored);
    const QByteArray compressed = // "Key,English\nCancel,No\n"
        QByteArray::fromBase64("H4sIAAAAAAACA/NOrdRxzUvPySzO4HJOzEtOzdHxy+cCAEXE5WwWAAAA");
    const struct {
        const char *what;
        int status, missing;
        QByteArray file;
    } cases[] = {
        {"an error status", 404, 0, "Key,English\nCancel,No\n"},
        {"a connection that breaks off", 200, 9, "Key,English\nCancel,No\n"},
        {"a connection that breaks off during a compressed file", 200, 12, compressed},
        {"a damaged file", 200, 0, "Key,English\nCancel,\"No\n"},
        {"something else", 200, 0, "<html>Come back later</html>"},
    };
    for (const auto &broken : cases) {
        SCOPED_TRACE(broken.what);
        server.tag = QByteArray("\"") + broken.what + '"';
        server.status = broken.status;
        server.missing = broken.missing;
        server.file = broken.file;
        Update();
        EXPECT_EQ(Files::Read(stored), good);
        EXPECT_EQ(ScriptLocalization::Cancel(), "Never mind");
        EXPECT_NE(Preferences::Plain().GetText("i18nETag"), server.tag) << "the next start tries again";
    }
    server.file = compressed;
    Update();
    EXPECT_EQ(ScriptLocalization::Cancel(), "No");
}

TEST_F(UpdateTest, AnUpdateDuringAnotherFollowsIt) {
    const Routine<> first = helper->UpdateFromServers();
    EXPECT_TRUE(helper->UpdateFromServers().IsDone() && helper->UpdateFromServers().IsDone());
    Finish(first);
    EXPECT_THAT(Requests(), ElementsAre("HEAD /texts-7.gz.csv", "GET /texts-7.gz.csv", "HEAD /texts-7.gz.csv"));
}

TEST_F(UpdateTest, DevelopersSeeTheSheetThatTranslatorsWorkOn) {
    const QString sheet = Files::InDataFolder("sheet.csv");
    Files::Write(sheet, "Key,English [en]\r\nCancel,\"No, not now\"\r\n");
    qputenv("CLIENT_TEXTS", QUrl::fromLocalFile(sheet).toEncoded()); // can also be a web address
    bool refreshed = false;
    const auto subscription = Localization::TextsChanged.Subscribe([&] { refreshed = true; });
    helper->UpdateLocalizations();
    while (!refreshed) {
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        time.Advance(0);
    }
    qunsetenv("CLIENT_TEXTS");
    EXPECT_EQ(ScriptLocalization::Cancel(), "No, not now");
}
