// Registers our scene items with QML in the only version that our modules have. By default, Qt searches all properties
// of each class and its bases for further versions, for hundreds of classes at every start.
#pragma once
#include <QQuickItem>
#include <QtQml/qqml.h>
#include <concepts>

template<class T>
concept PlainItem = std::derived_from<T, QQuickItem> && std::default_initializable<T> && std::is_void_v<
    typename QQmlPrivate::QmlAttached<T>::Type>;

template<PlainItem Item> struct RegistrationOfOneVersion {
    static void registerTypeAndRevisions(const char *uri, int version, QList<int> *, const QMetaObject *) {
        const QMetaObject &type = Item::staticMetaObject;
        const QByteArrayView name = type.classInfo(type.indexOfClassInfo("QML.Element")).value();
        if (name == "anonymous")
            qmlRegisterAnonymousType<Item>(uri, version);
        else
            qmlRegisterType<Item>(uri, version, 0, name == "auto" ? type.className() : name.data());
    }
};

#if QT_VERSION < QT_VERSION_CHECK(6, 5, 0)
template<PlainItem Item> struct QmlTypeAndRevisionsRegistration<Item, Item, void, false, false, false>
    : RegistrationOfOneVersion<Item> {};
#else // the last argument is whether QML can create the type
template<PlainItem Item> struct QmlTypeAndRevisionsRegistration<Item, Item, void, false, false, false, false>
    : RegistrationOfOneVersion<Item> {};
template<PlainItem Item> struct QmlTypeAndRevisionsRegistration<Item, Item, void, false, false, false, true>
    : RegistrationOfOneVersion<Item> {};
#endif
