import { NewMagpieEventLO } from '#config/table/activities';
import { keepTouch } from '#engine/input/keepTouch';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityReply } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { openMarket, showMarketDot } from '#module/activity/market';
import { MagpieBuff, MagpieEvent } from '#proxy/proto/ActivityProto';
import {
  besides,
  buffLeft,
  discountFactor,
  lastChapter,
  lastLayer,
  type MazeRecord,
  maze,
  stepCost,
} from '#rules/activities/maze';
import { i18n } from '#runtime/i18n';
import { MazeMap } from '../items/MazeMap';
import { ActView348DoEvent, discountTexts } from '../mazeDeeds';
import { seesEnd, sightOf } from '../mazeSight';
import { playEffect } from '../playEffect';
import {
  ActView348EndView,
  ActView348RewardView,
  ActView348ShopView,
  ActView348TalkView,
  Actview348TipsView,
} from '../views';

/** Names of the effects. */
const [STEP_EFFECT, SURPRISE_EFFECT, DOUBLE_EFFECT, CLOUD_EFFECT] = [
  'ui_migong_dianji',
  'ui_migong_shijianyanhua',
  'ui_migong_shuangbeijiangli',
  'ui_migong_yunceng',
];
/** Seconds until the clouds cover the whole map, so that the next chapter can be drawn. */
const COVER_TIME = 0.5;
/** Seconds of an icon's flight, and of the movement of the chest at the end. */
const [FLIGHT_TIME, SLIDE_TIME] = [0.7, 0.5];
/** Horizontal position of the step counter in the window's resource bar. */
const COUNT_X = -76;

