import { SummonerDermaLO } from '#config/table/player';
import { SummonerSkinState } from '../SummonerSkinState';
import { SummonerLooksPanel } from './SummonerLooksPanel';

/** All skins of the summoner, whether the player has them or not. */
export class HandBookSummonerSkinDetailView extends SummonerLooksPanel<{ skinCode: number }> {
  override skinName = 'handBook/prefabs/view/handBookSummonerSkinDetailView';

  override initRunData({ skinCode }: { skinCode: number }): void {
    const rows = SummonerDermaLO.store.getValues().sort((a, b) => b.color - a.color);
    this.setLooks(
      rows,
      rows.findIndex(({ code }) => code === skinCode),
    );
  }

  protected stateOf(): SummonerSkinState {
    return SummonerSkinState.actived;
  }
}
