/**
 * The rules of a fight. The client's simulation, the server's battles and the check of the tables all use them.
 * They need no clock and no screen, and their random numbers depend only on the fight's seed and the number of each
 * result: the same teams and the same seed give the same fight everywhere, however fast it is shown.
 *
 * ```ts
 * const fight = new Fight({ seed: seedOf(uuid), maxRound: 15, fighters: entities.map(fighterOf) });
 *
 * // At once:
 * fight.run();                // EBattleResultWin or EBattleResultLose, for the attackers; then fight.totals()
 *
 * // Or step by step: a round's start, each action, the round's end. The state of the fight is already that after the
 * // step; the screen plays `step.results` in their order.
 * for (let step = fight.next(); step; step = fight.next()) show(step);
 * fight.waiting;              // ids of the fighters who have yet to act in this round, in their order
 *
 * // Between two steps a helper may shoot: a tap is skill 1000 of the torch.
 * fight.shoot(torchId, 1000); // its results; none when no target is left
 * fight.setAttribute(torchId, Attr.Atk, attack);
 *
 * // Or as the record that the protocol sends, all rounds at once:
 * const { rounds, result, entityResults } = recordOf(new Fight(…));
 * ```
 *
 * `fighterOf` takes a fighter of the protocol (`SBattleEntity_BattleDef_S2C`) or anything with the same members. Its
 * `attr` holds attack, life, defence and speed as whole numbers, and all others as ten-thousandths.
 *
 * `heroFighter`, `creepFighter` and `enemiesOf` make fighters from table rows. `doublesOf` adds those whom their skills
 * may call.
 *
 * Results: the first of an action has `effectId` 0 and describes the actor: its anger, and in `buffAccount` what its
 * buffs did before it acted. The others are the effects of skills. A passive skill that an action sets off follows with
 * its own `skillId` and its bearer as the source. `actionsOf` splits a recorded round into actions. A fallen fighter
 * loses its buffs without a result. One that is revived gets a result with those that it still has.
 */
export { actionsOf } from './actionsOf';
export { doublesOf } from './called';
export { chooseTargets } from './chooseTargets';
export { entityOf } from './entityOf';
export { Fight } from './Fight';
export { entityId, fighterOf, placeOf, sideOf } from './fighterOf';
export { type CreepRow, creepFighter, enemiesOf, heroFighter, type TableFighter } from './fighters';
export { seedOf } from './Luck';
export { type FightRecord, recordOf } from './recordOf';
export * from './types';
