import { nameOf } from '#engine/assets/paths';
import type { GameSpine } from '#extension/game/GameSpine';
import type { ItemBag } from '#framework/view/list/itemBag';
import { ListItemRenderComponent } from '#framework/view/list/ListItemRenderComponent';

export interface SelectFilterItemData {
  iconSource?: string;
  choseSource?: string;
  chosen?: boolean;
  text?: string;
  /** Data of a child that is a cell itself, such as an item cell. */
  vo?: unknown;
  setGrey?: boolean;
  setBlack?: boolean;
  /** Path of an animation that plays over the cell; its last part names what to play. */
  effect?: string;
}

/**
 * A cell whose children show the fields of its record: a picture, a mark, a text, a record of their own. A field that a
 * record lacks is emptied, because lists give a cell one record after another.
 */
export class SelectFilterItemDataComponent extends ListItemRenderComponent<SelectFilterItemData> {
  static settings: readonly string[] = ['sp_effect'];

  sp_effect: GameSpine | undefined;

  icon(): ItemBag {
    return { source: this.data.iconSource ?? '' };
  }

  chosenImg(): ItemBag {
    return { source: this.data.choseSource ?? '', active: Boolean(this.data.chosen) };
  }

  text(): ItemBag {
    return { string: this.data.text ?? '' };
  }

  vo(): ItemBag {
    return { data: this.data.vo };
  }

  setGrey(): ItemBag {
    return { setGrey: this.data.setGrey === true };
  }

  setBlack(): ItemBag {
    return { setBlack: this.data.setBlack === true };
  }

  override dataChanged(): void {
    super.dataChanged();
    const { sp_effect } = this;
    if (!sp_effect) return;
    const path = this.data.effect ?? '';
    sp_effect.source = path;
    sp_effect.enabled = path !== '';
    if (path) sp_effect.play(nameOf(path), true);
  }
}
