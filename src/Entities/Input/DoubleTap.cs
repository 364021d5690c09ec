using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Two taps in short order.</summary>
[Input(5)]
public sealed class DoubleTapComponent : IComponent;
