#include "client/platform/publisher/local/LocalSdk.h"

#include "client/platform/publisher/sdk/NativeLayer.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/objects/PerWorld.h"
#include "engine/objects/Time.h"

namespace {

using ErrorCode = ResultAPI::ErrorCode;

struct KnownOperation {
    void (*run)(LocalCall& call);
    ResultAPI::Code cancelCode;
};

/// By "class.method".
OrderedMap<std::string, KnownOperation>& KnownOperations() {
    static OrderedMap<std::string, KnownOperation> operations;
    return operations;
}

struct LaterAnswer {
    std::string text;
    int32_t frameOfCall;
    double dueTime;

    bool IsDue() const { return Time::Frame() > frameOfCall && Time::Real() >= dueTime; }
};

struct Run {
    std::vector<LaterAnswer> answers;
    OrderedMap<std::string, std::vector<SdkFault>> faults;  // by operation
    bool hasReadFaults = false;
};
PerWorld<Run> run;

std::string FileOf(std::string_view service) {
    return Application::DataFolder("publisher") + "/" + std::string(service) + ".json";
}

JsonTree AllKept(std::string_view service) { return JsonTree::Parse(Files::ReadText(FileOf(service)).value_or("")); }

/// For people who run the program.
void InjectFaultsOfFile() {
    const JsonTree all = AllKept("faults");
    for (const auto& [operation, faults] : all.Members()) {
        if (!KnownOperations().Contains(operation)) Log::Warning("faults.json: no operation " + operation);
        for (const JsonTree& fault : faults.Items()) run->faults[operation].push_back(ReadFields<SdkFault>(fault));
    }
}

SdkFault TakeFault(std::string_view operation) {
    if (!std::exchange(run->hasReadFaults, true) && !Application::DataFolder().empty()) InjectFaultsOfFile();
    std::vector<SdkFault>* const faults = run->faults.Find(operation);
    if (!faults || faults->empty()) return {};
    const SdkFault fault = faults->front();
    if (--faults->front().times <= 0) faults->erase(faults->begin());
    return fault;
}

}  // namespace

class LocalNativeLayer : public NativeLayer {
public:
    std::string callNative(std::string_view text) override {
        LocalCall call(JsonTree::Parse(text));
        const std::string operation = call["class"].AsText() + "." + call["method"].AsText();
        call._fault = TakeFault(operation);
        Begin(call, KnownOperations().Find(operation));
        if (!call._isAnswered && !call["handler"].IsNull()) call.Answer();
        SendAnswers(call);
        return call._returned.ToString();
    }

    std::vector<std::string> TakeAnswers() override {
        std::vector<std::string> due;
        for (LaterAnswer& answer : run->answers) {
            if (answer.IsDue()) due.push_back(std::move(answer.text));
        }
        std::erase_if(run->answers, [](const LaterAnswer& answer) { return answer.IsDue(); });
        return due;
    }

    static void GoOn(LocalCall call, void (*goOn)(LocalCall& call)) {
        call._answers.clear();
        call._isAnswered = false;
        goOn ? Perform(call, goOn) : Cancel(call);
        if (!call._isAnswered && !call["handler"].IsNull()) call.Answer();
        SendAnswers(call);
    }

private:
    static void Begin(LocalCall& call, const KnownOperation* operation) {
        if (!operation) return call.Fail(ErrorCode::NOT_SUPPORTED, ResultAPI::Code::CommonNotSupported);
        call._cancelCode = operation->cancelCode;
        if (call._fault.isCancelled) return Cancel(call);
        if (call._fault.errorCode != ErrorCode::SUCCESS) return call.Fail(call._fault.errorCode, call._fault.code);
        if (operation->run) Perform(call, operation->run);
    }

    static void Perform(LocalCall& call, void (*operation)(LocalCall& call)) {
        try {
            operation(call);
        } catch (const FileError& error) {
            Log::Warning(error.what());
            call._answers.clear();
            call.Fail(ErrorCode::UNKNOWN, ResultAPI::Code::CommonUnknown);
        }
    }

    static void Cancel(LocalCall& call) { call.Fail(ErrorCode::CANCELED, call._cancelCode); }

    static void SendAnswers(const LocalCall& call) {
        for (const JsonTree& answer : call._answers) {
            const LaterAnswer later{answer.ToString(), Time::Frame(), Time::Real() + call._fault.delay};
            run->answers.insert(run->answers.end(), call._fault.answersTwice ? 2 : 1, later);
        }
    }
};

std::function<void(bool isYes)> LocalCall::WhenAgreed(void (*goOn)(LocalCall& call)) {
    LeaveUnanswered();
    return [call = *this, goOn](bool isYes) { LocalNativeLayer::GoOn(call, isYes ? goOn : nullptr); };
}

std::function<void(bool)> LocalCall::WhenClosed(void (*goOn)(LocalCall& call)) {
    return [close = WhenAgreed(goOn)](bool) { close(true); };
}

NativeLayer& NativeLayer::Real() {
    static LocalNativeLayer layer;
    return layer;
}

void LocalSdk::Inject(std::string_view operation, SdkFault fault) {
    if (!KnownOperations().Contains(operation)) throw std::invalid_argument("no operation " + std::string(operation));
    run->faults[operation].push_back(fault);
}

JsonTree LocalSdk::Kept(std::string_view service, std::string_view key) { return AllKept(service)[key]; }

void LocalSdk::Keep(std::string_view service, std::string_view key, JsonTree value) {
    JsonTree all = AllKept(service);
    if (all[key] != value) Files::Write(FileOf(service), all.Set(key, std::move(value)).ToString());
}

void LocalCall::Answer(Keys keys, const ResultAPI& result) {
    JsonTree answer = JsonTree::Object({{"class", _call["class"]}, {"method", _call["method"]}});
    for (const char* id : {"handler", "uniqueKey"}) {
        if (_call.Has(id)) answer.Set(id, _call[id]);
    }
    answer.Set("resultAPI", result.toJson());
    for (const auto& [key, value] : keys) answer.Set(key, value);
    _answers.push_back(std::move(answer));
    _isAnswered = true;
}

void LocalCall::Fail(ErrorCode errorCode, ResultAPI::Code code, Keys keys) {
    const ResultAPI result{errorCode, code, "FAILED", "FAILED"};
    Return({{"resultAPI", result.toJson()}});
    Answer(keys, result);
}

LocalService::LocalService(std::string_view className, std::span<const Operation> operations,
                           ResultAPI::Code cancelCode) {
    for (const Operation& operation : operations)
        KnownOperations()[std::string(className) + "." + std::string(operation.method)] = {operation.run, cancelCode};
}
