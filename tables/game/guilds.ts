import { ModuleHelpLO } from '#config/table/guide';
import {
  GuildAvatarLO,
  GuildDailyActNumRewardLO,
  GuildIconLO,
  GuildLevelUpgradeLO,
  GuildRandomNameLO,
} from '#config/table/guild';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildCondition } from '#proxy/proto/GuildProto';
import { guildLines } from '#server/game/guild/lines';
import { adjectives, nouns } from '#server/game/guild/names';
import { sampleWords } from '#server/game/guild/samples';
import { leadsTo } from '../format/links';
import { rows } from '../format/TableContent';
import { diamonds, merit } from './codes';
import { price, range, round } from './curves';
import { say } from './say';

const TOP_LEVEL = 10;

/** A part of the flag. With a `rank`, only guilds that have reached it in the guild war can choose the part. */
type Part = readonly [name: string, english: string, rank?: number];
const grounds: readonly Part[] = [
  ['赤焰旗', 'Red'],
  ['碧海旗', 'Blue'],
  ['翠林旗', 'Green'],
  ['紫晶旗', 'Violet'],
  ['冠军旗', 'Champions', 1],
];
const emblems: readonly Part[] = [
  ['虎啸', 'Tiger'],
  ['暖熊', 'Bear'],
  ['赤狐', 'Fox'],
  ['月兔', 'Rabbit'],
  ['竹影', 'Panda'],
  ['苍狼', 'Wolf'],
  ['喵喵', 'Kitten'],
  ['忠犬', 'Hound'],
  ['守夜', 'Owl'],
  ['冰原', 'Penguin'],
  ['星角', 'Unicorn', 3],
  ['龙吟', 'Dragon', 1],
];
const conditionOf = (rank?: number) =>
  rank ? ([GuildCondition.GuildWarRank, rank] as const) : ([] as const);

leadsTo(Feature.Guild);

// Registers the English of what neighbours, the simulated players, call their guilds and say there.
for (const [source, english] of [...sampleWords, ...guildLines]) say(source, english);

export default [
  rows(
    GuildLevelUpgradeLO,
    range(1, TOP_LEVEL).map((level) => ({ level, mLimit: 20 + 2 * level, exp: round(1000 * price(level)) })),
  ),
  rows(
    GuildIconLO,
    grounds.map(([name, english, rank], place) => ({
      id: place + 1,
      icon: `gonghui_img_tuan${place + 1}`,
      icon_name: say(name, english),
      condition: conditionOf(rank),
      item_icon: '',
      desc: '',
    })),
  ),
  rows(
    GuildAvatarLO,
    emblems.map(([name, english, rank], place) => ({
      id: place + 1,
      avatar: `gonghui_img_qizi${place + 1}`,
      avatar_name: say(name, english),
      condition: conditionOf(rank),
    })),
  ),
  rows(
    GuildRandomNameLO,
    adjectives.map((adjective, place) => ({
      id: place + 1,
      adjective: say(...adjective),
      noun: say(...nouns[place]),
    })),
  ),
  rows(
    GuildDailyActNumRewardLO,
    [50, 100, 200].map((actNum, place) => ({
      code: place + 1,
      actNum,
      rewards: [diamonds(10 * (place + 1)), merit(10 * (place + 1))],
    })),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.Guild,
      content: [
        [say('联盟规则', 'The Guild'), 1],
        [
          say(
            '每天签到可获得联盟币，并为联盟增加经验。联盟升级后可以容纳更多成员。盟主、副盟主和长老可以管理成员与申请。',
            'Sign in every day: it brings you merit, and experience for your guild. Higher levels have room for more members. Leader, deputies and elders look after members and requests.',
          ),
        ],
      ],
    },
  ]),
];
