import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { ClassUtils } from '#runtime/ClassUtils';
import { clock } from '#runtime/Clock';
import type { BattleMain } from '../BattleMain';
import { BattleModule } from '../BattleModule';
import { BattleFrame } from './BattleFrame';

const PREFAB = 'battle/prefabs/view/battle_view';
/** Milliseconds until a prefab that didn't come is asked for again. */
const RETRY = 3000;

/** A screen that shows a battle hears how far it is. */
export interface BattleShellHooks {
  onStartLoadResources?(): void;
  onFinishLoadResources?(): void;
  onBattleFrameShow?(): void;
  onBattleFrameHide?(): void;
}

/** The battles of one type: their nodes are made once, and played on whether somebody shows them or not. */
export class BattleRuntime {
  /** Whether its screen is in front. */
  isFocus = false;
  private frame: BattleFrame | undefined;
  private root: Node | undefined;
  private prefab: PrefabAsset | undefined;
  private isLoading = false;
  private isGone = false;
  private retry = 0;
  private screen: BattleShellHooks | undefined;
  private place: Node | undefined;
  /** To be played as soon as somebody says so. */
  private prepared = '';
  /** Somebody has said so, but the nodes weren't there. */
  private isAwaited = false;
  private playing = '';

  /** `rest` bears the nodes while nobody shows them. */
  constructor(
    readonly battleType: number,
    private readonly rest: Node,
  ) {}

  get _view(): { readonly battle_main: BattleMain } | undefined {
    const battle_main = this.frame?.battle_main;
    return battle_main && { battle_main };
  }

  get isLoaded(): boolean {
    return this.root !== undefined;
  }

  get isInBattle(): boolean {
    return this.frame?.isBattleEnd() ?? false;
  }

  /** Of the battle that is played, or was played last. */
  get uuid(): string {
    return this.playing;
  }

  /** Of the battle that is played, or is about to be; empty: none. */
  get unfinished(): string {
    return this.prepared || (this.isInBattle ? this.playing : '');
  }

  /** The next battle that `start` plays. */
  prepare(uuid: string): void {
    this.prepared = uuid;
  }

  start(): void {
    if (!this.prepared) return;
    this.isAwaited = !this.root;
    if (this.root) this.play();
    else this.load();
  }

  focus(flag: boolean): void {
    this.isFocus = flag;
    this.frame?.focusUpdate(flag);
  }

  /** Stops the battle's clock, or lets it go on. */
  hold(flag: boolean): void {
    this.frame?.battle_main?.hold(flag);
  }

  link(screen: BattleShellHooks, place: Node): void {
    this.screen = screen;
    this.place = place;
    screen.onStartLoadResources?.();
    if (this.root) this.show();
    else this.load();
  }

  unlink(screen: BattleShellHooks): void {
    if (this.screen !== screen) return;
    this.screen = undefined;
    this.place = undefined;
    if (!this.root) return;
    this.rest.addChild(this.root);
    this.focus(false);
    screen.onBattleFrameHide?.();
  }

  /** The battle is over for good. */
  leave(uuid: string): void {
    if (this.prepared === uuid) this.prepared = '';
    if (this.playing !== uuid) return;
    this.playing = '';
    if (this.isInBattle) this.frame?.reset();
  }

  /** Drops the nodes; they are made again when they are needed. */
  release(): void {
    clock.cancel(this.retry);
    this.frame?.clear();
    this.frame?.destroy();
    this.frame = undefined;
    this.root?.destroy();
    this.root = undefined;
    if (this.prefab) ResourceManager.sInstance.uncacheAsset(this.prefab);
    this.prefab = undefined;
  }

  destory(): void {
    if (this.isGone) return;
    this.isGone = true;
    this.prepared = '';
    this.release();
  }

  private play(): void {
    const uuid = this.prepared;
    this.prepared = '';
    this.isAwaited = false;
    if (this.isInBattle) this.frame?.reset();
    this.playing = uuid;
    this.frame?.setBattleUUID(uuid);
    this.frame?.focusUpdate(this.isFocus);
  }

  private load(): void {
    if (this.isLoading || this.isGone) return;
    this.isLoading = true;
    const path = BattleModule.Ins.getConfig(this.battleType)?.viewPrefab ?? PREFAB;
    ResourceManager.sInstance.load(path, PrefabAsset, (_error, prefab) => {
      this.isLoading = false;
      if (this.isGone || this.root) return;
      if (prefab) this.take(prefab);
      else this.retry = clock.after(RETRY, () => this.load());
    });
  }

  private take(prefab: PrefabAsset): void {
    ResourceManager.sInstance.cacheAsset(prefab);
    this.prefab = prefab;
    const root = prefab.create();
    this.root = root;
    this.frame = this.makeFrame();
    this.frame.init(root);
    this.rest.addChild(root);
    if (this.place) this.show();
    if (this.isAwaited) this.play();
  }

  /** The mode may have its own. */
  private makeFrame(): BattleFrame {
    const { frameClass = '' } = BattleModule.Ins.getConfig(this.battleType) ?? {};
    const type = ClassUtils.getClassByName(frameClass);
    return type ? (new type() as BattleFrame) : new BattleFrame();
  }

  private show(): void {
    const { root, place, screen } = this;
    if (!root || !place) return;
    place.addChild(root);
    this.focus(true);
    screen?.onFinishLoadResources?.();
    screen?.onBattleFrameShow?.();
  }
}
