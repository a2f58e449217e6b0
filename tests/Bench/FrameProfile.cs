/*
 * Books processor time and allocated bytes of the thread for each step of each frame. The
 * constructor joins a Note to every step from Input to Destructions; each Note books what has
 * passed since the last reading and makes its own reading the next start. Begin sets the frame
 * count to 0 and End stops the booking, and the reports read only the frames counted between them.
 * A caller that works between frames calls BeginFrame just before the next one, or its work is
 * booked to that frame's first step.
 */
using System.Runtime;
using System.Runtime.InteropServices;

namespace MAVRO.Bench;

/// <summary>What each step of a frame takes of this thread's processor time, and what it allocates. A busy machine changes neither much.</summary>
public sealed partial class FrameProfile
{
    /// <summary>
    /// Steps is right only while FrameStep counts up from 0 and ends with Destructions. Frames
    /// beyond MostFrames are not booked; the marathon's 10 * 3600 = 36,000 fit.
    /// </summary>
    private const int Steps = (int)FrameStep.Destructions + 1, MostFrames = 40_000;

    /// <summary>
    /// The number by which clock_gettime knows the clock depends on the system.
    /// </summary>
    private static readonly int _threadClock = OperatingSystem.IsMacOS() ? 16 : 3;

    /// <summary>
    /// One row a frame, laid end to end: step 2 of frame 3 is at 3 * Steps + 2. The arrays have
    /// their full size from the start, so booking a frame needs no memory that would spoil the
    /// count.
    /// </summary>
    private readonly double[] _times = new double[MostFrames * Steps];
    private readonly long[] _bytes = new long[MostFrames * Steps];
    private readonly double[] _compiling = new double[MostFrames];
    private double _time, _compiled;
    private long _allocated;
    /// <summary>
    /// Below 0 until Begin, which keeps Note from booking. The reports need Begin first, too:
    /// Enumerable.Range throws on a negative count.
    /// </summary>
    private int _frames = -1;
    private bool _isOver;

    public FrameProfile(Stage stage)
    {
        for (var step = FrameStep.Input; step <= FrameStep.Destructions; step++)
        {
            // A for loop has one variable for all its rounds. Without this copy every Note would
            // get the value that step has after the loop.
            var own = step;
            stage.Join(step, () => Note(own));
        }
    }

    public static double ThreadMilliseconds
    {
        get
        {
            _ = GetTime(_threadClock, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    public long AllocatedBytes => Enumerable.Range(0, _frames).Sum(BytesOf);
    public IEnumerable<int> AllocatingFrames => Enumerable.Range(0, _frames).Where(frame => BytesOf(frame) > 0);
    /// <summary>
    /// NaN while no frame is complete, since it divides 0 by 0.
    /// </summary>
    public double AllocatingShare => AllocatingFrames.Count() / (double)_frames;
    public int Frames => _frames;

    /// <summary>Milliseconds in which the runtime compiled methods that ran for the first time.</summary>
    public double Compiling => _compiling.Sum();

    private static double CompiledMilliseconds => JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;

    /// <summary>
    /// Old numbers stay in the arrays, but the reports stop at _frames, and each new frame
    /// overwrites its row.
    /// </summary>
    public void Begin()
    {
        (_frames, _isOver, _compiled) = (0, false, CompiledMilliseconds);
        BeginFrame();
    }

    public void End() => _isOver = true;

    /// <summary>What passed since the last frame was the bench's own.</summary>
    public void BeginFrame() => (_time, _allocated) = (ThreadMilliseconds, GC.GetAllocatedBytesForCurrentThread());

    /// <summary>Milliseconds of game and engine, without drawing.</summary>
    public double Work(double share) => At(Enumerable.Range(0, _frames).Select(WorkOf), share);

    /// <summary>The same for drawing. Without a graphics card the driver paints on this thread, too.</summary>
    public double Drawing(double share) => At(Enumerable.Range(0, _frames).Select(DrawingOf), share);

    /// <summary>
    /// Adds up each frame before sorting. Work(share) + Drawing(share) would be another number, as
    /// the two may come from different frames.
    /// </summary>
    public double Whole(double share) => At(Enumerable.Range(0, _frames).Select(frame => WorkOf(frame) + DrawingOf(frame)), share);

    public long BytesOf(int frame)
    {
        var sum = 0L;
        for (var step = 0; step < Steps; step++) sum += _bytes[frame * Steps + step];
        return sum;
    }

    /// <summary>Step by step, then the worst frames: for who looks for the cause.</summary>
    public void Print()
    {
        for (var step = 0; step < Steps; step++)
        {
            var times = Enumerable.Range(0, _frames).Select(frame => _times[frame * Steps + step]).ToArray();
            var bytes = Enumerable.Range(0, _frames).Select(frame => _bytes[frame * Steps + step]).ToArray();
            var time = FormattableString.Invariant($"median {At(times, 0.5),6:0.000}  99th {At(times, 0.99),6:0.000}  most {times.Max(),7:0.000} ms");
            var garbage = FormattableString.Invariant($"{bytes.Count(b => b > 0),5} frames allocate {bytes.Sum() / 1e3,8:0.0} kB");
            Console.Error.WriteLine($"{(FrameStep)step,-14} {time}; {garbage}");
        }
        foreach (var frame in Enumerable.Range(0, _frames).OrderByDescending(WorkOf).Take(25))
        {
            // Names only the steps that took more than 0.3 ms.
            var slow = Enumerable.Range(0, Steps).Where(step => _times[frame * Steps + step] > 0.3).Select(step => $"{(FrameStep)step} {_times[frame * Steps + step]:0.0}");
            Console.Error.WriteLine($"frame {frame}: {WorkOf(frame):0.0} ms, {_compiling[frame]:0.0} compiling, {BytesOf(frame)} bytes: {string.Join(", ", slow)}");
        }
    }

    private static double At(IEnumerable<double> all, double share)
    {
        var sorted = all.Order().ToArray();
        // Rounds down to a value that was measured: of 10,000 frames, a share of 0.99 takes index
        // 9898, and 1 takes the longest. With no frames the index fails.
        return sorted[(int)((sorted.Length - 1) * share)];
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private double DrawingOf(int frame) => _times[frame * Steps + (int)FrameStep.Drawing];

    private double WorkOf(int frame)
    {
        var sum = 0d;
        for (var step = 0; step < Steps; step++)
            if (step != (int)FrameStep.Drawing) sum += _times[frame * Steps + step];
        return sum;
    }

    private void Note(FrameStep step)
    {
        if (_frames < 0 || _isOver || _frames >= MostFrames) return;
        // Read before anything is stored, and kept as the next start, so what Note itself costs
        // goes to the step after it.
        var (time, allocated) = (ThreadMilliseconds, GC.GetAllocatedBytesForCurrentThread());
        var i = _frames * Steps + (int)step;
        (_times[i], _bytes[i]) = (time - _time, allocated - _allocated);
        (_time, _allocated) = (time, allocated);
        // Destructions closes the frame: only here is its compiling time booked and the row
        // counted, so a frame cut short by End stays out of the reports.
        if (step != FrameStep.Destructions) return;
        var compiled = CompiledMilliseconds;
        (_compiling[_frames], _compiled) = (compiled - _compiled, compiled);
        _frames++;
    }

    /// <summary>
    /// clock_gettime fills this in, so the order and the size of the two fields must match what it
    /// writes on a 64-bit system.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
