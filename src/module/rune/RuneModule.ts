import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { GearChange } from '#module/gear/GearStore';
import { gear } from '#module/gear/gear';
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

/** Runes by their places. */
export type RuneSlots = Map<number, Rune | undefined>;

const SLOT_COUNT = 27;

/** All of the player's runes, worn or not. */
@OpensWith(Feature.Rune, RuneProxy)
export class RuneModule extends BaseModule<RuneEvents> {
  static get Ins(): RuneModule {
    return single(RuneModule);
  }

  readonly allPosNum = SLOT_COUNT;
  readonly runes = gear.rune;
  private readonly slots: RuneSlots = new Map();
  private types: number[] = [];
  private levels: number[] = [];
  /** Whether all runes have been requested. */
  private isAsked = false;
  /** Outdated uuids in numbered teams, which have been requested anew. */
  private outdated: ReadonlySet<string> = new Set();

  override onLoad(): void {
    hearRuneServer(this);
    const { RuneListUpdate, RunePutAndDown, RunePutDownEvent } = RuneModuleEventType;
    for (const event of [RuneListUpdate, RunePutAndDown, RunePutDownEvent]) {
      this.hear(this, event, () => {
        HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
        this.checkTeams();
      });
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

  // --- updates from the server ---

  /** Replaces all runes with the server's list. */
  setRuneList(list: Iterable<Rune>): void {
    this.runes.replace(list);
    this.dispatchEvent(RuneModuleEventType.RuneListUpdate);
  }

  /** Stores a stack, or removes it if its `num` is 0. */
  updateRune(rune: Rune | undefined): void {
    if (rune?.uuid) this.runes.put(rune);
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

  /** Adds a reward to its stack; a cost has a negative `num`. */
  updateRewrdAndCostItem(change: GearChange<Rune> | undefined, dispatch = true): void {
    if (!change?.uuid) return;
    this.updateRune(this.runes.after(change));
    if (dispatch) this.dispatchEvent(RuneModuleEventType.RuneListUpdate);
  }

  // --- runes ---

  /** All runes, in the order in which the player got them. */
  get runeList(): Rune[] {
    return this.runes.list;
  }

  getRuneByUuid(uuid: string): Rune | undefined {
    return this.runes.find(uuid);
  }

  /** Runes that a hero wears, by place. Read the map at once: the next call refills it. */
  getHeroRunes(heroUuid: string): { runeInfo: RuneSlots } {
    this.clearSlots();
    for (const rune of this.runes.wornBy(heroUuid)) this.slots.set(rune.pos, rune);
    return { runeInfo: this.slots };
  }

  /** All colours of runes, in a new list that the caller may change. */
  getAllRuneType(): List<number> {
    return List.from(this.types);
  }

  /** All levels of runes. */
  get runeColorArray(): readonly number[] {
    return this.levels;
  }

  // --- places ---

  isSlotOpen(pos: number): boolean {
    return isRuneSlotOpen(pos, HangUpModule.Ins.section);
  }

  /** Stage that opens the next place. */
  get nextSlotStage(): number {
    const { section } = HangUpModule.Ins;
    const stages = RuneUnlockLO.store.getValues().map(({ condition }) => condition);
    return Math.min(...stages.filter((condition) => condition >= section));
  }

  /** Whether an unworn rune fits one of the hero's free places. */
  checkOneHeroHaveRuneCanUp(heroUuid: string): boolean {
    const { runeInfo } = this.getHeroRunes(heroUuid);
    return RuneUnlockLO.store
      .getValues()
      .some(
        ({ pos }) => this.isSlotOpen(pos) && !runeInfo.get(pos) && this.checkOneRuneBaseItemHaveRedpoint(pos),
      );
  }

  /** Whether there is an unworn rune of the place's colour. */
  checkOneRuneBaseItemHaveRedpoint(pos: number): boolean {
    return this.runes.free.some(({ code }) => fitsRuneSlot(code, pos));
  }

  /**
   * Loads the numbered teams anew if they use a rune by an outdated uuid: that changes when a hero puts the rune on or
   * takes it off, and when a free one has been spent while a hero wears another one of its kind.
   */
  private checkTeams(): void {
    const teams = BattleFormationModule.Ins;
    const outdated = teams.runesByTeam.flat().filter((uuid) => !this.runes.find(uuid));
    if (outdated.some((uuid) => !this.outdated.has(uuid))) teams.renew();
    this.outdated = new Set(outdated);
  }

  private askOnce(): void {
    if (this.isAsked) return;
    this.isAsked = true;
    RuneProxy.Ins.GetRuneInfoRequest([]);
  }

  private clearSlots(): void {
    for (let pos = 1; pos <= SLOT_COUNT; pos++) this.slots.set(pos, undefined);
  }
}
