import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface VipLine {
  /** A rich text. */
  readonly desc: string;
  readonly height: number;
}

/** Line for a privilege of a VIP level. */
export class VipDescIine extends BaseItemRender<VipLine> {
  private readonly ui = this.parts({ lb_desc: GameRichText });

  override dataChanged(): void {
    this.node.height = this.data.height;
    this.ui.lb_desc.string = this.data.desc;
  }
}
