import { ModuleHelpLO } from '#config/table/guide';
import {
  QualifyingBattleTimesLO,
  QualifyingHLevelLO,
  QualifyingIsRewardLO,
  QualifyingLevelLO,
} from '#config/table/ladder';
import { MailLO } from '#config/table/messages';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { PROMOTION_MATCHES } from '#rules/ladder/levels';
import { ladderStage } from '#rules/ladder/strength';
import { rows } from '../format/TableContent';
import { diamonds, Item, item, share } from './codes';
import { constantRows } from './constantRows';
import { range } from './curves';
import { incomeOf } from './income';
import { priceRows, risingPrices } from './priceRows';
import { say } from './say';

const HOUR = 3600;
/** Start of the first season in seconds: a Monday's midnight in the servers' time zone. */
const FIRST_SEASON = 1767542400;
const SEASON_DAYS = 14;
const BATTLES = 5;
/** Further battles that players of the top VIP level can buy on a day. */
const MAX_BOUGHT_BATTLES = 14;

const leagues = [
  say('青铜', 'Bronze'),
  say('白银', 'Silver'),
  say('黄金', 'Gold'),
  say('铂金', 'Platinum'),
  // Not 钻石: this is the currency, whose English is a plural.
  say('星钻', 'Diamond'),
  say('大师', 'Master'),
  say('王者', 'King'),
];
const STARS_PER_LEAGUE = 5;
/** Hours after which the idle earnings of a league stop growing. */
const MAX_IDLE_HOURS = 12;
/** The last league has one level here, and goes on from there without end. */
const levels = range(1, (leagues.length - 1) * STARS_PER_LEAGUE + 1);

/** Seconds from one payment of idle earnings to the next, and the part of a stage reward that each one brings. */
const PAY_INTERVAL = 600;
const PAY_SHARE = (0.06 * PAY_INTERVAL) / HOUR;
const idleRewards = (level: number) => {
  const income = incomeOf(Math.round(ladderStage(level)));
  return [income.find(([, code]) => code === Item.Honey) ?? income[0], income[0]].map(
    ([type, code, num]) => [type, code, Math.max(1, Math.round(num * PAY_SHARE))] as const,
  );
};

/** Portrait frames for reaching the gold league and the top league. */
const frames: Readonly<Record<number, Item>> = { 3: Item.RosetteFrame, [leagues.length]: Item.CrownFrame };
const places = leagues.map((_, place) => place + 1);

export default [
  rows(
    QualifyingLevelLO,
    levels.map((code) => ({
      code,
      stage: Math.ceil(code / STARS_PER_LEAGUE),
      stars: ((code - 1) % STARS_PER_LEAGUE) + 1,
      strName: leagues[Math.ceil(code / STARS_PER_LEAGUE) - 1],
      hangUpCd: PAY_INTERVAL,
      hangUpRewards: idleRewards(code),
      hangUpMaxDuration: MAX_IDLE_HOURS * HOUR,
    })),
  ),
  rows(
    QualifyingHLevelLO,
    places.map((league) => ({
      key: (league - 1) * STARS_PER_LEAGUE + 1,
      code: league,
      rewards: [
        diamonds(100 * league),
        item(Item.SummonTicket, league),
        ...(frames[league] ? [item(frames[league], 1)] : []),
      ],
    })),
  ),
  rows(
    QualifyingBattleTimesLO,
    [1, 3, 5].map((times, place) => ({ code: place + 1, times, rewards: [diamonds(5 * (place + 1))] })),
  ),
  rows(
    QualifyingIsRewardLO,
    places.map((stage) => ({ stage, rewards: [diamonds(50 * stage), item(Item.SummonTicket, 1)] })),
  ),
  priceRows(Feature.Qualifying, risingPrices(30, MAX_BOUGHT_BATTLES)),
  constantRows({
    ServerQualifyingDt: [FIRST_SEASON, SEASON_DAYS, 0],
    QualifyingBattleTimes: BATTLES,
    // Number of likes that a player can give on a day, and the reward for each.
    QualifyingThumbsUp: [5, [share(10, Item.Honey)]],
  }),
  rows(MailLO, [
    {
      key: MailType.EMailTypeServerQualifying,
      theme: say('排位赛赛季奖励', 'The Ladder: Your Season'),
      content: [
        say(
          '上个赛季结束了！这是你的段位奖励。新赛季里，大家都从低一级的段位重新出发。',
          "The last season is over! Here is your league's reward. Everybody starts the new one a league lower.",
        ),
      ],
    },
  ]),
  rows(ModuleHelpLO, [
    {
      id: Feature.Qualifying,
      content: [
        [say('排位赛规则', 'The Ladder'), 1],
        [
          say(
            `每天${BATTLES}场，对手和你实力相当。赢一场得一颗星，输一场丢一颗，但不会掉出当前段位。`,
            `You have ${BATTLES} matches a day, against opponents as strong as you. A win brings a star, a defeat costs one, but you never drop out of your league.`,
          ),
        ],
        [
          say(
            `集满${STARS_PER_LEAGUE}颗星后进入晋级赛：${PROMOTION_MATCHES}场里赢一场，就升到下一个段位。王者之后星星没有上限。`,
            `With ${STARS_PER_LEAGUE} stars the promotion matches begin: win one of ${PROMOTION_MATCHES} to reach the next league. In the King league there is no limit to your stars.`,
          ),
        ],
        [
          say(
            `段位越高，每小时的收益越多，最多累积${MAX_IDLE_HOURS}小时。第一次到达一个段位还有奖励。`,
            `The higher your league, the more you earn every hour, for up to ${MAX_IDLE_HOURS} hours. The first time you reach a league brings an extra reward.`,
          ),
        ],
        [
          say(
            `一个赛季${SEASON_DAYS}天。结束时按段位发放奖励，新赛季从低一级的段位开始。`,
            `A season lasts ${SEASON_DAYS} days. At its end your league brings a reward, and you start the next season one league lower.`,
          ),
        ],
      ],
    },
  ]),
];
