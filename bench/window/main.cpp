// An empty window: what no start can do without.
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
