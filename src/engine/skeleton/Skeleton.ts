import '../effects/look/LookBatcherPipe';
import type { Bone, Spine } from '@esotericsoftware/spine-pixi-v8';
import { LogMgr } from '#runtime/LogMgr';
import type { SkeletonAsset } from '../assets/SkeletonAsset';
import type { Glowing } from '../effects/look/LookBatcher';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { FULLY_SHOWN } from '../scene/Picture';
import { AttachUtil } from './AttachUtil';
import { MissingPlays } from './MissingPlays';
import { runtime } from './runtime';
import { SkeletonBone } from './SkeletonBone';
import { SkeletonMaterial } from './SkeletonMaterial';
import type { SkeletonEvent, TrackEntry, TrackState } from './TrackEntry';

type PlayListener = ((entry: TrackEntry) => void) | null | undefined;
type EventListener = ((entry: TrackEntry, event: SkeletonEvent) => void) | null | undefined;

const NO_TRACKS: TrackState = { tracks: [] };

/**
 * Shows a skeleton and plays its animations. The game uses the skeleton runtime only through this class, so that
 * another runtime can replace it. Listeners run between two steps, so they may change the skeleton.
 */
export class Skeleton extends Component {
  static settings: readonly string[] = ['skeletonData', 'animation', 'defaultAnimation', 'loop', 'timeScale'];

  /** The animation that starts with the skeleton, unless code plays another. */
  animation = '';
  defaultAnimation = '';
  loop = true;
  readonly attachUtil = new AttachUtil(this);
  private asset: SkeletonAsset | undefined;
  private spine: (Spine & Glowing) | undefined;
  private followsData: boolean | undefined;
  /** Whether something has changed since the last step, so that the pose must be updated before drawing. */
  private isStale = false;
  private speed = 1;
  private halted = false;
  private readonly knownBones = new Map<string, SkeletonBone>();
  private readonly missing = new MissingPlays();
  private readonly material = new SkeletonMaterial(() => this.applyGlow());
  private onStart: PlayListener = null;
  private onComplete: PlayListener = null;
  private onEvent: EventListener = null;
  private readonly reports: (() => void)[] = [];
  private readonly reportEnd = (entry: TrackEntry) => this.reports.push(() => this.onComplete?.(entry));
  private readonly player = { update: (dt: number) => this.advance(dt) };
  private readonly poser = { refresh: () => this.isStale && this.step(0) };

  get skeletonData(): SkeletonAsset | undefined {
    return this.asset;
  }
  set skeletonData(value: SkeletonAsset | undefined) {
    if (value === this.asset) return;
    this.drop();
    this.asset = value;
    if (value) this.make(value);
    this.joinPlayers();
  }

  /** 0 freezes, 3 is triple speed. */
  get timeScale(): number {
    return this.speed;
  }
  set timeScale(value: number) {
    this.speed = value;
    this.joinPlayers();
  }

  get paused(): boolean {
    return this.halted;
  }
  set paused(value: boolean) {
    this.halted = value;
    this.joinPlayers();
  }

  /** Name of the animation on the first track. */
  get currentAnimation(): string {
    return this.getState().tracks[0]?.animation?.name ?? '';
  }

  override onLoad(): void {
    const first = this.animation || this.defaultAnimation;
    if (this.asset && first && !this.currentAnimation) this.setAnimation(0, first, this.loop);
  }

  override onEnable(): void {
    if (this.spine) this.spine.renderable = true;
    this.node.requestDraw();
    this.joinPlayers();
  }

  override onDisable(): void {
    if (this.spine) this.spine.renderable = false;
    frame.skeletons.remove(this.player);
    this.node.requestDraw();
  }

  override onDestroy(): void {
    this.drop();
    this.asset = undefined;
  }

  /**
   * Plays an animation from its start. Returns undefined if the skeleton lacks it; its end is still reported, a moment
   * later.
   */
  setAnimation(track: number, name: string, loop = false): TrackEntry | undefined {
    const found = this.findAnimation(name);
    if (!this.spine || !found) {
      this.reportLater(track, name, loop);
      return undefined;
    }
    this.missing.remove(track);
    this.askForPose();
    return this.spine.state.setAnimation(track, name, loop);
  }

  findAnimation(name: string): { readonly name: string; readonly duration: number } | undefined {
    return this.spine?.skeleton.data.findAnimation(name) ?? undefined;
  }

  /** Sets the seconds in which one animation blends into another. */
  setMix(from: string, to: string, seconds: number): void {
    if (this.findAnimation(from) && this.findAnimation(to)) this.spine?.state.data.setMix(from, to, seconds);
  }

