import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { PoolMgr } from '#runtime/PoolMgr';
import { PosUtils } from '#runtime/PosUtils';
import { BehaviorTreeUtils } from '../../tree/BehaviorTreeUtils';
import { EffectActionBtNodeParser } from '../../tree/EffectActionBtNodeParser';
import { directionOf } from './BaseBulletBtNodeParser';
import { YellSkillEffect } from './YellSkillEffect';

/** Seconds in which the banner comes and goes. */
const MOVES = 0.5;
/** From the middle of the caster's side. */
const OUTWARDS = 180;
const UP = 180;

interface YellData {
  /** Seconds for which the banner stands. */
  readonly PlayTime: number;
}

/** Says the skill's name on a banner beside the caster's side. */
export class PlayYellSkillBtNodeParser extends EffectActionBtNodeParser<YellData> {
  constructor(data: Partial<YellData>, cast: SkillCast) {
    super(data, cast, { PlayTime: 0.5 });
    this._duration = this._data.PlayTime + MOVES;
  }

  override doActionOnce(): void {
    const { blackboard } = this;
    const { sourceId = 0, skillId = 0 } = this._skillVoList[0] ?? {};
    const caster = blackboard.getEntityData(sourceId);
    if (!caster) return;
    const side = blackboard.getEntityCampPosType(sourceId);
    const banner = PoolMgr.impl(YellSkillEffect);
    const center = BehaviorTreeUtils.getForceCenter(blackboard, side);
    const away = side === BattleCampPosType.Left ? -OUTWARDS : OUTWARDS;
    banner.pathWillLoad = BattlePathUtils.getSkillEffectPath('yellSkillEffect');
    banner.position = { x: center.x + away, y: center.y + UP };
    banner.direction = directionOf(side);
    banner.duration = this._duration;
    banner.layer = EffectLayerBtType.MSG;
    // It goes with the node, and its figure only stands there.
    banner.isLoop = true;
    banner.animationName = 'daiji';
    banner.model = caster.model;
    banner.race = caster.heroRace;
    banner.skillID = skillId;
    this.addEffect(banner);
    PosUtils.recover(center);
  }
}
