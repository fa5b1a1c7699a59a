import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { BasePanel } from '#framework/view/base/BasePanel';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';

export interface ArrestSuccData {
  readonly playerName: string;
}

/** Seconds after the animation until the panel closes by itself. */
const CLOSE_DELAY = 5;

/** Celebrates that a pet was caught. */
export class FriendPetArrestSuccPanel extends BasePanel<ArrestSuccData> {
  override skinName = 'friendPet/prefabs/friendPetArrestSuccPanel';
  override darkAlpha = 0.85;
  override useDefaultAnimation = false;
  // The panel fills the window, so it has to let taps through to the mask, which closes it.
  override isBlockInputEvents = false;
  private readonly ui = this.parts({
    playerName: Label,
    bgEffect: GameSpine,
    bgEffect2: GameSpine,
    playerEffect: GameSpine,
    lb_close: Label,
  });
  private secondsLeft = 0;

  override initRunData({ playerName }: ArrestSuccData): void {
    const { ui } = this;
    this.timers.stop(this.tick);
    this.isClickMaskerToClose = false;
    ui.playerName.string = shownName(playerName);
    this.showWords(false);
    ui.playerEffect.play('daiji', true, true);
    ui.bgEffect.setCompleteListener(() => this.onCaught());
    ui.bgEffect.play('ui_zhuabuchenggong_01', false, true);
    ui.bgEffect2.play('ui_zhuabuchenggong_02', true, true);
  }

  override onClose(): void {
    this.ui.bgEffect.setCompleteListener(null);
  }

  private onCaught(): void {
    this.ui.bgEffect.setCompleteListener(null);
    this.showWords(true);
    this.isClickMaskerToClose = true;
    this.ui.playerEffect.play('kuqi', true);
    this.secondsLeft = CLOSE_DELAY + 1;
    this.tick();
    this.timers.every(1, this.tick);
  }

  private tick(): void {
    this.secondsLeft--;
    this.ui.lb_close.string = i18n('点击空白区域关闭(${0}s)', this.secondsLeft);
    if (this.secondsLeft <= 0) this.close();
  }

  private showWords(on: boolean): void {
    const groups: (Node | null | undefined)[] = [
      this.ui.playerName.node.parent,
      this.ui.lb_close.node.parent,
    ];
    for (const group of groups) if (group) group.active = on;
  }
}
