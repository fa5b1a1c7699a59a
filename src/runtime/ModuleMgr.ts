import type { BaseModule } from './BaseModule';
import { ClassUtils, type Maker } from './ClassUtils';
import { clock } from './Clock';
import { LogMgr } from './LogMgr';
import { type LateStore, lateStores, type Opening } from './lateStores';
import { single, whenMade } from './single';

/** A feature store, whatever its events. */
export type Store = Pick<BaseModule, Hook | 'hearing'>;

/** In the order of registration. Modules register while files load, before any manager is made. */
const registered = new Set<Maker<Store>>();
/** Those that are only made once they are needed, with their features. */
const late = new Map<Maker<Store>, Opening>();

/** Milliseconds until code that was lost on the way is asked for again. */
const ASK_AGAIN = 10_000;

type Hook = 'onLoad' | 'onEnterGame' | 'onUpdateData' | 'onExitGame';

/** Leads the feature stores through the life of the game. */
export class ModuleMgr {
  static get Ins(): ModuleMgr {
    return single(ModuleMgr);
  }

  /** Handed in: whether a feature is open. */
  isOpen: (feature: number) => boolean = () => true;
  /** Handed in: hears that another store has come. */
  onBrought: () => void = () => {};
  /** Late stores whose code is there, or on its way. */
  private readonly brought = new Map<LateStore, Promise<unknown>>();
  /** Those that take part; late ones join when they are made. */
  private readonly led = new Set(registered);
  private readonly loaded = new Set<Maker<Store>>();
  private readonly entered = new Set<Maker<Store>>();
  private isLoading = false;
  private isEntering = false;

  /** Every store that there is, by its class name. */
  static get stores(): Record<string, Maker<Store>> {
    const all = [...registered, ...late.keys()];
    return Object.fromEntries(all.map((type) => [ClassUtils.getClassName(type), type]));
  }

  static register(type: Maker<Store>): void {
    registered.add(type);
  }

  static registerLate(type: Maker<Store>, opening: Opening, proxies: readonly Maker[]): void {
    late.set(type, opening);
    whenMade(type, () => ModuleMgr.Ins.join(type));
    // Before the first message is sent, or heard.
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

  /** Makes the modules. Called at every start of a game; a module loads once. */
  init(): void {
    this.isLoading = true;
    for (const type of registered) this.led.add(type);
    for (const type of this.led) this.load(type);
  }

  enterGame(): void {
    this.isEntering = true;
    this.entered.clear();
    for (const type of this.led) this.enter(type);
    this.openFeatures();
  }

  /** To be called when features may have opened: their stores join the game. */
  openFeatures(): void {
    if (!this.isEntering) return;
    for (const [type, opening] of late) if (!this.led.has(type) && this.opens(opening)) single(type);
    for (const store of lateStores) {
      if (this.brought.has(store) || !this.opens(store.opening)) continue;
      this.bring(store).catch((error) => {
        LogMgr.logWarning('The code of a feature was lost', error);
        clock.after(ASK_AGAIN, () => this.openFeatures());
      });
    }
  }

  /** Fetches the code of the stores that hear these messages. */
  async bringFor(messages: number): Promise<void> {
    await Promise.all(
      lateStores.filter((store) => store.messages.includes(messages)).map((it) => this.bring(it)),
    );
  }

  updateData(): void {
    for (const type of this.led) this.call(type, 'onUpdateData');
    this.openFeatures();
  }

  exitGame(): void {
    this.isEntering = false;
    for (const type of this.led) {
      this.call(type, 'onExitGame');
      single(type).hearing.end();
    }
  }

  private opens(opening: Opening): unknown {
    return typeof opening === 'number' ? this.isOpen(opening) : opening();
  }

  private bring(store: LateStore): Promise<unknown> {
    const bringing =
      this.brought.get(store) ??
      store.load().then(
        () => {
          this.onBrought();
          this.openFeatures();
        },
        (error) => {
          this.brought.delete(store);
          throw error;
        },
      );
    this.brought.set(store, bringing);
    return bringing;
  }

  /** A late one has been made: it catches up with the others. */
  private join(type: Maker<Store>): void {
    this.led.add(type);
    this.onBrought();
    if (this.isLoading) this.load(type);
    if (this.isEntering) this.enter(type);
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
