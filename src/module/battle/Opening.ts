import {
  BattleCampPosType,
  BattleEnterSceneType,
  BattleEntityType,
} from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import { BattleBuilderMgr } from './tree/BattleBuilderMgr';
import type { BattleCustomParamsVo } from './vos/BattleCustomParamsVo';

/** Seconds for which a boss's warning and introduction are shown. */
const TIP_TIME = 2;
const DESC_TIME = 4.5;

/** Builds what is shown before a battle. Battles in a row don't repeat the same warning, introduction or story. */
export class Opening {
  private _playedStoryID = 0;
  private _playedBossCode = 0;
  private _bossTips = '';

  nodes(entities: readonly BattleEntityData[], params: BattleCustomParamsVo | undefined): BaseNode[] {
    const builder = BattleBuilderMgr.getInstance();
    const { enterType = BattleEnterSceneType.Normal, bossTips, bossDescCode, storyID } = params ?? {};
    const nodes: BaseNode[] = [];
    const allEntity = entities
      .filter(
        ({ entityType }) => entityType === BattleEntityType.HERO || entityType === BattleEntityType.TORCH,
      )
      .map(({ entityId }) => entityId);
    if (bossTips && bossTips !== this._bossTips) {
      this._bossTips = bossTips;
      const foe = entities.find(({ campPosType }) => campPosType === BattleCampPosType.Right);
      nodes.push(builder.buildBossTipParser(TIP_TIME, bossTips, foe?.code));
    }
    if (bossDescCode && bossDescCode !== this._playedBossCode) {
      this._playedBossCode = bossDescCode;
      nodes.push(builder.buildBossDescParser(DESC_TIME, bossDescCode));
    }
    const enter = (only?: 'ground' | 'sky') => builder.buildEnterAction({ allEntity, enterType, only });
    // Enemies that drop from above enter after the warning, which would lose its surprise otherwise.
    if (allEntity.length && nodes.length) {
      nodes.unshift(enter('ground'));
      nodes.push(enter('sky'));
    } else if (allEntity.length) nodes.push(enter());
    if (storyID && storyID !== this._playedStoryID) {
      this._playedStoryID = storyID;
      nodes.push(builder.buildStoryParser(storyID));
    }
    return [...nodes, builder.buildReadyNode(0)];
  }

  forget(): void {
    this._playedStoryID = 0;
    this._playedBossCode = 0;
    this._bossTips = '';
  }
}
