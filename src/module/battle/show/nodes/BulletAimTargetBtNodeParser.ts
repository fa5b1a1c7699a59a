import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { PosUtils } from '#runtime/PosUtils';
import { BaseBulletBtNodeParser } from './BaseBulletBtNodeParser';
import { defaultFlight, type FlightData } from './bulletData';

/** A beam from the caster to each target, which hits as soon as it shows. */
export class BulletAimTargetBtNodeParser extends BaseBulletBtNodeParser<FlightData> {
  constructor(data: Partial<FlightData>, cast: SkillCast) {
    super(data, cast, defaultFlight(data));
  }

  override doActionOnce(): void {
    this.intHitData();
    const { BulletEffectPath, BulletStartOffset } = this._data;
    if (!BulletEffectPath) return;
    const from = this.blackboard.getEntityPos(this.cast.sourceId);
    for (const result of this._skillVoList) {
      if (!this.isResponsibleFor(result)) continue;
      const to = this.blackboard.getEntityPos(result.entityId);
      const effect = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath(BulletEffectPath));
      effect.position = { x: from.x, y: from.y + BulletStartOffset.y };
      effect.angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
      this.addEffect(effect);
      PosUtils.recover(to);
    }
    PosUtils.recover(from);
  }

  override onUpdate(dt: number): void {
    this.onUpdateHit(dt);
  }
}
