// An empty window: the minimum that any Qt Quick program needs to start.
#include <QGuiApplication>
#include <QQuickWindow>

int main(int argc, char **argv) {
    QGuiApplication application(argc, argv);
    QQuickWindow window;
    window.resize(450, 800);
    QObject::connect(&window, &QQuickWindow::frameSwapped, &application, &QCoreApplication::quit,
                     Qt::QueuedConnection);
    window.show();
    return application.exec();
}
