import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { Draggable } from '../touch/Draggable';
import {
  type FormationHero,
  HeroFormationViewHeroFormationItemComponent as Slot,
} from './HeroFormationViewHeroFormationItemComponent';
import { HeroPutDownType, HeroPutOnType, type PutDown, type PutOn } from './putOnAndDown';

/** Place of each hero in the team, from 1, by uuid. */
export type Places = Readonly<Record<string, number>>;

export interface FormationState {
  readonly formation: Places;
}

/** A hero who is to join the team, at the given place or at any free one. */
export interface Wish {
  readonly uuid: string;
  readonly pos?: number;
  /** Uuid of the hero at `pos`, whom the new one replaces. */
  readonly replaced?: string;
}

/** The wish without its place, if another hero has got there since the player chose it. */
export function currentWish(wish: Wish, places: Places): Wish {
  const { uuid, pos, replaced } = wish;
  const isTaken = Object.keys(places).some((other) => places[other] === pos && other !== replaced);
  return isTaken ? { uuid } : wish;
}

/** Finds the player's heroes by uuid. Set by the hero feature. */
export const ownHeroes = { find: (_uuid: string): Partial<FormationHero> | undefined => undefined };

export interface FormationData {
  uuid2PosMap: Places;
  /** By default the player's own heroes. */
  getHeroInfoFunc?: (uuid: string) => Partial<FormationHero> | undefined;
  onHeroPutOn?: (uuid: string, extra: PutOn & { pos: number }) => void;
  onHeroPutDown?: (uuid: string, confirmation: PutDown) => void;
  /** The heroes of two places were swapped; the second place may have been free. */
  onHeroSwap?: (first: number, second: number) => void;
  tryHeroPutDown?: (uuid: string) => void;
  tryHeroPutOn?: (wish: Wish) => void;
}

/**
 * The five places of a team. A tap takes a hero out, dragging moves it to another place or off the field. A tap on a free
 * place chooses it for the next hero who joins. Without `useLocalData` the screen is asked before a hero joins or leaves,
 * and has to confirm it.
 */
export class HeroFormationChangePosItemComp extends BaseComponent {
  static settings: readonly string[] = ['useLocalData', 'blockTouch'];

  /** Whether heroes join and leave without asking the screen. */
  useLocalData = true;
  /** Whether the team is only shown and can't be changed. */
  blockTouch = false;
  private readonly ui = this.parts({
    pos1: Slot,
    pos2: Slot,
    pos3: Slot,
    pos4: Slot,
    pos5: Slot,
    target1: Node,
    target2: Node,
    target3: Node,
    target4: Node,
    target5: Node,
    carried: Slot,
  });
  private info: FormationData = { uuid2PosMap: {} };
  private places = new Map<string, number>();
  /** Heroes who are to join, by their uuids, until it is confirmed. */
  private readonly wishes = new Map<string, Wish>();
  /** Uuid of the hero who is being dragged. */
  private lifted: string | undefined;
  /** The free place that the player has tapped, until a hero gets there; 0: none. */
  private chosenPlace = 0;

  override onLoad(): void {
    super.onLoad();
    this.ui.carried.node.active = false;
    this.ui.carried.node.touchless = true;
    this.slots.forEach(({ node }, i) => {
      const drag = Draggable.of(node);
      drag.onLift = (touch) => {
        const uuid = this.uuidAt(i + 1);
        return !this.blockTouch && uuid !== undefined && this.lift(uuid, touch);
      };
      drag.onMove = (touch) => this.carry(touch);
      drag.onDrop = (touch) => this.drop(touch);
      this.hear(node, TouchType.TOUCH_END, () => {
        if (this.blockTouch || drag.isDragging) return;
        const place = i + 1;
        const uuid = this.uuidAt(place);
        if (uuid) this.operateHero({ hero: { uuid } });
        else if (this.useLocalData || this.info.tryHeroPutOn) this.choosePlace(place);
      });
    });
  }

  setData(data: FormationData): void {
    this.info = data;
    this.wishes.clear();
    this.drop();
    this.choosePlace(0);
    this.updateUuid2BattlePosMap(data.uuid2PosMap);
  }

  /** Turns the figures round, as on the enemy's side. */
  setModelFlipX(on: boolean): void {
    for (const slot of [...this.slots, this.ui.carried]) slot.flipX = on;
    this.updateModels();
  }

  getCurFormationState(): FormationState {
    return { formation: Object.fromEntries(this.places) };
  }

  getCurPosByUuid(uuid: string): number | undefined {
    return this.places.get(uuid);
  }

  updateUuid2BattlePosMap(places: Places): void {
    this.places = new Map(Object.entries(places));
    this.updateModels();
  }

  updateModels(): void {
    if (this.uuidAt(this.chosenPlace)) this.choosePlace(0);
    this.slots.forEach((slot, i) => {
      const uuid = this.uuidAt(i + 1);
      slot.setData({
        hero: uuid === undefined ? undefined : this.heroOf(uuid),
        isFixed: this.blockTouch,
      });
      if (uuid !== undefined && uuid === this.lifted) slot.hideModel();
    });
  }

