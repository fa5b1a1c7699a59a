import { assets } from '#engine/assets/AssetManager';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Pace } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { pickAny } from '#rules/draw/pick';
import { DirectionType } from './DirectionType';
import { EffectLayerBtType } from './EffectLayerBtType';

export enum EffectResState {
  /** The nodes are there and stand in their place. */
  Ready = 1,
  /** There is nothing to show. */
  Failed = 2,
}

/** Seconds of the battle after which an effect that nobody holds any more is over, whatever its skeleton says. */
const LONGEST = 1.6;

interface EffectPool {
  put(effect: SkillEffect): void;
}

interface Spot {
  x: number;
  y: number;
}

/**
 * Something that shows for a moment of a fight. Its settings hold from one showing to the next time it is taken from
 * the pool. Its nodes stay where they hang when it is over, without a size: taking them out, or making a skeleton wholly
 * transparent, would have the whole picture listed anew.
 */
export class SkillEffect {
  /** Given by the manager that shows it; 0 while nobody does. */
  id = 0;
  /** Path of the prefab. Without such a prefab a skeleton of the same name is shown. */
  pathWillLoad = '';
  animationName = '';
  isLoop = false;
  /** Plays any one of the skeleton's animations. */
  isRandomAnimation = false;
  layer = EffectLayerBtType.TOP;
  configSpeedRate = 1;
  flipX = false;
  flipY = false;
  /** Where it came from. */
  pool: EffectPool | undefined;
  protected node: Node | undefined;
  private spine: GameSpine | undefined;
  private builtFrom = '';
  private home: Node | undefined;
  /** The battle's clock. */
  protected pace: Pace | undefined;
  private loading = 0;
  private isPlayed = false;
  /** Seconds since its owner let it go; below 0 while it is held. */
  private alone = -1;
  private _scale = 1;
  private _angle = 0;
  private _direction = DirectionType.Front;
  private readonly spot: Spot = { x: 0, y: 0 };

  get position(): Readonly<Spot> {
    return this.spot;
  }
  set position({ x, y }: Readonly<Spot>) {
    this.spot.x = x;
    this.spot.y = y;
    if (this.home) this.node?.setPosition(x, y);
  }

  get angle(): number {
    return this._angle;
  }
  set angle(value: number) {
    this._angle = value;
    if (this.home && this.node) this.node.angle = value;
  }

  get scale(): number {
    return this._scale;
  }
  set scale(value: number) {
    this._scale = value;
    if (this.home) this._updateRootScale();
  }

  get direction(): DirectionType {
    return this._direction;
  }
  set direction(value: DirectionType) {
    this._direction = value;
    if (this.home) this._updateRootScale();
  }

  /** Whether it has shown all that it has to show, or nobody will ever end it otherwise. */
  get isOver(): boolean {
    return this.alone >= 0 && (this.isPlayed || this.alone > LONGEST);
  }

  /** Called by the manager: hangs the effect in and lets it play by the battle's clock. */
  show(home: Node, pace: Pace): void {
    this.home = home;
    this.pace = pace;
    this.isPlayed = false;
    this.alone = -1;
    if (this.node?.isValid && this.builtFrom === this.pathWillLoad) this.begin();
    else this.load();
  }

  /** Called by the manager: makes its nodes ahead of use, where they will be wanted. */
  prepare(home: Node): void {
    this.home = home;
    if (hasPrefab(this.pathWillLoad)) ResourceManager.sInstance.preload(this.pathWillLoad, PrefabAsset);
    else if (!this.node?.isValid) this.load();
  }

  /** Called by the manager: the owner has no more use for it. A loop ends at once, all else plays to its end. */
  leave(): void {
    this.alone = 0;
    if (this.isLoop || !this.node) this.isPlayed = true;
  }

  /** Called by the manager in each frame after its owner has left it. */
  age(seconds: number): void {
    this.alone += seconds;
  }

  /** Called by the manager when the battle's clock has another speed. */
  applyPace(): void {
    if (this.spine) this.spine.timeScale = (this.pace?.timeScale ?? 1) * this.configSpeedRate;
  }

  /** Back to its pool. */
  giveBack(): void {
    this.pool?.put(this);
  }

  /** The effect goes back to its pool. */
  recover(): void {
    if (this.loading) ResourceManager.sInstance.stopLoad(this.loading);
    this.loading = 0;
    this.id = 0;
    this.home = undefined;
    this.pace = undefined;
    this.rest();
    this.animationName = '';
    this.isLoop = false;
    this.isRandomAnimation = false;
    this.layer = EffectLayerBtType.TOP;
    this.configSpeedRate = 1;
    this.flipX = false;
    this.flipY = false;
    this._scale = 1;
    this._angle = 0;
    this._direction = DirectionType.Front;
    this.position = { x: 0, y: 0 };
  }

  /** Frees what it has made. */
  destroy(): void {
    this.recover();
    this.node?.destroy();
    this.node = undefined;
    this.spine = undefined;
  }

  /** What it shows has come, or can't be had. */
  protected updateResState(_state: EffectResState): void {}

  /** The direction or the scale has changed. */
  protected _updateRootScale(): void {
    const { _scale, _direction } = this;
    this.node?.setScale(_scale * _direction * (this.flipX ? -1 : 1), _scale * (this.flipY ? -1 : 1));
  }

  private load(): void {
    this.node?.destroy();
    this.node = undefined;
    this.spine = undefined;
    const path = this.pathWillLoad;
    if (!hasPrefab(path)) {
      this.take(skeletonNode(path));
      return;
    }
    const loading = ResourceManager.sInstance.load(path, PrefabAsset, (_error, prefab) => {
      this.loading = 0;
      if (prefab && this.home) this.take(prefab.create());
      else {
        this.isPlayed = true;
        this.updateResState(EffectResState.Failed);
      }
    });
    // One that was at hand has answered already.
    if (!this.node && !this.isPlayed) this.loading = loading ?? 0;
  }

  private take(node: Node): void {
    this.node = node;
    this.builtFrom = this.pathWillLoad;
    this.spine = node.getComponentsInChildren(GameSpine)[0];
    this.spine?.setCompleteListener(() => {
      if (this.isLoop) return;
      this.isPlayed = true;
      this.rest();
    });
    this.begin();
  }

  private begin(): void {
    const { node, home, spine } = this;
    if (!node || !home) return;
    if (node.parent !== home) home.addChild(node);
    node.setPosition(this.spot.x, this.spot.y);
    node.angle = this._angle;
    node.opacity = 255;
    this._updateRootScale();
    if (spine) {
      spine.paused = false;
      this.applyPace();
      spine.play(this.chooseAnimation(spine), this.isLoop, true);
    }
    this.updateResState(EffectResState.Ready);
  }

  private chooseAnimation(spine: GameSpine): string {
    const names = this.isRandomAnimation ? (spine.skeletonData?.data.animations ?? []) : [];
    const chosen = pickAny(names, Math.random())?.name;
    return chosen || this.animationName || nameOf(this.pathWillLoad);
  }

  private rest(): void {
    const { node, spine } = this;
    if (!node?.isValid) return;
    node.setScale(0);
    if (spine) spine.paused = true;
  }
}

const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

function hasPrefab(path: string): boolean {
  const at = path.indexOf('/');
  return assets.getBundle(path.slice(0, at))?.has(path.slice(at + 1), PrefabAsset) ?? false;
}

function skeletonNode(path: string): Node {
  const name = nameOf(path);
  const node = new Node(name);
  node.addComponent(GameSpine, { source: `${path.slice(0, path.indexOf('/'))}/spine/${name}/${name}` });
  return node;
}
