import type { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { Draggable } from '#component/touch/Draggable';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroBagViewItem } from '#module/hero/items/HeroBagViewItem';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

export interface FormationCandidate {
  /** The hero's uuid, for lists in which the hero moves when joining the team. */
  readonly alterOptiId?: string;
  /** The hero's record, or at least its uuid and code. */
  readonly hero: Pick<Hero_GameDef_S2C, 'uuid' | 'code'> & Partial<Hero_GameDef_S2C>;
  onSelect(entry: FormationCandidate): void;
  onLongClick?: (uuid: string) => void;
  needLongClickTips?: (uuid: string) => boolean;
  /** The hero's place in the team, if it has one. */
  readonly formationPos?: number;
  readonly teamId?: number;
  /** The places to which the hero can be dragged. */
  readonly field?: HeroFormationChangePosItemComp;
}

/** Seconds until a resting finger starts to drag a hero, or opens the hero's details. Shorter presses are taps. */
const HOLD_TIME = 0.4;

/** A hero in the formation editor's list. A tap adds or removes it, dragging moves it to a place. */
export class HeroFormationViewHeroItemComponent extends BaseItemRender<FormationCandidate> {
  private drag!: Draggable;
  private hasShownDetails = false;

  override onLoad(): void {
    super.onLoad();
    this.hear(this.node, TouchType.TOUCH_START, () => {
      this.hasShownDetails = false;
    });
    this.drag = Draggable.of(this.node);
    this.drag.rest = HOLD_TIME;
    this.drag.onLift = (touch) => this.lift(touch);
    this.drag.onMove = (touch) => this.data.field?.carry(touch);
    this.drag.onDrop = (touch) => this.data.field?.drop(touch);
  }

  override dataChanged(): void {
    const { hero, formationPos: pos = 0 } = this.data;
    const known = hero.level ? hero : HeroModule.Ins.getHero(hero.uuid);
    const heroInfo = Object.assign(new Hero_GameDef_S2C(), known ?? hero, { pos });
    const card = this.getComponent(HeroBagViewItem);
    if (card) card.data = { heroInfo, onClick: () => this.handleTap() };
  }

  private handleTap(): void {
    if (!this.drag.isDragging && !this.hasShownDetails) this.data.onSelect(this.data);
  }

  /** Starts to drag a hero. Members of the team can only be dragged on the field; here their details open. */
  private lift(touch: EventTouch): boolean {
    const { hero, field, formationPos, needLongClickTips, onLongClick } = this.data;
    if (!formationPos) return field?.lift(hero.uuid, touch) ?? false;
    this.hasShownDetails = needLongClickTips?.(hero.uuid) ?? false;
    if (this.hasShownDetails) onLongClick?.(hero.uuid);
    return false;
  }
}
