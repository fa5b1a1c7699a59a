import type { BaseModule } from './BaseModule';
import { ClassUtils, type Maker } from './ClassUtils';
import { clock } from './Clock';
import { LogMgr } from './LogMgr';
import { type LateStore, lateStores, type Opening } from './lateStores';
import { single, whenMade } from './single';

/** A feature store, without regard to the types of its events. */
export type Store = Pick<BaseModule, Hook | 'hearing'>;

/** Stores that are made at the start, in the order of registration. They register while files load. */
const registered = new Set<Maker<Store>>();
/** Stores that are made only when they are needed, with what opens them. */
const lateTypes = new Map<Maker<Store>, Opening>();

/** Seconds until code is requested again that failed to load. */
const RELOAD_DELAY = 10;

type Hook = 'onLoad' | 'onEnterGame' | 'onUpdateData' | 'onExitGame';

/** Makes the feature stores and calls their hooks. */
export class ModuleMgr {
  static get Ins(): ModuleMgr {
    return single(ModuleMgr);
  }

  /** Whether a feature is open. The game sets the function at its start. */
  isOpen: (feature: number) => boolean = () => true;
  /** Called when another late store has been loaded or made. The game sets the function at its start. */
  onStoreLoaded: () => void = () => {};
  /** Late stores whose code is loaded or loading. */
  private readonly codeLoads = new Map<LateStore, Promise<unknown>>();
  /** Stores whose hooks are called. Late ones join when they are made. */
  private readonly activeTypes = new Set(registered);
  private readonly loaded = new Set<Maker<Store>>();
  private readonly entered = new Set<Maker<Store>>();
  private isStarted = false;
  private isInGame = false;

  /** All store classes by their names. */
  static get stores(): Record<string, Maker<Store>> {
    const types = [...registered, ...lateTypes.keys()];
    return Object.fromEntries(types.map((type) => [ClassUtils.getClassName(type), type]));
  }

  static register(type: Maker<Store>): void {
    registered.add(type);
  }

  static registerLate(type: Maker<Store>, opening: Opening, proxies: readonly Maker[]): void {
    lateTypes.set(type, opening);
    whenMade(type, () => ModuleMgr.Ins.join(type));
    // The store must exist before its proxy sends or receives the first message.
    for (const proxy of proxies) whenMade(proxy, () => single(type));
  }

  static init(): void {
    ModuleMgr.Ins.init();
  }

  static enterGame(): void {
    ModuleMgr.Ins.enterGame();
  }

  static updateData(): void {
    ModuleMgr.Ins.updateData();
  }

  static exitGame(): void {
    ModuleMgr.Ins.exitGame();
  }

  /** Makes the stores and loads them. Called at every start of a game, but each store loads only once. */
  init(): void {
    this.isStarted = true;
    for (const type of registered) this.activeTypes.add(type);
    for (const type of this.activeTypes) this.load(type);
  }

  enterGame(): void {
    this.isInGame = true;
    this.entered.clear();
    for (const type of this.activeTypes) this.enter(type);
    this.openFeatures();
  }

  /** Makes or loads the late stores whose features are open. To be called when features may have opened. */
  openFeatures(): void {
    if (!this.isInGame) return;
    for (const [type, opening] of lateTypes)
      if (!this.activeTypes.has(type) && this.opens(opening)) single(type);
    for (const store of lateStores) {
      if (this.codeLoads.has(store) || !this.opens(store.opening)) continue;
      this.loadCode(store).catch((error) => {
        LogMgr.logWarning('The code of a feature failed to load', error);
        clock.after(RELOAD_DELAY, () => this.openFeatures());
      });
    }
  }

  /** Loads the code of the late stores that handle the messages of a protocol module. */
  async loadStoresFor(protocolModule: number): Promise<void> {
    await Promise.all(
      lateStores
        .filter((store) => store.messages.includes(protocolModule))
        .map((store) => this.loadCode(store)),
    );
  }

  updateData(): void {
    for (const type of this.activeTypes) this.call(type, 'onUpdateData');
    this.openFeatures();
  }

  exitGame(): void {
    this.isInGame = false;
    for (const type of this.activeTypes) {
      this.call(type, 'onExitGame');
      single(type).hearing.end();
    }
  }

  private opens(opening: Opening): unknown {
    return typeof opening === 'number' ? this.isOpen(opening) : opening();
  }

  private loadCode(store: LateStore): Promise<unknown> {
    const loading =
      this.codeLoads.get(store) ??
      store.load().then(
        () => {
          this.onStoreLoaded();
          this.openFeatures();
        },
        (error) => {
          this.codeLoads.delete(store);
          throw error;
        },
      );
    this.codeLoads.set(store, loading);
    return loading;
  }

  /** Adds a late store that has just been made, and calls the hooks that it has missed. */
  private join(type: Maker<Store>): void {
    this.activeTypes.add(type);
    this.onStoreLoaded();
    if (this.isStarted) this.load(type);
    if (this.isInGame) this.enter(type);
  }

  private load(type: Maker<Store>): void {
    if (this.loaded.has(type)) return;
    this.loaded.add(type);
    this.call(type, 'onLoad');
    single(type).hearing.keep();
  }

  private enter(type: Maker<Store>): void {
    if (this.entered.has(type)) return;
    this.entered.add(type);
    this.call(type, 'onEnterGame');
  }

  /** An error in one module stops no other. */
  private call(type: Maker<Store>, hook: Hook): void {
    try {
      single(type)[hook]();
    } catch (error) {
      LogMgr.logError(`${ClassUtils.getClassName(type)} failed in ${hook}`, error);
    }
  }
}
