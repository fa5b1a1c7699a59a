import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BATTLE_EFFECT_POS } from '#framework/battle/data/places';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { EffectLayerBtType } from '#framework/battle/effect/EffectLayerBtType';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { PosUtils } from '#runtime/PosUtils';
import { EffectActionBtNodeParser } from '../../tree/EffectActionBtNodeParser';
import { directionOf } from '../../utils/directionOf';
import { defaultLayer } from './bulletData';

interface EffectData {
  readonly EffectPath: string;
  /** At the caster's feet, at those of each target, or in the middle of the targets' side. */
  readonly At: 'Self' | 'Targets' | 'Field';
  readonly EffectLayerType: keyof typeof EffectLayerBtType;
  readonly Scale: number;
  /** Played once, whatever the number of targets. */
  readonly Sound: string;
}

/** Shows an effect without applying results. It plays on while the next node begins. */
export class EffectBtNodeParser extends EffectActionBtNodeParser<EffectData> {
  constructor(data: Partial<EffectData>, cast: SkillCast) {
    const EffectLayerType = defaultLayer(data.EffectPath);
    super(data, cast, { EffectPath: '', At: 'Self', EffectLayerType, Scale: 1, Sound: '' });
  }

  override doActionOnce(): void {
    const { blackboard, cast, _data } = this;
    if (_data.Sound) blackboard.playSound(_data.Sound);
    const targets = new Set(cast.results.map(({ entityId }) => entityId));
    if (_data.At === 'Field') {
      const [first = 0] = targets;
      const side = blackboard.getEntityCampPosType(first);
      const [x, y] = BATTLE_EFFECT_POS[side === BattleCampPosType.Left ? '12' : '22'];
      this.show(x, y, side);
      return;
    }
    for (const id of _data.At === 'Self' ? [cast.sourceId] : targets) {
      const at = blackboard.getEntityPos(id);
      this.show(at.x, at.y, blackboard.getEntityCampPosType(id));
      PosUtils.recover(at);
    }
  }

  private show(x: number, y: number, side: BattleCampPosType): void {
    const { EffectPath, EffectLayerType, Scale } = this._data;
    if (!EffectPath) return;
    const effect = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath(EffectPath));
    effect.position = { x, y };
    effect.direction = directionOf(side);
    effect.layer = EffectLayerBtType[EffectLayerType];
    effect.scale = Scale;
    this.addEffect(effect);
  }
}
