import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import type { BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { BattleUtils } from '../../utils/BattleUtils';

/** The nodes of one side. Their names end in the side's number. */
interface Side {
  readonly head: GameSprite | undefined;
  readonly name: Label | undefined;
  readonly power: Label | undefined;
  readonly life: Node | undefined;
  readonly anger: Node | undefined;
}

/** Shows the name, strength, life and anger of both teams. */
export class BattleTeamInfoBoard extends BattleBaseWidget {
  static settings: readonly string[] = ['barWidth'];

  barWidth = 200;
  private readonly sides = new Map<BattleCampPosType, Side>();

  override onLoad(): void {
    for (const side of [BattleCampPosType.Left, BattleCampPosType.Right]) {
      const part = (name: string) => this.node.find(`${name}_${side}`);
      this.sides.set(side, {
        head: part('head')?.getComponent(GameSprite),
        name: part('name')?.getComponent(Label),
        power: part('power')?.getComponent(Label),
        life: part('life'),
        anger: part('anger'),
      });
    }
  }

  override onTeamInfoChanged(teams: readonly BattleTeamData[]): void {
    for (const team of teams) {
      const side = this.sides.get(team.posType);
      if (!side) continue;
      if (side.head) side.head.source = team.avatar;
      if (side.name) side.name.string = team.name;
      if (side.power) side.power.string = team.fightCap ? BattleUtils.dealNumDisplay(team.fightCap) : '';
      if (side.life) side.life.width = this.widthFor(team.sumHp, team.sumMaxHp);
      if (side.anger) side.anger.width = this.widthFor(team.sumAnger, team.sumMaxAnger);
    }
  }

  private widthFor(value: number, whole: number): number {
    return whole > 0 ? Math.min(1, Math.max(0, value / whole)) * this.barWidth : 0;
  }
}
