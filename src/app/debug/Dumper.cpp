#include "app/debug/Dumper.h"
#include <QMetaProperty>

namespace K::Debug::Dumper {

namespace {

bool IsPlain(const QVariant &value) {
    return value.typeId() == QMetaType::Bool || value.typeId() == QMetaType::QString
           || value.metaType().flags() & QMetaType::IsEnumeration
           || (value.typeId() < QMetaType::QChar && value.isValid());
}

class DumpObject {
  public:
    explicit DumpObject(const Settings &settings) : settings_(settings) {}

    QString Render(const QVariant &value, int level, bool showType) const {
        auto *object = value.metaType().flags() & QMetaType::PointerToQObject ? value.value<QObject *>() : nullptr;
        if (!value.isValid() || value.isNull() || (value.metaType().flags() & QMetaType::PointerToQObject && !object))
            return "Null";
        QString type =
            showType && settings_.Verbose ? object ? object->metaObject()->className() : value.typeName() : "";
        if (IsPlain(value)) return (type.isEmpty() ? "" : "(" + type + ") ") + Plain(value);
        if (level >= settings_.MaxDepth) return type + " ...";

        QStringList lines;
        if (object) {
            for (int i = 0; i < object->metaObject()->propertyCount(); ++i) {
                const QMetaProperty property = object->metaObject()->property(i);
                const QVariant member = property.read(object);
                lines += (settings_.Verbose ? "(" + QString(property.typeName()) + ") " : "") + property.name() + " = "
                         + Inner(member, level) + ";";
            }
            return Block(type, "(", lines, ")", level);
        }
        if (value.canConvert<QVariantMap>()) {
            const QVariantMap map = value.toMap();
            for (auto entry = map.begin(); entry != map.end(); ++entry)
                lines += entry.key() + " : " + Inner(*entry, level) + ",";
            return Block(type, "{", lines, "}", level);
        }
        if (value.canConvert<QVariantList>()) {
            for (const QVariant &element : value.toList()) lines += Inner(element, level) + ",";
            return Block(type, "[", lines, "]", level);
        }
        QString text;
        QDebug(&text).noquote().nospace() << value;
        return text;
    }

  private:
    QString Inner(const QVariant &value, int level) const { return Render(value, level + 1, !IsPlain(value)); }

    static QString Plain(const QVariant &value) {
        if (value.typeId() == QMetaType::Bool) return value.toBool() ? "True" : "False";
        return value.typeId() == QMetaType::QString ? "\"" + value.toString() + "\"" : value.toString();
    }

    QString Block(const QString &type, const QString &open, const QStringList &lines, const QString &close,
                  int level) const {
        const QString end = "\r\n", margin(level * settings_.Indent, ' '), inner((level + 1) * settings_.Indent, ' ');
        QString text = type + " " + open + end;
        for (const QString &line : lines) text += inner + line + end;
        return text + margin + close;
    }

    Settings settings_;
};

} // namespace

QString Dump(const QVariant &value, const Settings &settings) { return DumpObject(settings).Render(value, 0, true); }

} // namespace K::Debug::Dumper
