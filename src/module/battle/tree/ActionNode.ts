import { SkillBaseLO } from '#config/table/skills';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BtParserStatusType, GOES_ON } from '#framework/battle/tree/BaseNode';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { SkillActionType } from '#proxy/proto/battle/skills';
import { BattleNode } from './BattleNode';
import { SkillNode } from './SkillNode';

/** Shows one entity's turn: its skill, and the results that come before and after it. */
export class ActionNode extends BattleNode {
  private readonly actor: number;
  private readonly skillId: number;
  private readonly skillResults: readonly BattleResVo[];
  private readonly skill: SkillNode | undefined;

  /** `isTurn` is false for shots of the torch, which aren't part of a round. */
  constructor(
    private readonly results: readonly BattleResVo[],
    private readonly isTurn = true,
  ) {
    super();
    // The first result names the actor and its skill.
    const head = results[0]?.skillId ? results[0] : results.find(({ effectId }) => effectId);
    const { sourceId = 0, skillId = 0 } = head ?? {};
    this.actor = sourceId;
    this.skillId = skillId;
    this.skillResults = results.filter(
      (res) => res.effectId && res.sourceId === sourceId && res.skillId === skillId,
    );
    if (this.skillResults.length) this.skill = new SkillNode(sourceId, skillId, this.skillResults);
  }

  protected override onBegin(): void {
    const { blackboard, actor, skillId, skillResults, skill } = this;
    if (this.isTurn) {
      blackboard.onEnitityBeiginAction(actor);
      if (this.countsHits) blackboard.startRecordHit(actor, skillId);
    }
    for (const result of this.results) {
      if (result === skillResults[0]) break;
      blackboard.executeRes(result);
    }
    if (skill) skill.tree = this.tree;
  }

  /** Whether the hits are counted on the screen: for active skills that hit more than once. */
  private get countsHits(): boolean {
    const { action, conduct = 0 } = SkillBaseLO.get(this.skillId) ?? {};
    if (action !== SkillActionType.Action) return false;
    const hasSeveralHits = ({ TiggerTimes, Nodes }: NodeRecord): boolean =>
      Number(TiggerTimes) > 1 || (Nodes?.some(hasSeveralHits) ?? false);
    const tree = SkillBTDataLoader.Ins.getSkillVo(conduct);
    return this.skillResults.length > 1 || (tree !== undefined && hasSeveralHits(tree.root));
  }

  protected override onAdvance(dt: number): number {
    const { skill } = this;
    const rest = skill?.advance(dt) ?? dt;
    if (rest !== GOES_ON || !skill?.isDone) return rest;
    this.tree.addSyncRun(skill);
    return 0;
  }

  protected override onEnd(isFinished: boolean): void {
    const { blackboard, skill, skillResults } = this;
    if (!isFinished) {
      skill?.drop();
      return;
    }
    // A skill that is still being shown applies its own results later. All others are applied now.
    const isRunning = skill?._status === BtParserStatusType.Active;
    for (const result of this.results) {
      if (!result.isLanded && !(isRunning && skillResults.includes(result))) blackboard.executeRes(result);
    }
    if (!this.isTurn) return;
    blackboard.finishRecordHit();
    blackboard.onEnitityEndAction();
    if (!skill?.isDone) blackboard.skillPlayDone(this.actor, this.skillId);
  }
}
