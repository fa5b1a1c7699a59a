import { beforeEach, expect, it, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { BaseNode, GOES_ON } from '#framework/battle/tree/BaseNode';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BehaviorTreeParserFactory, type SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { Blackboard } from '#framework/battle/tree/Blackboard';
import { Aside, Call, Sequence, Together, Wait } from '#framework/battle/tree/groups';
import { LogMgr } from '#runtime/LogMgr';

class Board extends Blackboard {
  pace = { timeScale: 1 };
}

const told: string[] = [];
let tree: BehaviorTree;
let now: number;

/** Tells when it begins and how it ends. */
class Note extends Wait {
  constructor(
    readonly name: string,
    seconds: number,
  ) {
    super(seconds);
  }
  protected override onBegin(): void {
    told.push(`${this.name} ${now}`);
  }
  protected override onEnd(isFinished: boolean): void {
    if (!isFinished) told.push(`${this.name} dropped`);
  }
}

BehaviorTreeParserFactory.instance.register({
  Note: class extends Note {
    constructor({ Name, Time }: { Name: string; Time: number }) {
      super(Name, Time);
    }
  },
});
const note = (Name: string, Time: number) => ({ Type: 'Note', Name, Time });

beforeEach(() => {
  told.length = 0;
  now = 0;
  const node = new Node();
  node.addComponent(Board);
  tree = node.addComponent(BehaviorTree, { blackboardNode: node });
});

function pass(seconds: number): void {
  now += seconds;
  tree.advance(seconds);
}

it('hands what is left of a step to the next node, so that short ones cost no frames', () => {
  for (let i = 0; i < 10; i++) tree.add(new Note(String(i), 0.25));
  pass(1);
  expect(told).toHaveLength(5);
  pass(1.5);
  expect(tree.isDone).toBe(true);
});

it('runs nodes together and aside', () => {
  const cast = {} as SkillCast;
  tree.add(new Together({ Type: 'Together', Nodes: [note('a', 1), note('b', 2)] }, cast));
  tree.add(new Aside({ Type: 'Aside', Nodes: [note('c', 5)] }, cast));
  tree.add(new Note('d', 1));
  for (let i = 0; i < 4; i++) pass(1);
  expect(told).toEqual(['a 1', 'b 1', 'd 2', 'c 3']);
  expect([tree.isDone, tree.isSyncDone]).toEqual([true, false]);
  tree.reset();
  expect(told.at(-1)).toBe('c dropped');
  expect(tree.isSyncDone).toBe(true);
});

it('goes on without a node that fails, and with what a node starts anew', () => {
  vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  class Broken extends BaseNode {
    protected override onAdvance(): number {
      throw new Error('broken');
    }
  }
  tree.add(new Broken());
  tree.add(
    new Call(() => {
      tree.reset();
      tree.add(new Note('new', 1));
    }),
  );
  tree.add(new Note('old', 1));
  pass(0.5);
  expect(told).toEqual(['new 0.5']);
  expect(new Sequence([new Wait(1), new Wait(2)]).advance(2.5)).toBe(GOES_ON);
});
