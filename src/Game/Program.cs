namespace MAVRO;

public static class Program
{
    public static int Main(string[] arguments)
    {
        _ = arguments;
        return 0;
    }
}
