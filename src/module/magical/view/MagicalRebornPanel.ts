import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { magicalRequests } from '../magicalRequests';

/** Asks for confirmation before an artifact is reset, and shows the materials that the player gets back. */
export class MagicalRebornPanel extends BasePanel<{ uuid: string }> {
  override skinName = 'magical/prefabs/magicalRebornView';
  private readonly ui = this.parts({
    rewardList: ListView,
    buttons: Node,
    cancelBtn: GameButton,
    confirmBtn: GameButton,
  });
  private uuid = '';

  override initRunData({ uuid }: { uuid: string }): void {
    this.uuid = uuid;
    const { rewardList, buttons } = this.ui;
    rewardList.setData([]);
    // The materials will push the buttons down, so these appear with them.
    buttons.opacity = 0;
    magicalRequests.previewRebirth(uuid, (reply) => {
      // The panel may have been opened for another artifact meanwhile.
      if (this.uuid !== uuid) return;
      rewardList.setData([...(reply?.clientRewardPreview?.rewards ?? [])]);
      buttons.opacity = 255;
    });
  }

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, this.onConfirm);
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.closeIfDone);
  }

  /** The answer to an earlier rebirth may arrive while the panel is open. */
  private closeIfDone(): void {
    if (MagicalModule.Ins.getMagical(this.uuid)?.isInit) this.close();
  }

  private onConfirm(): void {
    if (magicalRequests.gate.mustWait()) return;
    magicalRequests.rebirth(this.uuid);
    this.close();
  }
}
