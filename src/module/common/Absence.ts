import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { AppEvent, app } from '#engine/host/App';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NetRecontentView } from '#module/net/views';
import { clock } from '#runtime/Clock';
import { Hearing } from '#runtime/Hearing';

/** Seconds in the background after which the connection is closed. */
const CLOSE_DELAY = 60;
/** Milliseconds in the background after which the server demands a new login. */
const LOGIN_LIFETIME = 290_000;

/** Closes the connection while the game is in the background, and restores it afterwards. */
export class Absence {
  /** Wall time at which the game went to the background; 0 while it is in front. */
  private hiddenAt = 0;
  private readonly hearing = new Hearing(this);

  watch(): void {
    this.hiddenAt = 0;
    this.hearing.hear(app, AppEvent.Hide, this.onLeave);
    this.hearing.hear(app, AppEvent.Show, this.onReturn);
  }

  stop(): void {
    this.hiddenAt = 0;
    SocketMgr.Ins.blockConnect = false;
    this.hearing.end();
  }

  private onLeave(): void {
    SocketMgr.Ins.blockConnect = true;
    this.hiddenAt = clock.now();
    this.hearing.timers.after(CLOSE_DELAY, this.disconnect, clock);
  }

  private disconnect(): void {
    GameMgr.Ins.stopPingSche();
    SocketMgr.Ins.close();
  }

  private onReturn(): void {
    SocketMgr.Ins.blockConnect = false;
    this.hearing.timers.stop(this.disconnect);
    const { hiddenAt } = this;
    this.hiddenAt = 0;
    if (!hiddenAt) return;
    if (clock.now() - hiddenAt > LOGIN_LIFETIME) {
      // The new login calls `watch` again.
      this.stop();
      AgentMgr.Ins.manualClose();
      UIMgr.Ins.open(NetRecontentView, UILayerType.Post, { manualConnect: true });
    } else if (!SocketMgr.Ins.isConnecting()) this.reconnect();
  }

  /** Opens the reconnect view, which also fetches missed changes. It stays invisible if it succeeds quickly. */
  private reconnect(): void {
    // A view that is already reconnecting waits for this connection, which was blocked in the background.
    if (UIMgr.Ins.isOpen(NetRecontentView)) AgentMgr.Ins.connectGameServer();
    else UIMgr.Ins.open(NetRecontentView, UILayerType.Post);
  }
}
