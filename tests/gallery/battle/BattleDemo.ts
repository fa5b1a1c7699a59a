import { SkillBaseLO } from '#config/table/skills';
import { Component } from '#engine/scene/Component';
import { BattleData, type BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BehaviorTreeParserFactory, type NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import '#module/battle/tree/skillNodes';
import { SkillActionType } from '#proxy/proto/battle/skills';
import { skillTrees } from '#tables/game/skillTrees';
import { bossAndHelpers, ours, pack, summoner, team, teamHead, torch } from './teams';

/** Effect of a hit on each of its targets. */
interface Blow {
  readonly value: number;
  readonly status?: number;
}

/** Two teams on a battlefield that use skills on command: `battle.cast(1101, 2, [2101], { value: -90 })`. */
export class BattleDemo extends Component {
  static settings: readonly string[] = ['boss'];
  boss = false;
  readonly trees = skillTrees;
  private board!: BattleBlackboard;
  private tree!: BehaviorTree;
  private results = 0;

  override start(): void {
    const active = { id: 1, name: '清风拂面', action: SkillActionType.Action } as SkillBaseLO;
    if (!SkillBaseLO.get(1)) SkillBaseLO.store.add(1, active);
    this.board = this.node.getComponentsInChildren(BattleBlackboard)[0];
    this.tree = this.node.getComponentsInChildren(BehaviorTree)[0];
    const data = new BattleData();
    Object.assign(data, { round: 6, maxRound: 15, boosName: '山大王', bossIcon: 'icon/ogre', uuid: 'demo' });
    const heads = [teamHead(1, '旅行者小满', 'icon/lion'), teamHead(2, '风铃草原', 'icon/ogre')];
    const fighters = [...team(1, ours), ...team(2, this.boss ? bossAndHelpers : pack), summoner(), torch()];
    this.board.setData(data, heads, fighters);
    this.board.setTimeScale(1.2);
    Object.assign(globalThis, { battle: this });
  }

  fighter(id: number): BattleEntityData {
    return this.board.getEntityData(id)!;
  }

  /** Plays a skill, given by the number of its tree or by another tree. */
  cast(sourceId: number, skill: number | NodeRecord, targets: readonly number[], blow: Blow): void {
    const results = targets.map((id) => this.resultFor(sourceId, id, blow));
    const record = typeof skill === 'number' ? (skillTrees[skill] as NodeRecord) : skill;
    const cast = { blackboard: this.board, sourceId, skillId: 1, results };
    this.tree.add(BehaviorTreeParserFactory.instance.createParser(record, cast));
  }

  /** Lets all fighters use one skill after another until the page is closed. */
  fightOn(speed: number): void {
    this.board.setTimeScale(1.2 * speed);
    const actors = [1101, 2101, 1104, 2102, 1102, 2104, 1105, 2105, 1103];
    const skills = [1001, 1006, 14040, 1003, 11010, 13040, 14020, 14050, 1004];
    let turn = 0;
    this.schedule(() => {
      if (!this.tree.isDone) return;
      const actor = actors[turn % actors.length];
      const skill = skills[(turn * 2) % skills.length];
      turn++;
      const others = actors.filter((id) => id < 2000 !== actor < 2000);
      const isForAll = skill > 10_000;
      for (const id of actors) this.board.updateEntityLife(id, 900);
      this.cast(actor, skill, isForAll ? others : others.slice(0, 1), {
        value: -60,
        status: turn % 4 ? 0 : 2,
      });
    }, 0);
  }

  private resultFor(sourceId: number, entityId: number, { value, status = 0 }: Blow): BattleResVo {
    const target = this.fighter(entityId);
    const life = Math.max(0, Math.min(target.lifeMax, target.life + value));
    const base = { entityId, value, status, life, anger: target.anger, shield: target.shield };
    const buffs = { buffAdd: [], buffRemove: [], buffAccount: [] };
    const origin = { sourceId, skillId: 1, effectId: 1, idxID: ++this.results };
    return new BattleResVo({ ...base, ...buffs, ...origin }, 'demo');
  }
}
