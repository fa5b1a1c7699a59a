import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { Draggable } from '#component/touch/Draggable';
import type { EventTouch } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { BaseComponent } from '#extension/components/BaseComponent';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { summonerRequests } from '../summonerRequests';

const RETURN_TIME = 0.12;

/** The summoner's battle skills in the order in which they are cast. Dragging one onto another exchanges them. */
export class SummonerSkillSet extends BaseComponent {
  private readonly ui = this.parts({
    battleSkill1: SkillItemComponent,
    battleSkill2: SkillItemComponent,
    battleSkill3: SkillItemComponent,
    battleSkill4: SkillItemComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerBattleSkillUpdate, this.draw);
    for (const cell of this.cells) {
      const { node } = cell;
      let startX = 0;
      Object.assign(Draggable.of(node), {
        onLift: () => {
          startX = node.x;
          node.zIndex = 1;
          // The end of a drag must not open the skill's details.
          cell.blockTouch = true;
        },
        onMove: ({ location }: EventTouch) => {
          node.x = this.node.toLocal(location).x;
        },
        onDrop: (touch?: EventTouch) => {
          if (!touch) node.x = startX;
          this.onDrop(cell, startX);
        },
      });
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
      if (code) cell.data = { code, showSkillType: false };
      else cell.reset();
    }
  }

  private onDrop(dropped: SkillItemComponent, startX: number): void {
    const { cells } = this;
    const { node } = dropped;
    this.scheduleOnce(() => {
      dropped.blockTouch = false;
    });
    node.zIndex = 0;
    const from = cells.indexOf(dropped) + 1;
    const placeOf = (cell: SkillItemComponent) => (cell === dropped ? startX : cell.node.x);
    const distances = cells.map((cell) => Math.abs(placeOf(cell) - node.x));
    const to = distances.indexOf(Math.min(...distances)) + 1;
    tween(node).to(RETURN_TIME, { x: startX }).start();
    if (to !== from) summonerRequests.exchangeSkills(from, to);
  }
}
