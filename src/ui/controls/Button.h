// Base of all buttons: handles touches and emits clicked(). The theme draws it. Taps.h explains which taps count.
#pragma once
#include "platform/Observable.h"
#include "ui/controls/Frame.h"

class Button : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(ButtonControl)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    // Sprite beside the text, or instead of it.
    Q_PROPERTY(QString icon READ icon WRITE setIcon NOTIFY iconChanged)
    Q_PROPERTY(Kind kind READ kind WRITE setKind NOTIFY kindChanged)
    // Looks disabled but still takes taps, so that it can explain why.
    Q_PROPERTY(bool dimmed READ dimmed WRITE setDimmed NOTIFY dimmedChanged)
    // While waiting for a reply: shows a spinner and takes no taps.
    Q_PROPERTY(bool loading READ loading WRITE setLoading NOTIFY loadingChanged)
    // Prefix of the frame's name; the kind is the rest: "button-" + "gold".
    Q_PROPERTY(QString shape READ shape WRITE setShape NOTIFY shapeChanged)
    Q_PROPERTY(bool pressed READ pressed NOTIFY pressedChanged)
    Q_PROPERTY(Sound sound READ sound WRITE setSound NOTIFY soundChanged)
    // A click also vibrates, unless the player has turned that off.
    Q_PROPERTY(bool haptics READ haptics WRITE setHaptics NOTIFY hapticsChanged)
    // What a tap pays with, uses up or settles for good; empty for nothing (Taps.h).
    Q_PROPERTY(QString spends READ spends WRITE setSpends)
    // The price below the text, as players see it: one that has just risen isn't paid.
    Q_PROPERTY(QString cost READ cost WRITE setCost)

  public:
    // Gold: the main action. Green: go ahead, collect. Red: attack, refuse, destroy. Blue: explain, save time. Purple:
    // play a video for a reward. Plain: everything else. ControlSheet.qml shows them.
    enum Kind { Gold, Green, Red, Blue, Purple, Plain };
    Q_ENUM(Kind)
    // Tap plays when the finger comes down, the others on the click.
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

    // true while the player holds any button down; guide arrows stay away meanwhile.
    static inline Observable<bool> IsAnyHeld{false};

    explicit Button(QQuickItem *parent = nullptr) : Frame(parent) {
        setSolid(true);
        Dress();
    }
    ~Button() override;

    const QString &text() const { return text_; }
    void setText(const QString &text) { Set(text_, text, &Button::textChanged); }
    const QString &icon() const { return icon_; }
    void setIcon(const QString &icon) { Set(icon_, icon, &Button::iconChanged); }
    Kind kind() const { return kind_; }
    void setKind(Kind kind) {
        Set(kind_, kind, &Button::kindChanged);
        Dress();
    }
    bool dimmed() const { return dimmed_; }
    void setDimmed(bool dimmed) {
        Set(dimmed_, dimmed, &Button::dimmedChanged);
        Dress();
    }
    bool loading() const { return loading_; }
    void setLoading(bool loading) { Set(loading_, loading, &Button::loadingChanged); }
    const QString &shape() const { return shape_; }
    void setShape(const QString &shape) {
        Set(shape_, shape, &Button::shapeChanged);
        Dress();
    }
    bool pressed() const { return pressed_; }
    Sound sound() const { return sound_; }
    void setSound(Sound sound) { Set(sound_, sound, &Button::soundChanged); }
    bool haptics() const { return haptics_; }
    void setHaptics(bool haptics) { Set(haptics_, haptics, &Button::hapticsChanged); }
    const QString &spends() const { return spends_; }
    void setSpends(const QString &spends) {
        spends_ = spends;
        polish();
    }
    const QString &cost() const { return cost_; }
    void setCost(const QString &cost) {
        cost_ = cost;
        polish();
    }
    // Call it when the button has moved by itself: for a moment, a tap there is meant for what was there before.
    void OnMoved() { changed_ = FrameLoop::Now(); }

    // Sets what a tap does, and what it does while the button is dimmed, which is to explain why. Replaces both
    // previous actions; either may be empty. (clicked() is for observers: looks, metrics, the tutorial.)
    void SetButtonActions(std::function<void()> enabled, std::function<void()> dimmed = {});

    virtual void Click(); // same as a tap

    // Small buttons also take touches around their edges, since a finger needs room.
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
    void updatePolish() override;

    // Without an effect, as for a portrait that only shows somebody, it doesn't give way to the finger.
    virtual bool HasEffect() const;

    // Also schedules updatePolish(), which notes when players can see a change.
    template<class Value, class Owner> void Set(Value &field, const Value &value, void (Owner::*changed)()) {
        Frame::Set(field, value, changed);
        polish();
    }

  private:
    void setPressed(bool pressed);
    std::size_t Look() const; // identifies what players see of it, except for numbers
    double Price() const;     // 0 if it has none
    bool IsMeant() const;     // by the latest touch
    // true if several quick taps at one place pay only once
    bool CountsOnce() const { return !spends_.isEmpty() && kind_ != Green; }
    // Selects the frame for the kind and state, unless another one was set.
    void Dress();

    QString text_;
    QString icon_;
    QString shape_ = "button-";
    QString dress_;
    QString spends_;
    QString cost_;
    std::size_t offer_ = 0; // identifies what a tap does, as far as players see it
    double price_ = 0;
    double changed_ = 0; // when these last changed, by FrameLoop::Now()
    Kind kind_ = Gold;
    bool dimmed_ = false;
    bool loading_ = false;
    bool pressed_ = false;
    Sound sound_ = Tap;
    bool haptics_ = false;
    std::function<void()> action_, dimmedAction_;
    class QPropertyAnimation *pinch_ = nullptr;
};
