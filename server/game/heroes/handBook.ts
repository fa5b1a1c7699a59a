import { HeroLO, HeroStarHandbookLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { give } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { heroesOf } from './state';

/** The score that all handbooks add to, with its rewards. */
const own = part('HandBook', () => ({
  score: 0,
  /** Scores whose reward was claimed. */
  paid: [] as number[],
  /** Hero codes whose points were claimed. */
  heroes: [] as number[],
}));

export const handBookInfo = (player: Player) => {
  const { score, paid, heroes } = own(player);
  return { starExp: score, starTargeted: paid, starReceivedList: heroes };
};

/** Adds points to the score of all handbooks. */
export function addStarPoints(player: Player, points: number): void {
  own(player).score += points;
}

/** Claims the points of an entry, once, if the player ever had it. Adds its code to `claimed`. */
export function claimPoints(
  player: Player,
  code: number,
  row: { readonly starPoint: number } | undefined,
  { had, claimed }: { had: readonly number[]; claimed: number[] },
): number {
  demand(row && had.includes(code) && !claimed.includes(code));
  claimed.push(code);
  addStarPoints(player, row.starPoint);
  return row.starPoint;
}

export function claimHeroPoint(player: Player, code: number) {
  const { history: had } = heroesOf(player);
  claimPoints(player, code, HeroLO.get(code), { had, claimed: own(player).heroes });
  return { commonInfo: handBookInfo(player) };
}

export function claimScoreReward(player: Player, id: number) {
  const { score, paid } = own(player);
  const row = HeroStarHandbookLO.get(id);
  demand(row && score >= id && !paid.includes(id));
  paid.push(id);
  return { clientReward: give(player, readJson(row.reward)) };
}

/**
 * For trying the game out: fills a rich player's handbook with all forms up to the owned ones. A third of the kinds
 * are unclaimed, a third have their last forms left, and the rest are claimed. The last score rewards are left, too.
 */
export function fillHandBook(player: Player): void {
  const { heroes, paid } = own(player);
  const { heroes: owned, history } = heroesOf(player);
  if (heroes.length) return;
  owned.forEach(({ code }, place) => {
    const top = HeroLO.get(code);
    const forms = HeroLO.store
      .getValues()
      .filter(({ subType, initStar }) => subType === top?.subType && initStar <= top.initStar)
      .sort((a, b) => a.initStar - b.initStar);
    for (const form of forms) if (!history.includes(form.code)) history.push(form.code);
    const claimed = [0, forms.length - 2, forms.length][place % 3];
    for (const form of forms.slice(0, Math.max(0, claimed))) {
      heroes.push(form.code);
      addStarPoints(player, form.starPoint);
    }
  });
  const reached = HeroStarHandbookLO.store.getKeys().filter((id) => id <= own(player).score);
  paid.push(...reached.slice(0, -3));
}
