import { BaseItem } from '#component/ui/item/BaseItem';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIUtils } from '#framework/view/UIUtils';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import type { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import { Attr } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { inBattle } from '#rules/growth/heroAttributes';
import { MineClearanceModule } from '../MineClearanceModule';
import { FLIGHT } from './flight';
import { showFaceOnly } from './showFaceOnly';

export interface MazeSlot {
  readonly hero?: MazeHero;
}

/** What happens to a hero. */
enum Turn {
  Falls = 1,
  Rises = 2,
}

/** Whoever has fallen lies on his side. */
const LYING = -14;
/** Below this part of his life a hero is in danger. */
const LOW = 0.35;

/** A hero in the maze, with the life that he has left. */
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
  /** A mine is on its way to him. Until it strikes, he stands there as before. */
  private isAimedAt = false;
  private isFalling = false;
  private readonly motions = new Set<Tween<Node>>();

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
    if (this.motions.size) this.stop();
  }

  /** 1: he falls, 2: he rises, or is glad that a fight is over. */
  playSpine(turn: Turn): void {
    if (this.isAimedAt) {
      this.isFalling = turn === Turn.Falls;
      return;
    }
    const { heroFace } = this.ui;
    if (turn === Turn.Falls) {
      this.icon.angle = 0;
      this.run(tween(this.icon).to(0.3, { angle: LYING }, { easing: 'OutBack' }));
    } else
      this.run(
        tween(heroFace).to(0.14, { y: 22 }, { easing: 'OutQuad' }).to(0.14, { y: 0 }, { easing: 'InQuad' }),
      );
  }

  /** Struck by a mine. */
  damage(): void {
    this.isAimedAt = true;
    const strike = () => {
      this.isAimedAt = false;
      this.draw();
      if (this.isFalling) this.playSpine(Turn.Falls);
      this.isFalling = false;
      const { burst, heroFace } = this.ui;
      this.run(UIUtils.shake(heroFace, 0.35, 10, 4, 1.5));
      burst.active = true;
      burst.scale = 0.4;
      burst.opacity = 255;
      this.run(
        tween(burst)
          .to(0.3, { scale: 1.3, opacity: 0 })
          .call(() => this.hideBurst()),
      );
    };
    this.run(tween(this.node).delay(FLIGHT).call(strike));
  }

  private draw(): void {
    const { ui } = this;
    const { hero, isAlive = false, bloodvolume = 0 } = this.slot.hero ?? {};
    const isFallen = hero !== undefined && !isAlive;
    const loader =
      hero && EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, hero.code);
    if (hero && loader) (loader as HeroDataLoader).showAvatar = hero.dermaCode;
    ui.heroCell.loader = loader;
    UIUtils.setGrey(ui.heroCell.node, isFallen);
    this.icon.angle = isFallen ? LYING : 0;
    ui.heroFace.y = 0;
    ui.riseTag.active = isFallen && MineClearanceModule.Ins.isUnderWay;
    ui.lifeBar.node.active = hero !== undefined && !isFallen;
    const part = hero ? Math.min(1, Number(bloodvolume) / fullLife(hero.attr)) : 0;
    ui.lifeBar.progress = part;
    ui.bar.source = part < LOW ? 'kit/bar_red' : 'kit/bar_green';
  }

  private hideBurst(): void {
    this.ui.burst.active = false;
  }

  private run(motion: Tween<Node>): void {
    this.motions.add(motion.call(() => this.motions.delete(motion)).start());
  }

  private stop(): void {
    for (const motion of this.motions) motion.stop();
    this.motions.clear();
    this.isAimedAt = false;
    this.isFalling = false;
    this.hideBurst();
    this.draw();
  }
}

const fullLife = (attr: Iterable<readonly [type: number, value: number]>): number =>
  inBattle(Object.fromEntries(attr))[Attr.Life] || 1;
