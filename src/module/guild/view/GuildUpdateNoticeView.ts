import { EditBox } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { PopMgr } from '#framework/view/PopMgr';
import { longestNotice, shownGuildNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildModule, GuildModuleEventType } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { WordCheck } from '../WordCheck';
import { GuildBasePanel } from './GuildBasePanel';

/** Edits the guild's notice, which members and players looking for a guild can read. */
export class GuildUpdateNoticeView extends GuildBasePanel {
  override skinName = 'guild/prefabs/view/guildUpdateNoticeView';
  private readonly ui = this.parts({ noticeEdt: EditBox, confirmBtn: GameButton });
  private readonly check = new WordCheck();

  override updateView(): void {
    const { noticeEdt } = this.ui;
    noticeEdt.maxLength = longestNotice();
    noticeEdt.string = shownGuildNotice(GuildModule.Ins.playerGuildDetail?.guild?.notice);
  }

  override addEvents(): void {
    this.onTap(this.ui.confirmBtn, this.change);
    this.hear(GuildModule.Ins, GuildModuleEventType.SetNoticeRResponse, () => {
      PopMgr.Ins.show(i18n('修改成功'));
      this.close();
    });
  }

  override onClose(): void {
    this.check.cancel();
  }

  private change(): void {
    const notice = this.ui.noticeEdt.string;
    const limit = longestNotice();
    const fault =
      notice.length > limit ? i18n('字数不得超过${0}个', limit) : notice ? '' : i18n('请输入联盟公告');
    if (fault) PopMgr.Ins.show(fault);
    if (fault || guildRequests.mustWait('notice')) return;
    this.check.ask([[notice, '存在敏感词汇，修改失败']], () => guildRequests.setNotice(notice));
  }
}
