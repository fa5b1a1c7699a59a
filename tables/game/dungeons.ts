import { CreepLO } from '#config/table/CreepLO';
import { DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';
import { ModuleHelpLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { creepAt, strengthAt } from '#rules/growth/stageStrength';
import { creepSlots, linked } from '../format/links';
import { rows } from '../format/TableContent';
import { diamonds, gold, Item } from './codes';
import { incomeOf } from './income';
import { say } from './say';
import { back, bosses, front } from './stages';

/** The stage that opens each dream and is as strong. The last one comes when little else opens. */
const STAGES = [25, 40, 60, 80, 100, 130, 160, 190, 220, 250, 280, 293];
const FIRST_CREEP = 1_100_000;
/** 100 % in ten-thousandths. */
const ALWAYS = 10_000;

type Dream = readonly [picture: string, name: string, english: string];

interface Chapter {
  readonly name: string;
  readonly picture: string;
  /** Monday is 1. */
  readonly days: readonly number[];
  /** The codes of the two things that it gives. */
  readonly gives: readonly number[];
  readonly dreams: readonly Dream[];
}

const chapters: readonly Chapter[] = [
  {
    name: say('金色梦乡', 'Golden Dream'),
    picture: 'honey_pot',
    days: [1, 3, 5, 7],
    gives: [Item.Honey, gold(0)[1]],
    dreams: [
      ['honeybee', '蜂蜜小径', 'Honey Path'],
      ['bear', '蜂巢守卫', 'Hive Guards'],
      ['wolf', '蜜糖瀑布', 'Syrup Falls'],
      ['crown', '女王的宴会', "Queen's Feast"],
      ['sunflower', '向阳花海', 'Sunflower Sea'],
      ['bread', '面包山丘', 'Bread Hills'],
      ['coin', '金币溪谷', 'Coin Creek'],
      ['candy', '糖果集市', 'Candy Fair'],
      ['rooster', '黎明钟楼', 'Dawn Belfry'],
      ['cheese-wedge', '奶酪月亮', 'Cheese Moon'],
      ['sun-with-face', '太阳花园', 'Sun Garden'],
      ['dragon', '黄金巢穴', 'Golden Lair'],
    ],
  },
  {
    name: say('深海之梦', 'Deep-Sea Dream'),
    picture: 'spouting-whale',
    days: [2, 4, 6, 7],
    gives: [Item.Iron, Item.Leather],
    dreams: [
      ['tropical-fish', '珊瑚浅滩', 'Coral Shallows'],
      ['crab', '沉船港湾', 'Wreck Bay'],
      ['turtle', '海龟驿站', 'Turtle Stop'],
      ['octopus', '墨鱼铁匠铺', 'Inky Smithy'],
      ['bubbles', '泡泡回廊', 'Bubble Hall'],
      ['shark', '鲨鱼牙关', 'Shark Gate'],
      ['anchor', '锈锚深渊', 'Anchor Deep'],
      ['jellyfish', '水母灯街', 'Jelly Lane'],
      ['oyster', '珍珠宝库', 'Pearl Vault'],
      ['squid', '漩涡剧场', 'Whirl Stage'],
      ['whale', '鲸歌平原', 'Whalesong'],
      ['trident-emblem', '海王的熔炉', 'Sea Forge'],
    ],
  },
  {
    name: say('森林之梦', 'Forest Dream'),
    picture: 'evergreen-tree',
    days: [2, 4, 6],
    gives: [Item.Horn, Item.SummonerFeather],
    dreams: [
      ['hedgehog', '落叶小屋', 'Leaf Hut'],
      ['mushroom', '蘑菇环舞', 'Toadstool Ring'],
      ['owl', '猫头鹰学堂', "Owl's School"],
      ['deer', '银角林地', 'Silverhorn'],
      ['four-leaf-clover', '四叶草原', 'Clover Field'],
      ['feather', '羽毛雨林', 'Feather Rain'],
      ['spider', '蛛丝吊桥', 'Silk Bridge'],
      ['fox', '狐火小巷', 'Foxfire Lane'],
      ['butterfly', '蝴蝶峡谷', 'Butterfly Gorge'],
      ['bison', '号角高地', 'Horn Heights'],
      ['unicorn', '独角兽之泉', 'Unicorn Spring'],
      ['deciduous-tree', '世界树之冠', 'World Tree'],
    ],
  },
];

const stages = chapters.flatMap((chapter, at) =>
  chapter.dreams.map(([picture, name, english], step) => ({
    code: codeOf(at, step),
    step,
    stage: STAGES[step],
    picture,
    name: say(name, english),
    gains: incomeOf(STAGES[step]).filter(([, code]) => chapter.gives.includes(code)),
  })),
);

function codeOf(chapter: number, step: number): number {
  return (chapter + 1) * 1000 + step + 1;
}

const creepOf = (code: number, place: number) => FIRST_CREEP + code * 10 + place;

/** Two in front, three behind; each fourth dream is led by a boss. */
function lineUp(code: number, step: number): number[] {
  const leader = step % 4 === 3 ? bosses[code % bosses.length] : front[code % front.length];
  return [leader, front[(code + 2) % front.length], ...[0, 3, 4].map((i) => back[(code + i) % back.length])];
}

linked([DailyFortressStageLO, ['creep1', 'creep2', 'creep3', 'creep4', 'creep5'], creepSlots]);
linked([DailyFortressChapterLO, ['stageL'], DailyFortressStageLO]);

export default [
  rows(
    CreepLO,
    stages.flatMap(({ code, step, stage }) =>
      lineUp(code, step).map((heroId, place) => ({
        code: creepOf(code, place + 1),
        heroId,
        ...creepAt(stage),
      })),
    ),
  ),
  rows(
    DailyFortressStageLO,
    stages.map(({ code, stage, picture, name, gains }) => ({
      code,
      firstReward: [...gains.map(([type, thing, num]) => [type, thing, 2 * num] as const), diamonds(50)].map(
        ([type, thing, num]) => [[type, thing, num, ALWAYS]] as const,
      ),
      commonReward: gains,
      creep1: [creepOf(code, 1)],
      creep2: [creepOf(code, 2)],
      creep3: [creepOf(code, 3)],
      creep4: [creepOf(code, 4)],
      creep5: [creepOf(code, 5)],
      creep6: '',
      positionType: 0,
      typeIcon: picture,
      fightCapacity: strengthAt(stage),
      stageName: name,
      hangUpSystemId: stage,
    })),
  ),
  rows(
    DailyFortressChapterLO,
    chapters.map(({ name, picture, days, dreams }, at) => ({
      code: at + 1,
      stageL: dreams.map((_, step) => codeOf(at, step)),
      weekNumL: days,
      chapterName: name,
      bgIcon: picture,
    })),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.DailyFortress,
      content: [
        [say('梦境规则', 'Dream Trials'), 1],
        [
          say(
            '每天有不同的梦境开放：金色梦乡有蜂蜜和金币，深海之梦有铁锭和皮革，森林之梦有进阶号角和灵羽。第一次通关有额外奖励，之后可以直接扫荡。每天凌晨恢复挑战次数，输了也会用掉一次。',
            'Different dreams open every day: the Golden Dream has honey and gold, the Deep-Sea Dream iron and leather, the Forest Dream horns and spirit feathers. The first win brings extra rewards; after that you can sweep a dream without a fight. Your tries come back at midnight, and a lost fight costs one, too.',
          ),
        ],
      ],
    },
  ]),
];
