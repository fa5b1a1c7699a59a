import { CreepLO } from '#config/table/CreepLO';
import { CanyonAchievementLO, CanyonLevelLO, CanyonLO } from '#config/table/dungeons';
import { ModuleHelpLO } from '#config/table/guide';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { MailLO } from '#config/table/messages';
import { Feature } from '#proxy/proto/CommonProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { MailType } from '#proxy/proto/MailProto';
import { WAVES_PER_TALENT } from '#rules/canyon/talents';
import { FIGHTING_GUARDS, GUARDS, LAST_WAVES } from '#rules/canyon/waves';
import { creepAt } from '#rules/growth/stageStrength';
import { creepSlots, linked } from '../format/links';
import { rows } from '../format/TableContent';
import { diamonds, Item, item } from './codes';
import { constantRows } from './constantRows';
import { range } from './curves';
import { partOfIncome } from './income';
import { talents } from './passives';
import { priceRows } from './priceRows';
import { say } from './say';
import { back, bosses, fighterOf, front, looksOf, pictureOf } from './stages';

const WAVES = 60;
/** Rounds within which a wave must be beaten. */
const MAX_ROUNDS = 15;
/** The stage whose strength a wave has. */
const stageOf = (wave: number) => 56 + 4 * wave;
/** Waves from one boss to the next. Each boss brings a chest. */
const WAVES_PER_BOSS = 5;
const hasBoss = (wave: number) => wave % WAVES_PER_BOSS === 0;
const bossOf = (wave: number) => bosses[(wave / WAVES_PER_BOSS) % bosses.length];
/** Defeats that a day allows, and the prices in diamonds of further ones. */
const DAILY_TRIES = 3;
const EXTRA_TRY_PRICES = [50, 100];

/** The enemies of a wave. Later waves have more of them, which share the strength of the wave. */
function lineUp(wave: number): { heroId: number; life: number; attack: number }[] {
  if (hasBoss(wave)) return [{ heroId: bossOf(wave), life: 3.5, attack: 1.8 }];
  const count = Math.min(10, 5 + Math.floor(wave / 8));
  return range(0, count).map((place) => {
    const row = place < 5 ? front : back;
    return { heroId: row[(wave + place) % row.length], life: 2.8 / count, attack: 5.3 / count };
  });
}

const waves = range(1, WAVES);
const creepOf = (wave: number, place: number) => 3_100_000 + wave * 100 + place + 1;

/** The tower that the heroes guard. It stands among them, but never fights. */
const tower = {
  kind: 941,
  model: 'canyon_gate',
  name: say('峡谷守望塔', 'Canyon Tower'),
  race: Race.None,
  profession: Profession.Enchanter,
  build: { life: 1, attack: 1, defence: 1, speed: 1, anger: 0 },
  size: 100,
  type: 0,
  drops: 0,
  desc: '',
};
/** The hero code by which the client knows the tower. */
const TOWER_CODE = 42_009_999;

linked([CanyonLO, ['creeps'], creepSlots]);

export default [
  rows(
    CreepLO,
    waves.flatMap((wave) =>
      lineUp(wave).map(({ heroId, life, attack }, place) => ({
        code: creepOf(wave, place),
        heroId,
        ...creepAt(stageOf(wave), life, attack),
      })),
    ),
  ),
  rows(
    CanyonLO,
    waves.map((wave) => ({
      id: wave,
      creeps: lineUp(wave).map((_, place) => [creepOf(wave, place), hasBoss(wave) ? 1 : 0] as const),
      battleRound: MAX_ROUNDS,
      rewards: '',
      fixedRewards: partOfIncome(stageOf(wave), 10, [Item.Honey, Item.Iron]),
      positionType: 0,
      avatar: hasBoss(wave) ? pictureOf(bossOf(wave)) : '',
    })),
  ),
  rows(
    CanyonAchievementLO,
    waves.filter(hasBoss).map((id) => ({
      id,
      rewards: [diamonds(20), ...(id % 10 ? [] : [item(Item.SummonTicket, 1)])],
      rewardsSpar: [],
    })),
  ),
  rows(
    CanyonLevelLO,
    talents.map((talent) => ({ ...talent, weight: 1 })),
  ),
  rows(HeroLO, [{ ...fighterOf(tower), code: TOWER_CODE, actSkill: 0, posSkill1: 0 }]),
  rows(AvatarLO, [looksOf(tower)]),
  priceRows(Feature.Canyon, EXTRA_TRY_PRICES),
  constantRows({
    CanyonChallengeTimes: DAILY_TRIES,
    CanyonBuyTimes: EXTRA_TRY_PRICES.length,
    CanyonRefreshBuffCosts: [diamonds(20)],
  }),
  // Brings the chests that the player left unopened at the end of a week.
  rows(MailLO, [
    {
      key: MailType.EMailTypeReward,
      theme: say('落下的奖励', 'Rewards You Left Behind'),
      content: [
        say('这些奖励还没有领取，都在这里了。', 'These rewards were still waiting for you. Here they are.'),
      ],
    },
  ]),
  rows(ModuleHelpLO, [
    {
      id: Feature.Canyon,
      content: [
        [say('峡谷守卫战规则', 'The Canyon Guard'), 1],
        [
          say(
            `每周一选出最多${GUARDS}位英雄，守卫峡谷到周六。${FIGHTING_GUARDS}位上场，其他候补；每一波之前都可以换位，但不能再换人。不在主队的英雄会借用主队的等级和装备。`,
            `Each Monday, choose up to ${GUARDS} heroes to guard the canyon until Saturday. ${FIGHTING_GUARDS} fight, the others are in reserve. They can change places before each wave, but no hero can be replaced. Heroes outside the main team borrow its levels and gear.`,
          ),
        ],
        [
          say(
            `每守住${WAVES_PER_TALENT}波，全队学会一个天赋。失守会用掉一次机会，每天有${DAILY_TRIES}次。每${WAVES_PER_BOSS}波有一个宝箱。`,
            `Every ${WAVES_PER_TALENT} waves the whole team learns a talent. Losing a wave costs one of your ${DAILY_TRIES} daily tries. Every ${WAVES_PER_BOSS} waves bring a chest.`,
          ),
        ],
        [
          say(
            `周一可以直接扫荡，到以往纪录的${LAST_WAVES}波之前为止，奖励和天赋照样获得。`,
            `On Mondays you can sweep up to ${LAST_WAVES} waves below your record and still get all rewards and talents.`,
          ),
        ],
      ],
    },
  ]),
];
