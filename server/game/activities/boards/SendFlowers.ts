import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { flowers } from '#rules/activities/flowers';
import { FIND_TIME } from '#rules/growth/earnings';
import { heroCode, Item, item, share } from '#tables/game/codes';
import { roster } from '#tables/game/roster';
import { say } from '#tables/game/say';
import { times } from '../../entities';
import { shared } from '../../world/index';
import type { Act } from '../Act';
import { activity } from '../activity';
import { weekly } from '../runs';

/**
 * Flowers given by the players of a game server, by hero code. `end` identifies the run: new players join it later than
 * others, but it ends for all at once.
 */
const given = shared('Flowers', () => ({ end: 0, heroes: {} as Record<string, number> }));

const heroes = roster.slice(0, 16).map(({ kind }) => heroCode(kind, 1));
const HOUR = 3600;
const WEEK = 7 * 24 * HOUR;
/** Flowers per hour that all neighbours together give to the most popular hero. */
const FLOWERS_PER_HOUR = 420;
const FLOWERS_PER_TICKET = 10;
/** Seconds between two updates of the neighbours' flowers. */
const UPDATE_INTERVAL = 600;
const MAX_FLOWERS_AT_ONCE = 99_999;

/** Reward for each flower. */
const thanks = share(10, Item.Honey);

/** Flowers that the neighbours have given to a hero. Which heroes are popular changes every week. */
function flowersOfNeighbours(act: Act, place: number): number {
  const start = Math.min(act.start, act.end + 1 - WEEK);
  const rank = (place * 7 + Math.floor(start / (24 * HOUR)) * 5) % heroes.length;
  // Whole intervals only, so that the list doesn't change while the player reads it.
  const hours = Math.floor((act.now - start) / UPDATE_INTERVAL) * (UPDATE_INTERVAL / HOUR);
  return Math.floor((FLOWERS_PER_HOUR * hours) / (1 + 0.22 * rank)) + heroes.length - rank;
}

function flowersOfPlayers(act: Act): Record<string, number> {
  const bunches = given(act.player);
  if (bunches.end !== act.end) Object.assign(bunches, { end: act.end, heroes: {} });
  return bunches.heroes;
}

activity({
  code: ActivityType.ValentineSendFlowers,
  shows: {
    title: say('花语传情', 'Roses'),
    icon: 'rose',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 5,
    help: [
      [say('花语传情', 'Roses'), 1],
      [
        say(
          `挂机收益中每${FIND_TIME}分钟获得1枝玫瑰，可以送给喜爱的英雄。`,
          `Your adventure earns you a rose every ${FIND_TIME} minutes. Give it to a hero you love.`,
        ),
      ],
      [
        say(
          `每送出一枝，英雄都会回赠蜂蜜；每送出${FLOWERS_PER_TICKET}枝，还会回赠一张招募券。`,
          `The hero thanks you for each rose with honey, and for every ${FLOWERS_PER_TICKET} with a summoning ticket.`,
        ),
      ],
      [
        say(
          '榜单统计本服所有玩家送出的玫瑰。',
          'The ranking counts the roses of all players on this server.',
        ),
      ],
    ],
  },
  runs: weekly(9, 12),
  rule: flowers,
  config: [[item(Item.Rose, 1)], [thanks]] as const,
  // Flowers towards the next ticket count on.
  keeps: (last?: { sent: number }) => ({ sent: (last?.sent ?? 0) % FLOWERS_PER_TICKET }),
  tell(act) {
    const players = flowersOfPlayers(act);
    const ranks = heroes.map(
      (hero, place) => [hero, flowersOfNeighbours(act, place) + (players[hero] ?? 0)] as const,
    );
    return { ranks: ranks.sort((a, b) => b[1] - a[1]), sent: act.own.sent };
  },
  grants: () => ({ finds: [Item.Rose] }),
  operate(act, args) {
    const [id, num] = [args.num('id'), args.num('num')];
    if (!heroes.includes(id) || num < 1 || num > MAX_FLOWERS_AT_ONCE) return undefined;
    const { own } = act;
    const tickets =
      Math.floor((own.sent + num) / FLOWERS_PER_TICKET) - Math.floor(own.sent / FLOWERS_PER_TICKET);
    return {
      costs: [item(Item.Rose, num)],
      gives: [...times([thanks], num), ...(tickets ? [item(Item.SummonTicket, tickets)] : [])],
      after() {
        own.sent += num;
        const players = flowersOfPlayers(act);
        players[id] = (players[id] ?? 0) + num;
      },
    };
  },
});
