import { keepTouch } from '#engine/input/keepTouch';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { loginDays } from '#rules/activities/loginDays';

export interface PacketOpenData extends ActivityOpenData {
  /** Number of the packet. */
  id: number;
}

const OPENING_EFFECT = 'ui_chunjie_kaihongbao';

/** Panel on which the player opens a red packet. The page below closes it when the gift has arrived. */
export class ActView350RewardView extends ActivityBasePanel<PacketOpenData> {
  override skinName = 'activity/prefabs/views/newYear/ActView350RewardView';
  private readonly ui = this.parts({ btn_open: GameButton, openingEffect: GameSpine });
  private id = 0;
  private isOpening = false;

  override initRunData({ id }: PacketOpenData): void {
    this.id = id;
    this.reset();
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_open, this.onOpen);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.ui.openingEffect.setCompleteListener(undefined);
  }

  /** Closes the panel if the packet is open already, as after a lost reply. */
  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (code === this.code && this.act.read(loginDays)?.data.targeted.includes(this.id)) this.close();
  }

  private onOpen(): void {
    if (this.isOpening || SocketMgr.Ins.tellIfOffline()) return;
    this.isOpening = true;
    const { btn_open, openingEffect } = this.ui;
    btn_open.node.active = false;
    openingEffect.node.active = true;
    openingEffect.source = `activity/ui/newYear/350/spine/${OPENING_EFFECT}/${OPENING_EFFECT}`;
    const claim = keepTouch(() => {
      this.act.claim({ id: this.id }, (failure) => {
        if (failure) this.reset();
      });
    });
    openingEffect.playOnce(OPENING_EFFECT, claim);
  }

  /** Shows the closed packet again. */
  private reset(): void {
    this.isOpening = false;
    this.ui.btn_open.node.active = true;
    this.ui.openingEffect.node.active = false;
  }
}
