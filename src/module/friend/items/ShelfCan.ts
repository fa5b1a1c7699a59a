import { beckon } from '#component/effect/motions';
import { FriendCansLO } from '#config/table/friends';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite, loadPictureAhead } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import type { HeldCan } from '../FriendCans';

const EMPTY_ICON = 'gt_img_guantou';
const READY_TEXT = '<color=#FF7A38><outline color=black width=2>可领取</outline></color>';
const WAITING_TEXT =
  '<outline color=black width=2><color=#4DC657>${0}<color=#FF7A38>后领取</color></outline>';

/** Seconds before a can opens in which its new picture loads. */
const LOAD_AHEAD = 10;

/** A place for a can that the player holds, with the time until it opens. A can that is ready shakes. */
export class ShelfCan extends GameButton {
  private readonly ui = this.parts({
    can_icon: GameSprite,
    can_glow: Node,
    can_dot: Node,
    can_bar: ProgressBar,
    can_timeBg: Node,
    can_time: GameRichText,
  });
  private held: HeldCan | undefined;
  private wasRipe: boolean | undefined;
  private shaking: Tween<Node> | undefined;

  get can(): HeldCan | undefined {
    return this.held;
  }
  set can(held: HeldCan | undefined) {
    this.held = held;
    this.wasRipe = undefined;
    this.draw();
  }

  get isRipe(): boolean {
    return this.held !== undefined && TimerManager.getServerTime() >= this.held.canInfo.openDt;
  }

  override onEnable(): void {
    super.onEnable();
    this.timers.every(1, this.draw, clock);
    this.wasRipe = undefined;
    this.draw();
  }

  override onDisable(): void {
    super.onDisable();
    this.rest();
  }

  private draw(): void {
    const { ui, held, isRipe } = this;
    if (held && !isRipe) this.drawTime(held);
    if (this.wasRipe === isRipe) return;
    this.wasRipe = isRipe;
    ui.can_icon.source = pictureOf(held, isRipe);
    ui.can_glow.active = isRipe;
    ui.can_dot.active = isRipe;
    ui.can_bar.node.active = held !== undefined && !isRipe;
    for (const node of [ui.can_timeBg, ui.can_time.node]) node.active = held !== undefined;
    if (isRipe) ui.can_time.string = i18n(READY_TEXT);
    this.rest();
    if (isRipe) this.shaking = beckon(ui.can_icon.node).start();
  }

  private drawTime(held: HeldCan): void {
    const { openDt, totalDt } = held.canInfo;
    const left = openDt - TimerManager.getServerTime();
    // Otherwise, the can would vanish for a moment when it opens.
    if (left <= LOAD_AHEAD) loadPictureAhead(pictureOf(held, true));
    this.ui.can_bar.progress = totalDt ? 1 - left / totalDt : 0;
    this.ui.can_time.string = i18n(WAITING_TEXT, TimerManager.getFormatBySecond1(left));
  }

  private rest(): void {
    this.shaking?.stop();
    this.shaking = undefined;
    this.ui.can_icon.node.angle = 0;
  }
}

/** Picture of a closed or open can, or of an empty place. */
function pictureOf(held: HeldCan | undefined, isOpen: boolean): string {
  const icon = held && FriendCansLO.get(held.canInfo.level)?.icon;
  return ResPathUtils.getShuzhiPath(icon ? icon + (isOpen ? '2' : '') : EMPTY_ICON);
}