  getState(): TrackState {
    return this.spine?.state ?? NO_TRACKS;
  }

  setStartListener(listener: PlayListener): void {
    this.onStart = listener;
  }

  /** Runs at the end of every play and of every loop. */
  setCompleteListener(listener: PlayListener): void {
    this.onComplete = listener;
  }

  setEventListener(listener: EventListener): void {
    this.onEvent = listener;
  }

  get bones(): SkeletonBone[] {
    return this.spine?.skeleton.bones.map((bone) => this.wrap(bone)) ?? [];
  }

  findBone(name: string): SkeletonBone | undefined {
    const known = this.knownBones.get(name);
    if (known) return known;
    const bone = this.spine?.skeleton.findBone(name);
    return bone ? this.wrap(bone) : undefined;
  }

  /** The skeleton's only material, whose `shine_color` and `shine_strength` make it flash after a hit. */
  getMaterial(_slot = 0): SkeletonMaterial {
    return this.material;
  }

  /** Reports the end of a play that can't be shown. */
  protected reportLater(track: number, name: string, loop: boolean): void {
    this.missing.add(track, name, loop);
    this.joinPlayers();
  }

  /** Drops reports that listeners have not received yet. */
  protected forgetReports(): void {
    this.reports.length = 0;
    this.missing.clear();
  }

  private wrap(bone: Bone): SkeletonBone {
    const known = this.knownBones.get(bone.data.name) ?? new SkeletonBone(bone, () => this.askForPose());
    this.knownBones.set(known.name, known);
    return known;
  }

  private make(asset: SkeletonAsset): void {
    const spine: Spine & Glowing = new runtime.Spine({ skeletonData: asset.data, autoUpdate: false });
    const { node } = this;
    const { x, y, width, height } = asset.data;
    this.spine = spine;
    spine.state.addListener({
      start: (entry) => this.reports.push(() => this.onStart?.(entry)),
      // An animation that blends into another one was replaced, so its end doesn't count.
      complete: (entry) => !entry.mixingTo && this.reportEnd(entry),
      event: (entry, event) => this.reports.push(() => this.onEvent?.(entry, event)),
    });
    spine.renderable = this.enabledInHierarchy;
    spine.glow = this.material.glow;
    spine.dim = this.material.dim;
    this.askForPose();
    node.setPicture({ view: spine });
    this.followsData ??= !node.width && !node.height;
    if (!this.followsData || !width || !height) return;
    node.setAnchor((0 - x) / width, (0 - y) / height);
    node.setSize(width, height);
  }

  private drop(): void {
    const { spine } = this;
    this.forgetReports();
    this.knownBones.clear();
    this.spine = undefined;
    if (!spine) return;
    this.node.dropPicture(spine);
    this.node.requestDraw();
  }

  private joinPlayers(): void {
    const moves = (this.spine || this.missing.size) && this.speed && !this.halted;
    if (moves && this.enabledInHierarchy) frame.skeletons.add(this.player);
    else frame.skeletons.remove(this.player);
  }

  private advance(dt: number): void {
    const seconds = dt * this.speed;
    this.sendReports();
    if (this.spine && !atRest(this.spine)) this.step(seconds);
    if (this.missing.size) this.missing.update(seconds, this.reportEnd);
    this.sendReports();
  }

  private step(seconds: number): void {
    const { spine } = this;
    this.isStale = false;
    if (!spine) return;
    spine.update(seconds);
    this.attachUtil.follow();
    // A covered skeleton plays on, but needs no redraw.
    if (spine.globalDisplayStatus === FULLY_SHOWN && spine.groupAlpha) frame.dirty = true;
  }

  private askForPose(): void {
    this.isStale = true;
    frame.contents.add(this.poser);
  }

  private applyGlow(): void {
    if (!this.spine) return;
    this.spine.glow = this.material.glow;
    this.spine.dim = this.material.dim;
    this.askForPose();
  }

  private sendReports(): void {
    while (this.reports.length) {
      try {
        this.reports.shift()?.();
      } catch (error) {
        LogMgr.logError(`A listener of the skeleton on "${this.node.name}" failed`, error);
      }
    }
  }
}

/** Whether nothing moves any more, as all animations have ended. */
function atRest({ state, skeleton }: Spine): boolean {
  if (skeleton.physics.length) return false;
  for (const entry of state.tracks) {
    if (entry && (entry.loop || entry.mixingFrom || entry.trackTime <= entry.animationEnd)) return false;
  }
  return true;
}
