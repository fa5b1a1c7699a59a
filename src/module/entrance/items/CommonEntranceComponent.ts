import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { captioned, i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { type EntranceConfigInterface, type EntranceOpenInfo, TipColor } from '../EntranceConfigInterface';

/** Position of the red dot, within the upper right corner: further out it seems to belong to the next card. */
const DOT_POSITION = { x: 140, y: 192 };

/** Grounds, used in turn so that neighbouring entrances differ. */
const GROUNDS = ['kit/cell_3', 'kit/cell_5', 'kit/cell_2', 'kit/cell_4'] as const;

/** A time as days and hours, or without days as a clock. */
const timeText = (seconds: number) =>
  seconds > DAY ? TimerManager.getFormatBySecond2(seconds) : TimerManager.getFormatBySecond1(seconds);

/** Button that leads to a challenge mode. */
export class CommonEntranceComponent extends BaseItemRender<EntranceConfigInterface> {
  private readonly ui = this.parts({
    face: GrayEffect,
    img_bg: GameSprite,
    tip1_lb: Label,
    name_lb: Label,
    tip2_lb: Label,
    heidi_1: Node,
    heidi_2: Node,
    lock: Node,
  });
  private info: EntranceOpenInfo = { isOpen: false };
  private drawnAt = 0;
  private noticeType: number | undefined;

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.handleTap);
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    this.watchNotice(undefined);
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const info = data.getOpenInfo();
    this.info = info;
    this.watchNotice(data.noticeType);
    const ground = this.getComponent(GameSprite);
    if (ground) ground.source = GROUNDS[this.index % GROUNDS.length];
    ui.img_bg.source = data.bg;
    ui.name_lb.string = i18n(data.playName);
    ui.face.enabled = !info.isOpen;
    ui.lock.active = !UnlockMgr.Ins.checkPass(data.moduleId).allow;
    ui.tip1_lb.node.color = info.tip1Color ?? TipColor.YellowTip1;
    ui.tip2_lb.node.color = info.tip2Color ?? TipColor.Blue;
    this.drawnAt = TimeMgr.timestamp;
    this.showLines(0);
    if (isCounting(info.nextStageDt) || isCounting(info.tips2Dt)) this.timers.every(1, this.tick);
    else this.timers.stop(this.tick);
  }

  /** Reads the passed time from the clock, as no ticks come in the background. */
  private tick(): void {
    const passed = Math.round(TimeMgr.timestamp - this.drawnAt);
    const { nextStageDt, tips2Dt } = this.info;
    const isOver = [nextStageDt, tips2Dt].some((left) => isCounting(left) && left <= passed);
    if (isOver) this.redraw();
    else this.showLines(passed);
  }

  private showLines(passed: number): void {
    const { ui, info } = this;
    const { nextStageDt, nextStageDtPR = '', tips2Dt, tipsPreStr = '' } = info;
    const first = isCounting(nextStageDt)
      ? captioned(nextStageDtPR, timeText(nextStageDt - passed))
      : info.tip1;
    const second = isCounting(tips2Dt)
      ? captioned(tipsPreStr, TimerManager.getFormatBySecond1(tips2Dt - passed))
      : info.tip2;
    ui.tip1_lb.string = first ?? '';
    ui.tip2_lb.string = second ?? '';
    ui.heidi_1.active = Boolean(first);
    ui.heidi_2.active = Boolean(second) && (info.isOpen || info.forceShowTips2 === true);
  }

  private watchNotice(type: number | undefined): void {
    if (type === this.noticeType) return;
    if (this.noticeType !== undefined) NoticeMgr.Ins.removeNoticeListener(this.noticeType, this.node);
    this.noticeType = type;
    if (type !== undefined) NoticeMgr.Ins.addNoticeListener(type, this.node, DOT_POSITION);
  }

  /** Enters the mode, or tells the player when it opens or what is missing. */
  private handleTap(): void {
    const { moduleId, getOpenInfo, clickFun } = this.data;
    const { isOpen, isForceOpen, nextStageDt } = getOpenInfo();
    if (isOpen || isForceOpen) clickFun();
    else if (isCounting(nextStageDt)) PopMgr.Ins.show(i18n('${0}后开启', timeText(nextStageDt)));
    else if (UnlockMgr.Ins.checkPass(moduleId, true).allow) PopMgr.Ins.show(i18n('暂未开启'));
  }
}

const isCounting = (seconds: number | undefined): seconds is number => seconds !== undefined && seconds > 0;
