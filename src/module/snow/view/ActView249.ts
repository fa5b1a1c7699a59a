import { flash, pop, puff } from '#component/ui/board/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { clock } from '#framework/runtime/Clock';
import { i18n } from '#framework/runtime/i18n';
import { readJson } from '#framework/runtime/readJson';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { ActivityModule } from '#module/activity/ActivityModule';
import {
  type ActivityArgs,
  ActivityModuleEventType,
  type ActivityReply,
} from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { openMarket, watchMarket } from '#module/activity/market';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView, CommonRulerHelperView } from '#module/common/views';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { record, whole } from '#rules/activities/reading';
import { levelsOf, SnowDeed, type SnowPair, snowField } from '#rules/activities/snowField';
import { ActView249Game, AutoStatus, requestOf } from '../ActView249Game';
import {
  getPosByIndex,
  getSnowManIndexByPos,
  PLACE_HEIGHT,
  PLACE_WIDTH,
  STEP_X,
  STEP_Y,
} from '../fieldPlaces';
import { type SnowCell, SnowManComp } from '../items/SnowManComp';
import { SnowManPileComp } from '../items/SnowManPileComp';
import { snowmanPicture } from '../snowmanPicture';
import { ActView249Level, ActView249Reward, ActView249Standard } from '../views';

/** Seconds: a burst of snow, the way to a partner, and the rest after a round of merges. */
const [BURST, SLIDE, REST] = [0.4, 1, 3.2];
/** New data have come by then, in milliseconds. */
const SETTLED = 120;
/** From the middle of a place to its upper left corner. */
const MIDDLE = { x: PLACE_WIDTH / 2, y: -PLACE_HEIGHT / 2 };
/** The field with most rows; one with fewer stands lower. */
const [ROWS, FIELD_TOP] = [6, 239];
const NEW_FIELD = 3;
const DOTS = 4;

/** What was asked for. */
const deedOf = record({ id: whole });

/** Snowmen of one level are dragged together and become one of the next, until the field has the one that it wants. */
export class ActView249 extends BoardView {
  override skinName = 'activity/prefabs/views/249/ActView249';
  private readonly ui = this.parts({
    snowMan_model: GameSprite,
    lb_snowback_class: Label,
    lb_snowback_target: Label,
    base_item: BaseItem,
    gp_reward: Node,
    previewBtn: GameButton,
    field: Node,
    gp_snowMan_pile: ListView,
    gp_snowMan: ListView,
    gp_touch: Node,
    flake: Node,
    center_spine: Node,
    gp_reward_show: Node,
    reward_show: BaseItem,
    newFieldName: Label,
    score_lb: Label,
    helpBtn: GameButton,
    rankBtn: GameButton,
    standardBtn: GameButton,
    conver_btn: GameButton,
    autoBtn: CommonButtonComponent,
  });
  private readonly game = ActView249Game.Ins;
  /** Who is under the finger. */
  private lifted = -1;
  /** Empty places that were tapped while others were being planted: a quick hand needn't wait. */
  private readonly tapped = new Set<number>();
  private readonly timers = new Set<number>();
  private motions: Tween[] = [];
  /** After a round of merges automatic play waits. */
  private resting = 0;
  private labelTimer = 0;
  /** The window takes no touches while this shows more than a touch has brought. */
  private isShow = false;
  private showing: Tween<Node> | undefined;
  private forgetMarket: (() => void) | undefined;

  override show(): void {
    super.show();
    this.game.stop();
  }

