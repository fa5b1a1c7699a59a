import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { baseGifts, lineGifts } from '../gifts';
import { MagicalRow } from './MagicalRow';

export interface MagicalChoice {
  magicalInfo: Magical_GameDef_S2C;
  onClick: (record: Magical_GameDef_S2C) => void;
}

/** Row of an artifact that the hero can put on. */
export class MagicalSelectPanelItem extends MagicalRow<MagicalChoice> {
  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.selectBtn, () => this.data.onClick(this.data.magicalInfo));
  }

  override dataChanged(): void {
    const { magicalInfo } = this.data;
    // Only the first rows are visible without scrolling, so skills come first and base attributes last.
    this.drawMagical(magicalInfo, [...lineGifts(magicalInfo).reverse(), ...baseGifts(magicalInfo)]);
  }
}
