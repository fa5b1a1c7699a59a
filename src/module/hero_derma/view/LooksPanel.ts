import { attrRows } from '#component/attr/attrRows';
import { Wardrobe } from '#component/hero/Wardrobe';
import { HeroDermaLO } from '#config/table/heroes';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { Look } from '../looksOf';

/** Panel with the looks of one hero. */
export abstract class LooksPanel<D> extends Wardrobe<D, Look> {
  protected override readonly before = 1;

  protected cardOf(look: Look, selected: boolean): object {
    return { ...look, selected };
  }

  protected drawLook(): void {
    const { chosen, stage } = this;
    if (!chosen) return;
    const { avaCfg, isDefault } = chosen;
    const { code, model, dermaColor } = avaCfg;
    this.drawStage(ResPathUtils.getModelPath(`${model}/${model}`), dermaColor, isDefault);
    const attributes = attrRows(isDefault ? undefined : HeroDermaLO.get(code)?.attr);
    stage.attrBg.active = attributes.length > 0;
    stage.attrList.setData(attributes);
  }
}
