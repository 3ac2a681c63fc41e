// The console of a development build, over everything else. F1 or three fingers on the screen open and close it.
#pragma once
#include "platform/Component.h"

class DebugConsole : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _panel)
    Q_PROPERTY(QStringList actions READ ActionNames CONSTANT)
    Q_PROPERTY(QStringList variables READ VariableNames CONSTANT)
    Q_PROPERTY(QString question MEMBER question NOTIFY questionChanged)
    Q_PROPERTY(int framesPerSecond MEMBER framesPerSecond NOTIFY framesCounted) // -1 while nobody counts them

  public:
    static void Attach(); // to the stage

    Q_INVOKABLE void run(int action);
    Q_INVOKABLE void answer(bool yes); // to the question
    Q_INVOKABLE QVariant value(int variable) const;
    Q_INVOKABLE void setValue(int variable, const QVariant &value); // kept for the next start

  signals:
    void questionChanged();
    void framesCounted();

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    static QStringList ActionNames();
    static QStringList VariableNames();
    void CountFrames();

    QString question;
    int asked = -1;
    int framesPerSecond = -1, frames = 0;
    FrameLoop::Timer counter;
};
