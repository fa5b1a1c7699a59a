import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneProxy } from '#proxy/proxy/RuneProxy';
import { fitsRuneSlot, isRuneSlotOpen } from '#rules/growth/runes';
import { BaseModule } from '#runtime/BaseModule';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { hearRuneServer } from './hearRuneServer';
import { type RuneEvents, RuneModuleEventType } from './RuneModuleEventType';

export { RuneModuleEventType };

type Rune = Rune_GameDef_S2C;
/** What a stack of the store may lack: only its name and the change of its count matter. */
type RuneChange = Pick<Rune, 'uuid' | 'num'> & Partial<Rune>;

/** Place to rune. */
export type RuneSlots = Map<number, Rune | undefined>;

const SLOTS = 27;

/** The player's runes, those that heroes wear and those that lie ready. */
@OpensWith(Feature.Rune, RuneProxy)
export class RuneModule extends BaseModule<RuneEvents> {
  static get Ins(): RuneModule {
    return single(RuneModule);
  }

  readonly allPosNum = SLOTS;
  private readonly runes = new Map<string, Rune>();
  private readonly slots: RuneSlots = new Map();
  private types: number[] = [];
  private levels: number[] = [];
  /** All runes are here, or on their way. */
  private isAsked = false;

  override onLoad(): void {
    hearRuneServer(this);
    const { RuneListUpdate, RunePutAndDown, RunePutDownEvent } = RuneModuleEventType;
    for (const event of [RuneListUpdate, RunePutAndDown, RunePutDownEvent]) {
      this.hear(this, event, () => HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate));
    }
  }

  override onEnterGame(): void {
    const rows = RuneLO.store.getValues();
    const distinct = (values: number[]) => [...new Set(values)].sort((a, b) => a - b);
    this.types = distinct(rows.map(({ type }) => type));
    this.levels = distinct(rows.map(({ level }) => level));
    this.clearSlots();
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.askOnce);
    if (HangUpModule.Ins.challengeInfo) this.askOnce();
  }

  override onExitGame(): void {
    this.slots.clear();
    this.isAsked = false;
    this.runes.clear();
    this.types = [];
    this.levels = [];
  }

  // --- what the server tells ---

  /** The server's own list of all runes. */
  setRuneList(list: Iterable<Rune>): void {
    this.runes.clear();
    for (const rune of list) this.updateRune(rune);
    this.dispatchEvent(RuneModuleEventType.RuneListUpdate);
  }

  /** A stack of none is gone. */
  updateRune(rune: Rune | undefined): void {
    if (!rune?.uuid) return;
    if (Number(rune.num) > 0) this.runes.set(rune.uuid, rune);
    else this.runes.delete(rune.uuid);
  }

  updateRuneByList(list: Iterable<Rune> | undefined): void;
  updateRuneByList<E extends keyof RuneEvents>(
    list: Iterable<Rune> | undefined,
    event: E,
    ...values: RuneEvents[E]
  ): void;
  updateRuneByList(list: Iterable<Rune> | undefined, event?: keyof RuneEvents, ...values: never[]): void {
    const changed = [...(list ?? [])];
    if (!changed.length) return;
    for (const rune of changed) this.updateRune(rune);
    if (event) this.dispatchEvent(event, ...(values as []));
  }

  /** Adds to a stack what a reward brings, or by a negative number takes from it what was spent. */
  updateRewrdAndCostItem(change: RuneChange | undefined, dispatch = true): void {
    if (!change?.uuid) return;
    const held = this.runes.get(change.uuid);
    const num = Number(held?.num ?? 0) + Number(change.num);
    if (num > 0) this.runes.set(change.uuid, { ...(held ?? (change as Rune)), num } as Rune);
    else this.runes.delete(change.uuid);
    if (dispatch) this.dispatchEvent(RuneModuleEventType.RuneListUpdate);
  }

  /** Asks for the runes unless they are there, or on their way: whoever wants to see them asks again. */
  askOnce(): void {
    if (this.isAsked) return;
    this.isAsked = true;
    this.askForRunes();
  }

  /** After a request without an answer nobody knows whether the server has done it. */
  doubt({ reason }: RequestFailure): void {
    if (reason === 'timeout') this.askForRunes();
    // The next line begins with the stage, which brings the runes along.
    else if (reason === 'closed') this.isAsked = false;
  }

  // --- runes ---

  /** In the order in which they came. */
  get runeList(): Rune[] {
    return [...this.runes.values()];
  }

  getRuneByUuid(uuid: string): Rune | undefined {
    return this.runes.get(uuid);
  }

  /** What a hero wears. The next call fills the same map, so it is to be read at once. */
  getHeroRunes(heroUuid: string): { runeInfo: RuneSlots } {
    this.clearSlots();
    if (heroUuid) {
      for (const rune of this.runes.values()) {
        if (rune.heroUuid === heroUuid) this.slots.set(rune.pos, rune);
      }
    }
    return { runeInfo: this.slots };
  }

  /** The colours that there are, as a list of the caller's own. */
  getAllRuneType(): List<number> {
    return List.from(this.types);
  }

  /** The levels that there are. */
  get runeColorArray(): readonly number[] {
    return this.levels;
  }

  // --- places ---

  isSlotOpen(pos: number): boolean {
    return isRuneSlotOpen(pos, this.stage);
  }

  /** The stage that opens the next place, now or later. */
  get nextSlotStage(): number {
    const { stage } = this;
    const stages = RuneUnlockLO.store.getValues().map(({ condition }) => condition);
    return Math.min(...stages.filter((condition) => condition >= stage));
  }

  /** A rune lies ready for one of the hero's free places. */
  checkOneHeroHaveRuneCanUp(heroUuid: string): boolean {
    const { runeInfo } = this.getHeroRunes(heroUuid);
    return RuneUnlockLO.store
      .getValues()
      .some(
        ({ pos }) => this.isSlotOpen(pos) && !runeInfo.get(pos) && this.checkOneRuneBaseItemHaveRedpoint(pos),
      );
  }

  /** A rune of the place's colour lies ready. */
  checkOneRuneBaseItemHaveRedpoint(pos: number): boolean {
    for (const { heroUuid, code } of this.runes.values()) {
      if (!heroUuid && fitsRuneSlot(Number(code), pos)) return true;
    }
    return false;
  }

  private get stage(): number {
    return HangUpModule.Ins.challengeInfo?.sectionId ?? 0;
  }

  private askForRunes(): void {
    const askAgain = () => {
      this.isAsked = false;
    };
    RuneProxy.Ins.GetRuneInfoRequest([new RequestWaiter(undefined, askAgain)]);
  }

  private clearSlots(): void {
    for (let pos = 1; pos <= SLOTS; pos++) this.slots.set(pos, undefined);
  }
}
