import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { showDot } from '#framework/service/notice/showDot';
import { ListView } from '#framework/view/list/ListView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { NoticeType } from '#module/notice/NoticeType';
import { type LiveGoods, liveGoods, liveShop } from '#rules/activities/liveShop';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import type { LiveGoodsCell } from '../items/ActViewLiveStreamComp';
import { LiveStreamRecordBubbleMgr } from '../items/LiveStreamRecordBubbleMgr';
import { ActViewLiveStreamRefresh } from '../views';

/** Seconds for which an item is recommended. */
const RECOMMENDATION_TIME = 10;
/** Seconds between two sentences of the streamer, and between two bubbles about purchases. */
const TALK_INTERVAL = 2;
/** Animations of the presents, in the order of their numbers, which begin at 1. */
const presentEffects = ['feiwen', 'xianhua', 'yanhua', 'paoche', 'huojian'].map((name) => `ui_liwu_${name}`);
const EFFECT_FOLDER = 'activity/ui/344/spine/';

/** Live Shop: a streamer recommends goods, bubbles show other players' purchases, and presents bring new goods. */
export class ActViewLiveStream extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActViewLiveStream';
  private readonly ui = this.parts({
    streamer: RoleSpine,
    introLine: Label,
    introBubble: Node,
    featuredCard: Node,
    featuredItem: BaseItem,
    featuredPrice: ResourceBarItemComponent,
    redPoint: Node,
    playerHeadList: ListView,
    gp_pop: LiveStreamRecordBubbleMgr,
    goodsList: ListView,
    chosenItem: BaseItem,
    lb_name: Label,
    lb_limit: Label,
    resourceBar: ResourceBarItemComponent,
    btn_ope: CommonButtonComponent,
    btn_refresh: GameButton,
    gp_spine: GameSpine,
  });
  private goods: readonly LiveGoods[] = [];
  private selected = 0;
  private featured = 0;
  private readonly blinking = new Motions();

  override initRunData(): void {
    const { streamer, gp_spine } = this.ui;
    this.selected = 0;
    this.featured = 0;
    streamer.source = ResPathUtils.getModelPath('NZB_01/NZB_01');
    streamer.play(ROLE_ACTION.DJ, true);
    gp_spine.node.active = false;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(liveShop);
    if (!part) return;
    this.goods = liveGoods(part.config, part.data);
    const last = Math.max(0, this.goods.length - 1);
    this.selected = Math.min(this.selected, last);
    this.featured = Math.min(this.featured, last);
    const { playerHeadList } = this.ui;
    playerHeadList.node.active = part.data.baseInfos.length > 0;
    playerHeadList.setData(part.data.baseInfos.map((baseInfo) => ({ baseInfo })));
    this.drawGoods();
    this.drawFeatured();
    this.say();
  }

  override addEvents(): void {
    super.addEvents();
    const { btn_ope, btn_refresh, redPoint } = this.ui;
    this.onTap(btn_ope, this.buy);
    this.onTap(btn_refresh, this.refresh);
    showDot(this, NoticeType.ACT_344_REDPOINT, btn_refresh.node, {
      x: 58,
      y: 30,
      scale: 0.8,
    });
    NoticeMgr.Ins.updateNotice(NoticeType.ACT_344_REDPOINT);
    this.blinking.run(UIUtils.blink(redPoint, 0.5));
    this.timers.every(RECOMMENDATION_TIME, this.recommendNext);
    this.timers.every(TALK_INTERVAL, this.say);
    this.tellPurchases();
  }

  override removeEvents(): void {
    super.removeEvents();
    this.blinking.stop();
    this.ui.gp_pop.clear();
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    super.commonOperationHandle(asked, reply);
    const [request] = asked;
    if (request?.code !== this.code) return;
    const args = tryReadJson<{ oper?: number; refreshId?: number; costType?: number }>(request.jsonArgs);
    if (args?.oper !== 2) return;
    PopMgr.Ins.show(i18n('赠送成功'));
    this.selected = 0;
    this.featured = 0;
    if (args.costType) this.playPresent(args.refreshId ?? 0);
  }

  // --- the goods ---

  private drawGoods(): void {
    this.ui.goodsList.setData(
      this.goods.map(({ reward: [info], discount, limit, quality }, place): LiveGoodsCell => {
        const btnFunc = () => this.choose(place);
        return { info, discount, limit, quality, select: place === this.selected, btnFunc };
      }),
    );
    this.drawChosen();
  }

  private choose(place: number): void {
    if (place === this.selected) return;
    this.selected = place;
    this.drawGoods();
    this.say();
  }

  private drawChosen(): void {
    const { ui } = this;
    const goods = this.goods[this.selected];
    ui.btn_ope.node.active = goods !== undefined;
    if (!goods) return;
    [ui.chosenItem.data] = goods.reward;
    ui.lb_name.string = ui.chosenItem.loader?.name ?? '';
    ui.lb_limit.string = i18n('限购${0}次', Math.max(0, goods.limit));
    this.price(ui.resourceBar, goods);
    ui.btn_ope.isGrey = goods.limit <= 0;
  }

  private price(bar: ResourceBarItemComponent, { cost: [price] }: LiveGoods): void {
    bar.data = price && { type: price[0], code: price[1], num: price[2] };
  }

  private buy(): void {
    const goods = this.goods[this.selected];
    // A refresh that is under way puts other goods into all cells.
    if (!goods || this.act.mustWait({ grid: goods.grid })) return;
    if (goods.limit <= 0) PopMgr.Ins.show(i18n('购买次数不足'));
    else if (EntityDataLoader.Ins.checkEnough(goods.cost, true))
      this.act.operate({ oper: 1, grid: goods.grid });
  }

  /** Requests new goods if they are free now, or else opens the choice of presents that bring some. */
  private refresh(): void {
    const data = this.act.read(liveShop)?.data;
    if (!data || this.act.mustWait()) return;
    if (data.refreshTimes > 0) this.act.operate({ oper: 2, refreshId: data.refreshId });
    else UIMgr.Ins.open(ActViewLiveStreamRefresh, UILayerType.View, { activityCode: this.code });
  }

  private playPresent(present: number): void {
    const { gp_spine } = this.ui;
    const name = presentEffects[present - 1];
    if (!name) return;
    gp_spine.node.active = true;
    gp_spine.source = `${EFFECT_FOLDER}${name}/${name}`;
    gp_spine.playOnce(name, () => {
      gp_spine.node.active = false;
    });
  }

  // --- the streamer and other players ---

  private drawFeatured(): void {
    const goods = this.goods[this.featured];
    this.ui.featuredCard.active = goods !== undefined;
    if (!goods) return;
    [this.ui.featuredItem.data] = goods.reward;
    this.price(this.ui.featuredPrice, goods);
  }

  private recommendNext(): void {
    const { featuredCard } = this.ui;
    const change = () => {
      this.featured = (this.featured + 1) % Math.max(1, this.goods.length);
      this.drawFeatured();
    };
    tween(featuredCard).to(0.5, { opacity: 0 }).call(change).to(0.5, { opacity: 255 }).start();
  }

  /** Shows a random sentence of the streamer about the selected item. */
  private say(): void {
    const texts = this.act.read(liveShop)?.config.texts ?? [];
    const { words = [] } = this.goods[this.selected] ?? {};
    const line = texts[(pickAny(words, Math.random()) ?? 0) - 1];
    this.ui.introBubble.active = line !== undefined;
    this.ui.introLine.string = i18n(line ?? '');
  }

  /** Shows other players' purchases in bubbles, one after the other. */
  private tellPurchases(): void {
    let next = 0;
    const tell = () => {
      const records = this.act.read(liveShop)?.data.playerBuyRecords ?? [];
      const place = next % Math.max(1, records.length);
      next = place + 1;
      const { name = '', gifts: [gift] = [] } = records[place] ?? {};
      const thing = gift && EntityDataLoader.Ins.getDataLoader(gift);
      if (thing) this.ui.gp_pop.showBubbleTips(name, thing.name, place % 2);
    };
    tell();
    this.timers.every(TALK_INTERVAL, tell);
  }
}
