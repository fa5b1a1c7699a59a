import { ModuleHelpLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { say } from './say';

const help: readonly (readonly [feature: Feature, title: string, text: string])[] = [
  [
    Feature.HangUpSystem,
    say('冒险规则', 'The Adventure'),
    say(
      '英雄会自动战斗。击败每一关的首领即可前进，离开游戏时收益也会累积。',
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
      '火把点燃后会自动攻击，效果结束前再次使用可延长时间。',
      'A burning torch attacks by itself. Light another before it goes out, and it burns on.',
    ),
  ],
  [
    Feature.Gashapon,
    say('招募规则', 'How to Recruit'),
    say(
      '每次招募都会来一位伙伴。已经认识的伙伴会带来自己的碎片，用来升星。',
      'Each call brings a friend. One whom you know already brings shards of his own, for more stars.',
    ),
  ],
  [
    Feature.BattleFormation,
    say('多队布阵', 'More Teams'),
    say(
      '每种玩法都可以选择自己的队伍。宠物可以与主队的宠物共鸣，获得其等级和装备。',
      'Each challenge can have a team of its own. Pets there can resonate with those of the main team and get their levels and gear.',
    ),
  ],
];

export default [
  rows(
    ModuleHelpLO,
    help.map(([id, title, text]) => ({ id, content: [[title, 1], [text]] as const })),
  ),
];
