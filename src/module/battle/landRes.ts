import { BattleUpdateFlowFlag } from '#framework/battle/data/BattleClientDef';
import { type BattleEntityData, BuffData } from '#framework/battle/data/BattleDataDefine';
import type { BaseRes, BattleResVo } from '#framework/battle/data/BattleResVo';
import { type Position, PosUtils } from '#runtime/PosUtils';
import type { BattleBlackboard } from './BattleBlackboard';

const { BUFF, UI_INFO } = BattleUpdateFlowFlag;
/** Shots that are only for show take at most 1/5000 of the target's full life. */
const SHAM_DAMAGE_DIVISOR = 5000;
/** Buff types are numbered by this much per kind. */
const TYPES_PER_BUFF_KIND = 1000;

/** Applies a result to its target and shows it. */
export function landRes(board: BattleBlackboard, result: BattleResVo): void {
  const { baseResVo: base, sourceId, skillId, idxID } = result;
  const id = base.entityId;
  const target = board.getEntityData(id);
  if (!target) return;
  const at = board.getEntityPos(id);
  const show = (value: number, status: number, type: number) =>
    board.hud?.addDamage(sourceId, id, at, skillId, value, status, type);

  let ticks = 0;
  for (const { value, type } of base.buffAccount) {
    ticks += value;
    show(value, 0, type);
  }
  if (!target.active && base.life > 0) board.callEntity(id);
  const isNew = idxID >= target._resIndex;
  if (isNew && target.isDead && base.life > 0) revive(board, target, idxID);
  const shieldBefore = target.shield;
  const hasDied = base.life <= 0 && !target.isDead && idxID >= target._revivedBy;
  if (isNew) {
    target._resIndex = idxID;
    target.life = base.life;
    target.anger = base.anger;
    target.shield = base.shield;
  }
  if (hasDied) {
    // A death counts even if newer results have been applied before it.
    target.life = base.life;
    target.isDead = true;
  }
  changeBuffs(board, target, base, at);
  board.change(id, BUFF | UI_INFO);
  board.updateTeamsHpInfo();

  const shieldLost = target.shield - shieldBefore;
  if (base.value || base.status) show(base.value, base.status, 0);
  if (shieldLost < 0) show(shieldLost, 0, 0);
  if (target.isDead && (hasDied || base.value < 0 || ticks < 0)) board.playDying(target);
  else if (base.value < 0) board.playHit(id);
  PosUtils.recover(at);
}

/** A shot after the end, or between two battles: it shows, but never kills. */
export function landShamRes(
  board: BattleBlackboard,
  { baseResVo: base, sourceId, skillId }: BattleResVo,
): void {
  const id = base.entityId;
  const target = board.getEntityData(id);
  if (!target) return;
  const { value, status } = base;
  if (value < 0) {
    target.life -= Math.min(Math.ceil(target.lifeMax / SHAM_DAMAGE_DIVISOR), target.life / 2);
    board.change(id, UI_INFO);
    board.updateTeamsHpInfo();
  }
  if (value || status) {
    const at = board.getEntityPos(id);
    board.hud?.addDamage(sourceId, id, at, skillId, value, status, 0);
    PosUtils.recover(at);
  }
  if (value < 0 && !target.isDead) board.playAction(id, 'hit', 1, true);
}

function revive(board: BattleBlackboard, target: BattleEntityData, idxID: number): void {
  board.resetEntity(target.entityId);
  // Older results can't kill the target again.
  target._revivedBy = idxID;
}

function changeBuffs(board: BattleBlackboard, target: BattleEntityData, base: BaseRes, at: Position): void {
  const added = Array.from(base.buffAdd, (buff) => new BuffData(buff));
  for (const { config, type } of added) {
    if (config?.jumpName) board.hud?.addJumpMsg(config.jumpName, at, Math.floor(type / TYPES_PER_BUFF_KIND));
  }
  target.buffs.push(...added);
  for (const xId of base.buffRemove) {
    const place = target.buffs.findIndex((buff) => buff.xId === xId);
    if (place >= 0) target.buffs.splice(place, 1);
  }
}
