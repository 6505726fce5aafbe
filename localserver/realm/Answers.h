#pragma once

#include <functional>

#include "client/net/PacketEnum.h"
#include "localserver/realm/Account.h"
#include "localserver/realm/Requests.h"

/// `ANSWERS(MailInfo, ListMails);` makes a function the handler of a command:
/// `eStatus ListMails(Account& account, const ReqCommon& request, ResMailInfo& answer)`. Check, change, answer.
/// - The sender is who he says, and the account is up to date. The request may be of a derived record, and lies within
///   its limits.
/// - The part that all answers share fills itself from what has changed in the account.
/// - After any status but Success, and after a throw, nothing has changed, and only `answer.message` is sent.
/// - It runs once, even if the request comes again because its answer was lost.
#define ANSWERS(Packet, Function) \
    static const Handler kHandlerOf##Packet(std::integral_constant<PacketEnum, PacketEnum::Packet>{}, Function)

/// The refusal that names what is missing: `if (!account.Pay(asset, price)) return Lacks(asset, answer);`
eStatus Lacks(std::string_view assetId, ResBasic& answer);

/// An answer of any class. Each names the ranking, since the client takes a missing one for 0.
struct AnyAnswer {
    template <class Answer> struct Ranked : Answer {
        int32_t ranking = 0;
        FIELDS(Ranked, ranking);
    };

    template <class Answer> static AnyAnswer Of(Answer answer) {
        constexpr bool kHasCommon = std::is_base_of_v<ResUpdateBasic, Answer>;
        using Whole = std::conditional_t<kHasCommon, Answer, Ranked<Answer>>;
        const auto whole = std::make_shared<Whole>(Whole{std::move(answer)});
        AnyAnswer any{whole, &whole->ranking, [](const ResBasic& it) { return ToJson(static_cast<const Whole&>(it)); }};
        if constexpr (kHasCommon) any.common = whole.get();
        return any;
    }
    /// Says no more than this, and so fits every command.
    static AnyAnswer Bare(eStatus status, std::string message = {});

    std::shared_ptr<ResBasic> record;
    int32_t* ranking = nullptr;  // within the record
    std::string (*toJson)(const ResBasic&) = nullptr;
    ResUpdateBasic* common = nullptr;  // the same record, if it has that part
};

/// Writes into the common part how an account differs from what the client knows of it.
void TellChanges(const Account& known, const Account& account, ResUpdateBasic& answer);

/// What ANSWERS registers.
class Handler {
public:
    template <PacketEnum kPacket, std::derived_from<typename RecordsOf<kPacket>::Request> Request>
    Handler(std::integral_constant<PacketEnum, kPacket>,
            eStatus (*handle)(Account&, const Request&, typename RecordsOf<kPacket>::Answer&)) {
        Register(kPacket, [handle](Account& account, std::string_view body) {
            Request request;
            typename RecordsOf<kPacket>::Answer answer;
            const eStatus status = ReadRequest(body, request) ? handle(account, request, answer) : eStatus::BadRequest;
            answer.status = int32_t(status);
            return AnyAnswer::Of(std::move(answer));
        });
    }

    /// For those to which a bare success is the whole truth: see BareAnswers.cpp.
    Handler(std::initializer_list<PacketEnum> packets);

    /// One without a handler, or behind a door that is still closed to him, is refused as NotOpen, which the client
    /// shows as a toast.
    static AnyAnswer Run(PacketEnum packet, Account& account, std::string_view body);

private:
    static void Register(PacketEnum packet, std::function<AnyAnswer(Account&, std::string_view)> run);
};
