import { Draggable } from '#component/touch/Draggable';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { BaseComponent } from '#extension/components/BaseComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { MineClearanceModule } from '../MineClearanceModule';
import { riseView } from '../views';
import { GameHeroItemComp } from './GameHeroItemComp';

/** Lets the player drag a hero of the maze to another slot, and revive a fallen one with a tap. */
export class GameHeroItemChangePosComp extends BaseComponent {
  static settings: readonly string[] = ['slot'];
  static requires = () => GameHeroItemComp;

  /** Number of the slot, from 1. */
  slot = 0;
  private home = { x: 0, y: 0 };

  override onLoad(): void {
    super.onLoad();
    const drag = Draggable.of(this.node);
    drag.onLift = () => this.lift();
    drag.onMove = ({ location }) => {
      const place = this.node.parent?.toLocal(location);
      if (place) this.node.setPosition(place.x, place.y);
    };
    drag.onDrop = (touch) => this.drop(touch);
    this.hear(this.node, TouchType.TOUCH_END, () => {
      const { hero } = this.cell.data;
      if (!hero || hero.isAlive || drag.isDragging || !MineClearanceModule.Ins.isUnderWay) return;
      // The next layer revives everybody for free.
      if (MineClearanceModule.Ins.hasDoor) PopMgr.Ins.show(i18n('到下一层时，大家都会自己站起来'));
      else UIMgr.Ins.open(riseView, UILayerType.View, { slot: this.slot });
    });
  }

  private get cell(): GameHeroItemComp {
    return this.getComponent(GameHeroItemComp) as GameHeroItemComp;
  }

  private lift(): boolean {
    if (!this.cell.data.hero || !MineClearanceModule.Ins.isUnderWay) return false;
    const { x, y } = this.node;
    this.home = { x, y };
    this.node.zIndex = 1;
    return true;
  }

  /** Shows the new order at once, before the server confirms it. */
  private drop(touch?: EventTouch): void {
    this.node.setPosition(this.home.x, this.home.y);
    this.node.zIndex = 0;
    const others = this.node.parent?.children ?? [];
    const under = touch && others.find((node) => node !== this.node && node.holds(touch.location));
    const other = under?.getComponent(GameHeroItemChangePosComp);
    if (!other) return;
    [this.cell.data, other.cell.data] = [other.cell.data, this.cell.data];
    MineClearanceModule.Ins.swapHeroes(this.slot, other.slot);
  }
}
