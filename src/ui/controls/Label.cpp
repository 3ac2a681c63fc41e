#include "ui/controls/Label.h"
#include "core/utils/Text.h"
#include "localization/Typography.h"
#include "ui/theme/Theme.h"
#include <QMouseEvent>
#include <QRegularExpression>
#include <QWindow>

Label::Label(QQuickItem *parent) : QQuickText(parent) {
    // Otherwise each of these calls lays out the text, the first one in a font that the game doesn't use.
    QQuickItem::classBegin();
    setTextFormat(PlainText);
    setHAlign(AlignLeft); // even for right-to-left scripts, so that it stays next to what it belongs to
    setFont(Theme::TextFont());
    QQuickText::setColor(Theme::ink);
    QQuickItem::componentComplete();
}

static void Draw(Label &label) {
    // In markup, Qt treats these characters like a normal space, unless they are written as "&nbsp;". The narrow one
    // separates the thousands of French numbers.
    static const QRegularExpression nbsp("<[^<>]*>(*SKIP)(*FAIL)|[\\xA0\\x{202F}]");
    QString text = Localization::Typeset(label.text(), label.markup());
    if (label.markup()) text.replace(nbsp, "&nbsp;");
    label.QQuickText::setText(text);
}

void Label::setText(const QString &text) {
    constexpr qsizetype longest = 5000;
    QString shown = Utils::WithoutIdleIsolation(text.size() > longest ? text.left(longest) + u'…' : text);
    Theme::loadFontsFor(shown);
    const QString before = std::exchange(text_, std::move(shown));
    Draw(*this);
    if (text_ != before) emit wordsChanged();
}

void Label::setTone(Tone tone) {
    static const QColor colours[] = {Theme::ink,     Theme::softInk,    Theme::ready,
                                     Theme::missing, Theme::light,      Theme::softLight,
                                     Theme::gold,    Theme::lightReady, Theme::lightMissing};
    // While the label is created its properties come in any order.
    if (isComponentComplete() || !coloured_) QQuickText::setColor(colours[tone]);
    if (tone == tone_) return;
    tone_ = tone;
    emit toneChanged();
}

void Label::setColor(const QColor &color) {
    coloured_ = true;
    QQuickText::setColor(color);
}

void Label::setEdged(bool edged) {
    if (edged == this->edged()) return;
    setStyle(edged ? Outline : Normal);
    setStyleColor(QColor(Theme::edge.rgb())); // opaque
    emit edgedChanged();
}

void Label::setMarkup(bool markup) {
    if (markup == this->markup()) return;
    setTextFormat(markup ? StyledText : PlainText);
    Draw(*this);
    emit markupChanged();
}

void Label::setOpensLinks(bool opens) {
    if (opens == opensLinks_) return;
    opensLinks_ = opens;
    if (opens)
        connect(this, &QQuickText::linkActivated, this, [](const QString &link) { linkTapped(link); });
    else
        disconnect(this, &QQuickText::linkActivated, this, nullptr);
    emit opensLinksChanged();
}

// A list passes a short tap on late. Only the global position of its end is right then, but the text looks for the link
// at the local one.
void Label::mouseReleaseEvent(QMouseEvent *event) {
    const QPointF place = event->globalPosition();
    QMouseEvent end(event->type(), mapFromGlobal(place), event->scenePosition(), place, event->button(),
                    event->buttons(), event->modifiers());
    QQuickText::mouseReleaseEvent(&end);
    event->setAccepted(end.isAccepted());
}

// As in Control: hidden texts needn't be drawn.
QSGNode *Label::updatePaintNode(QSGNode *old, UpdatePaintNodeData *data) {
    return isVisible() ? QQuickText::updatePaintNode(old, data) : old;
}

void Label::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemVisibleHasChanged && data.boolValue) update();
    QQuickText::itemChange(change, data);
}

QString Label::Marked(const QString &text) {
    static const QRegularExpression mark("<(/?[biu]|br|/link|/color|link=[^<>\"]+|color=#?\\w+)>");
    QString markup;
    qsizetype read = 0;
    const auto take = [&](qsizetype end) {
        markup += text.mid(read, end - read).toHtmlEscaped().replace('\n', "<br>");
    };
    for (auto marks = mark.globalMatch(text); marks.hasNext();) {
        const QRegularExpressionMatch found = marks.next();
        take(found.capturedStart());
        read = found.capturedEnd();
        const QString tag = found.captured(1), value = tag.section('=', 1);
        markup += tag.startsWith("link=")    ? "<a href=\"" + value + "\">"
                  : tag.startsWith("color=") ? "<font color=\"" + value + "\">"
                  : tag == "/link"           ? "</a>"
                  : tag == "/color"          ? "</font>"
                                             : found.captured();
    }
    take(text.size());
    return markup;
}

QString Label::Marked(const QString &text, const std::vector<Words> &words) {
    QString markup = Marked(text);
    for (qsizetype at = 0; at < markup.size(); ++at) {
        const auto found = std::find_if(words.begin(), words.end(), [&](const Words &one) {
            return !one.placeholder.isEmpty() && QStringView(markup).sliced(at).startsWith(one.placeholder);
        });
        if (found == words.end()) continue;
        QString filling = found->text.toHtmlEscaped().replace('\n', "<br>");
        const QStringView before = QStringView(markup).first(at);
        if (before.lastIndexOf(u'<') <= before.lastIndexOf(u'>')) filling = Utils::Isolated(filling); // not in a link
        if (!found->mark.isEmpty())
            filling = Marked("<" + found->mark + ">") + filling + Marked("</" + found->mark.section('=', 0, 0) + ">");
        markup.replace(at, found->placeholder.size(), filling);
        at += filling.size() - 1;
    }
    return Utils::WithoutIdleIsolation(markup);
}

#include "moc_Label.cpp"
