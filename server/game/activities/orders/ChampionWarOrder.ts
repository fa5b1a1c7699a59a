import { ActivityType } from '#proxy/proto/ActivityProto';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { floorPass } from '../passes';
import { passSteps } from '../passGifts';
import { always } from '../runs';

/** Floors with gifts: two in each of the first ten towers, then one, at the top. */
const floors = [...range(1, 20).map((i) => 5 * i), ...range(11, 19).map((tower) => 10 * tower)];

/** The pass for the tower mode. It opens after the first tower and never ends. */
activity({
  code: ActivityType.ChampionWarOrder,
  shows: { title: say('荣耀契约', 'Tower Pass'), icon: 'castle', stage: 18 },
  runs: always,
  ...floorPass(passSteps(floors), 68, 10),
});
