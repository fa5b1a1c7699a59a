import { beckon, pop } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BagModule } from '#module/bag/BagModule';
import { BagModuleEventType } from '#module/bag/BagModuleEventType';
import { CommonRewardView } from '#module/common/views';
import { EatingDeed, eating, MAX_EATEN_AT_ONCE } from '#rules/activities/eating';
import { gifts, record, whole } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { type Food, foodOf, mouthfulOf } from '../items/FoodRow';

const MAX_DISHES = 5;

const readRequest = record({ operType: whole, itemCode: whole });
/** Reads the prizes that were hidden in a meal from its reply. */
const readPrizes = record({ bingo: gifts });

/** Moon Cakes: festival food brings points, and now and then a prize is hidden in it. */
export class ActView18 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView18';
  private readonly ui = this.parts({
    eater: Node,
    eaterFood: GameSprite,
    eaterWords: Node,
    rewardList: ListView,
    goalCard: Node,
    goalGold: Node,
    gp_tips: Label,
    bonus_points_pro_bar: ProgressBar,
    allProgressNum: Label,
    goalPrize: BaseItem,
    btnNode: CommonButtonComponent,
  });
  /** Item code of the dish eaten last; 0: none yet. */
  private dish = 0;
  private shaking: Tween<Node> | undefined;
  private chewing: Tween<Node> | undefined;

  override initRunData(): void {
    this.dish = 0;
    this.ui.eaterWords.active = false;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(eating);
    if (!part) return;
    const { foods } = part.config;
    const onEat = (code: number) => this.eat(code);
    this.ui.rewardList.setData(foods.slice(0, MAX_DISHES).map(({ code }): Food => ({ code, onEat })));
    this.ui.eaterFood.source = foodOf(this.dish || (foods[0]?.code ?? 0))?.icon ?? '';
    this._updateProgress();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btnNode, this._onCliclBuyBtn);
    this.hear(ui.goalCard, TouchType.TOUCH_END, this._onCliclBuyBtn);
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.updateView());
  }

  override removeEvents(): void {
    super.removeEvents();
    this.chewing?.stop();
    this.setReady(false);
  }

  /** Shows the gains of a claim, or the prizes that were hidden in a meal. */
  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const [extra] = asked;
    if (extra?.code !== this.code) return;
    const { operType, itemCode } = readRequest(extra.jsonArgs);
    if (operType === EatingDeed.Claim) super.commonOperationHandle(asked, reply);
    else this.showPrizes(itemCode, readPrizes(reply.info).bingo);
  }

  // --- a meal ---

  private eat(code: number): void {
    const num = mouthfulOf(code);
    if (!num) PopMgr.Ins.addMidMsg(i18n('数量不足'));
    else if (!SocketMgr.Ins.tellIfOffline() && this.ask(EatingDeed.Eat, code, num)) {
      this.dish = code;
      this.chew();
    }
  }

  /** Sends a request, unless one is under way: each would cost food. Returns whether it was sent. */
  private ask(operType: EatingDeed, itemCode: number, num: number): boolean {
    if (this.act.mustWait()) return false;
    this.act.operate({ operType, itemCode, num });
    return true;
  }

  private chew(): void {
    const { eater, eaterFood, eaterWords } = this.ui;
    eaterFood.source = foodOf(this.dish)?.icon ?? '';
    this.chewing?.stop();
    const bite = tween(eater).to(0.08, { scaleY: 0.94 }).to(0.08, { scaleY: 1 });
    this.chewing = tween(eater)
      .set({ scaleY: 1 })
      .repeat(3, bite)
      .call(() => pop(eaterWords).start())
      .delay(1.4)
      .call(() => {
        eaterWords.active = false;
      })
      .start();
  }

  private showPrizes(dish: number, prizes: readonly Triple[]): void {
    const entityList = EntityDataLoader.Ins.getRewardList(prizes);
    if (!entityList.length) return;
    const repeatText = () => {
      const num = mouthfulOf(dish);
      if (!num) return undefined;
      return num < MAX_EATEN_AT_ONCE ? i18n('再开${0}次', num) : i18n('再开10次');
    };
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, {
      entityList,
      mulConfig: {
        getTip1: () => i18n('确定'),
        getTip2: repeatText,
        confirmHandle: (button) => {
          UIMgr.Ins.close(CommonRewardView);
          if (button > 1) this.eat(dish);
        },
      },
    });
  }

  // --- points ---

  private get target() {
    const { config, data } = this.act.read(eating) ?? {};
    return config?.targets.find(({ code }) => !data?.targeted.includes(code));
  }

  private _updateProgress(): void {
    const { ui, target } = this;
    const { config, data } = this.act.read(eating) ?? {};
    const { points: need = 0, gifts: [gift] = [] } = target ?? config?.targets.at(-1) ?? {};
    const { grade = 0 } = data ?? {};
    const missing = Math.max(0, need - grade);
    ui.goalPrize.data = gift;
    const name = ui.goalPrize.loader?.name ?? '';
    if (!target) ui.gp_tips.string = i18n('已全部领取');
    else if (missing) ui.gp_tips.string = i18n('还差${0}积分 可获得${1}', missing, name);
    else ui.gp_tips.string = i18n('可获得${0}', name);
    ui.bonus_points_pro_bar.progress = need ? Math.min(1, grade / need) : 1;
    ui.allProgressNum.string = `${grade}/${need}`;
    ui.goalPrize.isShowNumLabel = target !== undefined;
    this.setReady(target !== undefined && !missing);
  }

  private setReady(isReady: boolean): void {
    const { goalGold, goalPrize, btnNode } = this.ui;
    goalGold.active = isReady;
    btnNode.node.active = isReady;
    // While the prize is ready, a tap on it reaches the card below, which claims it.
    goalPrize.touchEnable = !isReady;
    if (isReady === this.shaking?.isRunning) return;
    this.shaking?.stop();
    goalPrize.node.angle = 0;
    if (!isReady) {
      NoticeMgr.Ins.removeNoticeImg(goalPrize.node);
      return;
    }
    NoticeMgr.Ins.addNoticeImg(goalPrize.node, { x: 40, y: 40 });
    this.shaking = beckon(goalPrize.node).start();
  }

  private _onCliclBuyBtn(): void {
    const { target } = this;
    const { grade = 0 } = this.act.read(eating)?.data ?? {};
    if (!target) PopMgr.Ins.addMidMsg(i18n('已全部领取'));
    else if (grade >= target.points) this.ask(EatingDeed.Claim, target.code, 1);
  }
}
