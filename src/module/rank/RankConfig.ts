import type { RankLook } from '#component/player/RnakSubViewItem';
import { NumberFormatUtils, strengthText } from '#core/utils/NumberFormatUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef, type ViewRef } from '#framework/view/viewRef';
import type { GetCommonDetailInfoR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { ArenaZone } from '#proxy/proto/CommonProto';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarKind, WarRise } from '#proxy/proto/GuildProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { CommonRankAndRewardPanelViewType, RankItemShowType, tabItem } from './RankEnumType';
import type { RankTab, TargetReward } from './RankTab';
import { rankSources } from './rankSources';
import { CommonRankAndRewardPanel } from './views';

const { RANK, REWARD, SHOW_REWARD } = CommonRankAndRewardPanelViewType;
/** Code of the snowman activity. */
const SNOWMAN = 249;

type Extras = Partial<RankTab>;

const ranking = (rankType: RankingType, rankTypeTxt: string, extras: Extras = {}): RankTab => ({
  viewType: RANK,
  rankType,
  rankTypeTxt,
  ...extras,
});
const rewards = (rankType: RankingType, titleStr: string, extras: Extras = {}): RankTab => ({
  viewType: REWARD,
  rankType,
  titleStr,
  ...extras,
});
const targets = (title: string, getRewardList: () => readonly TargetReward[]): RankTab => ({
  viewType: SHOW_REWARD,
  titleStr: '奖励详情',
  titleBar: { title_01: title, title_02: '奖励' },
  getRewardList,
});

const short = (key: number) => NumberFormatUtils.formatNumStyle1(key);
/** Formats values in one way on the podium, in another elsewhere. */
const values =
  (top: (key: number) => string, others: (key: number) => string): RankLook['decorateValueFunc'] =>
  (key, place) =>
    place === RankItemShowType.Top3 ? top(key) : others(key);
const sections = values(
  (key) => i18n('第${0}关', key),
  (key) => i18n('${0}关', key),
);
const powers = values(strengthText, short);
const waves = values(
  (key) => i18n('第${0}波', key),
  (key) => i18n('${0}波数', key),
);

// --- guild war and cross-server arena: the titles depend on the league ---

type League = 'Master' | 'Peak' | undefined;

const pictures = { Master: 'rank/ui/rank/phb_img_xingyao1', Peak: 'rank/ui/rank/phb_img_dianfeng1' };
const titles = { Master: '星耀排行榜', Peak: '巅峰排行榜' };
/** Marked, as their translation differs: the guild war has zones, the arena has divisions. */
const warTitles = { Master: '星耀排行榜@war', Peak: '巅峰排行榜@war' };
const titlePicture = (league: League) => (league ? pictures[league] : 'rank/ui/rank/phb_img_paihang');

function leagueOf(kind: number | undefined, { Master, Peak }: { Master: number; Peak: number }): League {
  if (kind === Master) return 'Master';
  return kind === Peak ? 'Peak' : undefined;
}
const warLeague = () => leagueOf(rankSources.guildWarType(), WarKind);
const arenaLeague = () => leagueOf(rankSources.serverArenaType(), ArenaZone);

function arenaTitle(): string {
  const league = arenaLeague();
  if (league) return i18n(titles[league]);
  return i18n(rankSources.serverArenaType() === ArenaZone.Normal ? '钻石排行榜' : '排行榜');
}

const guildLine = ({ guildBaseInfo }: CommonRankItem_GameDef_S2C) =>
  i18n(
    '<color=542E2E>【${0}】\n  战力：${1}</color>',
    i18n(guildBaseInfo?.serverName ?? ''),
    short(guildBaseInfo?.fightCap ?? 0),
  );

const riseMarks: Readonly<Partial<Record<number, string>>> = {
  [WarRise.Rise]: 'rank/ui/rank/gj_img_jinji',
  [WarRise.Demotion]: 'rank/ui/rank/gj_img_taotai',
};

const warTitle: Extras = {
  decorateRankTitleStr: () => {
    const league = warLeague();
    return i18n(league ? warTitles[league] : '排行榜');
  },
  decorateRankTitleImg: () => titlePicture(warLeague()),
};
const warRankings = (): RankTab[] => [
  ranking(RankingType.RankingTypeGuildWarScore, '积分', {
    tabTxt: '联盟排行',
    decorateRichTextFunc: guildLine,
    decorateRiseFunc: ({ additionInfo }) => riseMarks[Number(additionInfo)] ?? '',
    ...warTitle,
  }),
  ranking(RankingType.RankingTypeGuildWarPlayer, '破敌数', {
    tabTxt: '个人排行',
    decorateValueFunc: String,
    ...warTitle,
  }),
];
const warRewards = (guilds: RankingType, players: RankingType): RankTab[] => [
  rewards(guilds, '联盟结算', { tabTxt: '联盟奖励' }),
  rewards(players, '个人结算', { tabTxt: '个人奖励' }),
];

// --- activities: a button shows the scores of the members of the player's guild ---

