/*
 * Builds small trees, updates them step by step and compares the statuses they answer. Step nodes
 * write into the shared log_, with "name!" when they are started and "name" when they are
 * executed, so a test can also check which nodes were asked and in what order. Run makes a new
 * tree and agent for each call, while a blackboard handed to it outlives the run.
 */
using static Town.BehaviorNodeStatus;

namespace Town.Tests;

/// <summary>How the nodes of a tree lead an entity from step to step.</summary>
public sealed class BehaviorTreeTests : IDisposable
{
    readonly TownGround ground_ = new("..");
    readonly List<string> log_ = [];

    public void Dispose() => ground_.Dispose();

    /// <summary>Answers what it is told, one step after another; the last answer stays.</summary>
    sealed class Step(List<string> log, string name, params BehaviorNodeStatus[] answers) : ActionNode(name)
    {
        /// <summary>
        /// Kept in the node and not set back by OnStart, so a step that is started again goes on
        /// with its next answer.
        /// </summary>
        int step_;

        public override BehaviorNodeStatus OnStart(Entity entity)
        {
            log.Add(name + "!");
            // A first answer of Ready means that the step refuses to start, and Execute is not
            // reached.
            return answers[0] == Ready ? Failure : Ready;
        }

        public override BehaviorNodeStatus Execute(Entity entity)
        {
            log.Add(name);
            return answers[Math.Min(step_++, answers.Length - 1)];
        }
    }

    Step Do(string name, params BehaviorNodeStatus[] answers) => new(log_, name, answers);

    static Entity MakeAgent(BehaviorTree tree, Blackboard? blackboard = null) => World.world.CreateEntity(0, false).AddAI(tree, blackboard);

    static BehaviorNodeStatus[] Run(BehaviorNode? root, int steps, Blackboard? blackboard = null)
    {
        var tree = new BehaviorTree("test", root);
        var agent = MakeAgent(tree, blackboard);
        return [.. Enumerable.Range(0, steps).Select(_ => tree.Update(agent))];
    }

    [Fact]
    public void ASelectorStaysWithTheFirstThatCanBeDone()
    {
        // In the first step a fails, b refuses and c keeps running; the second goes straight to c.
        // After that success the third begins again at a, and c still answers Success, its last
        // one. d is not reached.
        Assert.Equal([Running, Success, Success], Run(new SelectorNode(Do("a", Failure), Do("b", Ready), Do("c", Running, Success), Do("d", Success)), 3));
        Assert.Equal("a! a b! c! c c a! a b! c! c", string.Join(' ', log_));
    }

    [Fact]
    public void ASequenceGoesOnWhereItWas()
    {
        // The second step goes on with b and does not repeat a. Its failure ends the round, so the
        // third step starts from a again.
        Assert.Equal([Running, Failure, Failure], Run(new SequenceNode(Do("a", Success), Do("b", Running, Failure), Do("c", Success)), 3));
        Assert.Equal("a! a b! b b a! a b! b", string.Join(' ', log_));
    }

    [Fact]
    public void EmptyNodesAnswerAtOnce()
    {
        BehaviorNode?[] nodes = [null, new SelectorNode(), new SequenceNode(), new DecoratorNode(), new DecoratorNode(_ => true), new BlackboardDecorator("a"), new LoopDecorator()];
        // Without a child the BlackboardDecorator succeeds, although nothing here sets "a".
        Assert.Equal([Success, Failure, Success, Failure, Success, Success, Success], nodes.Select(node => Run(node, 1)[0]));
        Assert.Equal([Success], Run(new ForceSuccessDecorator(Do("a", Failure)), 1));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 2)]
    [InlineData(2, 4)]
    [InlineData(3, 6)]
    public void ALoopNoticesEachEndOneStepLater(int loops, int steps)
    {
        // A round takes two steps: the child succeeds in one, which still answers Running, and the
        // loop takes note in the next. Three rounds give five times Running and then Success. Zero
        // loops still run the child once.
        var answers = Run(new LoopDecorator(loops, Do("a", Success)), steps);
        Assert.Equal([.. Enumerable.Repeat(Running, steps - 1), Success], answers);
        Assert.Equal(Math.Max(1, loops), log_.Count(line => line == "a"));
    }

    [Fact]
    public void AConditionIsAskedOnlyWhenItBegins()
    {
        var blackboard = new Blackboard { ["set"] = "yes", ["no"] = false, ["none"] = null, ["state"] = State.Explore };
        // The child only sets a value, so Success tells that the condition let it through.
        bool Met(DecoratorNode node)
        {
            node.AddChild(new SetBlackboardValue("done", true));
            return Run(node, 1, blackboard)[0] == Success;
        }

        // A value of false or null counts as not set, just like a missing key.
        Assert.Equal([true, false, false, false, true], new[] { "set", "no", "none", "missing" }.Select(key => Met(new BlackboardDecorator(key))).Append(Met(new BlackboardDecorator("missing", BlackboardDecorator.Query.IsNotSet))));
        (string, BlackboardValueDecorator.Query, object)[] values =
        [
            ("state", BlackboardValueDecorator.Query.IsEqual, State.Explore), ("state", BlackboardValueDecorator.Query.IsEqual, (int)State.Explore),
            ("state", BlackboardValueDecorator.Query.IsNotEqual, State.None), ("missing", BlackboardValueDecorator.Query.IsNotEqual, State.None),
        ];
        // The values are compared as objects, so the enum does not equal its own number. A missing
        // key fails even when asked for "not equal".
        Assert.Equal([true, false, true, false], values.Select(value => Met(new BlackboardValueDecorator(value.Item1, value.Item2, value.Item3))));

        // The sequence clears "set" in its first step, yet runs on to its Success. Only the fourth
        // step, which begins anew, asks the condition again and fails.
        var lasting = new BlackboardDecorator("set", BlackboardDecorator.Query.IsSet, new SequenceNode(new SetBlackboardValue("set", null), Do("a", Running, Running, Success)));
        Assert.Equal([Running, Running, Success, Failure], Run(lasting, 4, blackboard));
    }

    [Fact]
    public void OneTreeLeadsManyAtOnce()
    {
        var tree = new BehaviorTree("both", new SequenceNode(new Actions.Wait(3), new SetBlackboardValue("done", true)));
        var (early, late) = (MakeAgent(tree), MakeAgent(tree));
        tree.Update(early);
        // Each agent has its own count of waiting: early is done at its third update, while late
        // has had only two.
        Assert.Equal([Running, Running, Success, Running], [tree.Update(early), tree.Update(late), tree.Update(early), tree.Update(late)]);
        Assert.Equal((true, false), (early.ai.blackboard.Contains("done"), late.ai.blackboard.Contains("done")));
    }

    [Fact]
    public void TheFirstTreeOfANameStays()
    {
        // The second call builds the trees again under the same names; Get must still hand out
        // those of the first.
        Actions.BehaviorTrees.CreateBehaviorTrees();
        var trees = Array.ConvertAll(["wander", "gather", "dispatch", "resident"], BehaviorTreeManager.instance.Get);
        Actions.BehaviorTrees.CreateBehaviorTrees();
        Assert.All(trees, tree => Assert.Same(tree, BehaviorTreeManager.instance.Get(tree!.name)));
    }
}
