import { ModuleHelpLO } from '#config/table/guide';
import { MailLO } from '#config/table/messages';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { FIRST_SCORE, PROMOTED_SHARE, RELEGATED_SHARE } from '#rules/arena/points';
import { rows } from '../format/TableContent';
import { diamonds, Item, item } from './codes';
import { constantRows } from './constantRows';
import { priceRows, risingPrices } from './priceRows';
import { rankRewards } from './rankRewards';
import { say } from './say';

const DAILY_FIGHTS = 5;
/** Players of each server who take part in the arena of all servers. */
const PLAYERS_PER_SERVER = 300;

const constants = {
  SeasonArenaChallengeCosts: [item(Item.ArenaTicket, 1)],
  SeasonArenaDailyTickets: [item(Item.ArenaTicket, DAILY_FIGHTS)],
  ServerArenaChallengeCosts: [item(Item.ServerArenaTicket, 1)],
  ServerArenaDailyChallengeCount: DAILY_FIGHTS,
  ServerArenaMaxDailyBuyCount: 5,
  ServerArenaServerPlayerNum: PLAYERS_PER_SERVER,
  ServerArenaRiseReward: [diamonds(200), item(Item.SummonTicket, 2)],
};

const rankText = [
  say('激战过后，你的排名是第', 'The fights are over, and your place is'),
  say(' 名！请收下奖励。', '. Here is your reward!'),
];
const letters = [
  {
    key: MailType.EMailTypeSeasonArenaDailyRank,
    theme: say('竞技场每日奖励', 'The Arena: Daily Reward'),
    content: rankText,
  },
  {
    key: MailType.EMailTypeSeasonArenaSeasonRank,
    theme: say('竞技场每周奖励', 'The Arena: Weekly Reward'),
    content: rankText,
  },
  {
    key: MailType.EMailTypeServerArenaRankRewards,
    theme: say('跨服竞技场奖励', 'The Grand Arena: Your Reward'),
    content: rankText,
  },
  {
    key: MailType.EMailTypeServerArenaRise,
    theme: say('晋级更高赛区！', 'Promoted to a Higher Division!'),
    content: [
      say(
        '你是本赛区最强的几位之一，晋级到了更高一级的赛区！这是给你的贺礼。',
        'You are one of the best in your division and move up to the next one! Here is a reward to celebrate.',
      ),
    ],
  },
  {
    key: MailType.EMailTypeServerArenaDemotion,
    theme: say('跨服竞技场新赛区', 'Grand Arena: New Division'),
    content: [
      say(
        '你现在属于低一级的赛区。那里的对手更适合现在的你，最强的几位会再次晋级。',
        'You are now in the division below. Opponents there suit you better, and the best players move up again.',
      ),
    ],
  },
  {
    key: MailType.EMailTypeServerArenaJoin,
    theme: say('跨服竞技场开战', 'The Grand Arena Begins'),
    content: [
      say(
        `你是竞技场的佼佼者，这一周可以参加跨服竞技场！每个人都从${FIRST_SCORE}分开始。`,
        `You are one of the best in the arena, so this week you can fight in the Grand Arena! Everybody begins with ${FIRST_SCORE} points.`,
      ),
    ],
  },
  {
    key: MailType.EMailTypeServerArenaNotJoin,
    theme: say('下周再战跨服竞技场', 'The Grand Arena Awaits'),
    content: [
      say('这一次只差一点。周一时进入竞技场前', 'You were close. Be in the top'),
      say(' 名，就能再次参加！', ' of the arena on a Monday, and you are in again!'),
    ],
  },
];

export default [
  constantRows(constants),
  // Arena tickets all cost the same, as the server doesn't count them. Fights in the other arena get dearer.
  priceRows(Feature.SeasonArena, Array(10).fill(50)),
  priceRows(Feature.ServerArena, risingPrices(40, constants.ServerArenaMaxDailyBuyCount)),
  rankRewards(RankingType.RankingTypeServerArena, 8),
  rankRewards(RankingType.RankingTypeServerArenaPeak, 12),
  rows(MailLO, letters),
  rows(ModuleHelpLO, [
    {
      id: Feature.SeasonArena,
      content: [
        [say('竞技场规则', 'The Arena'), 1],
        [
          say(
            `每天${DAILY_FIGHTS}张竞技券，一张打一场。对手和你实力相当：分数比你高的，赢了得分更多。`,
            `You get ${DAILY_FIGHTS} tickets a day, one for each fight. Opponents are about as strong as you. Beat one with more points than you to earn more.`,
          ),
        ],
        [
          say(
            '别人也会来挑战你。你不在线时，输了不扣分，赢了照样加分。',
            'Others can challenge you, too. While you are away, a defeat costs nothing, and a victory still counts.',
          ),
        ],
        [
          say(
            '每天21点和每周一零点按排名发放奖励，分数会一直保留。',
            'Rewards for your place come every day at 21:00, and once more when the week ends. You keep your points.',
          ),
        ],
      ],
    },
    {
      id: Feature.ServerArena,
      content: [
        [say('跨服竞技场规则', 'The Grand Arena'), 1],
        [
          say(
            `每周一，各服竞技场的前${PLAYERS_PER_SERVER}名一起参战，大家都从${FIRST_SCORE}分开始。每天${DAILY_FIGHTS}场，还可以购买。`,
            `Every Monday the top ${PLAYERS_PER_SERVER} of each server start with ${FIRST_SCORE} points each. You have ${DAILY_FIGHTS} fights a day and can buy more.`,
          ),
        ],
        [
          say(
            `共有三个赛区。一周结束时，前${100 * PROMOTED_SHARE}%升入更高的赛区，后${100 * RELEGATED_SHARE}%降一级。`,
            `There are three divisions. At the end of each week the top ${100 * PROMOTED_SHARE}% move up and the bottom ${100 * RELEGATED_SHARE}% move down.`,
          ),
        ],
        [say('没用完的购买次数会留到你下次出战。', 'Fights you have bought stay yours until you use them.')],
      ],
    },
  ]),
];
