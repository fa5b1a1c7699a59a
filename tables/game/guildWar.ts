import { ModuleHelpLO } from '#config/table/guide';
import { MailLO } from '#config/table/messages';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { WAR_POINTS, WAR_POST, WAR_VICTORY, WAR_ZONE } from '#rules/guild/war';
import { rows } from '../format/TableContent';
import { guildWar } from './constants';
import { rankRewards } from './rankRewards';
import { say } from './say';

const rounds = say(' 场冠军联赛的奖励。辛苦了！', '. Well fought!');
const letters = [
  {
    key: MailType.EMailTypeGuildWarWin,
    theme: say('冠军联赛：胜利奖励', 'Guild War: Victory!'),
    content: [
      say('你和联盟伙伴一起赢下了战斗！这是', 'You have won together with your guild! Rounds won:'),
      rounds,
    ],
  },
  {
    key: MailType.EMailTypeGuildWarDraw,
    theme: say('冠军联赛：平局奖励', 'Guild War: A Draw'),
    content: [say('势均力敌！这是', 'What a close fight! Rounds drawn:'), rounds],
  },
  {
    key: MailType.EMailTypeGuildWarLose,
    theme: say('冠军联赛：参战奖励', 'Guild War: Thank You for Fighting'),
    content: [say('这次差了一点，下次再来！这是', 'Better luck next time! Rounds lost:'), rounds],
  },
  {
    key: MailType.EMailTypeGuildWarRank,
    theme: say('冠军联赛：联盟排名奖励', "Guild War: Your Guild's Place"),
    content: [
      say('联赛结束了，你的联盟在赛区中名列第', "The war is over, and your guild's place in its zone is"),
      say(' 名！请收下奖励。', '. Here is your reward!'),
    ],
  },
  {
    key: MailType.EMailTypeGuildWarPlayer,
    theme: say('冠军联赛：个人排名奖励', 'Guild War: Your Own Place'),
    content: [
      say('联赛结束了，你击败的对手让你名列第', 'The war is over, and your victories put you at number'),
      say(' 名！请收下奖励。', '. Here is your reward!'),
    ],
  },
];

export default [
  // Small rewards, as there are eight leagues a day.
  rankRewards(RankingType.RankingTypeGuildWarScore, 0.4),
  rankRewards(RankingType.RankingTypeGuildWarPlayer, 0.4),
  rankRewards(RankingType.RankingTypeGuildWarScorePeak, 0.6),
  rankRewards(RankingType.RankingTypeGuildWarPlayerPeak, 0.6),
  rows(MailLO, letters),
  rows(ModuleHelpLO, [
    {
      id: Feature.GuildWar,
      content: [
        [say('冠军联赛规则', 'The Guild War'), 1],
        [
          say(
            `${WAR_ZONE}个实力相近的联盟组成一个赛区，${guildWar.RoundNum}轮里两两交手。每轮先报名，再开战。`,
            `${WAR_ZONE} guilds of similar strength form a zone, and each plays all others in ${guildWar.RoundNum} rounds. Sign up for every round, then fight.`,
          ),
        ],
        [
          say(
            `队伍分三路前进。每人有${WAR_POINTS}点：赢一场少一点，输了就退场。把对手打光的一方赢下这一路。`,
            `The teams take three roads. Each player has ${WAR_POINTS} points: a win costs one, a defeat all. The side with players left wins the road.`,
          ),
        ],
        [
          say(
            `每赢一路得一分，赢下整场再加${WAR_VICTORY}分。参战者的奖励每天${WAR_POST}:00通过邮件发放。`,
            `Each road won brings your guild a point, and overall victory ${WAR_VICTORY} more. Members who took part get their rewards by mail every day at ${WAR_POST}:00.`,
          ),
        ],
      ],
    },
  ]),
];
