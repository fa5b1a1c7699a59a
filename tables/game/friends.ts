import type { Triple } from '#config/column/columns';
import { FriendCansLO } from '#config/table/friends';
import { ModuleHelpLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { CAN_PAUSE, MAX_CANS } from '#rules/friends/cans';
import { rows } from '../format/TableContent';
import { diamonds, gold, Item, item } from './codes';
import { say } from './say';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
/** Seconds until the first, the second and later cans open. The first is quick, so that the player sees it happen. */
const openDts = [1, 20, 60, 120, 240].map((minutes) => minutes * MINUTE);

/** Name, picture, weight out of 100, and the extras of which one may lie in the can besides gold and honey. */
const cans = [
  [say('小鱼罐头', 'Fish Can'), 'gt_img_guantou1', 45, [diamonds(5), item(Item.QuickBattleTicket, 1)]],
  [say('草莓罐头', 'Berry Can'), 'gt_img_guantou2', 30, [diamonds(10), item(Item.QuickBattleTicket, 1)]],
  [say('鲜肉罐头', 'Meat Can'), 'gt_img_guantou3', 15, [diamonds(20), item(Item.SummonTicket, 1)]],
  [say('蜂蜜罐头', 'Honey Can'), 'gt_img_guantou4', 8, [diamonds(30), item(Item.SummonTicket, 1)]],
  [say('国王罐头', 'King Can'), 'gt_img_guantou5', 2, [diamonds(60), item(Item.SummonTicket, 2)]],
] as const;

/** Weights of the two extras: diamonds come three times as often as the other. */
const weights = [3, 1];

export default [
  rows(
    FriendCansLO,
    cans.map(([name, icon, weight, extras], i) => ({
      level: i + 1,
      name,
      icon,
      weight,
      openDts,
      quickCap: [10 * MINUTE, [diamonds(3)]] as const,
      poolRewards: JSON.stringify(extras.map((thing, place) => [weights[place], thing])),
      showRewards: [gold(0), item(Item.Honey, 0), ...extras].map(
        ([type, code]: Triple) => [type, code] as const,
      ),
    })),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.Friend,
      content: [
        [say('好友', 'Friends'), 1],
        [
          say(
            '每天送每位好友一颗爱心，也收下他们的：每颗都带来金币。',
            'Give each friend a heart a day, and claim theirs: each brings gold.',
          ),
        ],
        [],
        [say('抢罐头', 'Cans'), 1],
        [
          say(
            `每个人都会做罐头：一个打开后，过${CAN_PAUSE / HOUR}小时又有新的。没人看守的可以直接占领，有人看守的要打赢他。派一队英雄守到倒计时结束，罐头就是你的。`,
            `Everybody makes cans. The next one comes ${CAN_PAUSE / MINUTE} minutes after the last was opened. Take one that nobody guards, or beat its guard. Let a team guard it until the time is up, and it's yours.`,
          ),
        ],
        [
          say(
            `最多同时占领${MAX_CANS}个不同等级的罐头，每位英雄只能守一个。别人也会来抢：在战报里可以复仇。`,
            `You can hold ${MAX_CANS} cans of different levels, and each hero can guard only one. Others want them, too: take your revenge from the Raid Log.`,
          ),
        ],
        [
          say(
            '占领和抢夺要花体力，体力会自己恢复。',
            'Taking a can costs stamina, which comes back by itself.',
          ),
        ],
      ],
    },
  ]),
];
