import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { QualifyingUtils } from '../QualifyingUtils';

/** The emblem of a ladder level's league, with the level's stars and its name. */
export class QualifyingStageItem extends BaseComponent {
  static settings: readonly string[] = [
    'isShowStar',
    'showStageName',
    'showStageNameBg',
    'stageNameFontSize',
  ];

  isShowStar = true;
  showStageName = true;
  showStageNameBg = false;
  stageNameFontSize = 48;
  private readonly ui = this.parts({
    leagueEmblem: GameSprite,
    leagueStars: Node,
    leagueNameBg: Node,
    leagueName: Label,
  });
  private shown = 0;

  get level(): number {
    return this.shown;
  }
  set level(value: number) {
    this.shown = value;
    this.draw();
  }

  override onLoad(): void {
    super.onLoad();
    this.draw();
  }

  /** Pictures of the stars, from left to right. */
  get stars(): GameSprite[] {
    return this.ui.leagueStars.children.map((star) => star.getComponent(GameSprite)!);
  }

  private draw(): void {
    const { ui, shown } = this;
    // The level may be set before `onLoad`, when the parts are still missing.
    if (!ui.leagueEmblem) return;
    const stage = QualifyingUtils.getStageByLevel(shown);
    const litStars = QualifyingUtils.getLevelCfg(shown)?.stars ?? 0;
    ui.leagueEmblem.source = stage ? `thing/league_${stage}` : '';
    ui.leagueStars.active = this.isShowStar && QualifyingUtils.getMaxStarByLevel(shown) > 0;
    for (const [i, star] of this.stars.entries()) star.source = i < litStars ? 'kit/star_on' : 'kit/star_off';
    ui.leagueNameBg.active = this.showStageNameBg;
    ui.leagueName.fontSize = this.stageNameFontSize;
    ui.leagueName.string = this.showStageName && shown ? QualifyingUtils.getLevelName(shown) : '';
  }
}
