// What the player taps. It follows the finger and tells when it was clicked; the theme draws it.
#pragma once
#include "platform/Observable.h"
#include "ui/controls/Frame.h"

class Button : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(ButtonControl)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    // The sprite beside the text, or in its place.
    Q_PROPERTY(QString icon READ icon WRITE setIcon NOTIFY iconChanged)
    Q_PROPERTY(Kind kind READ kind WRITE setKind NOTIFY kindChanged)
    // Looks disabled and can still be tapped, to be told why.
    Q_PROPERTY(bool dimmed READ dimmed WRITE setDimmed NOTIFY dimmedChanged)
    // Waits for a reply: shows so and takes no taps.
    Q_PROPERTY(bool loading READ loading WRITE setLoading NOTIFY loadingChanged)
    // The frames that it takes: their names begin so and end with the kind.
    Q_PROPERTY(QString shape READ shape WRITE setShape NOTIFY shapeChanged)
    Q_PROPERTY(bool pressed READ pressed NOTIFY pressedChanged)
    Q_PROPERTY(Sound sound READ sound WRITE setSound NOTIFY soundChanged)
    // Is felt too, where the player has not switched that off.
    Q_PROPERTY(bool haptics READ haptics WRITE setHaptics NOTIFY hapticsChanged)

  public:
    // Gold is the main thing to tap, Green goes ahead and collects, Red attacks, refuses or destroys, Blue explains and
    // saves time, Purple plays a video for a reward, Plain is all the rest. ControlSheet.qml shows them.
    enum Kind { Gold, Green, Red, Blue, Purple, Plain };
    Q_ENUM(Kind)
    // Tap is heard when the finger comes down, the others with the click.
    enum Sound {
        None,
        Tap,
        AttackMarch,
        BuildingPlacement,
        CompleteAction,
        Notification,
        Reward,
        TaskCompletion,
        Scouting,
        SkillPoint,
        Speedup,
        StartBuilding,
        StoreAccess,
        TroopTraining,
        Mail,
        GatherMarch,
        OngoingAttack
    };
    Q_ENUM(Sound)

    // Whether the player holds a button down right now: guides step aside meanwhile.
    static inline Observable<bool> IsAnyHeld{false};

    explicit Button(QQuickItem *parent = nullptr) : Frame(parent) {
        setSolid(true);
        Dress();
    }
    ~Button() override;

    const QString &text() const { return _text; }
    void setText(const QString &text) { Set(_text, text, &Button::textChanged); }
    const QString &icon() const { return _icon; }
    void setIcon(const QString &icon) { Set(_icon, icon, &Button::iconChanged); }
    Kind kind() const { return _kind; }
    void setKind(Kind kind) {
        Set(_kind, kind, &Button::kindChanged);
        Dress();
    }
    bool dimmed() const { return _dimmed; }
    void setDimmed(bool dimmed) {
        Set(_dimmed, dimmed, &Button::dimmedChanged);
        Dress();
    }
    bool loading() const { return _loading; }
    void setLoading(bool loading) { Set(_loading, loading, &Button::loadingChanged); }
    const QString &shape() const { return _shape; }
    void setShape(const QString &shape) {
        Set(_shape, shape, &Button::shapeChanged);
        Dress();
    }
    bool pressed() const { return _pressed; }
    Sound sound() const { return _sound; }
    void setSound(Sound sound) { Set(_sound, sound, &Button::soundChanged); }
    bool haptics() const { return _haptics; }
    void setHaptics(bool haptics) { Set(_haptics, haptics, &Button::hapticsChanged); }

    // What a tap does, and what it does while the button is dimmed, which is to say why. Replaces the actions set
    // before; either may be left out. (clicked() is for whoever watches: its looks, a metric, the tutorial.)
    void SetButtonActions(std::function<void()> enabled, std::function<void()> dimmed = {});

    virtual void Click(); // as a tap does

    // Whether taps so many seconds and logical pixels apart belong together: the second means what lay there at first.
    static bool AreQuick(double pause, const QPointF &way);

    // A finger needs room: a small button is hit around its edges too.
    bool contains(const QPointF &point) const override;

  signals:
    void clicked();
    void textChanged();
    void iconChanged();
    void kindChanged();
    void dimmedChanged();
    void loadingChanged();
    void shapeChanged();
    void pressedChanged();
    void soundChanged();
    void hapticsChanged();

  protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override { setPressed(false); }
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    void setPressed(bool pressed);
    // Takes the frame of the kind and state, unless it was given another.
    void Dress();

    QString _text;
    QString _icon;
    QString _shape = "button-";
    QString _dress;
    Kind _kind = Gold;
    bool _dimmed = false;
    bool _loading = false;
    bool _pressed = false;
    Sound _sound = Tap;
    bool _haptics = false;
    std::function<void()> _action, _dimmedAction;
    class QPropertyAnimation *_pinch = nullptr;
};
