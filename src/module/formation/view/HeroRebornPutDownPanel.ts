import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { previewRebirth } from '../teamRequests';

/** Asks whether a leaving hero stays as it is, or is reset to level 1, which returns what was spent on it. */
export class HeroRebornPutDownPanel extends BasePanel<{ heroUuid: string }> {
  override skinName = 'formation/prefabs/heroRebornPutDownPanel';
  private readonly ui = this.parts({ rewardList: ListView, putDownBtn: GameButton, rebornBtn: GameButton });
  private heroUuid = '';

  override initRunData({ heroUuid }: { heroUuid: string }): void {
    this.heroUuid = heroUuid;
    this.ui.rewardList.setData([]);
    previewRebirth(heroUuid, ({ rewardPreview }) => {
      // The panel may have been closed, or opened for another hero.
      if (this.heroUuid === heroUuid) this.ui.rewardList.setData([...(rewardPreview?.rewards ?? [])]);
    });
  }

  override onClose(): void {
    this.heroUuid = '';
  }

  override addEvents(): void {
    const confirm = (event: EHeroEventType.NormalPutDown | EHeroEventType.RebornPutDown) => () => {
      HeroModule.Ins.dispatchEvent(event, this.heroUuid);
      this.close();
    };
    this.onTap(this.ui.putDownBtn, confirm(EHeroEventType.NormalPutDown));
    this.onTap(this.ui.rebornBtn, confirm(EHeroEventType.RebornPutDown));
  }
}
