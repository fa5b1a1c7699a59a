import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { exchange } from '#rules/activities/exchange';
import { type OfferRow, offerRows, showOffers, tapOffer } from '../offerRows';

const BAR_GAP = 35;

/** The Lantern Envoy: the shop of the lantern festival, in a panel of its own. */
export class ActView43 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/lantern/ActView43';
  private readonly ui = this.parts({
    list: ScrollerListComponent,
    resourceBar: ResourceBarComponent,
    img_back: GameButton,
    title: Label,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.decorateTitle(this.ui.title);
    const part = this.act.read(exchange);
    const { config = [], data } = part ?? {};
    const tap = (row: OfferRow) => tapOffer(this.act, row, UILayerType.Tooltip);
    const rows = offerRows(this.code, config, data?.targeted ?? [], tap);
    showOffers(this.ui.list, rows, params !== undefined);
    const [price] = config[0]?.price ?? [];
    this.ui.resourceBar.setData({ data: price ? [[price[0], price[1], true]] : [], gap: BAR_GAP });
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.img_back, () => this.close());
  }

  /** Shows the gains on the layer of tooltips, above the panel. */
  override commonOperationHandle([extra]: readonly ActivityArgs[], reply: ActivityReply): void {
    if (!extra?.code || extra.code !== this.code) return;
    const entityList = EntityDataParser.Ins.getRewardFromSClientReward(reply.clientReward)?.rewardList;
    if (entityList) UIMgr.Ins.open(CommonRewardView, UILayerType.Tooltip, { entityList });
  }
}
