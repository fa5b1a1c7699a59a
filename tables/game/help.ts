import { ModuleHelpLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { say } from './say';

const help: readonly (readonly [feature: Feature, title: string, text: string])[] = [
  [
    Feature.HangUpSystem,
    say('冒险规则', 'The Adventure'),
    say(
      '英雄会自动战斗。击败每一关的BOSS即可前进，离开游戏时收益也会累积。',
      'Heroes fight by themselves. Beat the boss of a stage to go on. Earnings grow while you are away.',
    ),
  ],
  [
    Feature.CrystalTower,
    say('水晶规则', 'Crystals and Treasure'),
    say(
      '在冒险中击碎水晶塔可获得水晶，开启水晶可获得宝藏。',
      'Break crystal towers on the adventure, and open the crystals for treasure.',
    ),
  ],
  [
    Feature.HangUpSystemTurret,
    say('火把规则', 'Torches'),
    say(
      '火把点燃后会自动攻击。效果结束前再点一支同样的可延长时间，换一种会覆盖原来的。',
      'A burning torch attacks by itself. Light another of the same kind before it goes out to add its time. Another kind takes its place.',
    ),
  ],
  [
    Feature.Gashapon,
    say('招募规则', 'Summoning'),
    say(
      '每次招募都会来一位英雄。已经拥有的英雄会带来自己的碎片，用来升星。',
      'Each summon brings a hero. Heroes you already have bring shards instead, which give them more stars.',
    ),
  ],
  [
    Feature.BattleFormation,
    say('多队布阵', 'More Teams'),
    say(
      '每种玩法都可以选择自己的队伍。英雄可以与主队的英雄共鸣，获得其等级和装备。',
      'Each challenge can have a team of its own. Its heroes can resonate with those of the main team and share their levels and gear.',
    ),
  ],
  [
    Feature.Formation,
    say('布阵规则', 'Your Team'),
    say(
      '前排先受到普通攻击，适合坦克和战士。联赛每场开战前会锁定阵容，之后的调整从下一轮起生效。',
      'Normal attacks hit the front row first, so put tanks and warriors there. In the guild war all teams are locked before each battle: what you change after that counts from the next round on.',
    ),
  ],
];

export default [
  rows(
    ModuleHelpLO,
    help.map(([id, title, text]) => ({ id, content: [[title, 1], [text]] as const })),
  ),
];
