import { GrownView, SECTION_TITLE } from '#module/hero/view/GrownView';
import { SummonerUtils } from '../SummonerUtils';
import { summonerState } from '../summonerStep';
import { sectionRows } from './sectionRows';

/** Celebrates the section that the summoner has just reached. */
export class SummonerUpSectionSuccessView extends GrownView {
  override initRunData(): void {
    const rows = sectionRows(Math.max(0, summonerState().section - 1));
    this.present({
      model: SummonerUtils.getSummonerSkinPath(),
      quality: SummonerUtils.getSummonerModelQuality(),
      title: SECTION_TITLE,
      rows: rows.map((row) => ({ ...row, showBackground: false })),
    });
  }
}
