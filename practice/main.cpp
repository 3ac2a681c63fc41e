// The practice server as a program of its own, for a client in another process.
#include "practice/Certificate.h"
#include "practice/Server.h"
#include <QCommandLineParser>
#include <QCoreApplication>
#include <cstdio>

int main(int argc, char **argv) {
    QCoreApplication application(argc, argv);
    QCommandLineParser options;
    options.addOptions({{"answer", "Always answer this on a route.", "ROUTE=JSON"},
                        {"port", "The gate's port; 0 takes a free one.", "N", "3015"}});
    options.addHelpOption();
    options.process(application);
    try {
        practice::Server server;
        for (const QString &answer : options.values("answer"))
            if (!server.AnswerAlways(answer)) throw std::runtime_error("No answer: " + answer.toStdString());
        server.Listen(options.value("port").toInt());
        std::printf("port %d\ncertificate %s\n", server.gate.port, qPrintable(practice::CertificateFile()));
        std::fflush(stdout);
        return application.exec();
    } catch (const std::exception &error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
