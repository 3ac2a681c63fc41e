#include "account/AccountsFile.h"
#include "TestMain.h"
#include "core/ServerClock.h"
#include "core/utils/Cipher.h"
#include "platform/Files.h"
#include <QDir>

using namespace std::chrono;

namespace {

class Accounts : public GameTest, protected AccountsFile {
  protected:
    Accounts() { time.SetZone(2h); }

    static UserCredentials Account(const char *name, const char *id) {
        UserCredentials account;
        account.username = name;
        account.id = id;
        account.avatarID = 3;
        return account;
    }
    static QStringList Saved() {
        QStringList accounts;
        for (const UserCredentials &account : LoadAccounts()) accounts += account.username + " " + account.id;
        return accounts;
    }
    const QString path = Files::InDataFolder("ac.bin");
};

TEST_F(Accounts, TheLastRefreshedComesLast) {
    EXPECT_EQ(Saved(), QStringList());
    EXPECT_FALSE(QFile::exists(path));
    AddAccount(Account("Ann", "1"));
    AddAccount(Account("Bo", "2"));
    AddAccount(Account("Ann", "1"));
    EXPECT_EQ(Saved(), QStringList({"Bo 2", "Ann 1"}));
    RefreshAccount(Account("Cy", "3"));
    EXPECT_EQ(Saved(), QStringList({"Bo 2", "Ann 1", "Cy 3"}));
    RefreshAccount(Account("Bo", "7")); // another account with the same name
    EXPECT_EQ(Saved(), QStringList({"Bo 2", "Ann 1", "Cy 3", "Bo 7"}));
}

TEST_F(Accounts, TheLastRemovedTakesTheFileAlong) {
    AddAccount(Account("Ann", "1"));
    RemoveAccount(Account("Ann", "2"));
    EXPECT_EQ(Saved(), QStringList("Ann 1"));
    RemoveAccount(Account("", "1"));
    EXPECT_FALSE(QFile::exists(path));
}

TEST_F(Accounts, FileHoldsTheListWithoutPasswords) {
    AddAccount(Account("Ann", "1"));
    Game::m_TimeOffset = 1min;
    RefreshAccount(Account("Ann", "1"));
    Game::m_TimeOffset = {};
    EXPECT_EQ(LoadAccounts().at(0).lastLogin, DateTime(sys_days(2024y / 3 / 5)) + 2h + 1min);
    EXPECT_EQ(Utils::Decrypt(QString::fromUtf8(Utils::DecompressData(Files::Read(path).value()))),
              R"([{"username":"Ann","id":"1","email":null,"password":null,"avatarID":3,"allianceAcronym":null,)"
              R"("kingdomID":0,"lastLogin":"2024-03-05T02:01:00+02:00"}])");
}

TEST_F(Accounts, DamagedFileStartsAnew) {
    Files::Write(path, "damaged");
    EXPECT_EQ(Saved(), QStringList());
    AddAccount(Account("Ann", "1"));
    EXPECT_EQ(Saved(), QStringList("Ann 1"));
}

TEST_F(Accounts, UnreadableFileIsNotOverwritten) {
    QDir().mkpath(path); // a folder with the file's name: it exists but can't be read
    EXPECT_THROW(AddAccount(Account("Ann", "1")), std::runtime_error);
}

} // namespace
