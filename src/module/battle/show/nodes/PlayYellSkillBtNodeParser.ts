import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { PoolMgr } from '#runtime/PoolMgr';
import { PosUtils } from '#runtime/PosUtils';
import { BehaviorTreeUtils } from '../../tree/BehaviorTreeUtils';
import { EffectActionBtNodeParser } from '../../tree/EffectActionBtNodeParser';
import { directionOf } from '../../utils/directionOf';
import { YellSkillEffect } from './YellSkillEffect';

/** Seconds in which the banner slides in and out. */
const SLIDE_TIME = 0.5;
/** Distance of the banner from the middle of the caster's side. */
const BANNER_OUTWARDS = 180;
const BANNER_UP = 180;

interface YellData {
  /** Seconds for which the banner stands. */
  readonly PlayTime: number;
}

/** Shows the skill's name on a banner beside the caster's side. */
export class PlayYellSkillBtNodeParser extends EffectActionBtNodeParser<YellData> {
  constructor(data: Partial<YellData>, cast: SkillCast) {
    super(data, cast, { PlayTime: 0.5 });
    this._duration = this._data.PlayTime + SLIDE_TIME;
  }

  override doActionOnce(): void {
    const { blackboard } = this;
    const { sourceId = 0, skillId = 0 } = this._skillVoList[0] ?? {};
    const caster = blackboard.getEntityData(sourceId);
    if (!caster) return;
    const side = blackboard.getEntityCampPosType(sourceId);
    const banner = PoolMgr.impl(YellSkillEffect);
    const center = BehaviorTreeUtils.getForceCenter(blackboard, side);
    const direction = directionOf(side);
    banner.pathWillLoad = BattlePathUtils.getSkillEffectPath('yellSkillEffect');
    banner.position = { x: center.x - direction * BANNER_OUTWARDS, y: center.y + BANNER_UP };
    banner.direction = direction;
    banner.duration = this._duration;
    banner.layer = EffectLayerBtType.MSG;
    // The banner disappears with the node. Until then its figure repeats the idle animation.
    banner.isLoop = true;
    banner.animationName = 'daiji';
    banner.model = caster.model;
    banner.race = caster.heroRace;
    banner.skillID = skillId;
    this.addEffect(banner);
    PosUtils.recover(center);
  }
}
