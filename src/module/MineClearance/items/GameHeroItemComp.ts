import { BaseItem } from '#component/ui/item/BaseItem';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { UIUtils } from '#framework/view/UIUtils';
import { loaderOf } from '#module/hero/loaderOf';
import type { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import { Attr } from '#proxy/proto/BattleProto';
import { inBattle } from '#rules/growth/heroAttributes';
import { MineClearanceModule } from '../MineClearanceModule';
import { MINE_FLIGHT_TIME } from './flight';
import { showFaceOnly } from './showFaceOnly';

export interface MazeSlot {
  readonly hero?: MazeHero;
}

/** Animations of a hero. */
enum HeroMotion {
  Falls = 1,
  Rises = 2,
}

/** Angle of a fallen hero's picture, in degrees. */
const FALLEN_ANGLE = -14;
/** A hero's bar is red below this part of the full life. */
const LOW_LIFE = 0.35;

/** A hero in the maze, with the life that it has left. */
export class GameHeroItemComp extends BaseComponent {
  private readonly ui = this.parts({
    heroCell: BaseItem,
    heroFace: Node,
    lifeBar: ProgressBar,
    bar: GameSprite,
    riseTag: Node,
    burst: Node,
  });
  private slot: MazeSlot = {};
  /** Whether a mine is flying to the hero. Until it hits, the hero's old data show. */
  private isAimedAt = false;
  private isFalling = false;
  private readonly motions = new Motions();

  get data(): MazeSlot {
    return this.slot;
  }
  set data(value: MazeSlot) {
    this.slot = value;
    if (!this.isAimedAt) this.draw();
  }

  private get icon(): Node {
    return this.ui.heroCell.ui.icon.node;
  }

  override onLoad(): void {
    super.onLoad();
    showFaceOnly(this.ui.heroCell);
  }

  override onDisable(): void {
    super.onDisable();
    if (this.motions.isRunning) this.stop();
  }

  /** Plays a hero's fall (1), or its jump after a revival or a fight (2). */
  playSpine(kind: HeroMotion): void {
    if (this.isAimedAt) {
      this.isFalling = kind === HeroMotion.Falls;
      return;
    }
    const { heroFace } = this.ui;
    if (kind === HeroMotion.Falls) {
      this.icon.angle = 0;
      this.motions.run(tween(this.icon).to(0.3, { angle: FALLEN_ANGLE }, { easing: 'OutBack' }));
    } else
      this.motions.run(
        tween(heroFace).to(0.14, { y: 22 }, { easing: 'OutQuad' }).to(0.14, { y: 0 }, { easing: 'InQuad' }),
      );
  }

  /** Plays the hit of a mine, after the mine's flight. */
  damage(): void {
    this.isAimedAt = true;
    const strike = () => {
      this.isAimedAt = false;
      this.draw();
      if (this.isFalling) this.playSpine(HeroMotion.Falls);
      this.isFalling = false;
      const { burst, heroFace } = this.ui;
      this.motions.run(UIUtils.shake(heroFace, 0.35, 10, 4, 1.5));
      burst.active = true;
      burst.scale = 0.4;
      burst.opacity = 255;
      this.motions.run(
        tween(burst)
          .to(0.3, { scale: 1.3, opacity: 0 })
          .call(() => this.hideBurst()),
      );
    };
    this.motions.run(tween(this.node).delay(MINE_FLIGHT_TIME).call(strike));
  }

  private draw(): void {
    const { ui } = this;
    const { hero, isAlive = false, bloodvolume = 0 } = this.slot.hero ?? {};
    const isFallen = hero !== undefined && !isAlive;
    const loader = hero && loaderOf({ code: hero.code });
    if (hero && loader) loader.showAvatar = hero.dermaCode;
    ui.heroCell.loader = loader;
    UIUtils.setGrey(ui.heroCell.node, isFallen);
    this.icon.angle = isFallen ? FALLEN_ANGLE : 0;
    ui.heroFace.y = 0;
    const { isUnderWay, hasDoor } = MineClearanceModule.Ins;
    ui.riseTag.active = isFallen && isUnderWay && !hasDoor;
    ui.lifeBar.node.active = hero !== undefined && !isFallen;
    const part = hero ? Math.min(1, bloodvolume / fullLife(hero.attr)) : 0;
    ui.lifeBar.progress = part;
    ui.bar.source = part < LOW_LIFE ? 'kit/bar_red' : 'kit/bar_green';
  }

  private hideBurst(): void {
    this.ui.burst.active = false;
  }

  private stop(): void {
    this.motions.stop();
    this.isAimedAt = false;
    this.isFalling = false;
    this.hideBurst();
    this.draw();
  }
}

const fullLife = (attr: Iterable<readonly [type: number, value: number]>): number =>
  inBattle(Object.fromEntries(attr))[Attr.Life] || 1;
