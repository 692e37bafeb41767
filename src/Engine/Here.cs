namespace Plinder.Engine; internal static class Here;
