import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { loginDays } from '#rules/activities/loginDays';

export interface PacketOpenData extends ActivityOpenData {
  /** The packet. */
  id: number;
}

const OPENING = 'ui_chunjie_kaihongbao';

/** Red packet that is about to be opened. Its page closes the panel when the gift has come. */
export class ActView350RewardView extends ActivityBasePanel<PacketOpenData> {
  override skinName = 'activity/prefabs/views/newYear/ActView350RewardView';
  private readonly ui = this.parts({ btn_open: GameButton, openingEffect: GameSpine });
  private id = 0;
  private isOpening = false;

  override initRunData({ id }: PacketOpenData): void {
    this.id = id;
    this.rest();
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(this.ui.btn_open, BtnEventType.OnTouchTap, this.onOpen);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.ui.openingEffect.setCompleteListener(undefined);
  }

  /** It may have been opened before an answer was lost. */
  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (code === this.code && this.act.read(loginDays)?.data.targeted.includes(this.id)) this.close();
  }

  private onOpen(): void {
    if (this.isOpening) return;
    this.isOpening = true;
    const { btn_open, openingEffect } = this.ui;
    btn_open.node.active = false;
    openingEffect.node.active = true;
    openingEffect.source = `activity/ui/newYear/350/spine/${OPENING}/${OPENING}`;
    openingEffect.setCompleteListener(() => {
      openingEffect.setCompleteListener(undefined);
      this.act.claim({ id: this.id }, (failure) => {
        if (failure) this.rest();
      });
    });
    openingEffect.play(OPENING, false, true);
  }

  /** Closed, as in the beginning. */
  private rest(): void {
    this.isOpening = false;
    this.ui.btn_open.node.active = true;
    this.ui.openingEffect.node.active = false;
  }
}
