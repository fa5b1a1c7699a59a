import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';
import { snowmanPicture } from '../snowmanPicture';

export interface SnowLevelRow {
  readonly level: number;
  /** Points for a merge that results in this level. */
  readonly points: number;
}

/** A snowman's picture, level and points. */
export class SnowLevelComp extends BaseItemRender<SnowLevelRow> {
  private readonly ui = this.parts({ levelMan: GameSprite, levelName: Label, levelPoints: Label });

  override dataChanged(): void {
    const { ui } = this;
    const { level, points } = this.data;
    ui.levelMan.source = snowmanPicture(level);
    ui.levelName.string = `Lv.${level}`;
    ui.levelPoints.string = points ? i18n('+${0}积分', points) : '';
  }
}
