import { flash, pop } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { type EventTouch, TAP_DISTANCE, TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ViewRef } from '#framework/view/viewRef';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { openMarket, showMarketDot } from '#module/activity/market';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView, CommonRulerHelperView } from '#module/common/views';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { record, whole } from '#rules/activities/reading';
import { levelsOf, SnowDeed, type SnowPair, snowField } from '#rules/activities/snowField';
import { clock } from '#runtime/Clock';
import { captioned, i18n } from '#runtime/i18n';
import { Timers } from '#runtime/Timers';
import { ActView249Game, AutoStatus, requestOf } from '../ActView249Game';
import { snowmanPicture } from '../snowmanPicture';
import { ActView249Level, ActView249Reward, ActView249Standard } from '../views';
import { NewFieldShow } from './NewFieldShow';
import { SnowLand } from './SnowLand';

/** Seconds in automatic play: planting, a snowman's way to its partner, and the pause after a round of merges. */
const [PLANT_TIME, SLIDE_TIME, MERGE_PAUSE] = [0.4, 1, 3.2];
/** Maximum seconds to wait for the new data after a reply. */
const DATA_TIMEOUT = 0.12;
/** The label of the switch ends in zero to three dots, in turn. */
const DOT_STEPS = 4;

/** Reads the kind of a request from its arguments. */
const readRequest = record({ id: whole });

/**
 * Snowmen: the player drags two of one level together to make one of the next, until the field has its target snowman.
 */
export class ActView249 extends BoardView {
  override skinName = 'activity/prefabs/views/249/ActView249';
  private readonly ui = this.parts({
    snowMan_model: GameSprite,
    lb_snowback_class: Label,
    lb_snowback_target: Label,
    base_item: BaseItem,
    gp_reward: Node,
    gp_promise: Node,
    previewBtn: GameButton,
    field: Node,
    gp_touch: Node,
    flake: Node,
    center_spine: Node,
    gp_reward_show: Node,
    score_lb: Label,
    helpBtn: GameButton,
    rankBtn: GameButton,
    standardBtn: GameButton,
    conver_btn: GameButton,
    autoBtn: CommonButtonComponent,
  });
  private readonly game = ActView249Game.Ins;
  private readonly land = new SnowLand();
  private readonly newField = new NewFieldShow();
  /** Empty places that were tapped during a turn. Snowballs for them follow when it is over. */
  private readonly tapped = new Set<number>();
  /** Id of the finger that holds the lifted snowman. */
  private finger = 0;
  /** Whether that finger has moved. If not, it may be a thumb that holds the phone. */
  private isDragging = false;
  private readonly turnTimers = new Timers(this);
  private settle: (() => void) | undefined;
  private busyWords = '';
  private motions: Tween[] = [];
  /** Seconds since automatic play was switched on, shown by dots on its button. */
  private autoTime = 0;
  /** Whether a claimed reward is being celebrated. Only then a turn blocks the window's touches. */
  private isCelebrating = false;

  override init(): void {
    this.land.init(this.ui.field);
    this.newField.init(this.ui.gp_reward_show);
  }

  override show(): void {
    super.show();
    this.game.stop();
  }

  /** Called when another page is selected or the window closes. */
  override hide(): void {
    super.hide();
    this.game.start();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { field } = this.game;
    if (!field || this.isPlaying) return;
    const { ui } = this;
    this.land.draw(field.rows, field.columns, field.levels);
    ui.lb_snowback_class.string = i18n('雪场Lv.${0}', field.level);
    ui.lb_snowback_target.string = field.isClaimed
      ? i18n('所有目标已达成')
      : i18n('雪场目标:${0}级雪人', field.wanted);
    ui.gp_promise.active = !field.isClaimed;
    ui.snowMan_model.source = snowmanPicture(field.wanted);
    [ui.base_item.data] = field.gift;
    this.showScore(field.data.score);
    this._initPerform();
    if (field.isReached) this.offerReward();
    else this._updateAuto();
    this.plantTapped(field.levels);
  }

