using System.Collections;

namespace MAVRO.Base.Promises;

/// <summary>Lets a routine wait until promises are settled: <c>while (wait.MoveNext()) yield return Wait.NextFrame;</c></summary>
public sealed class WaitForPromise(params IPromise[] promises) : IEnumerator
{
    public object? Current => null;

    public bool MoveNext() => Array.Exists(promises, promise => promise.Pending);
    public void Reset() { }
}
