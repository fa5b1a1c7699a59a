import { GameButton } from '#extension/game/GameButton';
import { RequestGate } from '#extension/socket/RequestGate';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { guildRequests } from '../guildRequests';
import { GuildBasePanel } from './GuildBasePanel';

const gate = new RequestGate();

/** Asks whether the player really wants to leave his guild. */
export class GuildLeaveView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildLeaveView';
  private readonly ui = this.parts({ cancelBtn: GameButton, confirmBtn: GameButton });

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, () =>
      gate.ask(
        (args) => guildRequests.operate(GuildOperationType.Quit, undefined, false, args),
        (failure) => failure || this.close(),
      ),
    );
  }
}
