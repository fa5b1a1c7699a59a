/*
 * Draws one command as a row with a star, a run button and up to two text fields. Typed texts go
 * to GMModule's cache at each change and come back when the row is drawn again; a run first saves
 * that cache, then passes the texts to runCommand. A row can be given another command, so
 * dataChanged sets anew whatever depends on the data.
 */
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import type { GMCommandVo } from '../GMCommandVo';
import { GMModule } from '../GMModule';
import { runCommand } from '../runCommand';
import { GMConfigComp } from './GMConfigComp';

/** Edges of the area for the fields, from the row's centre. */
const [FIELDS_LEFT, FIELDS_RIGHT] = [-60, 172];
const FIELD_GAP = 6;
/** Width of the caption in a row with fields. */
const CAPTION_WIDTH = 154;
/** Width of the caption in a row without fields. */
const LONG_CAPTION_WIDTH = 392;

/** A command of the console. */
export class GMCommandItem extends BaseItemRender<GMCommandVo> {
  private readonly ui = this.parts({
    lb_caption: Label,
    btn_star: GameButton,
    field0: GMConfigComp,
    field1: GMConfigComp,
    btn_run: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_star, this.onStar);
    this.onTap(this.ui.btn_run, this.onRun);
  }

  override dataChanged(): void {
    const { caption, fields = [] } = this.data;
    const { lb_caption } = this.ui;
    lb_caption.string = i18n(caption);
    lb_caption.node.width = fields.length ? CAPTION_WIDTH : LONG_CAPTION_WIDTH;
    // One field gets 232 / 1 = 232. Two get (232 - 6) / 2 = 113 each, centred at -3.5 and 115.5,
    // so the second ends exactly at 172. Without fields the result is Infinity, but the loop
    // returns before using it.
    const width = (FIELDS_RIGHT - FIELDS_LEFT - FIELD_GAP * (fields.length - 1)) / fields.length;
    this.fields.forEach((field, i) => {
      field.node.active = i < fields.length;
      if (!fields[i]) return;
      const [prompt, defaultText = ''] = fields[i];
      const key = this.keyOf(i);
      field.onTyped = (text) => GMModule.Ins.setCommandCache(...key, text);
      // An empty cached text counts as none, so a field that was cleared shows its default the
      // next time.
      field.show(
        prompt,
        GMModule.Ins.getCommandCache(...key) || defaultText,
        FIELDS_LEFT + width / 2 + (width + FIELD_GAP) * i,
        width,
      );
    });
    this.drawStar();
  }

  private get fields(): readonly GMConfigComp[] {
    return [this.ui.field0, this.ui.field1];
  }

  private keyOf(field: number): [name: string, caption: string, field: number] {
    const { name = '', caption } = this.data;
    return [name, caption, field];
  }

  private drawStar(): void {
    const icon = this.ui.btn_star.node.find('icon')?.getComponent(GameSprite);
    if (icon) icon.source = `kit/star_${GMModule.Ins.isFavourite(this.data.caption) ? 'on' : 'off'}`;
  }

  private onStar(): void {
    const { caption } = this.data;
    GMModule.Ins.setFavourite(caption, !GMModule.Ins.isFavourite(caption));
    this.drawStar();
  }

  private onRun(): void {
    GMModule.Ins.saveCacheData();
    // A hidden field may still hold the text of a command shown earlier, so only as many texts are
    // taken as this command has fields.
    const texts = this.fields.slice(0, this.data.fields?.length ?? 0).map(({ text }) => text);
    runCommand(this.data, texts);
  }
}
