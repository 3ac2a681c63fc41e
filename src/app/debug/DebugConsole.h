// The debug console of development builds, in front of everything else. F1 or a touch with three fingers toggles it.
#pragma once
#include "app/debug/DebugActions.h"
#include "platform/Component.h"
#include <QQmlListProperty>

// One line of the console: a variable to change or an action to run.
class DebugEntry : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The console makes them")
    Q_PROPERTY(Kind kind MEMBER kind CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(bool isOn READ IsOn WRITE SetIsOn NOTIFY changed)
    Q_PROPERTY(QString text READ Text WRITE SetText NOTIFY changed)

  public:
    enum Kind { Flag, Field, Action };
    Q_ENUM(Kind)

    DebugEntry(const DebugActions::Variable &source, QObject *parent);
    DebugEntry(const DebugActions::Action &source, QObject *parent);

    bool IsOn() const;
    void SetIsOn(bool on) { SetText(on ? "true" : "false"); }
    QString Text() const;
    void SetText(const QString &text); // also saves it for the next start
    Q_INVOKABLE void run() { emit chosen(); }

    const Kind kind;
    const QString label;
    const DebugActions::Action *const action = nullptr;

  signals:
    void changed();
    void chosen();

  private:
    QString Key() const { return "Debug: " + label; }
    void Assign(const QString &text);
    const DebugActions::Variable *const variable_ = nullptr;
};

class DebugConsole : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _panel)
    Q_PROPERTY(QQmlListProperty<DebugEntry> entries READ Entries CONSTANT)
    Q_PROPERTY(QString question MEMBER question NOTIFY questionChanged)
    Q_PROPERTY(int framesPerSecond MEMBER framesPerSecond NOTIFY framesCounted) // -1 if they aren't counted

  public:
    explicit DebugConsole(QQuickItem *parent = nullptr);
    static void Attach(); // adds the console to the stage

    Q_INVOKABLE void answer(bool yes); // to the question
    DebugEntry *Find(const QString &label) const;

  signals:
    void questionChanged();
    void framesCounted();

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    QQmlListProperty<DebugEntry> Entries() { return {this, &entries}; }
    void Run(const DebugActions::Action &action);
    void CountFrames();

    QList<DebugEntry *> entries;
    QString question;
    const DebugActions::Action *asked = nullptr;
    int framesPerSecond = -1, frames = 0;
    FrameLoop::Ticker counter;
};
