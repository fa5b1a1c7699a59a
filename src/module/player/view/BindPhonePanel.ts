import { EditBox } from '#engine/text/edit/EditBox';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { RequestGate } from '#extension/socket/RequestGate';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { bindingGift } from '../bindingGift';
import { PlayerModule, PlayerModuleEventType } from '../PlayerModule';
import { phoneService } from '../phoneService';

/** Minimum milliseconds between two codes. */
const CODE_INTERVAL = 60_000;

const gate = new RequestGate();

/** Panel to bind a phone to the account. */
export class BindPhonePanel extends BasePanel {
  override skinName = 'player/prefabs/bindPhonePanel';
  private readonly ui = this.parts({
    list_rewards: ListView,
    et_name: EditBox,
    et_phone: EditBox,
    et_code: EditBox,
    btn_sendCode: CommonButtonComponent,
    btn_bind: CommonButtonComponent,
  });
  private nextCodeTime = 0;

  override updateView(): void {
    this.ui.list_rewards.setData(bindingGift());
    this.ui.et_code.string = '';
    this.tick();
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_sendCode, this.onSendCode);
    this.onTap(this.ui.btn_bind, this.onBind);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.BindPhoneStatusUpdate, this.onStatus);
    this.timers.every(1, this.tick);
  }

  /** Counts down to the next code. */
  private tick(): void {
    const left = Math.ceil((this.nextCodeTime - clock.now()) / 1000);
    this.ui.btn_sendCode.string = left > 0 ? i18n('${0}秒', left) : i18n('获取验证码');
    this.ui.btn_sendCode.isGrey = left > 0;
  }

  private onSendCode(): void {
    const phone = this.readPhone();
    if (!phone || clock.now() < this.nextCodeTime) return;
    this.ask(
      (done) => phoneService.sendCode(phone, done),
      () => {
        this.nextCodeTime = clock.now() + CODE_INTERVAL;
        this.tick();
        PopMgr.Ins.show(i18n('验证码已发送'));
      },
    );
  }

  private onBind(): void {
    const name = this.ui.et_name.string.trim();
    const code = withoutSpaces(this.ui.et_code);
    const phone = name ? this.readPhone() : undefined;
    if (!name) PopMgr.Ins.show(i18n('请输入姓名'));
    else if (phone && !code) PopMgr.Ins.show(i18n('请输入验证码'));
    if (!name || !phone || !code) return;
    const player = PlayerModule.Ins;
    player.cacheBindPhone = phone;
    this.ask(
      (done) =>
        phoneService.bind({ real_name: name, mobile: phone, mobile_code: code }, (fault) => {
          done(fault);
          // If only the reply was lost, the phone is bound nevertheless.
          if (fault) player.askBindPhone();
        }),
      () => {
        player.hasBindPhone = true;
      },
    );
  }

  private onStatus(): void {
    if (!PlayerModule.Ins.hasBindPhone) return;
    PopMgr.Ins.show(i18n('绑定成功'));
    this.close();
  }

  private readPhone(): string | undefined {
    const phone = withoutSpaces(this.ui.et_phone);
    if (/^1\d{10}$/.test(phone)) return phone;
    PopMgr.Ins.show(i18n(phone ? '手机号不正确' : '请输入手机号'));
    return undefined;
  }

  private ask(send: (done: (fault: string | undefined) => void) => void, then: () => void): void {
    const finish = (fault: string | undefined) => (fault ? PopMgr.Ins.show(fault) : then());
    gate.ask((args) =>
      send((fault) => {
        tellWaiters(args, (waiter) => waiter.reply(fault));
        finish(fault);
      }),
    );
  }
}

/** A typed number. Phones copy it with spaces from contacts and messages. */
const withoutSpaces = (box: EditBox): string => box.string.replace(/\s/g, '');
