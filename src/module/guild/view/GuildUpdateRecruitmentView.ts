import { GameButton } from '#extension/game/GameButton';
import { PopMgr } from '#framework/view/PopMgr';
import { shownGuildNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildModule } from '../GuildModule';
import { guildRequests } from '../guildRequests';
import { ApprovalChoice } from '../items/ApprovalChoice';
import { GuildFlagPagesPanel } from './GuildFlagPagesPanel';

/** An earlier version of `GuildUpdateRecruitmentView2`, on one page. */
export class GuildUpdateRecruitmentView extends GuildFlagPagesPanel {
  override skinName = 'guild/prefabs/view/guildUpdateRecruitmentView';
  private readonly ui = this.parts({ approval: ApprovalChoice, confirmBtn: GameButton });

  override updateView(): void {
    const { guild } = GuildModule.Ins.playerGuildDetail ?? {};
    const { approval } = this.ui;
    approval.fightLimit = guild?.requireInfo?.requireFightCap ?? 0;
    approval.agreeAll = guild?.requireInfo?.agreeAll === true;
    approval.invitation = shownGuildNotice(guild?.inviteContent);
    this.showFlag(guild);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.confirmBtn, this.confirm);
  }

  /** Sends the rules and the flag in two requests, and reports success only if both succeed. */
  private confirm(): void {
    const { guild } = GuildModule.Ins.playerGuildDetail ?? {};
    if (!guild || guildRequests.mustWait('rules') || guildRequests.mustWait('flag')) return;
    const { agreeAll, fightLimit: requireFightCap } = this.ui.approval;
    if (requireFightCap === undefined) {
      PopMgr.Ins.show(i18n('请输入申请战力'));
      return;
    }
    const requireInfo = { agreeAll, requireFightCap, requireLevel: guild.requireInfo?.requireLevel ?? 0 };
    let pending = 2;
    const end = (failure?: unknown) => {
      if (failure || --pending) return;
      PopMgr.Ins.show(i18n('修改成功'));
      this.close();
    };
    guildRequests.setRequirements({ requireInfo, inviteContent: guild.inviteContent }, end);
    guildRequests.setFlag(this.flag, end);
  }
}
