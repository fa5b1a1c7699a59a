/**
 * The rules of a fight. The client's simulation, the server's battles and the check of the tables all call them.
 * They know no clock and no screen, and draw their luck from the fight's seed and the number of each result, so the
 * same teams and the same seed give the same fight everywhere, however fast it is shown.
 *
 * ```ts
 * const fight = new Fight({ seed: seedOf(uuid), maxRound: 15, fighters: entities.map(fighterOf) });
 *
 * // At once:
 * fight.run();                // EBattleResultWin or EBattleResultLose, for those who attack; then fight.totals()
 *
 * // Or step by step: a round's start, each action, the round's end. Everything that a step tells has already
 * // happened in the fight; whoever shows it plays `step.results` in their order.
 * for (let step = fight.next(); step; step = fight.next()) show(step);
 * fight.waiting;              // the ids of those who are still to act in this round, in their order
 *
 * // Between two steps somebody from outside may strike: a tap is skill 1000 of the torch.
 * fight.shoot(torchId, 1000); // its results; none when nobody is left to be hit
 * fight.setAttribute(torchId, Attr.Atk, attack);
 *
 * // Or as the record that the protocol sends, all rounds at once:
 * const { rounds, result, entityResults } = recordOf(new Fight(…));
 * ```
 *
 * `fighterOf` takes a fighter of the protocol (`SBattleEntity_BattleDef_S2C`) or anything with the same members. Its
 * `attr` holds attack, life, defence and speed as whole numbers, and all others as ten-thousandths.
 *
 * `heroFighter`, `creepFighter` and `enemiesOf` make fighters of the tables' rows. `doublesOf` adds those whom their skills
 * may call.
 *
 * Results: the first of an action has `effectId` 0 and tells how the actor himself stands (his anger, and what his
 * buffs did before he moved, as `buffAccount`). The others are the effects of skills. A passive skill that an action
 * sets off follows with its own `skillId` and its bearer as the source. `actionsOf` cuts a recorded round into them.
 * Who falls loses his buffs without a word; whoever comes back (his life is above 0 again) is told those that he has.
 */
export { actionsOf } from './actionsOf';
export { doublesOf } from './called';
export { chooseTargets } from './chooseTargets';
export { entityOf } from './entityOf';
export { Fight } from './Fight';
export { type EntityRecord, entityId, fighterOf, placeOf, sideOf } from './fighterOf';
export { type CreepRow, creepFighter, enemiesOf, heroFighter, type TableFighter } from './fighters';
export { seedOf } from './Luck';
export { type FightRecord, recordOf } from './recordOf';
export * from './types';
