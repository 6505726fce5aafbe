#pragma once

#include <cstdint>
#include <optional>
#include <vector>

struct Account;
struct NetDataCharacter;
struct Person;
enum class eProfileState;

/// What that player is to him.
eProfileState StateOf(const Account& account, int64_t uid);
/// Whose friend code that is, however it is typed; 0 for none. He may be gone.
int64_t UidOf(std::string_view friendCode);
/// By uid.
std::vector<int64_t> FriendsOf(const Account& account);

/// The dragon that this person lends him: the better they know each other, the less of its power it holds back.
std::optional<NetDataCharacter> HelperFor(const Account& account, const Person& person);
/// So many of them have lent him dragons for a fight that counts. Each does once a day, for which a friend is thanked.
void Borrow(Account& account, const std::vector<int64_t>& uids, size_t most);

/// Who leaves the game makes room among his friends, and nobody is to answer him any more.
void LeaveFriends(Account& account);

/// The inviter is thanked as soon as friends are open to the newcomer.
void ComeInvitedBy(Account& newcomer, int64_t inviter);
/// One more has come by this player's invitation, who is thanked by mail for some of them.
void CountInvited(Account& inviter);
