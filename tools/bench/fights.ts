import { HeroLO } from '#config/table/heroes';
import { BattleSide } from '#proxy/proto/BattleProto';
import { entityId, Fight, heroFighter } from '#rules/fight/index';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { median, type Ratio, ratioOf } from './compare';

/** Maximum milliseconds for a fight that isn't shown. */
const LIMIT = 3;
const ROUNDS = 10;
const PLACES = [1, 2, 3, 4, 5];
/** Number of computed fights. Only those that last exactly `ROUNDS` rounds are timed. */
const FIGHTS = 5000;

/** Measures how long fights of five against five take to compute. */
export function benchFights(): Ratio {
  readGame(main, preload);
  const heroes = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const times: number[] = [];
  for (let seed = 0; seed < FIGHTS; seed++) {
    const team = (side: BattleSide) =>
      PLACES.map((place) => {
        const { code } = heroes[(seed * 7 + place * 13 + side * 5) % heroes.length];
        return heroFighter(entityId(side, place), { code, level: 40, section: 4 });
      });
    const fighters = [...team(BattleSide.EBattleSideAttack), ...team(BattleSide.EBattleSideDefence)];
    const start = performance.now();
    const fight = new Fight({ seed, maxRound: 2 * ROUNDS, fighters });
    fight.run();
    if (fight.round === ROUNDS) times.push(performance.now() - start);
  }
  return ratioOf(`fight: ${ROUNDS} rounds worked out / what they may take, ms`, median(times), LIMIT);
}

if (process.argv[1] === import.meta.filename) console.log(benchFights());
