import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleFormationModule, BattleFormationModuleEventType } from '../BattleFormationModule';
import { BattleFormationUtil } from '../BattleFormationUtil';
import { HeroFormationView } from '../views';

/** Shows before a fight which team will fight. A tap opens the editor, where the player can change or replace it. */
export class BattleFormationComponent extends BaseComponent {
  private readonly ui = this.parts({ chosenTeam: Node, chosenTeamName: Label });
  private feature = 0;

  /** The feature whose team is shown. */
  get moduleId(): number {
    return this.feature;
  }
  set moduleId(feature: number) {
    this.feature = feature;
    this.draw();
  }

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.choose);
    this.hear(BattleFormationModule.Ins, BattleFormationModuleEventType.ModuleTeamInfoUpdate, this.draw);
    this.draw();
  }

  /** The team's name is hidden while the player has only the main team. */
  private draw(): void {
    const { chosenTeam, chosenTeamName } = this.ui;
    if (!chosenTeam) return;
    chosenTeam.active = BattleFormationUtil.isTeamUnlock(1);
    chosenTeamName.string = BattleFormationUtil.getTeamName(
      BattleFormationModule.Ins.getTeamId(this.feature),
    );
  }

  private choose(): void {
    UIMgr.Ins.open(HeroFormationView, UILayerType.View, { moduleId: this.feature });
  }
}
