import type { Label } from '#engine/text/Label';
import type { Color } from '#framework/runtime/Color';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface SimpleLabelData {
  name: string;
  curValue: string | number;
  nextValue: string | number;
  nextlabelColor?: Color | number | string;
}

/** A line that tells what a value is now, and what it will be. */
export class SimpleLabelItemRenderComponent extends BaseItemRender<SimpleLabelData> {
  static settings: readonly string[] = ['lineName', 'current', 'next'];

  lineName: Label | undefined;
  current: Label | undefined;
  next: Label | undefined;

  override dataChanged(): void {
    const { name, curValue, nextValue, nextlabelColor } = this.data;
    if (this.lineName) this.lineName.string = name;
    if (this.current) this.current.string = String(curValue);
    if (!this.next) return;
    this.next.string = String(nextValue);
    if (nextlabelColor !== undefined) this.next.node.color = nextlabelColor;
  }
}
