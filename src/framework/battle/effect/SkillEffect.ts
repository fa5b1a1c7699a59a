import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { nameOf } from '#engine/assets/paths';
import type { Pace } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSpine } from '#extension/game/GameSpine';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { pickAny } from '#rules/draw/pick';
import { DirectionType } from './DirectionType';
import { EffectLayerBtType } from './EffectLayerBtType';

export enum EffectResState {
  /** The nodes exist and are in their place. */
  Ready = 1,
  /** The effect couldn't be loaded. */
  Failed = 2,
}

/** Battle seconds after its removal until an effect is over, even if its animation hasn't ended. */
const REMOVAL_TIMEOUT = 1.6;

interface EffectPool {
  put(effect: SkillEffect): void;
}

interface Spot {
  x: number;
  y: number;
}

/**
 * A pooled visual effect of a battle. Its settings last until it returns to the pool. After use its nodes stay in the
 * scene with scale 0: removing them, or making them transparent, would force the renderer to rebuild its draw list.
 */
export class SkillEffect {
  /** Set by the manager that shows the effect; 0 while it is pooled. */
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
  /** The pool to which it returns. */
  pool: EffectPool | undefined;
  protected node: Node | undefined;
  private spine: GameSpine | undefined;
  private builtFrom = '';
  private parent: Node | undefined;
  /** Speed of the battle's clock. */
  protected pace: Pace | undefined;
  private readonly prefab = new AssetSlot<PrefabAsset>();
  private isPlayed = false;
  /** Seconds since its removal; below 0 until then. */
  private removedFor = -1;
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
    if (this.parent) this.node?.setPosition(x, y);
  }

  get angle(): number {
    return this._angle;
  }
  set angle(value: number) {
    this._angle = value;
    if (this.parent && this.node) this.node.angle = value;
  }

  get scale(): number {
    return this._scale;
  }
  set scale(value: number) {
    this._scale = value;
    if (this.parent) this._updateRootScale();
  }

  get direction(): DirectionType {
    return this._direction;
  }
  set direction(value: DirectionType) {
    this._direction = value;
    if (this.parent) this._updateRootScale();
  }

  /** Whether the effect was removed and its animation has ended or timed out. */
  get isOver(): boolean {
    return this.removedFor >= 0 && (this.isPlayed || this.removedFor > REMOVAL_TIMEOUT);
  }

  /** Called by the manager: adds the effect to the scene and plays it at the battle's speed. */
  show(parent: Node, pace: Pace): void {
    this.parent = parent;
    this.pace = pace;
    this.isPlayed = false;
    this.removedFor = -1;
    if (this.node?.isValid && this.builtFrom === this.pathWillLoad) this.begin();
    else this.load();
  }

  /** Called by the manager: loads the effect ahead of use. */
  prepare(parent: Node): void {
    this.parent = parent;
    if (hasPrefab(this.pathWillLoad)) ResourceManager.sInstance.preload(this.pathWillLoad, PrefabAsset);
    else if (!this.node?.isValid) this.load();
  }

  /** Called by the manager when the effect is removed. A loop ends at once, anything else plays to its end. */
  leave(): void {
    this.removedFor = 0;
    if (this.isLoop || !this.node) this.isPlayed = true;
  }

  /** Called by the manager in each frame after the removal. */
  age(seconds: number): void {
    this.removedFor += seconds;
  }

  /** Called by the manager when the speed of the battle's clock has changed. */
  applyPace(): void {
    if (this.spine) this.spine.timeScale = (this.pace?.timeScale ?? 1) * this.configSpeedRate;
  }

  /** Returns the effect to its pool. */
  giveBack(): void {
    this.pool?.put(this);
  }

  /** Called by the pool: stops the effect and resets its settings. */
  recover(): void {
    this.prefab.clear();
    this.id = 0;
    this.parent = undefined;
    this.pace = undefined;
    this.hideNode();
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

  /** Destroys its nodes. */
  destroy(): void {
    this.recover();
    this.node?.destroy();
    this.node = undefined;
    this.spine = undefined;
  }

  /** Called when its nodes are ready or couldn't be loaded. */
  protected updateResState(_state: EffectResState): void {}

  /** Called when the direction or the scale has changed. */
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
    this.prefab.load(path, PrefabAsset, (_error, prefab) => {
      if (prefab) this.take(prefab.create());
      else {
        this.isPlayed = true;
        this.updateResState(EffectResState.Failed);
      }
    });
  }

  private take(node: Node): void {
    this.node = node;
    this.builtFrom = this.pathWillLoad;
    this.spine = node.getComponentsInChildren(GameSpine)[0];
    this.spine?.setCompleteListener(() => {
      if (this.isLoop) return;
      this.isPlayed = true;
      this.hideNode();
    });
    this.begin();
  }

  private begin(): void {
    const { node, parent, spine } = this;
    if (!node || !parent) return;
    if (node.parent !== parent) parent.addChild(node);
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

  private hideNode(): void {
    const { node, spine } = this;
    if (!node?.isValid) return;
    node.setScale(0);
    if (spine) spine.paused = true;
  }
}

const hasPrefab = (path: string) => ResourceManager.sInstance.hasAssetInBundle(path, PrefabAsset);

function skeletonNode(path: string): Node {
  const name = nameOf(path);
  const node = new Node(name);
  node.addComponent(GameSpine, { source: `${path.slice(0, path.indexOf('/'))}/spine/${name}/${name}` });
  return node;
}
