// MD5 hash of any object that QDataStream can write.
#pragma once
#include <QCryptographicHash>
#include <QDataStream>
#include <QIODevice>
#include <stdexcept>

namespace MD5HashGenerator {

inline QString ComputeHash(const QByteArray &objectAsBytes) {
    return QString::fromLatin1(QCryptographicHash::hash(objectAsBytes, QCryptographicHash::Md5).toHex().toUpper());
}

template<class T> QString GenerateKey(const T *sourceObject) {
    if (!sourceObject) throw std::invalid_argument("Null as parameter is not allowed");
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    stream << *sourceObject;
    return ComputeHash(bytes);
}

} // namespace MD5HashGenerator
