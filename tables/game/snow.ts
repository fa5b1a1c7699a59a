import { ActivityElementLO } from '#config/table/activities';
import { ItemLO } from '#config/table/items';
import { MailLO } from '#config/table/messages';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { blank, rows } from '../format/TableContent';
import { Item } from './codes';
import { makeItem } from './makeItem';
import { rankRewards } from './rankRewards';
import { say } from './say';
import { Way, waysOf } from './ways';

const { EColorTypeBlue: Blue, EColorTypePurple: Purple } = ColorType;

/** Items for one attempt each. The adventure's earnings bring them while their activity runs. */
const things = [
  makeItem(
    Item.Snowflake,
    'snowflake',
    Blue,
    say('雪花', 'Snowflake'),
    say('在雪人乐园堆一个雪球', 'Rolls a snowball in the snow field'),
  ),
  makeItem(Item.Coal, 'rock', Blue, say('煤炭', 'Coal'), say('让飞艇飞得更远', 'Takes your airship further')),
  makeItem(
    Item.RoastChicken,
    'poultry_leg',
    Purple,
    say('烤鸡', 'Roast Chicken'),
    say('盛宴上的美味', 'The best of the feast'),
  ),
  makeItem(
    Item.MoonCake,
    'moon_cake',
    Purple,
    say('月饼', 'Moon Cakes'),
    say('在月饼大会上享用', 'Tastes best at the moon festival'),
  ),
  makeItem(
    Item.SweetDumpling,
    'dumpling',
    Purple,
    say('汤圆', 'Sweet Dumpling'),
    say('在元宵节与大家一起享用', 'Tastes best at the lantern festival'),
  ),
];

const letters = [
  [
    MailType.EMailTypeRankingTypeActivity23Player,
    say('冲榜每日奖励', 'The Contest: Daily Reward'),
    [say('今天的比拼结束了，你的排名是第', 'The day is over, and your place is'), say(' 名！', '!')],
  ],
  [
    MailType.EMailTypeRankingTypeActivity23Guild,
    say('冲榜联盟奖励', "The Contest: Your Guild's Reward"),
    [
      say('今天的比拼结束了，你的联盟排名是第', "The day is over, and your guild's place is"),
      say(' 名！', '!'),
    ],
  ],
  [
    MailType.EMailTypeNewZoneBeachRank,
    say('雪人乐园联盟奖励', "The Snow Field: Your Guild's Reward"),
    [
      say('雪人都堆好了，你的联盟排名是第', "The snowmen are built, and your guild's place is"),
      say(' 名！', '!'),
    ],
  ],
] as const;

export default [
  rows(ItemLO, things),
  waysOf(things, Way.Finds),
  // The shop to which the snow field leads, for spending the stars that it brings.
  rows(ActivityElementLO, blank(ActivityElementLO), [
    { code: ActivityType.SnowmanMerge, element: ActivityType.Act3028 },
  ]),
  rankRewards(RankingType.RankingTypeActivity23Player, 1),
  rankRewards(RankingType.RankingTypeActivity23Guild, 1),
  rankRewards(RankingType.RankingTypeNewZoneBeachRank, 3),
  rows(
    MailLO,
    letters.map(([key, theme, content]) => ({ key, theme, content })),
  ),
];
