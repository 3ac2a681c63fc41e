#include "account/AccountsFile.h"
#include "core/ServerClock.h"
#include "core/utils/Cipher.h"
#include "core/utils/Extensions.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include <QDateTime>
#include <QFile>
#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

void AccountsFile::UserCredentials::Read(Node json) {
    const Fields fields(json);
    fields("username", username)("id", id)("email", email)("avatarID", avatarID)("allianceAcronym", allianceAcronym)(
        "kingdomID", kingdomID);
    const QDateTime time = QDateTime::fromString(ConvertJson::ToString(json["lastLogin"]), Qt::ISODateWithMs);
    if (time.isValid()) lastLogin = FrameLoop::ToLocal(DateTime(std::chrono::milliseconds(time.toMSecsSinceEpoch())));
}

json::object AccountsFile::UserCredentials::ToJson() const {
    const auto text = [](const QString &value) {
        return value.isEmpty() ? json::value() : json::value(value.toStdString());
    };
    const DateTime utc = FrameLoop::ToUtc(lastLogin);
    const auto offset = std::chrono::duration_cast<std::chrono::seconds>(lastLogin - utc).count();
    const QDateTime time =
        QDateTime::fromSecsSinceEpoch(Extensions::TotalSeconds(utc), Qt::OffsetFromUTC, static_cast<int>(offset));
    // The password stays empty: every copy of the game can read this file.
    return {{"username", text(username)}, {"id", text(id)},
            {"email", text(email)},       {"password", nullptr},
            {"avatarID", avatarID},       {"allianceAcronym", text(allianceAcronym)},
            {"kingdomID", kingdomID},     {"lastLogin", time.toString(Qt::ISODate).toStdString()}};
}

std::vector<AccountsFile::UserCredentials> AccountsFile::LoadAccounts() {
    const QString path = Files::InDataFolder(ACCOUNTS_FILE);
    if (!QFile::exists(path)) return {};
    const auto content = Files::Read(path);
    if (!content) throw std::runtime_error("The accounts file cannot be read.");
    std::vector<UserCredentials> accounts;
    try {
        const QString text = Utils::Decrypt(QString::fromUtf8(Utils::DecompressData(*content)));
        const JsonPtr list = ParseJson(text.toStdString());
        for (const json::value &account : Node(list).Elements()) accounts.emplace_back().Read(account);
    } catch (const std::exception &) {
        return {};
    }
    return accounts;
}

void AccountsFile::SaveAccountsList(const std::vector<UserCredentials> &userList) {
    const QString path = Files::InDataFolder(ACCOUNTS_FILE);
    if (userList.empty()) {
        Files::Remove(path);
        return;
    }
    json::array list;
    for (const UserCredentials &account : userList) list.push_back(account.ToJson());
    if (!Files::Write(path, Utils::CompressData(Utils::Encrypt(QString::fromStdString(ToText(list))))))
        throw std::runtime_error("The accounts file cannot be written.");
}

// The id also matches after the player has changed the name.
static bool IsKnown(const std::vector<AccountsFile::UserCredentials> &accounts,
                    const AccountsFile::UserCredentials &user) {
    return std::ranges::any_of(accounts, [&user](const auto &known) {
        return known.username == user.username || (!user.id.isEmpty() && known.id == user.id);
    });
}

void AccountsFile::AddAccount(const UserCredentials &user) {
    auto accounts = LoadAccounts();
    if (IsKnown(accounts, user)) {
        RefreshAccount(user);
        return;
    }
    accounts.push_back(user);
    SaveAccountsList(accounts);
}

void AccountsFile::RefreshAccount(UserCredentials user) {
    auto accounts = LoadAccounts();
    if (!IsKnown(accounts, user)) {
        AddAccount(user);
        return;
    }
    if (const auto old = std::ranges::find(accounts, user.id, &UserCredentials::id); old != accounts.end())
        accounts.erase(old);
    user.lastLogin = FrameLoop::LocalNow() + Game::m_TimeOffset;
    accounts.push_back(std::move(user));
    SaveAccountsList(accounts);
}

void AccountsFile::RemoveAccount(const UserCredentials &user) {
    auto accounts = LoadAccounts();
    const auto old = std::ranges::find(accounts, user.id, &UserCredentials::id);
    if (old == accounts.end()) return;
    accounts.erase(old);
    SaveAccountsList(accounts);
}
