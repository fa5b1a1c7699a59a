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

const log: string[] = [];
let tree: BehaviorTree;
let now: number;

/** Logs when it begins, and whether it is dropped before its end. */
class Note extends Wait {
  constructor(
    readonly name: string,
    seconds: number,
  ) {
    super(seconds);
  }
  protected override onBegin(): void {
    log.push(`${this.name} ${now}`);
  }
  protected override onEnd(isFinished: boolean): void {
    if (!isFinished) log.push(`${this.name} dropped`);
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
  log.length = 0;
  now = 0;
  const node = new Node();
  node.addComponent(Board);
  tree = node.addComponent(BehaviorTree, { blackboardNode: node });
});

function pass(seconds: number): void {
  now += seconds;
  tree.advance(seconds);
}

it('passes the rest of a time step to the next node, so that short nodes take no frames', () => {
  for (let i = 0; i < 10; i++) tree.add(new Note(String(i), 0.25));
  pass(1);
  expect(log).toHaveLength(5);
  pass(1.5);
  expect(tree.isDone).toBe(true);
});

it('runs nodes at the same time, or beside the others without delaying them', () => {
  const cast = {} as SkillCast;
  tree.add(new Together({ Type: 'Together', Nodes: [note('a', 1), note('b', 2)] }, cast));
  tree.add(new Aside({ Type: 'Aside', Nodes: [note('c', 5)] }, cast));
  tree.add(new Note('d', 1));
  for (let i = 0; i < 4; i++) pass(1);
  expect(log).toEqual(['a 1', 'b 1', 'd 2', 'c 3']);
  expect([tree.isDone, tree.isSyncDone]).toEqual([true, false]);
  tree.reset();
  expect(log.at(-1)).toBe('c dropped');
  expect(tree.isSyncDone).toBe(true);
});

it('continues without a node that fails, and with nodes added after a reset by a node', () => {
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
  expect(log).toEqual(['new 0.5']);
  expect(new Sequence([new Wait(1), new Wait(2)]).advance(2.5)).toBe(GOES_ON);
});
