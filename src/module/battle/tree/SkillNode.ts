import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { type BaseNode, GOES_ON } from '#framework/battle/tree/BaseNode';
import {
  BehaviorTreeParserFactory,
  type NodeRecord,
  type SkillCast,
} from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { SkillKind } from '#proxy/proto/BattleProto';
import { LogMgr } from '#runtime/LogMgr';
import { BattleNode } from './BattleNode';

/** Seconds, in the battle's time, that a skill may take beyond its estimated duration. */
const MAX_DELAY = 6;

/** The tree for skills without one of their own. */
const defaultTree = (hit: number, action: string): NodeRecord => ({
  Type: 'Steps',
  Nodes: [
    { Type: 'Act', Action: action },
    { Type: 'Delay', Duration: hit },
    { Type: 'BulletImmediately' },
    { Type: 'Delay', Duration: 0.2 },
  ],
});
const STRIKE = defaultTree(0.2, 'attack');
const CURE = defaultTree(0.35, 'skill');

/** Shows a skill by its tree. All results are applied, even if the tree omits some, fails or never ends. */
export class SkillNode extends BattleNode {
  private cast: SkillCast | undefined;
  private rootNode: BaseNode | undefined;
  private timeLeft = 0;

  constructor(
    private readonly actor: number,
    private readonly skill: number,
    private readonly results: readonly BattleResVo[],
  ) {
    super();
  }

  /** Whether the next entity may act. */
  get isDone(): boolean {
    return this.cast?.isDone ?? false;
  }

  protected override onBegin(): void {
    const { blackboard, actor, skill, results } = this;
    this.cast = { blackboard, sourceId: actor, skillId: skill, results };
    const { conduct = 0, skillEffect } = SkillBaseLO.get(skill) ?? {};
    const isCure = SkillEffectLO.get(skillEffect?.[0] ?? 0)?.type === SkillKind.Cure;
    const root = SkillBTDataLoader.Ins.getSkillVo(conduct)?.root ?? (isCure ? CURE : STRIKE);
    this.rootNode = BehaviorTreeParserFactory.instance.createParser(root, this.cast);
    this.rootNode.tree = this.tree;
    this.timeLeft = this.rootNode.getCostTime() + MAX_DELAY;
  }

  protected override onAdvance(dt: number): number {
    this.timeLeft -= dt;
    const rest = this.rootNode?.advance(dt) ?? dt;
    if (rest !== GOES_ON || this.timeLeft > 0) return rest;
    LogMgr.logWarning(`Skill ${this.skill} never ends; the battle goes on without it`);
    return 0;
  }

  protected override onEnd(isFinished: boolean): void {
    this.rootNode?.drop();
    if (!isFinished) return;
    for (const result of this.results) if (!result.isComplete) this.blackboard.executeRes(result);
  }
}
