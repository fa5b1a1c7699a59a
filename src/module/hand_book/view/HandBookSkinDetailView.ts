import { looksBeside } from '#module/hero_derma/looksOf';
import { LooksPanel } from '#module/hero_derma/view/LooksPanel';

/** All skins of a hero, whether the player has them or not, starting with a given one. */
export class HandBookSkinDetailView extends LooksPanel<{ skinCode: number }> {
  override skinName = 'handBook/prefabs/view/handBookSkinDetailView';

  override initRunData({ skinCode }: { skinCode: number }): void {
    const looks = looksBeside(skinCode);
    this.setLooks(
      looks,
      looks.findIndex(({ avaCfg }) => avaCfg.code === skinCode),
    );
  }
}
