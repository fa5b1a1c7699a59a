import { GameButton } from '#extension/game/GameButton';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { guildRequests } from '../guildRequests';
import { GuildBasePanel } from './GuildBasePanel';

/** Asks whether the player really wants to leave the guild. */
export class GuildLeaveView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildLeaveView';
  private readonly ui = this.parts({ cancelBtn: GameButton, confirmBtn: GameButton });

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, () =>
      guildRequests.operate(GuildOperationType.Quit, undefined, (failure) => failure || this.close()),
    );
  }
}
