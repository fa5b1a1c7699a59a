import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { ClassUtils } from '#runtime/ClassUtils';
import { clock } from '#runtime/Clock';
import { Timers } from '#runtime/Timers';
import type { BattleMain } from '../BattleMain';
import { BattleModule } from '../BattleModule';
import { BattleFrame } from './BattleFrame';

const DEFAULT_PREFAB = 'battle/prefabs/view/battle_view';
/** Seconds until a prefab that failed to load is requested again. */
const RETRY_DELAY = 3;

/** Callbacks to the screen that shows a battle. */
export interface BattleShellHooks {
  onStartLoadResources?(): void;
  onFinishLoadResources?(): void;
  onBattleFrameShow?(): void;
  onBattleFrameHide?(): void;
}

/** Plays the battles of one type. Their nodes are made once, and a battle goes on also while no screen shows it. */
export class BattleRuntime {
  /** Whether its screen is in front. */
  isFocus = false;
  private frame: BattleFrame | undefined;
  private root: Node | undefined;
  private readonly prefab = new AssetSlot<PrefabAsset>();
  private isGone = false;
  private readonly timers = new Timers(this);
  private screen: BattleShellHooks | undefined;
  private parent: Node | undefined;
  /** Id of the battle that `start` will play. */
  private prepared = '';
  /** True if `start` was called before the nodes had loaded. */
  private startsWhenLoaded = false;
  private playing = '';

  /** `hiddenBattles` holds the nodes while no screen shows them. */
  constructor(
    readonly battleType: number,
    private readonly hiddenBattles: Node,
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

  /** Id of the battle that is played, or was played last. */
  get uuid(): string {
    return this.playing;
  }

  /** Id of the battle that is played, or is about to be; empty if there is none. */
  get unfinished(): string {
    return this.prepared || (this.isInBattle ? this.playing : '');
  }

  /** Sets the battle that `start` will play. */
  prepare(uuid: string): void {
    this.prepared = uuid;
  }

  start(): void {
    if (!this.prepared) return;
    this.startsWhenLoaded = !this.root;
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

  link(screen: BattleShellHooks, parent: Node): void {
    this.screen = screen;
    this.parent = parent;
    screen.onStartLoadResources?.();
    if (this.root) this.show();
    else this.load();
  }

  unlink(screen: BattleShellHooks): void {
    if (this.screen !== screen) return;
    this.screen = undefined;
    this.parent = undefined;
    if (!this.root) return;
    this.hiddenBattles.addChild(this.root);
    this.focus(false);
    screen.onBattleFrameHide?.();
  }

  /** Stops the battle, if it is played, and forgets it. */
  leave(uuid: string): void {
    if (this.prepared === uuid) this.prepared = '';
    if (this.playing !== uuid) return;
    this.playing = '';
    if (this.isInBattle) this.frame?.reset();
  }

  /** Drops the nodes; they are made again when they are needed. */
  release(): void {
    this.timers.end();
    this.frame?.clear();
    this.frame?.destroy();
    this.frame = undefined;
    this.root?.destroy();
    this.root = undefined;
    this.prefab.clear();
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
    this.startsWhenLoaded = false;
    if (this.isInBattle) this.frame?.reset();
    this.playing = uuid;
    this.frame?.setBattleUUID(uuid);
    this.frame?.focusUpdate(this.isFocus);
  }

  private load(): void {
    if (this.prefab.isLoading || this.isGone) return;
    const path = BattleModule.Ins.getConfig(this.battleType)?.viewPrefab ?? DEFAULT_PREFAB;
    this.prefab.load(path, PrefabAsset, (_error, prefab) => {
      if (prefab) this.build(prefab);
      else this.timers.after(RETRY_DELAY, this.load, clock);
    });
  }

  private build(prefab: PrefabAsset): void {
    const root = prefab.create();
    this.root = root;
    this.frame = this.makeFrame();
    this.frame.init(root);
    this.hiddenBattles.addChild(root);
    if (this.parent) this.show();
    if (this.startsWhenLoaded) this.play();
  }

  /** Creates the mode's own frame, or the standard one. */
  private makeFrame(): BattleFrame {
    const { frameClass = '' } = BattleModule.Ins.getConfig(this.battleType) ?? {};
    const type = ClassUtils.getClassByName(frameClass);
    return type ? (new type() as BattleFrame) : new BattleFrame();
  }

  private show(): void {
    const { root, parent, screen } = this;
    if (!root || !parent) return;
    parent.addChild(root);
    this.focus(true);
    screen?.onFinishLoadResources?.();
    screen?.onBattleFrameShow?.();
  }
}
