#pragma once

#include "engine/Component.h"
#include "engine/formats/JsonTree.h"
#include "engine/network/Http.h"

/// The log of the publisher's tools, which is silent until somebody turns it on.
struct OrlixLogger {
    static bool& isEnabled();

    static void Log(std::string_view message);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);
};

/// For developers: signs in to the publisher's sandbox over plain HTTP, without his SDK. The game never calls it.
/// After a failed transfer or an unreadable answer no handler is called.
class LoginSimulatorNetwork : public Component {
public:
    enum class Path { gameSignIn, gameSignInPlayer };

    struct BaseResponse {
        bool isSuccess() const { return resultCode == 0; }

        int32_t resultCode = -1;
        std::string resultMsg;
        std::vector<HttpHeader> headerDictionary;
        JsonTree bodyDictionary;
    };

    /// With a player's link to an identity provider. What an answer leaves out keeps its value.
    struct LinkResponse : BaseResponse {
        void ReadLink(const JsonTree& data);
        void debug() const;

        int32_t seq = -1, idpIndex = -1;
        int64_t playerId = -1;
        std::string idpUserId, idpId;
    };

    struct SignInResponse : LinkResponse {
        explicit SignInResponse(const BaseResponse& answer);
        void debug() const;

        std::string authorization;  // never log it
        int64_t did = -1;
        JsonTree dataDictionary;
    };

    /// Of several links the last one counts.
    struct SignInPlayerResponse : LinkResponse {
        explicit SignInPlayerResponse(const BaseResponse& answer);

        std::vector<JsonTree> dataDictionaryList;  // null for what is no object
    };

    using RequestCallback = Callback<const BaseResponse&>;
    using RequestSignInCallback = Callback<const SignInResponse&>;
    using RequestSignInPlayerCallback = Callback<const SignInPlayerResponse&>;

    /// That of the scene, or a new one.
    static Ref<LoginSimulatorNetwork> Instance();
    static int64_t createRandomDid();

    /// As a new device.
    void requestSignIn(std::string_view appId, std::string_view certificationKey, RequestSignInCallback handler);
    void requestSignInPlayer(std::string_view appId, int64_t playerId, std::string authorization,
                             RequestSignInPlayerCallback handler);
    Routine request(Path path, std::vector<HttpHeader> headers, JsonTree body, RequestCallback handler);

    std::string host;  // the sandbox's address, without a closing slash

    FIELDS(LoginSimulatorNetwork, host);
};
