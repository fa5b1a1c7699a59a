import { CreepLO } from '#config/table/CreepLO';
import { ModuleHelpLO } from '#config/table/guide';
import { GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { MailLO } from '#config/table/messages';
import { Feature } from '#proxy/proto/CommonProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { MailType } from '#proxy/proto/MailProto';
import { strengthAt } from '#rules/growth/stageStrength';
import { creepSlots, leadsTo, linked } from '../format/links';
import { rows } from '../format/TableContent';
import { alone, type Boss, endlessCreep, figuresOf, ragingFighter } from './bosses';
import { diamonds, merit, share } from './codes';
import { range } from './curves';
import { priceRows } from './priceRows';
import { say } from './say';
import { looksOf } from './stages';

/** Bosses of all guilds, which come in turn. */
const creatures: readonly Boss[] = [
  ['boar', '獠牙猪王', 'Tusk King', Race.Soil, Profession.Warrior],
  ['octopus', '八臂海妖', 'Eight-Arms', Race.Water, Profession.Pastor],
  ['ogre', '山洞食人魔', 'Cave Ogre', Race.Fire, Profession.Warrior],
  ['bat', '夜翼蝠王', 'Nightwing', Race.Wind, Profession.Pastor],
  ['mammoth', '长毛巨象', 'Woolly Giant', Race.Soil, Profession.Warrior],
  ['scorpion', '赤尾毒蝎', 'Red Sting', Race.Fire, Profession.Warrior],
  ['shark', '裂浪狂鲨', 'Wavebreaker', Race.Water, Profession.Warrior],
  ['goblin', '哥布林头目', 'Goblin Chief', Race.Wind, Profession.Pastor],
];
const FIRST_KIND = 951;
const figures = figuresOf(FIRST_KIND, creatures);

const STAGES = 80;
const stages = range(1, STAGES);
/** The strength that the screen recommends. It rises as guild mates usually do. */
const strengthOf = (stage: number) => strengthAt(Math.min(300, 38 + 3 * stage));

/** Ranks by damage, from the first to the last of a group, and the factor on their rewards. */
const bands = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 40, 2],
] as const;

linked(
  [GuildTranscriptLO, ['creep2'], creepSlots],
  [GuildTranscriptRankingLO, ['sectionId'], GuildTranscriptLO],
);
leadsTo(Feature.GuildTranscript);

export default [
  rows(HeroLO, figures.map(ragingFighter)),
  rows(AvatarLO, figures.map(looksOf)),
  rows(
    CreepLO,
    figures.map(({ kind }) => endlessCreep(kind)),
  ),
  rows(
    GuildTranscriptLO,
    stages.map((id) => {
      const { positionType: _, ...places } = alone(FIRST_KIND + ((id - 1) % creatures.length));
      return {
        id,
        nextId: id < STAGES ? id + 1 : 0,
        ...places,
        // A share of the player's own stage, as players rise faster than bosses.
        challengeRewards: [merit(20), share(50)],
        fightCapacity: strengthOf(id),
      };
    }),
  ),
  rows(
    GuildTranscriptRankingLO,
    stages.flatMap((sectionId) =>
      bands.map(([rankUpper, rankLower, part]) => ({
        sectionId,
        rankUpper,
        rankLower,
        rewards: [diamonds(10 * part), merit(10 * part)],
      })),
    ),
  ),
  priceRows(Feature.GuildTranscript, [50, 80, 120]),
  rows(MailLO, [
    {
      key: MailType.EMailTypeGuildTranscript,
      theme: say('联盟BOSS奖励', 'Guild Boss: Your Reward'),
      content: [
        say(
          '联盟一起击败了BOSS！你的伤害排在第',
          'Your guild has beaten its boss! Your damage puts you at number',
        ),
        say(' 名。请收下奖励。', '. Here is your reward.'),
      ],
    },
  ]),
  rows(ModuleHelpLO, [
    {
      id: Feature.GuildTranscript,
      content: [
        [say('试炼BOSS规则', 'The Guild Boss'), 1],
        [
          say(
            '全联盟一起讨伐同一个BOSS，伤害一直累计。每天有免费的挑战机会，之后可以购买。BOSS倒下后，按伤害排名用邮件发放奖励，下一个BOSS随即到来。',
            'All members fight the same boss, and all damage adds up. Some tries are free each day, and you can buy more. When the boss falls, rewards come by mail, by place in the damage ranking, and the next boss arrives.',
          ),
        ],
      ],
    },
  ]),
];
