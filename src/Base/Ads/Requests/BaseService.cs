/*
 * Works through a queue in which only the front request is active. Update first takes a waiting
 * answer, then drops cancelled requests from the front, and then either sends the front request or
 * looks after it. A look that finds a result puts an answer into the ring buffer, and the next
 * working call of Update hands it to Take. Take removes the request and then calls back, queues it
 * again or lets it go.
 */
using MAVRO.Base.Collections;

namespace MAVRO.Base.Ads.Requests;

/// <summary>Carries out requests one after another. It looks after the present one twice a second, until it is done, late or cancelled.</summary>
public abstract class BaseService<TRequest, TResponse> where TRequest : BaseServiceRequest<TResponse> where TResponse : BaseServiceResponse, new()
{
    private const double SecondsBetweenLooks = 0.5;

    private readonly Queue<TRequest> _requests = [];
    private readonly ConcurrentRingBuffer<TResponse> _responses = new(2);
    private int _lastId;
    private bool _isSkipping, _isStarted;
    private double _nextLook;

    private static double Now => Stage.Current.Clock.UnscaledTime;

    public void EnqueueRequest(TRequest request)
    {
        // Ids count up from 1 within this service, and Take matches answers to requests by them.
        request.Id = ++_lastId;
        _requests.Enqueue(request);
    }

    /// <summary>Called once a frame; works in every second one.</summary>
    public virtual void Update()
    {
        // Flipped before the test, so the very first call works: in spite of the name, true lets
        // the call through.
        _isSkipping = !_isSkipping;
        if (!_isSkipping) return;
        // Taken before the front request is read, so the next one can be sent in the same call.
        if (_responses.TryDequeue(out var response)) Take(response);
        while (_requests.TryPeek(out var stale) && stale.Status == RequestStatus.Inactive && stale.CheckCancel()) _requests.Dequeue(); // whoever still waits has waited long enough
        if (!_requests.TryPeek(out var request)) return;
        if (request.Status == RequestStatus.Inactive) Send(request);
        else if (Now >= _nextLook) LookAfter(request);
    }

    protected virtual TResponse GenerateNewResponse(ResponseStatus status, int id) => new() { Status = status, Id = id };
    protected abstract void OnStartRequest(TRequest request);
    protected abstract bool IsRequestCompleted(TRequest request);

    protected void EnqueueResponse(TResponse response)
    {
        // Update takes one answer out before LookAfter can add one, so the limit concerns
        // subclasses that enqueue answers of their own.
        if (_responses.Count == _responses.Capacity)
            throw new ConcurrentRingBufferException($"{GetType().Name} queue is at capacity and can not handle any more enqueues. This should not happen!");
        _responses.Enqueue(response);
    }

    /// <summary>
    /// Resets the state left by the request before; a next look of 0 makes the first one due at the
    /// next working call.
    /// </summary>
    private void Send(TRequest request)
    {
        request.OnSent();
        (_isStarted, _nextLook) = (false, 0);
    }

    private void LookAfter(TRequest request)
    {
        // A look at 10.0 seconds puts the next at 10.5.
        _nextLook = Now + SecondsBetweenLooks;
        if (FindStatus(request) is not { } status) return;
        // No further look until Send resets this, so one attempt gives one answer.
        _nextLook = double.MaxValue;
        EnqueueResponse(GenerateNewResponse(status, request.Id));
    }

    /// <summary>None: it still takes a while. A service that fails is as good as one that is late: whoever asked gets an answer.</summary>
    private ResponseStatus? FindStatus(TRequest request)
    {
        try
        {
            // The first look starts the work and checks at once whether it is done, so an advert
            // that is already there needs no half second more. Cancelling and lateness count from
            // the second look on, and both go before success.
            if (!_isStarted)
            {
                _isStarted = true;
                OnStartRequest(request);
            }
            else if (request.CheckCancel())
            {
                return ResponseStatus.Cancel;
            }
            else if (request.ElapsedSeconds > request.Timeout)
            {
                return ResponseStatus.Timeout;
            }
            return IsRequestCompleted(request) ? ResponseStatus.Success : null;
        }
        catch (Exception e)
        {
            AdManager.Instance.Logger.Exception(e);
            return ResponseStatus.Timeout;
        }
    }

    private void Take(TResponse response)
    {
        // An answer that doesn't belong to the front request is dropped.
        if (!_requests.TryPeek(out var request) || request.Id != response.Id) return;
        _requests.Dequeue();
        // A cancelled request ends without a callback, even if its answer was a success.
        if (response.Status == ResponseStatus.Cancel || request.CheckCancel()) return;
        try
        {
            // The request has left the queue by now, so a callback that throws is logged and
            // doesn't hold up the others.
            if (response.Status == ResponseStatus.Success || !request.CanRetry)
            {
                request.OnResponse(response);
                return;
            }
            request.Retry();
            // A retry goes to the back: with A and B waiting, a failed A comes after B.
            _requests.Enqueue(request);
        }
        catch (Exception e)
        {
            AdManager.Instance.Logger.ErrorFormat("Exception in BaseService.Update function {0}, {1}", e.Message, e.StackTrace);
        }
    }
}
