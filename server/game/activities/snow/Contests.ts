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
import { rankRows } from '../../rankings/rankings';
import { DAYS } from '../../world/index';
import type { Act } from '../Act';
import { activity, newsDesk, type Shows } from '../activity';
import { festival, type Runs, weekly } from '../runs';
import { addScore, type Contest, guildMates, guildRows, payAtEnd, rowOf, standingsOf } from './contest';

/**
 * Score of the best neighbour at a day's end. A player who spends the 30 tries of a day is about 100th among the
 * airships, and 6th at the feast, which shows the first seven.
 */
const TOP_SCORES = { [ActivityType.ResourceRanking]: 300, [ActivityType.ThanksgivingFeast]: 72 } as const;
type ContestCode = keyof typeof TOP_SCORES;
const MAX_SPENT_AT_ONCE = 99_999;
/** Number of spent items that bring a summoning ticket. */
const SPENT_PER_TICKET = 10;
/** Reward for each spent item. */
const SPENDING_REWARD = share(10, Item.Honey);

/** Number of places shown from the top of the ranking, and on either side of the player. */
const [TOP_PLACES, PLACES_AROUND] = [7, 3];

/** The part of the ranking that the screens show. */
function shownTo(act: Act, contest: Contest) {
  const { player } = act;
  const rows = standingsOf(player, contest).map(
    (standing, place) => [standing.person.role.id, place, standing] as const,
  );
  const ownPlace = rows.findIndex(([id]) => id === player.id);
  return rows
    .filter(
      ([, place]) => place < TOP_PLACES || (ownPlace >= 0 && Math.abs(place - ownPlace) <= PLACES_AROUND),
    )
    .map(([, place, standing]) => rowOf(standing, place));
}

const contests: readonly (readonly [code: ContestCode, thing: Item, shows: Shows, runs: Runs])[] = [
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
            `挂机收益中每${FIND_TIME}分钟获得1份煤炭，每份煤炭让飞艇前进1里程，并带回一份礼物。每${SPENT_PER_TICKET}份还有一张招募券。`,
            `Your adventure earns you a lump of coal every ${FIND_TIME} minutes. Each takes your airship a mile further and brings a gift, every ${SPENT_PER_TICKET} also a summoning ticket.`,
          ),
        ],
        [
          say(
            '里程每天从零开始。每天结束时，当天参与的玩家会按个人与联盟的排名收到奖励邮件。',
            'Miles start at zero every day. When the day ends, players who took part get rewards by mail for their own place and that of their guild.',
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
            `挂机收益中每${FIND_TIME}分钟获得1份烤鸡，每吃一份都有一份礼物。每${SPENT_PER_TICKET}份还有一张招募券。`,
            `Your adventure earns you a roast chicken every ${FIND_TIME} minutes. Each comes with a gift, every ${SPENT_PER_TICKET} also with a summoning ticket.`,
          ),
        ],
        [
          say(
            `吃得最多的${TOP_PLACES}位坐在桌边。榜单每天从零开始。每天结束时，当天参与的玩家会按个人与联盟的排名收到奖励邮件。`,
            `The ${TOP_PLACES} who eat most sit at the table. The ranking starts over every day. When the day ends, players who took part get rewards by mail for their own place and that of their guild.`,
          ),
        ],
      ],
    },
    festival(12, 12),
  ],
];

const byCode = new Map<number, Contest>();

for (const [code, thing, shows, runs] of contests) {
  const race: Contest = { code, table: DAYS, top: TOP_SCORES[code] };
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
    // Items towards the next ticket count on.
    keeps: (last?: { spent: number }) => ({ spent: (last?.spent ?? 0) % SPENT_PER_TICKET }),
    tell: (act) => ({ spent: act.own.spent }),
    operate(act, args) {
      const num = args.num('num');
      if (num < 1 || num > MAX_SPENT_AT_ONCE) return undefined;
      const { own, player } = act;
      const tickets =
        Math.floor((own.spent + num) / SPENT_PER_TICKET) - Math.floor(own.spent / SPENT_PER_TICKET);
      return {
        costs: [item(thing, num)],
        gives: [...times([SPENDING_REWARD], num), ...(tickets ? [item(Item.SummonTicket, tickets)] : [])],
        after() {
          own.spent += num;
          addScore(player, race, num);
          // Sent after the reply.
          clock.after(0.001, () => newsDesk.tell(player, code));
        },
      };
    },
  });
}

/** Both contests use the same rankings; the activity's code tells them apart. */
const raceOf = (code = 0) => byCode.get(code) ?? byCode.get(ActivityType.ResourceRanking);
rankRows(RankingType.RankingTypeActivity23Player, (realm, _, code) => {
  const race = raceOf(code);
  return race ? standingsOf(realm, race).map(rowOf) : [];
});
rankRows(RankingType.RankingTypeActivity23Guild, (realm, _, code) => {
  const race = raceOf(code);
  return race ? guildRows(realm, race) : [];
});
