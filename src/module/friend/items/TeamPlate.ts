import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { leaderOf, lifeOf } from '../canTeam';

/** Shows the leader, strength and life of a team. */
export class TeamPlate extends BaseComponent {
  private readonly ui = this.parts({
    leaderIcon: GameSprite,
    leaderName: Label,
    teamFightCap: Label,
    gp_life: Node,
    teamLife: Label,
  });

  /** `instead`: shown if the team has no leader. */
  show(
    heroes: readonly Hero_GameDef_S2C[],
    fightCap: number | string,
    instead?: { readonly icon: string; readonly name: string },
  ): void {
    const { ui } = this;
    const leader = leaderOf(heroes) ?? instead;
    const life = lifeOf(heroes);
    ui.leaderIcon.source = leader?.icon ?? '';
    ui.leaderName.string = leader?.name ?? '';
    ui.teamFightCap.string = i18n('战力：${0}', fightCap);
    ui.gp_life.active = life > 0;
    ui.teamLife.string = i18n('${0}血量', NumberFormatUtils.formatNumStyle1(life));
  }
}
