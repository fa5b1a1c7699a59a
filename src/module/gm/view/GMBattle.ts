import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { GMModule } from '../GMModule';
import { GMCommand } from './GMCommand';

/** Parses hero codes that are separated by commas or spaces. */
const team = ({ string }: EditBox) =>
  string
    .split(/[,，\s]+/)
    .filter(Boolean)
    .map((code) => ({ code: Number(code) || 0 }));

/** Lets any two teams fight, and shows the commands for battles. */
export class GMBattle extends GMCommand {
  override skinName = 'gm/prefabs/gm_battle';
  private readonly ui = this.parts({
    ed_team1: EditBox,
    ed_team2: EditBox,
    ed_player1: EditBox,
    ed_player2: EditBox,
    btn_battle: GameButton,
  });

  override addEvents(): void {
    this.onTap(this.ui.btn_battle, this.fight);
  }

  private fight(): void {
    const { ed_team1, ed_team2, ed_player1, ed_player2 } = this.ui;
    const fields = {
      attacks: team(ed_team1),
      defence: team(ed_team2),
      attackId: Number(ed_player1.string) || 0,
      defenceId: Number(ed_player2.string) || 0,
    };
    GMModule.Ins.oper('BattleTest', JSON.stringify(fields));
  }
}
