import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { BaseComponent } from '#extension/components/BaseComponent';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { summonerRequests } from '../summonerRequests';

/** A finger that has moved less only taps. */
const TAP = 16;
const RETURN_TIME = 0.12;

/** The summoner's battle skills in the order in which he casts them. Dragging one onto another exchanges them. */
export class SummonerSkillSet extends BaseComponent {
  private readonly ui = this.parts({
    battleSkill1: SkillItemComponent,
    battleSkill2: SkillItemComponent,
    battleSkill3: SkillItemComponent,
    battleSkill4: SkillItemComponent,
  });
  /** Where the lifted one belongs. */
  private home: number | undefined;

  override onEnable(): void {
    super.onEnable();
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerBattleSkillUpdate, this.draw);
    for (const cell of this.cells) {
      const { node } = cell;
      this.hear(node, TouchType.TOUCH_MOVE, (touch) => this.onDrag(cell, touch));
      this.hear(node, TouchType.TOUCH_END, () => this.onDrop(cell));
      this.hear(node, TouchType.TOUCH_CANCEL, () => this.onDrop(cell));
    }
    this.draw();
  }

  private get cells(): SkillItemComponent[] {
    const { battleSkill1, battleSkill2, battleSkill3, battleSkill4 } = this.ui;
    return [battleSkill1, battleSkill2, battleSkill3, battleSkill4];
  }

  private draw(): void {
    for (const [i, cell] of this.cells.entries()) {
      const code = SummonerModule.Ins.battleSkillMap.get(i + 1);
      if (code) cell.data = { code, unlock: true };
      else cell.reset();
    }
  }

  private onDrag(cell: SkillItemComponent, { location, startLocation }: EventTouch): void {
    const { node } = cell;
    const moved = Math.hypot(location.x - startLocation.x, location.y - startLocation.y);
    if (this.home === undefined) {
      if (moved <= TAP) return;
      this.home = node.x;
      node.zIndex = 1;
      // A drag is no question about the skill.
      cell.blockTouch = true;
    }
    node.x = this.node.toLocal(location).x;
  }

  private onDrop(dropped: SkillItemComponent): void {
    const { home, cells } = this;
    if (home === undefined) return;
    const { node } = dropped;
    this.scheduleOnce(() => {
      dropped.blockTouch = false;
    });
    this.home = undefined;
    node.zIndex = 0;
    const from = cells.indexOf(dropped) + 1;
    const placeOf = (cell: SkillItemComponent) => (cell === dropped ? home : cell.node.x);
    const ways = cells.map((cell) => Math.abs(placeOf(cell) - node.x));
    const to = ways.indexOf(Math.min(...ways)) + 1;
    tween(node).to(RETURN_TIME, { x: home }).start();
    if (to !== from) summonerRequests.exchangeSkills(from, to);
  }
}
