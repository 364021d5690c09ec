/*
 * Checks that each config entity with both a merge config and an id has a burst whose pooled
 * object carries a VFXView, and that tree_1 and wax_1 have different burst paths.
 */
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

public sealed class MergeBurstTests : IDisposable
{
    private readonly ViewWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhateverMergesHasABurst()
    {
        foreach (var config in Contexts.sharedInstance.config.GetGroup(ConfigMatcher.AllOf(ConfigMatcher.MergeConfig, ConfigMatcher.Id)))
        {
            Assert.NotNull(SceneObjectPool.Instance.GetObject(MergeBursts.PathFor(config.id.value)).Get<VFXView>());
        }

        Assert.NotEqual(MergeBursts.PathFor("tree_1"), MergeBursts.PathFor("wax_1"));
    }
}
