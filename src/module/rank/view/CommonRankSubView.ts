import { type RankRowData, RnakSubViewItem } from '#component/player/RnakSubViewItem';
import { Widget } from '#engine/layout/Widget';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PlayerModule } from '#module/player/PlayerModule';
import { BaseInfo_GameDef_S2C, CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { i18n } from '#runtime/i18n';
import { RankModule } from '../RankModule';
import type { RankReply, RankTab } from '../RankTab';

/** Rankings of guilds. Players without a guild have no row of their own there. */
const GUILD_LISTS: readonly (RankingType | undefined)[] = [
  RankingType.RankingTypeGuild,
  RankingType.RankingTypeNewZoneBeachRank,
  RankingType.RankingTypeActivity23Guild,
];
const OWN_BACKGROUND = 'kit/card_gold';

/** A ranking of players or guilds, with the player's own row below it. */
export class CommonRankSubView extends BaseView<RankTab> {
  override skinName = 'rank/prefabs/view/commonRankSubView';
  private readonly ui = this.parts({
    titleLb: Label,
    title_img: GameSprite,
    content: ScrollerListComponent,
    selfRank: RnakSubViewItem,
  });
  private tab: RankTab | undefined;
  /** Bottom margin of the list while the player's own row is visible. */
  private listBottom = 0;

  override onClose(): void {
    this.tab = undefined;
  }

  override updateView(tab?: RankTab): void {
    if (!tab) return;
    const { content, selfRank, titleLb, title_img } = this.ui;
    if (!this.tab || tab.rankType !== this.tab.rankType) {
      content.clearForLoading();
      selfRank.node.active = false;
    }
    this.tab = tab;
    titleLb.string = tab.decorateRankTitleStr?.() || i18n('排行榜');
    title_img.source = tab.decorateRankTitleImg?.() || 'rank/ui/rank/phb_img_paihang';
    // The player may have gone on to another list meanwhile.
    const onReply = (reply: RankReply | undefined) => {
      if (this.tab === tab) this.showList(tab, reply);
    };
    if (tab.getCustomInfo) {
      tab.getCustomInfo(onReply);
      return;
    }
    const { rankType = RankingType.Zero, rankSubType, cacheTime, getDynamicCacheTime } = tab;
    const maxAge = getDynamicCacheTime ? getDynamicCacheTime() : cacheTime;
    RankModule.Ins.getRankList(rankType, rankSubType, maxAge, onReply);
  }

  private showList(tab: RankTab, reply: RankReply | undefined): void {
    const { decorateValueFunc, decorateRichTextFunc, decorateRiseFunc, showServerNum, showCheckFunc } = tab;
    const common = {
      decorateValueFunc,
      decorateRichTextFunc,
      decorateRiseFunc,
      showServerNum,
      keyString: i18n(tab.rankTypeTxt ?? ''),
    };
    const ownData = reply?.selfRank ?? unranked();
    this.showOwnRow(tab, {
      ...common,
      rankData: ownData,
      showCheckFunc,
      decorateItemBgFunc: () => OWN_BACKGROUND,
    });
    this.timers.after(0, () => {
      const rows = Array.from(reply?.ranks ?? [], (rankData): RankRowData => ({ ...common, rankData }));
      this.ui.content.setData(rows);
    });
  }

  /** Shows the player's own row. If there is none, the list takes its room. */
  private showOwnRow({ rankType }: RankTab, row: RankRowData): void {
    const { content, selfRank } = this.ui;
    const isShown = row.rankData.guildBaseInfo !== undefined || !GUILD_LISTS.includes(rankType);
    selfRank.node.active = isShown;
    if (isShown) selfRank.data = row;
    const widget = content.getComponent(Widget);
    if (typeof widget?.bottom !== 'number') return;
    this.listBottom ||= widget.bottom;
    widget.bottom = this.listBottom - (isShown ? 0 : selfRank.node.height);
  }
}

function unranked(): CommonRankItem_GameDef_S2C {
  const playerBaseInfo = Object.assign(new BaseInfo_GameDef_S2C(), PlayerModule.Ins.playerInfo);
  return Object.assign(new CommonRankItem_GameDef_S2C(), { rank: 0, key: 0, playerBaseInfo });
}
