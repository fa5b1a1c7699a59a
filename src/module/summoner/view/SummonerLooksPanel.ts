import { attrRows } from '#component/attr/attrRows';
import { Wardrobe } from '#component/hero/Wardrobe';
import type { SummonerDermaLO } from '#config/table/player';
import type { SummonerSkinState } from '../SummonerSkinState';
import { SummonerUtils } from '../SummonerUtils';

/** Base of the screens that show the summoner's skins. */
export abstract class SummonerLooksPanel<D = undefined> extends Wardrobe<D, SummonerDermaLO> {
  protected abstract stateOf(row: SummonerDermaLO): SummonerSkinState;

  protected cardOf(itemData: SummonerDermaLO, isChoose: boolean): object {
    return { itemData, isChoose, itemState: this.stateOf(itemData), isDefault: itemData.startDerma === 1 };
  }

  protected drawLook(): void {
    const { chosen, stage } = this;
    if (!chosen) return;
    const { code, color, startDerma, attr } = chosen;
    const isDefault = startDerma === 1;
    stage.heroDynamicModel.qualityLevel = SummonerUtils.getSummonerModelQuality();
    this.drawStage(SummonerUtils.getSummonerSkinPath(code), color, isDefault);
    stage.attrBg.active = !isDefault;
    stage.attrList.setData(isDefault ? [] : attrRows(attr).map((row) => ({ ...row, toFixed: 2 })));
  }
}
