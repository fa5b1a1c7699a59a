import type { Battlefield } from '../battlefield/Battlefield';
import { ExpressionField } from '../GuildWarBattleExpression/ExpressionField';
import { GuildWarMain2View } from './GuildWarMain2View';

/** The main screen with another kind of field. The game doesn't open it; developers can, by its name. */
export class GuildWarMainView extends GuildWarMain2View {
  override skinName = 'guild_war/prefabs/view/guild_war_main_view';
  protected override readonly battlefield: Battlefield = new ExpressionField(() => this.checkResult());
}