  override addEvents(): void {
    super.addEvents();
    this.game.page = this;
    const { ui } = this;
    const { touched } = this.land;
    this.hear(touched, TouchType.TOUCH_START, this.onTouchStart);
    this.hear(touched, TouchType.TOUCH_MOVE, this.onTouchMove);
    this.hear(touched, TouchType.TOUCH_END, this.onDrop);
    this.hear(touched, TouchType.TOUCH_CANCEL, this.onDrop);
    this.hear(ui.gp_reward, TouchType.TOUCH_END, () => this.openFor(ActView249Standard));
    this.onTap(ui.standardBtn, () => this.openFor(ActView249Standard));
    this.onTap(ui.previewBtn, () => this.openFor(ActView249Level));
    this.onTap(ui.rankBtn, () =>
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'SnowManRank' }),
    );
    this.onTap(ui.helpBtn, this.onBtnHelpTap);
    this.onTap(ui.conver_btn, () => openMarket(this.code));
    this.onTap(ui.autoBtn, this._onAutoBtnClick);
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.updateView();
    });
    showMarketDot(this, this.code, ui.conver_btn.node);
    this._updateAutoBtnStatus();
    // Automatic play may have changed the field in the meantime.
    this.updateView();
  }

  override removeEvents(): void {
    this.game.page = undefined;
    super.removeEvents();
    this.land.putBack();
    this.tapped.clear();
    this.newField.end();
  }

  /** The rules come with the activity's data. */
  override onBtnHelpTap(): void {
    const content = this.game.field?.config.help;
    UIMgr.Ins.open(CommonRulerHelperView, UILayerType.Tooltip, { content });
  }

  /** Also celebrates claims, which other screens request: the reward dialog and the list of goals. */
  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const isClaim = asked[0]?.code === this.code && readRequest(asked[0]?.jsonArgs).id === SnowDeed.Claim;
    if (isClaim) this._finishStandardReward(reply);
    else super.commonOperationHandle(asked, reply);
  }

  // --- a turn ---

  /** Most turns don't block the window: touches on the field show a message instead. */
  protected override block(isOn: boolean): void {
    if (!isOn || this.isCelebrating) super.block(isOn);
  }

  protected override onTurnEnd(reply?: ActivityReply): void {
    this.turnTimers.end();
    this.settle = undefined;
    for (const motion of this.motions) motion.stop();
    this.motions = [];
    this.isCelebrating = false;
    this.ui.flake.active = false;
    // If the page closes during a turn, automatic play goes on without it.
    if (reply || !this.game.page) return;
    this.game.stopAfterFailure();
    this._updateAutoBtnStatus();
  }

  /** Resumes automatic play. */
  goOn(): void {
    this._updateAutoBtnStatus();
    this._updateAuto();
  }

  /** During automatic play the reward screen closes by itself. */
  protected override reveal(reply: ActivityReply): void {
    const { rewardList } = EntityDataParser.Ins.getRewardFromSClientReward(reply.clientReward) ?? {};
    if (!this.game.isOpenAuto) super.reveal(reply);
    else if (rewardList?.length) {
      const autoCloseConfig = { autoClose: true, countdownTime: 1 };
      UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList: rewardList, autoCloseConfig });
    }
  }

  /** Ends a turn as soon as the new data are there, so that the player needn't wait. */
  private endSoon(end: () => void): void {
    this.settle = end;
    this.after(DATA_TIMEOUT, end);
  }

  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (code === this.code) this.settle?.();
  }

  /** Calls `act` after some seconds, unless the turn ends before. */
  private after(seconds: number, act: () => void): void {
    this.turnTimers.after(seconds, act, clock);
  }

  private _plant(places: readonly number[]): void {
    const { isOpenAuto } = this.game;
    for (const place of places) this.land.burst(place);
    this.busyWords = '堆雪人中';
    this.takeTurn(requestOf({ plant: places }), (info, end) => {
      this.showLand(info);
      for (const place of places) this.celebrate(place);
      if (isOpenAuto) this.after(PLANT_TIME, end);
      else this.endSoon(end);
    });
  }

  private plantTapped(levels: readonly number[]): void {
    const places = [...this.tapped].filter((place) => levels[place] === 0).slice(0, this.game.affordable);
    this.tapped.clear();
    if (places.length && !this.isPlaying) this._plant(places);
  }

  private mergeByHand(keep: number, move: number): void {
    this.busyWords = '合成中';
    const request = { id: SnowDeed.Merge, num: 0, info: [keep + 1, move + 1] };
    this.takeTurn(request, (info, end) => {
      this.showLand(info);
      this.celebrate(keep);
      this.endSoon(end);
    });
  }

  private mergeAll(pairs: readonly SnowPair[]): void {
    this.busyWords = '合成中';
    this.takeTurn(requestOf({ merge: pairs }), (info, end) => {
      this.motions = pairs.flatMap(([keep, move]) => this.land.slide(move, keep, SLIDE_TIME) ?? []);
      this.after(SLIDE_TIME, () => {
        this.showLand(info);
        for (const [keep] of pairs) this.celebrate(keep);
        this.rest();
        end();
      });
    });
  }

  /** Draws the new state from a reply, before the new data arrive. */
  private showLand(info: unknown): void {
    const { field } = this.game;
    if (!field) return;
    const { rows, columns } = field;
    const data = snowField.data(info);
    this.land.draw(rows, columns, levelsOf(data, rows * columns));
    this.showScore(data.score);
  }

  private celebrate(place: number): void {
    const level = this.land.levelAt(place);
    const { points = 0 } = this.game.field?.config.levels.find((row) => row.level === level) ?? {};
    this.land.welcome(place, points);
  }

  // --- the field ---

  private showScore(score: number): void {
    this.ui.score_lb.string = captioned(i18n('我的积分：'), score);
  }

  private onTouchStart(touch: EventTouch): void {
    const { field, affordable } = this.game;
    const { land } = this;
    const place = land.placeUnder(touch);
    if (!field || place < 0) return;
    const level = land.levelAt(place);
    if (this.isPlaying) {
      if (level) PopMgr.Ins.show(i18n(this.busyWords));
      else {
        this.tapped.add(place);
        land.burst(place);
      }
      return;
    }
    if (land.lifted >= 0) {
      if (this.isDragging) return;
      land.putBack();
    }
    if (level) {
      this.finger = touch.id;
      this.isDragging = false;
      land.lift(place, touch, level !== field.wanted);
    } else if (affordable) this._plant([place]);
    else PopMgr.Ins.show(i18n('道具不足'));
  }

  private onTouchMove(touch: EventTouch): void {
    if (this.land.lifted < 0 || this.isPlaying || touch.id !== this.finger) return;
    const { location, startLocation } = touch;
    this.isDragging ||= Math.hypot(location.x - startLocation.x, location.y - startLocation.y) > TAP_DISTANCE;
    this.land.follow(touch);
  }

  private onDrop(touch: EventTouch): void {
    const { land } = this;
    const { field } = this.game;
    const { lifted } = land;
    if (lifted < 0 || this.isPlaying || !field || touch.id !== this.finger) return;
    const place = land.placeUnder(touch);
    const { levels, wanted } = field;
    const isOther = place >= 0 && place !== lifted;
    const isPartner = isOther && levels[place] === levels[lifted] && levels[place] !== wanted;
    land.putBack(isPartner ? place : lifted);
    if (isPartner) this.mergeByHand(place, lifted);
    else if (isOther && levels[place] !== levels[lifted]) PopMgr.Ins.show(i18n('相同等级的雪人才可合成'));
  }

  // --- the target snowman ---

  private offerReward(): void {
    this.turnOff();
    if (!UIMgr.Ins.isOpen(ActView249Reward)) this.openFor(ActView249Reward);
  }

  /** The target snowman turns into a snowflake, which flies to the picture of the next target. */
  private _finishStandardReward(reply: ActivityReply): void {
    this.isCelebrating = true;
    this.game.isShowEffect = true;
    this.playReply(reply, (_, end) => {
      const { field, flake, snowMan_model, center_spine } = this.ui;
      const from = this.land.middleOf(this.land.dismissBest());
      const goal = field.toLocal(snowMan_model.node.toWorld());
      const flight = tween(flake)
        .set({ active: true, ...from, scale: 0.4 })
        .to(0.4, { scale: 1 }, { easing: 'OutBack' })
        .to(0.8, goal, { easing: 'InOutSine' })
        .set({ active: false })
        .call(() => {
          pop(snowMan_model.node).start();
          flash(center_spine, 0.5).start();
        })
        .delay(0.5)
        .call(end);
      this.motions = [flight.start()];
    });
  }

  /** Presents a new field, once the reward screen has closed. */
  private _initPerform(): void {
    const { game } = this;
    if (!game.isShowEffect || !game.field || UIMgr.Ins.isOpen(CommonRewardView)) return;
    game.isShowEffect = false;
    // No field follows the last one.
    if (game.field.isClaimed) return;
    const [reward] = game.field.gift;
    this.newField.updateView({ name: this.ui.lb_snowback_class.string, reward });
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
    this.timers.stop(this._updateAuto);
    this.timers.stop(this.showAutoTime);
    ui.gp_touch.active = isOpenAuto;
    ui.autoBtn.color = isOpenAuto ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    ui.autoBtn.string = i18n('自动融合');
    if (!isOpenAuto) game.autoStatus = AutoStatus.Off;
    this.autoTime = 0;
    if (isOpenAuto) this.timers.every(1, this.showAutoTime);
  }

  private showAutoTime(): void {
    this.ui.autoBtn.string = i18n('自动融合') + '.'.repeat(this.autoTime++ % DOT_STEPS);
  }

  /** Takes the next step of automatic play, unless the last one isn't over yet. */
  private _updateAuto(): void {
    const { game } = this;
    if (!game.isOpenAuto || this.isPlaying || this.isResting || this.newField.isOn || !game.field) return;
    if (game.isAsking) {
      this.rest(DATA_TIMEOUT);
      return;
    }
    if (game.field.isReached) {
      this.offerReward();
      return;
    }
    const move = game.nextMove();
    if (!move) {
      if (game.field.levels.includes(0)) PopMgr.Ins.show(i18n('道具不足'));
      this.turnOff();
    } else if ('plant' in move) this._plant(move.plant);
    else this.mergeAll(move.merge);
  }

  private get isResting(): boolean {
    return this.timers.has(this._updateAuto);
  }

  private rest(seconds = MERGE_PAUSE): void {
    this.timers.after(seconds, this._updateAuto, clock);
  }

  // --- other screens ---

  private openFor(view: ViewRef<ActivityOpenData>): void {
    UIMgr.Ins.open(view, UILayerType.View, { activityCode: this.code });
  }
}