/** Skyway: a maze in the clouds. Each tap on a cell is a step, and each cell has an event. */
export class ActView348 extends BoardView {
  override skinName = 'activity/prefabs/views/348/Actview348';
  private readonly ui = this.parts({
    blockParentNode: MazeMap,
    passNode: Node,
    baseBlockEnd: GameButton,
    endGlow: Node,
    endWay: Node,
    curLayer_1: Label,
    cost_icon: GameSprite,
    costNum_1: Label,
    double_lb: GameRichText,
    discount_lb: GameRichText,
    double_lb_line: Node,
    discount_lb_line: Node,
    btn_rank_guild: GameButton,
    conver_btn: GameButton,
    changViewSpine: GameSpine,
    doubleSpine: GameSpine,
    clickSpine: GameSpine,
    flyNode: Node,
    flyIcon: GameSprite,
  });
  /** Functions that stop the animations and timers of a step. */
  private readonly stopCallbacks = new Set<() => void>();
  /** Shows the gains of the current turn, in place of the reward screen. */
  private present: ((reply: ActivityReply) => void) | undefined;
  /** The activity's data from before the player's last answer. New ones arrive a moment after the reply. */
  private dataBeforeAnswer: unknown;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    // A step under way draws the map at its end.
    if (!this.ui.passNode.active && !this.isPlaying) this.draw();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    ui.blockParentNode.onCellTap = (row, column) => this.clickFun(row, column);
    this.onTap(ui.baseBlockEnd, this.endFunc);
    this.onTap(ui.btn_rank_guild, () =>
      UIMgr.Ins.open(ActView348RewardView, UILayerType.View, { activityCode: this.code }),
    );
    this.onTap(ui.conver_btn, () => openMarket(this.code));
    showMarketDot(this, this.code, ui.conver_btn.node);
  }

  override removeEvents(): void {
    this.stopAll();
    this.present = undefined;
    super.removeEvents();
  }

  protected override onTurnEnd(): void {
    this.stopAll();
  }

  protected override reveal(reply: ActivityReply): void {
    const { present } = this;
    this.present = undefined;
    if (present) present(reply);
    else super.reveal(reply);
  }

  private get part() {
    return this.act.read(maze);
  }

  // --- drawing ---

  private draw(): void {
    const { part } = this;
    if (!part) return;
    const { config, data } = part;
    const { ui } = this;
    const { chapter, layer } = data;
    const last = lastLayer(chapter);
    ui.curLayer_1.string = i18n('第${0}章第${1}层', chapter, layer);
    const price = stepCost(config, chapter);
    ui.cost_icon.source = (price && EntityDataLoader.Ins.getDataLoader(price)?.icon) ?? '';
    ui.costNum_1.string = String(price?.[2] ?? 0);
    ui.blockParentNode.show(sightOf(data, last), data.grid);
    ui.baseBlockEnd.node.active = seesEnd(layer, last);
    const goesOn = layer === last && chapter < lastChapter();
    ui.endGlow.active = layer === last - 1 || goesOn;
    ui.endWay.active = goesOn;
    this.updateBuffLbShow();
    // A late answer may show that the player has replied already.
    if (!this.openEventView()) UIMgr.Ins.close(ActView348TalkView);
  }

  private updateBuffLbShow(): void {
    const { config, data } = this.part ?? {};
    if (!config || !data) return;
    const { ui } = this;
    const doubled = buffLeft(data.buffs, MagpieBuff.DoubleReward);
    const discounts = buffLeft(data.buffs, MagpieBuff.ShopDiscount);
    ui.double_lb_line.active = doubled > 0;
    ui.discount_lb_line.active = discounts > 0;
    ui.double_lb.string = [
      i18n('<color=#ffeb9d><outline color=#000000  width=2>接下来</color></outline>'),
      i18n('<color=#72fec1><outline color=#000000  width=2>${0}次</color></outline>', doubled),
      i18n('<color=#ffeb9d><outline color=#000000  width=2>寻宝奖励必定翻倍</color></outline>'),
    ].join('');
    ui.discount_lb.string = [
      i18n('<color=#ffeb9d><outline color=#000000  width=2>能以</color></outline>'),
      i18n(
        '<color=#ff6041><outline color=#000000  width=2>${0}折</color></outline>',
        ...discountTexts(discountFactor(config)),
      ),
      i18n('<color=#ffeb9d><outline color=#000000  width=2>优惠在迷宫商店中购买</color></outline>'),
      i18n('<color=#72fec1><outline color=#000000  width=2>${0}次</color></outline>', discounts),
      i18n('<color=#ffeb9d><outline color=#000000  width=2>商品</color></outline>'),
    ].join('');
  }

  // --- steps ---

  /** Handles a tap on a cell. `column`: offset from the player's own column. */
  private clickFun(row: number, column: number): void {
    const { config, data } = this.part ?? {};
    // A second finger may tap another cell before the first step has begun, and a late answer may move the player on.
    if (!config || !data || this.ui.passNode.active || this.act.mustWait() || this.openEventView()) return;
    const { here, leads } = sightOf(data, lastLayer(data.chapter));
    if (row === here && !column && data.shop.length && leads) {
      this.openShopView();
      return;
    }
    if (!leads || row !== here + 1 || Math.abs(column) > 1) {
      PopMgr.Ins.show(i18n('只能往前探索'));
      return;
    }
    const cost = stepCost(config, data.chapter);
    const { key = 0, event: code = 0 } = besides(data.nextLayer, data.grid, column) ?? {};
    if (!key || !cost) return;
    if (!EntityDataLoader.Ins.checkEnough([cost])) {
      PopMgr.Ins.show(i18n('道具不足'));
      return;
    }
    if (SocketMgr.Ins.tellIfOffline()) return;
    this.ui.passNode.active = true;
    const type = NewMagpieEventLO.get(code)?.type;
    const isDoubled =
      (type === MagpieEvent.Box || type === MagpieEvent.BigBox) &&
      buffLeft(data.buffs, MagpieBuff.DoubleReward) > 0;
    const walk = keepTouch(() => this.walk(key, column));
    this.playStep(type === MagpieEvent.RandomBoxWithLimit ? SURPRISE_EFFECT : STEP_EFFECT, column, () => {
      if (isDoubled) this.play(this.ui.doubleSpine, DOUBLE_EFFECT, walk, 2);
      else walk();
    });
  }

  /** Moves the figure and plays the effect on its new cell. `done` is called when both have ended. */
  private playStep(effect: string, column: number, done: () => void): void {
    const { blockParentNode: map, clickSpine } = this.ui;
    let waiting = 2;
    const end = () => {
      if (!--waiting) done();
    };
    map.hop(column, end);
    const { x, y } = this.root.toLocal(map.placeBeside(column));
    clickSpine.node.setPosition(x, y);
    this.play(clickSpine, effect, end, 2);
  }

  private walk(key: number, column: number): void {
    this.takeTurn({ id: ActView348DoEvent.walk, num: key }, (info, end) => {
      const after = maze.data(info);
      const last = lastLayer(after.chapter);
      const { type, id } = NewMagpieEventLO.get(eventOn(after)) ?? {};
      let waiting = 1;
      const done = () => {
        if (!--waiting) end();
      };
      if (type === MagpieEvent.RandEvent) {
        // The stores have the gains already. A panel names them, and an icon flies to their counter.
        waiting++;
        this.present = () => {};
        this.openLuck(id ?? 0, done);
      }
      if (type === MagpieEvent.Shop) this.present = () => this.openShopView();
      if (after.layer === last - 4) this.moveEndBox();
      this.ui.blockParentNode.follow(sightOf(after, last), after.grid, column, done);
    });
    if (this.isPlaying) return;
    // No request was sent, because another screen has covered the page meanwhile.
    this.stopAll();
    this.draw();
  }

  /** Handles a tap on the chest at the chapter's end, which also leads on to the next chapter. */
  private endFunc(): void {
    const data = this.part?.data;
    if (!data || this.openEventView()) return;
    const { layer, chapter, nextLayer } = data;
    const last = lastLayer(chapter);
    if (layer === last - 1) this.reachEnd(nextLayer[0]?.key ?? 0, chapter);
    else if (layer === last && chapter < lastChapter()) this.next();
    else PopMgr.Ins.show(i18n(layer === last ? '已走完全部章节' : '只能往前探索'));
  }

  private reachEnd(key: number, chapter: number): void {
    const cost = this.part && stepCost(this.part.config, chapter);
    if (cost && !EntityDataLoader.Ins.checkEnough([cost])) {
      PopMgr.Ins.show(i18n('道具不足'));
      return;
    }
    this.takeTurn({ id: ActView348DoEvent.walk, num: key }, (_, end) => {
      const num = i18n('恭喜获得第${0}章奖励', chapter);
      this.present = ({ clientReward: reward }) =>
        UIMgr.Ins.open(ActView348EndView, UILayerType.View, { reward, num });
      end();
    });
  }

  /** Starts the next chapter, which is drawn while clouds cover the map. */
  private next(): void {
    this.takeTurn({ id: ActView348DoEvent.next }, (_, end) => {
      this.timers.after(COVER_TIME, this.draw);
      this.play(this.ui.changViewSpine, CLOUD_EFFECT, end, 0.6);
    });
  }

  private moveEndBox(): void {
    const { node } = this.ui.baseBlockEnd;
    const { x, y } = node;
    node.active = true;
    node.setPosition(x + 100, y + 100);
    const slide = tween(node).to(SLIDE_TIME, { x, y }).start();
    this.stopCallbacks.add(() => {
      slide.stop();
      node.setPosition(x, y);
    });
  }

  // --- events ---

  /** Opens the question of the player's cell, unless it has been answered. Returns whether it has opened. */
  private openEventView(): boolean {
    const data = this.part?.data;
    const event = data && NewMagpieEventLO.get(eventOn(data));
    if (!event || event.type !== MagpieEvent.Chose || data.option || this.isPlaying) return false;
    if (this.data === this.dataBeforeAnswer) return false;
    const [lb1 = '', lb2 = ''] = event.option;
    UIMgr.Ins.open(ActView348TalkView, UILayerType.View, {
      question: event.question,
      lb1,
      lb2,
      clickCB: ({ type }) => this.choose(event, type),
    });
    return true;
  }

  private choose({ rewardDesc, optionRewards }: NewMagpieEventLO, option: number): void {
    const { data } = this;
    this.takeTurn({ id: ActView348DoEvent.choose, num: option }, (_, end) => {
      this.dataBeforeAnswer = data;
      const question = rewardDesc[option - 1] ?? '';
      const itemInfo = optionRewards[option - 1] ?? [];
      this.present = () =>
        UIMgr.Ins.open(Actview348TipsView, UILayerType.View, { type: 2, question, itemInfo });
      end();
    });
  }

  private openLuck(code: number, done: () => void): void {
    const event = NewMagpieEventLO.get(code);
    const buff = this.part?.config.buffs[(event?.buff[0] ?? 0) - 1];
    UIMgr.Ins.open(Actview348TipsView, UILayerType.View, {
      type: 1,
      question: event?.desc ?? '',
      buff: buff?.granted,
      flyFun: (buff, icon) => this.flyFun(buff, icon, done),
    });
  }

  private openShopView(): void {
    UIMgr.Ins.open(ActView348ShopView, UILayerType.View, { activityCode: this.code });
  }

  /** Flies a buff's icon to the line that counts it. Regained steps fly to the resource bar. */
  private flyFun(buff: MagpieBuff | undefined, icon: string, done: () => void): void {
    const { flyNode, flyIcon, double_lb_line, discount_lb_line } = this.ui;
    const lines: Partial<Record<MagpieBuff, () => { x: number; y: number }>> = {
      [MagpieBuff.DoubleReward]: () => this.root.toLocal(double_lb_line.toWorld({ x: -105, y: 0 })),
      [MagpieBuff.ShopDiscount]: () => this.root.toLocal(discount_lb_line.toWorld({ x: -105, y: 0 })),
      [MagpieBuff.HPRecover]: () => ({ x: COUNT_X, y: this.root.height / 2 - 55 }),
    };
    const goal = buff && lines[buff]?.();
    if (!goal) {
      done();
      return;
    }
    flyIcon.source = icon;
    flyNode.active = true;
    const { x, y } = this.root.toLocal(this.ui.blockParentNode.figurePlace);
    flyNode.setPosition(x, y);
    const flight = tween(flyNode)
      .to(FLIGHT_TIME, goal, { easing: 'InOutSine' })
      .call(() => {
        flyNode.active = false;
        done();
      })
      .start();
    this.stopCallbacks.add(() => {
      flight.stop();
      flyNode.active = false;
    });
  }

  // --- animations and timers that end with the page ---

  private play(spine: GameSpine, effect: string, done: () => void, speed: number): void {
    this.stopCallbacks.add(playEffect(spine, effect, done, speed));
  }

  private stopAll(): void {
    for (const stop of this.stopCallbacks) stop();
    this.stopCallbacks.clear();
    this.timers.stop(this.draw);
    this.ui.blockParentNode.stop();
    this.ui.passNode.active = false;
  }
}

/** Event of the player's own cell. */
const eventOn = ({ curLayer, grid }: MazeRecord): number => curLayer[grid - 1]?.event ?? 0;
