/*
 * Carries an error to the dispatcher's thread and throws it there, sparing the thread that failed.
 */
#include "client/DOduradira/Tasks/Loggers.h"

#include "client/DOduradira/Tasks/IThreadDispatcher.h"
#include "client/DOduradira/Tasks/TaskErrors.h"

void EngineLogger::Log(std::exception_ptr error) {
    if (!IsError<NotLoggedException>(error)) _dispatcher->BeginInvoke([error] { std::rethrow_exception(error); });
}
