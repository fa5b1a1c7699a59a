import type { Point } from '#engine/math/geometry';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { warRequests } from '../warRequests';
import type { MvpLine } from './MvpItem';

/** Distance from the tapped button to the list's centre, towards the middle of the screen. */
const LIST_OFFSET = 190;
/** Height of a line with its gap, and the list's margin at the screen's edge. */
const [LINE_HEIGHT, SCREEN_MARGIN] = [78, 40];

interface Side {
  readonly round: number;
  readonly guildId: number;
}

/** Lists the players who have won three duels for a guild. Only the reply to the latest request is shown. */
export class MvpPopup extends BaseComponent {
  private readonly ui = this.parts({ mvp_gp: ListView, maskPanel: GameButton });
  private requested: Side | undefined;
  private y = 0;

  override onEnable(): void {
    super.onEnable();
    this.hear(GuildWarModule.Ins, GuildWarEventType.MvpInfoUpdate, this.draw);
    this.onTap(this.ui.maskPanel, this.close);
    this.close();
  }

  ask(button: Readonly<Point>, { round, guildId }: Side): void {
    this.requested = { round, guildId };
    const { x, y } = this.node.toLocal(button);
    this.ui.mvp_gp.node.x = x > 0 ? x - LIST_OFFSET : x + LIST_OFFSET;
    this.y = y + LINE_HEIGHT / 2;
    warRequests.mvps(this.requested);
  }

  close(): void {
    this.requested = undefined;
    this.isOpen = false;
  }

  private set isOpen(value: boolean) {
    this.ui.maskPanel.node.active = value;
    this.ui.mvp_gp.node.active = value;
  }

  private draw(round: number, guildId: number, best: readonly BaseInfo_GameDef_S2C[]): void {
    if (this.requested?.round !== round || this.requested.guildId !== guildId) return;
    const players = best.map((player): MvpLine => ({ player }));
    const lines: MvpLine[] = [
      { words: i18n('三胜MVP') },
      ...(players.length ? players : [{ words: i18n('暂无MVP') }]),
    ];
    this.isOpen = true;
    this.ui.mvp_gp.setData(lines);
    // The list hangs down from the button, but stays on the screen.
    this.ui.mvp_gp.node.y = Math.max(
      this.y,
      lines.length * LINE_HEIGHT + SCREEN_MARGIN - this.node.height / 2,
    );
  }
}
