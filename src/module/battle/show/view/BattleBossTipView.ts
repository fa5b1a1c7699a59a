import { engine } from '#engine/Engine';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { BaseView } from '#framework/view/base/BaseView';
import { Silhouette } from '../Silhouette';

const DESIGN_HEIGHT = 1280;
const SLIDE_TIME = 0.2;
/** Distance from which the bands slide in. */
const BAND_DISTANCE = 260;

export type BossTip = readonly [effect: string, hero?: number];

/** Warns of a boss with an animation and the boss's silhouette. The caller closes the screen. */
export class BattleBossTipView extends BaseView<BossTip> {
  override skinName = 'battle/prefabs/view/battle_boss_tip_view';
  /** Seconds after which the screen closes by itself, if the battle fails to close it. */
  override stays = 10;
  override isPlayDefaultCloseSound = false;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({ bg_effect: GameSpine, bg_spine1: Node, bg_spine2: Node });
  private silhouette!: Silhouette;

  override init(): void {
    const stretch = Math.max(1, engine.screen.canvasSize.height / DESIGN_HEIGHT);
    this.ui.bg_spine1.scaleY = stretch;
    this.ui.bg_spine2.scaleY = -stretch;
    this.silhouette = new Silhouette(this.ui.bg_effect);
  }

  override initRunData([name, hero = 0]: BossTip = ['']): void {
    const { bg_effect, bg_spine1, bg_spine2 } = this.ui;
    bg_effect.source = `hangup/spine/${name}/${name}`;
    bg_effect.play(name, false, true);
    this.silhouette.show(hero);
    for (const [band, side] of [
      [bg_spine1, 1],
      [bg_spine2, -1],
    ] as const) {
      band.y = BAND_DISTANCE * side;
      tween(band).to(SLIDE_TIME, { y: 0 }, { easing: 'OutQuad' }).start();
    }
  }
}
