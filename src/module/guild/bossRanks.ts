import { type GuildTranscriptLO, GuildTranscriptRankingLO } from '#config/table/guild';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { isMe } from '#module/player/isMe';
import { PlayerModule } from '#module/player/PlayerModule';
import { CommonRankAndRewardPanelViewType as Page, RankItemShowType } from '#module/rank/RankEnumType';
import type { RankRewardRow } from '#module/rank/RankTab';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { BaseInfo_GameDef_S2C, CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GuildTranscriptBossInfo_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { GuildModule } from './GuildModule';

type BossInfo = GuildTranscriptBossInfo_GuildTranscript_S2C;

const short = (value: number) => NumberFormatUtils.formatNumStyle1(value);

/** The player's damage to a boss and the rank by it, from 1; both are 0 before the first fight. */
export function ownDamage(bossInfo: BossInfo | undefined): { rank: number; num: number } {
  const hits = [...(bossInfo?.killInfo ?? [])];
  const place = hits.findIndex(({ baseInfo }) => isMe(baseInfo?.playerId));
  return { rank: place + 1, num: hits[place]?.num ?? 0 };
}

const rankItem = (rank: number, key: number, playerBaseInfo: BaseInfo_GameDef_S2C | undefined) =>
  Object.assign(new CommonRankItem_GameDef_S2C(), { rank, key, playerBaseInfo });

/** Says whether the player still waits for the boss that was tapped last. */
let isLastWanted: (() => boolean) | undefined;

/**
 * Requests the state of the fight with a boss after a tap on `node`, and opens a list with it, unless the player has
 * opened another screen or tapped another boss since.
 */
export function openWithBoss(
  node: Node,
  stage: number,
  open: (bossInfo: BossInfo | undefined) => void,
): void {
  const isWanted = UIMgr.Ins.followTap(node);
  isLastWanted = isWanted;
  GuildModule.Ins.getGuildTranscriptBossInfoById(stage, (bossInfo) => {
    if (isWanted === isLastWanted && isWanted()) open(bossInfo);
  });
}

/** Opens the ranking by damage to a boss. */
export function openBossRanks(bossInfo: BossInfo | undefined): void {
  const ranks = [...(bossInfo?.killInfo ?? [])].map(({ num, baseInfo }, place) =>
    rankItem(place + 1, num, baseInfo),
  );
  const { rank } = ownDamage(bossInfo);
  const me = Object.assign(new BaseInfo_GameDef_S2C(), PlayerModule.Ins.playerInfo);
  const selfRank = ranks[rank - 1] ?? rankItem(0, 0, me);
  UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, {
    viewConfig: [
      {
        viewType: Page.RANK,
        rankTypeTxt: '伤害',
        decorateValueFunc: (key, place) =>
          place === RankItemShowType.Top3 ? i18n('伤害:${0}', short(key)) : short(key),
        getCustomInfo: (callback) => {
          callback({ selfRank, ranks });
          return undefined;
        },
      },
    ],
  });
}

/** Opens the rewards for each fight with a boss, and for each rank once it is killed. */
export function openBossRewards(row: GuildTranscriptLO, bossInfo: BossInfo | undefined): void {
  const rewardData = bossInfo ? rankRewardsOf(bossInfo.sectionId) : [];
  const fightRewards = [...(row.challengeRewards?.entites ?? [])];
  UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, {
    viewConfig: [
      {
        viewType: Page.TOP_REWARD,
        titleStr: '奖励',
        getCustomInfo: () => ({ curSelfRank: ownDamage(bossInfo).rank, rewardData }),
        getTopRerward: () => fightRewards,
        topTipTxt: '每次挑战奖励',
      },
    ],
  });
}

const rankRewardsOf = (stage: number): RankRewardRow[] =>
  [...GuildTranscriptRankingLO.store]
    .filter(({ sectionId }) => sectionId === stage)
    .map(({ rankUpper, rankLower, rewards }, index) => ({
      index,
      rewardInfo: {
        rank: rankUpper,
        rankUpper,
        rankLower,
        rewards: readJson(rewards),
      },
    }));
