/*
 * Tests entities, their subsets, the reuse of objects and the event manager. Each test works on a
 * MyEntityManager of its own, so ids and counts begin anew. Marks are hung on entities under
 * various component types, and the subsets, which the manager keeps up to date, show who matches a
 * filter.
 */
namespace Town.Tests;

public sealed class EntityCoreTests
{
    /// <summary>
    /// It holds nothing: the type given to Add tells what it stands for, so one class serves as
    /// Dirty, Button and Map.
    /// </summary>
    sealed class Mark : IComponent;

    readonly MyEntityManager manager_ = new(ComponentType.Counts);

    [Fact]
    public void AComponentThatACloneHoldsIsNotHandedToAnotherEntity()
    {
        var mark = new Mark();
        var entity = manager_.CreateEntity(EntityType.Base, false).Add(ComponentType.Dirty, mark);
        var clone = entity.Clone(false);

        entity.Remove(ComponentType.Dirty);
        // The clone still holds the mark, so neither Remove nor this Put may make it free for
        // Take.
        ComponentPool<Mark>.Put(mark);
        Assert.NotSame(mark, ComponentPool<Mark>.Take());
    }

    [Fact]
    public void ASubsetTellsEveryComponentEventOfItsMembersAndOneRemoval()
    {
        var told = new List<string>();
        var subset = manager_.GetSubSet(Filter.And(ComponentType.Dirty).Nor(ComponentType.Map));
        subset.OnEntityAdded += (_, type, _) => told.Add($"+{type}");
        subset.OnEntityRemoved += (_, type, _) => told.Add($"-{type}");

        var entity = manager_.CreateEntity(EntityType.Base, false);
        entity.Add(ComponentType.Dirty, new Mark()).Add(ComponentType.Button, new Mark()).Remove(ComponentType.Button);
        entity.Add(ComponentType.Map, new Mark()).Remove(ComponentType.Dirty);

        // For a member, adding and removing Button are both told through OnEntityAdded, hence
        // "+18" twice. Adding Map breaks the filter and gives the one removal, "-11"; losing Dirty
        // afterwards is no longer told.
        Assert.Equal(["+8", "+18", "+18", "-11"], told);
        // An equal filter gives the same subset, not a second one.
        Assert.Same(subset, manager_.GetSubSet(Filter.And(ComponentType.Dirty).Nor(ComponentType.Map)));
    }

    [Fact]
    public void WhatWasCountedInASubsetHoldsUntilItsMembersAreOthers()
    {
        var subset = manager_.GetSubSet(Filter.And(ComponentType.Dirty));
        var leaves = manager_.CreateEntity(EntityType.Base, false).Add(ComponentType.Dirty, new Mark());
        long stamp = subset.Stamp;
        leaves.Add(ComponentType.Button, new Mark()).Remove(ComponentType.Button);
        Assert.Equal(stamp, subset.Stamp);

        leaves.Destroy();
        manager_.CreateEntity(EntityType.Base, false).Add(ComponentType.Dirty, new Mark());
        // One member left and another came, so the count is 1 as before; only the stamp shows the
        // change. Stamps of different subsets differ as well.
        Assert.Equal(1, subset.count);
        Assert.NotEqual(stamp, subset.Stamp);
        Assert.NotEqual(subset.Stamp, manager_.GetSubSet(Filter.And(ComponentType.Map)).Stamp);
    }

    [Fact]
    public void AnEntityJoinsASubsetByLosingWhatTheFilterForbids()
    {
        var subset = manager_.GetSubSet(Filter.And(ComponentType.Dirty).Nor(ComponentType.Map));
        // Map goes on before Dirty, so the entity does not match the filter even for a moment.
        var entity = manager_.CreateEntity(EntityType.Base, false).Add(ComponentType.Map, new Mark()).Add(ComponentType.Dirty, new Mark());
        Assert.Equal(0, subset.count);

        entity.Remove(ComponentType.Map);
        Assert.Contains(entity, subset.entities);
    }

    [Fact]
    public void OnlyAPassingEntityServesAgainAndNotBeforeTwoFramesHavePassed()
    {
        var kept = manager_.CreateEntity(EntityType.Base, false);
        var passing = manager_.CreateEntity(EntityType.Base, false).MakePassing().Add(ComponentType.Dirty, new Mark());
        passing.On(Entity.FLAG_NOT_SERIALIZE);
        kept.Destroy();
        manager_.DestroyEntity(passing);
        // Destroyed a second time on purpose; the end of the test checks that it was not put up
        // for reuse twice.
        passing.Destroy();
        // Each call stands for one frame. After the first the object still counts as destroyed,
        // and only after the second may it be handed out.
        manager_.ReleaseGone();
        Assert.NotSame(passing, manager_.CreateEntity(EntityType.Base, false));
        Assert.True(passing.isDestroyed);

        manager_.ReleaseGone();
        var next = manager_.CreateEntity(EntityType.Base, false);
        Assert.Same(passing, next);
        // The object is the same but the entity is new: it has the next id, and neither components
        // nor flags of its former life.
        Assert.Equal((3L, 0ul, false, false), (next.id, next.ComponentMask, next.isDestroyed, next.Check(Entity.FLAG_NOT_SERIALIZE)));
        Assert.Same(next, manager_.GetEntity(3));
        var another = manager_.CreateEntity(EntityType.Base, false);
        // If passing had been queued twice, it would come out again here. kept was not made
        // passing and so does not come back.
        Assert.False(another == kept || another == next);
    }

    [Fact]
    public void AnErrorOfAHandlerStopsTheEventAndKeepsItsText()
    {
        var events = new EventManager();
        var ran = 0;
        events.AddEventHandler<object>(3, _ => ran++);
        events.AddEventHandler<object>(3, _ => throw new FormatException("broken"));
        events.AddEventHandler<object>(3, _ => ran++);
        events.AddEventHandler<object, object>(4, (_, _) => throw new FormatException("broken"));

        var error = Assert.ThrowsAny<Exception>(() => events.Send(3, "text"));
        // The first handler has run and the third has not. With one argument the error is wrapped
        // in a text that names the event; with two the FormatException comes through as it is.
        Assert.StartsWith("broken\n", error.Message);
        Assert.EndsWith("\neventType:3,3_on,", error.Message);
        Assert.Equal(1, ran);
        Assert.Throws<FormatException>(() => events.Send(4, "text", "more"));
    }
}
