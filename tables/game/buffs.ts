import { BuffDispel, BuffGain, BuffKind, BuffOverlay, NumberSource } from '#proxy/proto/BattleProto';
import { say } from './say';

/** Higher kinds change an attribute. Its number is the difference. */
const ATTRIBUTE_KINDS = 1000;
/** Buffs on attributes only need their ratio. All others are measured by the caster's attack. */
const sourceOf = (type: BuffKind) => (type > ATTRIBUTE_KINDS ? NumberSource.ValidValue : NumberSource.Atk);

export const buff = (
  id: number,
  type: BuffKind,
  gain: BuffGain,
  rounds: number,
  ratio: number,
  icon: string,
  name: string,
  desc: string,
) => ({
  id,
  type,
  gain,
  rounds,
  source: sourceOf(type),
  ratio,
  overlay: BuffOverlay.Yes,
  layers: 1,
  dispel: BuffDispel.EBuffDispelOk,
  icon,
  name,
  desc,
});

export enum Buff {
  Burn = 101,
  Freeze = 102,
  Stun = 103,
  Poison = 104,
  Might = 201,
  Guard = 202,
  Haste = 203,
  Focus = 204,
}

/** Effects that active skills leave on their targets. */
export const buffs = [
  buff(
    Buff.Burn,
    BuffKind.Firing,
    BuffGain.EBuffGainTypeDebuff,
    2,
    2000,
    'fire',
    say('灼烧', 'Burning'),
    say('每回合损失生命', 'Loses life each round'),
  ),
  buff(
    Buff.Freeze,
    BuffKind.Frozen,
    BuffGain.EBuffGainTypeDebuff,
    1,
    0,
    'snowflake',
    say('冰冻', 'Frozen'),
    say('无法行动', 'Cannot act'),
  ),
  buff(
    Buff.Stun,
    BuffKind.Benumb,
    BuffGain.EBuffGainTypeDebuff,
    1,
    0,
    'dizzy',
    say('眩晕', 'Stunned'),
    say('头晕眼花，无法行动', 'Too dizzy to act'),
  ),
  buff(
    Buff.Poison,
    BuffKind.Posioned,
    BuffGain.EBuffGainTypeDebuff,
    3,
    1500,
    'poison',
    say('中毒', 'Poisoned'),
    say('毒性发作，每回合损失生命', 'The poison takes life each round'),
  ),
  buff(
    Buff.Might,
    BuffKind.AttackAdd,
    BuffGain.EBuffGainTypeBuff,
    2,
    2000,
    'attack',
    say('攻击提升', 'Attack Up'),
    say('攻击提升20%', 'Attack +20%'),
  ),
  buff(
    Buff.Guard,
    BuffKind.DefenceAdd,
    BuffGain.EBuffGainTypeBuff,
    2,
    3000,
    'defence',
    say('防御提升', 'Guard'),
    say('防御提升30%', 'Defence +30%'),
  ),
  buff(
    Buff.Haste,
    BuffKind.SpeedAdd,
    BuffGain.EBuffGainTypeBuff,
    2,
    1500,
    'speed',
    say('速度提升', 'Haste'),
    say('速度提升15%', 'Speed +15%'),
  ),
  buff(
    Buff.Focus,
    BuffKind.CritAdd,
    BuffGain.EBuffGainTypeBuff,
    2,
    1500,
    'critical',
    say('暴击提升', 'Focus'),
    say('暴击率提升15%', 'Critical chance +15%'),
  ),
];
