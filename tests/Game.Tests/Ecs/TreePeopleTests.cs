/*
 * Runs behaviour trees on people in a small VisitTown and checks where they end up, how many steps
 * they take and what their blackboard holds. Play drives one person: the tree decides, then
 * MoveSystem moves, until the tree stops running. One test lets AISystem lead three people
 * instead. The blackboard carries both the orders a test gives and the results it reads
 * afterwards.
 */
using Town.Actions;
using static Town.BehaviorNodeStatus;

namespace Town.Tests;

/// <summary>Small scenes with people who act by a tree.</summary>
public sealed class TreePeopleTests : IDisposable
{
    readonly VisitTown town_ = new();

    public TreePeopleTests() => town_.Pave(3);

    public void Dispose() => town_.Dispose();

    /// <summary>Runs the tree and the feet until the tree ends, and answers the number of steps.</summary>
    static int Play(Entity person, BehaviorTree tree, BehaviorNodeStatus end = Success)
    {
        // Counting starts at 1 and the last update returns before any movement, so a tree that
        // ends at once answers 1. A tree still running after 2,999 updates is taken to be stuck.
        for (int steps = 1; steps < 3000; steps++)
        {
            var status = tree.Update(person);
            if (status != Running)
            {
                Assert.Equal(end, status);
                return steps;
            }
            World.world.GetSystem<MoveSystem>().Update(0);
        }
        throw new TimeoutException($"{tree.name} goes on and on.");
    }

    Entity MakePerson(BehaviorTree tree, Blackboard? blackboard = null) => town_.Resident(0, 2, 3).AddAI(tree, blackboard);

    [Fact]
    public void AWandererWalksToACellNearbyAndRests()
    {
        var tree = BehaviorTrees.CreateWander();
        var person = MakePerson(tree, new Blackboard { ["centerLocation"] = new Vector2D<int>(9, 3) });

        int steps = Play(person, tree);

        // A cell is 24 wide, so the position divided by 24 and rounded gives the cell the person
        // stands on.
        var (x, y) = ((int)MathF.Round(person.position.x / 24), (int)MathF.Round(person.position.z / 24));
        Assert.InRange(Math.Abs(x - 9) + Math.Abs(y - 3), 0, 5);
        // The bound is ten steps for each column gone to the right and forty besides: ending at x
        // = 9 must take more than 40 + 70 = 110.
        Assert.True(steps > 40 + (x - 2) * 10, $"{steps} steps to ({x}, {y})");
        Assert.Equal((0f, 0f, false, false), (person.speed.vx, person.speed.vz, person.ai.blackboard.Contains("path"), person.ai.blackboard.Contains("positionToGo")));
    }

    [Fact]
    public void TheirSystemLeadsEverybodyAtOnce()
    {
        var system = new AISystem();
        system.Init(World.world);
        // The three people share this one tree object, each with a blackboard of its own, so the
        // progress of one must not disturb another.
        var wander = BehaviorTreeManager.instance.Get("wander")!;
        Entity[] people = [.. Enumerable.Range(0, 3).Select(id => town_.Resident(id, 2, 3).AddAI(wander, new Blackboard { ["centerLocation"] = new Vector2D<int>(9, 3) }))];
        float[] before = Array.ConvertAll(people, person => person.position.x);

        // Who draws a place that can't be reached thinks for forty steps.
        for (int i = 0; i < 500 && people.Zip(before).Any(pair => pair.First.position.x <= pair.Second); i++)
        {
            system.Update(0);
            World.world.GetSystem<MoveSystem>().Update(0);
        }

        Assert.All(people.Zip(before), pair => Assert.True(pair.First.position.x > pair.Second));
    }

    [Fact]
    public void AResidentMakesABedAndPutsItDown()
    {
        var tree = BehaviorTrees.CreateResident();
        var person = MakePerson(tree, new Blackboard { ["state"] = State.CraftBed, ["dataId"] = VisitTown.Park });
        int[] pictures = person.human.frontImgIds;

        Assert.Equal(60, Play(person, tree));

        var bed = person.ai.blackboard.GetValue<Entity>("furniture");
        // The bed must lie on the person's own cell and be visible.
        Assert.Equal((VisitTown.Park, person.cell.xi, person.cell.yi, false), (bed.mapChip.dataId, bed.cell.xi, bed.cell.yi, bed.hasInvisible));
        Assert.Equal((State.GoToBed, true), (person.ai.blackboard["state"], person.ai.blackboard["hasBed"]));
        Assert.Equal(pictures, person.human.frontImgIds);
    }

    [Fact]
    public void WhoHasNothingToDoGathersAfterTenSteps()
    {
        var tree = BehaviorTrees.CreateResident();
        // MakePerson gets no blackboard here, so the test gives the tree no state to start from.
        var person = MakePerson(tree);
        Assert.Equal(10, Play(person, tree));
        Assert.Equal(State.GatherInTown, person.ai.blackboard["state"]);
    }

    [Fact]
    public void GatheringTakesStrengthAndLeavesBareGround()
    {
        var tree = new BehaviorTree("gather", new SequenceNode(new Gather(), new Sleep()));
        var person = MakePerson(tree, new Blackboard { ["materialLocation"] = new Vector2D<int>(4, 3) });
        var energy = person.parameter[Param.Energy];
        // Energy starts at its maximum, and its rate must be 100 again once Sleep, which runs
        // after Gather, has ended.
        energy.Set(energy.maxValue);

        Assert.Equal(60 + 50, Play(person, tree));

        Assert.Equal(100, energy.rate);
        Assert.InRange(MapSystem.GetMapChip(4, 3, false)!.mapChip.dataId, 0, 2);
    }

    [Fact]
    public void ABlowFallsWithTheLastFrame()
    {
        var target = town_.Resident(1, 4, 3);
        int hits = 0;
        // A blow on anyone but the target counts 100, so a wrong hit can't pass for the expected
        // total of 1.
        World.world.AddEventHandler<Entity, int>(EventType.Damage, (entity, strength) => hits += entity == target ? strength : 100);
        var tree = new BehaviorTree("strike", new Attack());
        var person = MakePerson(tree, new Blackboard { ["attackTarget"] = target });
        Play(person, tree);
        Assert.Equal((1, true), (hits, person.hasAnimation));
    }
}
