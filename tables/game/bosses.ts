import { CreepLO } from '#config/table/CreepLO';
import {
  ServerBossBossLO,
  ServerBossTargetLO,
  TrialBossBossLO,
  TrialBossTargetLO,
} from '#config/table/dungeons';
import { ModuleHelpLO } from '#config/table/guide';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { BroadcastLO, MailLO } from '#config/table/messages';
import { BuffLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  BattleCondition,
  BuffDispel,
  BuffGain,
  BuffKind,
  HurtTargetType,
  NumberSource,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { BroadcastType, ChatChannel } from '#proxy/proto/ChatProto';
import { Feature, SystemMessageShow } from '#proxy/proto/CommonProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { damageAt } from '#rules/boss/damage';
import { levelOf, mightOf } from '#rules/growth/stageStrength';
import { creepSlots, leadsTo, linked } from '../format/links';
import { blank, rows } from '../format/TableContent';
import { buff } from './buffs';
import { gold, heroCode, Item } from './codes';
import { constantRows } from './constantRows';
import { builds, range, round } from './curves';
import { partOfIncome } from './income';
import { priceRows } from './priceRows';
import { rankRewards } from './rankRewards';
import { say } from './say';
import { type Figure, fears, fighterOf, looksOf } from './stages';

/** 100 % in ten-thousandths. */
const WHOLE = 10_000;

// --- the bosses ---

export type Boss = readonly [
  model: string,
  name: string,
  english: string,
  race: Race,
  profession: Profession,
];

/** One for each weekday, from Monday on. Their elements alternate, so that other heroes are of use each day. */
const fieldBosses: readonly Boss[] = [
  ['gorilla', '石背大猩猩', 'Stoneback', Race.Soil, Profession.Warrior],
  ['t_rex', '熔岩暴龙', 'Magma Rex', Race.Fire, Profession.Warrior],
  ['crocodile', '深沼巨鳄', 'Mirejaw', Race.Water, Profession.Pastor],
  ['eagle', '风暴巨鹰', 'Stormwing', Race.Wind, Profession.Pastor],
  ['rhinoceros', '铁角犀王', 'Ironhorn', Race.Soil, Profession.Warrior],
  ['dragon', '灰烬巨龙', 'Cinder Wyrm', Race.Fire, Profession.Warrior],
  ['polar_bear', '霜原熊王', 'Frost King', Race.Water, Profession.Warrior],
];
/** One for each week, in turn. */
const worldBosses: readonly Boss[] = [
  ['sauropod', '沉睡的山岳', 'Sleeping Mountain', Race.Soil, Profession.Warrior],
  ['octopus', '深海之王', 'King of the Deep', Race.Water, Profession.Pastor],
  ['phoenix_bird', '焚天火凤', 'Skyfire', Race.Fire, Profession.Pastor],
  ['dragon_face', '云海苍龙', 'Cloud Serpent', Race.Wind, Profession.Warrior],
];

/** Hero kinds of the first field boss and of the first world boss. The others follow. */
const [FIRST_FIELD_BOSS, FIRST_WORLD_BOSS] = [921, 931];

export const figuresOf = (first: number, bosses: readonly Boss[]) =>
  bosses.map(([model, name, english, race, profession], place) => ({
    kind: first + place,
    model,
    name: say(name, english),
    race,
    profession,
    build: builds[profession] ?? { life: 1, attack: 1, defence: 1, speed: 1, anger: 0 },
    size: 25,
    type: 0,
    drops: 0,
    desc: fears[race] ?? '',
  }));
const figures = [...figuresOf(FIRST_FIELD_BOSS, fieldBosses), ...figuresOf(FIRST_WORLD_BOSS, worldBosses)];

// --- their rage ---

const RAGE = 39_001;
const rageName = say('越打越怒', 'Rising Rage');
const rageText = say('每回合开始时，攻击翻倍', 'Hits twice as hard every round');

const rage = {
  ...blank(SkillBaseLO),
  id: RAGE,
  subType: RAGE,
  name: rageName,
  desc: rageText,
  iconName: 'anger-symbol',
  action: SkillActionType.Passive,
  level: 1,
  skillEffect: [RAGE],
  tiggerCondition: [BattleCondition.RoundNumEach],
  times: 1,
};
/** A fighter whose attack doubles each round, so that every fight ends. */
export const ragingFighter = (figure: Figure) => ({ ...fighterOf(figure), posSkill2: RAGE });
const rageEffect = {
  ...blank(SkillEffectLO),
  id: RAGE,
  type: SkillKind.ReleaseBuff,
  targetType: TargetType.Self,
  hurtTarget: HurtTargetType.All,
  hurtTargetNum: 1,
  buffs: [RAGE],
  buffRate: WHOLE,
};
/** Adds as much attack as the boss has by then, which doubles it. */
const rageBuff = {
  ...buff(RAGE, BuffKind.AttackAdd, BuffGain.EBuffGainTypeBuff, 99, WHOLE, 'attack', rageName, rageText),
  source: NumberSource.Atk,
  layers: 20,
  dispel: BuffDispel.EBuffDispelNone,
};

// --- their strength: the same for all players, and too much for any team ---

/** The stage whose enemies have the bosses' level, and the factor on their life. */
const [BOSS_STAGE, LIFE_FACTOR] = [55, 100_000];
const creepOf = (kind: number) => 3_000_000 + kind;
/** A boss that no team can beat. `damageAt` estimates the damage that players do to it. */
export const endlessCreep = (kind: number) => ({
  code: creepOf(kind),
  heroId: heroCode(kind, 1),
  level: levelOf(BOSS_STAGE),
  life: LIFE_FACTOR * WHOLE,
  attack: Math.round(0.25 * mightOf(BOSS_STAGE) * WHOLE),
});
const creeps = figures.map(({ kind }) => endlessCreep(kind));

/** The slots of a boss that stands alone, in the middle of its side. */
export const alone = (kind: number) => ({
  creep1: '' as const,
  creep2: [creepOf(kind), 1] as const,
  creep3: '' as const,
  creep4: '' as const,
  creep5: '' as const,
  creep6: '' as const,
  positionType: 0,
});

// --- what damage brings ---

/** For each damage target, the stage whose players can reach it. */
const targetStages = range(0, 18).map((step) => 46 + 15 * step);
/** Rewards stop growing after this stage. */
const LAST_STAGE = 300;
/** Number of fights against a world boss whose damage adds up: two on each day of the weekend. */
const WORLD_BOSS_FIGHTS = 4;

const targets = (bosses: readonly number[], fights: number, things: readonly number[]) =>
  bosses.flatMap((bossCode) =>
    targetStages.map((stage) => ({
      bossCode,
      damage: round(fights * damageAt(stage)),
      rewards: partOfIncome(Math.min(LAST_STAGE, stage), 2, things),
    })),
  );

const [, GOLD] = gold(0);
const weekdays = range(1, fieldBosses.length);
const weeks = range(1, worldBosses.length);

linked(
  [TrialBossBossLO, ['creep2'], creepSlots],
  [ServerBossBossLO, ['creep2'], creepSlots],
  [TrialBossTargetLO, ['bossCode'], TrialBossBossLO],
  [ServerBossTargetLO, ['bossCode'], ServerBossBossLO],
);
leadsTo(Feature.TrialBoss, Feature.ServerBoss);

/** Free fights a day, and the prices in diamonds of further ones against the world boss. */
const DAILY_TRIES = 2;
const EXTRA_TRY_PRICES = [50, 100];

export default [
  rows(SkillBaseLO, [rage]),
  rows(SkillEffectLO, [rageEffect]),
  rows(BuffLO, [rageBuff]),
  rows(HeroLO, figures.map(ragingFighter)),
  rows(AvatarLO, figures.map(looksOf)),
  rows(CreepLO, creeps),
  rows(
    TrialBossBossLO,
    weekdays.map((code, place) => ({
      code,
      weekNum: code,
      ...alone(FIRST_FIELD_BOSS + place),
      bossAvatar: fieldBosses[place][0],
    })),
  ),
  rows(TrialBossTargetLO, targets(weekdays, 1, [Item.Honey, GOLD])),
  rows(
    ServerBossBossLO,
    weeks.map((code, place) => ({
      code,
      ...alone(FIRST_WORLD_BOSS + place),
      bossAvatar: worldBosses[place][0],
    })),
  ),
  rows(ServerBossTargetLO, targets(weeks, WORLD_BOSS_FIGHTS, [Item.Iron, GOLD])),
  priceRows(Feature.ServerBoss, EXTRA_TRY_PRICES),
  constantRows({
    TrialBossChallengeTimes: DAILY_TRIES,
    ServerBossChallengeTimes: DAILY_TRIES,
    ServerBossBuyTimes: EXTRA_TRY_PRICES.length,
    BossBattleRound: 10,
  }),
  rankRewards(RankingType.RankingTypePlayerServerBossHurt, 5),
  rankRewards(RankingType.RankingTypeGuildServerBossHurt, 5),
  rows(BroadcastLO, [
    {
      id: BroadcastType.ServerBossKill,
      content: say('世界BOSS倒下了！全服同庆', 'The world boss has fallen! Everybody cheers'),
      param: [],
      colorOffect: [],
      channel: [ChatChannel.EChatChannelTypeWorld, ChatChannel.EChatChannelTypeSystem],
      show: SystemMessageShow.BroadChatChannel,
    },
  ]),
  rows(MailLO, [
    {
      key: MailType.EMailTypeServerBossPlayerHurt,
      theme: say('世界BOSS个人奖励', 'World Boss: Your Reward'),
      content: [
        say(
          '全服一起讨伐了世界BOSS！你的伤害排在第',
          'The whole server fought the world boss! Your damage puts you at number',
        ),
        say(' 名。请收下奖励。', '. Here is your reward.'),
      ],
    },
    {
      key: MailType.EMailTypeServerBossGuildHurt,
      theme: say('世界BOSS联盟奖励', "World Boss: Your Guild's Reward"),
      content: [
        say(
          '你的联盟一起讨伐了世界BOSS！联盟的伤害排在第',
          'Your guild fought the world boss! Its damage puts it at number',
        ),
        say(' 名。请收下奖励。', '. Here is your reward.'),
      ],
    },
  ]),
  rows(ModuleHelpLO, [
    {
      id: Feature.TrialBoss,
      content: [
        [say('野外BOSS规则', 'Wild Bosses'), 1],
        [
          say(
            '每天一位新的BOSS。没有人能击败他，比的是谁造成的伤害更多。他的攻击每回合翻倍；派出他害怕的流派的英雄，伤害更高。',
            'There is a new boss every day. Nobody can beat him: what counts is your damage. His attack doubles every round. Heroes of the element he fears do more damage.',
          ),
        ],
        [
          say(
            `每天可以挑战${DAILY_TRIES}次，每次按伤害达到的最高档领取奖励。也可以扫荡，按当天的最高伤害再领一次。`,
            `You have ${DAILY_TRIES} tries a day. Each pays the highest reward your damage reaches. A sweep uses a try and pays for your best damage of the day again.`,
          ),
        ],
      ],
    },
    {
      id: Feature.ServerBoss,
      content: [
        [say('世界BOSS规则', 'The World Boss'), 1],
        [
          say(
            '周六和周日，全服一起讨伐世界BOSS。所有战斗的伤害会累计，每达到一档领取一次奖励。',
            'On Saturday and Sunday the whole server fights the world boss. The damage of all your fights adds up, and each mark you reach pays once.',
          ),
        ],
        [
          say(
            `每天可以挑战${DAILY_TRIES}次，还可以购买${EXTRA_TRY_PRICES.length}次。也可以扫荡，按上一场的伤害再算一次。他倒下之后，伤害依然有效。周一，参战者按个人与联盟的排名收到奖励邮件。`,
            `You have ${DAILY_TRIES} tries a day and can buy ${EXTRA_TRY_PRICES.length} more. A sweep uses a try and counts the damage of your last fight again. Damage still counts after he has fallen. On Monday, players who fought get rewards by mail for their own place and that of their guild.`,
          ),
        ],
      ],
    },
  ]),
];
