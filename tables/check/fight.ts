import { Attr, BattleOutcome, BattleSide } from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { doublesOf, entityId, Fight, type FighterSetup, sideOf } from '#rules/fight/index';

/** The player's own taps: the damage of each, and how many fall while one fighter acts. */
export interface Taps {
  readonly damage: number;
  readonly perAction: number;
}

/** What a tap does, and from where. */
const TAP_SKILL = 1000;
const HAND = 1197;
const ATTACK: number = BattleSide.EBattleSideAttack;

const handOf = ({ damage }: Taps): FighterSetup => ({
  id: HAND,
  race: Race.None,
  profession: Profession.Common,
  skills: [TAP_SKILL],
  isHelper: true,
  attributes: { [Attr.Atk]: damage, [Attr.Life]: 1 },
});

/**
 * Fights it out, and answers who won, after how many actions, the team as it stands then, and the damage that it has
 * done: what is left of it goes into the next round. Without a team the taps alone decide it.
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
  const course = new Fight({ seed, maxRound: rounds, fighters, isGuide: !team.length });
  let actions = 0;
  let due = 0;
  while (!course.result) {
    const step = course.next();
    if (!step && (team.length || !taps?.perAction)) break;
    if (step && !step.skillId) continue;
    actions++;
    for (due += taps?.perAction ?? 0; due >= 1; due--) course.shoot(HAND, TAP_SKILL);
  }
  return {
    isWon: course.result === BattleOutcome.EBattleResultWin,
    actions,
    team: placed.map((hero) => ({ ...hero, life: course.find(hero.id)?.life })),
    damage: course
      .totals()
      .reduce((sum, { entityId: id, totalHurt }) => sum + (sideOf(id) === ATTACK ? totalHurt : 0), 0),
  };
}
