import { SkillBaseLO } from '#config/table/skills';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BtParserStatusType, GOES_ON } from '#framework/battle/tree/BaseNode';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { SkillActionType } from '#proxy/proto/battle/skills';
import { BattleNode } from './BattleNode';
import { SkillNode } from './SkillNode';

/** All that one actor does in his turn: his skill, and before and after it whatever else has happened. */
export class ActionNode extends BattleNode {
  private readonly actor: number;
  private readonly skillId: number;
  private readonly shown: readonly BattleResVo[];
  private readonly skill: SkillNode | undefined;

  /** A turn has its place in the round; a shot of the player's hand has none. */
  constructor(
    private readonly results: readonly BattleResVo[],
    private readonly isTurn = true,
  ) {
    super();
    // The first result tells how the actor stands, and which skill he uses.
    const head = results[0]?.skillId ? results[0] : results.find(({ effectId }) => effectId);
    const { sourceId = 0, skillId = 0 } = head ?? {};
    this.actor = sourceId;
    this.skillId = skillId;
    this.shown = results.filter(
      (res) => res.effectId && res.sourceId === sourceId && res.skillId === skillId,
    );
    if (this.shown.length) this.skill = new SkillNode(sourceId, skillId, this.shown);
  }

  protected override onBegin(): void {
    const { blackboard, actor, skillId, shown, skill } = this;
    if (this.isTurn) {
      blackboard.onEnitityBeiginAction(actor);
      if (this.hitsOften) blackboard.startRecordHit(actor, skillId);
    }
    for (const result of this.results) {
      if (result === shown[0]) break;
      blackboard.executeRes(result);
    }
    if (skill) skill.tree = this.tree;
  }

  /** Only the hits of an active skill are counted, and only if there is something to be counted. */
  private get hitsOften(): boolean {
    const { action, conduct = 0 } = SkillBaseLO.get(this.skillId) ?? {};
    if (action !== SkillActionType.Action) return false;
    const comesOften = ({ TiggerTimes, Nodes }: NodeRecord): boolean =>
      Number(TiggerTimes) > 1 || (Nodes?.some(comesOften) ?? false);
    const tree = SkillBTDataLoader.Ins.getSkillVo(conduct);
    return this.shown.length > 1 || (tree !== undefined && comesOften(tree.root));
  }

  protected override onAdvance(dt: number): number {
    const { skill } = this;
    const rest = skill?.advance(dt) ?? dt;
    if (rest !== GOES_ON || !skill?.isDone) return rest;
    this.tree.addSyncRun(skill);
    return 0;
  }

  protected override onEnd(isFinished: boolean): void {
    const { blackboard, skill, shown } = this;
    if (!isFinished) {
      skill?.drop();
      return;
    }
    // What the skill still has to show comes with it; the rest is what it has set off.
    const isRunning = skill?._status === BtParserStatusType.Active;
    for (const result of this.results) {
      if (!result.isLanded && !(isRunning && shown.includes(result))) blackboard.executeRes(result);
    }
    if (!this.isTurn) return;
    blackboard.finishRecordHit();
    blackboard.onEnitityEndAction();
    if (!skill?.isDone) blackboard.skillPlayDone(this.actor, this.skillId);
  }
}
