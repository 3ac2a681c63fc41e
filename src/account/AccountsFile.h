// The accounts used on this device, which the sign-in offers. The most recent one comes last. Every call rereads the
// file.
#pragma once
#include "platform/Json.h"
#include <vector>

class AccountsFile {
  public:
    struct UserCredentials {
        QString username, id, email;
        std::uint32_t avatarID = 0;
        QString allianceAcronym; // empty without an alliance
        std::uint32_t kingdomID = 0;
        DateTime lastLogin; // local time

        void Read(Node json);
        json::object ToJson() const;
    };

    static constexpr char ACCOUNTS_FILE[] = "ac.bin";

    // Returns an empty list if the file is missing or damaged. All calls throw if it cannot be read or written.
    static std::vector<UserCredentials> LoadAccounts();
    static void SaveAccountsList(const std::vector<UserCredentials> &userList);

    // Accounts match by name or id. Adding a listed account refreshes it; refreshing a missing one adds it.
    static void AddAccount(const UserCredentials &user);
    static void RefreshAccount(UserCredentials user);
    static void RemoveAccount(const UserCredentials &user);
};