const membersOf = (code: number, titleValue: string) => () => {
  const show = ({ info }: GetCommonDetailInfoR_Activity_S2C) => {
    // The player may have closed the ranking meanwhile.
    if (!UIMgr.Ins.isOpenAndShowed(CommonRankAndRewardPanel)) return;
    UIMgr.Ins.open('ActView23GuildRankView', UILayerType.View, {
      info: readJson(info),
      titleName: i18n('玩家名'),
      titleValue: i18n(titleValue),
    });
  };
  ActivityProxy.Ins.GetCommonDetailInfoRequest({ code }, [show]);
};

const activity = (code: number, players: string, mark: string): RankTab[] => [
  ranking(RankingType.RankingTypeActivity23Player, mark, {
    rankSubType: code,
    tabbarData: tabItem(players),
    titleStr: players,
    showServerNum: true,
  }),
  ranking(RankingType.RankingTypeActivity23Guild, '荣耀', {
    rankSubType: code,
    tabbarData: tabItem('荣耀榜'),
    titleStr: '荣耀榜',
    showServerNum: true,
    showCheckFunc: membersOf(code, '荣耀值'),
  }),
];

const withServer: Extras = { showServerNum: true };

/** Tabs of the ranking window, by the name of the ranking. */
export const RankConfig: Readonly<Record<string, readonly RankTab[] | undefined>> = {
  GuajiRankView: [
    ranking(RankingType.RankingTypeHangUpSection, '关卡', {
      tabTxt: '关卡',
      decorateValueFunc: sections,
      ...withServer,
    }),
    ranking(RankingType.RankingTypeFightCap, '战力', {
      tabTxt: '战力',
      decorateValueFunc: powers,
      ...withServer,
    }),
    ranking(RankingType.RankingTypeGuild, '战力', {
      tabTxt: '联盟',
      decorateValueFunc: powers,
      ...withServer,
    }),
  ],
  ChampionRank: [ranking(RankingType.RankingTypeChampion, '层数', withServer)],
  RankingTypeActivity23: activity(23, '里程榜', '里程'),
  RankingTypeActivity1023: activity(1023, '烤鸡榜', '烤鸡'),
  SeasonArenaReward: [
    rewards(RankingType.RankingTypeSeasonArenaDaily, '每日结算', { tabbarData: tabItem('每日结算') }),
    rewards(RankingType.RankingTypeSeasonArenaWeek, '每周结算', { tabbarData: tabItem('每周结算') }),
  ],
  SeasonArenaRank: [ranking(RankingType.RankingTypeSeasonArenaDaily, '积分', withServer)],
  TrialBossRank: [ranking(RankingType.RankingTypeTrialBossHurt, '伤害', withServer)],
  TrialBossReward: [targets('伤害', () => rankSources.trialBossRewards())],
  FrightChallengeRewards: [targets('关卡', () => rankSources.challengeRewards())],
  CanyonRank: [
    ranking(RankingType.RankingTypeCanyon, '波数', { ...withServer, cacheTime: 0, decorateValueFunc: waves }),
  ],
  GuildWarRank: [
    ...warRankings(),
    ...warRewards(RankingType.RankingTypeGuildWarScore, RankingType.RankingTypeGuildWarPlayer),
  ],
  GuildWarRankPeak: [
    ...warRankings(),
    ...warRewards(RankingType.RankingTypeGuildWarScorePeak, RankingType.RankingTypeGuildWarPlayerPeak),
  ],
  ServerBossRank: [
    ranking(RankingType.RankingTypePlayerServerBossHurt, '伤害', { tabTxt: '个人伤害' }),
    ranking(RankingType.RankingTypeGuildServerBossHurt, '伤害', { tabTxt: '联盟伤害 ' }),
    rewards(RankingType.RankingTypePlayerServerBossHurt, '个人结算', { tabTxt: '个人奖励' }),
    rewards(RankingType.RankingTypeGuildServerBossHurt, '联盟结算', { tabTxt: '联盟奖励' }),
  ],
  ServerBossReward: [targets('伤害', () => rankSources.serverBossRewards())],
  ServerArenaRank: [
    ranking(RankingType.RankingTypeServerArena, '积分', {
      decorateRankTitleStr: arenaTitle,
      decorateRankTitleImg: () => titlePicture(arenaLeague()),
      getDynamicCacheTime: () => (arenaLeague() === 'Peak' ? 0 : undefined),
    }),
  ],
  ServerArenaRewardNormal: [
    rewards(RankingType.RankingTypeServerArena, '赛季结算', { tabbarData: tabItem('赛季结算') }),
  ],
  ServerArenaRewardPeak: [
    rewards(RankingType.RankingTypeServerArenaPeak, '赛季结算', { tabbarData: tabItem('赛季结算') }),
  ],
  QualifyingRank: [
    ranking(RankingType.RankingTypeServerQualifying, '积分', {
      tabTxt: '个人排行',
      viewClass: () => findViewRef('QaulifyingRankView') as ViewRef<RankTab> | undefined,
    }),
  ],
  SnowManRank: [
    ranking(RankingType.RankingTypeNewZoneBeachRank, '积分', {
      tabTxt: '积分排行',
      ...withServer,
      showCheckFunc: membersOf(SNOWMAN, '积分'),
    }),
    rewards(RankingType.RankingTypeNewZoneBeachRank, '积分奖励', { tabTxt: '积分奖励' }),
  ],
};
