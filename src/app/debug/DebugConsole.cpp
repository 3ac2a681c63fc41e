#include "app/debug/DebugConsole.h"
#include "core/DebugVariables.h"
#include "platform/Preferences.h"
#include "platform/SceneItems.h"
#include "platform/Scenes.h"
#include <QKeyEvent>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

DebugEntry::DebugEntry(const DebugActions::Variable &source, QObject *parent)
    : QObject(parent)
    , kind(std::holds_alternative<bool *>(source.value) ? Flag : Field)
    , label(source.label)
    , variable_(&source) {
    if (Preferences::Secret().Has(Key())) Assign(Preferences::Secret().GetText(Key()));
}

DebugEntry::DebugEntry(const DebugActions::Action &source, QObject *parent)
    : QObject(parent)
    , kind(Action)
    , label(source.label)
    , action(&source) {}

bool DebugEntry::IsOn() const { return kind == Flag && *std::get<bool *>(variable_->value); }

QString DebugEntry::Text() const {
    if (!variable_) return {};
    return std::visit([](auto *value) { return QVariant(*value).toString(); }, variable_->value);
}

void DebugEntry::Assign(const QString &text) {
    std::visit([&text](auto *value) { *value = QVariant(text).value<std::remove_pointer_t<decltype(value)>>(); },
               variable_->value);
}

void DebugEntry::SetText(const QString &text) {
    if (!variable_ || text == Text()) return;
    Assign(text);
    Preferences::Secret().Set(Key(), text);
    emit changed();
}

DebugConsole::DebugConsole(QQuickItem *parent) : Component(parent) {
    for (const DebugActions::Variable &variable : DebugActions::Variables()) {
        entries.append(new DebugEntry(variable, this));
        connect(entries.last(), &DebugEntry::changed, this, &DebugConsole::CountFrames);
    }
    for (const DebugActions::Action &action : DebugActions::Actions()) {
        entries.append(new DebugEntry(action, this));
        connect(entries.last(), &DebugEntry::chosen, this, [this, &action] { Run(action); });
    }
}

void DebugConsole::Attach() {
    QQmlComponent component(Scenes::Engine(), QUrl("qrc:/Client/App/DebugConsole.qml"));
    SceneItems::Make(component, *Scenes::Stage(), [](QQuickItem &console) {
        console.setSize(Scenes::Stage()->size());
        console.setZ(2); // in front of later scenes
    });
}

DebugEntry *DebugConsole::Find(const QString &label) const {
    const auto found =
        std::find_if(entries.begin(), entries.end(), [&](DebugEntry *entry) { return entry->label == label; });
    return found == entries.end() ? nullptr : *found;
}

void DebugConsole::Awake() {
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

void DebugConsole::Run(const DebugActions::Action &action) {
    if (action.question) {
        asked = &action;
        question = action.question;
        emit questionChanged();
    } else {
        _panel->setVisible(false);
        action.run();
    }
}

void DebugConsole::answer(bool yes) {
    question.clear();
    emit questionChanged();
    _panel->setVisible(false);
    if (yes) asked->run();
}

void DebugConsole::CountFrames() {
    disconnect(window(), &QQuickWindow::frameSwapped, this, nullptr);
    counter.Stop();
    framesPerSecond = -1;
    emit framesCounted();
    if (!DebugVariables::FrameMonitorEnabled) return;
    connect(window(), &QQuickWindow::frameSwapped, this, [this] { ++frames; });
    counter = FrameLoop::Ticker(1, [this] {
        framesPerSecond = std::exchange(frames, 0);
        emit framesCounted();
    });
}

#include "moc_DebugConsole.cpp"
