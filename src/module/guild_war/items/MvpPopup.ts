import type { Point } from '#engine/math/geometry';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { warRequests } from '../warRequests';
import type { MvpLine } from './MvpItem';

/** From the button that asks to the middle of the list, towards the middle of the screen. */
const ASIDE = 190;
/** Of a line with its gap, and what the list keeps free at the screen's edge. */
const [LINE, EDGE] = [78, 40];

interface Side {
  readonly round: number;
  readonly guildId: number;
}

/** Who has won three duels for a guild. It tells only what was asked for last. */
export class MvpPopup extends BaseComponent {
  private readonly ui = this.parts({ mvp_gp: ListView, maskPanel: GameButton });
  private asked: Side | undefined;
  private y = 0;

  override onEnable(): void {
    super.onEnable();
    this.hear(GuildWarModule.Ins, GuildWarEventType.MvpInfoUpdate, this.draw);
    this.hear(this.ui.maskPanel, BtnEventType.OnTouchEnd, this.close);
    this.close();
  }

  ask(button: Readonly<Point>, { round, guildId }: Side): void {
    this.asked = { round, guildId };
    const { x, y } = this.node.toLocal(button);
    this.ui.mvp_gp.node.x = x > 0 ? x - ASIDE : x + ASIDE;
    this.y = y + LINE / 2;
    warRequests.mvps(this.asked);
  }

  close(): void {
    this.asked = undefined;
    this.isOpen = false;
  }

  private set isOpen(value: boolean) {
    this.ui.maskPanel.node.active = value;
    this.ui.mvp_gp.node.active = value;
  }

  private draw(round: number, guildId: number, best: readonly BaseInfo_GameDef_S2C[]): void {
    if (this.asked?.round !== round || this.asked.guildId !== guildId) return;
    const players = best.map((player): MvpLine => ({ player }));
    const lines: MvpLine[] = [
      { words: i18n('三胜MVP') },
      ...(players.length ? players : [{ words: i18n('暂无MVP') }]),
    ];
    this.isOpen = true;
    this.ui.mvp_gp.dataProvider = lines;
    // It hangs down from there, but never out of the screen.
    this.ui.mvp_gp.node.y = Math.max(this.y, lines.length * LINE + EDGE - this.node.height / 2);
  }
}
