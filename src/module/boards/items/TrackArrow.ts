import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { luckyTable_arrow } from '../raceTrack';

const folder = 'activity/ui/luckyTable/auto';
const [LIT_COLOR, UNLIT_COLOR] = ['#ffb52e', '#e8cda0'];

/** An arrow that points from the track to a cell. `data` is the cell's number. */
export class TrackArrow extends BaseItemRender<number> {
  private readonly ui = this.parts({ arrowPicture: GameSprite });

  private lit = false;

  get isLit(): boolean {
    return this.lit;
  }
  set isLit(value: boolean) {
    if (value === this.lit) return;
    this.lit = value;
    this.redraw();
  }

  override dataChanged(): void {
    const { arrowPicture } = this.ui;
    const [x = 0, y = 0, angle = 0] = luckyTable_arrow[this.data - 1] ?? [];
    Object.assign(this.node, { x, y, angle });
    arrowPicture.source = `${folder}/fcdc_img_jiantou${this.lit ? 1 : 2}`;
    arrowPicture.node.color = this.lit ? LIT_COLOR : UNLIT_COLOR;
  }
}
