import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { contest, contestThing, thingOfContest } from '#rules/activities/contest';
import { FIND_TIME } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { times } from '../../entities';
import { rankRows } from '../../rankings';
import { DAYS } from '../../world/index';
import type { Act } from '../Act';
import { activity, newsDesk, type Shows } from '../activity';
import { festival, type Runs, weekly } from '../runs';
import { addScore, type Contest, guildMates, guildRows, payAtEnd, rowOf, standingsOf } from './contest';

/**
 * The first neighbour spends so much on a day, by the contests' codes. Who spends his 30 tries is about the hundredth
 * among the airships, and the sixth at the table, which seats seven.
 */
const TOPS = { [ActivityType.ResourceRanking]: 300, [ActivityType.ThanksgivingFeast]: 72 } as const;
const MOST = 99_999;
/** So many things bring a ticket. */
const TICKET = 10;
/** What each brings. */
const TREAT = share(10, Item.Honey);

/** Seats at the table, and how many are told of before and behind the player. */
const [FIRST, AROUND] = [7, 3];

/** Those whom the screens show. */
function shownTo(act: Act, contest: Contest) {
  const { player } = act;
  const rows = standingsOf(player, contest).map(
    (standing, place) => [standing.person.role.id, place, standing] as const,
  );
  const own = rows.findIndex(([id]) => id === player.id);
  return rows
    .filter(([, place]) => place < FIRST || (own >= 0 && Math.abs(place - own) <= AROUND))
    .map(([, place, standing]) => rowOf(standing, place));
}

const contests: readonly (readonly [code: keyof typeof TOPS, thing: Item, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.ResourceRanking,
    Item.Coal,
    {
      title: say('飞艇冲榜', 'Airships'),
      icon: 'rocket',
      mood: 'day',
      entrance: Entrance.CYCLE,
      place: 5,
      help: [
        [say('飞艇冲榜', 'Airships'), 1],
        [
          say(
            `挂机收益中每${FIND_TIME}分钟获得1份煤炭，每份煤炭让飞艇前进1里程，并带回一份礼物。每${TICKET}份还有一张招募券。`,
            `You earn one coal every ${FIND_TIME} minutes of adventure. Each takes your airship a mile further and brings a gift, every ${TICKET} also a summoning ticket.`,
          ),
        ],
        [
          say(
            '里程每天从零开始。每天结束时，按个人与联盟的排名通过邮件发放奖励。',
            'Miles start at zero every day. At its end rewards come by mail, for you and for your guild.',
          ),
        ],
      ],
    },
    weekly(6, 12),
  ],
  [
    ActivityType.ThanksgivingFeast,
    Item.RoastChicken,
    {
      title: say('感恩盛宴', 'The Feast'),
      icon: 'poultry-leg',
      mood: 'dusk',
      entrance: Entrance.COMMON2,
      place: 5,
      help: [
        [say('感恩盛宴', 'The Feast'), 1],
        [
          say(
            `挂机收益中每${FIND_TIME}分钟获得1份烤鸡，每吃一份都有一份礼物。每${TICKET}份还有一张招募券。`,
            `The adventure's earnings bring a roast chicken every ${FIND_TIME} minutes. Each comes with a gift, every ${TICKET} also with a summoning ticket.`,
          ),
        ],
        [
          say(
            `吃得最多的${FIRST}位坐在桌边。榜单每天从零开始，每天结束时按个人与联盟的排名通过邮件发放奖励。`,
            `The ${FIRST} who eat most sit at the table. The ranking starts anew every day. At its end rewards come by mail, for you and for your guild.`,
          ),
        ],
      ],
    },
    festival(12, 12),
  ],
];

const byCode = new Map<number, Contest>();

for (const [code, thing, shows, runs] of contests) {
  const race: Contest = { code, table: DAYS, top: TOPS[code] };
  byCode.set(code, race);
  payAtEnd(race, {
    players: [RankingType.RankingTypeActivity23Player, MailType.EMailTypeRankingTypeActivity23Player],
    guilds: [RankingType.RankingTypeActivity23Guild, MailType.EMailTypeRankingTypeActivity23Guild],
  });
  activity({
    code,
    shows,
    runs,
    rule: contest,
    config: [],
    tell: (act) => ({ ranks: shownTo(act, race) }),
    grants: () => ({ finds: [thing] }),
    detail: (act) => guildMates(act.player, race),
    enrich: (act) => addScore(act.player, race, 100),
  });
  activity({
    code: thingOfContest(code),
    runs,
    rule: contestThing,
    config: [thing],
    shows: { title: shows.title, icon: shows.icon },
    keeps: () => ({ spent: 0 }),
    tell: (act) => ({ spent: act.own.spent }),
    operate(act, args) {
      const num = args.num('num');
      if (num < 1 || num > MOST) return undefined;
      const { own, player } = act;
      const tickets = Math.floor((own.spent + num) / TICKET) - Math.floor(own.spent / TICKET);
      return {
        costs: [item(thing, num)],
        gives: [...times([TREAT], num), ...(tickets ? [item(Item.SummonTicket, tickets)] : [])],
        after() {
          own.spent += num;
          addScore(player, race, num);
          // After the answer, as all news.
          clock.after(1, () => newsDesk.tell(player, code));
        },
      };
    },
  });
}

/** Both contests have the same lists, and tell them apart by their codes. */
const raceOf = (code = 0) => byCode.get(code) ?? byCode.get(ActivityType.ResourceRanking);
rankRows(RankingType.RankingTypeActivity23Player, (realm, _, code) => {
  const race = raceOf(code);
  return race ? standingsOf(realm, race).map(rowOf) : [];
});
rankRows(RankingType.RankingTypeActivity23Guild, (realm, _, code) => {
  const race = raceOf(code);
  return race ? guildRows(realm, race) : [];
});
