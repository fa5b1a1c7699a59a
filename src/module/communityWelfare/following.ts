import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { AgentConfig } from '#core/agent/AgentConfig';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';

/** Places outside the game where players can follow it. */
export enum Channel {
  Club = 0,
  Public = 1,
  Video = 2,
}

const titles = [
  ['关注官方游戏圈', '关注《${0}》官方游戏圈'],
  ['关注官方公众号', '关注《${0}》公众号'],
  ['关注官方视频号', '关注《${0}》视频号'],
];
const benefits = [
  [
    '第一时间了解官方资讯',
    '参与圈内福利活动，轻松拿奖励',
    '结识更多玩家，分享攻略心得',
    '领取节日和评论礼包',
  ],
  ['了解最新资讯和福利', '领取关注专属礼包', '不定期掉落礼包码'],
  ['观看攻略和趣味视频', '领取节日和福利礼包'],
];
const { WelfareGameDescClub, WelfareGameDescPublic, WelfareGameDescVideo } = PerformType;
const ownBenefits = [WelfareGameDescClub, WelfareGameDescPublic, WelfareGameDescVideo];

/** Text from the remote switches, or an empty one. */
const settingOf = (type: PerformType) => String(SDKMgr.Ins.getPerformConfig(type, '') || '');

/** Picture from the remote switches, which list a folder and then a file name for each page. */
function ownPicture(type: PerformType, place: number): string | undefined {
  const [folder, ...names] = settingOf(type).split('|');
  return names[place] && `${folder}/${names[place]}`;
}

export function titleFor(channel: Channel): string {
  const game = settingOf(PerformType.GameName);
  const [plain, named] = titles[channel];
  return game ? i18n(named, game) : i18n(plain);
}

/** Advantages of following the game there, line by line. */
export function benefitsOf(channel: Channel): string[] {
  const ownText = settingOf(ownBenefits[channel]);
  return ownText ? ownText.split('|').slice(1) : benefits[channel].map((line) => i18n(line));
}

export const titlePicture = (channel: Channel): string | undefined =>
  ownPicture(PerformType.WelfareGameTitleImg, channel);

/** Code to scan. The club has none, because the host has a button for it. */
export const codePicture = (channel: Channel.Public | Channel.Video): string | undefined =>
  ownPicture(PerformType.WelfareGameCodeImg, channel - Channel.Public);

export const wayToFollow = (channel: Channel.Public | Channel.Video): string =>
  settingOf(
    channel === Channel.Public ? PerformType.WelfareGamePublicCodeDesc : PerformType.WelfareGameVideoCodeDesc,
  );

/** Rewards for following. The edition for a platform may have its own. */
export function giftsFor(channel: Channel): readonly Triple[] {
  const row =
    ConstLO.get(`CommunityWelfare_${AgentConfig.Ins.AGENT_CODE}`) ?? ConstLO.get('CommunityWelfare');
  const lists = tryReadJson<Triple[][]>(row?.constValue);
  return lists ? (lists[channel] ?? []) : [[EntityType.EEntityTypeMoney, 1, channel + 1]];
}
