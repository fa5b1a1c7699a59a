import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { MELTED_ID, SnowDeed, snowField } from '#rules/activities/snowField';
import { FIND_TIME } from '#rules/growth/earnings';
import { Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { DAY } from '../../days';
import type { Extra } from '../../dev/commands';
import type { Amount } from '../../entities';
import { rankRows } from '../../rankings/rankings';
import { WEEKS } from '../../world/index';
import type { Act } from '../Act';
import { activity, type Outcome } from '../activity';
import { festival } from '../runs';
import { addScore, type Contest, guildMates, guildRows, payAtEnd } from './contest';

/** Rows and columns of each field, and the level of the snowman to build. One festival's snow is enough for all. */
const fields = [
  { size: [4, 4], wanted: 2 },
  { size: [4, 5], wanted: 3 },
  { size: [5, 5], wanted: 4 },
  { size: [6, 5], wanted: 5 },
  { size: [6, 5], wanted: 6 },
  { size: [6, 5], wanted: 7 },
] as const;
const MAX_LEVEL = 7;

/** Number of snowballs in a snowman, and points for the merge that makes it. */
const pointsFor = (level: number) => 2 ** (level - 1);

interface Snow {
  /** Level of the snowman on each cell; 0: empty. */
  land: number[];
  /** Number of completed fields. */
  left: number;
  /** Highest level built. */
  best: number;
  score: number;
}

/** Ranking of the guilds by their members' points, from Wednesday on. One festival's snow brings about 700 points. */
const guilds: Contest = { code: ActivityType.SnowmanMerge, table: WEEKS, begins: 2 * DAY, top: 1500 };
rankRows(RankingType.RankingTypeNewZoneBeachRank, (realm) => guildRows(realm, guilds));
payAtEnd(guilds, { guilds: [RankingType.RankingTypeNewZoneBeachRank, MailType.EMailTypeNewZoneBeachRank] });

const fieldOf = ({ left }: Snow) => Math.min(left, fields.length - 1);

/** Updates the saved state: removes claimed snowmen, and moves the others to the next field in their order. */
function updatedState(act: Act<Snow>): Snow {
  const { own } = act;
  while (act.taken(own.left + 1)) {
    const wanted = own.land.indexOf(fields[fieldOf(own)].wanted);
    own.land = own.land.filter((level, place) => level && place !== wanted);
    own.left++;
  }
  const [rows, columns] = fields[fieldOf(own)].size;
  while (own.land.length < rows * columns) own.land.push(0);
  return own;
}

/** Reads cells from a request, counted from 0. Undefined if one is wrong or named twice. */
function placesIn(args: readonly Extra[], { land }: Snow): number[] | undefined {
  const places = args.map((place) => place.num() - 1);
  const isGood = new Set(places).size === places.length && places.every((place) => place in land);
  return places.length && isGood ? places : undefined;
}

/** The snow in the snowmen that are left. When the festival ends, players get it back for the next one. */
function snowOf(act: Act<Snow>, own: Snow): Amount[] {
  const field = fieldOf(own);
  // A snowman that has reached the target is claimed first.
  if (!act.taken(field + 1) && own.land.includes(fields[field].wanted)) return [];
  const num = own.land.reduce((sum, level) => sum + (level && pointsFor(level)), 0);
  return num ? [item(Item.Snowflake, num)] : [];
}

function plant(own: Snow, args: Extra): Outcome | undefined {
  const places = placesIn(args.list('info'), own);
  if (!places?.every((place) => !own.land[place])) return undefined;
  return {
    costs: [item(Item.Snowflake, places.length)],
    after() {
      for (const place of places) own.land[place] = 1;
      own.best = Math.max(own.best, 1);
    },
  };
}

/** Merges pairs of snowmen. The first of each pair stays on its cell. */
function merge(act: Act<Snow>, own: Snow, pairs: readonly (readonly Extra[])[]): Outcome | undefined {
  const places = placesIn(pairs.flat(), own);
  const { wanted } = fields[fieldOf(own)];
  const isPair = (pair: readonly Extra[]) => {
    const [level, other] = pair.map((place) => own.land[place.num() - 1]);
    return pair.length === 2 && level > 0 && level === other && level < wanted;
  };
  if (!places || !pairs.every(isPair)) return undefined;
  return {
    after() {
      let points = 0;
      for (let i = 0; i < places.length; i += 2) {
        const level = ++own.land[places[i]];
        own.land[places[i + 1]] = 0;
        own.best = Math.max(own.best, level);
        points += pointsFor(level);
      }
      own.score += points;
      addScore(act.player, guilds, points);
    },
  };
}

/** Reward for a field's snowman. */
const giftOf = (field: number) => [item(Item.SummonTicket, field + 1)];

/** Snowflakes for each field. Each level takes two snowmen of the level below. */
const snowflakes = fields.map(({ wanted }) => 2 ** (wanted - 1));

const help = [
  [say('雪人乐园', 'Snowmen'), 1],
  [
    say(
      `挂机收益中每${FIND_TIME}分钟获得1片雪花，每片雪花堆一个雪球。`,
      `Your adventure earns you a snowflake every ${FIND_TIME} minutes. Each makes a snowball.`,
    ),
  ],
  [
    say(
      '把两个相同等级的雪人拖到一起，就会变成高一级的雪人，并获得积分。',
      'Drag two snowmen of the same level together: they become one of the next level, and you earn points.',
    ),
  ],
  [
    say(
      `堆出雪场的目标雪人即可领取招募券，其余雪人一起前往下一个雪场。${fields.length}个雪场依次需要${snowflakes.join('、')}片雪花。`,
      `Build the snowman that the field asks for to claim summoning tickets. The others move on to the next field. Snowflakes needed for each field: ${snowflakes.join(', ')}.`,
    ),
  ],
  [
    say(
      '周一，获得积分的玩家会按联盟排名收到奖励邮件。',
      'On Monday, players who earned points get rewards by mail for the place of their guild.',
    ),
  ],
] as const;

activity({
  code: ActivityType.SnowmanMerge,
  shows: {
    title: say('雪人乐园', 'Snowmen'),
    icon: 'snowman',
    mood: 'day',
    entrance: Entrance.COMMON,
    place: 6,
  },
  runs: festival(2, 12),
  rule: snowField,
  config: [
    [item(Item.Snowflake, 1)],
    Array.from({ length: MAX_LEVEL }, (_, i) => [i + 1, 0, i ? pointsFor(i + 1) : 0] as const),
    0,
    0,
    0,
    0,
    0,
    help,
    0,
    0,
    fields.map(({ size, wanted }, i) => [i + 1, 0, giftOf(i), wanted, size] as const),
  ],
  keeps: (): Snow => ({ land: [], left: 0, best: 0, score: 0 }),
  tell(act: Act<Snow>) {
    const own = updatedState(act);
    return {
      placeLevel: fieldOf(own) + 1,
      landInfo: own.land.flatMap((level, place) => (level ? [[place + 1, level, 0] as const] : [])),
      targeted: act.takenOf(fields.map((_, i) => i + 1)),
      maxLevel: own.best,
      score: own.score,
      melted: act.isOver && !act.taken(MELTED_ID) ? snowOf(act, own) : [],
    };
  },
  grants: () => ({ finds: [Item.Snowflake] }),
  operate(act, args) {
    const own = updatedState(act);
    const pairs = args.list('info');
    switch (args.num('id')) {
      case SnowDeed.Plant:
        return plant(own, args);
      case SnowDeed.Merge:
        return merge(act, own, [pairs]);
      case SnowDeed.MergeAll:
        return merge(
          act,
          own,
          pairs.map((pair) => pair.list('')),
        );
      case SnowDeed.Claim: {
        const field = fieldOf(own);
        if (act.taken(field + 1) || !own.land.includes(fields[field].wanted)) return undefined;
        return { id: field + 1, gives: giftOf(field) };
      }
    }
    return undefined;
  },
  detail: (act) => guildMates(act.player, guilds),
  enrich(act) {
    for (const field of [1, 2, 3, 4]) act.take(field);
    const land = [0, 1, 0, 3, 5, 1, 4, 2, 5, 0, 3, 0, 1, 2, 4, 5, 1, 0, 3, 2, 0, 4, 1, 0, 4, 0, 2, 0, 1, 0];
    Object.assign(act.own, { land, left: 4, best: 5, score: 128 });
  },
});
