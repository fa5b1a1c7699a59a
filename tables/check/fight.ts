import { Attr, BattleOutcome, BattleSide } from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { creepFighter, doublesOf, entityId, Fight, type FighterSetup, sideOf } from '#rules/fight/index';
import { companions } from '#rules/growth/companions';
import { creepAt } from '#rules/growth/stageStrength';

/** The player's own taps: the damage of each, and their number during one action of a fighter. */
interface Taps {
  readonly damage: number;
  readonly perAction: number;
}

/** The skill of a tap, and the id of the invisible fighter that uses it. */
const TAP_SKILL = 1000;
const HAND_ID = 1197;
const ATTACK: number = BattleSide.EBattleSideAttack;

const handOf = ({ damage }: Taps): FighterSetup => ({
  id: HAND_ID,
  race: Race.None,
  profession: Profession.Common,
  skills: [TAP_SKILL],
  isHelper: true,
  attributes: { [Attr.Atk]: damage, [Attr.Life]: 1 },
});

/** A team as strong as players who have passed this stage. */
export const teamAt = (stage: number): FighterSetup[] =>
  companions().map((heroId = 0, i) =>
    creepFighter(entityId(BattleSide.EBattleSideDefence, i + 1), { code: 0, heroId, ...creepAt(stage) }),
  );

/**
 * Plays a whole fight. The returned team has the lives that are left, so that it can go into the next round, and the
 * damage is all that it has done. Without a team the taps alone decide.
 */
export function fight(
  team: readonly FighterSetup[],
  enemies: readonly FighterSetup[],
  rounds: number,
  random: () => number,
  taps?: Taps,
): { isWon: boolean; actions: number; team: FighterSetup[]; damage: number } {
  const placed = team.map((hero, i) => ({ ...hero, id: entityId(BattleSide.EBattleSideAttack, i + 1) }));
  const seed = Math.floor(random() * 2 ** 32);
  const called = doublesOf([...placed, ...enemies]);
  const fighters = [...placed, ...enemies, ...called, ...(taps ? [handOf(taps)] : [])];
  const battle = new Fight({ seed, maxRound: rounds, fighters, isGuide: !team.length });
  let actions = 0;
  let due = 0;
  while (!battle.result) {
    const step = battle.next();
    if (!step && (team.length || !taps?.perAction)) break;
    if (step && !step.skillId) continue;
    actions++;
    for (due += taps?.perAction ?? 0; due >= 1; due--) battle.shoot(HAND_ID, TAP_SKILL);
  }
  return {
    isWon: battle.result === BattleOutcome.EBattleResultWin,
    actions,
    team: placed.map((hero) => ({ ...hero, life: battle.find(hero.id)?.life })),
    damage: battle
      .totals()
      .reduce((sum, { entityId: id, totalHurt }) => sum + (sideOf(id) === ATTACK ? totalHurt : 0), 0),
  };
}