  /** Another page has taken its place, or the window has gone. */
  override hide(): void {
    super.hide();
    this.game.start();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { field } = this.game;
    if (!field || this.isPlaying) return;
    this.putBack();
    this.buildField(field.rows, field.columns, field.levels);
    const { ui } = this;
    const [[type = 0, code = 0, num = 0] = []] = field.gift;
    ui.lb_snowback_class.string = i18n('雪场Lv.${0}', field.level);
    ui.lb_snowback_target.string = i18n('雪场目标:${0}级雪人', field.wanted);
    ui.snowMan_model.source = snowmanPicture(field.wanted);
    ui.base_item.data = { type, code, num };
    ui.reward_show.data = { type, code, num };
    ui.newFieldName.string = ui.lb_snowback_class.string;
    this.showScore(field.data.score);
    if (field.isReached) this.offerReward();
    this._initPerform();
    this._updateAuto();
    this.plantTapped(field.levels);
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.hear(ui.gp_snowMan.node, TouchType.TOUCH_START, this.onTouchStart);
    this.hear(ui.gp_snowMan.node, TouchType.TOUCH_MOVE, this.onTouchMove);
    this.hear(ui.gp_snowMan.node, TouchType.TOUCH_END, this.onDrop);
    this.hear(ui.gp_snowMan.node, TouchType.TOUCH_CANCEL, this.onDrop);
    this.hear(ui.gp_reward, TouchType.TOUCH_END, () => this.openFor(ActView249Standard));
    this.hear(ui.standardBtn, BtnEventType.OnTouchTap, () => this.openFor(ActView249Standard));
    this.hear(ui.previewBtn, BtnEventType.OnTouchTap, () => this.openFor(ActView249Level));
    this.hear(ui.rankBtn, BtnEventType.OnTouchTap, () =>
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'SnowManRank' }),
    );
    this.hear(ui.helpBtn, BtnEventType.OnTouchTap, this.onBtnHelpTap);
    this.hear(ui.conver_btn, BtnEventType.OnTouchTap, () => openMarket(this.code));
    this.hear(ui.autoBtn, BtnEventType.OnTouchTap, this._onAutoBtnClick);
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, () => this.updateView());
    this.forgetMarket = watchMarket(this.code, ui.conver_btn.node);
    this._updateAutoBtnStatus();
    // It may have gone on in the meantime.
    this.updateView();
  }

  override removeEvents(): void {
    const { game } = this;
    const { isOpenAuto } = game;
    super.removeEvents();
    // A turn that was left isn't refused: it goes on out of sight.
    game.isOpenAuto = isOpenAuto;
    this.putBack();
    this.tapped.clear();
    clock.cancel(this.resting);
    this.resting = 0;
    clock.cancel(this.labelTimer);
    this.endPerform();
    this.forgetMarket?.();
  }

  /** The rules are told with the activity. */
  override onBtnHelpTap(): void {
    const content = readJson(this.game.field?.config[7] as string) as never;
    UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { content });
  }

  /** A claim comes from the dialog, or from the list of all targets. */
  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const isClaim = asked[0]?.code === this.code && deedOf(asked[0]?.jsonArgs).id === SnowDeed.Claim;
    if (isClaim) this._finishStandardReward(reply);
    else super.commonOperationHandle(asked, reply);
  }

  // --- a turn ---

  /** Touches on the field are told that it is busy. */
  protected override block(isOn: boolean): void {
    if (!isOn || this.isShow) super.block(isOn);
  }

  protected override onTurnEnd(reply?: ActivityReply): void {
    for (const timer of this.timers) clock.cancel(timer);
    this.timers.clear();
    for (const motion of this.motions) motion.stop();
    this.motions = [];
    this.isShow = false;
    this.ui.flake.active = false;
    // Without an answer it would ask for ever.
    if (!reply) this.turnOff();
  }

  /** Whatever automatic play brings doesn't keep it waiting. */
  protected override reveal(reply: ActivityReply): void {
    const { rewardList } = EntityDataParser.Ins.getRewardFromSClientReward(reply.clientReward) ?? {};
    if (!this.game.isOpenAuto) super.reveal(reply);
    else if (rewardList?.length) {
      const autoCloseConfig = { autoClose: true, countdownTime: 1 };
      UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList: rewardList, autoCloseConfig });
    }
  }

  /** Tweens and timers of a turn end with it. */
  private after(ms: number, act: () => void): void {
    this.timers.add(clock.after(ms, act));
  }

  private _plant(places: readonly number[]): void {
    const { isOpenAuto } = this.game;
    for (const place of places) this.pileAt(place)?.burst(BURST);
    this.takeTurn(requestOf({ plant: places }), (info, end) => {
      this.showLand(info);
      for (const place of places) this.celebrate(place);
      this.after(isOpenAuto ? BURST * 1000 : SETTLED, end);
    });
  }

  private plantTapped(levels: readonly number[]): void {
    const places = [...this.tapped].filter((place) => levels[place] === 0).slice(0, this.game.affordable);
    this.tapped.clear();
    if (places.length && !this.isPlaying) this._plant(places);
  }

  private mergeByHand(keep: number, move: number): void {
    const request = { id: SnowDeed.Merge, num: 0, info: [keep + 1, move + 1] };
    this.takeTurn(request, (info, end) => {
      this.showLand(info);
      this.celebrate(keep);
      this.after(SETTLED, end);
    });
  }

  private mergeAll(pairs: readonly SnowPair[]): void {
    this.takeTurn(requestOf({ merge: pairs }), (info, end) => {
      const { columns = 1 } = this.game.field ?? {};
      this.motions = pairs.flatMap(([keep, move]) => {
        const node = this.manAt(move)?.node;
        return node
          ? tween(node).to(SLIDE, getPosByIndex(keep, columns), { easing: 'InOutSine' }).start()
          : [];
      });
      this.after(SLIDE * 1000, () => {
        this.showLand(info);
        for (const [keep] of pairs) this.celebrate(keep);
        this.rest();
        end();
      });
    });
  }

  /** The answer tells the new state, and the data that follow say the same. */
  private showLand(info: unknown): void {
    const { rows = 0, columns = 0 } = this.game.field ?? {};
    const data = snowField.data(info);
    this.putBack();
    this.buildField(rows, columns, levelsOf(data, rows * columns));
    this.showScore(data.score);
  }

  private celebrate(place: number): void {
    const man = this.manAt(place);
    if (!man) return;
    const { columns = 1, config } = this.game.field ?? {};
    const { x, y } = getPosByIndex(place, columns);
    const [, , points = 0] = config?.[1].find(([level]) => level === man.data.level) ?? [];
    man.arrive();
    man.showPoints(points);
    puff(this.ui.gp_snowMan.node, { x: x + MIDDLE.x, y: y + MIDDLE.y }, 'icon/snowflake');
  }

  // --- the field ---

  private buildField(rows: number, columns: number, levels: readonly number[]): void {
    const { field, gp_snowMan, gp_snowMan_pile } = this.ui;
    field.setPosition((-STEP_X * columns) / 2, FIELD_TOP - ((ROWS - rows) * STEP_Y) / 2);
    const cells = levels.map((level, index): SnowCell => ({ index, level, lastTime: 0 }));
    for (const layer of [gp_snowMan_pile, gp_snowMan]) {
      layer.node.setSize(columns * STEP_X, rows * STEP_Y + PLACE_HEIGHT - STEP_Y);
      layer.replaceAll(cells);
      for (const { index } of cells) {
        const { x, y } = getPosByIndex(index, columns);
        layer.getItemByIndex(index)?.setPosition(x, y);
      }
    }
  }

  private showScore(score: number): void {
    this.ui.score_lb.string = i18n('我的积分：') + score;
  }

  private manAt(place: number): SnowManComp | undefined {
    return this.ui.gp_snowMan.getItemByIndex(place)?.getComponent(SnowManComp);
  }

  private pileAt(place: number): SnowManPileComp | undefined {
    return this.ui.gp_snowMan_pile.getItemByIndex(place)?.getComponent(SnowManPileComp);
  }

  private placeUnder(touch: EventTouch): number {
    const { rows = 0, columns = 0 } = this.game.field ?? {};
    return getSnowManIndexByPos(touch.locationIn(this.ui.gp_snowMan.node), rows, columns);
  }

  private onTouchStart(touch: EventTouch): void {
    const { field, affordable } = this.game;
    const place = this.placeUnder(touch);
    if (this.isPlaying) {
      if (this.lifted < 0 && field?.levels[place] === 0) {
        this.tapped.add(place);
        this.pileAt(place)?.burst(BURST);
      } else PopMgr.Ins.show(i18n(this.lifted < 0 ? '堆雪人中' : '合成中'));
      return;
    }
    if (!field || place < 0 || this.lifted >= 0) return;
    if (field.levels[place]) this.lift(place, touch);
    else if (affordable) this._plant([place]);
    else PopMgr.Ins.show(i18n('道具不足'));
  }

  /** All who are like him call. */
  private lift(place: number, touch: EventTouch): void {
    const { levels = [], wanted } = this.game.field ?? {};
    const man = this.manAt(place);
    if (!man) return;
    this.lifted = place;
    man.isLifted = true;
    this.onTouchMove(touch);
    if (levels[place] === wanted) return;
    for (const [other, level] of levels.entries()) {
      if (other === place || level !== levels[place]) continue;
      this.ui.gp_snowMan_pile.setItemSelect(other, true);
      const partner = this.manAt(other);
      if (partner) partner.isWanted = true;
    }
  }

  private onTouchMove(touch: EventTouch): void {
    if (this.lifted < 0 || this.isPlaying) return;
    const { x, y } = touch.locationIn(this.ui.gp_snowMan.node);
    this.manAt(this.lifted)?.node.setPosition(x - MIDDLE.x, y - MIDDLE.y);
  }

  private onDrop(touch: EventTouch): void {
    const { lifted } = this;
    const { field } = this.game;
    if (lifted < 0 || this.isPlaying || !field) return;
    const place = this.placeUnder(touch);
    const { levels, wanted, columns } = field;
    const isOther = place >= 0 && place !== lifted;
    this.putBack();
    if (!isOther) return;
    if (levels[place] !== levels[lifted]) PopMgr.Ins.show(i18n('相同等级的雪人才可合成'));
    else if (levels[place] !== wanted) {
      this.manAt(lifted)?.node.setPosition(getPosByIndex(place, columns).x, getPosByIndex(place, columns).y);
      this.lifted = lifted;
      this.mergeByHand(place, lifted);
    }
  }

  /** Nobody is under the finger, and nobody calls. */
  private putBack(): void {
    const { levels = [], columns = 1 } = this.game.field ?? {};
    const { lifted } = this;
    this.lifted = -1;
    if (lifted < 0) return;
    for (const place of levels.keys()) {
      this.ui.gp_snowMan_pile.setItemSelect(place, false);
      const man = this.manAt(place);
      if (man) man.isWanted = false;
    }
    const man = this.manAt(lifted);
    if (!man) return;
    man.isLifted = false;
    const { x, y } = getPosByIndex(lifted, columns);
    man.node.setPosition(x, y);
  }

  // --- the one who is wanted ---

  private offerReward(): void {
    this.turnOff();
    if (!UIMgr.Ins.isOpen(ActView249Reward)) this.openFor(ActView249Reward);
  }

  /** He goes, and leaves a snowflake that opens the way. */
  private _finishStandardReward(reply: ActivityReply): void {
    const { ui, game } = this;
    const { columns = 1 } = game.field ?? {};
    // As he stands there: new data may have come already.
    const levels = Array.from(ui.gp_snowMan.dataProvider as ArrayLike<SnowCell>, ({ level }) => level);
    const place = levels.indexOf(Math.max(...levels));
    this.isShow = true;
    game.isShowEffect = true;
    this.playReply(reply, (_, end) => {
      const { x, y } = getPosByIndex(place, columns);
      const from = { x: x + MIDDLE.x, y: y + MIDDLE.y };
      const man = this.manAt(place);
      if (man) man.data = { index: place, level: 0, lastTime: 0 };
      this.pileAt(place)?.burst(BURST);
      puff(ui.gp_snowMan.node, from, 'icon/snowflake');
      const { flake, snowMan_model } = ui;
      const goal = ui.field.toLocal(snowMan_model.node.toWorld());
      const flight = tween(flake)
        .set({ active: true, ...from, scale: 0.4 })
        .to(0.4, { scale: 1 }, { easing: 'OutBack' })
        .to(0.8, goal, { easing: 'InOutSine' })
        .set({ active: false })
        .call(() => {
          pop(snowMan_model.node).start();
          flash(ui.center_spine, 0.5).start();
        })
        .delay(0.5)
        .call(end);
      this.motions = [flight.start()];
    });
  }

  /** A new field: what it promises. It waits until the player has seen the last reward. */
  private _initPerform(): void {
    const { game, ui } = this;
    if (!game.isShowEffect || UIMgr.Ins.isOpen(CommonRewardView)) return;
    game.isShowEffect = false;
    this.blockAll(true);
    ui.gp_reward_show.opacity = 255;
    this.showing = tween(ui.gp_reward_show)
      .set({ active: true, scale: 0.3 })
      .to(0.3, { scale: 1 }, { easing: 'OutBack' })
      .delay(NEW_FIELD - 0.6)
      .to(0.3, { opacity: 0 })
      .call(() => this.endPerform())
      .start();
  }

  private endPerform(): void {
    if (!this.showing) return;
    this.showing.stop();
    this.showing = undefined;
    this.ui.gp_reward_show.active = false;
    this.blockAll(false);
  }

  private blockAll(isOn: boolean): void {
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW, isOn);
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW_LIST, isOn);
  }

  // --- automatic play ---

  private _onAutoBtnClick(): void {
    this.game.isOpenAuto = !this.game.isOpenAuto;
    this._updateAutoBtnStatus();
    this._updateAuto();
  }

  private turnOff(): void {
    if (!this.game.isOpenAuto) return;
    this.game.isOpenAuto = false;
    this._updateAutoBtnStatus();
  }

  private _updateAutoBtnStatus(): void {
    const { ui, game } = this;
    const { isOpenAuto } = game;
    clock.cancel(this.labelTimer);
    clock.cancel(this.resting);
    this.resting = 0;
    ui.gp_touch.active = isOpenAuto;
    ui.autoBtn.color = isOpenAuto ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    ui.autoBtn.string = i18n('自动融合');
    if (!isOpenAuto) game.autoStatus = AutoStatus.Off;
    let ticks = 0;
    if (isOpenAuto)
      this.labelTimer = clock.every(1000, () => {
        ui.autoBtn.string = i18n('自动融合') + '.'.repeat(ticks++ % DOTS);
      });
  }

  /** The next step, unless the last one is still being played. */
  private _updateAuto(): void {
    const { game } = this;
    if (!game.isOpenAuto || this.isPlaying || this.resting || this.showing || !game.field) return;
    if (game.isAsking) {
      this.rest(SETTLED);
      return;
    }
    const move = game.nextMove();
    if (!move) {
      if (game.field.levels.includes(0)) PopMgr.Ins.show(i18n('道具不足'));
      this.turnOff();
    } else if ('plant' in move) this._plant(move.plant);
    else this.mergeAll(move.merge);
  }

  private rest(ms = REST * 1000): void {
    this.resting = clock.after(ms, () => {
      this.resting = 0;
      this._updateAuto();
    });
  }

  // --- other ways ---

  private openFor(view: ViewRef<ActivityOpenData>): void {
    UIMgr.Ins.open(view, UILayerType.View, { activityCode: this.code });
  }
}
