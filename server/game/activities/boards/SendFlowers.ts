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
 * What the players of a game server have given, by the heroes' codes. It begins anew with each run: that ends for all at
 * once, but whoever is new joins in later.
 */
const given = shared('Flowers', () => ({ end: 0, heroes: {} as Record<string, number> }));

const heroes = roster.slice(0, 16).map(({ kind }) => heroCode(kind, 1));
const HOUR = 3600;
const WEEK = 7 * 24 * HOUR;
/** All neighbours together give the best loved hero so many in an hour. */
const PER_HOUR = 420;
/** So many flowers bring a ticket. */
const TICKET = 10;
/** Seconds after which others give again. */
const ROUND = 600;
const MOST = 99_999;

/** For each flower. */
const thanks = share(10, Item.Honey);

/** Others love some more than others, and each week other ones. */
function fromOthers(act: Act, place: number): number {
  const start = Math.min(act.start, act.end + 1 - WEEK);
  const rank = (place * 7 + Math.floor(start / (24 * HOUR)) * 5) % heroes.length;
  // The list rests a while, so that what a player sees is what there is.
  const hours = Math.floor((act.now - start) / ROUND) * (ROUND / HOUR);
  return Math.floor((PER_HOUR * hours) / (1 + 0.22 * rank)) + heroes.length - rank;
}

function fromPlayers(act: Act): Record<string, number> {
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
          `The adventure's earnings bring a rose every ${FIND_TIME} minutes. Give it to a hero you love.`,
        ),
      ],
      [
        say(
          `每送出一枝，英雄都会回赠蜂蜜；每送出${TICKET}枝，还会回赠一张招募券。`,
          `The hero thanks you for each rose with honey, and for every ${TICKET} with a summoning ticket.`,
        ),
      ],
      [say('榜单统计本服所有玩家送出的玫瑰。', 'The list counts the roses of all players on this server.')],
    ],
  },
  runs: weekly(9, 12),
  rule: flowers,
  config: [[item(Item.Rose, 1)], [thanks]] as const,
  keeps: () => ({ sent: 0 }),
  tell(act) {
    const players = fromPlayers(act);
    const ranks = heroes.map((hero, place) => [hero, fromOthers(act, place) + (players[hero] ?? 0)] as const);
    return { ranks: ranks.sort((a, b) => b[1] - a[1]), sent: act.own.sent };
  },
  grants: () => ({ finds: [Item.Rose] }),
  operate(act, args) {
    const [id, num] = [args.num('id'), args.num('num')];
    if (!heroes.includes(id) || num < 1 || num > MOST) return undefined;
    const { own } = act;
    const tickets = Math.floor((own.sent + num) / TICKET) - Math.floor(own.sent / TICKET);
    return {
      costs: [item(Item.Rose, num)],
      gives: [...times([thanks], num), ...(tickets ? [item(Item.SummonTicket, tickets)] : [])],
      after() {
        own.sent += num;
        const players = fromPlayers(act);
        players[id] = (players[id] ?? 0) + num;
      },
    };
  },
});
