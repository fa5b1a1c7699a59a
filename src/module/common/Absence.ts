import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { AppEvent, app } from '#engine/host/App';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NetRecontentView } from '#module/net/views';
import { clock } from '#runtime/Clock';
import { Hearing } from '#runtime/Hearing';

/** The line closes after so many milliseconds in the background. */
const KEEP_LINE = 60_000;
/** After so many the server wants a new login. */
const KEEP_LOGIN = 290_000;

/** What becomes of the connection while the player is in another app. */
export class Absence {
  /** Wall time at which the player left; 0: here, or dealt with. */
  private since = 0;
  private closing = 0;
  private readonly hearing = new Hearing(this);

  watch(): void {
    this.since = 0;
    this.hearing.hear(app, AppEvent.Hide, this.onLeave);
    this.hearing.hear(app, AppEvent.Show, this.onReturn);
  }

  stop(): void {
    this.since = 0;
    clock.cancel(this.closing);
    SocketMgr.Ins.blockConnect = false;
    this.hearing.end();
  }

  private onLeave(): void {
    SocketMgr.Ins.blockConnect = true;
    this.since = clock.now();
    clock.cancel(this.closing);
    this.closing = clock.after(KEEP_LINE, () => {
      GameMgr.Ins.stopPingSche();
      SocketMgr.Ins.close();
    });
  }

  private onReturn(): void {
    SocketMgr.Ins.blockConnect = false;
    clock.cancel(this.closing);
    const { since } = this;
    this.since = 0;
    if (!since) return;
    if (clock.now() - since > KEEP_LOGIN) {
      // The way back leads through the login, which begins to watch anew.
      this.stop();
      AgentMgr.Ins.manualClose();
      UIMgr.Ins.open(NetRecontentView, UILayerType.Post, { manualConnect: true });
    } else if (!SocketMgr.Ins.isConnecting()) this.reconnect();
  }

  /** Nobody sees the view when it is quick. It also asks the server for all that was missed. */
  private reconnect(): void {
    // One that was at work already waits for the login that was not allowed meanwhile. Requests wait for it, too.
    if (UIMgr.Ins.isOpen(NetRecontentView)) AgentMgr.Ins.connectGameServer();
    else UIMgr.Ins.open(NetRecontentView, UILayerType.Post);
  }
}
