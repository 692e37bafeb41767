namespace Plinder; internal static class Here;
