import type { RankRowData } from '#component/player/RnakSubViewItem';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { GuildBasePanel } from '#module/guild/view/GuildBasePanel';
import { RankModule } from '#module/rank/RankModule';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { PodiumGuild } from '../items/PodiumGuild';

/** Seconds for which a loaded ranking is used again. */
const CACHE_TIME = 10;

/** A guild's server and power, on one line. */
const factsOf = ({ guildBaseInfo }: CommonRankItem_GameDef_S2C) => {
  const power = NumberFormatUtils.formatNumStyle1(guildBaseInfo?.fightCap ?? 0);
  return `${i18n('[${0}服]', guildBaseInfo?.originalServerId ?? 0)} ${i18n('<color=#542E2E>战力：${0}</color>', power)}`;
};

/** The ranking of the strongest zone. */
export class GuildWarPeakednessView extends GuildBasePanel {
  override skinName = 'guild_war/prefabs/view/guild_war_peakedness_view';
  private readonly ui = this.parts({
    top_1_gp: PodiumGuild,
    top_2_gp: PodiumGuild,
    top_3_gp: PodiumGuild,
    rank_list: ScrollerListComponent,
  });

  override initRunData(): void {
    RankModule.Ins.getRankList(RankingType.RankingTypeGuildWarScorePeak, 0, CACHE_TIME, (reply) => {
      if (reply?.ranks && !reply.err && this.isInit) this.draw([...reply.ranks]);
    });
  }

  private draw(ranks: readonly CommonRankItem_GameDef_S2C[]): void {
    const { top_1_gp, top_2_gp, top_3_gp, rank_list } = this.ui;
    const steps = [top_1_gp, top_2_gp, top_3_gp];
    for (const [i, step] of steps.entries()) step.show(ranks[i]);
    const rows = ranks.slice(steps.length).map(
      (rankData): RankRowData => ({
        rankData,
        keyString: i18n('积分'),
        decorateRichTextFunc: factsOf,
      }),
    );
    rank_list.setData(rows);
  }
}
