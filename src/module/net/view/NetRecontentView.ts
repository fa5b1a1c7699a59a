import { AgentEventType, type LoginRefusal } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { ReconnectMgr } from '../ReconnectMgr';

/** A short gap in the line passes unseen. */
const UNSEEN = 5;
const NEXT_TRY = 1;
const LEAVE_AFTER = 0.1;
const MOST_DOTS = 6;
/** The server won't take this player back without a new login. */
const NEEDS_LOGIN = new Set([10187, 10195, 10196]);

/**
 * Brings the player back onto the game server without leaving the game, and offers a new login when that fails.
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
  /** Counted only while the player sees it. */
  private failures = 0;
  private isAtWork = false;
  private isSeen = false;
  /** Seconds run until it shows, until the next try, and until the login. */
  private showTimer = 0;
  private tryTimer = 0;
  private leaveTimer = 0;

  override initRunData(data?: { manualConnect?: boolean }): void {
    if (data?.manualConnect) {
      this.stopWork();
      this.showDialog();
      this.appear();
      return;
    }
    // The game opens it at every failure, also while it tries.
    if (this.isAtWork) return;
    this.isAtWork = true;
    this.ui.tipNode.active = true;
    this.ui.dialogNode.active = false;
    this.ui.tipSpine.play('paobu', true);
    this.hide();
    this.masker.active = false;
    this.showTimer = TimeMgr.Ins.callLater(UNSEEN, this.appear, this);
    this.reconnect();
  }

  override addEvents(): void {
    this.hear(AgentMgr.Ins, AgentEventType.LoginGameSuccess, this.onConnected);
    this.hear(AgentMgr.Ins, AgentEventType.LoginGameError, this.onFailed);
    this.hear(this.ui.btn_confirm, BtnEventType.OnTouchTap, this.onLogin);
  }

  override removeEvents(): void {
    this.stopWork();
  }

  /** Nothing moves while nobody sees it. */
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
    const dots = '·'.repeat(Math.min(this.failures + 1, MOST_DOTS));
    this.ui.lb.string = i18n('断线重连中${0}', dots);
    AgentMgr.Ins.connectGameServer();
  }

  private get isTrying(): boolean {
    return this.isAtWork && !this.ui.dialogNode.active;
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

  private onFailed(why?: LoginRefusal): void {
    if (!this.isTrying) return;
    ReconnectMgr.Ins.stop();
    if (this.failures > 0 || NEEDS_LOGIN.has(why?.errorCode ?? 0)) this.showDialog();
    else {
      TimeMgr.Ins.remove(this.tryTimer);
      this.tryTimer = TimeMgr.Ins.callLater(NEXT_TRY, this.reconnect, this);
    }
    if (this.isSeen) this.failures++;
  }

  private showDialog(): void {
    this.ui.tipNode.active = false;
    this.ui.dialogNode.active = true;
  }

  private stopWork(): void {
    for (const timer of [this.showTimer, this.tryTimer]) TimeMgr.Ins.remove(timer);
    ReconnectMgr.Ins.stop();
    this.isAtWork = false;
    this.isSeen = false;
  }

  private onLogin(): void {
    TimeMgr.Ins.remove(this.leaveTimer);
    this.leaveTimer = TimeMgr.Ins.callLater(LEAVE_AFTER, () => GameMgr.Ins.restart());
  }
}