  /** Lets a hero join the team, or leave it if already there. */
  operateHero({ hero: { uuid } }: { readonly hero: { readonly uuid: string } }): void {
    if (!this.places.has(uuid)) this.ask(uuid, this.chosenPlace);
    else if (this.useLocalData) this.confirmPutDown({ uuid, type: HeroPutDownType.Normal });
    else this.info.tryHeroPutDown?.(uuid);
  }

  confirmPutDown(confirmation: PutDown): void {
    const { uuid, replaceHeroUuid } = confirmation;
    const pos = this.places.get(uuid);
    if (pos === undefined) return;
    this.places.delete(uuid);
    if (replaceHeroUuid) {
      // A replacement who is in the team already swaps places with the hero.
      const other = this.places.get(replaceHeroUuid);
      if (other) this.places.set(uuid, other);
      this.places.set(replaceHeroUuid, pos);
    }
    this.updateModels();
    this.info.onHeroPutDown?.(uuid, confirmation);
  }

  confirmPutOn(confirmation: PutOn): void {
    const { uuid } = confirmation;
    const wish = this.wishes.get(uuid) ?? { uuid };
    this.wishes.delete(uuid);
    const { pos = this.freePlace } = currentWish(wish, Object.fromEntries(this.places));
    if (!pos) {
      // Heroes who were tapped before this one have taken the last places.
      PopMgr.Ins.show(i18n('上阵位置已满'));
      return;
    }
    const before = this.uuidAt(pos);
    if (before) this.places.delete(before);
    this.places.set(uuid, pos);
    this.updateModels();
    this.info.onHeroPutOn?.(uuid, { ...confirmation, pos });
  }

  // --- dragging, also from a list ---

  lift(uuid: string, touch: EventTouch): boolean {
    const hero = this.heroOf(uuid);
    if (!hero || this.lifted !== undefined) return false;
    const { carried } = this.ui;
    this.lifted = uuid;
    carried.node.active = true;
    carried.setData({ hero });
    this.updateModels();
    this.carry(touch);
    return true;
  }

  carry({ location }: EventTouch): void {
    const { node } = this.ui.carried;
    const { x, y } = (node.parent ?? this.node).toLocal(location);
    node.setPosition(x, y);
    this.highlight(this.placeUnder(location));
  }

  /** Ends the drag. Without a touch the hero returns to where it was. */
  drop(touch?: EventTouch): void {
    const { lifted: uuid } = this;
    if (uuid === undefined) return;
    this.lifted = undefined;
    this.ui.carried.node.active = false;
    this.choosePlace(0);
    this.updateModels();
    if (!touch) return;
    const from = this.places.get(uuid);
    const to = this.placeUnder(touch.location);
    if (!from) {
      if (to) this.ask(uuid, to);
    } else if (!to) this.operateHero({ hero: { uuid } });
    else if (to !== from) this.exchange(from, to);
  }

  private choosePlace(place: number): void {
    this.chosenPlace = place;
    this.highlight(place);
  }

  /** Highlights one place; 0: none. */
  private highlight(place: number): void {
    this.targets.forEach((target, i) => {
      target.active = i + 1 === place;
    });
  }

  private exchange(from: number, to: number): void {
    const [moved, other] = [this.uuidAt(from), this.uuidAt(to)];
    if (moved) this.places.set(moved, to);
    if (other) this.places.set(other, from);
    this.updateModels();
    this.info.onHeroSwap?.(from, to);
  }

  /** `pos`: the place that the player has chosen; 0: any free one. */
  private ask(uuid: string, pos: number): void {
    if (!pos && !this.freePlace) {
      PopMgr.Ins.show(i18n('上阵位置已满'));
      return;
    }
    const wish = pos ? { uuid, pos, replaced: this.uuidAt(pos) } : { uuid };
    this.wishes.set(uuid, wish);
    if (this.useLocalData) this.confirmPutOn({ uuid, type: HeroPutOnType.Normal });
    else this.info.tryHeroPutOn?.(wish);
  }

  /** Subclasses for larger teams add further places. */
  protected get slots(): Slot[] {
    const { pos1, pos2, pos3, pos4, pos5 } = this.ui;
    return [pos1, pos2, pos3, pos4, pos5];
  }

  protected get targets(): Node[] {
    const { target1, target2, target3, target4, target5 } = this.ui;
    return [target1, target2, target3, target4, target5];
  }

  private get freePlace(): number | undefined {
    return this.slots.map((_, i) => i + 1).find((pos) => !this.uuidAt(pos));
  }

  private uuidAt(wanted: number): string | undefined {
    for (const [uuid, pos] of this.places) if (pos === wanted) return uuid;
    return undefined;
  }

  /** The team's place at a point of the screen; 0: none. */
  private placeUnder(location: EventTouch['location']): number {
    return this.slots.findIndex(({ node }) => node.holds(location)) + 1;
  }

  private heroOf(uuid: string): FormationHero | undefined {
    const hero = (this.info.getHeroInfoFunc ?? ownHeroes.find)(uuid);
    if (!hero?.code) return undefined;
    const { code, level = 0, sectionLevel = 0, dermaCode = 0, transformLevel } = hero;
    return { code, level, sectionLevel, dermaCode, transformLevel };
  }
}
