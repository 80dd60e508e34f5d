#pragma once

#include "connector/ObservableHandler.h"
#include "connector/QueueExecutor.h"

namespace vexmo::connector {

// Asks the server for what has changed.
template <IsRequest R>
class RequestObservableHandler : public ObservableHandler {
 public:
  using Answer = typename R::Answer;
  using RequestGenerator = Function<std::optional<R>(const ObservablePath&)>;
  using ResponseReceiver = Action<const ObservablePath&, const std::shared_ptr<Answer>&>;  // none: the request failed

  RequestObservableHandler(QueueExecutor& queueExecutor, ClientPushHandler& pushHandler, ObservablePath prefix,
                           RequestGenerator requestGenerator, ResponseReceiver responseReceiver,
                           std::optional<float> minimumNotifyInSec = {})
      : ObservableHandler(pushHandler, std::move(prefix), minimumNotifyInSec),
        _queueExecutor(queueExecutor),
        _requestGenerator(std::move(requestGenerator)),
        _responseReceiver(std::move(responseReceiver)) {
    NotfiyListeners.Add({this, &RequestObservableHandler::RequestNotify});
  }

 protected:
  virtual std::optional<R> GenerateRequest(const ObservablePath& path) { return _requestGenerator(path); }
  virtual void ReceiveResponse(const ObservablePath& path, const std::shared_ptr<Answer>& response) {
    _responseReceiver(path, response);
  }

 private:
  void RequestNotify(const ObservablePath& path) {
    if (!path.IsRequestSupported) return;
    const std::optional<R> request = GenerateRequest(path);
    if (!request) return;
    _queueExecutor.QueueRequest(*request)
        .Catch(this, [this, path](const std::exception&) { Deliver(path, nullptr); })
        .Then(this, [this, path](const Answer& answer) { Deliver(path, std::make_shared<Answer>(answer)); })
        .OnSettled([](const std::exception_ptr&) {});
  }
  void Deliver(const ObservablePath& path, const std::shared_ptr<Answer>& response) {
    Guarded(fmt::format("An error occured when executing a request receiver ({})", R::Attribute.uri),
            [&] { ReceiveResponse(path, response); });
  }

  QueueExecutor& _queueExecutor;
  RequestGenerator _requestGenerator;
  ResponseReceiver _responseReceiver;
};

}  // namespace vexmo::connector
