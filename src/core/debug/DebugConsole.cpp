#include "core/debug/DebugConsole.h"
#include "core/DebugVariables.h"
#include "core/debug/DebugActions.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include <QKeyEvent>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

using namespace DebugActions;

static QString Key(const Variable &variable) { return QString("Debug: ") + variable.label; }

static void Assign(const Variable &variable, const QVariant &value) {
    std::visit([&value](auto *target) { *target = value.value<std::remove_pointer_t<decltype(target)>>(); },
               variable.value);
}

void DebugConsole::Attach() {
    QQmlComponent component(Scenes::Engine(), QUrl("qrc:/Client/Core/DebugConsole.qml"));
    auto *console = qobject_cast<QQuickItem *>(component.beginCreate(Scenes::Engine()->rootContext()));
    if (!console) qFatal("%s", qPrintable(component.errorString()));
    console->setParent(Scenes::Stage());
    console->setParentItem(Scenes::Stage());
    console->setSize(Scenes::Stage()->size());
    component.completeCreate();
    console->setZ(2); // above the scenes that follow
}

void DebugConsole::Awake() {
    for (const Variable &variable : Variables())
        if (Preferences::Plain().Has(Key(variable))) Assign(variable, Preferences::Plain().GetText(Key(variable)));
    window()->installEventFilter(this);
    CountFrames();
}

bool DebugConsole::eventFilter(QObject *, QEvent *event) {
    const bool opens =
        (event->type() == QEvent::KeyPress && static_cast<QKeyEvent *>(event)->key() == Qt::Key_F1)
        || (event->type() == QEvent::TouchUpdate && static_cast<QTouchEvent *>(event)->points().size() == 3
            && static_cast<QTouchEvent *>(event)->touchPointStates() & QEventPoint::Pressed);
    if (opens) _panel->setVisible(!_panel->isVisible());
    return opens;
}

void DebugConsole::run(int action) {
    const Action &chosen = Actions()[action];
    if (chosen.question) {
        asked = action;
        question = chosen.question;
        emit questionChanged();
    } else {
        _panel->setVisible(false);
        chosen.run();
    }
}

void DebugConsole::answer(bool yes) {
    question.clear();
    emit questionChanged();
    _panel->setVisible(false);
    if (yes) Actions()[asked].run();
}

QVariant DebugConsole::value(int variable) const {
    return std::visit([](auto *source) { return QVariant(*source); }, Variables()[variable].value);
}

void DebugConsole::setValue(int variable, const QVariant &value) {
    const Variable &changed = Variables()[variable];
    Assign(changed, value);
    Preferences::Plain().Set(Key(changed), value.toString());
    CountFrames();
}

void DebugConsole::CountFrames() {
    disconnect(window(), &QQuickWindow::frameSwapped, this, nullptr);
    counter.Stop();
    framesPerSecond = -1;
    emit framesCounted();
    if (!DebugVariables::FrameMonitorEnabled) return;
    connect(window(), &QQuickWindow::frameSwapped, this, [this] { ++frames; });
    counter = FrameLoop::Timer(1, [this] {
        framesPerSecond = std::exchange(frames, 0);
        emit framesCounted();
    });
}

QStringList DebugConsole::ActionNames() {
    QStringList names;
    for (const Action &action : Actions()) names.append(action.label);
    return names;
}

QStringList DebugConsole::VariableNames() {
    QStringList names;
    for (const Variable &variable : Variables()) names.append(variable.label);
    return names;
}

#include "moc_DebugConsole.cpp"
