import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { magicalRequests } from '../magicalRequests';

/** Asks for confirmation before an artifact is reset, and shows the materials that the player gets back. */
export class MagicalRebornPanel extends BasePanel<{ uuid: string }> {
  override skinName = 'magical/prefabs/magicalRebornView';
  private readonly ui = this.parts({ rewardList: ListView, cancelBtn: GameButton, confirmBtn: GameButton });
  private uuid = '';

  override initRunData({ uuid }: { uuid: string }): void {
    this.uuid = uuid;
    this.ui.rewardList.setData([]);
    magicalRequests.previewRebirth(uuid, ({ clientRewardPreview }) => {
      // The panel may have been opened for another artifact meanwhile.
      if (this.uuid === uuid) this.ui.rewardList.setData([...(clientRewardPreview?.rewards ?? [])]);
    });
  }

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, this.onConfirm);
  }

  private onConfirm(): void {
    if (magicalRequests.isBusy) return;
    magicalRequests.rebirth(this.uuid);
    this.close();
  }
}
