import { AgentMgr } from '#core/agent/AgentMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { AssetSlot } from '#extension/resources/AssetSlot';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { Attempts } from '#runtime/Attempts';
import { i18n } from '#runtime/i18n';
import { agreeTo } from '../agreements';
import { askNotice } from '../askNotice';
import { LoginMgr } from '../LoginMgr';
import { LoginMgrEventType } from '../LoginMgrEventType';
import { NoticeContentType } from '../NoticeContentType';
import { type NoticeText, noticePath, textOf } from '../noticeTexts';

export interface NoticeBoardData {
  type: NoticeContentType;
  /** The privacy policy follows in the same board once the player has agreed to the first text. */
  autoShowPrivacy?: boolean;
}

const titles: Readonly<Record<NoticeContentType, string>> = {
  [NoticeContentType.Notice]: '公告',
  [NoticeContentType.UserProto]: '用户协议',
  [NoticeContentType.PrivacyProto]: '隐私政策',
  [NoticeContentType.UserAndPrivacy]: '用户协议与隐私政策',
  [NoticeContentType.Age16]: '适龄提示',
};

/** Lines per label. A single label with a whole agreement would be too high to draw. */
const LINES_PER_LABEL = 10;
const HEIGHT = 550;
const HEIGHT_OVER_BUTTONS = 450;

/** Shows the operator's texts. The agreements can only be left by accepting them or quitting the game. */
export class NoticeBoardPanel extends BasePanel<NoticeBoardData> {
  override skinName = 'login/prefabs/view/login/notice_board';
  private readonly ui = this.parts({
    lb_title: Label,
    ScrollListView: ScrollView,
    list: ListView,
    btn_sure: CommonButtonComponent,
    btn_reject: CommonButtonComponent,
    btn_close: Node,
  });
  private type = NoticeContentType.Notice;
  private autoShowPrivacy = false;
  private readonly file = new AssetSlot<JsonAsset>();
  private readonly requests = new Attempts();
  private shown: NoticeText | undefined;

  override initRunData({ type, autoShowPrivacy = false }: NoticeBoardData): void {
    this.type = type;
    this.autoShowPrivacy = autoShowPrivacy;
    this.ui.lb_title.string = i18n(titles[type]);
    const isGate = type !== NoticeContentType.Notice && type !== NoticeContentType.Age16;
    this.isClickMaskerToClose = !isGate;
    this.ui.btn_close.active = !isGate;
    this.ui.btn_sure.node.active = isGate;
    this.ui.btn_reject.node.active = isGate;
    this.ui.ScrollListView.node.height = isGate ? HEIGHT_OVER_BUTTONS : HEIGHT;
    this.fetch();
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_sure, this.onSure);
    this.onTap(this.ui.btn_reject, this.onReject);
  }

  override onClose(): void {
    this.empty();
  }

  private fetch(): void {
    this.empty();
    if (this.type === NoticeContentType.Notice) {
      const show = (text = i18n('暂无公告')) => this.display({ text, isComplete: true });
      askNotice(this.requests.bind(show));
      return;
    }
    this.file.load(noticePath(this.type), JsonAsset, (_error, file) => this.display(textOf(this.type, file)));
  }

  /** Removes the text, or stops waiting for it. */
  private empty(): void {
    this.requests.begin();
    this.file.clear();
    this.display(undefined);
  }

  private display(shown: NoticeText | undefined): void {
    const { btn_sure, list, ScrollListView } = this.ui;
    this.shown = shown;
    btn_sure.isGrey = !shown;
    btn_sure.string = shown?.isComplete === false ? i18n('重试') : i18n('同意@terms');
    ScrollListView.stop();
    ScrollListView.scrollToTop();
    list.setData(shown ? splitLines(shown.text) : []);
  }

  /** Accepts the text. If part of it is missing, loads it again instead. */
  private onSure(): void {
    if (!this.shown) return;
    if (!this.shown.isComplete) {
      this.fetch();
      return;
    }
    agreeTo(this.type);
    if (this.type === NoticeContentType.UserProto && this.autoShowPrivacy) {
      this.type = NoticeContentType.PrivacyProto;
      this.ui.lb_title.string = i18n(titles[this.type]);
      this.display(textOf(this.type, this.file.asset));
      return;
    }
    this.close();
    LoginMgr.Ins.dispatchEvent(LoginMgrEventType.AgreeProtocol);
  }

  /** Leaves the game. If the account has never played, the next start logs in to the last one that has. */
  private onReject(): void {
    const settings = SettingModule.Ins;
    const hasPlayed = (account: string) => settings.getPlayerName(account) !== '';
    if (!hasPlayed(AgentMgr.Ins.account)) settings.addAccountRecord(settings.userStore.find(hasPlayed));
    SDKMgr.Ins.sdk.exitGame();
  }
}

function splitLines(text: string): { text: string; vo: object }[] {
  const lines = text.split('\n');
  const pieces = Array.from({ length: Math.ceil(lines.length / LINES_PER_LABEL) }, (_, i) =>
    lines.slice(i * LINES_PER_LABEL, (i + 1) * LINES_PER_LABEL).join('\n'),
  );
  return pieces.map((piece) => ({ text: piece, vo: {} }));
}
