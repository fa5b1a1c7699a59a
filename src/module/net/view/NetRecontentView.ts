import { AgentEventType, type LoginRefusal } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { ReconnectMgr } from '../ReconnectMgr';

/** Seconds of reconnecting until the view becomes visible. */
const SHOW_DELAY = 5;
/** Seconds from a failed try to the next one. */
const RETRY_DELAY = 1;
const RESTART_DELAY = 0.1;
const MAX_DOTS = 6;
/** Error codes with which the server demands a new login. */
const LOGIN_ERRORS = new Set([10187, 10195, 10196]);

/**
 * Reconnects to the game server without leaving the game, and offers a new login if that fails.
 * With `manualConnect` it only offers the login.
 */
export class NetRecontentView extends BasePanel<{ manualConnect?: boolean } | undefined> {
  override skinName = ResPathUtils.getPrefabPath('view/net/net_recontect');
  override isClickMaskerToClose = false;
  override isPlayDefaultCloseSound = false;
  override darkAlpha = 0.75;
  private readonly ui = this.parts({
    tipNode: Node,
    tipSpine: GameSpine,
    lb: Label,
    dialogNode: Node,
    btn_confirm: CommonButtonComponent,
  });
  /** Number of failed tries while the view was visible. */
  private failures = 0;
  private isReconnecting = false;
  private isSeen = false;
  private restartTimer = 0;

  override initRunData(data?: { manualConnect?: boolean }): void {
    if (data?.manualConnect) {
      this.stopReconnecting();
      this.showDialog();
      this.appear();
      return;
    }
    // The game opens this view at each failure, even while it is reconnecting.
    if (this.isReconnecting) return;
    this.isReconnecting = true;
    this.ui.tipNode.active = true;
    this.ui.dialogNode.active = false;
    this.ui.tipSpine.play('paobu', true);
    this.hide();
    this.masker.active = false;
    this.timers.after(SHOW_DELAY, this.appear);
    this.reconnect();
  }

  override addEvents(): void {
    this.hear(AgentMgr.Ins, AgentEventType.LoginGameSuccess, this.onConnected);
    this.hear(AgentMgr.Ins, AgentEventType.LoginGameError, this.onFailed);
    this.onTap(this.ui.btn_confirm, this.onLogin);
  }

  override removeEvents(): void {
    this.stopReconnecting();
  }

  /** Skips the animation as long as the view is invisible; `appear` plays it later. */
  override animateOpening(done: () => void): void {
    if (this.isSeen) super.animateOpening(done);
    else done();
  }

  private appear(): void {
    this.isSeen = true;
    this.masker.active = true;
    this.show();
    super.animateOpening(() => {});
  }

  private reconnect(): void {
    const dots = '·'.repeat(Math.min(this.failures + 1, MAX_DOTS));
    this.ui.lb.string = i18n('断线重连中${0}', dots);
    AgentMgr.Ins.connectGameServer();
  }

  private get isTrying(): boolean {
    return this.isReconnecting && !this.ui.dialogNode.active;
  }

  private onConnected(): void {
    if (!this.isTrying) return;
    ReconnectMgr.Ins.refresh(
      () => {
        this.failures = 0;
        this.close();
      },
      () => this.showDialog(),
    );
  }

  private onFailed(refusal?: LoginRefusal): void {
    if (!this.isTrying) return;
    ReconnectMgr.Ins.stop();
    if (this.failures > 0 || LOGIN_ERRORS.has(refusal?.errorCode ?? 0)) this.showDialog();
    else this.timers.after(RETRY_DELAY, this.reconnect);
    if (this.isSeen) this.failures++;
  }

  private showDialog(): void {
    this.ui.tipNode.active = false;
    this.ui.dialogNode.active = true;
  }

  private stopReconnecting(): void {
    this.timers.end();
    ReconnectMgr.Ins.stop();
    this.isReconnecting = false;
    this.isSeen = false;
  }

  private onLogin(): void {
    TimeMgr.Ins.remove(this.restartTimer);
    this.restartTimer = TimeMgr.Ins.callLater(RESTART_DELAY, () => GameMgr.Ins.restart());
  }
}
