import type { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { Draggable } from '#component/touch/Draggable';
import type { EventTouch } from '#engine/input/EventTouch';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroBagViewItem } from '#module/hero/items/HeroBagViewItem';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

export interface FormationCandidate {
  /** His record, or at least who he is. */
  readonly hero: Pick<Hero_GameDef_S2C, 'uuid' | 'code'> & Partial<Hero_GameDef_S2C>;
  onSelect(entry: FormationCandidate): void;
  onLongClick?: (uuid: string) => void;
  needLongClickTips?: (uuid: string) => boolean;
  /** Where he stands in the team. */
  readonly formationPos?: number;
  readonly teamId?: number;
  /** A finger takes him there. */
  readonly field?: HeroFormationChangePosItemComp;
}

/** Seconds after which a resting finger takes a hero along, or asks about him. */
const REST = 0.25;

/** Somebody for the team: a tap sends him in or out, a finger carries him to his place. */
export class HeroFormationViewHeroItemComponent extends BaseItemRender<FormationCandidate> {
  private drag!: Draggable;

  override onLoad(): void {
    super.onLoad();
    this.drag = Draggable.of(this.node);
    this.drag.rest = REST;
    this.drag.onLift = (touch) => this.lift(touch);
    this.drag.onMove = (touch) => this.data.field?.carry(touch);
    this.drag.onDrop = (touch) => this.data.field?.drop(touch);
  }

  override dataChanged(): void {
    const { hero, formationPos: pos = 0 } = this.data;
    const known = hero.level ? hero : HeroModule.Ins.getHero(hero.uuid);
    const heroInfo = Object.assign(new Hero_GameDef_S2C(), known ?? hero, { pos });
    const card = this.getComponent(HeroBagViewItem);
    if (card) card.data = { heroInfo, onClick: () => this.onTap() };
  }

  private onTap(): void {
    if (!this.drag.isDragging) this.data.onSelect(this.data);
  }

  /** Whoever has a place is dragged on the field. */
  private lift(touch: EventTouch): boolean {
    const { hero, field, formationPos, needLongClickTips, onLongClick } = this.data;
    if (!formationPos) return field?.lift(hero.uuid, touch) ?? false;
    if (needLongClickTips?.(hero.uuid)) onLongClick?.(hero.uuid);
    return false;
  }
}
