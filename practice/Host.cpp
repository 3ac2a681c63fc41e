#include "practice/Host.h"
#include "core/GameSwitcher.h"
#include "net/protocol/SecureChannel.h"
#include "practice/Battlefield.h"
#include "practice/Certificate.h"
#include "practice/Server.h"
#include "practice/UntidyWorld.h"
#include <QCommandLineParser>

namespace practice {

QList<QCommandLineOption> HostOptions() {
    return {
        {"answer", "Let the practice server answer ROUTE with JSON.", "route=json"},
        {"new", "Begin as a new player, with the opening."},
        {"alone", "Play somebody who has never been in an alliance."},
        {"battle", "Begin in that stage of the alliances' battle: matchmaking, preparation, battle or claim.", "stage"},
        {"untidy", "Fill the world with long names, large amounts and many rewards, in that season (1 to 21).",
         "season"}};
}

std::function<void(const QString &, const QString &)> Host(const QCommandLineParser &options) {
    const auto server = std::make_shared<Server>();
    for (const QString &answer : options.values("answer"))
        if (!server->AnswerAlways(answer)) throw std::runtime_error("--answer needs ROUTE=JSON");
    if (options.isSet("alone")) server->world.LeaveAlliance();
    if (options.isSet("new")) server->world.BecomeNewPlayer();
    if (options.isSet("battle") && !BeginBattleStage(*server, options.value("battle").toStdString()))
        throw std::runtime_error("There is no stage " + options.value("battle").toStdString());
    if (options.isSet("untidy")) MakeUntidy(*server, options.value("untidy").toInt());
    if (options.isSet("step")) { // no port, so that several games can run
        server->ListenInMemory();
        server->ActivateNeighbours();
    } else {
        server->Listen();
    }
    SecureChannel::Trust(CertificateFile());
    GameSwitcherSettings::Instance().ActiveServer = "localhost";
    return
        [server](const QString &event, const QString &body) { server->Push(event.toStdString(), body.toStdString()); };
}

} // namespace practice
